/*
 * Mounts a modal, opens it through its exposed method and removes it without closing it first.
 * Removal alone must unlock scrolling and call onClose once.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import Modal from './Modal.vue'

const isScrollingLocked = () => document.body.classList.contains('overflow-hidden')

// The second column lists the POPUP-VISIBLE calls expected over the whole life: "login" announces
// true, then false, while "QrCodeModal" announces nothing.
it.each([
  ['login', [[true], [false]]],
  ['QrCodeModal', []],
])('the modal "%s" gives the screen back, also when it goes while open', async (name, heard) => {
  const onPopup = vi.fn()
  const onClose = vi.fn()
  BUS.on('POPUP-VISIBLE', onPopup)
  const view = mount(Modal, { props: { name, onClose }, slots: { body: '<p>content</p>' } })
  expect(view.text()).toBe('')

  view.vm.openModal()
  await view.vm.$nextTick()
  expect(view.get('[role=dialog]').text()).toBe('content')
  expect(isScrollingLocked()).toBe(true)

  view.unmount()
  expect(onPopup.mock.calls).toEqual(heard)
  expect(onClose).toHaveBeenCalledTimes(1)
  expect(isScrollingLocked()).toBe(false)
  BUS.off('POPUP-VISIBLE', onPopup)
})

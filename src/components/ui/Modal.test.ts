import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { BUS } from '@/core/viewBus'
import Modal from './Modal.vue'

it.each([
  ['login', [[true], [false]]],
  ['QrCodeModal', []],
])('the modal "%s" gives the screen back, also when it goes while open', async (name, heard) => {
  const onPopup = vi.fn()
  BUS.on('POPUP-VISIBLE', onPopup)
  const view = mount(Modal, { props: { name }, slots: { body: '<p>content</p>' } })
  expect(view.text()).toBe('')

  view.vm.openModal()
  appState.topLayerActive = true
  await view.vm.$nextTick()
  expect(view.get('[role=dialog]').text()).toBe('content')

  view.unmount()
  expect(onPopup.mock.calls).toEqual(heard)
  expect(appState.topLayerActive).toBe(false)
  expect(document.body.className).toBe('')
  BUS.off('POPUP-VISIBLE', onPopup)
})

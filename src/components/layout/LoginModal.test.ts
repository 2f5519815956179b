/*
 * Makes the login's import fail and checks that the modal's button then asks for one reload of
 * everything.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import LoginModal from './LoginModal.vue'

vi.mock('@/views/Profile/Auth/Auth.vue', () => {
  throw new Error('no network')
})

it('offers a new start when the login cannot be loaded', async () => {
  const { viewEmit_Login_Modal, viewEmit_RELOAD_ALL } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
  const reload = vi.fn()
  BUS.on(viewEmit_RELOAD_ALL, reload)
  expectConsole('warn', /async component loader/)
  expectConsole('error', /mocking a module/)
  const view = mount(LoginModal)
  BUS.emit(viewEmit_Login_Modal)
  // The failure arrives some turns later, so this tries again until the button exists; a try
  // without it throws before any click, which keeps the count at one.
  await vi.waitFor(async () => {
    await flushPromises()
    await view.get('.state button').trigger('click')
  })
  expect(reload).toHaveBeenCalledTimes(1)
  view.unmount()
})

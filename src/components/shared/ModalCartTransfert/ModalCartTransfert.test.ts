/*
 * Checks that the notice of transferred cards outlives the component that first shows it and ends
 * when its button is pressed. The pending notice is set through changeCartTransfertConfig, outside
 * any mount, so the three openings share it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { changeCartTransfertConfig } from '@/services/cart/cartTransfertConfig'
import { stubService } from '@/testing/stubService'
import ModalCartTransfert from './ModalCartTransfert.vue'

enableAutoUnmount(afterEach)

const notice = () => document.querySelector('[aria-label="Schedine trasferite"]')

async function openScreen() {
  const screen = mount(ModalCartTransfert)
  await flushPromises()
  return screen
}

it('tells of a transfer until it is closed, though its screen makes way for the next', async () => {
  stubService('QRCODECARDS', [])
  changeCartTransfertConfig({ notify: true })
  const first = await openScreen()
  expect(notice()).not.toBeNull()
  // Unmounting does not count as closing: the next mount has to show the notice again, or the
  // click finds no button.
  first.unmount()

  await openScreen()
  notice()!.querySelector('button')!.click()
  await flushPromises()
  await openScreen()
  expect(notice()).toBeNull()
})

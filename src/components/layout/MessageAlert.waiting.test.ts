/*
 * Checks how the waiting cover and the messages share one alert box. Waits are begun and ended by
 * hand or around a promise, messages are put in between, and the tests then look at what is on the
 * page and at the last progress value sent on the bus.
 */
import { enableAutoUnmount, flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it } from 'vitest'
import '@/core/AlertController'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/publicEvents'
import { BUS } from '@/core/viewBus'
import { beginWaiting, whileWaiting } from '@/core/waiting'
import MessageAlert from './MessageAlert.vue'

const { CREDITO_INSUFFICIENTE, ELABORAZIONE } = ZEVO_MESSAGES

enableAutoUnmount(afterEach)

let box: VueWrapper
let isInProgress = false
// Registered once for all the tests, so the value carries over from one to the next.
BUS.on('IN_PROGRESS', (value) => (isInProgress = value))
beforeEach(() => {
  box = mount(MessageAlert, { attachTo: document.body })
})

const cover = () => document.querySelector('[role="status"]')

/**
 * The cover is sought in the whole document and goes before a message.
 */
async function shown() {
  await flushPromises()
  if (cover()) return 'cover'
  return box.find('[role="alertdialog"]').exists() ? 'message' : 'nothing'
}

async function press() {
  await flushPromises()
  await box.get('button').trigger('click')
}

it('lifts the cover with its last user, however each one ends', async () => {
  const [endFirst, endLast] = [beginWaiting(), beginWaiting()]
  endFirst()
  // Ending twice must count once: otherwise the second user would lose the cover here.
  endFirst()
  await expect(whileWaiting(() => Promise.reject(new Error('late')))).rejects.toThrow('late')
  // JSON.parse throws before there is any promise, unlike the rejection above; both must give
  // their share of the cover back.
  await expect(whileWaiting(() => JSON.parse('at once') as Promise<void>)).rejects.toThrow()
  expect([await shown(), isInProgress]).toEqual(['cover', true])
  endLast()
  expect([await shown(), isInProgress]).toEqual(['nothing', false])
})

it.each([
  ['message', CREDITO_INSUFFICIENTE],
  ['cover', ELABORAZIONE],
])('leaves another %s that came meanwhile', async (kind, message) => {
  const endWaiting = beginWaiting()
  showMessage(message, { buttons: true })
  // The wait began first, but by its end something else is showing, which it must not remove.
  endWaiting()
  expect(await shown()).toBe(kind)
})

it('leaves a locked message that its button has brought back unlocked', async () => {
  const action = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_Download_App
  showMessage(CREDITO_INSUFFICIENTE, { locked: true, buttons: [{ properties: 'OK', action }] })
  const endWaiting = beginWaiting()
  // The press falls between the start and the end of the wait, so the end meets the message that
  // the press has left.
  await press()
  await flushPromises()
  endWaiting()
  expect([await shown(), isInProgress]).toEqual(['message', false])
})

it('no longer counts who has lost the cover to a message', async () => {
  const endEarlier = beginWaiting()
  beginWaiting() // never ends
  showMessage(CREDITO_INSUFFICIENTE, { buttons: true })
  await press()

  const endLater = beginWaiting()
  // An end from before the message must not lift the new cover, nor may the user that never ends
  // hold it after endLater.
  endEarlier()
  expect(await shown()).toBe('cover')
  endLater()
  expect([await shown(), isInProgress]).toEqual(['nothing', false])
})

it('keeps the same cover from one step to the next', async () => {
  const step = () => whileWaiting(() => flushPromises().then(cover))
  const first = await step()
  const second = await step()
  expect(first).not.toBeNull()
  // Compares the element itself: a cover removed and built again between two steps would fail.
  expect(second).toBe(first)
})

/*
 * Checks how the waiting cover and the messages share one box. Here the bus is the real one, and
 * two listeners keep the latest state of the back button and of the pop-up. The tests start waits
 * and messages in various orders, end them, and compare what is on screen, as `shown` reports it,
 * with those states.
 */
import { enableAutoUnmount, flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it } from 'vitest'
import '@/core/AlertController'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { beginWaiting, holdMessage, whileWaiting } from '@/core/waiting'
import MessageAlert from './MessageAlert.vue'

const { CREDITO_INSUFFICIENTE, ELABORAZIONE } = ZEVO_MESSAGES

enableAutoUnmount(afterEach)

let box: VueWrapper
let isInProgress = false
let isPopupVisible = false
BUS.on('IN_PROGRESS', (value) => (isInProgress = value))
BUS.on('GLOBAL-POPUP-VISIBLE', (value) => (isPopupVisible = value))
beforeEach(() => {
  box = mount(MessageAlert, { attachTo: document.body })
})

/**
 * Searched in the whole document, not only inside the mounted wrapper.
 */
const cover = () => document.querySelector('[role="status"]')

async function shown() {
  await flushPromises()
  // The cover is looked for first, so "message" also means that no cover is there.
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
  // A second call of the same end function must not count for the other user: the cover stays
  // until `endLast`. The two failing tasks that follow, one rejected and one throwing before it
  // has a promise, must each give back their own share as well.
  endFirst()
  await expect(whileWaiting(() => Promise.reject(new Error('late')))).rejects.toThrow('late')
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
  // Ending a wait may take away only the wait's own cover, not what was shown since, even if that
  // is a cover too.
  endWaiting()
  expect(await shown()).toBe(kind)
})

it('keeps the cover of a purchase when a balance comes, and lifts it with the purchase', async () => {
  const endPurchase = holdMessage(ELABORAZIONE, { values: [1] })
  await whileWaiting(flushPromises)
  expect(await shown()).toBe('cover')
  // The second hold takes over before the first one ends, as when a poll brings new values. Ending
  // the first must not leave a cover behind once the second has ended.
  const endSecondPoll = holdMessage(ELABORAZIONE, { values: [2] })
  endPurchase()
  endSecondPoll()
  expect([await shown(), isInProgress]).toEqual(['nothing', false])
})

it('leaves a locked message that its button has brought back unlocked', async () => {
  // This action shows its message again, and no longer locked, so `IN_PROGRESS` must be false at
  // the end although the message is still there.
  const action = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_Download_App
  showMessage(CREDITO_INSUFFICIENTE, { locked: true, buttons: [{ properties: 'OK', action }] })
  const endWaiting = beginWaiting()
  await press()
  await flushPromises()
  endWaiting()
  expect([await shown(), isInProgress]).toEqual(['message', false])
})

it.each([
  ['before it', false, true],
  ['before it, locked', true, true],
  ['after it', false, false],
])('gives way to a message that came %s, until that is read', async (_, locked, isFirst) => {
  if (isFirst) showMessage(CREDITO_INSUFFICIENTE, { buttons: true, locked })
  const endWaiting = beginWaiting()
  if (!isFirst) showMessage(CREDITO_INSUFFICIENTE, { buttons: true, locked })
  // Another wait that starts and ends meanwhile must not push the unread message aside.
  await whileWaiting(flushPromises)
  expect(await shown()).toBe('message')

  await press()
  // The first wait is still running, so its cover returns after the press, though not necessarily
  // at once; hence the polling.
  await expect.poll(shown).toBe('cover')
  expect(isInProgress).toBe(true)
  endWaiting()
  expect([await shown(), isInProgress, isPopupVisible]).toEqual(['nothing', false, false])
})

it('takes the place of an answered message, and leaves the back button free', async () => {
  const action = PUBLIC_EVENTS_ZEVO.MARBO.viewEmit_marbo_ClientConfirm_ConvertToQrcode
  showMessage(CREDITO_INSUFFICIENTE, { buttons: [{ properties: 'OK', action }] })
  await press()
  expect(await shown()).toBe('message')
  // The message came back after the press, but it has been answered: a new wait may replace it,
  // and it does not return afterwards.
  expect(await whileWaiting(shown)).toBe('cover')
  expect([await shown(), isPopupVisible]).toEqual(['nothing', false])
})

it('keeps the same cover from one step to the next', async () => {
  const step = () => whileWaiting(() => flushPromises().then(cover))
  const first = await step()
  const second = await step()
  // Without this check, two missing covers would pass as the same one.
  expect(first).not.toBeNull()
  expect(second).toBe(first)
})

/*
 * Checks when the promotion popup appears, and what it tracks and hands on. Time is faked, so a
 * test moves the clock itself and then looks for a dialog in the whole document, since the popup
 * needn't lie inside the mounted element. The retailers known to `CLIENT` are shared state: they
 * are set before a test and decide which of the promoted ones are left.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { CLIENT, type Retailer } from '@/core/store'
import { hear } from '@/testing/gameScreens'
import { stubService } from '@/testing/stubService'
import PromoPopup from './PromoPopup.vue'

enableAutoUnmount(afterEach)

const tracking = { eventName: 'VERIFICA_VINCITE:PROMO_POPUP', name: ':esito', type: 'popup' }
const button = { title: 'Scopri', type: 'OPEN-LINK-EXT', target: 'https://a.test' }
const model = {
  enabled: true,
  scheduler: { time: 3 },
  promoRetailers: [
    { retailerCode: '1::a', bonus: 'x&y#z' },
    { retailerCode: '2::a' },
    { retailerCode: '3::a' },
  ],
  button,
  tracking,
}
const retailer = (codice: string, _enabled: string) =>
  ({ codice, _enabled, nome: codice, icona_griglia: `${codice}.svg` }) as Retailer

beforeEach(() => {
  vi.useFakeTimers()
  // Of the three promoted retailers only `1::a` can be offered: `2::a` is switched off and `3::a`
  // is unknown here.
  CLIENT.retailers = [retailer('1::a', '1'), retailer('2::a', '0')]
})
afterEach(() => Object.assign(CLIENT, { retailers: null, endLogIn: false }))

const isShown = () => document.querySelector('[role=dialog]') !== null
const open = (changes: object = {}) =>
  mount(PromoPopup, { props: { model: { ...model, ...changes }, from: 'scf' } })

it('comes after its delay, and hands the offered retailers on', async () => {
  const tracked = hear('APP-TRACKING')
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  open()
  // The time counts from 1, so 3 means a delay of two seconds: nothing after 1999 ms, the popup
  // after 2000.
  await vi.advanceTimersByTimeAsync(1999)
  expect(isShown()).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(isShown()).toBe(true)

  const [close, action] = document.querySelectorAll('button')
  action!.click()
  const offered = '[{"retailerCode":"1::a","bonus":"x&y#z","logo":"1::a.svg"}]'
  // The bonus holds `&` and `#`, which would cut the query short if they weren't encoded.
  const promoRetailers = encodeURIComponent(offered)
  const { target } = button
  expect(execAction.mock.calls).toEqual([
    ['OPEN-LINK-EXT', { target, link: target, query: { promoRetailers } }],
  ])
  close!.click()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(isShown()).toBe(false)
  // Closing adds no entry of its own, and the popup doesn't return within the minute.
  expect(tracked.map(([, fields]) => fields)).toEqual([
    { name: 'impression:esito', type: 'popup' },
    { name: 'click:esito', type: 'popup' },
  ])
})

// Times of 0 and 1 both mean no delay, while a missing scheduler means no popup.
it.each([
  [{ scheduler: { time: 0 } }, true],
  [{ scheduler: { time: 1 } }, true],
  [{ scheduler: undefined }, false],
  [{ enabled: false }, false],
  [{ promoRetailers: [{ retailerCode: '2::a' }, { retailerCode: '3::a' }] }, false],
  [{ promoRetailers: undefined }, false],
])('with %j it shows at once: %s', async (changes, isExpected) => {
  open(changes)
  await vi.advanceTimersByTimeAsync(0)
  expect(isShown()).toBe(isExpected)
  // A minute later the answer has to be the same, so false means not shown at all and not merely
  // late.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(isShown()).toBe(isExpected)
})

it('never bothers a player who is logged in', async () => {
  open()
  // The first popup is still waiting when the login ends, the second opens afterwards; neither may
  // appear.
  CLIENT.endLogIn = true
  open({ scheduler: { time: 0 } })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(isShown()).toBe(false)
})

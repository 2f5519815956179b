/*
 * These tests open the lottery showcase with two configured pages, the first page and the tickets,
 * and drive it with messages, logins and the way back. They check the exact address in the frame,
 * what is handed to the phone instead of a frame, and the events that tell the app about full
 * screen. A default retailer is set before each test, because guests are shown with it.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CLIENT } from '@/core/store'
import { noteEvents, openSection, PARTNER, session } from '@/services/frames/testing'
import vetrinaNivarra from './vetrinaNivarra.vue'

const channelMessage = 'VETRINANIVRA'
const urlRemoteVetrinaNivarra = {
  value: `${PARTNER}/vetrina/`,
  valueTickets: `${PARTNER}/vetrina/biglietti`,
}
const open = (options = {}) =>
  openSection(vetrinaNivarra, 'vetrinaNivarra', { urlRemoteVetrinaNivarra }, options)

/**
 * Out of order on purpose, with an empty value, an encoded plus sign and a name that is no part of
 * a receipt.
 */
const RECEIPT = '?IDContoGioco=&Token=a%2Bb&IDConcorso=NV1&other=1'
const FRAME = '&channelMessage=VETRINANIVRA&context=appLotterie'

beforeEach(() => {
  CLIENT.defaultVendorIdKDV = '3000'
})

it('shows a receipt to its player alone', async () => {
  ZEVO_CONFIGURATIONS.channel = 'APP_IOS'
  Object.assign(CLIENT, { stateClientKDV: session('555'), loggedKDV: true })
  const { address, say, back } = await open()
  const player = '?kind=appIos&idConto=555&token=token+of+555&idRivenditore=1001'
  const device = `&tokenapp=ZEVO1a2b&channel=ios${FRAME}`
  await say({ channelMessage, action: 'change-view', url: `ricevuta${RECEIPT}` })
  // The receipt comes back in the order of the showcase's own list, so IDConcorso precedes Token.
  // The empty IDContoGioco and `other` are gone, and a%2Bb is still encoded once.
  const receipt = `/vetrina/ricevuta${player}&IDConcorso=NV1&Token=a%2Bb${device}`
  expect(address()).toBe(receipt)
  await say({ channelMessage, action: 'dettaglio' })
  expect(address()).toBe(`/vetrina/${player}${device}`)
  await back()
  expect(address()).toBe(receipt)

  await say({ channelMessage, action: 'dettaglio' })
  // The logout happens while the receipt is only in the history. Going back must then show neither
  // the player's session nor the receipt's token, just the bare page with retailer 3000.
  Object.assign(CLIENT, { stateClientKDV: null, loggedKDV: false })
  await nextTick()
  await back()
  expect(address()).toBe(`/vetrina/ricevuta?kind=appIos&idRivenditore=3000${device}`)
})

it('opens the tickets once for a link that asks for them', async () => {
  vi.useFakeTimers()
  // Only `myTickets` is used up: once the section is taken down and the timers have run, the route
  // still has `tab=2`.
  const { address, router, takeDown } = await open({ path: '/home?myTickets=true&tab=2' })
  expect(address()).toMatch(/^\/vetrina\/biglietti\?kind=appAndroid/)
  await takeDown()
  await vi.runAllTimersAsync()
  expect(router.currentRoute.value.fullPath).toBe('/home?tab=2')
})

it('hands its page to the phone where the operator wants that', async () => {
  const events = noteEvents('LOAD-CONTENT', 'MENU-BACK')
  ZEVO_CONFIGURATIONS.channel = 'APP_ANDROID'
  // With the current channel in this list the page opens outside: the link has no `channelMessage`
  // or `context`, and the section steps back at once.
  const kdvVisibility = { openOutChannel: ['APP_ANDROID'] }
  const { address } = await open({ configurations: { kdvVisibility } })
  const query = 'kind=appAndroid&idRivenditore=3000&tokenapp=ZEVO1a2b&channel=android'
  expect(events).toEqual([
    ['LOAD-CONTENT', { link: `${PARTNER}/vetrina/?${query}`, target: 'external' }],
    ['MENU-BACK', 'vetrinaNivarra'],
  ])
  // A login normally gives the frame a new address; here the frame has to stay empty.
  Object.assign(CLIENT, { stateClientKDV: session('555'), loggedKDV: true })
  await nextTick()
  expect(address()).toBe('')
})

it('lets its page stand over the bars until it is left', async () => {
  const { app, say } = await open()
  await say({ channelMessage, stato: 'fullscreenOpen' })
  // The same action with a `type` of CLOSE does not count as leaving, so the bars stay covered
  // until the plain message below.
  await say({ channelMessage, type: 'CLOSE', action: 'dettaglio' })
  expect(app.emitted('fullScreen')).toEqual([[true]])
  await say({ channelMessage, action: 'dettaglio' })
  expect(app.emitted('fullScreen')).toEqual([[true], [false]])
})

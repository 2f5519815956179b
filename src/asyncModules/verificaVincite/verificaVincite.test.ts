/*
 * Follows a receipt's code, scanned or typed, up to the request about it and the change to the
 * detail view. `open` replaces the scanner, the network and the message box, and returns helpers
 * that press buttons by name and answer a scan. `press` and `scanned` wait for what they set off,
 * so the expectations after them see a settled page.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { storeConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import FooterTemp from '@/Templates/FooterTemp.vue'
import { replaceNetwork } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { watchMessageBox } from '@/testing/watchMessageBox'
import verificaVincite from './verificaVincite.vue'

enableAutoUnmount(afterEach)
afterEach(() => localStorage.clear())

const NUMBER = '12345678901234'
const LOST = { esito: 'OK', messaggio: 'PERDENTE', tipo: 'MARBO' }

/**
 * Either callback takes a single array. For a result it holds the status, the kind of code and the
 * text.
 */
type Scan = (answer: (words: unknown[]) => void, fail: (words: unknown[]) => void) => void

async function open(answer: object = LOST) {
  const scan = vi.fn<Scan>()
  vi.stubGlobal('QRCodeScanner', { scan })
  const requests = replaceNetwork({ '/serviziFE/': answer, '/uprofile2/update': {} })
  const box = watchMessageBox()
  const sections = hear('CHANGE-VIEW-SECTION')
  const view = mount(verificaVincite, { global: { components: { FooterTemp } } })
  await flushPromises()
  // Finds a button by its text or its `aria-label`, anew at each call. A name that fits none gives
  // undefined in spite of the `!`, and the next call on it throws.
  const button = (name: string) =>
    view
      .findAll('button')
      .find((one) => one.text() === name || one.attributes('aria-label') === name)!
  async function press(name: string) {
    await button(name).trigger('click')
    await flushPromises()
  }
  async function scanned(callback: 'result' | 'failure', ...words: unknown[]) {
    // Two presses at once must start one scan only, which the next line checks.
    await Promise.all([press('Inquadra la ricevuta'), press('Inquadra la ricevuta')])
    expect(scan).toHaveBeenCalledOnce()
    scan.mock.lastCall![callback === 'result' ? 0 : 1](words)
    await flushPromises()
  }
  return { view, requests, box, sections, button, press, scanned }
}

it('asks for the game of a scanned bar code, and keeps the code for another one', async () => {
  const { view, requests, sections, button, press, scanned } = await open()
  // This kind of code gives the number but not the game, so no request goes out until a game has
  // been chosen.
  await scanned('result', 'OK', 'ITF', NUMBER)
  expect(view.text()).toContain('Codice rilevato')
  expect(view.get('input').element).toMatchObject({ value: NUMBER, readOnly: true })
  expect(requests('/serviziFE/')).toEqual([])

  await press('Marbo')
  expect(sections).toEqual([['verificaVincite-Detail']])
  const rows = [{ key: 'CHANNEL', value: 'brivana' }]
  expect(requests('/uprofile2/update')).toMatchObject([
    { body: { rowList: expect.arrayContaining(rows) as unknown } },
  ])

  // Must come before the way back, as the lock on the games would otherwise run on real time.
  vi.useFakeTimers()
  BUS.emit('NEW-VIEW-SECTION', 'verificaVincite-Detail', '', undefined, null)
  await flushPromises()
  BUS.emit('NEW-VIEW-SECTION', 'verificaVincite', '', undefined, null)
  await flushPromises()
  const isLocked = () => button('Marbo').attributes('disabled') !== undefined
  // Back from the detail, the code is still in its field, but the games are locked; 800 ms later
  // they can be pressed again.
  expect([view.get('input').element.value, isLocked()]).toEqual([NUMBER, true])
  await vi.advanceTimersByTimeAsync(800)
  expect(isLocked()).toBe(false)
})

// The last column is the text of the message box, undefined where none is expected. An unsuitable
// code and `USER_CANCELED` pass in silence, while an empty failure and a status other than `OK`
// share one text. In the last row the scan succeeds and the `KO` of the service refuses it.
it.each([
  ['a code that no receipt bears', ['result', 'OK', 'PDF417', 'A'], undefined],
  ['a closed camera', ['failure', 'USER_CANCELED'], undefined],
  ['a camera that fails without a word', ['failure', ''], 'Scansione non avvenuta'],
  ['another status', ['result', 'KO', 'QRCODE', 'A'], 'Scansione non avvenuta'],
  ['a refusal', ['result', 'OK', 'QRCODE', 'A'], 'Servizio non disponibile.'],
] as const)('stays where it is after %s', async (_case, [callback, ...words], text) => {
  const { box, sections, button, scanned } = await open({ esito: 'KO' })
  await scanned(callback, ...words)
  expect(box.shown?.message?.desc).toBe(text)
  expect(sections).toEqual([])
  expect(button('Digita il codice').exists()).toBe(true)
})

it('asks nothing about a game that the stored configuration switches off', async () => {
  // Makes Dorabella count as switched off, so that pressing it brings the maintenance message in
  // place of a request.
  const disabled_DORABELLA = { state: 1, disableChannel: ['APP'], disableUnderVersion: 99 }
  storeConfiguration({ deepLinksMap: { scansionaRicevuta: { disabled_DORABELLA } } })
  const { view, requests, box, press } = await open()
  await press('Digita il codice')
  await view.get('input').setValue(NUMBER)
  await press('Dorabella')
  expect(requests('/serviziFE/')).toEqual([])
  expect(box.shown?.message?.desc).toMatch(/in manutenzione/)
  // The typed code survives, so another game can be chosen without typing it again.
  expect(view.get('input').element.value).toBe(NUMBER)
})

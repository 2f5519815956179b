/*
 * These tests mount the ticket check screen with a stubbed camera scanner, a replaced network, and
 * watchers on the message box and on section changes. `open` sets all this up and returns the
 * helpers that drive it. A test presses a button, which starts a scan, and then plays the camera
 * by letting `finish` call one of the callbacks that the screen handed over.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import FooterTemp from '@/Templates/FooterTemp.vue'
import { replaceNetwork } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { watchMessageBox } from '@/testing/watchMessageBox'
import verificaVinciteSF from './verificaVinciteSF.vue'

enableAutoUnmount(afterEach)
// `appState` is shared by all tests, so a configuration set in one of them would otherwise still
// be there in the next.
afterEach(() => Object.assign(appState, { remoteConfig: null }))

type Scan = (...call: [(answer: unknown[]) => void, (failure: unknown[]) => void, string[]]) => void

function open(answer: object = {}) {
  const scan = vi.fn<Scan>()
  vi.stubGlobal('QRCodeScanner', { scan })
  const requests = replaceNetwork({ '/verificavincita': { esito: 'OK', ...answer }, uprofile2: {} })
  const box = watchMessageBox()
  const sections = hear('CHANGE-VIEW-SECTION')
  const view = mount(verificaVinciteSF, {
    global: { components: { FooterTemp }, stubs: { Footer: true } },
  })
  const press = (name: string) =>
    view
      .findAll('button')
      .find((one) => one.text() === name)!
      .trigger('click')
  /** What the phone's camera answers. */
  async function finish(callback: 'result' | 'failure', words: unknown[]) {
    // The latest call is the one answered, so after a second scan the words reach that scan's
    // callbacks and not those of the first.
    scan.mock.lastCall![callback === 'result' ? 0 : 1](words)
    await flushPromises()
  }
  return { view, scan, requests, box, sections, press, finish }
}

it('checks whatever code the camera has read, and the next one in the same place', async () => {
  appState.remoteConfig = { configurations: { vvScfCustomParam: 'word' as never } }
  const { view, scan, requests, box, sections, press, finish } = open({ resultCode: 26 })
  expect(scan).not.toHaveBeenCalled()
  // Neither press waits for the other, as with a hasty double tap, and still only one scan may
  // start.
  await Promise.all([press('Verifica un biglietto'), press('Verifica un biglietto')])
  expect(scan).toHaveBeenCalledOnce()
  expect(scan.mock.lastCall![2]).toEqual(['PDF417'])
  // The format that comes back need not be the one asked for: a QRCODE passes, and the third word
  // becomes the ticketId.
  await finish('result', ['OK', 'QRCODE', 'T1'])
  expect(requests('/verificavincita')).toMatchObject([{ body: { ticketId: 'T1' } }])
  expect(view.get('h1').text()).toBe("IL BIGLIETTO NON E' VINCENTE")

  await press('VERIFICA UN ALTRO BIGLIETTO')
  expect(view.get('h1').text()).toBe('Verifica biglietto')
  // A player who cancels goes home without a message, unlike the failures below.
  await finish('failure', ['USER_CANCELED'])
  expect([sections, box.shown]).toEqual([[['home']], undefined])
})

// A result counts only when its first word is OK, so the first row is treated like a camera that
// fails.
it.each([
  ['result', ['OTHER', 'PDF417', 'T1']],
  ['failure', ['NO_CAMERA']],
] as const)('leaves with a message after the %s %j', async (callback, words) => {
  const { box, sections, press, finish } = open()
  await press('Verifica un biglietto')
  await finish(callback, [...words])
  expect(box.shown?.message?.desc).toBe('Scansione non avvenuta')
  expect(sections).toEqual([['home']])
})

/*
 * Tests the scan overlay without a real camera or decoder, partly by mounting the component and
 * partly through `scanInBrowser`. The decoder module is mocked once for the file, and each test
 * that needs a camera swaps in its own `detect` and stream by `pretendCamera`. The returned track
 * shows whether the camera was let go, and the stubbed globals are restored after each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import type { CameraScreenModel } from '../scanner'
import { scanInBrowser } from './scanInBrowser'
import ScanOverlay from './ScanOverlay.vue'

/**
 * `vi.mock` is moved above the imports, so the object that its factory uses has to be hoisted with
 * it.
 */
const decoder = vi.hoisted(() => ({ detect: () => Promise.resolve<unknown[]>([]) }))
vi.mock('barcode-detector/ponyfill', () => ({
  prepareZXingModule() {},
  purgeZXingModule() {},
  BarcodeDetector: class {
    /**
     * Looks `detect` up at each call, so a test can replace it after the module was mocked.
     */
    detect = () => decoder.detect()
  },
}))

afterEach(() => vi.unstubAllGlobals())

/** Gives the camera's track, whose `stop` switches it off. */
function pretendCamera(detect: () => Promise<unknown[]>) {
  const track = { stop: vi.fn(), onended: () => {} }
  decoder.detect = detect
  // It must be a real `MediaStream`, but with the fake track, so that stopping the stream calls
  // the spy.
  const stream = Object.assign(new MediaStream(), { getTracks: () => [track] })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: async () => stream } })
  return track
}

it('lets go of a camera that cannot look for codes, or is taken away, and says which', async () => {
  const model = { header: { actionMessage: '' }, noCamera: { title: 'Accesso disabilitato' } }
  const open = () => mount(ScanOverlay, { props: { model, formats: ['QRCODE'] } })

  // The camera opens but the first look rejects, which ends in the state "blind" and not
  // "refused".
  const blind = pretendCamera(() => Promise.reject(new Error('not supported')))
  const overlay = open()
  await vi.waitFor(() => expect(overlay.text()).toContain('La fotocamera non è disponibile'))
  expect(blind.stop).toHaveBeenCalled()

  const taken = pretendCamera(async () => [])
  const other = open()
  await flushPromises()
  expect(other.find('form').exists()).toBe(false)
  // Plays the browser's report that the track has ended. The form was absent while the camera
  // worked, and now has to appear for typing.
  taken.onended()
  await flushPromises()
  expect(other.get('form').text()).toContain('Accesso disabilitato')
  expect(taken.stop).toHaveBeenCalled()
})

it('reads the QR code of a receipt that also shows its bar code', async () => {
  const { stop } = pretendCamera(async () => [
    { format: 'code_128', rawValue: '123' },
    { format: 'qr_code', rawValue: 'A' },
  ])
  // The bar code comes first in the decoder's list, yet the QR code wins, because the order of the
  // wanted formats decides.
  const result = await scanInBrowser({ header: { actionMessage: 'BACK_ACTION' } })
  expect(result).toEqual({ action: 'SCANRESULT_ACTION', format: 'QRCODE', value: 'A' })
  expect(stop).toHaveBeenCalled()
})

it('closes with the screen that has opened it', async () => {
  const { stop } = pretendCamera(async () => [])
  const leaving = new AbortController()
  const result = scanInBrowser({ header: { actionMessage: 'BACK_ACTION' } }, leaving.signal)
  await flushPromises()
  expect(document.querySelector('[role=dialog]')).not.toBeNull()

  // The abort must reject the promise, remove the dialog from the body and stop the track; the
  // three expectations check one each.
  leaving.abort()
  await expect(result).rejects.toMatchObject({ message: 'USER_CANCELED' })
  expect(document.querySelector('[role=dialog]')).toBeNull()
  expect(stop).toHaveBeenCalled()
})

it('offers what the screen’s model names, and tells where the sound switch was left', async () => {
  const model: CameraScreenModel = {
    header: { actionMessage: 'BACK_ACTION', audioEnabled: true },
    buttonLeft: { title: 'Dove è il codice', actionMessage: 'LEFT' },
    buttonRight: { title: 'Digita il codice', actionMessage: 'RIGHT', hidden: true },
  }
  const overlay = mount(ScanOverlay, { props: { model, formats: ['QRCODE'] } })
  await flushPromises()
  const names = overlay.findAll('button').map((one) => one.attributes('aria-label') ?? one.text())
  // The right button is hidden by the model, so "Digita il codice" is missing from the names.
  expect(names).toEqual(['Audio', 'Chiudi', 'Conferma', 'Dove è il codice'])
  await overlay.get('[aria-label=Audio]').trigger('click')
  await overlay.get('[aria-label=Chiudi]').trigger('click')
  // The sound starts switched on, and one click turns it off, so closing reports `false` beside
  // the header's own action.
  expect(overlay.emitted('finish')).toEqual([[{ action: 'BACK_ACTION', isAudioEnabled: false }]])
  overlay.unmount()
})

import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import ScanOverlay from './ScanOverlay.vue'

afterEach(() => vi.unstubAllGlobals())

it('lets go of the camera when it cannot look for codes', async () => {
  const stop = vi.fn()
  const detect = () => Promise.reject(new Error('not supported'))
  vi.stubGlobal(
    'BarcodeDetector',
    vi.fn(function () {
      return { detect }
    }),
  )
  vi.stubGlobal('navigator', {
    mediaDevices: { getUserMedia: async () => ({ getTracks: () => [{ stop }] }) },
  })
  const model = { header: { actionMessage: '' }, scanResult: { actionMessage: 'OK' } }
  const overlay = mount(ScanOverlay, { props: { model, formats: ['QRCODE'] } })
  await flushPromises()
  expect(overlay.text()).toContain('La fotocamera non è disponibile')
  expect(stop).toHaveBeenCalled()
})

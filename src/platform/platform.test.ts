/*
 * Checks the platform object against pretended plugins, which are put on the global object under
 * the names that the lookup uses. Covered are the end of a subscription, the two reasons for a
 * failed call, the arguments that reach the scanner, and the wording of an error about stored
 * accounts.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { platform, type CameraScreenModel } from '.'

// Plugins are found through globals, so a stub left behind would make the next test run as if on a
// device.
afterEach(() => {
  vi.unstubAllGlobals()
})

describe('subscriptions', () => {
  it.each([
    ['the back button', 'backbutton', (note: () => void) => platform.backButton.onPress(note)],
    ['pause', 'pause', (note: () => void) => platform.lifecycle.onVisibilityChange(note)],
    ['resume', 'resume', (note: () => void) => platform.lifecycle.onVisibilityChange(note)],
  ])('to %s can be ended', (_, event, subscribe) => {
    // With the bridge present, visibility follows `pause` and `resume`; without it those two
    // events would go unheard.
    vi.stubGlobal('NativeShell', { isReady: true })
    const note = vi.fn()
    const end = subscribe(note)
    document.dispatchEvent(new Event(event))
    end()
    // Raised again after the end: a listener still attached would bring the count to two.
    document.dispatchEvent(new Event(event))
    expect(note).toHaveBeenCalledOnce()
  })
})

describe('plugins', () => {
  const model: CameraScreenModel = {
    header: { actionMessage: 'BACK_ACTION' },
    scanResult: { actionMessage: 'SCANRESULT_ACTION' },
  }

  it('tell a refusal with its own words from a call that never worked', async () => {
    vi.stubGlobal('NativeShell', { isReady: true })
    await expect(platform.scanner.scan(model)).rejects.toMatchObject({ reason: 'unavailable' })

    // The plugin wraps its words in an array, and the error's message is expected to be the bare
    // text.
    const refuse = (_: unknown, failure: (answer: unknown) => void) => failure(['NO_CAMERA'])
    vi.stubGlobal('QRCodeScanner', { scan: refuse })
    await expect(platform.scanner.scan(model)).rejects.toMatchObject({
      reason: 'refused',
      message: 'NO_CAMERA',
    })
  })

  it('get the scanner’s arguments in the form of each caller', async () => {
    const scan = vi.fn((success: (answer: unknown) => void) =>
      success(['SCANRESULT_ACTION', 'QRCODE', 'a code', false]),
    )
    vi.stubGlobal('QRCodeScanner', { scan })
    await expect(platform.scanner.scan(model)).resolves.toEqual({
      action: 'SCANRESULT_ACTION',
      format: 'QRCODE',
      value: 'a code',
      isAudioEnabled: false,
    })
    await platform.scanner.scan('PDF417')
    await platform.scanner.scan()
    // `slice(2)` drops the two callbacks. A model arrives as one JSON text in an array, a format
    // as itself in an array, and a call without either adds no argument.
    expect(scan.mock.calls.map((call: unknown[]) => call.slice(2))).toEqual([
      [[JSON.stringify(model)]],
      [['PDF417']],
      [],
    ])
  })

  it('never have a stored password quoted in an error', async () => {
    vi.stubGlobal('CredentialsStorage', {
      // The JSON breaks off inside the password, so parsing fails with the secret in hand.
      readCredentials: (success: (answer: string) => void) => success('{"password":"secret'),
    })
    const account = { operatorId: '00102', userName: 'mario' }
    await expect(platform.credentials.readCredentials(account)).rejects.toMatchObject({
      message: 'unreadable answer',
    })
  })
})

/*
 * Runs the biometric login service against a pretend safe. The mocked credential calls read and
 * write the one list `safe`, so what a login saves is what the next `init` finds. A real
 * `AppDialog` holds the questions, and the tests press its buttons. A usual pass goes through
 * `init`, then `setTempUserData`, then `checkBiometricAfterLoggedIn`, and ends by comparing the
 * safe, the model and the stored preference.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { install, instanceServices } from '@/core/instanceServices'
import type { Retailer } from '@/core/store'
import { platform, PlatformError } from '@/platform'
import type { StoredAccount } from '@/platform/credentials'
import { AppDialog, markPressed } from '@/services/AppDialog'
import { BiometricAuthService } from './BiometricAuthService'

/**
 * The service compares this whole code with an account's `operatorId`, so an account made for ALFA
 * is not found when BETA is on display.
 */
const ALFA: Retailer = { codice: '102::B', nome: 'Alfa', game: 'ZEVO' }
const BETA: Retailer = { codice: '103', nome: 'Beta', game: 'ZEVO' }
const LIST = [ALFA, BETA]
const KEY = 'BIO:USER:STATE_V2'

let safe: StoredAccount[]
let dialogs: AppDialog
let biometric: BiometricAuthService

beforeEach(() => {
  safe = []
  const { credentials } = platform
  // Base64 in place of encryption lets `preference()` decode what the service wrote to
  // `localStorage`.
  vi.spyOn(credentials, 'encryptData').mockImplementation((text) => Promise.resolve(btoa(text)))
  vi.spyOn(credentials, 'decryptData').mockImplementation((text) => Promise.resolve(atob(text)))
  vi.spyOn(credentials, 'supportedBiometricFeatures').mockResolvedValue('finger')
  vi.spyOn(credentials, 'readAllCredentials').mockImplementation(() => Promise.resolve(safe))
  // An account replaces the one with the same `userName`, so saving "mario" twice leaves one
  // entry. The word 'saved' goes no further than the trace.
  vi.spyOn(credentials, 'saveCredentials').mockImplementation((account) => {
    safe = [...safe.filter(({ userName }) => userName !== account.userName), account]
    return Promise.resolve('saved')
  })
  // The logins below have to work without the tracking service: `technicalTracking` catches what
  // goes wrong there.
  delete instanceServices.FirebaseInstance
  // A new dialog service for each test keeps `dialogs.model` free of questions from the test
  // before.
  dialogs = install('AppDialog', new AppDialog())
  biometric = new BiometricAuthService()
})

/**
 * Only a biometric account carries a password, just as `saveAccount` writes an empty one for the
 * traditional kind.
 */
const account = (loginType: string, { codice } = ALFA): StoredAccount => ({
  userName: 'mario',
  password: loginType === 'biometric' ? 'secret' : '',
  operatorId: codice,
  loginType,
})

function preference() {
  return JSON.parse(atob(localStorage.getItem(KEY) ?? '')) as Record<string, unknown>
}

/** Logs in with a typed password and presses a button of the question that follows. */
async function afterPasswordLogin(pressed: string) {
  // Without this login in the model the check below would answer DISABLED-BIOMETRIC and open no
  // dialog.
  biometric.setTempUserData({ username: 'mario', password: 'typed', remember: true }, ALFA)
  const outcome = biometric.checkBiometricAfterLoggedIn()
  // Called while the first is still pending, it must share that answer. Hence `others` is expected
  // to be empty: one question for two callers.
  const second = biometric.checkBiometricAfterLoggedIn()
  // The dialog opens only after some awaited steps, so it isn't there yet when the calls return.
  await vi.waitUntil(() => dialogs.model.length > 0)
  const [dialog, ...others] = dialogs.model
  const titles = dialog?.btn.map(({ title }) => title)
  const button = dialog?.btn.find(({ title }) => title === pressed)
  if (!dialog || !button) throw new Error(`no button "${pressed}"`)
  markPressed(dialog, button)
  dialog.handler(button, dialog)
  expect([await outcome, await second, others]).toEqual(['success', 'success', []])
  return titles
}

describe('the form that the login view opens with', () => {
  // The declined account shows that being listed is not enough: its kind is traditional, so the
  // retailer counts as having no biometric user.
  it.each([
    ['nothing stored', [], ALFA, 'NO-RETAILER-USERS', false],
    ['a biometric account', [account('biometric')], ALFA, 'BIOMETRIC', true],
    ['a biometric account elsewhere', [account('biometric')], BETA, 'NO-RETAILER-USERS', false],
    ['a declined account', [account('traditional')], ALFA, 'NO-RETAILER-USERS', false],
  ])('%s', async (_, accounts, retailer, msg, biometricLogin) => {
    safe = accounts
    expect(await biometric.init(retailer, LIST)).toEqual({ msg })
    expect(biometric.state).toMatchObject({ biometricLogin, showBiometricSettings: true })
    // The safe's listing includes the password; the model must take over the other fields only.
    expect(JSON.stringify(biometric.model)).not.toContain('secret')
    // With nothing stored, `init` writes the default preference at once, switched on and without a
    // last login.
    expect(preference()).toEqual({ enable: true, lastLoggedRetail: null })
  })

  // Three ways to end without a usable check: the device refuses to answer, the kind has no label
  // for the channel, or the channel is not one of the apps.
  it.each([
    ['no check on the device', 'APP', undefined],
    ['a kind without words on this channel', 'APP_IOS', 'biometric'],
    ['the mobile site', 'MSITE', 'finger'],
  ])('%s', async (_, channel, kind) => {
    vi.spyOn(ZEVO_CONFIGURATIONS, 'channel', 'get').mockReturnValue(channel as never)
    const answer = vi.mocked(platform.credentials.supportedBiometricFeatures)
    if (kind) answer.mockResolvedValue(kind)
    else answer.mockRejectedValue(new PlatformError('CredentialsStorage', 'refused', 'none'))
    expect(await biometric.init(ALFA, LIST)).toEqual({ msg: 'NO-BIOMETRIC' })
    expect(biometric.state.showBiometricSettings).toBe(false)
  })

  it('finds the last login, as long as its retailer is listed', async () => {
    safe = [account('biometric')]
    const last = {
      userData: { username: 'mario', remember: true },
      retailer: { codice: '102::B', _nu: 'mario' },
    }
    // The older key holds plain JSON. `init` has to move it to the current key, remove the old
    // entry and encode the name in `_nu`.
    localStorage.setItem('BIO:USER:STATE', JSON.stringify({ enable: true, lastLoggedRetail: last }))
    // With no retailer given, the last login supplies one. The answer carries ALFA as listed, not
    // the short record that was stored.
    const start = await biometric.init(null, LIST)
    expect(start).toMatchObject({ msg: 'LOAD-LAST-BIOMETRIC-RETAILER', data: { retailer: ALFA } })
    expect(localStorage.getItem('BIO:USER:STATE')).toBeNull()
    expect(preference()).toMatchObject({ lastLoggedRetail: { retailer: { _nu: btoa('mario') } } })
    // ALFA is no longer in the list, so its last login is dropped and no retailer is left to look
    // up, although the safe still holds the account.
    expect(await biometric.init(null, [BETA])).toEqual({ msg: 'NO-RETAILER-USERS' })
  })
})

describe('after a login with the password', () => {
  it('stores the password when the player agrees, and never in the preference', async () => {
    await biometric.init(ALFA, LIST)
    // The third button is offered because the safe holds no biometric account yet.
    expect(await afterPasswordLogin('Attiva')).toEqual(['Attiva', 'Non ora', 'Non chiedermelo Più'])
    expect(safe).toEqual([{ ...account('biometric'), password: 'typed' }])
    expect(JSON.stringify([preference(), biometric.model])).not.toContain('typed')

    // a password typed again replaces the stored one
    expect(await biometric.init(ALFA, LIST)).toEqual({ msg: 'BIOMETRIC' })
    // The account is now stored as biometric, so this login gets the notice about the changed
    // password, with its single way on, instead of the question.
    await afterPasswordLogin('OK')
  })

  it('keeps only the name on "Non ora", and writes that once', async () => {
    await biometric.init(ALFA, LIST)
    await afterPasswordLogin('Non ora')
    expect(safe).toEqual([account('traditional')])
    // The safe was empty when `init` looked, so the model knows no accounts. Filling it in by hand
    // makes the second "Non ora" find the name already stored and write only the preference.
    biometric.model.retailData = safe
    await afterPasswordLogin('Non ora')
    expect(platform.credentials.saveCredentials).toHaveBeenCalledTimes(1)
    expect(preference()).toMatchObject({
      lastLoggedRetail: { userData: { loginType: 'traditional', password: null } },
    })
  })

  it('asks no more after "Non chiedermelo Più"', async () => {
    await biometric.init(ALFA, LIST)
    await afterPasswordLogin('Non chiedermelo Più')
    expect(preference()).toMatchObject({ enable: false })
    // The refusal was stored, so it outlasts a new opening of the login view.
    expect(await biometric.init(ALFA, LIST)).toEqual({ msg: 'NEVER-SHOW-USER-PREFERENCE' })
    expect(await biometric.checkBiometricAfterLoggedIn()).toEqual({ msg: 'DISABLED-BIOMETRIC' })
  })
})

it('hands a password to its own retailer, and falls back to typing when the check is cancelled', async () => {
  safe = [account('biometric')]
  await biometric.init(ALFA, LIST)
  // Stands for the player's choice in the account list, which `authBiometric` requires.
  biometric.model.retailSelectedUserData = account('biometric')
  const read = vi.spyOn(platform.credentials, 'readCredentials')
  read.mockRejectedValueOnce(new PlatformError('CredentialsStorage', 'refused', 'cancelled'))
  await expect(biometric.authBiometric(ALFA.codice)).rejects.toThrow('cancelled')
  expect(biometric.state.biometricLogin).toBe(false)

  read.mockResolvedValueOnce(account('biometric'))
  // The wrong retailer is refused before the safe is read, so the answer queued above is still
  // there for the next call.
  await expect(biometric.authBiometric('another')).rejects.toThrow('no account chosen')
  expect(await biometric.authBiometric(ALFA.codice)).toEqual({ msg: 'success', password: 'secret' })
  biometric.setTempUserData({ username: 'mario', password: 'secret', remember: true }, ALFA)
  // The password came from the safe, so no question is asked and nothing is saved to the safe. The
  // login is still recorded, without the password.
  expect(await biometric.checkBiometricAfterLoggedIn()).toEqual({ msg: 'BIOMETRIC' })
  expect(JSON.stringify([preference(), biometric.model.formData])).not.toContain('secret')
})

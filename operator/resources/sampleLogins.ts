import type { Platform, Reminder } from '../Account'

/** The code that "otp" is asked for. */
export const OTP_CODE = '123456'

/**
 * User names that show what a login can lead to, with what the player then sees at a retailer with
 * a login for each platform and at one with a captcha. Any password will do.
 */
export const SAMPLE_LOGINS: readonly [username: string, eachPlatform: string, captcha: string][] = [
  ['code-1', 'service not available', 'wrong parameters'],
  ['code-2', 'asks to register for the numbers games', 'asks to register'],
  ['code-3', 'wrong credentials', 'wrong credentials'],
  ['code-4', 'asks to register for Scalfito, Nivarra', 'asks for a new password'],
  ['code-5', 'notice of changes at the operator', 'login failed'],
  ['code-6', 'notice with "Continua"', 'notice with "Continua"'],
  ['code-7', 'service not available', 'login not authorised'],
  ['code-8', 'service not available', 'wrong OTP code'],
  ['code1', 'logged in', 'wrong parameters: no platform to use'],
  ['code2', 'may change the password', 'the same, at a retailer without reminders'],
  ['code3', 'must change the password', 'the same, at a retailer without reminders'],
  ['code4', 'service not available', 'privacy page, at a retailer without reminders'],
  ['code500', 'no request succeeds', 'the request fails'],
  ['code-3.scf', 'only Scalfito answers "-3" (also .zevo, .kdv)', 'only Scalfito is missing'],
  ['otp', 'logged in', `asks for the OTP code, ${OTP_CODE}`],
  ['nuovo', 'registered nowhere yet', 'registered nowhere yet'],
  ['scaduto', 'the session has expired at once', 'the session has expired at once'],
  ['reminder.cambioPassword', 'a reminder of that kind', 'a reminder of that kind'],
  ['reminder.scadenzaDocumento.blocking', 'a reminder that must be followed', 'the same'],
  ['reminder.scadenzaDocumento.tomorrow', 'a reminder that is due tomorrow', 'the same'],
  ['reminder.validazioneContatti.page', 'a reminder as a page of the retailer', 'the same'],
]

interface LoginScript {
  /** The result code that the retailer answers. */
  code: string
  /** The only platform that answers so. */
  platform?: Platform
}

export function readLoginScript(username: string): LoginScript | undefined {
  const [, code, platform] = /^code(-?\d+)(?:\.(zevo|scf|kdv))?$/i.exec(username) ?? []
  return code ? { code, platform: platform?.toUpperCase() as Platform | undefined } : undefined
}

export function readReminderScript(username: string): Reminder | undefined {
  const [, type, options = ''] = /^reminder\.([a-z]+)((?:\.[a-z]+)*)$/i.exec(username) ?? []
  if (!type) return undefined
  return {
    type,
    isBlocking: options.includes('.blocking'),
    visibility: options.includes('.page') ? 2 : 1,
    dueInDays: options.includes('.tomorrow') ? 1 : 10,
  }
}

import type { PlatformName } from '@/core/constants'
import { textOf } from '@/core/http/readXml'
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { CLIENT, type PlatformSession } from '@/core/store'
import { accountState } from './accountState'

const FIELDS = {
  ZEVO: { session: 'stateClient', isLogged: 'logged', alert: 'logged_alert' },
  SCF: { session: 'stateClientSCF', isLogged: 'loggedSCF', alert: 'loggedSCF_alert' },
  KDV: { session: 'stateClientKDV', isLogged: 'loggedKDV', alert: 'loggedKDV_alert' },
} as const

const NOT_SOLD = {
  ZEVO: ZEVO_MESSAGES.NON_LOGGATO_LOTTERIE,
  SCF: ZEVO_MESSAGES.NON_LOGGATO_SCF,
  KDV: ZEVO_MESSAGES.NON_LOGGATO_NIVARRA,
} as const

export function sessionOf(platform: PlatformName): PlatformSession | null {
  return CLIENT[FIELDS[platform].session]
}

export function isLoggedOn(platform: PlatformName): boolean {
  return CLIENT[FIELDS[platform].isLogged]
}

/** Also when a later login has been refused: the earlier one then goes on. */
export function loggedPlatforms(): PlatformName[] {
  return (Object.keys(FIELDS) as PlatformName[]).filter(isLoggedOn)
}

/** The one that signs what concerns the whole account. */
export function firstSession(): PlatformSession | null {
  return CLIENT.stateClient ?? CLIENT.stateClientSCF ?? CLIENT.stateClientKDV
}

/** Signs what the retailer wants to tell: its messages, promotions and reminders. */
export function scratchTicketsFirst(): PlatformSession | null {
  return CLIENT.stateClientSCF ?? firstSession()
}

/** Reads the session out of a login answer; further fields of the answer stay in it. */
export function readSession(
  answer: Readonly<Record<string, unknown>>,
  vendorId: string,
): PlatformSession {
  return {
    ...answer,
    codiceRisultato: textOf(answer.codiceRisultato),
    descrizioneRisultato: textOf(answer.descrizioneRisultato),
    idContoGioco: textOf(answer.idContoGioco),
    nickname: textOf(answer.nickname),
    saldoContoGioco: readEuros(answer.saldoContoGioco) ?? 0,
    token: textOf(answer.token),
    vendorId,
  }
}

/** Undefined for what is no amount. */
export function readEuros(value: unknown): number | undefined {
  const text = textOf(value).trim()
  return text && Number.isFinite(Number(text)) ? Number(text) : undefined
}

/** Whether the result lets the player in; a new password can be asked for afterwards. */
export function checkChangePassword(platform: PlatformName, code: string): boolean {
  return code === '1' || (platform === 'ZEVO' && (code === '2' || code === '3'))
}

export function openSession(platform: PlatformName, session: PlatformSession): void {
  const { loggedIn } = accountState.login
  // From here on the device belongs to this player: nothing of an earlier login may mix with it.
  if (loggedIn.length === 0) dropAllSessions()
  loggedIn.push(platform)
  CLIENT[FIELDS[platform].session] = session
  if (platform === 'SCF') CLIENT.loggedSCF = true
  if (platform === 'KDV') CLIENT.loggedKDV = true
}

/** The platform's login failed, or the player didn't want to be registered there. */
export function markRefused(platform: PlatformName, { isRegistered = true } = {}): void {
  CLIENT[FIELDS[platform].alert] = true
  if (!isRegistered) CLIENT.unregisteredPlatforms.push(platform)
}

export function wasRefused(platform: PlatformName): boolean {
  return CLIENT[FIELDS[platform].alert]
}

export function clearRefusals(): void {
  for (const { alert } of Object.values(FIELDS)) CLIENT[alert] = false
  CLIENT.unregisteredPlatforms = []
}

/** Why a player who is logged in elsewhere cannot play on this platform. */
export function missingGameMessage(platform: PlatformName): MessageEntry {
  if (CLIENT.unregisteredPlatforms.includes(platform)) return ZEVO_MESSAGES.GIOCO_NON_ATTIVO
  return wasRefused(platform) ? ZEVO_MESSAGES.GIOCO_NON_DISPONIBILE : NOT_SOLD[platform]
}

/** What a stopped login or a failed logout left behind must not be validated for the next player. */
export function dropLeftOverSessions(): void {
  if (!CLIENT.logged) CLIENT.stateClient = null
  if (!CLIENT.endLogIn) dropTicketSessions()
}

export function dropTicketSessions(): void {
  CLIENT.stateClientSCF = null
  CLIENT.stateClientKDV = null
  CLIENT.loggedSCF = false
  CLIENT.loggedKDV = false
}

/** The player logs in anew or at another retailer, which must not meet what the old login granted. */
export function dropAllSessions(): void {
  dropTicketSessions()
  CLIENT.stateClient = null
  CLIENT.logged = false
  CLIENT.endLogIn = false
  CLIENT.reminders = null
}

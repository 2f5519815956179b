import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'
import { CLIENT } from '@/core/store'
import { platform } from '@/platform'
import { refererValues } from './playerSession'

const REPLAY_KEY = 'REPLAY_MY10EMARBO'

/** What a framed game learns when it is ready. */
export function gameStartData() {
  return {
    logged: CLIENT.logged,
    audio: appState.audioStatus === 'on',
    card: takeReplayCard(),
    user: refererValues(),
    trakingData: trackingData(),
  }
}

/** What it learns whenever the player logs in or out. */
export function gameLoginData() {
  return { ...refererValues(), logged: CLIENT.logged, trakingData: trackingData() }
}

function trackingData() {
  const session = CLIENT.logged ? CLIENT.stateClient : null
  return {
    appVersion: ZEVO_CONFIGURATIONS.appVersion,
    appId: platform.app?.identifier ?? null,
    user: session && bytesToHex(sha256(utf8ToBytes(session.idContoGioco + session.vendorId))),
  }
}

/** The play to repeat is offered once, and for one immediate draw only. */
function takeReplayCard(): Record<string, unknown> | null {
  const card = readJson(sessionStorage.getItem(REPLAY_KEY))
  dropReplayCard()
  if (!isRecord(card) || !isRecord(card.estrazioni)) return null

  const draws = card.estrazioni
  const changed = (name: string, change: Record<string, unknown>) =>
    isRecord(draws[name]) ? { [name]: { ...draws[name], ...change } } : {}
  return {
    ...card,
    estrazioni: {
      ...draws,
      ...changed('FREQUENTE', { selezionata: false }),
      ...changed('MARBO', { selezionata: false }),
      ...changed('IMMEDIATA', { selezionata: true, numeroAbbonamenti: 1, numeroMultiple: 1 }),
    },
  }
}

/** A game that never asked for the play leaves it to no other. */
export function dropReplayCard(): void {
  sessionStorage.removeItem(REPLAY_KEY)
}

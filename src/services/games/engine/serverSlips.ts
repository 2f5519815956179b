import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { ZEVO_MESSAGES } from '@/core/messages'
import { readJson } from '@/core/readJson'
import type { GameAnswer } from '../gameRequests'
import type { GameServer } from './GameServer'
import type { Next } from './moduleCommand'
import { tell, tellUnavailable } from './serviceMessages'

// The slips that the server keeps for an account.

/** The server's word for an empty list. */
export const NO_SAVED_SLIPS = 'WARNING_DATI_NON_TROVATI'

/** A refusal is told, and handed on all the same. */
export function saveSlip(server: GameServer, url: string, giocata: object, next: Next<GameAnswer>) {
  server.exchange({
    url,
    body: { giocata },
    onAnswer(answer) {
      if (answer.esito !== 'OK') tell(ZEVO_MESSAGES.SCHEDINA_NON_SALVATA)
      next(answer)
    },
  })
}

export function listSlips(server: GameServer, url: string, next: Next<GameAnswer>) {
  server.exchange({
    url,
    onAnswer: (answer) => (answer.messaggio === NO_SAVED_SLIPS ? next : whenOk(next))(answer),
    onFailure: staySilent,
  })
}

export function fetchSlip(server: GameServer, url: string, next: Next<GameAnswer>) {
  server.exchange({ url, onAnswer: whenOk(next), onFailure: staySilent })
}

export function deleteSlip(server: GameServer, url: string, next: Next<GameAnswer>) {
  server.exchange({ url, onAnswer: whenOk(next) })
}

/** The slip that a screen has named in session storage, if it is of this type. */
export function findSlipToReplay(type: string): { idCard: string } | undefined {
  const saved = readJson(sessionStorage.getItem(ZEVO_CONFIGURATIONS.namePlayAgainFavoritesStore))
  return isRecord(saved) && saved.type === type ? { idCard: String(saved.idCard) } : undefined
}

function whenOk(next: Next<GameAnswer>) {
  return (answer: GameAnswer) => (answer.esito === 'OK' ? next(answer) : tellUnavailable())
}

/** A read that fails has changed nothing. */
function staySilent(): void {}

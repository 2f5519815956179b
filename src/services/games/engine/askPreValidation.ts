import { findMessage, type MessageGroup } from '@/core/messages'
import type { GameAnswer } from '../gameRequests'
import { cappedNumbersNotice } from '../purchase/purchaseNotices'
import type { GameServer } from './GameServer'
import { messageOfWord, tell, tellUnavailable } from './serviceMessages'
import type { ServicesRecord } from './servicesRecord'

const CLOSED_GAME_WORDS = ['WARNING_GIOCO_CHIUSO', 'CONCORSO_CHIUSO']

interface PreValidation {
  /** Without a query. */
  address: string
  request: { giocata: { numeri: readonly number[] } }
  /** Where the game has its own texts for a closed game. */
  messageGroup: MessageGroup
  onPassed: (answer: GameAnswer) => void
  /** The player has been told why. The answer comes along only if it says that the game is closed. */
  onRefused: (closedGameAnswer?: GameAnswer) => void
}

/** Has the server check and price a play, and notes in `record` why it would not. */
export function askPreValidation(
  server: GameServer,
  record: ServicesRecord,
  { address, request, messageGroup, onPassed, onRefused }: PreValidation,
): void {
  function refuse(word: string | null, closedGameAnswer?: GameAnswer): void {
    record.errorMsg = word
    onRefused(closedGameAnswer)
  }

  function onAnswer(answer: GameAnswer): void {
    const { esito, messaggio: word } = answer
    if (esito !== 'OK') {
      tellUnavailable()
      return refuse(word)
    }
    if (!word) return onPassed(answer)

    const closedGame = CLOSED_GAME_WORDS.includes(word) && findMessage(word, messageGroup)
    const values = cappedNumbersNotice(word, request.giocata.numeri)?.values
    tell(closedGame || messageOfWord(word), values)
    refuse(word, closedGame ? answer : undefined)
  }

  function onFailure(): void {
    tellUnavailable()
    refuse('ERRORE_GENERICO')
  }

  record.errorMsg = null
  server.exchange({ url: server.withAccount(address), body: request, onAnswer, onFailure })
}

export function hasPlays(answer: GameAnswer): boolean {
  return Array.isArray(answer.giocate) && answer.giocate.length > 0
}

import { ZEVO_MESSAGES } from '@/core/messages'
import { timeConverter_HHmm } from '@/core/utils/dates'
import { serverTimeStamp } from '@/services/cart/storedBooking'
import type { DrawTimes } from '@/services/games/dorabella/postLogOnParameters'
import type { GameAnswer } from '@/services/games/gameRequests'
import type { PurchaseNotice } from '@/services/games/purchase/purchaseNotices'

// Some of these words also name an ungrouped message, whose text is not this game's.
const { CINQUEEMARBO } = ZEVO_MESSAGES

export type ClosedWord = 'WARNING_GIOCO_CHIUSO' | 'CONCORSO_CHIUSO'

export function isClosedWord(word: string | null): word is ClosedWord {
  return word === 'WARNING_GIOCO_CHIUSO' || word === 'CONCORSO_CHIUSO'
}

/** Says when the game opens again. When it has, only the draw of the slip is over. */
export function closedGameNotice(word: ClosedWord, nextDraw: GameAnswer): PurchaseNotice {
  const { esito, orarioApertura } = nextDraw
  if (esito !== 'OK' || typeof orarioApertura !== 'number') {
    return { message: ZEVO_MESSAGES.ERRORE_GENERICO }
  }
  if (orarioApertura <= serverTimeStamp()) {
    return { message: CINQUEEMARBO.ESTRAZIONE_CHIUSA, buttons: true }
  }
  const values = [timeConverter_HHmm(orarioApertura)]
  return { message: CINQUEEMARBO[word], values, buttons: true }
}

/** One of the plays has been sold as often as the draw allows. */
export function cappedPlayNotice({ messaggio, cinquinaCAP }: GameAnswer) {
  if (messaggio !== 'ERRORE_DGK_SUPERATA_SOGLIA') return undefined
  const values = [Array.isArray(cinquinaCAP) ? cinquinaCAP.join(', ') : '']
  return { message: CINQUEEMARBO[messaggio], values, buttons: true } satisfies PurchaseNotice
}

/** The player's retailer does not sell the game, or not its first draw of the day. */
export function retailerNotice(word: string | null, times: DrawTimes): PurchaseNotice | undefined {
  if (word === 'RIVENDITORE_BLOCCATO') return { message: CINQUEEMARBO[word], buttons: true }
  if (word === 'RIVENDITORE_NON_INTEGRATO_2ND_DR') {
    return { message: ZEVO_MESSAGES[word], values: [times.seconda], buttons: true }
  }
  return undefined
}

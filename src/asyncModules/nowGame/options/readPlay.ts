import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'

const KEY = 'REPLAY_DIECIEMARBO_NOW'

export const isPlayWaiting = () => sessionStorage.getItem(KEY) !== null

/** The play that a carousel has left for this screen, once. Null for none, or a damaged one. */
export function takePlay(): TenMarboPlay | null {
  const play = readJson(sessionStorage.getItem(KEY))
  sessionStorage.removeItem(KEY)
  return isPlay(play) ? play : null
}

function isPlay(play: unknown): play is TenMarboPlay {
  if (!isRecord(play) || !Array.isArray(play.numeri)) return false
  const { numeri, importo, totalAmount, estrazioni } = play
  return (
    numeri.length > 0 &&
    numeri.every(Number.isInteger) &&
    Number.isInteger(importo) &&
    Number.isInteger(totalAmount) &&
    isRecord(estrazioni) &&
    isRecord(estrazioni.IMMEDIATA)
  )
}

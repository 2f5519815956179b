import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { DRAWS_PER_DAY } from '@/core/draws/drawBefore'
import type { ReceiptVerifyResponse } from '../receipt/receiptAnswer'
import { heldDraw } from './tenMarboTexts'

const MINUTES_PER_DRAW = 5

/**
 * Whether the first draw of a receipt is over. Its numbers tell; 10eMarbo has none for a bar code, so
 * there the calendar does.
 */
export function hasFirstDraw(answer: ReceiptVerifyResponse): boolean {
  const { estrazioneMarbo, numeriEstratti, dataExtraction } = answer
  if (estrazioneMarbo || numeriEstratti?.length || heldDraw(dataExtraction)) return true

  const play = answer[answer.tipo]
  const now = appState.timeStampServer
  if (!play?.dataEstrazione || !now) return false
  const isNumbered = 'tipoGiocata' in play && play.tipoGiocata === 'FREQUENTE'
  const drawNumber = (isNumbered && play.progEstrFreq) || DRAWS_PER_DAY
  const heldAt = toDateTime(String(play.dataEstrazione)).plus({
    minutes: drawNumber * MINUTES_PER_DRAW,
  })
  return heldAt < now
}

/*
 * Turns a pre-validation answer into the card of the confirm step. Each play gains a label, an
 * order and a text for its draw, and the plays are then sorted by that order, not the server's.
 */
import { timeStampDateDDMMYYYY } from '@/core/displayFilters'
import { dataConcorsoConvert } from '@/core/utils/dates'
import type { PreValidatedPlay, PreValidationAnswer } from '@/services/games/dieciEmarbo/giocata'
import { byOrder, drawLine } from '../drawLines'
import type { ConfirmedCard } from './confirmRecord'

export function confirmedCard(answer: PreValidationAnswer): ConfirmedCard {
  // `map` makes a new array first, so the sort leaves the answer's own list alone.
  const giocate = answer.giocate
    .map((play) => ({ ...play, ...drawLine(play.tipoGiocata), dataImp: whenDrawn(play) }))
    .sort(byOrder)
  return { ...answer, giocate, overtimeImp: answer.importoOvertimeBase !== 0 }
}

function whenDrawn(play: PreValidatedPlay): string {
  const first = play.raccoltaFrequenteIniziale
  switch (play.tipoGiocata) {
    case 'FREQUENTE': {
      // With 3 subscriptions from draw 57 the text is "dalla n. 57 del 03/05/2024"; with 1 it
      // starts with "n. ".
      const start = play.numeroAbbonamenti > 1 ? 'dalla n. ' : 'n. '
      return `${start}${first.progressivoGiornaliero} del ${timeStampDateDDMMYYYY(first.data)}`
    }
    case 'MARBO': {
      const day = dataConcorsoConvert(play.concorsoIniziale)
      // "dal" appears only when the last draw differs from the first.
      return play.concorsoIniziale === play.concorsoFinale ? day : `dal ${day}`
    }
    case 'IMMEDIATA':
      return timeStampDateDDMMYYYY(first.data)
  }
}

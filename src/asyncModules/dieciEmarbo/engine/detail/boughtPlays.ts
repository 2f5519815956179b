/*
 * Builds the list of plays for a purchase result from the amounts by draw type. The fixed order of
 * `DRAW_TYPES` decides the sequence, whatever the key order of the answer.
 */
import { timeStampDateDDMMYYYY } from '@/core/displayFilters'
import { dataConcorsoConvert } from '@/core/utils/dates'
import type { AmountsAnswer, PlayedDraws } from '@/services/games/dieciEmarbo/boughtSlip'
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { drawLine } from '../drawLines'
import type { BoughtPlay } from './detailRecord'

export function boughtPlays(importi: AmountsAnswer['importi']): BoughtPlay[] {
  return DRAW_TYPES.flatMap((type) => {
    const draws = importi[type]
    // A type without a block gives no entry, while an unselected block stays in the list with an
    // empty or undefined text.
    return draws ? [{ ...draws, ...drawLine(type), dataImp: whenDrawn(type, draws) }] : []
  })
}

/** Not worded like the confirm step: capitals, and no blank after "n.". */
function whenDrawn(type: DrawType, draws: PlayedDraws): string | undefined {
  if (!draws.selezionata) return type === 'FREQUENTE' ? '' : undefined
  const { codiceConcorsoIniziale: firstDay = '', codiceConcorsoFinale: lastDay } = draws
  const isSubscription = draws.numeroAbbonamenti > 1
  switch (type) {
    case 'FREQUENTE': {
      // Both conditions count: 4 subscriptions within 20240503 give "Dalla n.57 del 03/05/2024",
      // but if they end on 20240504 the text is "n.57 del 03/05/2024".
      const start = isSubscription && firstDay === lastDay ? 'Dalla n.' : 'n.'
      return `${start}${draws.progressivoGiornalieroInizio} del ${dataConcorsoConvert(firstDay)}`
    }
    case 'MARBO':
      return `${isSubscription ? 'Dal ' : ''}${dataConcorsoConvert(firstDay)}`
    case 'IMMEDIATA':
      return draws.concorso ? timeStampDateDDMMYYYY(draws.concorso) : undefined
  }
}

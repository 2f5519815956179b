import {
  dataConcorsoConvertToDataObject,
  nomiGiorniSettimanaEmesi,
  type DrawDate,
} from '@/core/utils/dates'
import { betTable, type BetTable } from '@/services/games/marbo/betTable'
import type { ListedStake } from '@/services/games/marbo/giocata'

type Stakes = readonly ListedStake[]

export interface ShownBets {
  sortiImp: BetTable
  /** The stakes on Zevoro Rez. */
  sortiImpOro: BetTable
}

/** The bets of a whole bought slip: its positions read "2° 4°". */
export function slipBets(
  stakes: Stakes,
  oroStakes: Stakes,
  writePositions?: (positions: number[]) => string,
): ShownBets {
  const wording = { positionBetName: 'Estratto Det.', writePositions }
  return {
    sortiImp: betTable(stakes, wording),
    sortiImpOro: betTable(oroStakes, wording),
  }
}

/** The bets of one combination: its positions read "2° 4° ", in the server's order. */
export function combinationBets({ sorti, sortiOro }: { sorti: Stakes; sortiOro: Stakes }) {
  return slipBets(sorti, sortiOro, (positions) => positions.map((one) => `${one}° `).join(''))
}

/** "Martedì" */
export function weekdayOf(draw: DrawDate): string {
  return nomiGiorniSettimanaEmesi(dataConcorsoConvertToDataObject(draw)).giorno ?? ''
}

/** "Martedì 5 Marzo 2024" */
export function longDate(draw: DrawDate): string {
  const day = dataConcorsoConvertToDataObject(draw)
  const { giorno, mese } = nomiGiorniSettimanaEmesi(day)
  return [giorno, day.getDate(), mese, day.getFullYear()].join(' ')
}

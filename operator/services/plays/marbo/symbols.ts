import { inRome } from '../../../clock'
import { contestCode } from '../../../draws/marboContests'
import { symbolWheel } from '../../../draws/marboDraws'
import { drawNumbers, seededRandom } from '../../../draws/randomNumbers'
import type { Draw } from '../../../plays/Game'
import type { Slip } from '../../../Slip'

export const wheelOfMonth = (month: number) => symbolWheel(month).toUpperCase()

/** Whether the wheel takes part in Dedadudozi at that draw. */
export function hasSymbols({ wheel, heldAt }: Pick<Draw, 'wheel' | 'heldAt'>): boolean {
  return wheel === wheelOfMonth(inRome(heldAt).month)
}

/** The months of these draws in which the wheel takes part. */
export function symbolMonths(wheel: string, drawTimes: number[]) {
  const days = drawTimes.filter((heldAt) => hasSymbols({ wheel, heldAt })).map(inRome)
  const months = new Map(days.map(({ year, month }) => [100 * year + month, month]))
  return [...months].map(([orderKey, mese]) => ({ ruota: wheel, mese, orderKey }))
}

/** Every receipt on the wheel of the month gets five symbols. */
export function symbolsPlayed({ receipts }: Slip) {
  return {
    simbomarbiGiocati: receipts.flatMap(({ id, draws }) =>
      draws.filter(hasSymbols).map(({ heldAt, wheel }) => ({
        codiceConcorso: contestCode(heldAt),
        ruota: wheel,
        simbomarbi: drawNumbers(seededRandom(`symbols ${id}`), 5, 45),
      })),
    ),
  }
}

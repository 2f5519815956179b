import { isPositionBet } from '@/services/games/marbo/betTable'
import type { ReceiptGame } from '@/services/verification/receipt/receiptAnswer'
import { listOf, numberOf, recordOf } from '../readMembers'

type Play = Record<string, unknown>

const PAID: Record<ReceiptGame, (play: Play) => number> = {
  MARBO: marboCents,
  MARBOPIU: marboCents,
  '10EMARBO': tenMarboCents,
  '10EMARBO_MULTIBET': tenMarboCents,
  DORABELLA: dorabellaCents,
}

/** What was paid for a receipt's play, for all its draws. NaN when the service doesn't tell it. */
export function paidCents(tipo: ReceiptGame, play: object): number {
  try {
    return PAID[tipo](play as Play)
  } catch {
    return NaN // a damaged amount
  }
}

/** All stakes are for one wheel and one draw. */
function marboCents(play: Play): number {
  const stakes = recordOf(play.poste)
  const base = numberOf(play.importoBase ?? sumOf(stakes))
  const gold = play.numeroOro
    ? sumOf(recordOf(play.posteOro ?? {})) || sumOf(withoutPositions(stakes))
    : 0
  const draws = countOf(play.numConcorsi) * countOf(play.numMultiple)
  return (base + gold) * listOf(play.ruota).length * draws
}

/** None is told as 0, or not at all. */
const countOf = (count: unknown) => numberOf(count ?? 1) || 1

function sumOf(stakes: Play): number {
  return Object.values(stakes).reduce<number>((sum, cents) => sum + numberOf(cents), 0)
}

/** The Zevoro Rez does not double a bet on a position. */
function withoutPositions(stakes: Play): Play {
  return Object.fromEntries(Object.entries(stakes).filter(([key]) => !isPositionBet(key)))
}

/** The service fills in either amount, or both; the larger one is the whole. */
function tenMarboCents({ importoGiocata, importoTotale }: Play): number {
  return Math.max(numberOf(importoGiocata ?? 0), numberOf(importoTotale ?? 0)) || NaN
}

/** The total is that of one draw. */
function dorabellaCents({ importoTotale, numConcorsi }: Play): number {
  return numberOf(importoTotale) * countOf(numConcorsi)
}

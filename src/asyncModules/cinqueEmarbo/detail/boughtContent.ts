/*
 * Turns a bought slip's two server answers, the slip and its combinations, into what the slip
 * summary shows. boughtContent picks the shape by tipoModalita: a system gives its numbers and a
 * play count, the other kinds give a list of plays. receiptsOf finds the receipts, which sit
 * inside the plays of a CLASSICA slip and at the top level otherwise. Neither function changes its
 * input.
 */
import type {
  DorabellaCombinationsDetail,
  DorabellaSlipDetail,
  Receipt,
} from '@/services/games/dorabella/boughtSlip'
import { isSystem } from '@/services/games/dorabella/giocata'
import type { SlipContent } from '../summary/slipContent'

/** Every receipt holds the same plays, so the first speaks for all. */
export function boughtContent(
  card: DorabellaSlipDetail,
  combinations: DorabellaCombinationsDetail,
): SlipContent {
  const { tipoModalita, overtimeSelezionato: hasRodaz } = combinations
  if (isSystem(tipoModalita)) {
    return { numbers: card.radiciSistema ?? [], hasRodaz, playCount: card.numeroCinquine ?? 0 }
  }
  if (tipoModalita === 'CLASSICA') {
    const play = combinations.combinazioni?.[0]
    if (!play) return { plays: [] }
    // A missing or zero base stake is passed on as it is, so the sum is made just when there is a
    // stake: 100 plus 100 for overtime gives 200.
    const cents = play.importoBase && play.importoBase + play.importoOvertime
    return { plays: [{ numbers: play.numeriGiocati, hasRodaz, cents }] }
  }
  const receipt = combinations.scontrini?.[0]
  if (!receipt) return { plays: [] }
  // Here a play counts as Rodaz when both the slip's flag and its own are set.
  return {
    plays: receipt.cinquine.map((play) => ({
      position: play.posizione,
      numbers: play.numeri,
      hasRodaz: hasRodaz && play.overtimeSelezionato,
      cents: receipt.importoBase && receipt.importoBase + play.importoOvertime,
    })),
  }
}

export function receiptsOf(combinations: DorabellaCombinationsDetail): Receipt[] {
  const { tipoModalita, combinazioni, scontrini } = combinations
  const receipts =
    tipoModalita === 'CLASSICA' ? combinazioni?.flatMap((play) => play.scontrini) : scontrini
  // A list that is absent becomes an empty one, so callers can loop without a check.
  return receipts ?? []
}

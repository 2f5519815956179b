/*
 * Turns the server's answer to a pre-validation into the content that a summary or a result shows
 * for one draw. A slip becomes either a list of plays with their own amounts, or a system: one set
 * of numbers with a count of plays and a single total. `confirmedContent` picks the shape from the
 * mode together with the block that belongs to it.
 */
import type { ListedPlay } from '@/components/shared/games/dorabella/PlayList.vue'
import { ascending } from '@/core/utils/ascending'
import type { DorabellaPrevalidationAnswer, SystemMode } from '@/services/games/dorabella/giocata'

interface PlainContent {
  plays: ListedPlay[]
}

interface SystemContent {
  /** Without it the kind of system is not named. */
  mode?: SystemMode
  numbers: readonly number[]
  hasRodaz: boolean
  playCount: number
  cents?: number
}

/** What a slip plays in one draw, as a summary or a result shows it. */
export type SlipContent = PlainContent | SystemContent

/** Every amount is the server's. */
export function confirmedContent(card: DorabellaPrevalidationAnswer): SlipContent {
  const { tipoModalita: mode, giocatePlurima: several } = card
  const { giocateSistemaIntegrale: full, giocateSistemaRidotto: reduced } = card

  // The mode alone is not enough: if its block is absent, the slip falls through to the plain list
  // at the end.
  if (mode === 'SISTEMA_INTEGRALE' && full) {
    return { mode, ...systemOf(full), cents: full.importoTotaleSistemaIntegrale }
  }
  if (mode === 'SISTEMA_RIDOTTO' && reduced) {
    return { mode, ...systemOf(reduced), cents: reduced.importoTotaleSistemaRidotto }
  }
  if (mode === 'PLURIMA' && several) {
    // The base amount is shared by the whole block and the EXTRA amount belongs to the play, so
    // 100 and 50 give 150 cents for that row.
    return {
      plays: several.cinquine.map((play) => ({
        position: play.posizione,
        numbers: play.numeri,
        hasRodaz: play.overtimeSelezionato,
        cents: several.importo + play.importoOvertime,
      })),
    }
  }
  // Without `giocate` the list is empty. This shape has no flag for EXTRA, so an amount other than
  // zero stands for it.
  return {
    plays: (card.giocate ?? []).map((play) => ({
      numbers: ascending(play.numeri),
      hasRodaz: Boolean(play.importoOvertime),
      cents: play.importoTotale,
    })),
  }
}

function systemOf(block: {
  numeri: number[]
  numeroCinquine: number
  overtimeSelezionato: boolean
}) {
  const { numeri, numeroCinquine, overtimeSelezionato } = block
  return { numbers: numeri, playCount: numeroCinquine, hasRodaz: overtimeSelezionato }
}

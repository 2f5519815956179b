/*
 * Brings the Dorabella modes into one shape, a heading with rows, so that a renderer need not know
 * which fields a mode uses. The mode picks one of three builders, and missing optional fields
 * count as empty or zero.
 */
import type { DorabellaDisplayCard } from '@/services/cart/cardAmounts'

interface DorabellaRow {
  position?: number
  numbers: number[]
  /** Undefined where the row has no tick at all. */
  isRodazTicked?: boolean
  /**
   * Includes the Rodaz.
   */
  cents: number
}

interface DorabellaRows {
  heading: string
  hasRodaz: boolean
  rows: DorabellaRow[]
}

/** The combinations of a card, or its system. Undefined for a mode that the app does not know. */
export function dorabellaRows(card: DorabellaDisplayCard): DorabellaRows | undefined {
  // A mode without a case falls through to undefined.
  switch (card.tipoModalita) {
    case 'CLASSICA':
      return singleRows(card)
    case 'PLURIMA':
      return severalRows(card)
    case 'SISTEMA_INTEGRALE':
      return systemRows(card, 'Sistema integrale')
    case 'SISTEMA_RIDOTTO':
      return systemRows(card, 'Sistema ridotto')
  }
}

/**
 * The tick is decided play by play, but the heading follows the first play.
 */
function singleRows({ giocate = [] }: DorabellaDisplayCard): DorabellaRows {
  return {
    heading: 'Giocata Singola',
    hasRodaz: Boolean(giocate[0]?.overtimeSelezionato),
    rows: giocate.map(({ numeri, importo = 0, overtimeSelezionato, importoOvertime = 0 }) => ({
      numbers: numeri,
      isRodazTicked: overtimeSelezionato ? importoOvertime > 0 : undefined,
      cents: importo + importoOvertime,
    })),
  }
}

function severalRows({ cinquine = [], importo = 0 }: DorabellaDisplayCard): DorabellaRows {
  // One row with the Rodaz gives a tick to the others as well, true or false by their own amount.
  const hasRodaz = cinquine.some((row) => row.overtimeSelezionato)
  return {
    heading: 'Giocata Plurima',
    hasRodaz,
    rows: cinquine.map(({ posizione, numeri, importoOvertime = 0 }) => ({
      position: posizione,
      numbers: numeri,
      isRodazTicked: hasRodaz ? importoOvertime > 0 : undefined,
      cents: importo + importoOvertime,
    })),
  }
}

function systemRows(card: DorabellaDisplayCard, heading: string): DorabellaRows {
  // The system is one row with the price of the whole: (100 + 100) × 6 = 1200 cents. Without
  // `numeroCinquine` it counts as one combination.
  const { numeri = [], importo = 0, importoOvertime = 0, numeroCinquine = 1 } = card
  const hasRodaz = Boolean(card.overtimeSelezionato)
  const row = {
    numbers: numeri,
    isRodazTicked: hasRodaz ? importoOvertime > 0 : undefined,
    cents: (importo + importoOvertime) * numeroCinquine,
  }
  return { heading, hasRodaz, rows: [row] }
}

import type { DorabellaMode } from '@/services/cart/savedCard'
import type { DorabellaPlay } from './dorabellaPlays'

/** A row of numbers of a play. */
export interface PlayedLine {
  /** Its place among several. */
  posizione?: number
  numeri: readonly number[]
  /** The Rodaz numbers count for it, too. */
  hasRodaz: boolean
  /** Its stake; a system tells none for its own numbers. */
  cents?: number
}

interface PlayKind {
  /** Among the plays of a draw, and as the detail names it. */
  name: string
  title: string
  lines: (play: DorabellaPlay) => PlayedLine[]
  /** The combinations that the system was developed into. */
  generated?: (play: DorabellaPlay) => PlayedLine[]
  /** Its members stand in the order of the stored cards. */
  card: (play: DorabellaPlay) => object
}

const SYSTEM = {
  lines: ({ radiciSistema, importoOvertime }: DorabellaPlay) => [
    { numeri: radiciSistema, hasRodaz: importoOvertime !== 0 },
  ],
  card: (play: DorabellaPlay) => ({
    numeri: play.radiciSistema,
    importo: play.importoBase,
    overtimeSelezionato: play.importoOvertime !== 0,
    importoOvertime: play.importoOvertime,
    numeroCinquine: play.numeroCinquine,
  }),
}

const PLAY_KINDS: Record<DorabellaMode, PlayKind> = {
  CLASSICA: {
    name: 'Classica',
    title: 'Giocata singola',
    lines: ({ combinazioni }) =>
      combinazioni.slice(0, 1).map(({ numeri, importo, importoOvertime }) => ({
        numeri,
        hasRodaz: importoOvertime !== 0,
        cents: importo + importoOvertime,
      })),
    card: ({ combinazioni, importoOvertime }) => ({
      giocate: combinazioni.slice(0, 1).map((combination) => ({
        combinazione: combination.combinazione,
        numeri: combination.numeri,
        importo: combination.importo,
        overtimeSelezionato: importoOvertime !== 0,
        importoOvertime: combination.importoOvertime,
      })),
    }),
  },
  PLURIMA: {
    name: 'Plurime',
    title: 'Giocata plurima',
    lines: cinquineLines,
    card: ({ cinquine, importoBase }) => ({
      cinquine: cinquine.map(({ posizione, numeri, importoOvertime }) => ({
        posizione,
        numeri,
        overtimeSelezionato: importoOvertime !== 0,
        importoOvertime,
      })),
      importo: importoBase,
    }),
  },
  SISTEMA_INTEGRALE: { name: 'Integrali', title: 'Sistema integrale', ...SYSTEM },
  SISTEMA_RIDOTTO: {
    name: 'Ridotti',
    title: 'Sistema ridotto',
    ...SYSTEM,
    generated: cinquineLines,
  },
}

function cinquineLines({ cinquine, importoBase }: DorabellaPlay): PlayedLine[] {
  return cinquine.map(({ posizione, numeri, importoOvertime }) => ({
    posizione,
    numeri,
    hasRodaz: importoOvertime !== 0,
    cents: importoBase + importoOvertime,
  }))
}

/** Undefined for a kind that this app does not know. */
export function kindOf({ tipoModalita }: DorabellaPlay): PlayKind | undefined {
  return Object.hasOwn(PLAY_KINDS, tipoModalita)
    ? PLAY_KINDS[tipoModalita as DorabellaMode]
    : undefined
}

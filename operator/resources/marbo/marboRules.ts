/**
 * Sets out the stakes, payouts and promotions of Marbo as one object, MARBO_RULES. Two small
 * tables, the stakes paid per bet and the Marbo Più types, are the source of the rest: the payouts
 * of the plain game, of Marbo Più and of the gold option are all computed from the first. The
 * helpers at the end are function declarations, so they can be called above their place, but the
 * tables are constants and must stand before the code that reads them.
 */
const LIMITS = {
  minimoImportoSingolaSorte: 50,
  massimoImportoSingolaSorte: 20_000,
  risoluzioneImportoSingolaSorte: 10,
  minimoImportoTotale: 100,
  massimoImportoTotale: 20_000,
  risoluzioneImportoTotale: 50,
  massimoImportoVincita: 1_000_000_000,
}

/** In cents; the total is that of one wheel and one draw. */
export type StakeLimits = typeof LIMITS

/** By the key of a bet: it pays `valore` stakes, of which `precisione` digits are decimals. */
export type Multipliers = Partial<Record<string, { valore: number; precisione: number }>>

export interface MarboPiuType {
  /** How many numbers it takes. */
  numeri: number
  /**
   * By the key of a bet, the fixed stake on it in cents.
   */
  sorti: Record<string, { importo: number }>
}

export interface MarboRules {
  massimoNumeroMultiple: number
  massimoNumeroAbbonamenti: number
  oroAbilitato: boolean
  parametriGioco?: StakeLimits
  moltiplicatori?: Multipliers
  promozioni?: { tipoPromozione: string; tipiGiocatePromo: Record<string, MarboPiuType> }[]
  /** The limits of Zevoro Rez, "ORO1", come as a list of one. */
  parametriGiocoPerTipoGiocataPromozionaleMarbo?: {
    tipoGioco: string
    parametri: StakeLimits | StakeLimits[]
  }[]
  moltiplicatoriPerTipoGiocataPromozionaleMarbo?: Record<string, { moltiplicatore: Multipliers }>
  moltiplicatoriPerTipoGiocataPromozionaleOro?: Record<string, { moltiplicatore: Multipliers }>
  /** By the count of symbols that are hit. */
  moltiplicatoriSimboli?: Multipliers
}

/**
 * How many times the stake a bet pays in the plain game. Its keys are also the keys of every table
 * made by multipliers, so a bet added here appears in them all.
 */
const STAKES_PAID = {
  ESTRATTO: 10,
  ESTRATTO_DETERMINATO_1: 50,
  ESTRATTO_DETERMINATO_2: 50,
  ESTRATTO_DETERMINATO_3: 50,
  ESTRATTO_DETERMINATO_4: 50,
  ESTRATTO_DETERMINATO_5: 50,
  AMBO: 240,
  AMBETTO: 200,
  TERNO: 4_000,
  QUATERNA: 60_000,
  CINQUINA: 1_000_000,
}

/**
 * The gold option pays double on these bets and 0 on the others: AMBO gives 480, ESTRATTO gives 0.
 */
const GOLD_BETS = ['AMBO', 'TERNO', 'QUATERNA']

/**
 * The stakes of a type add up to the price in its name: for five numbers 200 + 150 + 100 + 50 is
 * 500 cents, or 5 euros.
 */
const MARBO_PIU_TYPES = {
  MARBO_PIU_2_EURO: marboPiuType(2, { AMBO: 200 }),
  MARBO_PIU_3_EURO: marboPiuType(3, { AMBO: 200, TERNO: 100 }),
  MARBO_PIU_4_EURO: marboPiuType(4, { AMBO: 200, TERNO: 100, QUATERNA: 100 }),
  MARBO_PIU_5_EURO: marboPiuType(5, { AMBO: 200, TERNO: 150, QUATERNA: 100, CINQUINA: 50 }),
}

/** What Marbo offers, and within which limits. */
export const MARBO_RULES: MarboRules = {
  massimoNumeroMultiple: 10,
  massimoNumeroAbbonamenti: 20,
  oroAbilitato: true,
  parametriGioco: LIMITS,
  moltiplicatori: multipliers((paid) => paid),
  promozioni: [{ tipoPromozione: 'MARBO_PIU', tipiGiocatePromo: MARBO_PIU_TYPES }],
  parametriGiocoPerTipoGiocataPromozionaleMarbo: [
    ...Object.keys(MARBO_PIU_TYPES).map((tipoGioco) => ({ tipoGioco, parametri: LIMITS })),
    { tipoGioco: 'ORO1', parametri: [LIMITS] },
  ],
  moltiplicatoriPerTipoGiocataPromozionaleMarbo: mapValues(MARBO_PIU_TYPES, () => ({
    moltiplicatore: multipliers((paid) => paid + paid / 10),
  })),
  moltiplicatoriPerTipoGiocataPromozionaleOro: {
    ORO1: { moltiplicatore: multipliers((paid, bet) => (GOLD_BETS.includes(bet) ? 2 * paid : 0)) },
  },
  moltiplicatoriSimboli: { 3: { valore: 50, precisione: 0 } },
}

function marboPiuType(numeri: number, stakes: Record<string, number>): MarboPiuType {
  return { numeri, sorti: mapValues(stakes, (importo) => ({ importo })) }
}

/**
 * As precisione is fixed at 0, valueOf must return whole numbers. The extra tenth for Marbo Più
 * does so with the present table: 240 becomes 264 and 10 becomes 11. A payout that is not a
 * multiple of ten would break this.
 */
function multipliers(valueOf: (stakesPaid: number, bet: string) => number): Multipliers {
  return mapValues(STAKES_PAID, (paid, bet) => ({ valore: valueOf(paid, bet), precisione: 0 }))
}

function mapValues<From, To>(record: Record<string, From>, map: (value: From, key: string) => To) {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value, key)]))
}

/*
 * Prices the cards of the three games. Each parse function takes a stored card and returns a copy
 * with defaults filled in and amounts added, leaving the card itself unchanged. The stake for one
 * draw is worked out first and then multiplied by the counts of draws and repeats; in the
 * ten-number game this happens per draw type, and the results are added up. The terminal's play
 * takes its total from here, so a change in these sums also changes what is booked.
 */
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { betTable, isPositionBet, type BetTable } from '@/services/games/marbo/betTable'
import type { DieciEMarboCard, DieciEMarboDraw, DorabellaCard, MarboCard } from './savedCard'

// A card stores the play, not its price. These functions return a copy with the amounts, in cents;
// in it a missing amount is 0 and a missing count 1.

/** The price of each MarboPiu play, in euro. */
export const marboPiuType: Readonly<Record<string, number | undefined>> = {
  MARBO_PIU_2_EURO: 2,
  MARBO_PIU_3_EURO: 3,
  MARBO_PIU_4_EURO: 4,
  MARBO_PIU_5_EURO: 5,
}

/**
 * The satisfies clause makes a draw type without a label a type error.
 */
const DRAW_LABELS = {
  FREQUENTE: 'Estrazione 5 minuti',
  MARBO: 'Legata al Marbo',
  IMMEDIATA: 'Immediata',
} as const satisfies Record<DrawType, string>

export interface MarboDisplayCard extends Omit<MarboCard, 'sorti'> {
  sorti: BetTable
  abbonamenti: number
  multiple: number
  /** On one wheel, for one draw. */
  amount: number
  abbonamentiAmount: number
  multipleAmount: number
  totalAmount: number
  /**
   * In euro, unlike the amounts beside it, and not part of the total. It is undefined for a
   * promotion that marboPiuType does not list.
   */
  marboPiuValue?: number
}

interface DrawLine {
  /** The label of the draw. */
  tipo: string
  key: DrawType
}

export interface DieciEMarboDisplayCard extends DieciEMarboCard {
  importo: number
  estrazioni: Record<DrawType, Required<DieciEMarboDraw>>
  /**
   * The counts belong to the single draws in this game, so there is none for the whole card.
   */
  abbonamenti: false
  multiple: false
  totalAmount: number
  /**
   * Holds the selected draws only; the two lists after it keep just those whose count is above 1.
   */
  estrazioniImporti: (DrawLine & { importo: number })[]
  estrazioniAbbonamenti: (DrawLine & { value: number })[]
  estrazioniMultiple: (DrawLine & { value: number })[]
}

export interface DorabellaDisplayCard extends DorabellaCard {
  tipoModalita: NonNullable<DorabellaCard['tipoModalita']>
  abbonamenti: number
  multiple: number
  /** For one draw. */
  amount: number
  totalAmount: number
}

export type PricedCard = MarboDisplayCard | DieciEMarboDisplayCard | DorabellaDisplayCard

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

export function parseMarbo(card: MarboCard): MarboDisplayCard {
  const { abbonamenti = 1, multiple = 1, giocataPromozionale } = card
  const sorti = betTable(card.sorti, { positionBetName: 'Estratto determinato' })
  // Zevoro Rez does not double a bet on a position
  const isDoubled = (key: string) => card.numeroOro && !isPositionBet(key)
  // With numeroOro, a position bet of 100 and another bet of 200 make 100 + 400 = 500. On two
  // wheels, with abbonamenti 3 and multiple 2, that grows to 500 * 2 * 3 = 3000 and then to 6000.
  // A card without bets or wheels costs 0.
  const amount = sum(card.sorti.map(({ key, value }) => (isDoubled(key) ? 2 * value : value)))

  const abbonamentiAmount = amount * card.ruote.length * abbonamenti
  const multipleAmount = abbonamentiAmount * multiple
  return {
    ...card,
    sorti,
    abbonamenti,
    multiple,
    amount,
    abbonamentiAmount,
    multipleAmount,
    totalAmount: multipleAmount,
    ...(giocataPromozionale ? { marboPiuValue: marboPiuType[giocataPromozionale] } : {}),
  }
}

/**
 * Only null and undefined are replaced; a stored 0 stays 0, also as a count.
 */
function completeDraw(draw: DieciEMarboDraw | undefined): Required<DieciEMarboDraw> {
  return {
    selezionata: draw?.selezionata ?? false,
    numeroMultiple: draw?.numeroMultiple ?? 1,
    numeroAbbonamenti: draw?.numeroAbbonamenti ?? 1,
    importoOvertime: draw?.importoOvertime ?? 0,
    importoGong: draw?.importoGong ?? 0,
  }
}

export function parse10eMarbo(card: DieciEMarboCard): DieciEMarboDisplayCard {
  const { importo = 0 } = card
  // Vudeva Riv includes Zevoro Rez, and a card made from a receipt carries both flags
  const baseStake = importo * (card.doppioOro ? 3 : card.numeroSpeciale ? 2 : 1)
  // The nested draws and the lists are new objects, so the loop can add to them and to the total
  // without touching the stored card.
  const priced: DieciEMarboDisplayCard = {
    ...card,
    importo,
    estrazioni: {
      FREQUENTE: completeDraw(card.estrazioni.FREQUENTE),
      MARBO: completeDraw(card.estrazioni.MARBO),
      IMMEDIATA: completeDraw(card.estrazioni.IMMEDIATA),
    },
    abbonamenti: false,
    multiple: false,
    totalAmount: 0,
    estrazioniImporti: [],
    estrazioniAbbonamenti: [],
    estrazioniMultiple: [],
  }

  for (const key of DRAW_TYPES) {
    const draw = priced.estrazioni[key]
    if (!draw.selezionata) continue
    const { numeroAbbonamenti, numeroMultiple } = draw
    const tipo = DRAW_LABELS[key]
    const stake = baseStake + draw.importoOvertime + draw.importoGong
    // The larger count applies, not the product. A base of 300 with 50 of importoOvertime and
    // counts of 3 and 1 costs 3 * 350 = 1050.
    const amount = Math.max(numeroAbbonamenti, numeroMultiple) * stake

    priced.totalAmount += amount
    priced.estrazioniImporti.push({ tipo, importo: amount, key })
    if (numeroAbbonamenti > 1)
      priced.estrazioniAbbonamenti.push({ tipo, value: numeroAbbonamenti, key })
    if (numeroMultiple > 1) priced.estrazioniMultiple.push({ tipo, value: numeroMultiple, key })
  }
  return priced
}

/**
 * The stake for one draw, by mode. CLASSICA adds up the rows' own stakes and ignores the card's
 * importo. PLURIMA charges that importo for each row plus the row's extra: 100 with two rows, one
 * of them with 50 more, is 250. The systems multiply stake and extra by the number of rows: (100 +
 * 50) * 6 = 900. An unknown mode costs 0.
 */
function dorabellaStake(card: DorabellaCard): number {
  const { importo = 0, giocate = [], cinquine = [], numeroCinquine = 1 } = card
  switch (card.tipoModalita ?? 'CLASSICA') {
    case 'CLASSICA':
      return sum(giocate.map((row) => (row.importo ?? 0) + (row.importoOvertime ?? 0)))
    case 'PLURIMA':
      return sum(cinquine.map((row) => importo + (row.importoOvertime ?? 0)))
    case 'SISTEMA_INTEGRALE':
    case 'SISTEMA_RIDOTTO':
      return (importo + (card.importoOvertime ?? 0)) * numeroCinquine
    default:
      return 0
  }
}

export function parse5eMarbo(card: DorabellaCard): DorabellaDisplayCard {
  const { tipoModalita = 'CLASSICA', abbonamenti = 1, multiple = 1 } = card
  const amount = dorabellaStake(card)
  const totalAmount = amount * abbonamenti * multiple
  // The computed members come after the spread, so that they replace what the card holds under the
  // same names.
  return { ...card, tipoModalita, abbonamenti, multiple, amount, totalAmount }
}

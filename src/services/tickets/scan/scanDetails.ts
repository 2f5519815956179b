/*
 * Turns the play in a receipt's answer into the detail that a scanned ticket keeps. Each builder
 * checks the members it needs, copies the result into `saved` where the game has one, and then
 * lays the display members of the cart's parse functions over it. The total comes from
 * `paidCents`, so what the service says was paid goes before a price worked out here.
 * `responseResolver` catches what is thrown on the way and makes no ticket of it.
 */
import { cloneJSObject } from '@/core/utils/records'
import {
  parse10eMarbo,
  parse5eMarbo,
  parseMarbo,
  type DieciEMarboDisplayCard,
  type DorabellaDisplayCard,
  type MarboDisplayCard,
} from '@/services/cart/cardAmounts'
import { readCard } from '@/services/cart/readCard'
import type { DieciEMarboCard, DorabellaCard, MarboCard } from '@/services/cart/savedCard'
import { dorabellaSlot } from '@/services/games/cards/modelGame'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import { dayStartMs, idOf, listOf, numberOf, recordOf } from '../readMembers'
import { paidCents } from './paidCents'

// A detail has the members of a saved card, so that the same template draws both. Each function
// throws on a play that it cannot read.

type Play = Record<string, unknown>

/**
 * `subscribedDraw` passes both on to the notification service.
 */
interface Receipt {
  /** The id that is printed on it. */
  scontrino: string
  /** YYYYMMDD */
  dataEstrazione: string
}

interface Priced<Saved> {
  /** The play as it was before its amounts were worked out. */
  saved: Saved
  /**
   * In cents, for all the draws.
   */
  totalAmount: number
}

type DieciEmarboReceipt = Receipt &
  DieciEMarboCard &
  Pick<DieciEMarboDisplayCard, 'estrazioni'> & { progEstrFreq: number | null }

/**
 * A receipt of several plays has no `saved` and no card to display; its `tipoModalita` tells the
 * two apart.
 */
export type DieciEmarboScanDetail = DieciEmarboReceipt &
  (
    | (DieciEMarboDisplayCard & Priced<DieciEmarboReceipt>)
    | { tipoModalita: '10EMARBO_MULTIBET'; totalAmount: number }
  )

export type MarboScanDetail = Receipt & MarboDisplayCard & Priced<Receipt & MarboCard>

/** Its `tipoAbbonamento` is 1 for the day draw and 2 for the evening's. */
type DorabellaReceipt = Receipt & DorabellaCard

export type CinqueEmarboScanDetail = Receipt & DorabellaDisplayCard & Priced<DorabellaReceipt>

/**
 * The stake shown for one combination. The receipt's total does not rest on it.
 */
const COMBINATION_CENTS = 100

const NOT_PLAYED = {
  selezionata: false,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
}

function receiptOf(play: Play): Receipt {
  // Called for its throw alone: `idOf` would let a day such as 20261340 pass.
  dayStartMs(play.dataEstrazione)
  return { scontrino: String(play.scontrino ?? ''), dataEstrazione: idOf(play.dataEstrazione) }
}

const numbersOf = (play: Play) => listOf(play.numeri).map(numberOf)

/** The answer's members as the card that they make up, each of its type. */
function checkedCard<Card>(members: Play): Card {
  // The members come unchecked from the answer; the cast below rests on this check.
  const card = readCard(members)
  if (!card) throw new TypeError('receipt: the play is no card')
  return card as Card
}

function dieciEmarboReceipt(play: Play, stakes: Partial<typeof NOT_PLAYED>): DieciEmarboReceipt {
  // Only a listed kind may pick the entry of `estrazioni` that is filled in below.
  const played = DRAW_TYPES.find((type) => type === play.tipoGiocata)
  if (!played) throw new TypeError('receipt: the kind of draw is unknown')
  // Each kind gets a copy of its own, because the played one is written to; a shared object would
  // mark all three as selected.
  const estrazioni = {
    FREQUENTE: { ...NOT_PLAYED },
    MARBO: { ...NOT_PLAYED },
    IMMEDIATA: { ...NOT_PLAYED },
  }
  Object.assign(estrazioni[played], {
    selezionata: true,
    numeroMultiple: numberOf(play.numeroMultiple ?? 1),
    numeroAbbonamenti: numberOf(play.numeroAbbonamenti ?? 1),
    ...stakes,
  })
  // The empty numbers, the zero stake and the options are defaults: `dieciEmarboScanDetail`
  // overrides them, while a receipt of several plays keeps them.
  return {
    ...receiptOf(play),
    numeri: [],
    importo: 0,
    estrazioni,
    numeroSpeciale: false,
    doppioOro: false,
    numeroGong: null,
    tipo: 'DIECIEMARBO',
    progEstrFreq: Number(play.progEstrFreq) || null,
  }
}

export function dieciEmarboScanDetail(play: Play): DieciEmarboScanDetail {
  const importo = numberOf(play.importoBase)
  // Missing, zero and unreadable all become null, and then no stake is added for it. With 8 and a
  // base of 100, `importoGong` is 100 too and one draw costs 200.
  const numeroGong = Number(play.numeroGong) || null
  const receipt = {
    ...dieciEmarboReceipt(play, {
      importoOvertime: numberOf(play.importoOvertime ?? 0),
      importoGong: numeroGong ? importo : 0,
    }),
    numeri: numbersOf(play),
    importo,
    numeroSpeciale: Number(play.importoNumeroSpeciale) > 0,
    doppioOro: Number(play.importoDoppioOro) > 0,
    numeroGong,
  }
  const priced = parse10eMarbo(receipt)
  // `paidCents` gives NaN when the service tells no amount, and the price worked out from the card
  // steps in.
  const totalAmount = paidCents('10EMARBO', play) || priced.totalAmount
  // The order matters: `saved` is cloned from the unpriced receipt, and `totalAmount` comes last
  // to replace the one in `priced`.
  return { ...receipt, saved: cloneJSObject(receipt), ...priced, totalAmount }
}

/** Several plays on one receipt: only its draw and its price are kept. */
export function multibetScanDetail(play: Play): DieciEmarboScanDetail {
  // With no amount told the price is 0, and the receipt can still be followed.
  const totalAmount = paidCents('10EMARBO_MULTIBET', play) || 0
  return { ...dieciEmarboReceipt(play, {}), tipoModalita: '10EMARBO_MULTIBET', totalAmount }
}

export function marboScanDetail(play: Play): MarboScanDetail {
  // The stakes change from a record to a list: `{ AMBO: 100 }` becomes `[{ key: 'AMBO', value: 100
  // }]`. Counts that the service leaves out mean one.
  const card = checkedCard<MarboCard>({
    tipo: 'MARBO',
    numeri: play.numeri,
    ruote: play.ruota,
    sorti: Object.entries(recordOf(play.poste)).map(([key, value]) => ({ key, value })),
    abbonamenti: play.numConcorsi ?? 1,
    multiple: play.numMultiple ?? 1,
    numeroOro: play.numeroOro ?? false,
    giocataPromozionale: play.tipoGiocataPromozionale,
  })
  const receipt = receiptOf(play)
  const saved = cloneJSObject({ ...receipt, ...card, tipo: 'MARBO' as const })
  // There is no fallback price here: `numberOf` throws on NaN, so a play without a readable price
  // makes no ticket.
  const totalAmount = numberOf(paidCents('MARBO', play))
  return { ...receipt, ...parseMarbo(card), saved, totalAmount }
}

export function cinqueEmarboScanDetail(play: Play): CinqueEmarboScanDetail {
  const receipt = {
    ...receiptOf(play),
    ...checkedCard<DorabellaCard>({
      tipo: 'CINQUEEMARBO',
      tipoModalita: play.tipoModalita ?? '', // without one it would be priced as a single play
      multiple: play.numMultiple ?? 1,
      abbonamenti: play.numConcorsi ?? 1,
      tipoAbbonamento: play.progGiornaliero,
      ...combinationsOf(play),
    }),
  }
  // Five draws at 100 make 500; an unreadable total throws, as for Marbo.
  const totalAmount = numberOf(paidCents('DORABELLA', play))
  return { ...receipt, saved: cloneJSObject(receipt), ...parse5eMarbo(receipt), totalAmount }
}

/**
 * The members that differ by `tipoModalita`. They are spread into the card before `checkedCard`
 * looks at it, so they are checked along with the rest.
 */
function combinationsOf(play: Play): Play {
  const { tipoModalita, overtimeSelezionato, importoOvertime, numeroCinquine } = play
  const stake = { importo: COMBINATION_CENTS, overtimeSelezionato, importoOvertime }
  switch (tipoModalita) {
    case 'CLASSICA':
      return { giocate: [{ combinazione: 1, numeri: numbersOf(play), ...stake }] }
    case 'PLURIMA':
      // The common stake is left out here, since `dorabellaSlot` receives the record of each slot.
      return {
        cinquine: listOf(play.cinquine).map((slot) =>
          dorabellaSlot(recordOf(slot), COMBINATION_CENTS),
        ),
        importo: COMBINATION_CENTS,
      }
    case 'SISTEMA_INTEGRALE':
    case 'SISTEMA_RIDOTTO':
      return { numeri: numbersOf(play), ...stake, numeroCinquine }
    default:
      return {} // the receipt can be followed even though its numbers cannot be shown
  }
}

/*
 * Turns a stored card into the play that is written for the shops' terminals, or into undefined.
 * The text is parsed and read, a builder chosen by the card's game takes the total from the
 * pricing functions, and a last check on that total decides whether the play is returned. The
 * reading of a booked wager takes the same member names apart again, so a name changed here must
 * change there too.
 */
import { parse10eMarbo, parse5eMarbo, parseMarbo } from '../cardAmounts'
import { readCard } from '../readCard'
import {
  parseCard,
  type DieciEMarboCard,
  type DorabellaCard,
  type MarboCard,
  type SavedCard,
} from '../savedCard'

/** One play in the schema of the shops' terminals; the order of the members is part of it. */
interface PointOfSaleCard {
  tipologia: 'MARBO' | 'DIECI_E_MARBO' | 'DORA_BELLA'
  /** The total in cents. */
  importo: number
  [field: string]: unknown
}

/** Undefined when the terminal would not sell the play that the app shows, at the price it shows. */
export function coreParseMobileToQuintex(text: SavedCard): PointOfSaleCard | undefined {
  const card = readCard(parseCard(text))
  if (!card) return undefined
  const play =
    card.tipo === 'DIECIEMARBO'
      ? dieciEMarboPlay(card)
      : card.tipo === 'CINQUEEMARBO'
        ? dorabellaPlay(card)
        : marboPlay(card)
  // A total of 0, NaN or a fraction of a cent ends here: a ten-number card without a selected
  // draw, for instance, adds up to 0.
  return play && Number.isSafeInteger(play.importo) && play.importo > 0 ? play : undefined
}

function marboPlay(card: MarboCard): PointOfSaleCard {
  return {
    tipologia: 'MARBO',
    importo: parseMarbo(card).totalAmount,
    numeroAbbonamenti: card.abbonamenti,
    numeroMultiple: card.multiple,
    ruote: card.ruote,
    poste: card.sorti,
    numeroOro: card.numeroOro ?? false,
    numeri: card.numeri,
    giocataPromozionale: card.giocataPromozionale,
  }
}

function dieciEMarboPlay(card: DieciEMarboCard): PointOfSaleCard | undefined {
  if (card.tipoModalita) return undefined
  const { importo: stake, totalAmount } = parse10eMarbo(card)
  // The stake is split by feature. With doppioOro and a stake of 100, all three amounts are 100,
  // which together make the tripled 300 that parse10eMarbo charges; with numeroSpeciale alone,
  // importoDO stays 0 and the sum is 200.
  return {
    tipologia: 'DIECI_E_MARBO',
    importo: totalAmount,
    numeri: card.numeri,
    estrazioni: card.estrazioni,
    importoNS: card.doppioOro || card.numeroSpeciale ? stake : 0,
    importoDO: card.doppioOro ? stake : 0,
    importoDieciEMarbo: stake,
    numeroGong: card.numeroGong ?? null,
  }
}

function dorabellaPlay(card: DorabellaCard): PointOfSaleCard | undefined {
  const tipologia = 'DORA_BELLA'
  const { abbonamenti, multiple, tipoAbbonamento } = card
  const { tipoModalita, amount, totalAmount: importo } = parse5eMarbo(card)
  const head = {
    tipologia,
    tipoAbbonamento,
    importo,
    importoBase: card.importo,
    abbonamenti,
    multiple,
    tipoModalita,
  } as const

  switch (tipoModalita) {
    case 'CLASSICA':
      // The schema has room for one combination, and the total is that of all.
      if (card.giocate?.length !== 1) return undefined
      // Written out instead of spread from the head, because combinazioni stands in the middle
      // here. Its importoBase is the priced amount, since this mode takes its stakes from the rows
      // and not from the card.
      return {
        tipologia,
        importo,
        importoBase: amount,
        combinazioni: card.giocate,
        abbonamenti,
        multiple,
        tipoAbbonamento,
        tipoModalita,
      }
    case 'PLURIMA':
      // Counted from the rows themselves, as the price is; the two system modes pass on the card's
      // own count.
      return { ...head, cinquine: card.cinquine, numeroCinquine: card.cinquine?.length }
    case 'SISTEMA_INTEGRALE':
    case 'SISTEMA_RIDOTTO': {
      const { numeri, numeroCinquine, overtimeSelezionato, importoOvertime } = card
      return { ...head, numeri, numeroCinquine, overtimeSelezionato, importoOvertime }
    }
    default:
      return undefined
  }
}

/*
 * Works out what a terminal's card must cost, by turning its loose fields into the strict input of
 * each game's pricing. `cardPriceCents` picks the game by `tipologia`, and the helpers at the end
 * smooth out what XML leaves open, such as single items, missing counts and numbers as text.
 * `readWagers` compares the result with the stated price and `writeWager` takes it as the price,
 * so both follow the same rules.
 */
import { priceCents, readPlay } from '../plays/dieciEmarbo'
import {
  developSystem,
  dorabellaPriceCents,
  RODAZ_CENTS,
  type DorabellaCombination,
} from '../plays/dorabella'
import { marboPriceCents } from '../plays/marbo'
import { recordOf } from '../recordOf'

/** A play in the schema of the shops' terminals, as its XML reads: a list of one is no list. */
export type TerminalCard = Record<string, unknown>

/** What the game's own rules make the card cost; 0 or NaN for a card that holds no play. */
export function cardPriceCents(card: TerminalCard): number {
  switch (card.tipologia) {
    case 'DIECI_E_MARBO':
      return dieciEmarboCents(card)
    case 'MARBO':
      return marboCents(card)
    case 'DORA_BELLA':
      return dorabellaCents(card)
    default:
      return 0
  }
}

function dieciEmarboCents(card: TerminalCard): number {
  // Doppio Oro wins over the numero speciale: with both amounts at 100 only `doppioOro` is true.
  const doppioOro = Number(card.importoDO) > 0
  const play = readPlay({
    numeri: listOf(card.numeri),
    importo: card.importoDieciEMarbo,
    estrazioni: card.estrazioni,
    numeroSpeciale: Number(card.importoNS) > 0 && !doppioOro,
    doppioOro,
    numeroGong: card.numeroGong || null,
  })
  return play ? priceCents(play) : 0
}

function marboCents(card: TerminalCard): number {
  return marboPriceCents({
    groups: [numbersOf(card)],
    ruote: listOf(card.ruote).map(String),
    sorti: listOf(card.poste)
      .map(recordOf)
      .map(({ key, value }) => ({ key: String(key), value: Number(value) })),
    numeroOro: card.numeroOro === true,
    abbonamenti: countOf(card.numeroAbbonamenti),
    multiple: countOf(card.numeroMultiple),
  })
}

function dorabellaCents(card: TerminalCard): number {
  return dorabellaPriceCents({
    combinations: combinationsOf(card),
    abbonamenti: countOf(card.abbonamenti),
    multiple: countOf(card.multiple),
  })
}

function combinationsOf(card: TerminalCard): DorabellaCombination[] {
  switch (card.tipoModalita) {
    case 'CLASSICA':
      return listOf(card.combinazioni).map((row) => combination(row, recordOf(row).importo))
    case 'PLURIMA':
      return listOf(card.cinquine).map((row) => combination(row, card.importoBase))
    case 'SISTEMA_INTEGRALE':
    case 'SISTEMA_RIDOTTO':
      // Each developed combination takes over the card's other fields, since `combination` looks
      // for `overtimeSelezionato` on the row it is given.
      return developSystem(card.tipoModalita, numbersOf(card)).map((numeri) =>
        combination({ ...card, numeri }, card.importoBase),
      )
    default:
      return []
  }
}

function combination(row: unknown, stake: unknown): DorabellaCombination {
  return {
    numeri: numbersOf(row),
    stakeCents: Number(stake),
    rodazCents: recordOf(row).overtimeSelezionato === true ? RODAZ_CENTS : 0,
  }
}

const numbersOf = (row: unknown) => listOf(recordOf(row).numeri).map(Number)
/**
 * A missing count means one, but 0 stays 0 and text that is no number becomes NaN.
 */
const countOf = (count: unknown) => Number(count ?? 1)

export function listOf(value: unknown): unknown[] {
  // `undefined` gives [], 'BARI' gives ['BARI'], and an array comes back with the same items.
  return value === undefined ? [] : [value].flat()
}

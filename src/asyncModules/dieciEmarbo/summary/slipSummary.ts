/*
 * Turns a confirmed or a bought slip into the same display rows: sorted numbers, amounts and
 * draws. The two entry functions differ in where they find the numbers, in which plays they list
 * and in what makes the Vure row appear; the row builders below are shared.
 */
import { ascending } from '@/core/utils/ascending'
import type { DrawCounts, SlipAmounts } from '@/services/games/dieciEmarbo/giocata'
import type { ConfirmedCard } from '../engine/confirm/confirmRecord'
import type { BoughtCard, Combinations } from '../engine/detail/detailRecord'
import type { DrawLine } from '../engine/drawLines'

export interface AmountRow {
  name: string
  cents: number
}

interface DrawRow {
  name: string
  /** Empty for the immediate draw. */
  when: string
  /**
   * Ready texts, only for counts above 1.
   */
  counts: string[]
}

/** What the confirm step and both results say about a slip. */
export interface Summary {
  /** Ascending. */
  numbers: number[]
  vureNumber: number | null
  /** The price of one draw, part by part. */
  amounts: AmountRow[]
  draws: DrawRow[]
  isHappyHour: boolean
}

/**
 * Lists every play without looking at `selezionata`. Numbers come from the first play; a card
 * without plays gives an empty list and null.
 */
export function confirmedSummary(card: ConfirmedCard): Summary {
  const { numeri = [], numeroGong = null } = card.giocate[0] ?? {}
  return {
    numbers: ascending(numeri),
    vureNumber: numeroGong,
    amounts: amountRows(card, Boolean(card.importoGong)),
    draws: card.giocate.map(drawRow),
    isHappyHour: Boolean(card.estrazioni.FREQUENTE?.partecipaHH),
  }
}

export function boughtSummary(card: BoughtCard, { giocate }: Combinations): Summary {
  return {
    numbers: ascending(card.numeri),
    vureNumber: card.numeroGong,
    amounts: amountRows(card, Boolean(card.numeroGong)),
    draws: giocate.filter((play) => play.selezionata).map(drawRow),
    isHappyHour: Boolean(card.estrazioni.FREQUENTE?.partecipaHH),
  }
}

/**
 * The base row always leads, even at 0, while options that are 0 or absent drop out. The caller
 * decides on Vure, so that row may show 0 cents.
 */
function amountRows(slip: SlipAmounts, hasVure: boolean): AmountRow[] {
  const options = [
    { name: 'Zevoro Rez', cents: slip.importoNS },
    { name: 'Vudeva Riv', cents: slip.importoDO },
    { name: 'EXTRA', cents: slip.importoOvertimeBase ?? 0 },
  ]
  return [
    { name: '10eMarbo', cents: slip.importoBase },
    ...options.filter(({ cents }) => cents),
    ...(hasVure ? [{ name: 'Vure', cents: slip.importoGong }] : []),
  ]
}

/**
 * A date of `-` or none at all leaves `when` empty. Three abbonamenti and one multiple give just
 * `3 abbonamenti`.
 */
function drawRow(play: DrawLine & DrawCounts): DrawRow {
  const { dataImp = '', numeroAbbonamenti, numeroMultiple } = play
  return {
    name: play.tipoGiocataImp,
    when: play.tipoGiocata === 'IMMEDIATA' || dataImp === '-' ? '' : dataImp,
    counts: [
      ...(numeroAbbonamenti > 1 ? [`${numeroAbbonamenti} abbonamenti`] : []),
      ...(numeroMultiple > 1 ? [`${numeroMultiple} multiple`] : []),
    ],
  }
}

/*
 * Turns a Dorabella play and its draws into the members that pre-validations and slip answers
 * share. The functions keep no state and build on one another, so a combination and a whole play
 * tell of their Rodaz by the same pair of members.
 */
import { contestCode } from '../../../draws/marboContests'
import type { DorabellaCombination, DorabellaPlay } from '../../../plays/dorabella'
import type { Draw } from '../../../plays/Game'
import { sum } from '../../../plays/playValues'

export function rodazRecord(rodazCents: number) {
  return { overtimeSelezionato: rodazCents > 0, importoOvertime: rodazCents }
}

/**
 * `posizione` counts from 1 in the order given, so pass the full list and cut the page afterwards.
 */
export function cinquineOf(combinations: Omit<DorabellaCombination, 'stakeCents'>[]) {
  return combinations.map(({ numeri, rodazCents }, index) => ({
    posizione: index + 1,
    numeri,
    ...rodazRecord(rodazCents),
  }))
}

/** `importoBase` is the stake of one combination, `importoOvertime` all the Rodaz of one draw. */
export function playRecord(play: DorabellaPlay) {
  return {
    tipoModalita: play.tipoModalita,
    numeroAbbonamenti: play.abbonamenti,
    numeroMultiple: play.multiple,
    tipoAbbonamento: play.tipoAbbonamento,
    importoBase: play.combinations[0]?.stakeCents,
    ...rodazRecord(sum(play.combinations.map(({ rodazCents }) => rodazCents))),
  }
}

/**
 * Reads the first element alone, so the caller must pass the draws in order of time.
 */
export function firstDrawRecord([first]: Draw[]) {
  if (!first) throw new RangeError('a play has at least one draw')
  return {
    concorsoIniziale: Number(contestCode(first.heldAt)),
    dataIniziale: first.heldAt,
    progGiornaliero: first.numberOfDay,
  }
}

/** Each number of a system stands in one of its combinations at least. */
export function systemNumbers({ combinations }: DorabellaPlay): number[] {
  // Combinations may overlap, and the set drops the repeats: [1, 2, 3, 4, 5] and [1, 2, 3, 4, 6]
  // give 1 to 6. Without the comparer, 10 would sort before 2.
  const numbers = new Set(combinations.flatMap(({ numeri }) => numeri))
  return [...numbers].sort((one, other) => one - other)
}

import { inRome } from '../clock'
import { openDorabellaDraws } from '../draws/dorabellaContests'
import { dorabellaDraw } from '../draws/dorabellaDraws'
import type { Draw, Game } from './Game'
import { areNumbers, sum } from './playValues'

/** What one combination costs, and what Rodaz adds to it. */
export const STAKE_CENTS = 100
export const RODAZ_CENTS = 100

export const COMBINATION_LENGTH = 5
export const HIGHEST_NUMBER = 55

/** What one euro wins, by the count of numbers guessed. */
export type Prizes = Partial<Record<number, number>>
export const PRIZE_EUROS: Prizes = { 2: 3, 3: 40, 4: 900, 5: 1_000_000 }
export const RODAZ_PRIZE_EUROS: Prizes = { 2: 5, 3: 80, 4: 1_500, 5: 90_000 }

export type DorabellaSystem = 'SISTEMA_INTEGRALE' | 'SISTEMA_RIDOTTO'
export type DorabellaMode = 'CLASSICA' | 'PLURIMA' | DorabellaSystem

export interface DorabellaCombination {
  /** Ascending. */
  numeri: number[]
  stakeCents: number
  /** 0 without Rodaz. */
  rodazCents: number
}

/** A Dorabella play of any mode; a system stands here developed. */
export interface DorabellaPlay {
  tipoModalita: DorabellaMode
  combinations: DorabellaCombination[]
  abbonamenti: number
  multiple: number
  /** 1 or 2: only that draw of each day. */
  tipoAbbonamento: 0 | 1 | 2
}

/** By the count of a system's numbers: its combinations, as places among the ascending numbers. */
const REDUCED_SYSTEMS: Record<number, string[] | undefined> = {
  6: ['12345', '12346'],
  7: ['12347', '12456', '23567'],
  8: ['12456', '13678', '23457', '23458', '24578'],
  9: ['12357', '12458', '12678', '13689', '14579', '23469', '25689', '34567', '34789'],
}

export const DORABELLA: Game<DorabellaPlay> = {
  name: 'DORABELLA',
  title: 'Dorabella',
  idPrefix: 'DRB',
  priceCents: dorabellaPriceCents,
  summary: ({ abbonamenti, multiple }) => ({ subscriptions: abbonamenti, multiples: multiple }),
  receipts: (play, now) =>
    drawsOf(play, now).flatMap((draw) => Array.from({ length: play.multiple }, () => [draw])),
  prizeCents,
}

export function dorabellaPriceCents(
  play: Pick<DorabellaPlay, 'combinations' | 'abbonamenti' | 'multiple'>,
): number {
  return drawPriceCents(play.combinations) * play.abbonamenti * play.multiple
}

export function drawPriceCents(combinations: readonly DorabellaCombination[]): number {
  return sum(combinations.map(({ stakeCents, rodazCents }) => stakeCents + rodazCents))
}

/** The draws of a play that is bought at that moment, first to last. */
export function drawsOf({ abbonamenti, tipoAbbonamento }: DorabellaPlay, now: number): Draw[] {
  return openDorabellaDraws(now, abbonamenti, tipoAbbonamento).map(({ startsAt, numberOfDay }) => ({
    type: 'DORABELLA',
    heldAt: startsAt,
    dayMs: inRome(startsAt).startOf('day').toMillis(),
    numberOfDay,
  }))
}

function prizeCents({ combinations }: DorabellaPlay, draw: Draw): number {
  return sum(combinations.map((combination) => combinationPrizeCents(combination, draw)))
}

export function combinationPrizeCents(
  { numeri, stakeCents, rodazCents }: DorabellaCombination,
  { heldAt, numberOfDay = 0 }: Draw,
): number {
  const drawn = dorabellaDraw({ startsAt: heldAt, numberOfDay })
  return (
    stakeCents * prizeEuros(PRIZE_EUROS, numeri, drawn.numeri) +
    rodazCents * prizeEuros(RODAZ_PRIZE_EUROS, numeri, drawn.numeriOvertime)
  )
}

export function prizeEuros(prizes: Prizes, played: number[], drawn: number[]): number {
  return prizes[played.filter((number) => drawn.includes(number)).length] ?? 0
}

export function isSystem(mode: unknown): mode is DorabellaSystem {
  return mode === 'SISTEMA_INTEGRALE' || mode === 'SISTEMA_RIDOTTO'
}

/** The combinations of a system; none unless it has 6 to 9 different numbers of the game. */
export function developSystem(system: DorabellaSystem, numbers: unknown): number[][] {
  if (!areNumbers(numbers, HIGHEST_NUMBER, HIGHEST_NUMBER)) return []
  const reduced = REDUCED_SYSTEMS[numbers.length]
  if (!reduced) return []
  const ascending = numbers.toSorted((one, other) => one - other)
  if (system === 'SISTEMA_INTEGRALE') return subsets(ascending, COMBINATION_LENGTH)
  return reduced.map((places) => ascending.filter((_, index) => places.includes(`${index + 1}`)))
}

function subsets(numbers: readonly number[], length: number): number[][] {
  if (length === 0) return [[]]
  return numbers.flatMap((first, index) =>
    subsets(numbers.slice(index + 1), length - 1).map((rest) => [first, ...rest]),
  )
}

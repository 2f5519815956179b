/** What Rodaz adds to one combination. */
export const RODAZ_CENTS = 100

export interface DorabellaCombination {
  numeri: number[]
  /** Rodaz */
  overtimeSelezionato: boolean
  stakeCents: number
}

/** A Dorabella play of any mode; a system stands here developed. */
export interface DorabellaPlay {
  combinations: DorabellaCombination[]
  abbonamenti: number
  multiple: number
}

export type DorabellaSystem = 'SISTEMA_INTEGRALE' | 'SISTEMA_RIDOTTO'

const HIGHEST_NUMBER = 55
const COMBINATION_LENGTH = 5

/** By the count of a system's numbers: its combinations, as places among the ascending numbers. */
const REDUCED_SYSTEMS: Record<number, string[] | undefined> = {
  6: ['12345', '12346'],
  7: ['12347', '12456', '23567'],
  8: ['12456', '13678', '23457', '23458', '24578'],
  9: ['12357', '12458', '12678', '13689', '14579', '23469', '25689', '34567', '34789'],
}

export function dorabellaPriceCents(play: DorabellaPlay): number {
  const drawCents = play.combinations.reduce(
    (sum, { stakeCents, overtimeSelezionato }) =>
      sum + stakeCents + (overtimeSelezionato ? RODAZ_CENTS : 0),
    0,
  )
  return drawCents * play.abbonamenti * play.multiple
}

/** The combinations of a system; none unless it has 6 to 9 different numbers of the game. */
export function developSystem(system: DorabellaSystem, numbers: readonly number[]): number[][] {
  const ascending = [...new Set(numbers)].filter(isGameNumber).sort((one, other) => one - other)
  const reduced = REDUCED_SYSTEMS[ascending.length]
  if (!reduced || ascending.length !== numbers.length) return []
  if (system === 'SISTEMA_INTEGRALE') return subsets(ascending, COMBINATION_LENGTH)
  return reduced.map((places) => ascending.filter((_, index) => places.includes(`${index + 1}`)))
}

function isGameNumber(number: number): boolean {
  return Number.isInteger(number) && number >= 1 && number <= HIGHEST_NUMBER
}

function subsets(numbers: readonly number[], length: number): number[][] {
  if (length === 0) return [[]]
  return numbers.flatMap((first, index) =>
    subsets(numbers.slice(index + 1), length - 1).map((rest) => [first, ...rest]),
  )
}

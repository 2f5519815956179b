/** What one draw brought. */
export type Drawn = readonly (number | undefined)[]

export type RankedNumber = [number: number, value: number]

const LISTED = 10

/**
 * The numbers that have stayed out longest, with the count of draws since each last came out.
 * The draws begin with the latest.
 */
export function lateNumbers(draws: readonly Drawn[], highest: number): RankedNumber[] {
  return rank(highest, (number) => {
    const delay = draws.findIndex((drawn) => drawn.includes(number))
    return delay === -1 ? draws.length : delay
  })
}

/** The numbers that came out in most of the draws, with the count of these draws. */
export function frequentNumbers(draws: readonly Drawn[], highest: number): RankedNumber[] {
  return rank(highest, (number) => draws.filter((drawn) => drawn.includes(number)).length)
}

function rank(highest: number, valueOf: (number: number) => number): RankedNumber[] {
  const numbers = Array.from({ length: highest }, (_, index) => index + 1)
  return numbers
    .map((number): RankedNumber => [number, valueOf(number)])
    .sort(([, one], [, other]) => other - one)
    .slice(0, LISTED)
}

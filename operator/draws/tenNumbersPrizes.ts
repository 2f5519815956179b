/** Prize per stake of 1, by the count of numbers guessed. */
type PrizeTable = Record<number, number>

const PAID_OUT_SHARE = 0.6
const HIGHEST_PRIZE = 1_000_000

/**
 * Prizes for 1 to 10 played numbers when `drawn` of 90 numbers are drawn.
 * Every count that wins pays out the same share of the stakes, so rare counts pay more.
 */
export function prizeTables(drawn: number): PrizeTable[] {
  return Array.from({ length: 10 }, (_, index) => prizeTable(index + 1, drawn))
}

function prizeTable(played: number, drawn: number): PrizeTable {
  const fewestHits = Math.ceil(played / 2)
  const shareOfEach = PAID_OUT_SHARE / (played - fewestHits + 1)
  const table: PrizeTable = {}
  for (let hits = fewestHits; hits <= played; hits += 1) {
    const prize = shareOfEach / chanceOfHits(played, hits, drawn)
    table[hits] = Math.min(HIGHEST_PRIZE, Math.max(1, Number(prize.toPrecision(2))))
  }
  return table
}

function chanceOfHits(played: number, hits: number, drawn: number): number {
  return (
    (combinations(drawn, hits) * combinations(90 - drawn, played - hits)) / combinations(90, played)
  )
}

function combinations(from: number, count: number): number {
  let result = 1
  for (let i = 1; i <= count; i += 1) result = (result * (from - count + i)) / i
  return result
}

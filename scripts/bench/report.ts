/*
 * Prints the results of the measurements for a reader at the terminal: a line for each with its
 * verdict, then a count of each verdict that occurred. Both parts ask judge, so they agree with
 * the exit code.
 */
import { judge, type Result, type Verdict } from './results'

const MEANINGS: Record<Verdict, string> = {
  ok: 'within the limit',
  slow: 'over a limit that depends on the machine',
  flagged: 'ended in a message, not counted',
  OVER: 'over a limit that holds on every machine',
  BROKEN: 'could not be measured',
}

export function printResults(results: Result[]) {
  const nameWidth = Math.max(...results.map(({ name }) => name.length))
  for (const result of results) {
    console.log(`  ${judge(result).padEnd(7)}  ${result.name.padEnd(nameWidth)}  ${told(result)}`)
  }
}

export function printSummary(results: Result[]) {
  console.log()
  for (const [verdict, meaning] of Object.entries(MEANINGS)) {
    const count = results.filter((result) => judge(result) === verdict).length
    if (count) console.log(`${String(count).padStart(4)} ${verdict}: ${meaning}`)
  }
}

function told(result: Result): string {
  if ('endsInMessage' in result) return `ends in the message "${result.endsInMessage}"`
  if ('error' in result)
    return String((result.error instanceof Error && result.error.stack) || result.error)
  const { value, unit, limit, detail } = result
  // Rounded to one decimal, and Number drops a closing zero: 12.04 ms is told as "12 ms". Counts
  // go without a unit.
  const amount = `${Number(value.toFixed(1))} ${unit === 'count' ? '' : unit}`
  return `${amount.padEnd(9)} limit ${String(limit).padEnd(4)} ${detail ?? ''}`.trimEnd()
}

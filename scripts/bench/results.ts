/** The unit decides what a figure over its limit means: only those that every machine measures alike fail the run. */
const DEPENDS_ON_MACHINE = { kB: false, count: false, ms: true, '×': true, '%': true } as const

export interface Figure {
  name: string
  value: number
  unit: keyof typeof DEPENDS_ON_MACHINE
  /** The most that is allowed. */
  limit: number
  /** What the value was made from. */
  detail?: string
}

export type Result =
  | Figure
  /** The section showed a message in its place: figures would describe the message box. */
  | { name: string; endsInMessage: string }
  | { name: string; error: unknown }

export type Verdict = 'ok' | 'slow' | 'flagged' | 'OVER' | 'BROKEN'

export function judge(result: Result): Verdict {
  if ('endsInMessage' in result) return 'flagged'
  if ('error' in result || !Number.isFinite(result.value)) return 'BROKEN'
  if (result.value <= result.limit) return 'ok'
  return DEPENDS_ON_MACHINE[result.unit] ? 'slow' : 'OVER'
}

export function exitCode(results: Result[]): 0 | 1 {
  return results.map(judge).some((verdict) => verdict === 'OVER' || verdict === 'BROKEN') ? 1 : 0
}

/** A measurement that throws, or finds nothing to measure, is a result too: the others go on. */
export async function resultsOf(
  name: string,
  measure: () => Promise<Result | Result[]>,
): Promise<Result[]> {
  try {
    const results = [await measure()].flat()
    return results.length ? results : [{ name, error: 'nothing was measured' }]
  } catch (error) {
    return [{ name, error }]
  }
}

export function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[values.length >> 1] ?? NaN
}

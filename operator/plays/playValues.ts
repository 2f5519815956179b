/** Different numbers from 1 to `highest`, at least one and at most `mostCount`. */
export function areNumbers(value: unknown, mostCount: number, highest: number): value is number[] {
  // The length goes through isWhole with 1 as its lowest, so an empty list is refused.
  return (
    Array.isArray(value) &&
    isWhole(value.length, 1, mostCount) &&
    new Set(value).size === value.length &&
    value.every((number) => isWhole(number, 1, highest))
  )
}

/**
 * Strings, fractions and NaN fail; without `highest`, the safe integer range is the upper bound.
 */
export function isWhole(value: unknown, lowest: number, highest = Infinity): value is number {
  return Number.isSafeInteger(value) && Number(value) >= lowest && Number(value) <= highest
}

export function sum(values: number[]): number {
  return values.reduce((total, value) => total + value, 0)
}

/** A sorted copy: the order of the given list often means something, such as that of the taps. */
export function ascending(numbers: readonly number[]): number[] {
  return [...numbers].sort((one, other) => one - other)
}

/** Always the same sequence for the same seed, each value from 0 up to but not including 1. */
export function seededRandom(seed: string): () => number {
  let state = 0x811c9dc5
  for (let i = 0; i < seed.length; i += 1) {
    state = Math.imul(state ^ seed.charCodeAt(i), 0x01000193)
  }
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

/** Different numbers from 1 to `highest`, in the order in which they leave the urn. */
export function drawNumbers(random: () => number, count: number, highest: number): number[] {
  const urn = Array.from({ length: highest }, (_, index) => index + 1)
  return Array.from({ length: count }, () => takeOne(random, urn))
}

function takeOne(random: () => number, urn: number[]): number {
  const [number] = urn.splice(Math.floor(random() * urn.length), 1)
  if (number === undefined) throw new RangeError('the urn is empty')
  return number
}

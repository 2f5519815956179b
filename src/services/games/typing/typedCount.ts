import type { KeypadKey } from './keys'

/** 0 is none yet. A digit more than `maxDigits` starts again; erasing clears the whole count. */
export function countAfterKey(count: number, key: KeypadKey, maxDigits = 2): number {
  if (key === 'DELETE') return 0
  if (key === ',') return count
  const longer = count * 10 + key
  return longer < 10 ** maxDigits ? longer : key
}

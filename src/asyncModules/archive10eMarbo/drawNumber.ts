import type { KeypadKey } from '@/services/games/typing/keys'
import { countAfterKey } from '@/services/games/typing/typedCount'

const MAX_DIGITS = 3

/** The typed number of a draw; 0 is none yet. A fourth digit begins a new one. */
export function drawNumberAfterKey(number: number, key: KeypadKey): number {
  return key === 'DELETE' ? Math.floor(number / 10) : countAfterKey(number, key, MAX_DIGITS)
}

import { announce } from '@/core/focus/announce'

/** For numbers that the player has not tapped one by one. */
export function announceNumbers(numbers: readonly number[]): void {
  announce(`Numeri scelti: ${numbers.join(', ')}`)
}

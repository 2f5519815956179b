import { BUS } from '@/core/events/viewBus'
import { leaveForGame } from '@/services/cart/leaveForGame'

/** Where Marbo and Dorabella leave their numbers for 10eMarbo. */
export const IMPORTED_NUMBERS_KEY = 'convertNumberTo10eMarbo'

/** Opens 10eMarbo with these numbers on its slip. */
export function playNumbersIn10eMarbo(numbers: readonly number[]): void {
  if (leaveForGame(IMPORTED_NUMBERS_KEY, JSON.stringify(numbers))) {
    BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo', true)
  }
}

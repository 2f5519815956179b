import { BUS } from '@/core/events/viewBus'
import { errorPopUp } from '@/services/cart/errorPopUp'

/** Where Marbo and Dorabella leave their numbers for 10eMarbo. */
export const IMPORTED_NUMBERS_KEY = 'convertNumberTo10eMarbo'

/** Opens 10eMarbo with these numbers on its slip. */
export function playNumbersIn10eMarbo(numbers: readonly number[]): void {
  try {
    sessionStorage.setItem(IMPORTED_NUMBERS_KEY, JSON.stringify(numbers))
  } catch (error) {
    return errorPopUp(error)
  }
  BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo', true)
}

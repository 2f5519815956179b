import { logInfo } from '@/core/Logger'
import { LAST_NUMBERS_KEY } from '../numbers/storedNumbers'

/** The numbers step offers them again. */
export function rememberLastNumbers(numbers: readonly number[]): void {
  try {
    localStorage.setItem(LAST_NUMBERS_KEY, JSON.stringify(numbers))
  } catch (error) {
    logInfo('[view] dieciEmarbo-detail', String(error)) // a full storage only loses that offer
  }
}

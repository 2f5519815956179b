import { ref, type Ref } from 'vue'
import { useBus } from '@/core/events/viewBus'
import { needsBookingCheck } from './storedBooking'

type BookingCheck = 'running' | 'done' | 'failed'

/**
 * How the lookup stands that every screen with a code asks for when it opens. No code may show before
 * it has ended: a shop may have played it.
 */
export function useBookingCheck(): Readonly<Ref<BookingCheck>> {
  const check = ref<BookingCheck>(needsBookingCheck() ? 'running' : 'done')
  useBus('UPDATE-CART', () => (check.value = 'done'))
  useBus('CART-ERROR', () => (check.value = 'failed'))
  return check
}

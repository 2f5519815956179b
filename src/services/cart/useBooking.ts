import { computed, nextTick, shallowRef, type ComputedRef } from 'vue'
import { service } from '@/core/instanceServices'
import { useBus } from '@/core/events/viewBus'
import { getTotal } from './displayCard'
import { isPast, readStoredBooking, type StoredBooking } from './storedBooking'

/** The booking whose code may be shown: the stored one, while it stands for the cart and is valid. */
export function useBooking(): ComputedRef<StoredBooking | undefined> {
  const stored = shallowRef(readBookingOfCart())
  // Not at once: a transferred cart is emptied only after its event.
  const readAgain = () => void nextTick(() => (stored.value = readBookingOfCart()))

  useBus('RESPONSE_ADD_QRCODE_CARD', readAgain)
  useBus('TRANSFERT-CART-CHCKED', readAgain)
  useBus('UPDATE-CART', readAgain)
  useBus('CART-ERROR', readAgain)

  return computed(() => (stored.value && !isPast(stored.value.expired) ? stored.value : undefined))
}

/** None when the shop would sell other plays than the cart shows, as after damage to its list. */
function readBookingOfCart(): StoredBooking | undefined {
  const booking = readStoredBooking()
  if (!booking?.total || booking.holdsOtherCards) return undefined
  return booking.total === getTotal(service('QRCODECARDS')) ? booking : undefined
}

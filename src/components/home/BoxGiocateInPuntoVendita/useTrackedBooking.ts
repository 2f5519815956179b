import { nextTick, ref, watch } from 'vue'
import { BUS, useBus } from '@/core/events/viewBus'
import { useBooking } from '@/services/cart/useBooking'

/** Tracks what the box shows: at first, after each answer of the booking service, and at a change. */
export function useTrackedBooking() {
  const booking = useBooking()
  const answerCount = ref(0)
  // In the same update as the booking is read again, so that an answer that changes it counts once.
  const countAnswer = () => void nextTick(() => answerCount.value++)

  useBus('RESPONSE_ADD_QRCODE_CARD', countAnswer)
  useBus('TRANSFERT-CART-CHCKED', countAnswer)
  watch(
    [() => booking.value !== undefined, answerCount],
    ([isBooked]) => {
      const name = isBooked ? 'view-mostra-schedine' : 'view-gioca-subito'
      BUS.emit('APP-TRACKING', 'DYNAMIC:EVENT', { type: 'box:view-gioca-pdv', name })
    },
    { immediate: true },
  )

  return booking
}

/*
 * Calls SHARETARGET for the saved cards and tracks the interaction, then emits the cart update
 * before the event that switches the view to the cart.
 */
import { BUS } from '@/core/events/viewBus'
import { trackInteraction } from '@/services/games/root/gameTracking'
import { SHARETARGET } from '@/services/navigation/shareTarget'

/** "Vedi schedine" of a booking result. */
export function showCart(): void {
  SHARETARGET('SAVE', { target: 'myCards', subTarget: 'FAVORITES-QRCODE' })
  trackInteraction('GENERIC', { type: 'box:vedi-schedine', name: 'vedi-schedine' })
  BUS.emit('UPDATE-CART')
  BUS.emit('CHANGE-VIEW-SECTION', 'myCart')
}

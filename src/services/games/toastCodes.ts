import type { FavoriteCode } from '@/services/cart/savedCard'

/** What the toast of the games, the cart and the archives can be asked to say. */
export type ToastCode =
  | FavoriteCode
  | 'ONLINE_SCAN_SAVED'
  | 'ONLINE_TICKETS_SCAN_SAVED'
  | 'ONLINE_TICKETS_SCAN_EXIST'
  | 'ONLINE_TICKETS_SCAN_ERROR'
  | 'SELECT_NUMBERS'
  | 'SELECT_AMOUNT'
  | 'SELECT_GAME'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'RESPONSE-SAVE-CARD': [code: ToastCode]
    'TOAST-MESSAGE': [code: ToastCode]
  }
}

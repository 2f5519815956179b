import type { ScannedTicket } from '@/services/tickets/scan/scannedTicket'

/** A receipt with several 10eMarbo bets has none, and so no card and no replay. */
export function singlePlay({ detail }: ScannedTicket) {
  return 'saved' in detail ? detail : undefined
}

import { findService } from '@/core/instanceServices'
import { CLIENT } from '@/core/store'
import { holdsAccount } from '@/services/tickets/online/onlineTicket'
import type { TicketStatus } from '@/services/tickets/ticketRecords'

export interface TicketCounts extends TicketStatus {
  /** The server may know of more: no ticket here then doesn't mean that there is none. */
  isPartial?: boolean
}

const NO_TICKETS: TicketStatus = { ticketsPending: 0, ticketsClosed: 0, new: false }

/** Both counts read observable models: a template or a computed value follows them. */
export function scannedCounts(): TicketStatus {
  return findService('ScanTicketsService')?.getStatus() ?? NO_TICKETS
}

/** Null unless the player is logged in for the numbers games. */
export function onlineCounts(): TicketCounts | null {
  const session = CLIENT.endLogIn && CLIENT.logged && CLIENT.stateClient
  const tickets = findService('OnlineTicketsService')
  if (!session || !tickets) return null
  const { idContoGioco: contoGioco, vendorId: idRivenditore } = session
  const isRestored = holdsAccount(tickets.model.restoreBackups, { contoGioco, idRivenditore })
  return {
    ...tickets.getStatus(contoGioco, idRivenditore),
    isPartial: tickets.settings.globalOnlineBackupStatus && !isRestored,
  }
}

import { findService } from '@/core/instanceServices'
import { CLIENT } from '@/core/store'
import type { TicketStatus } from '@/services/tickets/ticketRecords'

const NO_TICKETS: TicketStatus = { ticketsPending: 0, ticketsClosed: 0, new: false }

/** Both counts read observable models: a template or a computed value follows them. */
export function scannedCounts(): TicketStatus {
  return findService('ScanTicketsService')?.getStatus() ?? NO_TICKETS
}

/** Null unless the player is logged in for the numbers games. */
export function onlineCounts(): TicketStatus | null {
  const session = CLIENT.endLogIn && CLIENT.logged && CLIENT.stateClient
  if (!session) return null
  const tickets = findService('OnlineTicketsService')
  return tickets?.getStatus(session.idContoGioco, session.vendorId) ?? NO_TICKETS
}

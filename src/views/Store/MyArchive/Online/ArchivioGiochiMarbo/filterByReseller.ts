import { findService } from '@/core/instanceServices'
import { CLIENT } from '@/core/store'
import { loggedAccount, type OnlineTicket } from '@/services/tickets/online/onlineTicket'
import type { TicketList } from '@/services/tickets/ticketRecords'
import { purchaseMs } from '../../plays/playRows'

/**
 * The latest purchase first. The device keeps the plays of every account that was logged in here:
 * nobody sees another's, and without a login there are none.
 */
export function filterByReseller(list: TicketList): OnlineTicket[] {
  const account = CLIENT.endLogIn && loggedAccount()
  const plays = (account && findService('OnlineTicketsService')?.ticketsOf(account, list)) || []
  return plays.sort((one, other) => purchaseMs(other) - purchaseMs(one))
}

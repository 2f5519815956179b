import type { DateTime } from '@/core/dates/dateTime'
import type { Ticket } from '../ticketRecords'
import type { AwaitedDraw } from './drawRules'
import type { TicketTrackingConfig } from './trackingConfig'

/** From when on a ticket grows old. */
export const endOf = ({ lastDrawMs, endsByMs = lastDrawMs }: AwaitedDraw): number => endsByMs

export function expiryRule(now: DateTime, { ticketExpiration }: TicketTrackingConfig) {
  const oldestMs = now.minus({ days: ticketExpiration.time }).toMillis()
  return (draw: AwaitedDraw) => endOf(draw) < oldestMs
}

/** A flag raised on the 1st counts, with 7 days, until the 8th has ended. */
export function hasYoungFlag(
  tickets: readonly Ticket[],
  now: DateTime,
  { flagExpirations }: TicketTrackingConfig,
): boolean {
  const oldestMs = now.minus({ days: flagExpirations.time }).startOf('day').toMillis()
  return tickets.some(
    ({ flag_new: { status, updateDate } }) => status && (!updateDate || updateDate >= oldestMs),
  )
}

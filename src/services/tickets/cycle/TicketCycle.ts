import { toDateTime, type DateTime } from '@/core/dates/dateTime'
import { findService } from '@/core/instanceServices'
import { fetchServerTime } from '@/services/rootView/serverTime'
import type { Ticket } from '../ticketRecords'
import type { TicketsService } from '../TicketsService'
import { expiryRule } from './expiryRules'
import type { SettlingPasses } from './SettlingPasses'

/** Closes a service's tickets by the calendar of draws and drops the old ones. It asks for no outcome. */
export class TicketCycle<Kept extends Ticket> {
  /** Null until the first answer. */
  timeServer: DateTime | null = null
  private passes?: SettlingPasses<Kept>
  private activityInterval?: ReturnType<typeof setInterval>

  constructor(private readonly owner: TicketsService<Kept>) {}

  /** Runs a cycle at once and then one at every interval, unless it does so already. */
  start(): void {
    if (this.activityInterval) return
    const minutes = this.owner.settings.activityStatusChecker.interval.time
    this.activityInterval = setInterval(() => void this.getTimeServer(), minutes * 60_000)
    void this.getTimeServer()
  }

  stop(): void {
    clearInterval(this.activityInterval)
    this.activityInterval = undefined
  }

  /** One cycle. It never rejects: what fails is tried again by the next. */
  async getTimeServer(reason?: 'backupRestore'): Promise<void> {
    let loading
    try {
      await this.owner.loaded
      const now = (this.timeServer = toDateTime(await fetchServerTime()))
      loading = reason && findService('LoadingService')
      loading?.Loading(true)
      this.checkAndRemoveExpiredTicket(now)
      // One write for all passes: storing hundreds of tickets is the longest step of a cycle.
      await this.settlePending(now).finally(() => this.owner.endPass())
    } catch (error) {
      this.owner.log('getTimeServer', String(error))
    } finally {
      loading?.Loading(false)
    }
  }

  checkExpiredTicket(ticket: Kept): boolean {
    if (!this.timeServer) return false
    return this.isExpiredAt(this.timeServer)(ticket)
  }

  private checkAndRemoveExpiredTicket(now: DateTime): void {
    this.owner.removeTickets(this.isExpiredAt(now))
  }

  /** One wrong clock must not delete anything: no server has a copy of a paper receipt. */
  private isExpiredAt(serverTime: DateTime) {
    const deviceTime = toDateTime(Date.now())
    const now = deviceTime < serverTime ? deviceTime : serverTime
    const isExpired = expiryRule(now, this.owner.settings)
    return (ticket: Kept) => isExpired(this.owner.drawOf(ticket))
  }

  /** Most starts find nothing pending. While the code does not arrive, the tickets only wait. */
  private async settlePending(now: DateTime): Promise<void> {
    if (this.owner.model.ticketsPending.length === 0) return
    const { SettlingPasses } = await import('./SettlingPasses')
    this.passes ??= new SettlingPasses(this.owner)
    await this.passes.coreStatusPending(now)
  }
}

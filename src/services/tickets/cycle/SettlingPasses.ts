/*
 * Decides which pending tickets are over and hands them, flagged as new, to the owner, which moves
 * them between its lists. A first pass judges by the clock and the settings; a second asks the
 * service for the next collection, and only if tickets that depend on it are still pending. A
 * ticket whose draw has just run may be closed later by a timer, which then stores the result
 * itself.
 */
import type { DateTime } from '@/core/dates/dateTime'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { numberOf, recordOf } from '../readMembers'
import { withFlag, type Ticket } from '../ticketRecords'
import type { TicketsService } from '../TicketsService'
import { coreExtractionController, fiveMinuteRule, type AwaitedDraw } from './drawRules'

/** Moves the pending tickets whose draw is over to the closed ones. The cycle stores the result. */
export class SettlingPasses<Kept extends Ticket> {
  /** The tickets whose delayed close has been started. */
  private readonly buffer10eMarboDelay = new Set<string>()

  constructor(private readonly owner: TicketsService<Kept>) {}

  async coreStatusPending(now: DateTime): Promise<void> {
    const { model, settings } = this.owner
    if (!settings.extractions.DORABELLA) this.owner.log('remote config not updated')
    this.changeStatusTicket(coreExtractionController(now, settings))

    // Read after the first pass, so that tickets it has just closed cause no request.
    const kinds = model.ticketsPending.map((ticket) => this.owner.drawOf(ticket).kind)
    if (kinds.includes('FREQUENTE') || kinds.includes('IMMEDIATA')) {
      await this.getNextDieciEMarboExtraction()
    }
  }

  private async getNextDieciEMarboExtraction(): Promise<void> {
    const address = ZEVO_SERVICES.DIECIEMARBO.PROSSIMA_RACOLTA_FREQUENTE
    // The changing `v` makes each address new, so no cached answer is used.
    const answer = recordOf(await this.owner.ask(`${address}?v=${Date.now()}`))
    // Thrown before the second pass: a refused answer moves no ticket.
    if (answer.esito !== 'OK') throw new Error('the next collection was refused')
    const stateOf = fiveMinuteRule({
      dataRaccolta: numberOf(answer.dataRaccolta),
      progressivoGiornaliero: numberOf(answer.progressivoGiornaliero),
    })

    const { delay } = this.owner.settings.options.DIECIEMARBO.FREQUENTE
    this.changeStatusTicket((draw, id) => {
      // An `IMMEDIATA` ticket is over once the service has answered; the remaining kinds are left
      // to the first pass.
      if (draw.kind !== 'FREQUENTE') return draw.kind === 'IMMEDIATA'
      const state = stateOf(draw)
      // Only `justRun` with the delay switched on waits. With `delay.time` 30 the ticket stays
      // pending now and its timer fires after 30000 ms; with the delay off it closes at once.
      if (state !== 'justRun' || !delay.status) return state !== 'toCome'
      this.closeLater(id, delay.time ?? 0)
      return false
    })
  }

  private closeLater(id: string, seconds: number): void {
    // Later passes may find the same ticket still `justRun`; its id stays in the set, so no second
    // timer starts.
    if (this.buffer10eMarboDelay.has(id)) return
    this.buffer10eMarboDelay.add(id)
    setTimeout(() => {
      // Picks the ticket by id alone, whatever its draw. If another pass has closed it or it was
      // removed, nothing is moved.
      this.changeStatusTicket((_, other) => other === id)
      void this.owner.endPass()
    }, seconds * 1000)
  }

  /** One pass. It sees only what is pending now, so that no flag rises again on a seen outcome. */
  private changeStatusTicket(isOver: (draw: AwaitedDraw, id: string) => boolean): void {
    const { owner } = this
    const over = owner.model.ticketsPending.filter((ticket) =>
      isOver(owner.drawOf(ticket), owner.idOf(ticket)),
    )
    // The owner matches by id, and skips a ticket that is already closed.
    owner.movePendingToClosed(over.map((ticket) => withFlag(ticket, true)))
  }
}

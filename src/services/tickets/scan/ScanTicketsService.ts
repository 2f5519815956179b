import { shallowReactive } from 'vue'
import { ZEVO_SERVICES } from '@/core/endpoints'
import type { HttpRequestFunction } from '@/core/http/httpRequest'
import { isRecord } from '@/core/isRecord'
import { hasYoungFlag } from '../cycle/expiryRules'
import type { Shelf } from '../ModelStore'
import {
  refusal,
  withFlag,
  type TicketModel,
  type TicketRefusal,
  type TicketStatus,
} from '../ticketRecords'
import { TicketsService } from '../TicketsService'
import { awaitedDraw, hasKnownOutcome, type ScannedTicket } from './scannedTicket'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    ScanTicketsService: ScanTicketsService
  }
}

interface ScanModel extends TicketModel<ScannedTicket> {
  /** A closed ticket has an outcome that has not been seen. */
  new: boolean
}

/** The player opens a stored receipt from one of the archive's lists. */
export interface DetailRequest {
  type: 'result'
  qrCode: string
  typology: 'PendingTickets' | 'ClosedTickets'
}

interface ScanRequest {
  type: 'scan'
  qrCode: string
}

const plainShelf: Shelf = { key: 'ticket-scans', open: (text) => text, seal: (json) => json }

/** Keeps the receipts of points of sale that the player has scanned. */
export class ScanTicketsService extends TicketsService<ScannedTicket> {
  readonly model: ScanModel
  readonly idOf = ({ qrCode }: ScannedTicket) => qrCode
  protected readonly awaitedDraw = awaitedDraw
  /** Whether the draw of the receipt that was filed last will be notified. */
  subscription: Promise<boolean> = Promise.resolve(false)

  constructor(deviceId: string, http__Request: HttpRequestFunction) {
    super('___[ScanTickets-Service]___', plainShelf, http__Request)
    this.model = shallowReactive({
      deviceId,
      firebaseToken: null,
      ticketsClosed: [],
      ticketsPending: [],
      new: false,
    })
  }

  override async init(configuration?: unknown): Promise<void> {
    await super.init(configuration)
    this.cycle.start()
  }

  getStatus(): TicketStatus {
    const { ticketsClosed, ticketsPending } = this.model
    return {
      ticketsClosed: ticketsClosed.length,
      ticketsPending: ticketsPending.length,
      new: this.model.new,
    }
  }

  /**
   * Asks the server about a receipt and files the answer. A scan that cannot be filed resolves with
   * its reason; without a usable answer the promise rejects with a `TicketRefusal`.
   */
  async getTicket(request: ScanRequest | DetailRequest): Promise<ScannedTicket | TicketRefusal> {
    const { type, qrCode } = request
    if (!this.ready) {
      this.log('STORAGE NOT READY!!')
      throw this.failure('error', 'Storage Not Ready')
    }
    if (qrCode === undefined) this.trace('error', 'qrCode not set')

    let answer
    try {
      answer = await this.ask(ZEVO_SERVICES.ZEVO.VERIFICA_VINCITE_QRCODE_EVOLUTO, { qrCode })
    } catch {
      const failure = this.failure(`error-${type}`, 'server error')
      const stored = type === 'result' && this.findTicket(qrCode)
      if (stored) return stored
      throw failure
    }
    if (!isRecord(answer) || answer.esito !== 'OK') throw this.failure(`error-${type}`, 'esito KO')
    if (type === 'scan') return this.VVMarboScanTicketsOnline({ type, qrCode, resp: answer })

    const factory = await this.loadFactory()
    const stored = this.findTicket(qrCode)
    const ticket =
      factory?.responseResolver(answer, qrCode) ??
      (stored && factory?.withFreshOutcome(stored, answer))
    if (!ticket) throw this.failure('error-result', 'error parse detail')
    await this.archiveCore(ticket, request)
    return ticket
  }

  /** Files a receipt whose answer the caller has already. It always resolves. */
  async VVMarboScanTicketsOnline({
    resp,
    qrCode,
  }: ScanRequest & { resp: unknown }): Promise<ScannedTicket | TicketRefusal> {
    const [factory] = await Promise.all([this.loadFactory(), this.loaded])
    if (this.checkExist(qrCode)) return refusal('SCONTRINO_ESISTENTE')
    const read = factory?.responseResolver(resp, qrCode)
    if (!factory || !read) return this.failure('error-scan', 'error parse detail')
    if (!factory.compatibilityChckerController(read)) return refusal('TIPOLOGIA_NON_GESTITA')
    if (this.cycle.checkExpiredTicket(read)) return refusal('SCONTRINO_SCADUTO')

    const ticket = withFlag(read, hasKnownOutcome(read))
    if (!(await this.addTicket(ticket))) return refusal('MEMORIA_PIENA')
    this.subscription = this.subscribe(
      ZEVO_SERVICES.SCAN_TICKETS.SCHEDULER_VV_PUSH,
      factory.subscribedDraw(ticket),
    )
    return ticket
  }

  /** The closed ticket, if its outcome is known: the server need not be asked again. */
  async getLocalTicket(
    request: DetailRequest,
  ): Promise<{ esito: 'OK'; result: ScannedTicket | null }> {
    await this.loaded
    const result = this.model.ticketsClosed.find(
      (ticket) => ticket.qrCode === request.qrCode && hasKnownOutcome(ticket),
    )
    if (result) await this.archiveCore(result, request)
    return { esito: 'OK', result: result ?? null }
  }

  /** Stores an outcome that the player is looking at, and so has seen. */
  private archiveCore(ticket: ScannedTicket, { typology }: DetailRequest): Promise<void> {
    if (hasKnownOutcome(ticket)) {
      if (typology === 'PendingTickets') this.movePendingToClosed([ticket])
      else this.updateTicket(ticket)
    }
    return this.endPass()
  }

  private updateTicket(fresh: ScannedTicket): void {
    const { flag_new } = fresh
    const seen = flag_new.status ? { ...fresh, flag_new: { ...flag_new, status: false } } : fresh
    this.setList(
      'ticketsClosed',
      this.model.ticketsClosed.map((ticket) => (ticket.qrCode === seen.qrCode ? seen : ticket)),
    )
  }

  /** Most starts read no receipt. When the code does not arrive, the player still has the paper. */
  private loadFactory() {
    return import('./ScanTicketFactory').catch((error: unknown) => {
      this.log('loadFactory', String(error))
      return undefined
    })
  }

  private trace(name: string, data: string): void {
    this.technicalTracking('scanTickets:GET_TICKET', name, data)
  }

  private failure(name: string, data: string): TicketRefusal {
    this.trace(name, data)
    return refusal('ERRORE_GENERICO')
  }

  protected announce(): void {
    this.model.new = true
  }

  protected checkNewFlagExpired(): void {
    const { timeServer } = this.cycle
    if (!timeServer) return this.log('timeServer not set')
    this.model.new = hasYoungFlag(this.model.ticketsClosed, timeServer, this.settings)
  }

  protected readOwnMembers(stored: Record<string, unknown>, unsaved: ReadonlySet<string>): void {
    this.model.new = stored.new === true || (unsaved.has('new') && this.model.new)
  }
}

import { toRaw } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { HttpRequestFunction } from '@/core/http/httpRequest'
import { buildReferer } from '@/core/http/referer'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { Logger } from '@/core/Logger'
import { CLIENT } from '@/core/store'
import { platform } from '@/platform'
import type { AwaitedDraw } from './cycle/drawRules'
import { TicketCycle } from './cycle/TicketCycle'
import {
  modelDefaultConfig,
  readTrackingConfig,
  type TicketTrackingConfig,
} from './cycle/trackingConfig'
import { ModelStore, type Shelf } from './ModelStore'
import type { Ticket, TicketList, TicketModel } from './ticketRecords'

const UNREADABLE: AwaitedDraw = { kind: 'UNKNOWN', lastDrawMs: Infinity }

/** What the services of scanned receipts and of online slips have in common. */
export abstract class TicketsService<Kept extends Ticket> {
  config: TicketTrackingConfig | null = null
  ready = false
  readonly cycle: TicketCycle<Kept> = new TicketCycle(this)
  private endLoading!: () => void
  /** Whatever changes the model waits for this: an earlier save would replace the stored tickets. */
  readonly loaded = new Promise<void>((resolve) => (this.endLoading = resolve))
  private readonly store: ModelStore

  /** Observable. Screens read it; only the service writes it. */
  abstract readonly model: TicketModel<Kept>

  constructor(
    readonly name: string,
    shelf: Shelf,
    private readonly http__Request: HttpRequestFunction,
  ) {
    this.store = new ModelStore(
      shelf,
      () => toRaw(this.model),
      (stored, unsaved) => this.readModel(stored, unsaved),
    )
    this.log('created')
  }

  abstract idOf(ticket: Kept): string
  /** May throw on a damaged ticket. */
  protected abstract awaitedDraw(ticket: Kept): AwaitedDraw
  /** Reads what the service keeps beside its tickets, as `readModel` does. */
  protected abstract readOwnMembers(
    stored: Record<string, unknown>,
    unsaved: ReadonlySet<string>,
  ): void
  protected abstract announce(closed: Kept): void
  protected abstract checkNewFlagExpired(): void

  get settings(): TicketTrackingConfig {
    return this.config ?? modelDefaultConfig
  }

  async init(configuration?: unknown): Promise<void> {
    if (!configuration) {
      console.warn(this.name, '[init][REMOTE CONFIG NOT FOUND][LOAD DEFAULT CONFIG]')
    }
    this.config = readTrackingConfig(configuration)
    await this.store.load().catch(this.logFailure('load'))
    this.ready = true
    this.endLoading()
    void this.getToken()
  }

  /** What the model has got since it was last stored stays in it. */
  private readModel(stored: Record<string, unknown>, unsaved: ReadonlySet<string>): void {
    const { deviceId, firebaseToken } = stored
    if (typeof deviceId === 'string') this.model.deviceId = deviceId
    if (typeof firebaseToken === 'string') this.model.firebaseToken ??= firebaseToken
    const closed = readTickets<Kept>(stored.ticketsClosed)
    const pending = readTickets<Kept>(stored.ticketsPending)
    // Of a ticket that the backup has brought meanwhile, only the stored one knows if it was seen.
    const storedIds = new Set([...closed, ...pending].map((ticket) => this.idOf(ticket)))
    const added = (list: TicketList) =>
      unsaved.has(list) ? this.model[list].filter((one) => !storedIds.has(this.idOf(one))) : []
    this.model.ticketsClosed = [...added('ticketsClosed'), ...closed]
    this.model.ticketsPending = [...added('ticketsPending'), ...pending]
    this.readOwnMembers(stored, unsaved)
  }

  private async getToken(): Promise<void> {
    const token = await platform.push.getToken().catch(() => '')
    if (token) this.model.firebaseToken = token
    else if (platform.onDevice) console.warn(this.name, 'get Token Fail')
  }

  /** Whether the model is stored. One that is not stays in memory, for the next save. */
  protected save(): Promise<boolean> {
    return this.store.save().then(() => true, this.logFailure('save'))
  }

  /** Brings the badge and the storage up to date with the lists. */
  async endPass(): Promise<void> {
    this.checkNewFlagExpired()
    await this.save()
  }

  drawOf(ticket: Kept): AwaitedDraw {
    try {
      return this.awaitedDraw(ticket)
    } catch {
      return UNREADABLE // it is kept as it is, and the others are judged all the same
    }
  }

  /** The closed one first. */
  protected findTicket(id: string): Kept | undefined {
    const { ticketsClosed, ticketsPending } = this.model
    return [...ticketsClosed, ...ticketsPending].find((ticket) => this.idOf(ticket) === id)
  }

  protected checkExist(id: string): boolean {
    return this.findTicket(id) !== undefined
  }

  /** Files a new ticket. When the storage refuses it, it is taken out again: false. */
  protected async addTicket(ticket: Kept): Promise<boolean> {
    const isClosed = ticket.flag_new.status
    const list = isClosed ? 'ticketsClosed' : 'ticketsPending'
    this.model[list] = [ticket, ...this.model[list]]
    if (isClosed) this.announce(ticket)
    this.checkNewFlagExpired()
    if (await this.save()) return true

    this.removeTickets((other) => this.idOf(other) === this.idOf(ticket))
    this.checkNewFlagExpired()
    return false
  }

  removeTickets(
    isRemoved: (ticket: Kept) => boolean,
    lists: readonly TicketList[] = ['ticketsClosed', 'ticketsPending'],
  ): void {
    for (const list of lists) {
      this.setList(
        list,
        this.model[list].filter((ticket) => !isRemoved(ticket)),
      )
    }
  }

  /** Each takes the place of the pending ticket with its id, unless that is closed already. */
  movePendingToClosed(tickets: readonly Kept[]): void {
    const movable = new Set(this.model.ticketsPending.map((ticket) => this.idOf(ticket)))
    for (const closed of this.model.ticketsClosed) movable.delete(this.idOf(closed))
    const moved = tickets.filter((ticket) => movable.delete(this.idOf(ticket)))
    const movedIds = new Set(moved.map((ticket) => this.idOf(ticket)))

    for (const ticket of moved) this.announce(ticket)
    this.setList('ticketsClosed', [...moved.reverse(), ...this.model.ticketsClosed])
    this.removeTickets((ticket) => movedIds.has(this.idOf(ticket)), ['ticketsPending'])
  }

  /** An equal list is left in place, so that nothing is written or drawn again. */
  protected setList(list: TicketList, tickets: readonly Kept[]): void {
    const old = this.model[list]
    const isEqual = old.length === tickets.length && old.every((one, at) => one === tickets[at])
    if (!isEqual) this.model[list] = tickets
  }

  /** Posts when there is something to send. */
  ask(url: string, data?: object): Promise<unknown> {
    const method = data ? 'POST' : 'GET'
    const headers = { ZEVOReferer: geParameters() }
    const options = { url, method, type: 'json', contentType: 'application/json', headers, data }
    return new Promise((resolve, reject) => this.http__Request(options, resolve, reject))
  }

  /**
   * Asks for a notification of a draw, and answers whether one will come. A ticket is filed whatever
   * comes of it.
   */
  protected async subscribe(url: string, draw: object): Promise<boolean> {
    // A fresh installation gets its token only some time after the start.
    if (!this.model.firebaseToken) await this.getToken()
    const { firebaseToken: token } = this.model
    return this.ask(url, {
      token,
      ...draw,
      appID: localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID),
      os: ZEVO_CONFIGURATIONS.channel,
    }).then((answer) => {
      this.log('subscription', answer)
      return Boolean(token) && !(isRecord(answer) && answer.esito === 'KO')
    }, this.logFailure('subscription'))
  }

  protected technicalTracking(trace: string, name: string, data: string): void {
    if (!this.settings.technicalTrackingStatus) return this.log('technicalTracking disabled')
    findService('FirebaseInstance')?.technicalTrackingPerf(trace, [{ name, data }])
  }

  log(...parts: unknown[]): void {
    Logger.log(this.name, ...parts)
  }

  protected logFailure(step: string) {
    return (error: unknown) => {
      this.log(step, String(error))
      return false
    }
  }
}

/** The referer of the tickets' requests names the retailer by its whole code, suffix included. */
function geParameters(): string {
  return buildReferer(CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId)
}

/** Whatever has a detail is kept whole, also with members that we don't know. */
function readTickets<Kept extends Ticket>(stored: unknown): Kept[] {
  const records = Array.isArray(stored) ? stored.filter(isRecord) : []
  return records
    .filter(({ detail }) => isRecord(detail))
    .map((ticket) => {
      if (!isRecord(ticket.flag_new)) ticket.flag_new = { status: false, updateDate: null }
      return ticket as unknown as Kept
    })
}

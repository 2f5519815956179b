import { shallowReactive } from 'vue'
import { ZEVO_SERVICES } from '@/core/endpoints'
import type { HttpRequestFunction } from '@/core/http/httpRequest'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { cloneJSObject } from '@/core/utils/records'
import { BUS } from '@/core/events/viewBus'
import { hasYoungFlag } from '../cycle/expiryRules'
import { isId, listOf, recordOf } from '../readMembers'
import {
  refusal,
  withFlag,
  type TicketList,
  type TicketModel,
  type TicketStatus,
} from '../ticketRecords'
import { TicketsService } from '../TicketsService'
import { askAboutNotifications } from './askAboutNotifications'
import { tellForbiddenNotifications } from './tellForbiddenNotifications'
import {
  accountOf,
  awaitedDraw,
  holdsAccount,
  instantTicketsCheckerController,
  isSameAccount,
  loggedAccount,
  newOnlineTicket,
  slipIdOf,
  type GamingAccount,
  type OnlineDetail,
  type OnlineTicket,
} from './onlineTicket'
import { responseResolver, type SaveRequest } from './OnlineTicketFactory'
import { sealedShelf } from './sealedShelf'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    OnlineTicketsService: OnlineTicketsService
  }
}

interface OnlineModel extends TicketModel<OnlineTicket> {
  /** The accounts with an outcome that has not been seen. */
  new: readonly GamingAccount[]
  /** `showPopup`: the question has been answered. `status`: notifications of draws are wanted. */
  pushNotification: Readonly<{ showPopup: boolean; status: boolean }>
  restoreBackups: readonly GamingAccount[]
  /** When a purchase last began. The app may end, and start anew, before the server has its slip. */
  lastPurchaseMs: number
}

/** By then a purchase has ended, and the server's backup has its slip. */
const LONGEST_PURCHASE_MS = 10 * 60_000

interface PopupOutcome {
  status: 'USE-USER-SETTINGS' | 'USER-ACTION-CHOOSE'
}

/** Keeps the slips bought online, of every account that has been logged in on this device. */
export class OnlineTicketsService extends TicketsService<OnlineTicket> {
  readonly model: OnlineModel
  readonly idOf: (ticket: OnlineTicket) => string = slipIdOf
  protected readonly awaitedDraw = awaitedDraw
  private openQuestion?: Promise<PopupOutcome>

  constructor(deviceId: string, http__Request: HttpRequestFunction) {
    super('___[Online-Tickets-Service]___', sealedShelf, http__Request)
    this.model = shallowReactive({
      deviceId,
      firebaseToken: null,
      ticketsClosed: [],
      ticketsPending: [],
      new: [],
      pushNotification: { showPopup: false, status: false },
      restoreBackups: [],
      lastPurchaseMs: 0,
    })
  }

  /** True at a login, false at the logout. */
  startActivityStatusChecker(isStarting: boolean): void {
    if (!this.config) this.log('[startActivityStatusChecker] no configuration yet')
    else if (isStarting) this.cycle.start()
    else this.cycle.stop()
  }

  getStatus(contoGioco: string, idRivenditore: string): TicketStatus {
    const account = { contoGioco, idRivenditore }
    return {
      ticketsClosed: this.ticketsOf(account, 'ticketsClosed').length,
      ticketsPending: this.ticketsOf(account, 'ticketsPending').length,
      new: this.checkNewTicktsFlagsByCG(account),
    }
  }

  /** Whether the account has an outcome that has not been seen. */
  checkNewTicktsFlagsByCG(account: GamingAccount): boolean {
    return holdsAccount(this.model.new, account)
  }

  ticketsOf(account: GamingAccount, list: TicketList): OnlineTicket[] {
    return this.model[list].filter(({ detail }) => isSameAccount(detail, account))
  }

  /**
   * Call it when a purchase begins. Its slip may never be filed here, though it is paid: so the
   * archive asks the server's backup once more.
   */
  async expectSlip(): Promise<void> {
    this.model.lastPurchaseMs = Date.now()
    await this.loaded
    const { restoreBackups } = this.model
    const account = loggedAccount()
    if (account && holdsAccount(restoreBackups, account)) {
      this.model.restoreBackups = restoreBackups.filter((one) => !isSameAccount(one, account))
    }
    await this.save()
  }

  /** Resolves once the slip is stored; rejects with a `TicketRefusal`. */
  async saveOnlineDetail(request: SaveRequest): Promise<OnlineTicket> {
    const copy = cloneJSObject(request) // the game clears its records while we wait
    await this.loaded
    const read = responseResolver(copy, this.settings.extractions)
    if (!read) {
      this.technicalTracking('onlineTickets:SAVE_TICKET', 'error-scan', 'error parse detail')
      throw refusal('ERRORE_GENERICO')
    }
    if (this.checkExist(slipIdOf(read))) throw refusal('SCONTRINO_ESISTENTE')
    if (this.cycle.checkExpiredTicket(read)) throw refusal('SCONTRINO_SCADUTO')

    const ticket = withFlag(read, instantTicketsCheckerController(read))
    if (!(await this.addTicket(ticket))) throw refusal('ERRORE_GENERICO')
    this.schedulerPushNotification(ticket)
    return ticket
  }

  private schedulerPushNotification({ detail }: OnlineTicket): void {
    if (!this.settings.globalOnlineSendNotifications || !this.model.pushNotification.status) return
    const { tipoModalita, tipo, scontrini, idRivenditore } = detail
    void this.subscribe(ZEVO_SERVICES.ONLINE_TICKETS.SCHEDULER_PUSH, {
      detail: { tipoModalita, tipo, scontrini, idRivenditore },
    })
  }

  /**
   * Asks, until the player has answered once, whether draws are to be notified. The answer holds for
   * the slip that was filed before it, too.
   */
  async checkPushNotificationPopup(filed?: OnlineTicket): Promise<PopupOutcome> {
    await this.loaded
    const { status, showPopup } = this.model.pushNotification
    if (status || showPopup) return { status: 'USE-USER-SETTINGS' }
    const outcome = await (this.openQuestion ??= this.askPlayer())
    if (filed) this.schedulerPushNotification(filed)
    return outcome
  }

  private async askPlayer(): Promise<PopupOutcome> {
    const isWanted = await askAboutNotifications()
    this.openQuestion = undefined
    if (isWanted === undefined) return { status: 'USE-USER-SETTINGS' }

    this.model.pushNotification = { showPopup: true, status: isWanted }
    void this.save()
    if (isWanted) void tellForbiddenNotifications()
    BUS.emit('APP-TRACKING', 'ARCHIVIO_GIOCATE_ONLINE:PUSH_NOTIFICATION', {
      userChoose: isWanted ? 'attiva-notifiche' : 'non-attivare-notifiche',
    })
    return { status: 'USER-ACTION-CHOOSE' }
  }

  /** Governs the slips that are filed from now on: no subscription is withdrawn. */
  async changeOnlineTicketsNotifications(): Promise<void> {
    await this.loaded
    this.model.pushNotification = { showPopup: true, status: !this.model.pushNotification.status }
    if (this.model.pushNotification.status) void tellForbiddenNotifications()
    await this.save()
  }

  /**
   * Fetches the account's slips from the server, once. It never rejects, but answers what kept them
   * from coming: a failure is tried again.
   */
  async checkAndBackupRestore(
    contoGioco: string,
    idRivenditore: string,
  ): Promise<'refused' | 'failed' | undefined> {
    await this.loaded
    const account = accountOf({ contoGioco, idRivenditore })
    if (!this.settings.globalOnlineBackupStatus) return undefined
    if (holdsAccount(this.model.restoreBackups, account)) {
      this.log('[checkAndBackupRestore] [already restored]')
      return undefined
    }

    const loading = findService('LoadingService')
    loading?.Loading(true)
    try {
      const query = new URLSearchParams({ contoGioco, idRivenditore })
      const address = `${ZEVO_SERVICES.ONLINE_TICKETS.BACKUP_RESTORE}?${query.toString()}`
      const { esito, scontrini } = recordOf(await this.ask(address))
      if (esito !== 'OK') return 'refused'
      await this.restore(account, listOf(scontrini ?? []))
      return undefined
    } catch (error) {
      this.log('[checkAndBackupRestore]', String(error))
      return 'failed'
    } finally {
      loading?.Loading(false)
    }
  }

  private async restore(account: GamingAccount, entries: unknown[]): Promise<void> {
    const { model } = this
    const known = new Set([...model.ticketsClosed, ...model.ticketsPending].map(slipIdOf))
    const restored = entries
      .filter((entry): entry is OnlineDetail => isRecord(entry) && isId(entry.idSchedina))
      .filter((detail) => {
        const id = slipIdOf({ detail })
        return !known.has(id) && known.add(id)
      })
      .map((detail) => ({
        ...newOnlineTicket({ esito: 'OK', messaggio: '', tipo: detail.tipo }, detail),
        restored: { processed: false },
      }))
    this.setList('ticketsPending', [...model.ticketsPending, ...restored])
    if (Date.now() - model.lastPurchaseMs > LONGEST_PURCHASE_MS) {
      model.restoreBackups = withAccount(model.restoreBackups, account)
    }
    await this.save()
    if (restored.length === 0) return
    BUS.emit('APP-TRACKING', 'ARCHIVIO_GIOCATE_ONLINE:RESTORE_BACKUP')
    await this.cycle.getTimeServer('backupRestore')
  }

  /** Lowers, or raises, a slip's flag of a new outcome. */
  async updateTicket(slipId: string | number, list: TicketList, status: boolean): Promise<void> {
    await this.loaded
    const updated = this.model[list].map((ticket) =>
      slipIdOf(ticket) === String(slipId) && ticket.flag_new.status !== status
        ? { ...ticket, flag_new: { ...ticket.flag_new, status } }
        : ticket,
    )
    this.setList(list, updated)
    await super.endPass()
  }

  override endPass(): Promise<void> {
    this.removeDuplicatedTickets('ticketsClosed')
    this.removeDuplicatedTickets('ticketsPending')
    return super.endPass()
  }

  /** Leaves the list in the order of purchase. */
  private removeDuplicatedTickets(list: TicketList): void {
    const unseen = new Set(this.model[list].map(slipIdOf))
    const tickets = [...this.model[list]]
      .sort((one, other) => one.detail.dataAcquisizione - other.detail.dataAcquisizione)
      .filter((ticket) => unseen.delete(slipIdOf(ticket)))
    this.setList(list, tickets)
  }

  protected announce({ detail }: OnlineTicket): void {
    this.model.new = withAccount(this.model.new, detail)
  }

  /** Emptying `new` drops other accounts, too: each gets its entry back at its next login. */
  protected checkNewFlagExpired(): void {
    const account = loggedAccount()
    const { timeServer } = this.cycle
    if (!timeServer || !account) return this.log('timeServer not set or not logged in user')
    if (hasYoungFlag(this.ticketsOf(account, 'ticketsClosed'), timeServer, this.settings)) {
      this.model.new = withAccount(this.model.new, account)
    } else if (this.model.new.length > 0) {
      this.model.new = []
    }
  }

  protected readOwnMembers(stored: Record<string, unknown>, unsaved: ReadonlySet<string>): void {
    const { showPopup, status } = isRecord(stored.pushNotification) ? stored.pushNotification : {}
    if (!unsaved.has('pushNotification') || !this.model.pushNotification.showPopup) {
      this.model.pushNotification = { showPopup: showPopup === true, status: status === true }
    }
    const added = unsaved.has('new') ? this.model.new : []
    this.model.new = readAccounts(stored.new).reduce(withAccount, added)
    if (!unsaved.has('lastPurchaseMs')) {
      this.model.lastPurchaseMs = Number(stored.lastPurchaseMs) || 0
    }
    // A mark that is missing costs one request more, and one too many a slip.
    if (!unsaved.has('restoreBackups')) {
      this.model.restoreBackups = readAccounts(stored.restoreBackups)
    }
  }
}

/** The same list when it holds the account already. */
function withAccount(accounts: readonly GamingAccount[], account: GamingAccount) {
  return holdsAccount(accounts, account) ? accounts : [...accounts, accountOf(account)]
}

function readAccounts(stored: unknown): GamingAccount[] {
  const records = Array.isArray(stored) ? stored.filter(isRecord) : []
  return (records as unknown as GamingAccount[]).map(accountOf)
}

/** What the shell needs of the two services that follow tickets until their draws are settled. */
export interface TicketService<News> {
  config: unknown
  /** Without a configuration the service takes its own defaults. */
  init(configuration?: unknown): void
  model: { new: News }
  /** Starts or ends the regular look at the pending plays of the logged account. */
  startActivityStatusChecker?(isStarting: boolean): void
}

/** A gaming account with outcomes that the player has not seen yet. */
export interface AccountNews {
  contoGioco: string
  idRivenditore: string
}

/** A slip bought online, as far as the account screens look it up. */
export interface OnlinePlay {
  tipo: string
  detail: { idSchedina: string }
}

export interface OnlineTicketService extends TicketService<AccountNews[]> {
  model: {
    new: AccountNews[]
    ticketsPending: OnlinePlay[]
    ticketsClosed: OnlinePlay[]
    /** Whether the player wants to hear of the draws of these plays. */
    pushNotification: { status: boolean }
  }
  changeOnlineTicketsNotifications(): void
}

declare module '@/core/instanceServices' {
  interface InstanceServices {
    ScanTicketsService: TicketService<boolean>
    OnlineTicketsService: OnlineTicketService
  }
}

/** Whether a ticket's outcome is still to be seen, and since when by the device's clock. */
interface NewFlag {
  status: boolean
  updateDate: number | null
}

export interface Ticket {
  flag_new: NewFlag
}

export type TicketList = 'ticketsPending' | 'ticketsClosed'

/** The lists are replaced, never changed in place: that is how screens and storage notice a change. */
export interface TicketModel<Kept extends Ticket> {
  deviceId: string
  firebaseToken: string | null
  ticketsClosed: readonly Kept[]
  ticketsPending: readonly Kept[]
}

/** What the boxes of the store show. */
export interface TicketStatus {
  ticketsClosed: number
  ticketsPending: number
  new: boolean
}

export interface TicketRefusal {
  esito: 'KO'
  messaggio:
    | 'SCONTRINO_ESISTENTE'
    | 'TIPOLOGIA_NON_GESTITA'
    | 'SCONTRINO_SCADUTO'
    | 'MEMORIA_PIENA'
    | 'ERRORE_GENERICO'
}

export function refusal(messaggio: TicketRefusal['messaggio']): TicketRefusal {
  return { esito: 'KO', messaggio }
}

export function nowInWholeSeconds(): number {
  return Math.floor(Date.now() / 1000) * 1000
}

export function withFlag<Kept extends Ticket>(ticket: Kept, status: boolean): Kept {
  return { ...ticket, flag_new: { status, updateDate: nowInWholeSeconds() } }
}

import { appState } from '@/appState'
import type { DateTime } from '@/core/dates/dateTime'
import { findService, install } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { readJson } from '@/core/readJson'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { retailPhase } from './retailPhase'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    VVKdvScanTicketService: VVKdvScanTicketService
  }
}

/** A ticket of the national lottery that the player has registered while checking it. */
export interface SavedNivarraTicket {
  /** When it was saved, in milliseconds. */
  id: number
  serie: string
  numero: string
  codice: string
  /** The whole text of its QR code, by which it can be checked again. */
  qrCode: string
}

const STORAGE_KEY = 'kdv-vv-ticket-scans'
const AFTER_THE_SEASON = 'FASE7'

/**
 * Keeps the lottery tickets until their season has ended. They belong to the device, and are read
 * from its storage each time: another tab may have changed them.
 */
export class VVKdvScanTicketService {
  constructor(
    private readonly remoteConfig: RemoteConfiguration | null,
    now: DateTime | null,
  ) {
    this.get(now)
  }

  /** The latest first. A time after the season empties the store. */
  get(now?: DateTime | null): readonly SavedNivarraTicket[] {
    if (now && this.isSeasonOver(now)) this.clear()
    return readTickets().sort((one, other) => other.id - one.id)
  }

  /** Throws when the storage is full: the ticket is not kept then. */
  save(ticket: SavedNivarraTicket): void {
    const isSame = ({ numero, serie, codice }: SavedNivarraTicket) =>
      numero === ticket.numero && serie === ticket.serie && codice === ticket.codice
    const tickets = readTickets()
    if (tickets.some(isSame)) return logInfo('ticket già salvato')
    write([...tickets, ticket])
  }

  clear(): void {
    write([])
  }

  isSeasonOver(now: DateTime | null): boolean {
    return retailPhase(this.remoteConfig, now) === AFTER_THE_SEASON
  }
}

function write(tickets: readonly SavedNivarraTicket[]): void {
  localStorage.setItem(STORAGE_KEY, JSON.stringify(tickets))
}

function readTickets(): SavedNivarraTicket[] {
  const stored = readJson(localStorage.getItem(STORAGE_KEY))
  return Array.isArray(stored) ? (stored.filter(isRecord) as unknown as SavedNivarraTicket[]) : []
}

/** The one store of this run. It needs the configuration: call it once the app has loaded. */
export function lotteryTickets(): VVKdvScanTicketService {
  return (
    findService('VVKdvScanTicketService') ??
    install(
      'VVKdvScanTicketService',
      new VVKdvScanTicketService(appState.remoteConfig, appState.timeStampServer),
    )
  )
}

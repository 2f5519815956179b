import { toDateTime } from '@/core/dates/dateTime'
import type { AwaitedDraw } from '../cycle/drawRules'
import { dayStartMs } from '../readMembers'
import type { Ticket } from '../ticketRecords'
import type { CinqueEmarboScanDetail, DieciEmarboScanDetail, MarboScanDetail } from './scanDetails'
import type { TicketOutcome } from './TicketOutcomeTable'

/** As the verification service sends it; amounts are cents. */
export interface Winnings {
  importoVincitaNetto?: number
  importoVincita?: number
  vincitaSpeciale?: boolean
  ricevitoria?: string | null
}

/** What may change from one answer about a receipt to the next. */
export interface ReceiptOutcome extends Ticket {
  esito: 'OK'
  messaggio: string | null
  codice: string | number | null
  codiceEsito: TicketOutcome
  vincita?: Winnings | null
  /** The time of the latest answer, by the device's clock. */
  scanDate: number
}

export type ScannedPlay =
  | { tipo: 'DIECIEMARBO'; detail: DieciEmarboScanDetail }
  | { tipo: 'MARBO'; detail: MarboScanDetail }
  | { tipo: 'DORABELLA'; detail: CinqueEmarboScanDetail }

/** A receipt of a point of sale. The text of its QR code is its identity. */
export type ScannedTicket = ReceiptOutcome & ScannedPlay & { qrCode: string }

export function hasKnownOutcome({ codiceEsito }: ScannedTicket): boolean {
  return codiceEsito?.type === 'VINCENTE' || codiceEsito?.type === 'PERDENTE'
}

/** A receipt names its first draw alone, after which it is closed, also when more follow. */
export function awaitedDraw({ tipo, detail }: ScannedTicket): AwaitedDraw {
  const lastDrawMs = dayStartMs(detail.dataEstrazione)
  if (tipo === 'MARBO') {
    return { kind: 'MARBO', lastDrawMs, endsByMs: endOfRun(lastDrawMs, detail.abbonamenti) }
  }
  if (tipo === 'DORABELLA') {
    return { kind: detail.tipoAbbonamento === 1 ? 'DORABELLA_DAY' : 'DORABELLA_NIGHT', lastDrawMs }
  }
  const { MARBO } = detail.estrazioni
  if (MARBO.selezionata) {
    return { kind: 'TIED', lastDrawMs, endsByMs: endOfRun(lastDrawMs, MARBO.numeroAbbonamenti) }
  }
  if (!detail.estrazioni.FREQUENTE.selezionata) return { kind: 'UNKNOWN', lastDrawMs }
  // Without its number the draw is over only with its day.
  const progressive = detail.progEstrFreq ?? Infinity
  return { kind: 'FREQUENTE', lastDrawMs, dayMs: lastDrawMs, progressive }
}

/** By when a run of Marbo draws is over. A week has three at the least. */
function endOfRun(firstDrawMs: number, drawCount: number): number | undefined {
  if (!(drawCount > 1)) return undefined
  const weeks = Math.ceil((drawCount - 1) / 3)
  return toDateTime(firstDrawMs).plus({ weeks }).toMillis()
}

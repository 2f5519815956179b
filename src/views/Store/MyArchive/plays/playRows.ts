import { DateTime, toDateTime } from '@/core/dates/dateTime'
import type { DisplayCard } from '@/services/cart/displayCard'
import { drawsOf, type OnlineTicket } from '@/services/tickets/online/onlineTicket'
import { dayStartMs } from '@/services/tickets/readMembers'
import type { ScannedTicket } from '@/services/tickets/scan/scannedTicket'

/** A card of a booking that was played in a shop. */
export type BookedPlay = DisplayCard & {
  bookingId: string
  /** When the shop played it, as DD/MM/YYYY and HH:mm. */
  update: { date: string; hours: string }
}

export type ShownOutcome = 'VISUALIZZA ESITO' | 'VINCENTE' | 'NON VINCENTE'

/** What a row of the archive says about a play. */
export interface PlayRow {
  /** Undefined for a game that the app does not know: nothing is shown then. */
  game: { name: string; colours: string } | undefined
  /** Of the day's five-minute draws. */
  drawNumber?: number | null
  /** The day, or what stands in for several. */
  when: string
  hasNewOutcome?: boolean
  outcome?: ShownOutcome
  totalCents?: number
}

/** By the `tipo` of a receipt, a slip or a card. */
const GAMES = {
  MARBO: { name: 'Marbo', colours: 'is-marbo' },
  MARBOPIU: { name: 'Marbo Più', colours: 'is-marbo' },
  DIECIEMARBO: { name: '10eMarbo', colours: 'is-10emarbo' },
  CINQUEEMARBO: { name: 'Dorabella', colours: 'is-dorabella' },
  DORABELLA: { name: 'Dorabella', colours: 'is-dorabella' },
}

function gameOf({ tipo }: { tipo: keyof typeof GAMES }): PlayRow['game'] {
  return Object.hasOwn(GAMES, tipo) ? GAMES[tipo] : undefined
}

// A time that cannot be read is NaN, so that one damaged ticket does not take the list with it.

function receiptDrawMs({ detail }: ScannedTicket): number {
  try {
    return dayStartMs(detail.dataEstrazione)
  } catch {
    return NaN
  }
}

export const purchaseMs = ({ detail }: OnlineTicket): number => Number(detail.dataAcquisizione)

export const playedAtMs = ({ update: { date, hours } }: BookedPlay): number =>
  DateTime.fromFormat(`${date} ${hours}`, 'dd/MM/yyyy HH:mm').toMillis()

/** "gio 11 giugno" */
function dayText(timeMs: number): string {
  return toDateTime(timeMs).toFormat('ccc d LLLL')
}

export function receiptRow(ticket: ScannedTicket, isClosed: boolean): PlayRow {
  const { detail, flag_new } = ticket
  const row: PlayRow = {
    game: gameOf(detail),
    drawNumber: detail.tipo === 'DIECIEMARBO' ? detail.progEstrFreq : undefined,
    when: dayText(receiptDrawMs(ticket)),
    totalCents: detail.totalAmount,
  }
  return isClosed ? { ...row, hasNewOutcome: flag_new.status, outcome: outcomeOf(ticket) } : row
}

/** Only a loss that the service has told is one: all else the player still has to look at. */
function outcomeOf({ flag_new, codiceEsito }: ScannedTicket): ShownOutcome {
  if (!flag_new.status && codiceEsito?.type === 'VINCENTE') return 'VINCENTE'
  if (!flag_new.status && codiceEsito?.type === 'PERDENTE') return 'NON VINCENTE'
  return 'VISUALIZZA ESITO'
}

/** The outcome of a slip stands on its remote page alone. */
export function slipRow({ tipo, detail, flag_new }: OnlineTicket, isClosed: boolean): PlayRow {
  const draws = drawsOf(detail)
  const isTenMarbo = tipo === 'DIECIEMARBO'
  const multiGameSelected =
    isTenMarbo && new Set(draws.map(({ tipoGiocata }) => tipoGiocata)).size > 1
  const isSubscription = detail.abbonamenti > 1
  const [draw] = draws

  let when = dayText(Number(draw?.dataConcorso))
  if (multiGameSelected) when = 'Più estrazioni'
  else if (isSubscription) when = 'Abbonamento'

  const hasNewOutcome = isClosed && flag_new.status
  return {
    game: gameOf(detail),
    drawNumber:
      isTenMarbo && !multiGameSelected && !isSubscription ? draw?.progGiornaliero : undefined,
    when,
    hasNewOutcome,
    outcome: hasNewOutcome ? 'VISUALIZZA ESITO' : undefined,
    totalCents: detail.totalAmount,
  }
}

export function bookedRow(play: BookedPlay): PlayRow {
  return {
    game: gameOf(play),
    when: `Data giocata: ${dayText(playedAtMs(play))}`,
    totalCents: play.totalAmount,
  }
}

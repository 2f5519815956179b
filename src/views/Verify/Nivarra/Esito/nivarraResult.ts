import { toDateTime } from '@/core/dates/dateTime'
import { formatDateYYYMMDD, toEuro } from '@/core/displayFilters'
import { isRecord } from '@/core/isRecord'
import { readPrize } from '@/services/verification/outcome/prizes'
import type { NivarraTicket } from '../lotteryTicket'

/** What the service says of a ticket. What it leaves empty, or gives as zero, is not there. */
export interface NivarraResult {
  /** The ticket was found and judged. */
  success: boolean
  vincente: boolean
  serie: string
  numero: string
  vendutoA: string
  /** The win at the final draw, in cents. */
  importoFinale: number
  /** YYYY-MM-DD */
  dataEstrazioneFinale: string
  /** The win in the draws on television, in cents. */
  importoTv: number
  /** YYYY-MM-DD */
  dataTrasmissione: string
}

const text = (value: unknown) => (value ? String(value) : '')
const isYes = (value: unknown) => value === true || value === 1
const isNo = (value: unknown) => value === false || value === 0

/** Undefined for what is no answer at all. */
export function readResult(answer: unknown, ticket: NivarraTicket): NivarraResult | undefined {
  if (!isRecord(answer)) return undefined
  const vincente = isYes(answer.vincente)
  const serie = text(answer.serie)
  const numero = text(answer.numero)
  const isAboutTicket = isSame(serie, ticket.serie) && isSame(numero, ticket.numero)
  return {
    // Without its word, or with one like "false", it tells neither a win nor a loss.
    success: isYes(answer.success) && (vincente || isNo(answer.vincente)) && isAboutTicket,
    vincente,
    serie,
    numero,
    vendutoA: text(answer.vendutoA),
    importoFinale: readPrize(answer.importoFinale),
    dataEstrazioneFinale: text(answer.dataEstrazioneFinale),
    importoTv: readPrize(answer.importoTv),
    dataTrasmissione: text(answer.dataTrasmissione),
  }
}

/** An answer need not repeat the ticket, and a number may have lost its zeros. */
function isSame(answered: string, asked: string): boolean {
  const plain = (value: string) => value.trim().toUpperCase().replace(/^0+/, '')
  return !answered || plain(answered) === plain(asked)
}

export interface ResultRow {
  label: string
  value: string
  isPrize?: true
}

/** The number on the ticket; empty when the service has not repeated it. */
export const ticketNumber = ({ serie, numero }: NivarraResult) =>
  serie && numero ? `${serie} ${numero}` : ''

/** What a winner must know; each prize has its date under it. */
export function prizeRows(result: NivarraResult, ticket: NivarraTicket): ResultRow[] {
  const { importoFinale, importoTv, dataEstrazioneFinale, dataTrasmissione, vendutoA } = result
  const isSameTicket = result.serie === ticket.serie && result.numero === ticket.numero
  const isFinalAlone = Boolean(importoFinale && !importoTv)
  const isTvAlone = Boolean(importoTv && !importoFinale)
  const date = (day: string) => (toDateTime(day).isValid ? formatDateYYYMMDD(day) : day)
  const prize = (cents: number, mark: string) => (cents ? `${toEuro(cents)} €${mark}` : '')

  const rows: ResultRow[] = [
    { label: 'Codice', value: isSameTicket && !isFinalAlone ? ticket.codice : '' },
    { label: 'Venduto a', value: vendutoA },
    { label: 'Importo vinto:', value: prize(importoFinale, '*'), isPrize: true },
    { label: 'Data estrazione:', value: isTvAlone ? '' : date(dataEstrazioneFinale) },
    { label: 'Importo vinto:', value: prize(importoTv, '**'), isPrize: true },
    { label: 'Data trasmissione:', value: date(dataTrasmissione) },
  ]
  return rows.filter(({ value }) => value)
}

import { toDateTime } from '@/core/dates/dateTime'
import { listOf, textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'

/** The services know a movement by all three together. */
export interface MovementIds {
  id: string
  externalTransactionId: string
  transactionId: string
}

export interface Movement extends MovementIds {
  title: string
  date: string
  /** Euro cents, below zero when money left the account. */
  amount: number
  iconType: string
}

/** Each kind of movement fills its own part. */
export interface MovementDetail extends Movement {
  transactionType: string
  description: string
  pdfUrl: string
  paymentMethod: string
  state: string
  game: string
  promotion: string
  code: string
  /** Euro cents of a bonus that are still to be played. */
  remaining: number
  expirationDate: string
  ticketId: string
}

export function isOkAnswer(answer: unknown): answer is Record<string, unknown> {
  return isRecord(answer) && answer.esito === 'OK'
}

/** Undefined unless the service answered "OK". */
export function readMovements(answer: unknown): Movement[] | undefined {
  if (!isOkAnswer(answer)) return undefined
  return listOf<unknown>(answer.movements).filter(isRecord).map(readMovement)
}

function readMovement(received: Record<string, unknown>): Movement {
  return {
    id: textOf(received.id),
    externalTransactionId: textOf(received.externalTransactionId),
    transactionId: textOf(received.transactionId),
    title: textOf(received.title),
    date: textOf(received.date),
    amount: Number(received.amount) || 0,
    iconType: textOf(received.iconType),
  }
}

export function readMovementDetail(answer: unknown): MovementDetail | undefined {
  if (!isOkAnswer(answer) || !isRecord(answer.transaction)) return undefined
  const received = answer.transaction
  return {
    ...readMovement(received),
    transactionType: textOf(received.transactionType),
    description: textOf(received.description),
    pdfUrl: textOf(received.pdfUrl),
    paymentMethod: textOf(received.paymentMethod),
    state: textOf(received.state),
    game: textOf(received.game),
    promotion: textOf(received.promotion),
    code: textOf(received.code),
    remaining: Number(received.remaining) || 0,
    expirationDate: textOf(received.expirationDate),
    ticketId: textOf(received.ticketId),
  }
}

/** "" for what is no date. */
export function dateText(date: string, format: string): string {
  return toDateTime(date).toFormat(format)
}

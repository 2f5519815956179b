import { isRecord } from '@/core/isRecord'
import { fillPlaceholders } from '@/core/messages'

/** An answer of the game service. `messaggio` is null on success, else a word. */
export interface GameAnswer {
  esito: unknown
  messaggio: string | null
  [member: string]: unknown
}

/** Which part of a long list a request asks for: `group` entries to a page. */
export interface Page {
  index: number
  group: number
  records: number
}

/** Throws for what is no record, so that it counts as a failed request. */
export function readGameAnswer(answer: unknown): GameAnswer {
  if (!isRecord(answer)) throw new TypeError('game service: the answer is no record')
  const { esito, messaggio } = answer
  return { ...answer, esito, messaggio: typeof messaggio === 'string' ? messaggio || null : null }
}

export function isSuccess({ esito, messaggio }: GameAnswer): boolean {
  return esito === 'OK' && messaggio === null
}

/** Keeps caches from answering. The service expects no "=". */
export function withTimeQuery(address: string): string {
  return `${address}?_${Date.now()}`
}

/** The query of a pre-validation and of a purchase. */
export function withAccountQuery(address: string, accountId: string | null | undefined): string {
  const account = accountId ? `CG=${encodeURIComponent(accountId)}&` : ''
  return `${address}?${account}t=${Date.now()}`
}

export function withId(address: string, id: unknown): string {
  return fillPlaceholders(address, [id], encodeURIComponent)
}

import { toEuro, toEuroNoCentFormat } from '@/core/displayFilters'
import { isRecord } from '@/core/isRecord'
import { namesPrize, readPrize } from '../outcome/prizes'

/** What the service says about a scratch ticket. Its codes come as numbers or as texts. */
export interface InstantTicketVerifyResponse {
  /** Only "OK" gives an outcome. */
  esito: string
  /** Why there is none. */
  messaggio?: string
  resultCode?: number | string
  resultDescription?: string
  /** Euro cents. */
  importo?: number | string
  codiceBiglietto?: string
  gioco?: number | string
}

/**
 * "ALL" stands for every code that the app doesn't know: the service's own text is shown. "UNDECIDED"
 * is a code for no win, with a prize beside it.
 */
export type InstantTicketResult =
  'BIGWIN' | 'WIN' | 'LOSE' | 'NOTVALID' | 'NOTVALID2' | 'ALL' | 'UNDECIDED'

/** A player throws a losing ticket away: one code alone may say so. */
const RESULTS: Record<string, InstantTicketResult> = {
  30: 'BIGWIN',
  46: 'WIN',
  26: 'LOSE',
  GE10: 'NOTVALID',
  GE12: 'NOTVALID',
  38: 'NOTVALID2',
}

/** Throws for an answer that is none. */
export function readInstantTicketAnswer(answer: unknown): InstantTicketVerifyResponse {
  if (!isRecord(answer)) throw new TypeError('the answer is no record')
  return {
    esito: String(answer.esito),
    messaggio: plainText(answer.messaggio),
    resultCode: plainValue(answer.resultCode),
    resultDescription: plainText(answer.resultDescription),
    importo: plainValue(answer.importo) ?? readPrize(answer.importo),
    codiceBiglietto: plainText(answer.codiceBiglietto),
    gioco: plainValue(answer.gioco),
  }
}

function plainValue(value: unknown): number | string | undefined {
  return typeof value === 'number' || typeof value === 'string' ? value : undefined
}

function plainText(value: unknown): string | undefined {
  return plainValue(value)?.toString()
}

export function _getResult(answer: InstantTicketVerifyResponse): InstantTicketResult {
  const code = String(answer.resultCode)
  const result = Object.hasOwn(RESULTS, code) ? RESULTS[code]! : 'ALL'
  if (result === 'WIN' || result === 'BIGWIN' || result === 'ALL') return result
  return namesPrize(readPrize(answer.importo)) ? 'UNDECIDED' : result
}

/** "5", "1.234,56"; nothing without a prize. */
export function prizeText({ importo }: InstantTicketVerifyResponse): string {
  const cents = Number(importo)
  if (!(cents > 0)) return ''
  return cents % 100 === 0 ? toEuroNoCentFormat(cents) : toEuro(cents)
}

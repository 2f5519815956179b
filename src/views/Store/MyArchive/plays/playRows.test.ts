/*
 * Checks the rows built from receipts and slips, with tickets cut down to the members that the row
 * functions read. Receipts can show a result of their own, slips merely that one is waiting to be
 * seen. Damaged tickets must still give a row, since an exception would take the whole list with
 * it.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import type { OnlineTicket } from '@/services/tickets/online/onlineTicket'
import type { ScannedTicket } from '@/services/tickets/scan/scannedTicket'
import { receiptRow, slipRow } from './playRows'

const ms = (day: string) => toDateTime(day).toMillis()

function receipt(outcome: string | undefined, isNew = false) {
  const detail = { tipo: 'MARBO', dataEstrazione: '20260611', totalAmount: 100 }
  const codiceEsito = outcome && { type: outcome }
  const flag_new = { status: isNew, updateDate: null }
  return { tipo: 'MARBO', detail, codiceEsito, flag_new } as unknown as ScannedTicket
}

// While the outcome is new, even a win or a loss is hidden behind the invitation to look. An
// outcome that is neither keeps that text after it has been seen.
it.each([
  ['VINCENTE', true, 'VISUALIZZA ESITO'],
  ['PERDENTE', true, 'VISUALIZZA ESITO'],
  ['VINCENTE', false, 'VINCENTE'],
  ['PERDENTE', false, 'NON VINCENTE'],
  ['IN_ATTESA', false, 'VISUALIZZA ESITO'],
  [undefined, false, 'VISUALIZZA ESITO'],
])('a drawn receipt with the outcome %s, new: %s, says %s', (type, isNew, outcome) => {
  expect(receiptRow(receipt(type, isNew), true)).toMatchObject({ hasNewOutcome: isNew, outcome })
})

it('tells no outcome of a receipt that waits, and survives a damaged one', () => {
  // The loss is already in the ticket, yet a row that is not closed leaves it out.
  const waiting = receiptRow(receipt('PERDENTE'), false)
  expect(waiting).toMatchObject({ when: 'gio 11 giugno', totalCents: 100 })
  expect(waiting.outcome).toBeUndefined()

  // Without a draw date the time becomes NaN, which is formatted as an empty text.
  const damaged = { ...receipt('VINCENTE'), detail: {} } as unknown as ScannedTicket
  expect(receiptRow(damaged, true)).toMatchObject({ game: undefined, when: '' })
})

const FIVE_MINUTES = {
  tipoGiocata: 'FREQUENTE',
  dataConcorso: ms('2026-06-11'),
  progGiornaliero: 9,
}
/**
 * Its tipoGiocata differs from that of FIVE_MINUTES, so a slip with both has two kinds of draw.
 */
const TIED = { tipoGiocata: 'MARBO', dataConcorso: ms('2026-06-12') }

// The number 9 appears for a single kind of draw on a DIECIEMARBO slip without subscription.
// Dorabella carries the same draw and shows none.
it.each([
  ['one draw', 'DIECIEMARBO', { scontrini: [FIVE_MINUTES] }, '10eMarbo', 9, 'gio 11 giugno'],
  [
    'two kinds of draw',
    'DIECIEMARBO',
    { scontrini: [FIVE_MINUTES, TIED] },
    '10eMarbo',
    undefined,
    'Più estrazioni',
  ],
  [
    'a run of draws',
    'DIECIEMARBO',
    { abbonamenti: 5, scontrini: [FIVE_MINUTES] },
    '10eMarbo',
    undefined,
    'Abbonamento',
  ],
  [
    'a number of the day',
    'DORABELLA',
    { scontrini: [FIVE_MINUTES] },
    'Dorabella',
    undefined,
    'gio 11 giugno',
  ],
  ['no draws', 'MARBOPIU', { scontrini: undefined }, 'Marbo Più', undefined, ''],
  ['a damaged draw', 'DIECIEMARBO', { scontrini: [null] }, '10eMarbo', undefined, ''],
  ['no list of draws', 'DIECIEMARBO', { scontrini: 'x' }, '10eMarbo', undefined, ''],
])('a slip with %s', (_case, tipo, more, name, drawNumber, when) => {
  const detail = { tipo, abbonamenti: 0, totalAmount: 200, ...more }
  const flag_new = { status: true, updateDate: null }
  const slip = { tipo, detail, flag_new } as unknown as OnlineTicket

  const row = slipRow(slip, true)
  expect(row).toMatchObject({ when, outcome: 'VISUALIZZA ESITO', totalCents: 200 })
  expect([row.game?.name, row.drawNumber]).toEqual([name, drawNumber])
  // The flag is still set here, but an open slip has no outcome to announce.
  expect(slipRow(slip, false).outcome).toBeUndefined()
})

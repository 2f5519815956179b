/*
 * Tells whether a scratch ticket has won, from a fixed list of sample tickets, and offers the same
 * list for printing. A request passes the session check, then the ticket lookup, then any refusals
 * the ticket still has to give, and then gets the result.
 */
import type { Operator } from '../Operator'
import { RESULT_BOXES, SCRATCH_RESULT_CONFIG } from '../resources/scratchTicketResults'
import type { PrintedSample } from '../samples/PrintedSample'
import { SCRATCH_TICKETS } from './scratchTickets'

/** As the device service makes them; a phone without one sends the reason instead. */
const SESSION = /^sess-\d{4}$/

const refuse = (messaggio: string) => ({ esito: 'KO', messaggio })

/** Tells what has become of a scratch ticket. */
export function scratchTicketService(operator: Operator) {
  operator.serveDocument(
    'info/data/config/verificaVinciteScfConfig.json',
    () => SCRATCH_RESULT_CONFIG,
  )
  operator.serveDocument('info/data/config/result-boxes.mobile.json', () => RESULT_BOXES)

  const refusalCounts = new Map<string, number>()
  operator.answer('POST', '/scf/v1/verificavincita', ({ fields, headers }) => {
    const { session } = headers
    // A request without the header passes; a header in another form is refused before the ticket
    // is looked at.
    if (session !== undefined && !SESSION.test(session)) return refuse('FBT02')

    const ticket = SCRATCH_TICKETS.find(({ code }) => code === fields.ticketId)
    // An unknown code is a valid answer, OK with GE10, and not a refusal.
    if (!ticket) return { esito: 'OK', resultCode: 'GE10', resultDescription: 'Codice non valido' }

    const { code, refusal, gioco, resultCode, resultDescription, importo } = ticket
    const count = refusalCounts.get(code) ?? 0
    // With times 2, the first two requests are refused and the third gets the result, which clears
    // the count, so the fourth is refused again.
    if (refusal && count < refusal.times) {
      refusalCounts.set(code, count + 1)
      return refuse(refusal.messaggio)
    }
    refusalCounts.delete(code)
    return { esito: 'OK', resultCode, resultDescription, importo, codiceBiglietto: code, gioco }
  })
}

/** The tickets to print. */
export function scratchTicketSamples(): PrintedSample[] {
  return SCRATCH_TICKETS.map(({ code, title }) => ({
    title: 'Biglietto Scalfito',
    codes: [{ format: 'PDF417', text: code }],
    answer: title,
  }))
}

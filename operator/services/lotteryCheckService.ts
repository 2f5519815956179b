/*
 * Judges a fixed list of paper tickets against the operator's clock and answers the app and the
 * partner pages about them. A series and number pick the ticket, the lottery year worked out for
 * the present moment tells which of its prizes have been drawn, and the answer is built from the
 * two. Apart from the clock, the state that changes is the set of registered tickets, kept
 * separately for each call of the service. The service must be set up for an operator before
 * printed samples can be had for it, because that is when their source is stored.
 */
import { escapeMarkup } from '../../src/core/messages/fillPlaceholders'
import { toEuro } from '../../src/core/displayFilters/amounts'
import { html } from '../answers'
import { inRome } from '../clock'
import type { Operator } from '../Operator'
import { lotteryCheckTexts } from '../resources/lotteryCheck'
import { lotteryYear } from '../resources/lotteryYear'
import { page } from '../resources/partnerPages'
import { lotteryRegistration } from '../resources/partners/lotteryRegistration'
import type { PrintedSample } from '../samples/PrintedSample'

/** The host that the app knows these tickets by, unless its build names another. */
const QR_ADDRESS = 'https://qr.nivarra.example/qr'

interface PaperTicket {
  title: string
  serie: string
  numero: string
  codice: string
  vendutoA: string
  /** The prizes that it will win, in cents. */
  finalCents: number
  broadcastCents: number
  isRegistered: boolean
}

/**
 * The code is split at its spaces: 'L 382904 4071936528' gives serie L, numero 382904 and codice
 * 4071936528. The part comes last in the result, so it overrides the plain values.
 */
function ticket(title: string, code: string, part: Partial<PaperTicket> = {}): PaperTicket {
  const [serie = '', numero = '', codice = ''] = code.split(' ')
  const plain = { vendutoA: 'Torino', finalCents: 0, broadcastCents: 0, isRegistered: true }
  return { title, serie, numero, codice, ...plain, ...part }
}

/**
 * The numbers are strings, so that A 000001 keeps its zeros. The objects themselves are the
 * members of the registered set, so they must not be copied before they are looked up there.
 */
export const PAPER_TICKETS: readonly PaperTicket[] = [
  ticket('Due premi', 'L 382904 4071936528', { finalCents: 2_000_000, broadcastCents: 1_000_000 }),
  ticket('Premio finale', 'P 160275 1630284957', { finalCents: 500_000_000, vendutoA: 'Bari' }),
  ticket('Premio in trasmissione', 'N 947318 2958416073', { broadcastCents: 1_000_000 }),
  ticket('Nessun premio', 'R 118352 5817402639'),
  ticket('Da registrare', 'A 000001 1234567890', { isRegistered: false }),
]

/**
 * The first ticket gives s=L, n=382904 and tv=4071936528, the three parts of its printed code.
 */
export const qrTextOf = ({ serie, numero, codice }: PaperTicket) =>
  `${QR_ADDRESS}?s=${serie}&n=${numero}&tv=${codice}`

/**
 * Compares strictly and with case: a number sent as a JSON number, or a series in lower case,
 * finds nothing. The codice is not looked at here; register checks it.
 */
const findTicket = ({ serie, numero }: Record<string, unknown>) =>
  PAPER_TICKETS.find((one) => one.serie === serie && one.numero === numero)

/**
 * Weak keys let an operator be collected together with its samples function, although that
 * function refers to the operator.
 */
const samplesOf = new WeakMap<Operator, () => PrintedSample[]>()

/** Registers tickets of the national lottery that were sold on paper, and tells what they have won. */
export function lotteryCheckService(operator: Operator) {
  // Starts anew for each operator, so a registration made with one does not show in another.
  const registered = new Set(PAPER_TICKETS.filter(({ isRegistered }) => isRegistered))
  const year = () => lotteryYear(inRome(operator.clock.now()))

  /** Only what has been drawn by now. */
  function prizesOf({ finalCents, broadcastCents }: PaperTicket) {
    // A draw still to come gives false and a prize of nothing gives 0. Spreading either adds no
    // members, so the result is empty unless something has been won by now, and judge counts on
    // that.
    const { isFinalDrawn, finalDate, isBroadcastDrawn, broadcastDate } = year()
    return {
      ...(isFinalDrawn &&
        finalCents && { importoFinale: finalCents, dataEstrazioneFinale: finalDate }),
      ...(isBroadcastDrawn &&
        broadcastCents && { importoTv: broadcastCents, dataTrasmissione: broadcastDate }),
    }
  }

  // An unknown ticket gets its series and number back with success false. For a known one, the
  // mere presence of a prize member means a win.
  function judge(fields: Record<string, unknown>) {
    const { serie, numero } = fields
    const found = findTicket(fields)
    if (!found) return { success: false, vincente: false, serie, numero }
    const prizes = prizesOf(found)
    const vincente = Object.keys(prizes).length > 0
    return { success: true, vincente, serie, numero, vendutoA: found.vendutoA, ...prizes }
  }

  /** For who has typed what is printed on the ticket. */
  function outcomeText(serie: string, numero: string): string {
    // The closed edition is told before the ticket is looked up, so in FASE7 even an unknown
    // number gets that answer.
    const { phase, isFinalDrawn, finalDate } = year()
    if (phase === 'FASE7') return 'Questa edizione si è conclusa'
    const found = findTicket({ serie, numero })
    if (!found) return 'Nessun biglietto di carta ha questa serie e questo numero'
    const { importoFinale = 0, importoTv = 0 } = prizesOf(found)
    // With both draws past, the first ticket has 2,000,000 + 1,000,000 cents, told as 30.000,00 €.
    const winCents = importoFinale + importoTv
    if (winCents) return `Ha vinto ${toEuro(winCents)} €`
    if (isFinalDrawn) return 'Non vincente'
    // Turns 2026-01-06 into 06/01/2026.
    return `Partecipa all’estrazione finale del ${finalDate.split('-').reverse().join('/')}`
  }

  // Here the codice must match as well. Registering a ticket twice changes nothing in the set and
  // gives 0 again.
  function register(fields: Record<string, unknown>) {
    const found = findTicket(fields)
    if (!found || found.codice !== fields.codice) return { result: 1 }
    registered.add(found)
    return { result: 0 }
  }

  // The order of the checks matters: an open registration comes before the outcome, and in FASE1 a
  // registered ticket is told as such without being judged.
  function answerOf(one: PaperTicket): string {
    const { phase } = year()
    if (phase === 'FASE7') return 'Edizione conclusa'
    const canBeRegistered = phase === 'FASE1' || phase === 'FASE2'
    if (canBeRegistered && !registered.has(one)) return 'Si apre la registrazione'
    if (phase === 'FASE1') return 'Già registrato'
    // The spread makes a plain object type, since an interface does not fit Record<string,
    // unknown> by itself.
    return judge({ ...one }).vincente ? 'Vince' : 'Non vince'
  }

  // Stored as a function, so that each call judges the tickets by the clock and the registrations
  // of that moment.
  samplesOf.set(operator, () =>
    PAPER_TICKETS.map((one) => ({
      title: `Biglietto Nivarra ${one.serie} ${one.numero}: ${one.title.toLowerCase()}`,
      codes: [{ format: 'QRCODE', text: qrTextOf(one) }],
      answer: answerOf(one),
    })),
  )

  operator.serveDocument('info/data/config/verificaVinciteKdvConfig.json', () =>
    lotteryCheckTexts(year().finalDate),
  )
  // Outcome 1 stands both for a ticket that is not in the list and for one that is not registered
  // yet.
  operator.answer('GET', '/nivarra/checkCode', ({ query }) => {
    const found = findTicket(query)
    return { Outcome: found && registered.has(found) ? 0 : 1 }
  })
  // Series and number come from the request, so they are escaped before they enter the markup.
  // Only the lookup uses the upper-case series; the page shows what was typed.
  operator.answerPartner('GET', '/nivarra/seriale', ({ query: { serie = '', numero = '' } }) =>
    html(
      page(
        'Il tuo biglietto Nivarra',
        `<dl><dt>Serie<dd>${escapeMarkup(serie)}<dt>Numero<dd>${escapeMarkup(numero)}<dt>Esito<dd>${outcomeText(serie.toUpperCase(), numero)}</dl>`,
      ),
    ),
  )
  operator.answer('POST', '/nivarra/esito', ({ fields }) => judge(fields))
  operator.answerPartner('GET', '/nivarra/registrazione', ({ query }) =>
    lotteryRegistration(`${operator.origin}/app/`, query),
  )
  operator.answerPartner('POST', '/nivarra/registra', ({ fields }) => register(fields))
}

/** The tickets to print, and what the app says about each now. */
export function lotteryTicketSamples(operator: Operator): PrintedSample[] {
  // Gives an empty list for an operator without this service.
  return samplesOf.get(operator)?.() ?? []
}

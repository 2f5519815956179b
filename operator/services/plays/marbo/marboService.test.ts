/*
 * Tests the Marbo service through its requests, from the rules and pre-validation to purchase,
 * payment and saved plays. Each test starts a new operator at a set moment, so the open draws, the
 * wheel of the month and the balances are known beforehand. Two plays serve as the base: a plain
 * one of 100 cents, and a system that spans three draws and a change of month. The ticket service
 * is there as well, so that a purchase can be compared with the backup that the app restores.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { modelDefaultConfig } from '@/services/tickets/cycle/trackingConfig'
import { responseResolver } from '@/services/tickets/online/OnlineTicketFactory'
import { marboDraw } from '../../../draws/marboDraws'
import { Operator } from '../../../Operator'
import { ticketService } from '../../ticketService'
import { visitFolder } from '../testing'
import { marboService } from './marboService'
import { FOLDER } from './rules'

// Fake timers replace the system's clock and timers; the real ones must come back after each test,
// or they would stay replaced for the next.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const AMBO = [{ key: 'AMBO', value: 100 }]
const PLAIN = { numeri: [44, 8], ruote: ['BARI'], sorti: AMBO, abbonamenti: 1, multiple: 1 }

/** Its draws are on 28 and 31 March, when Firenze has the symbols, and on 2 April, when Genova has. */
const SYSTEM = {
  numeri: [1, 2],
  sistema: 'SIMMETRICI',
  ruote: ['BARI', 'GENOVA'],
  sorti: AMBO,
  numeroOro: true,
  abbonamenti: 3,
  multiple: 1,
}

/**
 * An empty username makes the visit a guest's. The operator's clock is set before the visit
 * begins, and the default moment lies before the draw of 28 March closes.
 */
function start(username: string, moment = '2026-03-28T12:00') {
  const operator = new Operator([marboService, ticketService])
  operator.clock.set(moment)
  const visit = visitFolder(operator, FOLDER, username)
  // The contest code goes inside the `giocata`, where `readOrder` looks for it. By default it
  // names the first open draw of the default moment.
  const buy = (play: object, codiceConcorso = '20260328') =>
    visit.ask('acquistoGiocata.json', { giocata: { ...play, codiceConcorso } })
  return { operator, buy, ...visit }
}

it('names the wheel of the month and the open draws', () => {
  const rules = start('', '2026-11-03T12:00').ask('postLogon.json')
  expect(rules.ruotaDedadudoziInPromozione).toBe('NAZIONALE')
  // The list starts with the current month and runs over the end of the year, from 12 to 1.
  expect((rules.promozioniSimboliRuota as object[]).slice(0, 3)).toEqual([
    { mese: 11, ruota: 'NAZIONALE' },
    { mese: 12, ruota: 'BARI' },
    { mese: 1, ruota: 'BARI' },
  ])
  expect(rules.concorsi).toHaveLength(20)
})

describe('pre-validation', () => {
  it('prices a guest’s play and pages its combinations by group, then wheel', () => {
    const paginazione = { index: 1, group: 3, records: 0 }
    // The numbers 1 and 2 become the groups 1, 90 and 2, 89, which on two wheels make 4
    // combinations. At 100 cents, doubled by the gold number, over 3 draws, that is 4 × 200 × 3 =
    // 2,400. Pages count from 0, so page 1 of 3 rows holds just the fourth combination. Genova has
    // its symbols by the draw of 2 April, hence month 4 and the key 202604.
    expect(start('').ask('preconvalida.json', { giocata: SYSTEM, paginazione })).toMatchObject({
      esito: 'OK',
      messaggio: null,
      importoTotale: 2_400,
      paginazione: { index: 1, group: 3, records: 4 },
      giocate: [
        {
          numeri: [2, 89],
          ruota: 'GENOVA',
          sortiOro: AMBO,
          concorsoIniziale: '20260328',
          concorsoFinale: '20260402',
          dedadudozi: true,
          datiRuotaDedadudozi: [{ ruota: 'GENOVA', mese: 4, orderKey: 202604 }],
          giocataPromozionaleRuota: ['ruotaDelMese'],
        },
      ],
    })
  })

  it('warns while a draw is closed, and names the one after it', () => {
    // At 19:45 the draw of 28 March is closed, so the play is priced for 31 March instead of being
    // refused. Bari has no symbols in March.
    const { ask } = start('', '2026-03-28T19:45')
    expect(ask('preconvalida.json', { giocata: PLAIN })).toMatchObject({
      esito: 'OK',
      messaggio: 'WARNING_GIOCO_CHIUSO',
      giocate: [{ concorsoIniziale: '20260331', dedadudozi: false }],
    })
  })

  it('follows a change of the rules', () => {
    const { ask, operator } = start('')
    // The plain play costs 100 cents, so a minimum of 200 is enough to have it refused.
    const change = { parametriGioco: { minimoImportoTotale: 200 } }
    operator.changeDocument('marbo/postLogon.json', change)
    expect(ask('postLogon.json')).toMatchObject(change)
    expect(ask('preconvalida.json', { giocata: PLAIN }).messaggio).toBe('PARAMETRI_MANCANTI')
  })
})

describe('a purchase', () => {
  it('is charged once, and tells its combinations, receipts and symbols', () => {
    const { ask, buy, balance, account } = start('giulia')
    const before = balance()!
    // Without the gold number but with two multiples the price stays the same: 4 combinations ×
    // 100 × 3 draws × 2 = 2,400.
    const { idTransazione } = buy({ ...SYSTEM, numeroOro: false, multiple: 2 })
    expect(balance()).toBe(before - 2_400)
    expect(account?.movements()[0]).toMatchObject({ game: 'MARBO', amountCents: -2_400 })

    expect(ask(`dettaglioSchedina/${String(idTransazione)}.json`)).toMatchObject({
      numeri: [1, 90, 2, 89],
      ruote: [
        { ruota: 'BARI', dedadudozi: false },
        { ruota: 'GENOVA', dedadudozi: true },
      ],
      importoBase: 100,
      importoAddebito: 2_400,
    })
    // The 4 combinations over 3 draws give 12 rows, ordered by draw, then group, then wheel. The
    // second page of three therefore starts with the last row of 28 March. Its outcome is not
    // known yet, as the clock still stands at noon of that day.
    const paginazione = { index: 1, group: 3 }
    expect(ask('dettaglioGiocata.json', { idTransazione, paginazione })).toMatchObject({
      paginazione: { records: 12 },
      giocate: [
        { codiceConcorso: '20260328', ruota: 'GENOVA', esito: 'NON_NOTO' },
        { codiceConcorso: '20260331', ruota: 'BARI' },
        { codiceConcorso: '20260331', ruota: 'GENOVA' },
      ],
    })
    // An empty object matches any receipt, so this fixes only their number, two for each wheel in
    // each draw.
    const ruote = ['BARI', 'GENOVA'].map((nomeRuota) => ({ nomeRuota, scontrini: [{}, {}] }))
    expect(ask('dettaglioScontrini.json', { idTransazione }).concorsi).toMatchObject([
      { codiceConcorso: '20260328', ruote },
      { codiceConcorso: '20260331', ruote },
      { codiceConcorso: '20260402', ruote },
    ])
    const symbols = () => ask(`simbomarbiGiocatiPerSchedina/${String(idTransazione)}.json`)
    const entry = { codiceConcorso: '20260402', ruota: 'GENOVA', simbomarbi: { length: 5 } }
    // Of the three draws only that of 2 April falls in Genova's month, and Bari has no symbols in
    // either month.
    expect(symbols().simbomarbiGiocati).toMatchObject([entry, entry])
    // Asking twice has to give the same symbols, so they may not be picked anew for each request.
    expect(symbols()).toEqual(symbols())
  })

  // Each row has the username, the play and the expected message. Two multiples of the plain play
  // cost 200 cents, more than the second player has; the third play names no wheel.
  it.each([
    ['', PLAIN, 'NON_LOGGATO'],
    ['marco', { ...PLAIN, multiple: 2 }, 'CREDITO_INSUFFICIENTE'],
    ['giulia', { ...PLAIN, ruote: [] }, 'PARAMETRI_MANCANTI'],
  ])('by "%s" is refused and costs nothing', (username, play, word) => {
    const { buy, balance } = start(username)
    const before = balance()
    expect(buy(play).messaggio).toBe(word)
    expect(balance()).toBe(before)
  })

  it('for a draw that has closed costs nothing', () => {
    const { ask, buy, balance } = start('giulia', '2026-03-28T19:31')
    const before = balance()
    // The purchase itself still gives an id. That the draw has closed is told only when the state
    // of the slip is asked for.
    const id = String(buy(PLAIN).idTransazione)
    expect(ask(`statoSchedina/${id}.json`).messaggio).toBe('CONCORSO_TRASCORSO')
    expect(balance()).toBe(before)
  })

  it('is paid after the draw, for each multiple and less tax', () => {
    const { ask, buy, balance, operator } = start('giulia')
    // The draw of a given moment has the same numbers whenever it is computed, so the test can
    // read Bari's in advance and play the first two. The offset is that of winter time, which
    // still holds on 28 March 2026.
    const [bari] = marboDraw(Date.parse('2026-03-28T20:00+01:00')).ruote
    const numeri = bari?.numeriEstratti.slice(0, 2)
    const { idTransazione } = buy({ ...PLAIN, numeri, ruote: ['BARI', 'ROMA'], multiple: 2 })
    // Taken after the purchase, so the difference at the end is the win alone, without the price.
    const before = balance()!
    operator.clock.set('2026-03-28T20:01')
    expect(ask('dettaglioGiocata.json', { idTransazione }).giocate).toMatchObject([
      { ruota: 'BARI', esito: 'VINCENTE' },
      { ruota: 'ROMA', esito: 'PERDENTE' },
    ])
    // One multiple wins 22,080 cents after tax, so two bring 44,160.
    expect(balance()).toBe(before + 2 * 22_080)
  })

  it.each([
    ['MARBO', 'Marbo', SYSTEM],
    [
      'MARBOPIU',
      'Marbo Più 2€',
      { ...PLAIN, sorti: [{ key: 'AMBO', value: 200 }], giocataPromozionale: 'MARBO_PIU_2_EURO' },
    ],
  ])('of %s is filed by the app as the backup has it', (tipo, tipoGiocoImp, play) => {
    const { ask, buy, account } = start('giulia')
    const options = { concorsiMarbo: ask('postLogon.json').concorsi }
    const detail = ask(`dettaglioSchedina/${String(buy(play).idTransazione)}.json`)
    // The app's own resolver builds a ticket from the slip's detail, as it would after a purchase,
    // and the result is held against the operator's backup.
    const ticket = responseResolver(
      { detail: { card: { ...detail, tipoGiocoImp } }, options, type: 'gameFlow' },
      modelDefaultConfig.extractions,
    )
    // The path climbs out of the game's folder, because the archive belongs to the ticket service.
    const backup = ask(
      `../onlineTickets/restoreArchive.json?contoGioco=${account?.id}&idRivenditore=1001`,
    )
    const entry = (backup.scontrini as object[]).at(-1)!
    expect(entry).toMatchObject({ tipo, scontrini: { length: play.abbonamenti } })
    // Every member of the backup entry must be in the app's ticket with the same value, while the
    // ticket may hold more.
    expect(ticket?.detail).toMatchObject(entry)
  })
})

it('gives a saved play back to be played again', () => {
  const { ask } = start('giulia')
  const { idCard } = ask('salvaSchedinaPreferita.json', { giocata: SYSTEM })
  // The numbers come back as they were entered, not as the groups developed from them, and the
  // stakes return under the name `poste`.
  expect(ask(`rigiocaSchedinaSalvata/${String(idCard)}.json`)).toMatchObject({
    numeri: [1, 2],
    sistema: 'SIMMETRICI',
    poste: AMBO,
    abbonamenti: 3,
    giocataPromozionale: null,
  })
})

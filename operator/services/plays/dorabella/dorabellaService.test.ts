/*
 * Drives the Dorabella service through a fresh operator per scenario, in the order the app would:
 * pre-validate, buy, then ask for the slip's details. The builders make plays in the form of
 * pre-validation, and `forPurchase` reshapes them for buying. The clock is set by hand, which lets
 * the tests stand on either side of a closing time, and money is checked by the change of the
 * balance rather than by the answers alone.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { modelDefaultConfig } from '@/services/tickets/cycle/trackingConfig'
import { responseResolver } from '@/services/tickets/online/OnlineTicketFactory'
import { dorabellaDraw } from '../../../draws/dorabellaDraws'
import { Operator } from '../../../Operator'
import { developSystem } from '../../../plays/dorabella'
import { gameService } from '../../gameService'
import { ticketService } from '../../ticketService'
import { visitFolder } from '../testing'
import { dorabellaService } from './dorabellaService'
import { FOLDER } from './rules'

// The tests never advance the faked timers, so nothing scheduled fires by itself; time moves only
// through `operator.clock`.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Members = Record<string, unknown>

/**
 * A moment on 27 February 2026 unless another day is given, at a fixed offset: `ms('13:00')` is
 * 12:00 UTC. The day needs two digits to form a valid date.
 */
const ms = (time: string, day = 27) => Date.parse(`2026-02-${day}T${time}+01:00`)
const RODAZ = { overtimeSelezionato: true, importoOvertime: 100 }
const PLAIN = { overtimeSelezionato: false, importoOvertime: 0 }
const ONCE = { multiple: 1, abbonamenti: 1, tipoAbbonamento: 0 }
/**
 * Unsorted on purpose of the checks below, which expect 3, 7, 12, 30, 45 back; `SEVEN` is likewise
 * expected in ascending order.
 */
const FIVE = [12, 3, 45, 7, 30]
const SEVEN = [50, 4, 15, 22, 36, 41, 9]

/**
 * `row` alters the one combination, `changes` the play around it.
 */
const single = (row = {}, changes = {}) => ({
  tipoModalita: 'CLASSICA',
  ...ONCE,
  giocate: [{ combinazione: 1, numeri: FIVE, importo: 100, ...PLAIN, ...row }],
  ...changes,
})
/**
 * Only the second row has Rodaz, so one draw costs 100 + 200 = 300.
 */
const several = (second = [1, 2, 3, 4, 5], changes = {}) => ({
  tipoModalita: 'PLURIMA',
  ...ONCE,
  cinquine: [
    { posizione: 1, numeri: FIVE, ...PLAIN },
    { posizione: 2, numeri: second, ...RODAZ },
  ],
  importo: 100,
  ...changes,
})
/**
 * Rodaz is on by default; passing `PLAIN` in `changes` turns it off, because it is spread last.
 */
const system = (kind: 'INTEGRALE' | 'RIDOTTO', changes = {}) => ({
  tipoModalita: `SISTEMA_${kind}`,
  ...ONCE,
  numeri: SEVEN,
  importo: 100,
  ...RODAZ,
  ...changes,
})

/** The `giocata` as a purchase has it. */
function forPurchase(play: Members): Members {
  // Each mode has its own shape at purchase: a single play renames `giocate`, several combinations
  // move the stake to `importoBase`, and a system must also list every developed row.
  const { tipoModalita, multiple, abbonamenti, numeri, importoOvertime } = play
  const common = { tipoModalita, multiple, abbonamenti }
  if (tipoModalita === 'CLASSICA') return { ...common, combinazioni: play.giocate }
  if (tipoModalita === 'PLURIMA') return { ...common, cinquine: play.cinquine, importoBase: 100 }
  // The cast only satisfies the compiler; full systems go through here as well. Each row repeats
  // the Rodaz choice of the whole system, with an amount of 0 counting as none.
  const cinquine = developSystem(tipoModalita as 'SISTEMA_RIDOTTO', numeri).map((row) => ({
    numeri: row,
    ...(importoOvertime ? RODAZ : PLAIN),
  }))
  return { ...common, numeri, importoOvertime, importoBase: 100, cinquine }
}

/**
 * An empty username stands for a guest, who has no balance; the fallback to 0 keeps `spentCents` a
 * number.
 */
function start(time = '12:00', username = 'giulia', retailerId = '1001') {
  const operator = new Operator([gameService, ticketService, dorabellaService])
  operator.clock.set(ms(time))
  const { ask, balance } = visitFolder(operator, FOLDER, username, retailerId)
  const openingCents = balance() ?? 0

  function confirm(play: Members) {
    // Pre-validation happens at once, while the purchase waits for the returned function. A test
    // can move the clock or alter the `giocata` in between, and the order still names the draw it
    // was first given.
    const { concorsoIniziale, tipoAbbonamento, progGiornaliero } = ask('preconvalida.json', play)
    return (changes = {}) =>
      ask('acquistoGiocata.json', {
        giocata: { ...forPurchase(play), ...changes },
        codiceConcorso: concorsoIniziale,
        tipoAbbonamento,
        progGiornaliero,
      })
  }
  function buy(play: Members) {
    const { idTransazione } = confirm(play)()
    return {
      card: ask(`dettaglioSchedina/${String(idTransazione)}.json`),
      combinations: ask('dettaglioGiocata.json', { idTransazione, paginazione: { group: 50 } }),
    }
  }
  // Goes below zero once winnings exceed the price.
  const spentCents = () => openingCents - (balance() ?? 0)
  return { operator, ask, confirm, buy, spentCents }
}

describe('pre-validation', () => {
  // Totals are rows × price per row × draws × multiples. The first is 200 × 20 × 2 = 8,000. The
  // full system makes 21 fives of seven numbers, so 21 × 200 = 4,200 a draw and 8,400 for two; the
  // reduced one has 3 rows at 100.
  it.each([
    [
      single(RODAZ, { abbonamenti: 20, multiple: 2 }),
      { importoTotale: 8_000, ...RODAZ, importoVincitaMassimo: 1_000_000 },
      { giocate: [{ numeri: [3, 7, 12, 30, 45], importoOvertime: 100, importoTotale: 200 }] },
    ],
    [
      several(undefined, { abbonamenti: 3 }),
      { importoTotale: 900, importoBase: 100, ...RODAZ },
      { giocatePlurima: { importo: 100, importoOvertime: 100, cinquine: [PLAIN, RODAZ] } },
    ],
    [
      system('INTEGRALE', { abbonamenti: 2 }),
      {
        importoTotale: 8_400,
        importoOvertime: 2_100,
        importoVincitaMinimo: 30,
        importoVincitaMassimo: 1_009_400,
        importoVincitaMinimoOvertime: 50,
        importoVincitaMassimoOvertime: 105_800,
      },
      {
        giocateSistemaIntegrale: {
          numeri: [4, 9, 15, 22, 36, 41, 50],
          numeroCinquine: 21,
          ...RODAZ,
          importoTotaleOvertime: 2_100,
          importoTotaleSistemaIntegrale: 4_200,
        },
      },
    ],
    [
      system('RIDOTTO', PLAIN),
      { importoTotale: 300, ...PLAIN, importoVincitaMassimo: 1_000_000 },
      {
        giocateSistemaRidotto: {
          importoTotaleSistemaRidotto: 300,
          cinquine: [PLAIN, PLAIN, PLAIN],
        },
      },
    ],
  ])('prices a guest’s play, with only the block of its mode: %#', (play, amounts, block) => {
    const answer = start('12:00', '').ask('preconvalida.json', play)
    expect(answer).toMatchObject({ messaggio: null, ...amounts, ...block })
    // `toMatchObject` ignores surplus members, so a block of another mode has to be ruled out by
    // name.
    const blocks = Object.keys(answer).filter((name) => name.startsWith('giocate'))
    expect(blocks).toEqual(Object.keys(block))
  })

  // Choice 0 takes the next draw, 1 the one at 13:00 and 2 the one at 20:30. Sales stop five
  // minutes before the draw: 12:54:59 still passes, 12:55 does not. At 13:10 the 13:00 draw is
  // over, so choice 1 moves to the next day. The pause holds whatever the choice, as 20:39:59
  // shows for the draw at 13:00.
  it.each([
    ['12:54:59', 0, { concorsoIniziale: 20260227, dataIniziale: ms('13:00'), progGiornaliero: 1 }],
    ['12:00', 2, { concorsoIniziale: 20260227, dataIniziale: ms('20:30'), progGiornaliero: 2 }],
    ['13:10', 1, { concorsoIniziale: 20260228, dataIniziale: ms('13:00', 28) }],
    ['12:55', 0, { messaggio: 'WARNING_GIOCO_CHIUSO' }],
    ['20:39:59', 1, { messaggio: 'WARNING_GIOCO_CHIUSO' }],
  ])('at %s with the choice %i answers %j', (time, tipoAbbonamento, answer) => {
    const play = single({}, { tipoAbbonamento })
    expect(start(time).ask('preconvalida.json', play)).toMatchObject(answer)
  })

  // Each play departs from a valid one in a single respect. The reversed row shows that order
  // doesn't make a combination different, and 21 draws is one more than the 20 accepted above.
  it.each([
    ['no play', {}],
    ['a number above 55', single({ numeri: [1, 2, 3, 4, 56] })],
    ['four numbers', single({ numeri: [1, 2, 3, 4] })],
    ['a repeated number', single({ numeri: [1, 2, 3, 4, 4] })],
    ['a repeated combination', several(FIVE.toReversed())],
    ['a low stake', single({ importo: 50 })],
    ['Rodaz for nothing', single({ ...RODAZ, importoOvertime: 0 })],
    ['Rodaz at another price', single({ ...RODAZ, importoOvertime: 50 })],
    ['21 draws', single({}, { abbonamenti: 21 })],
    ['6 draws of several combinations', several(undefined, { abbonamenti: 6 })],
    ['6 multiples', single({}, { multiple: 6 })],
    ['a system of five', system('INTEGRALE', { numeri: FIVE })],
  ])('refuses %s', (_, play) => {
    expect(start().ask('preconvalida.json', play).messaggio).toBe('ERRORE_VALIDAZIONE_SCHEDINA')
  })

  it('follows a change of the rules', () => {
    const { operator, ask } = start()
    // Switches off the choice of a draw and empties the parameters of systems, so the plain play
    // must still pass while the other two fail, each with its own message.
    const change = { abilitato2nDR: false, parametriGiocoSistemiPlurime: [] }
    operator.changeDocument('daily/postLogon.json', change)
    expect(ask('postLogon.json')).toMatchObject(change)
    const plays = [single(), single({}, { tipoAbbonamento: 1 }), system('RIDOTTO')]
    expect(plays.map((play) => ask('preconvalida.json', play).messaggio)).toEqual([
      null,
      'ERRORE_VALIDAZIONE_SCHEDINA',
      'ERRORE_SISTEMI_RIDOTTI',
    ])
  })
})

it('develops as many plays as are asked for, with its own amount for Rodaz', () => {
  const develop = (fields: object) =>
    start('12:00', '').ask('getSviluppoSistemaRidotto.json', fields)
  // The request names 300 for Rodaz, yet the rows must come back with 100. `group` cuts the three
  // rows of this system to two.
  const request = { numeri: SEVEN, ...RODAZ, importoOvertime: 300, paginazione: { group: 2 } }
  expect(develop(request)).toEqual({
    esito: 'OK',
    messaggio: null,
    overtimeSelezionato: true,
    cinquine: [
      { posizione: 1, numeri: [4, 9, 15, 22, 50], ...RODAZ },
      { posizione: 2, numeri: [4, 9, 22, 36, 41], ...RODAZ },
    ],
  })
  // A request without numbers is refused by `esito`, unlike pre-validation, whose refusals are
  // checked by `messaggio`.
  expect(develop({})).toMatchObject({ esito: 'KO' })
})

describe('purchase', () => {
  const TWO_EVENINGS = { abbonamenti: 2, tipoAbbonamento: 2 }

  // Two draws each: 2 × 200, 2 × 300, 2 × 21 × 200 and 2 × 3 × 100.
  it.each([
    [single(RODAZ, TWO_EVENINGS), 400],
    [several(undefined, TWO_EVENINGS), 600],
    [system('INTEGRALE', TWO_EVENINGS), 8_400],
    [system('RIDOTTO', { ...TWO_EVENINGS, ...PLAIN }), 600],
  ])('takes the price, and the app files what the backup holds: %#', (play, cents) => {
    const { ask, buy, spentCents } = start()
    const detail = buy(play)
    expect([detail.card.importoAddebito, spentCents()]).toEqual([cents, cents])

    const backup = ask('../onlineTickets/restoreArchive.json?contoGioco=555001&idRivenditore=1001')
    // The operator is new, so the last entry is the slip just bought.
    const entry = (backup.scontrini as Members[]).at(-1)!
    expect(entry.scontrini).toEqual([
      { dataConcorso: ms('20:30'), progGiornaliero: 2 },
      { dataConcorso: ms('20:30', 28), progGiornaliero: 2 },
    ])
    // Runs the app's own extraction over the two answers. What it files must contain all that the
    // backup reports, or a restored slip would differ from one recorded at purchase.
    const filed = responseResolver({ detail, type: 'gameFlow' }, modelDefaultConfig.extractions)
    expect(filed?.detail).toMatchObject(entry)
  })

  it('issues a receipt per draw and multiple, and lists the plays of each', () => {
    const { ask, buy } = start()
    // With choice 0 the two draws are both of the same day, at 13:00 and 20:30. Two multiples of
    // each give four receipts, in the order of the draws.
    const { card, combinations } = buy(system('RIDOTTO', { abbonamenti: 2, multiple: 2 }))
    const receipts = combinations.scontrini as Members[]
    expect(card).toMatchObject({ numeroCinquine: 3, radiciSistema: [4, 9, 15, 22, 36, 41, 50] })
    expect(receipts.map((receipt) => receipt.progGiornaliero)).toEqual([1, 1, 2, 2])

    const outcomes = (scontrino: unknown) =>
      ask('esitiSviluppoSistemaRidotto.json', { idTransazione: card.idSchedina, scontrino })
    // The fourth receipt is the second multiple of the second draw; its outcomes still list all
    // three rows of the system.
    const { scontrino } = receipts[3]!
    expect(outcomes(scontrino)).toMatchObject({ scontrino, cinquine: [RODAZ, RODAZ, RODAZ] })
    expect(outcomes('another').esito).toBe('KO')
  })

  // Developed rows that don't fit the system they are sent with: one set lacks the Rodaz that the
  // play has, the other comes from seven numbers with 50 replaced by 1.
  const { cinquine: withoutRodaz } = forPurchase(system('INTEGRALE', PLAIN))
  const { cinquine: ofOthers } = forPurchase(system('INTEGRALE', { numeri: SEVEN.with(0, 1) }))

  // The last three rows alter only the purchase, so the play itself is valid and the refusal comes
  // from comparing its rows with the system.
  it.each([
    ['NON_LOGGATO', '', '1001', single(), {}],
    ['CREDITO_INSUFFICIENTE', 'marco', '1001', single(RODAZ), {}],
    ['RIVENDITORE_BLOCCATO', 'giulia', '1026', single(), {}],
    ['RIVENDITORE_NON_INTEGRATO_2ND_DR', 'giulia', '1016', single({}, { tipoAbbonamento: 1 }), {}],
    ['ERRORE_DGK_SUPERATA_SOGLIA', 'giulia', '1001', several([55, 54, 53, 52, 51]), {}],
    ['SCHEDINA_NON_VALIDA', 'giulia', '1001', system('INTEGRALE'), { cinquine: [] }],
    ['SCHEDINA_NON_VALIDA', 'giulia', '1001', system('INTEGRALE'), { cinquine: withoutRodaz }],
    ['SCHEDINA_NON_VALIDA', 'giulia', '1001', system('INTEGRALE'), { cinquine: ofOthers }],
  ])('answers %s and takes nothing: %#', (messaggio, username, retailerId, play, changes) => {
    const { confirm, spentCents } = start('12:00', username, retailerId)
    // `esito` stays OK for these refusals; the message alone tells them from a success.
    expect(confirm(play)(changes)).toMatchObject({ esito: 'OK', messaggio })
    expect(spentCents()).toBe(0)
  })

  // Two ways to be late: at 12:55 sales pause even for the evening draw, and at 13:10 they are
  // open again but the slip still names the 13:00 draw.
  it.each([
    ['12:55', 2],
    ['13:10', 0],
  ])('takes nothing at %s for a slip from before the pause', (time, tipoAbbonamento) => {
    const { operator, ask, confirm, spentCents } = start('12:54')
    const send = confirm(single({}, { tipoAbbonamento }))
    operator.clock.set(ms(time))
    // `send` runs after the clock has moved. Its answer still carries a transaction id, and the
    // refusal is read from the slip's status.
    const status = ask(`statoSchedina/${String(send().idTransazione)}.json`)
    expect([status.messaggio, spentCents()]).toEqual(['CONCORSO_CHIUSO', 0])
    expect(ask('prossimaEstrazione.json').orarioApertura).toBe(ms('13:10'))
  })

  // The last row plays the Rodaz five without paying for Rodaz, and must win nothing.
  it.each([
    ['numeri', PLAIN, 100, 92_000_000],
    ['numeriOvertime', RODAZ, 200, 8_280_000],
    ['numeriOvertime', PLAIN, 100, 0],
  ] as const)('pays the five of %s with %j after the draw', (urn, rodaz, price, netCents) => {
    const { operator, ask, buy, spentCents } = start()
    // The draw's numbers can be computed beforehand from its time and number of the day, which
    // lets the test buy the winning five at 12:00.
    buy(single({ numeri: dorabellaDraw({ startsAt: ms('13:00'), numberOfDay: 1 })[urn], ...rodaz }))
    expect(spentCents()).toBe(price)
    operator.clock.set(ms('13:00'))
    // One more request after the draw time, before the balance is read again; the win has to be
    // credited by then. For the first row that leaves 100 − 92,000,000, a negative spending.
    ask('postLogon.json')
    expect(spentCents()).toBe(price - netCents)
  })
})

// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { romeDay } from '../../clock'
import { frequentDraw } from '../../draws/frequentDraws'
import { Operator } from '../../Operator'
import { DIECI_E_MARBO, type PlayPart, type TenMarboPlay } from '../../plays/dieciEmarbo'
import { gameService } from '../gameService'
import { dieciEmarboService } from '../plays/dieciEmarbo/dieciEmarboService'
import { visitFolder } from '../plays/testing'

// Fake timers hold Date still, so no real time passes between the requests of a test; `void` keeps
// the hook from returning anything to Vitest.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Members = Record<string, unknown>

/**
 * Sets the clock before anyone visits or buys, as the moment decides which draws a purchase falls
 * on. Purchases go straight to operator.slips, while the results are read through the service's
 * addresses.
 */
function start(moment: string) {
  const operator = new Operator([gameService, dieciEmarboService])
  operator.clock.set(moment)
  const visit = (username: string) =>
    visitFolder(operator, '/serviziFE/jsonrest/10emarbo', username)
  const { ask, account } = visit('giulia')
  const player = { account: account!, retailerId: '1000' }
  // By default seven numbers on a single five-minute draw for 100 cents. `part` changes fields of
  // the one part, whereas `play` is spread last and replaces whole fields, `parts` included.
  const buy = (part: Partial<PlayPart>, play: Partial<TenMarboPlay> = {}) =>
    operator.slips.buy(player, DIECI_E_MARBO, {
      numbers: [1, 2, 3, 4, 5, 6, 7],
      stakeCents: 100,
      goldNumbers: 0,
      gongNumber: null,
      parts: [{ type: 'FREQUENTE', subscriptions: 1, multiples: 1, extraCents: 0, ...part }],
      ...play,
    })!
  // Counts only the slip's winnings among the account's movements; a slip that has won nothing
  // gives 0.
  const creditedCents = (slipId: string) =>
    account!
      .movements()
      .filter(({ ticketId, type }) => ticketId === slipId && type === 'VINCITA')
      .reduce((total, { amountCents }) => total + amountCents, 0)
  return { operator, ask, visit, buy, creditedCents }
}

/**
 * The fixed offset +01:00 is Rome's winter time. It fits 27 and 28 March 2026, but summer time
 * begins on 29 March, and later dates would need +02:00.
 */
const draw = (date: string, progressivoGiornaliero: number) => ({
  dataRaccoltaFrequente: Date.parse(`${date}T00:00+01:00`),
  progressivoGiornaliero,
})

it('follows a subscription across midnight, up to the win that its movements credit', () => {
  const { operator, ask, visit, buy, creditedCents } = start('2026-03-27T23:51')
  const slip = buy({ subscriptions: 4 }, { numbers: [1] })
  const { id } = slip.receipts[0]!
  // The answer lacks this field when the player has nothing on the draw, hence the possible
  // undefined.
  const plays = (date: string, number: number) =>
    ask('elencoGiocateFrequenti.json', draw(date, number)).giocateFrequenti as Members[] | undefined
  const outcomes = () =>
    ask(`giocateFrequentiAbbonamento/${id}.json`).giocateFrequentiAbbonamento as Members[]

  // Draws end every five minutes, 288 a day. Draw 286 ended at 23:50, so a purchase at 23:51
  // begins with 287, which ends at 23:55. The four draws then go on through 288 to draws 1 and 2
  // of the next day.
  expect(plays('2026-03-27', 286)).toBeUndefined()
  expect(outcomes().map((one) => [one.dataRaccolta, one.progressivoGiornaliero])).toEqual(
    [
      draw('2026-03-27', 287),
      draw('2026-03-27', 288),
      draw('2026-03-28', 1),
      draw('2026-03-28', 2),
    ].map(Object.values),
  )

  // Draw 2 ended at 00:10:00, but one second later its numbers are not yet published. The three
  // draws before it already show their outcomes, and the fourth one follows at 00:10:02.
  operator.clock.set('2026-03-28T00:10:01')
  expect(outcomes().map((one) => one.esitoGiocata)).toEqual([
    ...slip.receipts[0]!.draws.slice(0, 3).map(({ outcome }) => outcome),
    'NON_NOTO',
  ])
  expect(plays('2026-03-28', 2)).toMatchObject([
    { scontrino: id, esitoGiocata: 'NON_NOTO', importoVincitaNetto: 0, numeroRaccolteFrequenti: 4 },
  ])

  operator.clock.set('2026-03-28T00:10:02')
  const wonCents = outcomes().reduce((total, one) => total + Number(one.importoVincitaNetto), 0)
  // Without a win both sums would be 0 and the next comparison would hold for no reason.
  expect(wonCents).toBeGreaterThan(0)
  expect(creditedCents(slip.id)).toBe(wonCents)
  // Draw 288 alone carries the total, so the other three draws of the subscription won nothing.
  expect(plays('2026-03-27', 288)).toMatchObject([
    { esitoGiocata: 'VINCENTE', importoVincitaNetto: wonCents },
  ])

  // Someone else's receipt looks just like one that does not exist: an OK with a warning and no
  // plays. Only a visitor without a session is refused with KO.
  const other = visit('marco')
  const none = { esito: 'OK', messaggio: 'WARNING_DATI_NON_TROVATI' }
  expect(other.ask(`giocateFrequentiAbbonamento/${id}.json`)).toEqual(none)
  expect(other.ask('elencoGiocateFrequenti.json', draw('2026-03-27', 288))).toEqual(none)
  expect(visit('nobody').ask('elencoGiocateFrequenti.json', draw('2026-03-27', 288))).toEqual({
    esito: 'KO',
    messaggio: 'NON_LOGGATO',
  })
})

it('dates draw 288 on the day that it ends', () => {
  const { ask, buy } = start('2026-03-27T23:56')
  buy({})
  // Draw 288 ends after 288 × 5 = 1440 minutes, which is midnight and would already be the next
  // day. Its end is therefore given one millisecond earlier.
  const { giocateFrequenti } = ask('elencoGiocateFrequenti.json', draw('2026-03-27', 288))
  expect(giocateFrequenti).toMatchObject([
    { dataEstrazioneFine: Date.parse('2026-03-27T23:59:59.999+01:00') },
  ])
})

it('marks a win in a special draw, at a stake that admits it', () => {
  // Draw 234 runs from 19:25 to 19:30, so 19:26 is in time to play on it and 19:31 is late enough
  // for its result.
  const { operator, ask, buy } = start('2026-03-27T19:26')
  // A number taken from the draw itself makes both plays win, so that only the stake tells them
  // apart: 100 cents give no special win, 200 cents do.
  const numbers = frequentDraw(romeDay(2026, 3, 27)!, 234).numeri.slice(0, 1)
  buy({}, { numbers, stakeCents: 100 })
  buy({}, { numbers, stakeCents: 200 })
  operator.clock.set('2026-03-27T19:31')
  const { giocateFrequenti } = ask('elencoGiocateFrequenti.json', draw('2026-03-27', 234))
  expect(giocateFrequenti).toMatchObject([
    { esitoGiocata: 'VINCENTE', vincitaCS: false },
    { esitoGiocata: 'VINCENTE', vincitaCS: true },
  ])
})

it('gives the immediate draws of a slip to its own player, the same each time', () => {
  const { operator, ask, visit, buy, creditedCents } = start('2026-03-27T12:01')
  // Outcomes are ordered before the purchase, since immediate draws are made when the slip is
  // bought; the three draws take them in this order.
  operator.slips.orderOutcomes(['VINCENTE', 'PERDENTE', 'NON_NOTO'])
  const slip = buy({ type: 'IMMEDIATA', subscriptions: 3, extraCents: 100 }, { goldNumbers: 2 })
  const idSchedina = slip.id
  const ticket = ask('estrazioneImmediata.json', { idSchedina })

  expect(ticket).toMatchObject({
    messaggio: null,
    importoNS: 100,
    importoDO: 100,
    importoOvertimeBase: 100,
    overtimeSelezionato: true,
    numeroGong: null,
    estrazione: [
      { esitoGiocata: 'VINCENTE', importoNettoVincita: creditedCents(slip.id) },
      { esitoGiocata: 'PERDENTE', importoNettoVincita: 0 },
      { esitoGiocata: 'NON_NOTO', importoNettoVincita: 0 },
    ],
  })
  // A second request must not draw again.
  expect(ask('estrazioneImmediata.json', { idSchedina })).toEqual(ticket)

  const refused = (messaggio: string) => ({ esito: 'KO', messaggio })
  const askAs = (username: string) =>
    visit(username).ask('estrazioneImmediata.json', { idSchedina })
  expect(askAs('marco')).toEqual(refused('ERRORE_GENERICO'))
  expect(askAs('nobody')).toEqual(refused('NON_LOGGATO'))
  // The player's own slip is refused too when it holds only a five-minute draw, because ticketOf
  // finds no immediate part in it.
  expect(ask('estrazioneImmediata.json', { idSchedina: buy({}).id })).toEqual(
    refused('ERRORE_GENERICO'),
  )
})

// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { inRome } from '../../clock'
import { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import { controlService } from '../controlService'
import { gameService } from '../gameService'
import { dieciEmarboService } from '../plays/dieciEmarbo/dieciEmarboService'
import { visitFolder } from '../plays/testing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function start(moment: string) {
  const operator = new Operator([controlService, gameService, dieciEmarboService])
  operator.clock.set(moment)
  // Calls the route's handler directly. It reads nothing but the fields, hence the cast of such a
  // small object to a request.
  const order = (game: string) =>
    operator.site
      .find('POST', '/operator/draw-soon')!
      .handler({ fields: { game } } as unknown as OperatorRequest)
  const clock = () => inRome(operator.clock.now()).toFormat('yyyy-MM-dd HH:mm:ss')
  return { operator, order, clock }
}

it('leads to a Dorabella draw with a play of each kind, in any state of the account', () => {
  const { operator, order, clock } = start('2026-03-27T12:58')
  order('Dorabella')
  // The next draw is at 13:00:00, and the clock stops 20 seconds before it.
  expect(clock()).toBe('2026-03-27 12:59:40')

  const { ask, account, balance } = visitFolder(operator, '/serviziFE/jsonrest/daily', 'giulia')
  // The price of each play is credited just before it is bought, so the four plays leave no trace
  // in the balance.
  expect(balance()).toBe(12_550)
  const asked = { data: 20260327, progGiornaliero: 1 }
  const plays = () => ask('elencoGiocate.json', asked).giocate as Record<string, unknown>[]
  const outcomes = () => plays().map(({ tipoModalita, esito }) => [tipoModalita, esito])
  const kinds = ['CLASSICA', 'PLURIMA', 'SISTEMA_INTEGRALE', 'SISTEMA_RIDOTTO']

  // The draw began four seconds ago but its numbers are not out, so neither the plays nor the draw
  // itself may give the result away.
  operator.clock.set('2026-03-27T13:00:04')
  expect(outcomes()).toEqual(kinds.map((kind) => [kind, 'NON_NOTO']))
  const time = { anno: 2026, mese: 3, giorno: 27, progGiornaliero: 1 }
  const draw = () => ask('estrazionePuntuale.json', time)
  expect(draw()).toEqual({ esito: 'OK', messaggio: 'WARNING_DATI_NON_TROVATI' })

  operator.clock.set('2026-03-27T13:00:05')
  expect(draw()).toMatchObject({ messaggio: null, progGiornaliero: 1 })
  // The fourth play is deliberately left open, so it stays NON_NOTO even after publication and the
  // list shows all three outcomes at once.
  expect(outcomes().map(([, outcome]) => outcome)).toEqual([
    'PERDENTE',
    'PERDENTE',
    'VINCENTE',
    'NON_NOTO',
  ])
  const win = account!.movements().find(({ title }) => title === 'Vincita Dorabella')
  // Index 2 is the integral system, the one winner, so its net win must equal the account's
  // movement.
  expect(plays()[2]).toMatchObject({
    importoVincitaNetto: win!.amountCents,
    importoAddebito: 1200,
    numeroCinquineVincenti: 6,
  })
  // The win is paid in once, although the plays have been listed several times by now.
  expect(balance()).toBe(12_550 + win!.amountCents)
  expect(ask('elencoGiocate.json', { ...asked, progGiornaliero: 2 }).giocate).toEqual([])
})

// The draws are at midnight and at 20:00 the next evening; less the lead of 20 seconds that gives
// the times expected here.
it.each([
  ['10eMarbo', '2026-03-27 23:59:40', ['VINCENTE', 'PERDENTE', 'VINCENTE']],
  ['Marbo', '2026-03-28 19:59:40', ['VINCENTE', 'PERDENTE']],
])('leads to a %s draw with plays on it', (game, time, outcomes) => {
  const { operator, order, clock } = start('2026-03-27T23:57')
  order(game)
  expect(clock()).toBe(time)
  // Makes up for the lead, so that the clock stands exactly at the draw.
  operator.clock.set(operator.clock.now() + 20_000)
  const [account] = operator.accounts.list()
  const slips = operator.slips.list({ account: account!, retailerId: '1001' })
  // The arranged plays are bought last and so stand at the end of the list; the slice leaves out
  // the history before them.
  const firstOutcomes = slips
    .slice(-outcomes.length)
    .map(({ receipts }) => receipts[0]!.draws[0]!.outcome)
  expect(firstOutcomes).toEqual(outcomes)
  // An older slip is still the first, so the arranged plays were added to the history and did not
  // replace it.
  expect(slips[0]!.id).toBe('DRB-0412-7781')
})

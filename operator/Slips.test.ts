// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { inRome } from './clock'
import { frequentDraw } from './draws/frequentDraws'
import { Operator } from './Operator'
import type { OperatorRequest } from './OperatorRequest'
import { DIECI_E_MARBO, type PlayPart, type TenMarboPlay } from './plays/dieciEmarbo'
import type { Slip } from './Slip'

// Fake timers hold the time still, so a moment set to 12:04:59 cannot slip past a draw at 12:05
// while the test runs.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * An operator without services is enough here. Opening a session fills in each account's sample
 * history, so later movement counts start from a settled state; the two players are the first two
 * sample accounts.
 */
function start() {
  const operator = new Operator([])
  operator.clock.set('2026-03-27T12:01')
  const [giulia, marco] = operator.accounts.list().map((account) => {
    operator.accounts.openSession(account, 'ZEVO')
    return { account, retailerId: '1000' }
  })
  return { operator, slips: operator.slips, giulia: giulia!, marco: marco! }
}

/**
 * One part at 100 cents a draw; `part` overrides its defaults, so two subscriptions cost 200.
 */
const play = (numbers: number[], part: Partial<PlayPart>): TenMarboPlay => ({
  numbers,
  stakeCents: 100,
  goldNumbers: 0,
  gongNumber: null,
  parts: [{ type: 'FREQUENTE', subscriptions: 1, multiples: 1, extraCents: 0, ...part }],
})
const drawsOf = ({ receipts }: Slip) => receipts.flatMap(({ draws }) => draws)
const outcomesOf = (slip: Slip) => drawsOf(slip).map(({ outcome }) => outcome)
/**
 * Movements come newest first, so a win stands before the play that it belongs to.
 */
const moneyOf = ({ account, id }: Slip) =>
  account
    .movements()
    .filter(({ ticketId }) => ticketId === id)
    .map(({ type, amountCents }) => [type, amountCents])

it('credits a win once, before the first answer after its draw', () => {
  const { operator, slips, giulia } = start()
  // Draws are numbered through the day at five-minute steps: 12:05 is minute 725, and 725 / 5
  // gives draw 145.
  const drawn = (number: number) =>
    frequentDraw(inRome(operator.clock.now()).startOf('day'), number).numeri
  // A number of draw 145 that is missing from draw 146 makes the first draw win and the second
  // lose, whatever the numbers are.
  const winsFirstOnly = drawn(145).find((number) => !drawn(146).includes(number))!
  const slip = slips.buy(giulia, DIECI_E_MARBO, play([winsFirstOnly], { subscriptions: 2 }))!
  // The balance is read through a registered handler because `answerPartner` settles due draws
  // first; reading the account directly would not.
  operator.answerPartner('GET', '/balance', () => giulia.account.balanceCents('ZEVO'))
  const balanceAt = (moment: string) => {
    operator.clock.set(moment)
    return operator.partnerSite.find('GET', '/balance')?.handler({} as OperatorRequest)
  }

  // 12550 less two draws at 100 leaves 12350; one second before the draw nothing has been won yet.
  expect(balanceAt('2026-03-27T12:04:59')).toBe(12_350)
  expect(balanceAt('2026-03-27T12:05')).toBe(12_350 + 248)
  expect(outcomesOf(slip)).toEqual(['VINCENTE', 'NON_NOTO'])
  // Turning the clock back neither takes the win away nor, on the way forward again, pays it a
  // second time.
  expect(balanceAt('2026-03-27T12:02')).toBe(12_598)
  expect(balanceAt('2026-03-27T13:00')).toBe(12_598)
  expect(outcomesOf(slip)).toEqual(['VINCENTE', 'PERDENTE'])
  expect(moneyOf(slip)).toEqual([
    ['VINCITA', 248],
    ['GIOCATA', -200],
  ])
})

it('makes ordered immediate draws at the purchase, with numbers that fit', () => {
  const { operator, slips, giulia, marco } = start()
  // Four draws at 100 cents cost 400, more than the 150 on Marco's account but within Giulia's
  // balance.
  const nine = play([1, 2, 3, 4, 5, 6, 7, 8, 9], { type: 'IMMEDIATA', subscriptions: 4 })
  slips.orderOutcomes(['VINCENTE', 'PERDENTE', 'NON_NOTO', 'VINCENTE'])
  // The refused purchase must not use up the ordered outcomes; Giulia's slip below still gets all
  // four.
  expect(slips.buy(marco, DIECI_E_MARBO, nine)).toBeUndefined()
  expect(marco.account.balanceCents('ZEVO')).toBe(150)

  const slip = slips.buy(giulia, DIECI_E_MARBO, nine)!
  // Each immediate draw has its own receipt, whose id goes into the prize. The account gets 92 %
  // of it, rounded to whole cents; the third draw is skipped because its outcome stays open.
  const [first, second, , fourth] = slip.receipts.map(({ id, draws }) =>
    Math.round(0.92 * DIECI_E_MARBO.prizeCents(nine, draws[0]!, id)),
  )
  expect(drawsOf(slip).map(({ winCents }) => winCents)).toEqual([first, second, 0, fourth])
  // 12550 less the price of 400 is 12150, and both wins are credited at once.
  expect(giulia.account.balanceCents('ZEVO')).toBe(12_150 + first! + fourth!)

  operator.clock.set('2026-03-28T12:00')
  slips.settle()
  // A day later, settling still leaves the ordered NON_NOTO open instead of working out a result.
  expect(outcomesOf(slip)).toEqual(['VINCENTE', 'PERDENTE', 'NON_NOTO', 'VINCENTE'])
})

it('shows a slip to its own account only, and repeats no id after a reset', () => {
  const { operator, slips, giulia, marco } = start()
  const slip = slips.buy(marco, DIECI_E_MARBO, play([1], {}))!
  // A slip can be found by its own id as well as by the id of its transaction.
  expect([slips.find(marco, slip.id), slips.find(marco, slip.transactionId)]).toEqual([slip, slip])
  expect(slips.find(giulia, slip.id)).toBeUndefined()
  expect(slips.status(giulia, slip.transactionId)).toBeUndefined()
  expect(slips.status(giulia, slips.acceptTooLate(marco, 'CHIUSO'))).toBeUndefined()
  expect(slips.list(marco)).toEqual([slip])
  // The same account sees nothing through another retailer: the list belongs to both together.
  expect(slips.list({ ...marco, retailerId: '1001' })).toEqual([])

  operator.reset()
  operator.clock.set('2026-03-27T12:01')
  expect(slips.list(marco)).toEqual([])
  // The reset made new accounts, so the player needs the new object in place of the one held since
  // the start.
  const again = { ...marco, account: operator.accounts.list()[1]! }
  expect(slips.buy(again, DIECI_E_MARBO, play([1], {}))?.id).not.toBe(slip.id)
})

it('gives the sample slips to the first retailer that asks, without moving money', () => {
  const { slips, giulia } = start()
  // Counted before the first `list`, which is the call that hands out the sample slips.
  const movementCount = giulia.account.movements().length
  const samples = slips.list({ ...giulia, retailerId: '1001' })
  expect(
    samples.map((slip) => [slip.id, slip.priceCents, drawsOf(slip).map((one) => one.winCents)]),
  ).toEqual([
    ['DRB-0412-7781', 150, [125_000]],
    ['MRB-0911-2046', 300, [0]],
    ['10E-1174-0228', 300, [0, 0, 1_200]],
    ['10E-1201-0931', 500, [0]],
  ])
  expect(samples.flatMap(outcomesOf)).not.toContain('NON_NOTO')
  // The slip exists, but the third argument limits the search to another game.
  expect(slips.find(giulia, 'MRB-0911-2046', DIECI_E_MARBO)).toBeUndefined()
  expect(slips.list(giulia)).toEqual([])
  // The samples include a win of 125000 cents, yet the balance is still the opening 12550.
  expect(giulia.account.balanceCents('ZEVO')).toBe(12_550)
  expect(giulia.account.movements()).toHaveLength(movementCount)
})

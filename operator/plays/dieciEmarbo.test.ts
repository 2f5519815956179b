// @vitest-environment node
import { expect, it } from 'vitest'
import { inRome } from '../clock'
import { prizeTables } from '../draws/tenNumbersPrizes'
import { TEN_MARBO_RULES } from '../resources/dieciEmarbo/dieciEmarboRules'
import { DIECI_E_MARBO, drawnNumbers, isWithinLimits, priceCents, readPlay } from './dieciEmarbo'

/**
 * The block of one selected draw type. Without arguments it stands for a single draw without
 * EXTRA.
 */
const on = (numeroAbbonamenti = 1, numeroMultiple = 1, importoOvertime = 0) => ({
  selezionata: true,
  numeroAbbonamenti,
  numeroMultiple,
  importoOvertime,
})
/**
 * Changes replace whole fields, so a row that gives `estrazioni` drops the five-minute block
 * unless it names it again.
 */
const read = (changes: object) =>
  readPlay({ numeri: [5, 3, 9], importo: 100, estrazioni: { FREQUENTE: on() }, ...changes })
const TEN = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]
const at = (moment: string) => Date.parse(moment)

// In the last row a draw costs 150 x 4 for the base, two gold options and gong, plus 100 for
// EXTRA. That makes 700, times 2 + 3 + 1 draws.
it.each([
  [{ importo: 200, numeroSpeciale: true, estrazioni: { FREQUENTE: on(3) } }, 1200],
  [{ doppioOro: true, estrazioni: { MARBO: on(1, 2) } }, 600],
  [{ estrazioni: { IMMEDIATA: on(3, 1) } }, 300],
  [{ estrazioni: { IMMEDIATA: on(1, 3), MARBO: { ...on(9), selezionata: false } } }, 300],
  [
    {
      importo: 150,
      doppioOro: true,
      numeroGong: 7,
      estrazioni: { FREQUENTE: on(2, 1, 100), MARBO: on(1, 3, 100), IMMEDIATA: on(1, 1, 100) },
    },
    4200,
  ],
])('prices %j at %i', (changes, cents) => {
  expect(priceCents(read(changes)!)).toBe(cents)
})

it.each([
  { numeri: [] },
  { numeri: [...TEN, 11] },
  { numeri: [4, 4] },
  { numeri: [91] },
  { importo: '100' },
  { importo: -100 },
  { numeroGong: 0 },
  { numeroSpeciale: true, doppioOro: true },
  { estrazioni: {} },
  { estrazioni: { FREQUENTE: on(0) } },
  { estrazioni: { FREQUENTE: on(2, 2) } },
  { estrazioni: { FREQUENTE: on(1, 1, -100) } },
])('takes %j for no play', (changes) => {
  expect(read(changes)).toBeUndefined()
})

// The second object is laid over the first and takes one value past its limit. Both must still be
// readable as plays, since only the limits are tested here.
it.each([
  [{ importo: 100 }, { importo: 50 }],
  [{ importo: 150 }, { importo: 120 }],
  [{ importo: 20_000 }, { importo: 20_050 }],
  [{ importo: 10_000, numeroSpeciale: true }, { importo: 10_050 }],
  [{ importo: 10_000, numeroGong: 1 }, { importo: 10_050 }],
  [{ importo: 5_000, doppioOro: true }, { importo: 5_050 }],
  [{ importo: 250, numeri: TEN, estrazioni: { IMMEDIATA: on() } }, { importo: 300 }],
  [{ estrazioni: { MARBO: on(9) } }, { estrazioni: { MARBO: on(10) } }],
  [{ estrazioni: { MARBO: on(1, 10) } }, { estrazioni: { MARBO: on(1, 11) } }],
  [{ estrazioni: { IMMEDIATA: on(1, 10) } }, { estrazioni: { IMMEDIATA: on(1, 11) } }],
  [{ estrazioni: { MARBO: on(1, 1, 100) } }, { estrazioni: { MARBO: on(1, 1, 50) } }],
  [{ importo: 200, estrazioni: { MARBO: on(1, 1, 200) } }, { importo: 150 }],
  [
    { importo: 600, estrazioni: { MARBO: on(1, 1, 500) } },
    { estrazioni: { MARBO: on(1, 1, 550) } },
  ],
])('allows %j, but not with %j', (allowed, beyond) => {
  expect(isWithinLimits(read(allowed)!, TEN_MARBO_RULES)).toBe(true)
  expect(isWithinLimits(read({ ...allowed, ...beyond })!, TEN_MARBO_RULES)).toBe(false)
})

// The draw at midnight is number 288 of the 27th. On the 29th the clocks skip from 2:00 to 3:00,
// so 24 is followed by 37, the draw at 3:05.
it.each([
  ['2026-03-27T23:52+01:00', ['27 287', '27 288', '28 1']],
  ['2026-03-29T01:52+01:00', ['29 23', '29 24', '29 37']],
])('keeps a five-minute subscription from %s on one receipt', (moment, draws) => {
  const receipts = DIECI_E_MARBO.receipts(read({ estrazioni: { FREQUENTE: on(3) } })!, at(moment))
  expect(
    receipts.map((receipt) => receipt.map((one) => `${inRome(one.dayMs).day} ${one.numberOfDay}`)),
  ).toEqual([draws])
})

it('pays by hits, gold numbers, EXTRA and Vure', () => {
  const draw = DIECI_E_MARBO.receipts(read({})!, at('2026-03-27T12:01+01:00'))[0]![0]!
  const drawn = drawnNumbers(draw, '')
  // The expectations below rely on the two gold numbers being the first two of the draw.
  const [gold, secondGold, plain] = drawn.numeri
  const [extra] = drawn.numeriOvertime
  const prize = (numeri: unknown[], changes = {}) =>
    DIECI_E_MARBO.prizeCents(read({ numeri, ...changes })!, draw, '')
  // The first index is the count of played numbers less one, the second the hits.
  const twoOfTwo = Math.round(100 * prizeTables(20)[1]![2]!)

  expect(prize([gold, secondGold])).toBe(twoOfTwo)
  expect(prize([gold, secondGold], { numeroSpeciale: true })).toBe(2 * twoOfTwo)
  expect(prize([plain, secondGold], { numeroSpeciale: true })).toBe(twoOfTwo)
  expect(prize([plain, secondGold], { doppioOro: true })).toBe(2 * twoOfTwo)
  expect(prize([gold, secondGold], { doppioOro: true })).toBe(4 * twoOfTwo)
  expect(prize([extra])).toBe(0)
  // EXTRA pays on its own 200 cents, not on the stake of 300: 200 x 3.6 = 720.
  expect(prize([extra], { importo: 300, estrazioni: { FREQUENTE: on(1, 1, 200) } })).toBe(720)
  // The gong number pays 65 times the stake even though the played number is not among those
  // drawn.
  expect(prize([extra], { numeroGong: drawn.numeroGongEstratto })).toBe(6500)
  // The next number, with 90 followed by 1, stays in range and is sure to differ.
  expect(prize([extra], { numeroGong: (drawn.numeroGongEstratto! % 90) + 1 })).toBe(0)
})

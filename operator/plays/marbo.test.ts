/*
 * Checks Marbo plays from reading to prize. Nearly all cases lay a few changed fields over one
 * plain play and send it through `readPlay`, so the prices and prizes rest on groups and
 * multipliers that the real rules supply. Refusals show as undefined. The prizes are tested
 * against an actual draw, from which the played numbers are picked so that the hits are known.
 */
import { describe, expect, it } from 'vitest'
import { marboDraw } from '../draws/marboDraws'
import { MARBO_RULES } from '../resources/marbo/marboRules'
import { MARBO } from './marbo'
import { readPlay } from './marboReading'

const bets = (stakes: Record<string, number>) =>
  Object.entries(stakes).map(([key, value]) => ({ key, value }))

/**
 * One group on one wheel, so this play costs 100 cents and a row's price shows what its change
 * adds.
 */
const PLAIN = { numeri: [8, 19, 44], ruote: ['BARI'], sorti: bets({ AMBO: 100 }) }
const PIU = { giocataPromozionale: 'MARBO_PIU_3_EURO', sorti: bets({ AMBO: 200, TERNO: 100 }) }
const read = (changes: object) => readPlay({ ...PLAIN, ...changes }, MARBO_RULES)

// With Zevoro Rez and both counts, 100 + 100 cents are taken 3 x 2 times, which gives 1,200. The
// bet on a position is not staked twice: 50 + 100 + 100 = 250.
it.each([
  ['"Tutte" as one wheel', { ruote: ['TUTTE', 'BARI'] }, 200],
  ['Zevoro Rez and both counts', { numeroOro: true, abbonamenti: 3, multiple: 2 }, 1_200],
  [
    'a position once under Zevoro Rez',
    { numeroOro: true, sorti: bets({ ESTRATTO_DETERMINATO_2: 50, AMBO: 100 }) },
    250,
  ],
  ['each group of a system', { sistema: 'CADENZA', numeri: [1, 2] }, 200],
  ['the twins as one group', { sistema: 'GEMELLI', numeri: [] }, 100],
  ['a Vertibile pair once', { sistema: 'VERTIBILI', numeri: [12, 21, 38, 83] }, 200],
  ['MarboPiu', PIU, 300],
])('prices %s', (_, changes, cents) => {
  expect(MARBO.priceCents(read(changes)!)).toBe(cents)
})

// The head alone stands in `numeri`; the group is what is really played. For DECINE the head 90
// leads the numbers 1 to 9.
it.each([
  ['DECINE', 90, [90, 1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['CADENZA', 10, [10, 20, 30, 40, 50, 60, 70, 80, 90]],
  ['FIGURE', 9, [9, 18, 27, 36, 45, 54, 63, 72, 81, 90]],
  ['RADICALI', 1, [1, 10, 11, 19]],
  ['COMPLEMENTARI', 44, [44, 46]],
  ['SIMMETRICI', 45, [45, 46]],
  ['DIVISORE_COMUNE', 45, [45, 90]],
])('develops %s of %i', (sistema, head, group) => {
  expect(read({ sistema, numeri: [head] })?.groups).toEqual([group])
})

it.each([
  ['no wheel', { ruote: [] }],
  ['an unknown wheel', { ruote: ['Bari'] }],
  ['no number', { numeri: [], sorti: bets({ ESTRATTO: 100 }) }],
  ['a number twice', { numeri: [8, 8] }],
  ['eleven numbers', { numeri: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11] }],
  ['an unknown bet', { sorti: bets({ ESTRATTO_DETERMINATO: 100 }) }],
  ['a stake too low', { sorti: bets({ AMBO: 40, TERNO: 60 }) }],
  ['a stake between two steps', { sorti: bets({ AMBO: 75, TERNO: 75 }) }],
  ['a total too low', { sorti: bets({ AMBO: 50 }) }],
  ['a total too high', { sorti: bets({ AMBO: 20_000, TERNO: 50 }) }],
  ['a total between two steps', { sorti: bets({ AMBO: 110 }) }],
  ['too many subscriptions', { abbonamenti: 21 }],
  ['too many multiples', { multiple: 11 }],
  ['a Terno on pairs', { sistema: 'SIMMETRICI', sorti: bets({ TERNO: 100 }) }],
  ['a number that is no head', { sistema: 'CADENZA', numeri: [1, 11] }],
  ['an unknown system', { sistema: 'toString' }],
  ['MarboPiu with other numbers', { ...PIU, numeri: [1, 2, 3, 4] }],
  ['MarboPiu with other stakes', { ...PIU, sorti: bets({ AMBO: 100, TERNO: 200 }) }],
  ['MarboPiu without one of its bets', { ...PIU, sorti: bets({ AMBO: 200 }) }],
])('refuses %s', (_, changes) => {
  expect(read(changes)).toBeUndefined()
})

describe('the prize', () => {
  const heldAt = Date.parse('2026-03-28T20:00+01:00')
  const { ruote } = marboDraw(heldAt)
  // The plain play is on Bari, so the first wheel of the draw has to be that one. The gold number
  // is the fifth drawn.
  const [first, second, third, , gold] = ruote[0]!.numeriEstratti
  // Missing on all wheels, so it cannot add a hit on any of them.
  const miss = Array.from({ length: 90 }, (_, index) => index + 1).find((number) =>
    ruote.every(({ numeriEstratti }) => !numeriEstratti.includes(number)),
  )
  const position = (place: number) => bets({ [`ESTRATTO_DETERMINATO_${place}`]: 100 })

  // Among three numbers the stake is spread over three pairs, so one Ambo pays 24,000 / 3 = 8,000.
  // The MarboPiu row hits all three pairs and its Terno, so both bets are paid in full.
  it.each([
    ['an Ambo', { numeri: [first, second] }, 24_000],
    ['an Ambo among three numbers', { numeri: [first, second, miss] }, 8_000],
    ['one number of an Ambo', { numeri: [first, miss] }, 0],
    ['the right position', { numeri: [first, second], sorti: position(2) }, 2_500],
    ['another position', { numeri: [first, second], sorti: position(3) }, 0],
    ['Zevoro Rez hit', { numeri: [first, gold], numeroOro: true }, 48_000],
    ['Zevoro Rez missed', { numeri: [first, second], numeroOro: true }, 24_000],
    ['Zevoro Rez not played', { numeri: [first, gold] }, 24_000],
    ['MarboPiu', { ...PIU, numeri: [first, second, third] }, 52_800 + 440_000],
    [
      'a tenth on all wheels',
      { numeri: [first, second, third], ruote: ['TUTTE'], sorti: bets({ TERNO: 100 }) },
      40_000,
    ],
  ])('of %s', (_, changes, cents) => {
    const play = read(changes)!
    // Bought an hour earlier, so that the first open draw is the one whose numbers were picked
    // above.
    const [draw] = MARBO.receipts(play, heldAt - 3_600_000).flat()
    expect(MARBO.prizeCents(play, draw!, '')).toBe(cents)
  })
})

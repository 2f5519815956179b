/*
 * Types whole key sequences into the amount and count functions and checks the final result, so
 * that the state carried from key to key is tested as well.
 */
import { expect, it } from 'vitest'
import type { KeypadKey } from './keys'
import { amountAfterKey, centsOf, openedAmount, pickedAmount } from './typedAmount'
import { countAfterKey } from './typedCount'

/** "<" erases. */
const keysOf = (text: string) =>
  [...text].map((key) => (key === '<' ? 'DELETE' : key === ',' ? key : Number(key)) as KeypadKey)

// Erasing keeps `firstRun`: an opened 2,50 becomes 2,5 and the 7 then replaces it, while a picked
// 1,50 becomes 1,5 and the 7 is appended. 4,35 needs the rounding, as 4.35 * 100 falls just below
// 435.
it.each([
  [openedAmount(0), '05', '0,5', 50],
  [openedAmount(0), ',', '-', 0],
  [openedAmount(0), '1234', '4', 400],
  [openedAmount(0), '2,,501', '2,50', 250],
  [openedAmount(0), '4,35', '4,35', 435],
  [openedAmount(0), '1,10', '1,10', 110],
  [openedAmount(0), '7<<', '-', 0],
  [openedAmount(250), '3', '3', 300],
  [openedAmount(250), '<', '2,5', 250],
  [openedAmount(250), '<7', '7', 700],
  [openedAmount(100_000), '', '1.000,00', 100_000],
  [pickedAmount(150), '7', '1,50', 150],
  [pickedAmount(150), '<7', '1,57', 157],
])('%j with the keys "%s" reads %s', (start, keys, text, cents) => {
  const typed = keysOf(keys).reduce(amountAfterKey, start)
  expect([typed.amountEuroTxt, centsOf(typed)]).toEqual([text, cents])
})

it.each([
  ['10', 2, 10],
  ['123', 2, 3],
  ['123', 3, 123],
  ['12<', 2, 0],
  ['1,2', 2, 12],
])('the keys "%s" make a count of at most %i digits: %i', (keys, maxDigits, count) => {
  // The arrow function keeps `reduce` from passing its index as `maxDigits`.
  expect(keysOf(keys).reduce<number>((now, key) => countAfterKey(now, key, maxDigits), 0)).toBe(
    count,
  )
})

/*
 * Tries the readers of a played booking with texts as an address may carry them. A row is read
 * through the play saved inside it, so the fields beside that play count for nothing.
 */
import { expect, it } from 'vitest'
import { DIECI, draw, MARBO, SYSTEM } from '@/components/shared/cards/testing'
import { hasSeveralReceipts, playedAt, readPlayedCard } from './playedCard'

/** A row of the archive as its address carries it. */
const row = (card: object) =>
  JSON.stringify({ ...card, saved: JSON.stringify(card), bookingId: '1' })

// One draw above 1 is enough, wherever it stands among the draws; a count of exactly 1 is not
// several.
it.each([
  [{ ...DIECI, estrazioni: { FREQUENTE: draw({ numeroAbbonamenti: 2 }) } }, true],
  [{ ...DIECI, estrazioni: { FREQUENTE: draw(), MARBO: draw({ numeroAbbonamenti: 3 }) } }, true],
  [DIECI, false],
  [{ ...MARBO, abbonamenti: 2 }, true],
  [{ ...SYSTEM, abbonamenti: 1 }, false],
])('knows whether the shop has printed several receipts', (card, isSeveral) => {
  expect(hasSeveralReceipts(readPlayedCard(row(card))!)).toBe(isSeveral)
})

it('takes nothing from the address but a whole play and a whole date', () => {
  // The outer amount is 1, while the play saved in the same row comes to 200.
  const forged = { ...MARBO, totalAmount: 1, saved: JSON.stringify(MARBO) }
  expect(readPlayedCard(JSON.stringify(forged))?.totalAmount).toBe(200)
  // Broken JSON inside the row, a play of which only `tipo` is left, and texts that hold no row.
  for (const text of ['{"saved":"{"', '{"saved":"{\\"tipo\\":\\"MARBO\\"}"}', 'null', 'x']) {
    expect(readPlayedCard(text)).toBeUndefined()
  }
  expect(playedAt('{"date":"02/12/2025","hours":"10:07"}')).toBe('02/12/2025 ore 10:07')
  for (const text of ['{"date":7}', 'null', 'x']) expect(playedAt(text)).toBe('')
})

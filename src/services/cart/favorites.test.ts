/*
 * Drives the favourites through the bus event and compares the stored list with the answer code.
 * One request either removes a matching play, replaces the source of an edit, or adds a card in
 * front if there is room. An answer goes out only after the list has been stored.
 */
import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { isFavorite } from './playOf'
import { card, FAILURE, fillStorage, settle, startCart } from './testing'

const A = card(1)
const B = card(2)
/**
 * Stored stamps are numbers, while `EDITED` brings its stamp back as text; the two must still
 * match.
 */
const STAMPED_B = card(2, { idEdit: 5000 })
/**
 * One more card fills the list to its limit of ten.
 */
const NINE = Array.from({ length: 9 }, (_, at) => card(10 + at))
const EDITED = card(3, { idEdit: '5000' })

// A replacement frees its own place first, so it works on a full list, and the new card is stored
// without its stamp. Damaged entries are dropped before counting: eleven entries with two damaged
// leave nine, and the tenth fits.
it.each([
  ['puts a new card first', [A], B, 'CARD_SAVED', [B, A]],
  ['removes a card that is there', [A, B], B, 'CARD_DELETED', [A]],
  ['removes it despite the stamp of an unsaved edit', [A, STAMPED_B], B, 'CARD_DELETED', [A]],
  ['refuses the eleventh', [A, ...NINE], B, 'CARDS_FULL', [A, ...NINE]],
  [
    'replaces an edited card, also when full',
    [...NINE, STAMPED_B],
    EDITED,
    'CARD_SAVED',
    [card(3), ...NINE],
  ],
  ['takes an edit without a source as a new card', [A], EDITED, 'CARD_SAVED', [card(3), A]],
  ['holds the limit against such an edit', [A, ...NINE], EDITED, 'CARDS_FULL', [A, ...NINE]],
  ['gives damaged entries no place', ['{"nume', 7, ...NINE], B, 'CARD_SAVED', [B, ...NINE]],
  ['starts afresh from a damaged list', { 0: A }, B, 'CARD_SAVED', [B]],
])('%s', (_, before, sent, code, after) => {
  const { favorites, events } = startCart({ favorites: before })
  // Asked before the event, because the save changes the answer.
  expect(isFavorite(sent)).toBe(code === 'CARD_DELETED')

  BUS.emit('SAVE_FAVORITE_CARD', sent)
  expect(favorites()).toEqual(after)
  expect(events).toEqual([['RESPONSE-SAVE-CARD', code]])
})

it('reports no card as saved that is no card, or that storage has not taken', async () => {
  const { favorites, events, box } = startCart({ favorites: [A] })
  // Valid JSON but no record, so the request ends without an answer.
  BUS.emit('SAVE_FAVORITE_CARD', '[]')
  fillStorage('ZEVOMyCards')
  BUS.emit('SAVE_FAVORITE_CARD', B)
  await settle()

  expect([favorites(), events]).toEqual([[A], []])
  expect(box()).toContain(FAILURE)
})

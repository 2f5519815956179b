/*
 * Follows an edit from a stored position to the game that opens: the entry gets a stamp in its
 * list, the session gets the stamped text and the stamp, and only then does the deep link go out.
 * The stamp is what ties the edited card to its source, so the tests check that it is unique
 * across both lists and survives a second edit. The last test covers which card is expanded.
 */
import { expect, it } from 'vitest'
import { editCard } from './editCard'
import { card, FAILURE, fillStorage, settle, STAMP, startCart } from './testing'
import { toggleCard } from './toggleCard'

const dorabella = (tipoModalita?: string) => ({ tipo: 'CINQUEEMARBO', tipoModalita })

// The last two columns complete the session keys; they differ only for Dorabella, whose edit key
// uses DR. The MarboPiu play is stored as MARBO, and its promotion alone picks the other game and
// keys.
it.each([
  [{}, 'Marbo', 'MARBO', 'MARBO'],
  [{ giocataPromozionale: 'MARBO_PIU_2_EURO' }, 'MarboPiu', 'MARBOPIU', 'MARBOPIU'],
  [{ tipo: 'DIECIEMARBO', estrazioni: {} }, '10eMarbo', 'DIECIEMARBO', 'DIECIEMARBO'],
  [dorabella(), 'plurimeDoraBELLA', 'CINQUEEMARBO', 'DR'],
  [dorabella('SISTEMA_INTEGRALE'), 'sistemiIntegraliDorabella', 'CINQUEEMARBO', 'DR'],
  [dorabella('SISTEMA_RIDOTTO'), 'sistemiRidottiDorabella', 'CINQUEEMARBO', 'DR'],
])('stamps %j and opens %s with it', (play, link, replayKey, editKey) => {
  // Positions count damaged entries too, so the card is at 1, and the damaged text must come
  // through unchanged.
  const { cart, events } = startCart({ cart: ['damaged', card(1, play)] })
  editCard('QRCODECARDS', 1)

  const stamped = card(1, { ...play, idEdit: STAMP })
  expect(cart()).toEqual(['damaged', stamped])
  expect(sessionStorage.getItem(`REPLAY_${replayKey}`)).toBe(stamped)
  expect(sessionStorage.getItem(`EDIT_${editKey}_CARD_ID`)).toBe(String(STAMP))
  expect(events).toEqual([['OPEN-DEEP-LINK', link]])
})

it('ends no edit of another tab, though the server time has not moved', () => {
  const { cart, favorites } = startCart({ cart: [card(1), card(2)], favorites: [card(3)] })
  editCard('LOCALCARDS', 0)
  editCard('QRCODECARDS', 0)
  editCard('QRCODECARDS', 1)
  editCard('QRCODECARDS', 0)
  // The favourite took `STAMP`, so the cart cards get `STAMP + 1` and `STAMP + 2`. The second edit
  // of the first card keeps its stamp, which is why the session ends on `STAMP + 1`.
  const stamped = [1, 2].map((number) => card(number, { idEdit: STAMP + number }))
  expect([cart(), favorites()]).toEqual([stamped, [card(3, { idEdit: STAMP })]])
  expect(sessionStorage.getItem('EDIT_MARBO_CARD_ID')).toBe(String(STAMP + 1))
})

it('opens no game when the stamp cannot be stored', async () => {
  const { favorites, events, box } = startCart({ favorites: [card(1)] })
  fillStorage('ZEVOMyCards')
  editCard('LOCALCARDS', 0)
  await settle()

  // Storing comes first in `editCard`, so its failure leaves the session empty and sends no link.
  expect([favorites(), events, sessionStorage.length]).toEqual([[card(1)], [], 0])
  expect(box()).toContain(FAILURE)
})

it('closes the open card, and opens any other', () => {
  const toggleInfo = { indexExpand: 0, open: true }
  const states = [0, 1, 2, 2].map((index) => {
    toggleCard(toggleInfo, index)
    // Gives the open index, or false when closed, so that an open card 0 would not pass for a
    // closed one.
    return toggleInfo.open && toggleInfo.indexExpand
  })
  expect(states).toEqual([false, 1, 2, false])
})

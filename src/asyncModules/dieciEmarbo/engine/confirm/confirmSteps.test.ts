/*
 * Plays slips through emitted game events and checks what the confirm record shows and which
 * purchase requests are sent. A slip is filled, confirmed and then bought or abandoned, in that
 * order, because buying depends on what the confirmation stored.
 */
import { expect, it } from 'vitest'
import { settle } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { confirmSlip, enterGame, fillSlip, setCount, tap } from '../testing'

it.each([
  [1, ['5 minuti: n. 57 del 03/05/2024', 'Legata al Marbo: 04/05/2024']],
  [3, ['5 minuti: dalla n. 57 del 03/05/2024', 'Legata al Marbo: dal 04/05/2024']],
])('words the draws of %s subscriptions, in our order', async (count, lines) => {
  // The same count goes to both draw types: 1 yields the plain wording, 3 adds "dalla" and "dal".
  const { confirm } = await enterGame()
  fillSlip(200, 'FREQUENTE', 'MARBO', 'IMMEDIATA')
  setCount('FREQUENTE', 'Subscriptions', count)
  setCount('MARBO', 'Subscriptions', count)
  await confirmSlip()

  const shown = confirm.card?.giocate.map((play) => `${play.tipoGiocataImp}: ${play.dataImp}`)
  expect(shown).toEqual([...lines, 'Immediata: 03/05/2024'])
  expect(confirm.visible).toBe(true)
})

it('sorts the slots of the numbers, and buys what was confirmed whatever is tapped later', async () => {
  const game = await enterGame()
  fillSlip()
  await confirmSlip()
  expect(game.numbers.selectedNumbers).toEqual([3, 7, 12])

  // These changes come after the confirmation: 90 would join, 3 would leave and the stake would
  // become 500. The request must still carry 3, 7, 12 at 200.
  tap(90, 3)
  emitGame('viewEmit_10emarbo_ChangeAmount', 500)
  emitGame('viewEmit_10emarbo_buyCard')
  await settle()
  expect(game.sent('acquistoGiocata')).toMatchObject([
    { body: { giocata: { numeri: [3, 7, 12], importo: 200 } } },
  ])
})

it('buys nothing once the player has gone back to the options', async () => {
  const game = await enterGame()
  fillSlip()
  await confirmSlip()
  // Going back empties both stored cards, so the later buyCard ends before any request.
  emitGame('viewEmit_10emarbo_backToOption')
  emitGame('viewEmit_10emarbo_buyCard')
  await settle()
  expect([game.confirm.visible, game.sent('acquistoGiocata')]).toEqual([false, []])
})

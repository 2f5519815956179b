/*
 * Enters the game with a chosen post-logon answer, emits events as a screen would, and looks at
 * the records afterwards. The cases follow a MarboPiu type from the server's answer to the slip:
 * how the list is read, which type an entry selects, and where a plain slip's numbers end up.
 */
import { expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { storeConfiguration } from '@/core/configuration/remoteConfiguration'
import { emitGame } from '../gameEvents'
import { enterGame, postLogOn, tap } from '../testing'

const configure = (marboPiuDefaultGame?: string) =>
  storeConfiguration({ configurations: { marboPiuDefaultGame } })

// B stands before A and AMBO before ESTRATTO in the answer, so both must be reordered; B costs 200
// + 100 = 300.
it('lists the types by name, each with its price and its bets in order', async () => {
  const tipiGiocatePromo = {
    B: { numeri: 2, sorti: { AMBO: { importo: 200 }, ESTRATTO: { importo: 100 } } },
    A: { numeri: 3, sorti: { TERNO: { importo: 50 } } },
  }
  const promozioni = [
    { tipoPromozione: 'OTHER' },
    { tipoPromozione: 'MARBO_PIU', tipiGiocatePromo },
  ]
  const { marbopiu } = await enterGame({ postLogon: postLogOn({ promozioni }) })
  const rows = marbopiu.typeGames?.map(({ name, cent, sorti }) => [name, cent, Object.keys(sorti)])
  expect(rows).toEqual([
    ['A', 50, ['TERNO']],
    ['B', 300, ['ESTRATTO', 'AMBO']],
  ])
})

// Six taps exceed each limit. With nothing configured the built-in name applies; a name that is
// not offered gives way to the first type by name, which takes 2.
it.each([
  [undefined, 4],
  ['MARBO_PIU_5_EURO', 5],
  ['MARBO_PIU_9_EURO', 2],
])('with %s configured, a MarboPiu slip takes %i numbers', async (name, count) => {
  configure(name)
  const { numbers } = await enterGame({}, true)
  tap(1, 2, 3, 4, 5, 6)
  expect(numbers.numbersSelected).toBe(count)
})

it.each([
  { isMarboPiu: false, message: undefined },
  { isMarboPiu: true, message: ZEVO_MESSAGES.ERRORE_GENERICO.desc },
])('without types, opens only a plain slip ($isMarboPiu)', async ({ isMarboPiu, message }) => {
  const { state, told } = await enterGame({ postLogon: postLogOn({ promozioni: [] }) }, isMarboPiu)
  expect([state.enabled, told()]).toEqual([!isMarboPiu, message])
})

// The chain ends at the unknown name, before the step that would clear the numbers.
it('leaves the slip alone for a type that is not offered', async () => {
  const { numbers } = await enterGame({}, true)
  const answer = vi.fn()
  tap(8)
  emitGame('viewEmit_marbo_ChangeMarboPiuGame', 'MARBO_PIU_9_EURO', answer)
  expect([numbers.selectedNumbers, answer.mock.calls]).toEqual([[8], []])
})

// Three numbers find a type of that size. One number fits none exactly: it goes to the default
// type, or, if that is not offered, stays with the current one. Six are too many for any type, so
// nothing moves.
it.each([
  { moved: [30, 10, 20], cent: 300, kept: [10, 20, 30] },
  { moved: [7], cent: 400, kept: [7] },
  { moved: [7], configured: 'MARBO_PIU_9_EURO', cent: 200, kept: [7] },
  { moved: [1, 2, 3, 4, 5, 6], cent: 400, kept: [] },
])('moves $moved to the play of $cent cents', async ({ moved, configured, cent, kept }) => {
  configure(configured)
  const { marbopiu, options } = await enterGame({}, true)
  emitGame('viewEmit_convertTomarbopiu', moved)
  expect([marbopiu.currentSelected?.cent, options.selectedNumbers]).toEqual([cent, kept])
})

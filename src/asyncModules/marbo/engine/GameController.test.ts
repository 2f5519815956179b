/*
 * Runs the game's entry and exit against replaced post-logon answers and reads the shared records
 * afterwards. The cases cover what enables the game, what a reset or an exit clears, and when a
 * saved slip is loaded. `enterGame` has already made one entry, so a case that emits the event
 * again tests a second one.
 */
import { expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CUT, ok, REFUSED, settle } from '@/testing/gameNetwork'
import { emitGame } from './gameEvents'
import { buySlip, enterGame, fillSlip, postLogOn } from './testing'

it.each([
  ['is refused', REFUSED, false],
  ['is lost', CUT, false],
  ['names no limits', ok(), false],
  ['offers no type to a MarboPiu visit', postLogOn({ promozioni: [] }), true],
])('stays open but disabled, and answers, when the post-logon %s', async (_, answer, isPiu) => {
  // The first entry gets its usual answer; only the second one meets the answer under test.
  const { state, answers, told } = await enterGame()
  answers.postLogon = answer
  const entered = vi.fn()
  emitGame('viewEmit_marbo_Enter', isPiu, entered)
  await settle()
  expect(state).toMatchObject({ isOpen: true, enabled: false, marbopiuSelected: isPiu })
  // `[[]]` means one call without arguments: the view gets its answer even when the entry fails,
  // but no error with it.
  expect([entered.mock.calls, told()]).toEqual([[[]], 'Servizio non disponibile.'])
})

it('is played without the offers that cannot be read', async () => {
  // Only GOOD has a price for each of its bets. NO_STAKES lacks `sorti`, and in NO_PRICE one
  // priced bet does not make up for TERNO, which has none.
  const tipiGiocatePromo = {
    GOOD: { numeri: 2, sorti: { AMBO: { importo: 200 } } },
    NO_STAKES: { numeri: 3 },
    NO_PRICE: { numeri: 3, sorti: { AMBO: { importo: 200 }, TERNO: {} } },
  }
  const { state, marbopiu, options, told } = await enterGame({
    postLogon: {
      ...postLogOn(),
      promozioni: [null, { tipoPromozione: 'MARBO_PIU', tipiGiocatePromo }],
      parametriGiocoPerTipoGiocataPromozionaleMarbo: [null],
      promozioniSimboliRuota: [null],
    },
  })
  fillSlip()
  expect([state.enabled, options.validToConfirm]).toEqual([true, true])
  expect(marbopiu.typeGames?.map(({ name }) => name)).toEqual(['GOOD'])

  emitGame('viewEmit_marbo_setOro', true)
  // The parameters for Oro could not be read either. The plain slip was valid until Oro was
  // chosen, so only that choice is refused.
  expect([options.validToConfirm, told()]).toEqual([false, 'Servizio non disponibile.'])
})

it('forgets the purchase at the exit, and the slip only at the next entry', async () => {
  const { state, confirm, detail, numbers, options } = await enterGame()
  fillSlip()
  await buySlip()
  emitGame('viewEmit_marbo_Exit')
  expect([state.isOpen, confirm.card, detail.card]).toEqual([false, null, null])
  expect([numbers.numbersSelected, options.totalAmount]).toEqual([3, 200])

  emitGame('viewEmit_marbo_Enter', false)
  // Nothing is awaited after the entry, so these values show that the reset happens at once,
  // before the post-logon answers.
  expect([state.enabled, numbers.numbersSelected, options.totalAmount]).toEqual([false, 0, 0])
})

// The exit is emitted while the second post-logon is still on its way; `settle` then lets that
// answer arrive at a closed game.
it('is not enabled by an answer that comes after the exit', async () => {
  const { state } = await enterGame()
  emitGame('viewEmit_marbo_Enter', false)
  emitGame('viewEmit_marbo_Exit')
  await settle()
  expect(state.enabled).toBe(false)
})

it.each([
  ['marbo', false, [7, 8]],
  ['marboPiu', false, []],
  ['marbo', true, []],
])(
  'loads a saved play of type %s only in its own kind of visit (MarboPiu: %s)',
  async (type, isPiu, chosen) => {
    const key = ZEVO_CONFIGURATIONS.namePlayAgainFavoritesStore
    // The entry must be stored before the game is entered, because the end of the entry looks for
    // it. The slash in `S/1` has to reach the address as `%2F`.
    sessionStorage.setItem(key, JSON.stringify({ type, idCard: 'S/1' }))
    const saved = ok({
      numeri: [7, 8],
      ruote: ['BARI'],
      poste: [{ key: 'AMBO', value: 100 }],
      abbonamenti: 1,
      multiple: 1,
      sistema: 'NESSUNO',
    })
    const { options } = await enterGame({ 'rigiocaSchedinaSalvata/S%2F1.json': saved }, isPiu)
    expect(options.selectedNumbers).toEqual(chosen)
    // Loading the slip does not use up the stored entry.
    expect(sessionStorage.getItem(key)).not.toBeNull()
  },
)

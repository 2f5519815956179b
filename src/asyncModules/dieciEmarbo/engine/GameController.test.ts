/*
 * Tests how the game opens and closes, with the server's answers replaced one at a time. Entry
 * resets the slip and waits for the parameters; only a usable answer, arriving while the game is
 * still open, enables it.
 */
import { expect, it, vi } from 'vitest'
import { ZEVO_STORE } from '@/core/store'
import { CUT, ok, REFUSED, settle } from '@/testing/gameNetwork'
import { startDieciEMarbo } from '.'
import { emitGame } from './gameEvents'
import { confirmSlip, enterGame, fillSlip, postLogOn } from './testing'

it('enters with an empty slip, and is enabled by the parameters, which it never stores', async () => {
  const game = await enterGame()
  // A confirmed slip comes first, so that the entry has something to clear.
  fillSlip()
  await confirmSlip()

  emitGame('viewEmit_10emarbo_Enter')
  expect(game.box.shown?.message?.type).toBe('progress')
  expect(game.state).toMatchObject({ isOpen: true, enabled: false, endPostLogOn: false })
  expect([game.numbers.numbersSeleted, game.options.amount, game.confirm.card]).toEqual([
    0,
    0,
    null,
  ])

  await settle()
  expect(game.box.shown).toBeUndefined()
  expect(game.state).toMatchObject({ enabled: true, endPostLogOn: true })
  expect(game.state.stateGame).toEqual({ dieciEMarbo: 'APERTO' })
  expect(game.options.concorsiMarbo).toEqual([{ codice: '20240504' }])
  expect(game.confirm.moltiplicatoreGong).toBe(65)
  // Parameters are asked for at each entry and must leave no trace in the phone's storage.
  expect(localStorage).toHaveLength(0)
  // Starting again must hand back the same records, since screens hold on to them.
  expect(startDieciEMarbo().options).toBe(game.options)
  expect(ZEVO_STORE.DIECIEMARBO?.options).toBe(game.options)
})

it.each([
  ['a lost answer', CUT],
  ['a refusal', REFUSED],
  ['a word', { ...postLogOn(), messaggio: 'CHIUSO' }],
  ['an answer without limits', ok()],
])('stays disabled after %s, and asks for nothing more', async (_, postLogon) => {
  const game = await enterGame({ postLogon })
  expect(game.state).toMatchObject({ enabled: false, endPostLogOn: true })
  expect(game.told()).toBe('Servizio non disponibile.')
  // The empty text matches any request, so the one counted is the request for the parameters.
  expect(game.sent('')).toHaveLength(1)
})

it('asks for nothing beyond the parameters while the phone is offline', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const game = await enterGame()
  expect([game.state.enabled, game.sent('').length]).toEqual([true, 1])
})

it('is not opened again by answers that come after the player has left', async () => {
  const game = await enterGame()
  fillSlip()
  const confirmed = confirmSlip()
  emitGame('viewEmit_10emarbo_Exit')
  // The confirmation was still under way at the exit, and must end as a failure.
  expect(await confirmed).toBe(false)

  // Here the exit comes before the parameters. They arrive without an error, but `isOpen` is false
  // by then, so the game stays disabled.
  emitGame('viewEmit_10emarbo_Enter')
  emitGame('viewEmit_10emarbo_Exit')
  await settle()
  expect([game.state.enabled, game.confirm.visible]).toEqual([false, false])
})

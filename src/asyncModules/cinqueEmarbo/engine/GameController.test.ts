/*
 * Checks how the game opens, closes and changes its card kind, by emitting events and reading the
 * state afterwards. Entry is tried with many forms of the parameters answer, including none at
 * all. The later tests cover an exit while that answer is still on its way, the cookie check on
 * the web, and the question shown before a change of kind.
 */
import { expect, it, onTestFinished } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isWaiting } from '@/core/waiting'
import { CUT, ok, settle, word } from '@/testing/gameNetwork'
import { emitGame } from './gameEvents'
import { buySlip, enterGame, fillSlip, postLogOn } from './testing'

/**
 * The main block is closed here, so a playable result has to come from one of the system kinds.
 */
const closedMain = { parametriGioco: { sistemaGiocabile: false } }
const onlyKind = (sistemaGiocabile: unknown) => ({
  ...closedMain,
  parametriGiocoSistemiPlurime: [{ nomeSistema: 'SISTEMA_RIDOTTO', sistemaGiocabile, valori: [] }],
})
/**
 * NUOVO carries no playable flag, so the expected true comes from the main block; the null table
 * must not break the entry.
 */
const unknownKind = { parametriGiocoSistemiPlurime: [{ nomeSistema: 'NUOVO', valori: null }] }

// Each row gives the answer, the expected enabled flag and the expected message. Missing kinds
// close the game without a message, while a missing main block, an answer with a word or no answer
// also tells the player.
it.each([
  ['one kind alone is playable', postLogOn(onlyKind(true)), true, undefined],
  ['a flag is only a text', postLogOn(onlyKind('true')), false, undefined],
  ['a kind is unknown, and has no table', postLogOn(unknownKind), true, undefined],
  ['the kinds are missing', postLogOn({ parametriGiocoSistemiPlurime: null }), false, undefined],
  ['the main block is missing', ok(), false, 'Servizio non disponibile.'],
  ['the answer has a word', word('IGNOTA', closedMain), false, 'Servizio non disponibile.'],
  ['no answer comes', CUT, false, 'Servizio non disponibile.'],
])('ends the entry when %s', async (_, postLogon, enabled, text) => {
  const { state, told } = await enterGame({ postLogon })
  expect([state.enabled, told(), isWaiting()]).toEqual([enabled, text, false])
})

it('forgets the visit on exit, and stays closed when the parameters come after it', async () => {
  const { state, options, confirm, detail } = await enterGame()
  fillSlip()
  await buySlip()
  emitGame('viewEmit_5emarbo_Exit')
  expect([options.totalAmount, confirm.card, detail.visible]).toEqual([0, null, false])

  emitGame('viewEmit_5emarbo_Enter', 'SISTEMA_INTEGRALE')
  // Until the parameters arrive, enabled is null, which means neither playable nor closed.
  expect(state).toMatchObject({ currentCard: 'SISTEMA_INTEGRALE', isOpen: true, enabled: null })
  // This exit comes before the answer. When the answer lands, isOpen is already false and enabled
  // must stay null.
  emitGame('viewEmit_5emarbo_Exit')
  await settle()
  expect(state).toMatchObject({ isOpen: false, enabled: null })
})

it('does not start on the web without its cookie', async () => {
  const { channel } = ZEVO_CONFIGURATIONS
  ZEVO_CONFIGURATIONS.channel = 'WEB'
  // The configuration object is shared between tests, so the channel is put back even when an
  // expectation fails.
  onTestFinished(() => void (ZEVO_CONFIGURATIONS.channel = channel))
  const { state, sent, told } = await enterGame()
  expect([state.isOpen, state.enabled, sent('postLogon')]).toEqual([false, null, []])
  expect(told()).toContain('cookie')
})

it('asks before another kind empties the slip', async () => {
  const { state, options, box } = await enterGame()
  fillSlip()
  // PLURIMA is already the current kind, so there is nothing to ask.
  emitGame('viewEmit_5emarbo_Change_Card', 'PLURIMA')
  expect(box.shown).toBeUndefined()

  emitGame('viewEmit_5emarbo_Change_Card', 'SISTEMA_INTEGRALE')
  expect(box.shown?.buttons).toEqual([
    { properties: 'ANNULLA', action: 'CLOSE-ALERT' },
    { properties: 'CONTINUA', action: 'client:viewEmit:Change_Card' },
  ])
  // The question alone changes nothing: kind and amount are still those of the filled slip.
  expect([state.currentCard, options.totalAmount]).toEqual(['PLURIMA', 100])

  emitGame('viewEmit_5emarbo_Change_Card_Confirm', 'SISTEMA_INTEGRALE')
  expect([state.currentCard, options.totalAmount]).toEqual(['SISTEMA_INTEGRALE', 0])
})

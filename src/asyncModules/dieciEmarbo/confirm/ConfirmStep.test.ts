import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { REFUSED, settle, word } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { GAME_EVENTS } from '../engine/gameEvents'
import { openConfirm } from '../summary/testing'

it('lifts the cover, and tracks the options that the slip leaves out', async () => {
  const pages = hear('TRACKING')
  const { game } = await openConfirm()
  expect(game.visible).toBe(true)
  // This answer names no EXTRA amount, which counts as played.
  expect(pages).toContainEqual([
    'DIECI_E_MARBO:S3_RIEPILOGO',
    {
      $OPZIONIGIOCATA: 'oro - vudeva riv - gong',
      $OPZIONI_GIOCATA_ADOBE: 'oro | vudeva riv | gong',
    },
  ])
})

it('hands over to the cart only what has been pre-validated once more', async () => {
  const { answers } = await openConfirm()
  const cards = hear('SAVE_QRCODE_CARD')
  const { preconvalida } = answers
  answers.preconvalida = REFUSED
  await press('PUNTO VENDITA')
  expect(cards).toEqual([])

  answers.preconvalida = preconvalida
  await press('PUNTO VENDITA')
  expect(cards).toEqual([[expect.stringContaining('"numeri":[3,7,12]')]])
  expect(String(cards)).not.toMatch(/salva|proposta/)
})

it('lets the heart and its tracking follow what is stored', async () => {
  const { favorites } = await openConfirm()
  const tracked = hear('TRACKING-ADOBE-EVENT-INTERACTION')
  const toggle = (card: string) => favorites.pop() ?? favorites.push(card)
  BUS.on('SAVE_FAVORITE_CARD', toggle)
  await press('Aggiungi alle preferite', 'Aggiunta alle preferite')
  BUS.off('SAVE_FAVORITE_CARD', toggle)
  expect(tracked.map(([, fields]) => fields)).toMatchObject([
    { step: 'step3- riepilogo giocata', action: 'aggiungi preferite' },
    { action: 'rimuovi preferite' },
  ])
})

it.each([
  ['viewEmit_10emarbo_buyNextCombination', 'dieciEmarbo-options-prevalidation_0', false],
  ['viewEmit_10emarbo_closePreconvalida', 'dieciEmarbo-options', undefined],
] as const)('answers %s after a draw that has passed', async (event, step, isDisabled) => {
  const { game } = await openConfirm({ 'statoSchedina/T1': word('RACCOLTA_FREQUENTE_TRASCORSA') })
  await press('ONLINE')
  expect(button('ONLINE')?.element.disabled).toBe(true)

  BUS.emit(GAME_EVENTS[event])
  await settle(1)
  expect([game.currentStateView, button('ONLINE')?.element.disabled]).toEqual([step, isDisabled])
})

/*
 * Drives the confirm step inside the whole game, from arrival to its ways out. The tests open a
 * confirmed slip, swap single server answers and then press buttons or send bus events, checking
 * what reaches the bus, the page and the game's current view. The second half starts from a
 * purchase that was stopped because its draw had passed.
 */
import { describe, expect, it } from 'vitest'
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
  // With the repeated pre-validation refused, the press must leave the cart empty. Putting the
  // good answer back shows that the same button then works.
  answers.preconvalida = REFUSED
  await press('PUNTO VENDITA')
  expect(cards).toEqual([])

  answers.preconvalida = preconvalida
  await press('PUNTO VENDITA')
  expect(cards).toEqual([[expect.stringContaining('"numeri":[3,7,12]')]])
  // The cart gets the bare slip, without the request's wrapping or its wish to be saved.
  expect(String(cards)).not.toMatch(/salva|proposta/)
})

it('lets the heart and its tracking follow what is stored', async () => {
  const { favorites } = await openConfirm()
  const tracked = hear('TRACKING-ADOBE-EVENT-INTERACTION')
  // Stands in for the store of favourites: it takes out the slip that is there, or puts this one
  // in when there is none. The two presses therefore add and then remove.
  const toggle = (card: string) => favorites.pop() ?? favorites.push(card)
  BUS.on('SAVE_FAVORITE_CARD', toggle)
  await press('Aggiungi alle preferite', 'Aggiunta alle preferite')
  BUS.off('SAVE_FAVORITE_CARD', toggle)
  expect(tracked.map(([, fields]) => fields)).toMatchObject([
    { step: 'step3- riepilogo giocata', action: 'aggiungi preferite' },
    { action: 'rimuovi preferite' },
  ])
})

describe('after a draw that has passed', () => {
  // The purchase is answered with a passed draw, which must disable ONLINE before the player's
  // choice is sent.
  async function meetPassedDraw() {
    const passed = word('RACCOLTA_FREQUENTE_TRASCORSA')
    const screen = await openConfirm({ 'statoSchedina/T1': passed })
    await press('ONLINE')
    expect(button('ONLINE')?.element.disabled).toBe(true)
    const notice = () => document.querySelector('.notice')?.textContent
    return { ...screen, notice }
  }

  async function choose(event: 'buyNextCombination' | 'closePreconvalida') {
    BUS.emit(GAME_EVENTS[`viewEmit_10emarbo_${event}`])
    await settle(1)
  }

  it('says that ONLINE buys the slip for the next one, as long as that is true', async () => {
    const { inputs, notice } = await meetPassedDraw()
    await choose('buyNextCombination')
    expect(notice()).toContain('Ora vale per 5 minuti n. 57 del 03/05/2024: premi ONLINE')
    // The notice also takes the focus, so that a screen reader meets it.
    expect(document.activeElement?.textContent).toBe(notice())

    // The state of the slip still answers that the draw has passed, so this purchase stops too and
    // the notice must go.
    await press('ONLINE')
    expect(notice()).toBeUndefined()
    await choose('buyNextCombination')
    expect(notice()).toBeDefined()
    // The slip now stands for draw 57. When the countdown for 57 reaches zero, the promise of a
    // next draw is no longer true.
    Object.assign(inputs.countDownModel, { progressivoGiornaliero: 57, timeSecondCountDown: 0 })
    await settle()
    expect(notice()).toBeUndefined()
  })

  it.each([
    ['the player declines', 'closePreconvalida'],
    ['the slip is refused for the next one', 'buyNextCombination'],
  ] as const)('goes back to the options when %s', async (_case, event) => {
    // The refusal is set only after the slip has been confirmed, so it can strike no earlier than
    // the move to the next draw.
    const { game, answers } = await meetPassedDraw()
    answers.preconvalida = REFUSED
    await choose(event)
    expect(game.currentStateView).toBe('dieciEmarbo-options')
  })
})

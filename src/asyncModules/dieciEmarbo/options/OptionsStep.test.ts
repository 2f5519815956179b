/*
 * Runs the options step with its engine and presses its buttons by name, checking the record, the
 * texts on screen, the keypad requests and the tracked actions against each other. `openOptions`
 * prepares the screen, and limits for the draws are passed in through `postLogOn`. Amounts are in
 * cents inside the engine and in euro on the buttons and in the tracking. Some tests speak to the
 * engine directly by `emitGame`, to bring about states that the buttons alone would not.
 */
import { describe, expect, it, vi } from 'vitest'
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { BUS } from '@/core/events/viewBus'
import { button, hear, press } from '@/testing/gameScreens'
import { settle } from '@/testing/gameNetwork'
import { emitGame } from '../engine/gameEvents'
import { postLogOn } from '../engine/testing'
import { openOptions } from './testing'

const EXTRA_PANEL = 'Ulteriori 15 numeri'
const GONG_PANEL = 'una nuova estrazione per te'
const COUNTS = 'Aggiungi abbonamenti e multiple'

describe('CONFERMA', () => {
  it('asks for what is missing, then names a broken limit, and sends only a valid play', async () => {
    const { sent, told, box, confirm, text } = await openOptions()
    const toasts = hear('TOAST-MESSAGE')
    expect(text()).not.toContain('Scegli le estrazioni')

    // The first CONFERMA lacks the amount. With 2 € set, the second one lacks the draw, so the two
    // toasts also fix the order of the checks.
    await press('CONFERMA', '2 €', 'CONFERMA')
    expect(toasts).toEqual([['SELECT_AMOUNT'], ['SELECT_GAME']])
    expect(document.querySelector('.shake')?.textContent).toContain('Giovedì 11/06')
    await settle(2000)
    expect(document.querySelector('.shake')).toBeNull()

    await press('5 Minuti')
    // 1050 cents is no quick amount, so it appears as 10,5 € on the button for other amounts. It
    // breaks the limit, and nothing may be sent.
    emitGame('viewEmit_10emarbo_ChangeAmount', 1050)
    box.shown = undefined
    await press('CONFERMA')
    expect(told()).toContain('puoi giocare un massimo di')
    expect(button('Altro importo')?.text()).toBe('10,5 €')
    expect(sent('preconvalida')).toHaveLength(0)

    await press('1,5 €', 'CONFERMA')
    expect(sent('preconvalida')).toMatchObject([{ body: { giocata: { importo: 150 } } }])
    expect(confirm.visible).toBe(true)
  })
})

describe('the options', () => {
  it('switches Zevoro Rez and Vudeva Riv, and notes them for the tracking of the purchase', async () => {
    const { game, actions } = await openOptions()
    // One press marks both options and the next one clears both, so the two are tied together in
    // either direction.
    await press('Vudeva Riv')
    expect(game.customTrackingPorperty).toMatchObject({ NS: 'schedina', DO: 'schedina' })
    await press('Zevoro Rez')
    expect(game.customTrackingPorperty).toMatchObject({ NS: 'no', DO: 'no' })
    expect(actions()).toEqual([
      'opzioni gioco:selezione:vudeva riv',
      'opzioni gioco:deselezione:oro',
    ])
  })

  // Each way must leave the same state behind. The tracked amount differs: with an amount of 0 the
  // stake of EXTRA is already gone when its end is reported.
  it.each([
    { way: 'its tab', euro: 2.5, remove: () => press('EXTRA') },
    { way: 'its bin', euro: 2.5, remove: () => press('Togli EXTRA') },
    {
      way: 'an amount of 0',
      euro: 0,
      remove: () => emitGame('viewEmit_10emarbo_ChangeAmountOvertime', 0),
    },
  ])('starts EXTRA at the amount of the play, and ends it by $way', async ({ euro, remove }) => {
    const { options, actions, text } = await openOptions()
    const requests = hear('OPEN-INPUTS-10EMARBO')
    // EXTRA takes over the 2,5 € of the play, so the keypad opens at 250 cents.
    await press('2,5 €', 'EXTRA', 'Modifica l’importo EXTRA')
    expect(requests).toEqual([[{ type: 'amountExtra', value: 250, maxAmountPermit: 250 }]])

    await remove()
    await settle()
    expect(options).toMatchObject({ overtimeSelected: false, amountOvertime: 0 })
    expect(text()).not.toContain(EXTRA_PANEL)
    expect(actions()).toEqual([
      'importo:2.5 €',
      'opzioni gioco:selezione:extra:2.5 €',
      `opzioni gioco:cancella:extra:${euro} €`,
    ])
  })

  it('announces what every chosen draw takes, and starts EXTRA no higher', async () => {
    // The limits go by how many numbers are played, here 3: up to 800 cents alone, but 250
    // together with EXTRA.
    const limits = {
      IMMEDIATA: {
        massimoImportoPostaPerNumeroPronostici: [{ key: 3, value: 800 }],
        massimoImportoPostaPerNumeroPronosticiConOvertime: [{ key: 3, value: 250 }],
      },
    }
    const { options, told } = await openOptions({ postLogon: postLogOn(limits) })
    const requests = hear('OPEN-INPUTS-10EMARBO')
    emitGame('viewEmit_10emarbo_ChangeAmount', 700)
    await settle()
    // The play stays at 700, within 800, while EXTRA starts at min(700, 250) = 250 and no message
    // is shown.
    await press('Immediata', '5 Minuti', 'Altro importo', 'EXTRA')
    expect([options.amountOvertime, told()]).toEqual([250, undefined])

    // With no draw chosen any more there is no limit to announce, and the second request carries
    // 0.
    emitGame('viewEmit_10emarbo_ResetAll')
    await press('Altro importo')
    expect(requests).toMatchObject([[{ maxAmountPermit: 800 }], [{ maxAmountPermit: 0 }]])
  })

  it('names no potential win that it does not know', async () => {
    const { text } = await openOptions()
    await press('2 €', '5 Minuti')
    expect(text()).toContain('Importo totale 2 €')
    expect(text()).not.toContain('Vincita')
  })

  it('leaves EXTRA off when the slip is cleared under its open panel', async () => {
    const { options, actions, text } = await openOptions()
    await press('EXTRA')
    emitGame('viewEmit_10emarbo_ResetAll')
    await settle()
    expect(options.overtimeSelected).toBe(false)
    expect(text()).not.toContain(EXTRA_PANEL)
    // Clearing the slip is not the player removing EXTRA, so no cancellation is tracked. Without a
    // stake, EXTRA had started at 1 €.
    expect(actions()).toEqual(['opzioni gioco:selezione:extra:1 €'])
  })

  it('ends EXTRA with the stake, also under the panel of GONG', async () => {
    const { options } = await openOptions()
    // The panel of GONG now stands in front, so EXTRA has to end without its own panel being on
    // screen.
    await press('2 €', 'EXTRA', 'GONG', 'Chiudi')
    emitGame('viewEmit_10emarbo_ChangeAmount', 0)
    await settle()
    await press('2 €', '5 Minuti')
    expect(options).toMatchObject({ overtimeSelected: false, allDataConfirmed: true })
  })

  it('takes a GONG number from its sheet, changes it and removes it', async () => {
    const { options, told, actions, text } = await openOptions()
    // The second press on 31 takes the choice back, and confirming without a number is refused.
    await press('GONG', '31', '31', 'CONFERMA')
    expect(told()).toBe('Seleziona un numero per confermare')

    // 44 is chosen but the sheet is closed without confirming, so 31 stays, and the reopened sheet
    // shows it as pressed.
    await press('31', 'CONFERMA', 'Modifica il numero GONG', '44', 'Chiudi')
    expect(options.gongNumber).toBe(31)
    await press('Modifica il numero GONG')
    expect(button('31')?.attributes('aria-pressed')).toBe('true')

    // After a look at EXTRA, the first press on GONG only brings its panel back. The next one, on
    // the tab already open, removes the number.
    await press('90', 'CONFERMA', 'EXTRA', 'GONG')
    expect(options.gongNumber).toBe(90)
    await press('GONG')
    expect(options.gongNumber).toBeNull()
    expect(text()).not.toContain(GONG_PANEL)
    expect(actions().filter((action) => action?.includes('gong'))).toEqual([
      'opzioni gioco:selezione:gong:31',
      'opzioni gioco:modifica:gong:90',
      'opzioni gioco:cancella:gong:90',
    ])
  })

  it.each(['1 €', 'Altro importo', 'Zevoro Rez', 'Immediata', COUNTS])(
    'closes a GONG panel without a number at "%s"',
    async (name) => {
      const { text } = await openOptions()
      // These presses leave the panel open with no number chosen, which the next check makes sure
      // of before the real press.
      await press('2 €', '5 Minuti', 'GONG', 'Chiudi', 'GONG')
      expect(button('Scegli il numero GONG')).toBeDefined()
      await press(name)
      expect(text()).not.toContain(GONG_PANEL)
    },
  )

  it('frees the back button when the game goes away under the GONG sheet', async () => {
    await openOptions()
    const told = hear('POPUP-VISIBLE')
    await press('GONG')
    // The sheet vanishes with the game, so it must announce its closing itself. Coming back may
    // not announce anything more.
    showLayer(LAYERS.MAIN)
    await settle()
    showLayer(LAYERS.STACK)
    await settle()
    expect(told).toEqual([[true], [false]])
  })
})

describe('the draws', () => {
  it('offers the counts that the limits allow, and follows the keypad', async () => {
    // A largest count of 1 leaves nothing to choose, so subscriptions are not offered for this
    // draw.
    const limits = { FREQUENTE: { massimoNumeroAbbonamenti: 1 }, MARBO: { giocoAbilitato: false } }
    const { game, actions, text } = await openOptions({ postLogon: postLogOn(limits) })
    const requests = hear('OPEN-INPUTS-10EMARBO')
    const removeTips = vi.spyOn(game.TutorialToolTip, 'remove')
    await press('2 €')
    expect(button(COUNTS)).toBeUndefined()
    expect(button('Legata al Marbo')?.element.disabled).toBe(true)

    await press('5 Minuti', COUNTS)
    expect(button('+ Abbonamenti')).toBeUndefined()
    expect(document.activeElement).toBe(button('+ Multiple')?.element)
    expect(removeTips.mock.lastCall?.[1]).toEqual(['TT5'])

    await press('+ Multiple')
    // `typeCallBack` comes back in the answer and tells which count the value is for.
    const kind = { type: 'list', typeCallBack: 'frequentMultipleSelected' } as const
    expect(requests).toEqual([[{ ...kind, text: 'multiple', value: 1, maxValue: 5 }]])
    BUS.emit('OPEN-INPUTS-10EMARBO-RESPONSE', { ...kind, value: 3 })
    // The second press takes the immediate draw off again. The total therefore covers one draw
    // with 3 multiples: 3 × 2 € = 6 €.
    await press('Immediata', 'Immediata')
    expect(text()).toContain('3 Multiple')
    expect(text()).toContain('Importo totale 6 €')
    expect(actions().slice(1)).toEqual([
      'estrazioni:5 minuti',
      'multiple:3 giocate',
      'estrazioni:immediata',
    ])
  })

  it('leads to the special prizes of the Varur Ezaz step by step, and invites only once', async () => {
    const { inputs, text } = await openOptions()
    // All the matches are collected, so a list of one also proves that no two hints stand
    // together.
    const hints = () => text().match(/Scegliendo la 5|almeno 2€|potrebbe avere/g) ?? []
    await press('1 €')
    expect(hints()).toEqual([])

    inputs.countDownModel.happyHour = true
    await settle()
    expect(hints()).toEqual(['Scegliendo la 5'])
    await press('5 Minuti')
    expect(hints()).toEqual(['almeno 2€'])
    await press('Zevoro Rez')
    expect(hints()).toEqual(['potrebbe avere'])
    // Taking the draw off does not lead back to the first hint, as the invitation has been given
    // already.
    await press('5 Minuti')
    expect(hints()).toEqual([])
  })
})

/*
 * Plays whole slips through the game's events and reads the outcome from the options record, the
 * messages told and the requests sent; one case calls _updateTotalAmount_ directly. Each test
 * enters a game, fills a slip, presses options and then compares totals or answers. Amounts are in
 * cents. A plain fillSlip() gives the numbers 7, 3 and 12 and a stake of 200 on one draw, so the
 * expected sums can be worked out by hand.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import type { PreValidationRequest } from '@/services/games/dieciEmarbo/giocata'
import { expectConsole } from '@/testing/expectConsole'
import { emitGame } from '../gameEvents'
import { confirmSlip, enterGame, fillSlip, postLogOn, setCount, tap, toggleDraws } from '../testing'
import { newOptionsRecord } from './optionsRecord'
import { _updateTotalAmount_ } from './slipTotals'

const stake = (cents: number) => emitGame('viewEmit_10emarbo_ChangeAmount', cents)
const zevoro = () => emitGame('viewEmit_10emarbo_ChangeSpecialNumber')
const vudeva = () => emitGame('viewEmit_10emarbo_ChangeSecondSpecialNumber')
const gong = () => emitGame('viewEmit_10emarbo_setNumberGong', 40)
/**
 * The first event is a toggle that starts EXTRA at its minimum, the second replaces that amount.
 * Calling this twice on one slip would switch EXTRA off before setting the amount.
 */
function extra(cents: number) {
  emitGame('viewEmit_10emarbo_ChangeOvertimeSelected')
  emitGame('viewEmit_10emarbo_ChangeAmountOvertime', cents)
}

describe('the price', () => {
  // The last column is the price of one draw. With every option it is 200 for the stake, 400 for
  // Vudeva Riv, 200 for GONG and 150 for EXTRA, so 950.
  it.each([
    ['no option', [], 200],
    ['Zevoro Rez', [zevoro], 400],
    ['Vudeva Riv', [vudeva], 600],
    ['Vudeva Riv taken back, which leaves Zevoro Rez', [vudeva, vudeva], 400],
    ['Zevoro Rez pressed over Vudeva Riv, which ends both', [vudeva, zevoro], 200],
    ['every option', [vudeva, gong, () => extra(150)], 950],
    ['a GONG number removed', [gong, () => emitGame('viewEmit_10emarbo_setNumberGong', null)], 200],
  ])('of six draws with %s', async (_, presses, drawCents) => {
    const { options } = await enterGame()
    fillSlip(200, 'FREQUENTE', 'MARBO', 'IMMEDIATA')
    // Three subscriptions, two multiples and one plain draw make the six draws of the title.
    setCount('FREQUENTE', 'Subscriptions', 3)
    setCount('MARBO', 'Multiples', 2)
    for (const press of presses) press()
    // The base total leaves the options out, so it stays at 6 × 200 = 1200 in each row, while the
    // full total follows the row's price.
    expect(options).toMatchObject({
      totalAmount: 6 * drawCents,
      totalBaseAmount: 1200,
      totalBaseAmountFrequentPlusOptions: drawCents,
      allDataConfirmed: true,
    })
  })

  it('ends with the first draw type that fails', async () => {
    // MARBO asks for at least 300, so a stake of 200 fails there. FREQUENTE and the failing MARBO
    // are both counted, 200 + 200, and IMMEDIATA is never reached.
    const game = await enterGame({ postLogon: postLogOn({ MARBO: { minimoImportoPosta: 300 } }) })
    fillSlip(200, 'FREQUENTE', 'MARBO', 'IMMEDIATA')
    expect(game.options).toMatchObject({ totalAmount: 400, allDataConfirmed: false })
  })

  it('is known without the limits, but cannot be confirmed', () => {
    // The new record has no limits yet. The check then lets the stake pass, but the missing limits
    // keep allDataConfirmed false.
    const options = { ...newOptionsRecord(), amount: 1, marbo: true }
    _updateTotalAmount_(options, [1])
    expect(options).toMatchObject({ totalAmount: 1, allDataConfirmed: false })
  })

  it('follows the euros and the cents alone', async () => {
    const { options } = await enterGame()
    fillSlip(250)
    // The text is cut down to 4 whole euros and its .99 is dropped. The 50 cents of the earlier
    // 250 remain, which gives 450.
    emitGame('viewEmit_10emarbo_ChangeEuro', '€ 4.99')
    expect(options.totalAmount).toBe(450)
    emitGame('viewEmit_10emarbo_ChangeCent', 0)
    expect(options.totalAmount).toBe(400)
  })
})

it('allows subscriptions or multiples, never both, and none beyond the limits', async () => {
  const { options } = await enterGame()
  const counts = () => [options.marboSubscriptionSelected, options.marboMultipleSelected]
  setCount('MARBO', 'Subscriptions', 9)
  // 6 is over the limit for multiples, 0 is under one and NaN fails every comparison. None of them
  // may reset the nine subscriptions.
  for (const value of [6, 0, NaN]) setCount('MARBO', 'Multiples', value)
  expect(counts()).toEqual([9, 1])
  // An accepted count above one puts the other kind back to 1.
  setCount('MARBO', 'Multiples', 5)
  expect(counts()).toEqual([1, 5])
})

describe('the checks', () => {
  // Each stake goes just past one limit while meeting the checks that come before it, so the text
  // told belongs to the limit in the title. The presses pick which table of maximums applies.
  it.each([
    ['the resolution', [], 30, 'un multiplo di 50 centesimi'],
    ['the minimum', [], 50, 'soglia minima di 1€'],
    ['the maximum', [], 1050, 'Con 3 numeri puoi giocare un massimo di 10€'],
    ['that of one number', [() => tap(7, 3)], 950, 'Con 1 numero puoi giocare un massimo di 9€'],
    ['that of an unlisted count', [() => tap(7)], 20_050, 'un massimo di 200€'],
    ['that with GONG', [gong], 750, 'un massimo di 7€'],
    ['that with Zevoro Rez, GONG or not', [gong, zevoro], 850, 'un massimo di 8€'],
    ['that with Vudeva Riv', [vudeva], 650, 'un massimo di 6€'],
    ['the EXTRA minimum', [() => extra(50)], 200, 'EXTRA è inferiore alla soglia minima di 1€'],
    ['the EXTRA maximum', [() => stake(600), () => extra(550)], 600, 'massimo di 5€  sull’opzione'],
  ])('tell of %s', async (_, presses, cents, text) => {
    const game = await enterGame()
    fillSlip()
    for (const press of presses) press()
    const answer = vi.fn()
    emitGame('viewEmit_10emarbo_ChangeAmount', cents, answer)
    expect(game.told()).toContain(text)
    // The event answers with the result of the check, and the same result blocks the confirmation.
    expect([answer.mock.calls, game.options.allDataConfirmed]).toEqual([[[false]], false])
  })

  it('leave nothing behind when the refused stake is taken back', async () => {
    await enterGame()
    fillSlip(1050)
    const answer = vi.fn()
    // Without a stake there is nothing to check, so the earlier failure at 1050 must not linger in
    // the answer.
    emitGame('viewEmit_10emarbo_ChangeAmount', 0, answer)
    expect(answer).toHaveBeenCalledExactlyOnceWith(true)
  })

  it('name the draw type that has no EXTRA, and skip a resolution of nothing', async () => {
    // A resolution of 0 has to be skipped, since 123 % 0 is NaN, which differs from 0 and would
    // refuse every stake.
    const IMMEDIATA = { overtimeAbilitato: false, risoluzioneImportoPosta: 0 }
    const game = await enterGame({ postLogon: postLogOn({ IMMEDIATA }) })
    fillSlip(123, 'IMMEDIATA')
    expect(game.options.allDataConfirmed).toBe(true)
    extra(100)
    expect(game.told()).toBe("L'opzione EXTRA su 10eMarbo Immediata non è disponibile.")
  })

  it('block EXTRA without an amount, and say nothing', async () => {
    const game = await enterGame()
    fillSlip()
    // EXTRA is on but its amount is 0: the slip is incomplete rather than wrong, so it is blocked
    // without a message.
    extra(0)
    expect([game.options.allDataConfirmed, game.told()]).toEqual([false, undefined])
  })
})

it('leaves Zevoro Rez behind Vudeva Riv only where it is offered', async () => {
  const { options } = await enterGame({
    postLogon: { ...postLogOn(), numeroSpecialeAbilitato: false },
  })
  fillSlip()
  vudeva()
  // Vudeva Riv switches Zevoro Rez on even where that isn't offered alone. Taking it back must
  // then clear both, or the price would stay at 400.
  expect(options.totalAmount).toBe(600)
  vudeva()
  expect(options).toMatchObject({ specialNumber: false, totalAmount: 200 })
})

describe('EXTRA above the base stake', () => {
  it('is refused, and changes nothing', async () => {
    const game = await enterGame()
    fillSlip(200)
    extra(100)
    const answer = vi.fn()
    emitGame('viewEmit_10emarbo_ChangeAmountOvertime', 300, answer)
    // The refusal comes before any recompute, so the earlier EXTRA of 100 and the total of 300
    // stand.
    expect([answer.mock.calls, game.box.shown?.message?.cod]).toEqual([[[false]], 409])
    expect(game.options).toMatchObject({
      amountOvertime: 100,
      totalAmount: 300,
      allDataConfirmed: true,
    })
  })

  it.each([
    [['FREQUENTE'], 200],
    [['MARBO'], 200],
    [['FREQUENTE', 'MARBO', 'IMMEDIATA'], 600],
  ] as const)(
    'is lowered with the stake of %j, which can be played at once',
    async (types, total) => {
      const game = await enterGame()
      fillSlip(200, ...types)
      extra(200)
      const answer = vi.fn()
      // Halving the stake to 100 lowers EXTRA to 100 too, so each draw costs 200. The first draw
      // type must already be priced with the lowered EXTRA, or the totals would be 100 too high.
      emitGame('viewEmit_10emarbo_ChangeAmount', 100, answer)
      expect([answer.mock.calls, game.box.shown?.message?.cod]).toEqual([[[true]], 410])
      expect(game.options).toMatchObject({
        amountOvertime: 100,
        totalAmount: total,
        allDataConfirmed: true,
      })
    },
  )

  it('is lowered with the stake while there is nothing to check', async () => {
    const game = await enterGame()
    // No numbers or draw types are chosen yet, so no check runs and the stake change itself has to
    // lower EXTRA.
    stake(300)
    extra(300)
    stake(100)
    expect([game.options.amountOvertime, game.box.shown?.message?.cod]).toEqual([100, 410])
    // No number is chosen, so the general EXTRA maximum of the five-minute draw applies. Three
    // numbers bring in its table, which says 500.
    expect(game.options.massimoImportoOvertime).toBe(3000)
    tap(1, 2, 3)
    expect(game.options.massimoImportoOvertime).toBe(500)
  })
})

it('draws a GONG number up to 90, and only while a draw type offers it', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.999)
  const off = { gongAbilitato: false }
  // One draw type that still offers GONG is enough to keep it on. In the second game none does,
  // and the number is ignored.
  const { options } = await enterGame({ postLogon: postLogOn({ FREQUENTE: off, MARBO: off }) })
  emitGame('viewEmit_10emarbo_randomNumberGong')
  expect(options.gongNumber).toBe(90)

  await enterGame({ postLogon: postLogOn({ FREQUENTE: off, MARBO: off, IMMEDIATA: off }) })
  gong()
  expect(options.gongNumber).toBeNull()
})

it("shows the calculator's wins, and none when it refuses, fails or is missing", async () => {
  const win = { esito: 'OK', min: 1, max: 2, maxOvertime: 3, maxGong: 4 }
  const calcola = vi.fn().mockReturnValue(win)
  vi.stubGlobal('calcoloMinMax10eMarbo', { calcola })
  // Registered before any assertion, so the global is cleared even if the test fails halfway.
  onTestFinished(() => void vi.stubGlobal('calcoloMinMax10eMarbo', undefined))
  const { options } = await enterGame()
  function winsNow() {
    emitGame('viewEmit_10emarbo_UpdateTotalAmount')
    const { winMin, winMax, maxOvertime, maxGong } = options
    // Joins the four wins into one text, with a dash for an unknown maximum: "1234" is a full
    // answer and "0-00" is none.
    return [winMin, winMax ?? '-', maxOvertime, maxGong].join('')
  }
  fillSlip(200, 'IMMEDIATA')
  setCount('IMMEDIATA', 'Subscriptions', 3)
  vudeva()
  expect(winsNow()).toBe('1234')
  // The calculator gets the base total, 200 × 3 draws = 600, although Vudeva Riv triples what the
  // player pays.
  expect(calcola.mock.lastCall?.[0]).toMatchObject({
    importoTotale: 600,
    estrazioneImmediataAbbonamenti: 3,
    numeroSpecialeSelezionato: true,
    moltiplicatoreGong: 65,
  })

  expectConsole('error', /calculator refuses/)
  // The two one-time answers are used up first, a refusal and then an exception. The third call
  // gets the normal win again, so a failure leaves no trace.
  calcola.mockReturnValueOnce({ ...win, esito: 'KO' }).mockImplementationOnce(() => {
    throw new Error('broken')
  })
  expect([winsNow(), winsNow(), winsNow()]).toEqual(['0-00', '0-00', '1234'])
  vi.stubGlobal('calcoloMinMax10eMarbo', undefined)
  // The wins are only information: a slip can be confirmed without them.
  expect([winsNow(), options.allDataConfirmed]).toEqual(['0-00', true])
})

describe('the request', () => {
  it('keeps the order of its members, on which the text of a saved card depends', async () => {
    const game = await enterGame()
    fillSlip(200, 'IMMEDIATA')
    setCount('IMMEDIATA', 'Subscriptions', 3)
    for (const press of [vudeva, gong, () => extra(150)]) press()
    await confirmSlip({ propostaGiocata: null })

    const block = (selezionata: boolean, numeroAbbonamenti = 1, cents = [0, 0]) => ({
      selezionata,
      numeroMultiple: 1,
      numeroAbbonamenti,
      importoOvertime: cents[0],
      importoGong: cents[1],
    })
    // EXTRA and GONG amounts appear only in the chosen draw type, and GONG costs the stake of 200
    // again.
    const IMMEDIATA = block(true, 3, [150, 200])
    const giocata = {
      numeri: [7, 3, 12],
      importo: 200,
      estrazioni: { FREQUENTE: block(false), MARBO: block(false), IMMEDIATA },
      salva: false,
      numeroSpeciale: false,
      doppioOro: true,
      numeroGong: 40,
      proposta: null,
    }
    const paginazione = { index: 0, group: 3, records: 0 }
    // Compared as text, since toEqual would accept the members in any order.
    expect(JSON.stringify(game.sent('preconvalida')[0]?.body)).toBe(
      JSON.stringify({ giocata, paginazione, checkToken: false }),
    )
  })

  it('leaves out Zevoro Rez where it is not offered', async () => {
    const game = await enterGame({ postLogon: { ...postLogOn(), numeroSpecialeAbilitato: false } })
    fillSlip()
    await confirmSlip()
    expect(game.confirm.lastCard?.giocata).not.toHaveProperty('numeroSpeciale')
  })

  it('marks a proposal as changed by the player, not by the sorting of its numbers', async () => {
    const game = await enterGame()
    const newSlip = () => {
      emitGame('viewEmit_10emarbo_ResetAll')
      fillSlip(300)
    }
    const toggleMarbo = () => toggleDraws('MARBO')
    // Unchanged slips keep Y, adding MARBO gives M and removing it gives Y again. After a reset,
    // the new slip at 300 counts as a fresh proposal and not as a change.
    for (const change of [() => fillSlip(), () => {}, toggleMarbo, toggleMarbo, newSlip]) {
      change()
      await confirmSlip({ propostaGiocata: 'Y' })
    }
    const requests = game.sent('preconvalida').map(({ body }) => body as PreValidationRequest)
    expect(requests.map(({ giocata }) => giocata.proposta).join('')).toBe('YYMYY')
  })
})

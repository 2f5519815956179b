/*
 * Drives the options through the game's own events and checks the totals, the limits, the draws
 * and the text of the request. A test enters a game, fills the slip, and then reads the options
 * record, the last message or the sent body. Amounts are in cents, so a play at the default stake
 * adds 100.
 */
import { describe, expect, it } from 'vitest'
import { emitGame } from '../gameEvents'
import { confirmSlip, enterGame, fillSlip, FIVE, postLogOn, setCount, SEVEN, tap } from '../testing'
import type { DrawChange } from './optionsRecord'

type Game = Awaited<ReturnType<typeof enterGame>>

const OTHER = [1, 2, 3, 4, 5]
const THIRD = [51, 52, 53, 54, 55]

const subscribe = (count: number) => setCount('SubscriptionSelected', count)
const rodazOnAll = () => emitGame('viewEmit_5emarbo_setAllExtra')
const rodazOn = ({ numbers }: Game, index: number) =>
  emitGame('viewEmit_5emarbo_setSingleExtra', numbers.slotCombinations.slots[index]!)

/** A count of subscriptions, or a draw to tick or, with a minus, to untick. */
function choose(...choices: (number | string)[]) {
  for (const choice of choices) {
    if (typeof choice === 'number') subscribe(choice)
    else {
      // '-PRIMA' gives the type PRIMA, which no longer equals the choice, so the value is false
      // and the draw is unticked.
      const type = choice.replace('-', '') as DrawChange['type']
      emitGame('viewEmit_5emarbo_setEstrazione', { type, value: type === choice })
    }
  }
}

async function sentText(game: Game, ...proposal: Parameters<typeof confirmSlip>) {
  await confirmSlip(...proposal)
  return JSON.stringify(game.sent('preconvalida').at(-1)?.body)
}

describe('the total', () => {
  it('stands when the server names no limits for the subscriptions', async () => {
    const kind = { nomeSistema: 'PLURIMA', sistemaGiocabile: true, valori: [] }
    // A null limit, and a PLURIMA entry that names none, leave the limits already held, so two
    // subscriptions cost 200 for one play and 400 for two, with no message.
    const limits = { massimoNumeroAbbonamenti: null, parametriGiocoSistemiPlurime: [kind] }
    const game = await enterGame({ postLogon: postLogOn(limits) })
    fillSlip()
    subscribe(2)
    expect(game.options.totalAmount).toBe(200)
    fillSlip([], OTHER)
    expect([game.options.totalAmount, game.told()]).toEqual([400, undefined])
  })

  it('adds one stake for each play with Rodaz, for every draw and multiple', async () => {
    const game = await enterGame()
    // The two numbers of the last slot make no play, so three plays, two of them with Rodaz, cost
    // 300 + 200.
    fillSlip(FIVE, OTHER, THIRD, [8, 9])
    rodazOn(game, 0)
    rodazOn(game, 2)
    expect(game.options).toMatchObject({ totalExtraAmount: 200, totalAmount: 500 })

    subscribe(3)
    setCount('MultipleSelected', 2)
    // Six multiples exceed the most that the parameters allow and are ignored, so 2 stays. At 150
    // cents one draw then costs 450 + 300 = 750.
    setCount('MultipleSelected', 6)
    emitGame('viewEmit_5emarbo_ChangeAmount', 150)
    expect(game.options).toMatchObject({ totalAmount: 750 * 3 * 2, maxWinningsAmount: 1_000_000 })
  })

  it('follows the table of a system, whose Rodaz covers every play', async () => {
    const { options } = await enterGame({}, 'SISTEMA_INTEGRALE')
    fillSlip(SEVEN)
    rodazOnAll()
    subscribe(2)
    // Seven numbers make 21 plays, or 2100 cents; Rodaz doubles that to 4200, and two
    // subscriptions make 8400.
    expect(options).toMatchObject({
      numberCombinations: 21,
      totalCombinationsAmount: 2100,
      totalAmount: 8400,
      minWinningsAmount: 30,
      maxWinningsExtraAmount: 105_800,
    })

    emitGame('viewEmit_5emarbo_changeSistemi', 'SISTEMA_RIDOTTO')
    tap(20) // the parameters name no win for eight numbers
    expect(options).toMatchObject({ totalAmount: 2000, maxWinningsAmount: 0 })
  })

  it('is 0 while a combination is repeated, and after a change of the kind', async () => {
    const { options } = await enterGame()
    fillSlip(THIRD, FIVE, FIVE)
    expect(options).toMatchObject({ numberCombinations: 0, totalAmount: 0, maxWinningsAmount: 0 })

    // Taking 12 out of the repeated combination leaves two complete ones, so 2 plays at 200 cents
    // for 3 draws make 1200.
    tap(12)
    choose('PRIMA', 3)
    emitGame('viewEmit_5emarbo_ChangeAmount', 200)
    expect(options.totalAmount).toBe(1200)

    emitGame('viewEmit_5emarbo_Change_Card_Confirm', 'SISTEMA_INTEGRALE')
    expect(options).toMatchObject({
      totalAmount: 0,
      amount: 100,
      SubscriptionSelected: 1,
      primaEstrazioneSelected: false,
    })
  })
})

describe('subscriptions and draws', () => {
  it('cuts a request to the limit, and names the lower limit of a second play', async () => {
    const game = await enterGame()
    fillSlip()
    // The 25 is cut to 20 without a message, and the 0 is ignored because a count below 1 changes
    // nothing.
    choose(25, 0)
    expect([game.options.SubscriptionSelected, game.told()]).toEqual([20, undefined])

    // A second play makes the mode PLURIMA, whose limit of 5 the 20 breaks: the total falls to 0,
    // while the price of the combinations is still worked out.
    fillSlip([], OTHER)
    expect(game.told()).toMatch(/massimo di 5 estrazioni.*ridotto a 5\./)
    expect(game.options).toMatchObject({ totalAmount: 0, totalCombinationsAmount: 200 })
  })

  // The last list of a row is the first draw, the second draw and the subscriptions. Unticking one
  // of two draws takes a count of 2 back to 1, but 3 stays, as changeDraw leaves counts above 2
  // alone.
  it.each([
    [true, [3], [true, true, 3]],
    [true, ['PRIMA', 3], [true, false, 3]],
    [true, ['PRIMA', 'SECONDA'], [true, true, 2]],
    [true, [2, '-PRIMA'], [false, true, 1]],
    [true, [3, '-PRIMA'], [false, true, 3]],
    [false, [2], [false, false, 2]],
    [false, ['PRIMA', 'SECONDA'], [false, true, 1]],
  ])('with the first draw offered: %s, %j gives %j', async (abilitato2nDR, choices, expected) => {
    const { options } = await enterGame({ postLogon: postLogOn({ abilitato2nDR }) })
    fillSlip()
    choose(...choices)
    const { primaEstrazioneSelected, secondaEstrazioneSelected, SubscriptionSelected } = options
    expect([primaEstrazioneSelected, secondaEstrazioneSelected, SubscriptionSelected]).toEqual(
      expected,
    )
  })

  it('keeps the draw times that it has when an answer names none', async () => {
    const orariEstrazioni = { prima: '12:00', seconda: '21:00' }
    // These times differ from those of a new record, so the second entry can show them only if the
    // record kept them.
    await enterGame({ postLogon: postLogOn({ orariEstrazioni }) })
    const { options } = await enterGame({ postLogon: postLogOn({ orariEstrazioni: undefined }) })
    expect(options.orariEstrazioni).toEqual(orariEstrazioni)
  })

  it("takes a saved slip's counts and draws", async () => {
    const { options } = await enterGame()
    emitGame('viewEmit_5emarbo_PlayFavoriteRemoteCard', {
      tipoModalita: 'CLASSICA',
      multiple: 2,
      abbonamenti: 3,
      giocate: [{ combinazione: 1, numeri: FIVE, importo: 100, importoOvertime: 0 }],
      tipoAbbonamento: 2,
    })
    // One play at 100 cents, 3 subscriptions and 2 multiples make 600; tipoAbbonamento 2 ticks the
    // second draw alone.
    expect(options).toMatchObject({
      totalAmount: 600,
      primaEstrazioneSelected: false,
      secondaEstrazioneSelected: true,
    })
  })
})

describe('the request, letter by letter', () => {
  // The requests are compared as text, so the order of the members matters as well as their
  // values.
  const END = '"checkToken":false,"salva":false,"statoGioco":false,"proposta":null}'

  it('of one play', async () => {
    const game = await enterGame()
    fillSlip([], FIVE)
    rodazOnAll()
    choose('PRIMA')
    expect(await sentText(game)).toBe(
      '{"tipoModalita":"CLASSICA","multiple":1,"abbonamenti":1,"giocate":[{"combinazione":1,' +
        '"numeri":[12,3,45,7,30],"importo":100,"overtimeSelezionato":true,"importoOvertime":100}],' +
        `"tipoAbbonamento":1,${END}`,
    )
  })

  it('of several plays, numbered without the gaps of the slip', async () => {
    const game = await enterGame()
    // The 9 alone is no play, so the third slot is sent as posizione 2.
    fillSlip(FIVE, [9], OTHER)
    rodazOn(game, 2)
    choose(3)
    expect(await sentText(game)).toBe(
      '{"tipoModalita":"PLURIMA","multiple":1,"abbonamenti":3,"cinquine":[' +
        '{"posizione":1,"numeri":[12,3,45,7,30],"overtimeSelezionato":false,"importoOvertime":0},' +
        '{"posizione":2,"numeri":[1,2,3,4,5],"overtimeSelezionato":true,"importoOvertime":100}],' +
        `"importo":100,"tipoAbbonamento":0,${END}`,
    )
  })

  it('of a system', async () => {
    const game = await enterGame({}, 'SISTEMA_RIDOTTO')
    fillSlip(SEVEN)
    choose('SECONDA')
    expect(await sentText(game)).toBe(
      '{"tipoModalita":"SISTEMA_RIDOTTO","multiple":1,"abbonamenti":1,"numeri":[12,3,45,7,30,1,50],' +
        `"importo":100,"overtimeSelezionato":false,"importoOvertime":0,"tipoAbbonamento":2,${END}`,
    )
  })

  it('marks a proposal as changed once it differs from its first request', async () => {
    const game = await enterGame()
    // The body ends with the mark, a quote and a brace, so the third character from the end is the
    // mark.
    const mark = async () => (await sentText(game, { propostaGiocata: 'Y' })).at(-3)
    fillSlip()
    const marks = [await mark(), await mark()]
    tap(12, 13)
    marks.push(await mark())
    // Emptying the slip forgets the first request, so the next one counts as first again and gets
    // Y.
    emitGame('viewEmit_5emarbo_Change_Card_Confirm', 'PLURIMA')
    fillSlip(OTHER)
    expect([...marks, await mark()]).toEqual(['Y', 'Y', 'M', 'Y'])
  })
})

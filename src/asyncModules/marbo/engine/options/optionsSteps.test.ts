/*
 * Plays the running game through its events, as the screens do, and checks what becomes of the
 * slip. Each test enters the game, chooses numbers, wheels and stakes with the shared helpers, and
 * then reads the live options, the messages told or the bodies sent to the server. The options are
 * one record that the steps keep changing, so an expectation holds only for the moment it is made.
 * Stakes and totals are in cents. Confirming and entering are asynchronous and must be awaited
 * before the requests or messages are looked at.
 */
import { describe, expect, it } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { BetKey, PreValidationRequest } from '@/services/games/marbo/giocata'
import type { PostLogOnParameters } from '@/services/games/marbo/postLogOnParameters'
import { CUT, ok, settle } from '@/testing/gameNetwork'
import { startMarbo } from '..'
import { emitGame } from '../gameEvents'
import {
  chooseSystem,
  confirmSlip,
  enterGame,
  fillSlip,
  LIMITS,
  postLogOn,
  serveCalculator,
  setCount,
  setStake,
  tap,
  toggleWheels,
} from '../testing'
import { isPositional } from './bets'

const UNAVAILABLE = ZEVO_MESSAGES.ERRORE_GENERICO.desc

type Game = Awaited<ReturnType<typeof enterGame>>

const lastRequest = ({ sent }: Game) => sent('preconvalida').at(-1)?.body as PreValidationRequest

/**
 * Needs a confirmation that goes through. A refused one sends nothing, and this would then read
 * the play of an earlier request, or throw when there was none.
 */
async function confirmedPlay(game: Game, ...proposal: Parameters<typeof confirmSlip>) {
  await confirmSlip(...proposal)
  return lastRequest(game).giocata
}

/**
 * Writes the choice of positions straight into the running game's record and sends the stake last,
 * because the stake is laid on the positions that are chosen by then. Places that are not named
 * are switched off.
 */
function stakePositions(cents: number, ...places: number[]): void {
  const bet = startMarbo().options.sorti.find(isPositional)!
  for (const position of bet.sorti) position.selected = places.includes(position.name)
  setStake('ESTRATTO_DETERMINATO', cents)
}

const enabledBets = ({ options }: Game) =>
  options.sorti.filter(({ enabled }) => enabled).map(({ key }) => key)

describe('the price', () => {
  it('multiplies the stakes by wheels, Zevoro Rez and both counts', async () => {
    const { options } = await enterGame()
    tap(5, 17, 42)
    setStake('AMBO', 100)
    setStake('TERNO', 100)
    toggleWheels('Tutte', 'Bari')
    // Ambo and Terno make 200 on one wheel in one draw. "Tutte" counts as one wheel beside Bari,
    // hence 200 × 2 = 400.
    expect(options).toMatchObject({ totalSortiAmount: 200, totalAmount: 400 })

    emitGame('viewEmit_marbo_setOro', true)
    setCount('Subscription', '3')
    setCount('Multiple', 2)
    // 400 doubled by Zevoro Rez, times 3 subscriptions, times 2 multiples: 400 × 2 × 3 × 2 = 4800.
    expect(options.totalAmount).toBe(4800)

    // The record starts with maxima of 20 and 50, which would let 11 and 21 pass. That both are
    // ignored shows that the maxima of the post-logon answer have replaced them. The text '--'
    // becomes NaN, which is below no maximum.
    for (const ignored of [11, '--']) setCount('Multiple', ignored)
    setCount('Subscription', 21)
    expect(options.totalAmount).toBe(4800)
  })

  it('charges Zevoro Rez only while the slip allows it', async () => {
    const game = await enterGame()
    fillSlip()
    emitGame('viewEmit_marbo_setOro', true)
    setStake('ESTRATTO', 100)
    // An Estratto does not go with Zevoro Rez, so the slip costs a plain 200 + 100 and Ambo is
    // sent with its base multiplier of 240.
    expect(game.options.totalAmount).toBe(300)
    expect(await confirmedPlay(game)).toMatchObject({
      numeroOro: false,
      sorti: [{ key: 'ESTRATTO' }, { key: 'AMBO', moltiplicatore: 240 }],
    })

    setStake('ESTRATTO', 0)
    // Zevoro Rez is not chosen a second time: the earlier choice was kept and counts again once
    // the Estratto is gone, 200 × 2 = 400.
    expect(game.options.totalAmount).toBe(400)
    expect(await confirmedPlay(game)).toMatchObject({
      numeroOro: true,
      sorti: [{ key: 'AMBO', moltiplicatore: 480 }],
    })

    // Tapping chosen numbers takes them off. One number is left, and Zevoro Rez needs two.
    tap(5, 17)
    expect(game.options.numeroOroAbilitato).toBe(false)
  })

  it('forgets the stake of a bet that lacks a number, until the number is back', async () => {
    const game = await enterGame()
    fillSlip()
    tap(1, 2)
    emitGame('viewEmit_marbo_setOro', true)
    setStake('CINQUINA', 20_000)

    tap(1)
    // Four numbers cannot carry a Cinquina. Its 20000 is left out of the price and no longer
    // stands in the way of Zevoro Rez, so Ambo alone costs 200 × 2.
    expect(game.options.totalAmount).toBe(400)
    expect(await confirmedPlay(game)).toMatchObject({ numeroOro: true, sorti: [{ key: 'AMBO' }] })
    setStake('AMBO', 50)
    await confirmSlip()
    expect(game.told()).toContain('inferiore a 1,00€')

    tap(1)
    // The fifth number brings the old stake back without a new stake event: 20000 + 50, not
    // doubled, since the Cinquina rules out Zevoro Rez again.
    expect(game.options).toMatchObject({ totalAmount: 20_050, numeroOroAbilitato: false })
  })

  it('has no Zevoro Rez that the operator has withdrawn', async () => {
    const game = await enterGame({ postLogon: postLogOn({ oroAbilitato: false }) })
    fillSlip()
    emitGame('viewEmit_marbo_setOro', true)
    expect(game.options.totalAmount).toBe(200)
    expect(await confirmedPlay(game)).toMatchObject({ numeroOro: false })
  })

  it('lays the Estratto determinato on each of its positions', async () => {
    const game = await enterGame()
    tap(5)
    toggleWheels('Bari')
    stakePositions(50, 4, 2)
    expect(game.options.totalAmount).toBe(100)
    // The positions were named as 4 and 2, but the request lists them in the order of the record,
    // as two separate stakes of 50 cents with a key of their own.
    expect((await confirmedPlay(game)).sorti).toEqual([
      { key: 'ESTRATTO_DETERMINATO_2', value: 50, moltiplicatore: 50, precisione: 0 },
      { key: 'ESTRATTO_DETERMINATO_4', value: 50, moltiplicatore: 50, precisione: 0 },
    ])
  })
})

describe('the checks', () => {
  it.each([
    [40, 'L’importo della singola sorte Ambo non supera la soglia minima di 0,50€.'],
    [20_010, 'L’importo della singola sorte Ambo supera la soglia massima di 200,00€.'],
    [55, "l'importo della singola sorte deve essere un multiplo di 10 centesimi."],
  ])('refuse a stake of %i at once, until it is mended', async (cents, message) => {
    const { options, told, sent } = await enterGame()
    fillSlip()
    expect(setStake('AMBO', cents)).toBe(false)
    expect(told()).toBe(message)

    // A change elsewhere on the slip must not lift the refusal. The price still follows the second
    // wheel, 2 × 40 = 80 in the first row, while nothing may be sent.
    toggleWheels('Roma')
    await confirmSlip()
    expect(options).toMatchObject({ validToConfirm: false, totalAmount: 2 * cents })
    expect(sent('preconvalida')).toEqual([])
    expect(setStake('AMBO', 20_000)).toBe(true)
  })

  // Stakes that are fine by themselves but wrong together. Fifty cents of Ambo come to 100 over
  // the two wheels and are still refused, so the least sum is measured on one wheel. Terno adds
  // 19850 to the 200 of Ambo, which makes 20050 against a limit of 20000.
  it.each<[BetKey, number, string]>([
    ['AMBO', 50, "L'importo base della giocata è inferiore a 1,00€."],
    ['TERNO', 19_850, 'L’importo totale della schedina supera la soglia massima di 200,00€.'],
    ['AMBO', 110, "l'importo totale deve essere un multiplo di 50 centesimi."],
  ])('refuse the sum with %s at %i only on confirmation', async (key, cents, message) => {
    const { told, sent } = await enterGame()
    fillSlip('Bari', 'Roma')
    expect(setStake(key, cents)).toBe(true)
    await confirmSlip()
    expect(told()).toContain(message)
    expect(sent('preconvalida')).toEqual([])
  })

  it.each<[string, Partial<PostLogOnParameters>, boolean]>([
    ['Zevoro Rez without limits', { parametriGiocoPerTipoGiocataPromozionaleMarbo: [] }, false],
    ['Zevoro Rez without multipliers', { moltiplicatoriPerTipoGiocataPromozionaleOro: {} }, false],
    ['MarboPiu without limits', { parametriGiocoPerTipoGiocataPromozionaleMarbo: null }, true],
    ['MarboPiu without multipliers', { moltiplicatoriPerTipoGiocataPromozionaleMarbo: {} }, true],
    [
      'a bet without a multiplier',
      { moltiplicatoriPerTipoGiocataPromozionaleOro: { ORO1: { moltiplicatore: {} } } },
      false,
    ],
  ])('refuse %s', async (_, changes, isMarboPiu) => {
    const { options, told, sent } = await enterGame({ postLogon: postLogOn(changes) }, isMarboPiu)
    fillSlip()
    // Zevoro Rez must stay off for the MarboPiu rows. Once it is chosen, the parameters are no
    // longer looked up by the MarboPiu type, and the rows would test another path.
    emitGame('viewEmit_marbo_setOro', !isMarboPiu)
    await confirmSlip()
    expect([options.validToConfirm, told(), sent('preconvalida')]).toEqual([false, UNAVAILABLE, []])
  })

  it('pass nothing, and say nothing more, while the visit has no limits of its own', async () => {
    const { options, answers, box } = await enterGame()
    answers.postLogon = CUT
    emitGame('viewEmit_marbo_Enter', false)
    await settle()
    // Drops whatever the broken entry has told, so that the history shows only what filling the
    // slip adds, which must be nothing.
    box.history.length = 0
    fillSlip()
    expect([options.validToConfirm, box.history]).toEqual([false, []])
  })
})

describe('the potential win', () => {
  it('comes from the calculator, which cannot touch the slip', async () => {
    const { options } = await enterGame()
    const calcola = serveCalculator()
    tap(42, 5)
    setStake('AMBO', 200)
    // A stake on two numbers without a wheel is still an empty slip for the calculator.
    expect(calcola).not.toHaveBeenCalled()

    toggleWheels('Tutte')
    // Clearing the numbers leaves the wheel and the stake in place, so tapping the two numbers
    // again is enough for a new question. With Zevoro Rez the calculator gets 480 for Ambo and the
    // plain 240 beside it.
    emitGame('viewEmit_marbo_ResetNumbers')
    tap(42, 5)
    emitGame('viewEmit_marbo_setOro', true)
    expect(calcola.mock.lastCall?.[0]).toMatchObject({
      numeriSelezionati: [42, 5],
      numeroRuoteSelezionate: 1,
      ruotaTutteSelezionata: true,
      sortiSelezionate: [{ key: 'AMBO', value: 200, moltiplicatore: 480, precisione: 0 }],
      dedadudoziData: { ruota: 'FIRENZE', moltiplicatori: { 3: { valore: 50 } } },
      moltiplicatoriBase: { AMBO: { valore: 240 } },
    })
    // Changes the calculator's own input after the call. The slip keeps both numbers only because
    // the calculator was given a copy.
    calcola.mock.lastCall?.[0].numeriSelezionati.pop()
    expect(options).toMatchObject({
      selectedNumbers: [42, 5],
      chanceWinMin: 10,
      chanceWinMax: 9000,
      chanceDedadudozi: 500,
    })
  })

  it('may reach its limit but not pass it, and is no obstacle when the calculator fails', async () => {
    const { options, told } = await enterGame()
    // The limit is kept in cents, while the calculator answers its highest win in euro. A win
    // equal to the limit passes, and one euro more is refused.
    const limitEuro = LIMITS.massimoImportoVincita / 100
    serveCalculator(limitEuro)
    fillSlip()
    expect(setStake('AMBO', 100)).toBe(true)

    const calcola = serveCalculator(limitEuro + 1)
    expect(setStake('AMBO', 100)).toBe(false)
    expect(told()).toContain('supererebbe la soglia consentita di 10.000.000,00€.')

    calcola.mockImplementation(() => {
      throw new Error('broken')
    })
    expect(setStake('AMBO', 100)).toBe(true)
    expect(options.chanceWinMax).toBeUndefined()
  })
})

describe('a number system', () => {
  // The stake of 200 is charged once for each group: five heads of COMPLEMENTARI give 5 × 200 =
  // 1000. GEMELLI has a group without any head, so it offers bets and costs 200 although no number
  // is tapped.
  it.each([
    ['COMPLEMENTARI', [1, 2, 3, 4, 5], 4, 1000],
    ['CADENZA', [1], 7, 200],
    ['GEMELLI', [], 7, 200],
  ])('%s offers the bets of one group, and charges each', async (sistema, heads, bets, cents) => {
    const game = await enterGame()
    fillSlip()
    chooseSystem(sistema)
    tap(...heads)
    expect(enabledBets(game)).toHaveLength(bets)
    expect(game.options.totalAmount).toBe(cents)
    expect(await confirmedPlay(game)).toMatchObject({ sistema, numeri: heads })
  })

  it('takes no earlier numbers with it', async () => {
    const game = await enterGame()
    fillSlip()
    chooseSystem('CADENZA')
    expect(game.options).toMatchObject({ selectedNumbers: [], totalAmount: 0 })
    expect(enabledBets(game)).toEqual([])
  })

  it.each([
    ['a random pick', () => emitGame('viewEmit_marbo_RandomNumbers')],
    ['a clearing', () => emitGame('viewEmit_marbo_ResetNumbers')],
    ['a new visit', () => emitGame('viewEmit_marbo_Enter', false)],
  ])('ends with %s', async (_, end) => {
    const { options } = await enterGame()
    chooseSystem('CADENZA')
    tap(1, 2)
    end()
    await settle()
    expect(options).toMatchObject({ sistemSelected: 'NESSUNO', sistemNumberGroup: [] })
  })
})

describe('the request', () => {
  it('has its members in the order of a card text, and is not changed by later choices', async () => {
    const game = await enterGame()
    fillSlip('Napoli', 'Bari')
    const answer = await confirmSlip({ propostaGiocata: null })
    tap(1)
    setStake('AMBO', 500)

    // Compares the texts because the order of the members matters here, which an object matcher
    // would not notice. The answer is read after another number and a stake of 500, so it also
    // shows that the request shares nothing with the slip. Numbers keep the order of tapping,
    // wheels that of the record.
    expect(JSON.stringify(answer?.card)).toBe(
      JSON.stringify({
        giocata: {
          numeri: [42, 5, 17],
          ruote: ['BARI', 'NAPOLI'],
          sorti: [{ key: 'AMBO', value: 200, moltiplicatore: 240, precisione: 0 }],
          abbonamenti: 1,
          multiple: 1,
          sistema: 'NESSUNO',
          numeroOro: false,
          salva: false,
          proposta: null,
        },
        paginazione: { index: 0, group: 12, records: 0 },
        checkToken: false,
        statoGioco: false,
      }),
    )
    expect(await confirmedPlay(game)).not.toHaveProperty('proposta')
  })

  it('marks a proposal as changed for as long as it differs', async () => {
    const game = await enterGame({ preconvalida: CUT })
    fillSlip()
    const markers = []
    for (const cents of [200, 200, 300, 200]) {
      setStake('AMBO', cents)
      markers.push((await confirmedPlay(game, { propostaGiocata: 'Y' })).proposta)
    }
    // The slip is compared with the text of its first confirmation, not with the one before. That
    // is why the return from 300 to 200 gives 'Y' again instead of another 'M'.
    expect(markers).toEqual(['Y', 'Y', 'M', 'Y'])
  })

  it('of a MarboPiu play has the stakes of its type, with which the slip starts anew', async () => {
    const game = await enterGame({}, true)
    tap(1, 2, 3, 4)
    toggleWheels('Firenze')
    setCount('Subscription', 2)
    // The type at entry lays 400 in all, times 2 subscriptions.
    expect(game.options).toMatchObject({ totalAmount: 800, ruotaDedadudoziSelected: true })

    emitGame('viewEmit_marbo_ChangeMarboPiuGame', 'MARBO_PIU_3_EURO')
    tap(7, 8, 9)
    toggleWheels('Roma')
    // The new type lays 200 + 100. The total is 300 and not 600, because the change of game has
    // also put the subscriptions back to 1, and Firenze is no longer chosen.
    expect(game.options).toMatchObject({ totalAmount: 300, ruotaDedadudoziSelected: false })
    expect(await confirmedPlay(game)).toMatchObject({
      giocataPromozionale: 'MARBO_PIU_3_EURO',
      ruote: ['ROMA'],
      sorti: [
        { key: 'AMBO', value: 200, moltiplicatore: 264 },
        { key: 'TERNO', value: 100, moltiplicatore: 4400 },
      ],
    })
  })

  it('to save a play that the server has kept gives that play back', async () => {
    const play = { numeri: [1, 2], ruote: ['TUTTE', 'ROMA'], abbonamenti: 3, multiple: 2 }
    const poste = [
      { key: 'ESTRATTO_DETERMINATO_1', value: 50 },
      { key: 'ESTRATTO_DETERMINATO_3', value: 100 },
      { key: 'AMBO', value: 200 },
    ]
    const { options, sent } = await enterGame({
      rigiocaSchedinaSalvata: ok({ ...play, poste, sistema: 'CADENZA' }),
      salvaSchedinaPreferita: ok(),
    })
    emitGame('MARBO-SET-FAVORITE-CARD', { idCard: '7' })
    await settle()
    // The stakes make 50 + 100 + 200 = 350, times 2 wheels, 3 subscriptions, 2 multiples and the 2
    // groups that the heads 1 and 2 open under CADENZA: 8400.
    expect(options.totalAmount).toBe(350 * 2 * 3 * 2 * 2)

    emitGame('viewEmit_marbo_SaveCard')
    await settle()
    expect(sent('salvaSchedinaPreferita')).toMatchObject([
      { body: { giocata: { ...play, sorti: poste, sistema: 'CADENZA', salva: true } } },
    ])
  })
})

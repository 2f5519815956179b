/*
 * Checks the numbers of the slip in two ways. The first tests enter the game and emit events, then
 * read both the numbers and the options record, so they also cover what the one hands to the
 * other. The last group calls the steps directly on a bare record and reads what they pass on from
 * a spy in the place of `next`.
 */
import { describe, expect, it, vi } from 'vitest'
import type { CardKind } from '@/services/games/dorabella/giocata'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { emitGame } from '../gameEvents'
import { enterGame, fillSlip, FIVE, SEVEN, tap } from '../testing'
import { newNumbersRecord, type NumbersRecord } from './numbersRecord'
import { numbersSteps } from './numbersSteps'

const OTHER = [1, 2, 4, 5, 6]

/**
 * An empty cell stays in the list as null, so an expectation can show where a gap is.
 */
const cells = ({ slotCombinations }: Readonly<NumbersRecord>, index = 0) =>
  slotCombinations.slots[index]?.numbers.map(({ number }) => number)
const enabledKeys = ({ numbers }: Readonly<NumbersRecord>) =>
  numbers.filter(({ enabled }) => enabled).map(({ number }) => number)
/**
 * One digit per slot: '011' means that all but the first of three slots have Rodaz.
 */
const rodazFlags = ({ slotCombinations }: Readonly<NumbersRecord>) =>
  slotCombinations.slots.map(({ extra }) => Number(extra)).join('')

describe('a tap', () => {
  it('leaves a gap in a combination, which the next number fills; a full one takes no more', async () => {
    const { numbers, options } = await enterGame()
    tap(...FIVE, 55)
    // 55 finds no free cell and is dropped. The keys that stay enabled are the five held ones,
    // listed in key order and not in the order of the taps.
    expect([cells(numbers), enabledKeys(numbers)]).toEqual([FIVE, [3, 7, 12, 30, 45]])

    // 3 stands in the second cell. Taking it out leaves null there and enables all 55 keys, and 55
    // then lands in that same cell.
    tap(3)
    expect([cells(numbers), enabledKeys(numbers).length]).toEqual([[12, null, 45, 7, 30], 55])
    tap(55)
    expect(options.slotsNumbers).toEqual([[12, 55, 45, 7, 30]])
  })

  it('closes the gap in a system', async () => {
    const { numbers } = await enterGame({}, 'SISTEMA_RIDOTTO')
    // The second tap on 3 takes it out. The numbers behind it move up and an empty cell is added
    // at the end, so the slot still has nine.
    tap(...FIVE, 3)
    expect(cells(numbers)).toEqual([12, 45, 7, 30, null, null, null, null, null])
  })
})

// Each row gives the kind, the numbers tapped, the size asked for and the slot expected. The
// second and fourth rows already hold enough numbers, so nothing of them is kept.
it.each<[CardKind, number[], number, number[]]>([
  ['PLURIMA', [2, 40], 5, [2, 40, 1, 3, 4]],
  ['PLURIMA', FIVE, 5, [1, 2, 3, 4, 5]],
  ['SISTEMA_INTEGRALE', [9, 2, 30, 4], 7, [9, 2, 30, 4, 1, 3, 5]],
  ['SISTEMA_INTEGRALE', [...SEVEN, 55], 6, [1, 2, 3, 4, 5, 6]],
])('fills a %s slot of %j at random up to %i', async (kind, held, numberRandom, filled) => {
  const { numbers, options } = await enterGame({}, kind)
  tap(...held)
  // With a constant 0 the picks are the lowest numbers not held: 2 and 40 are joined by 1, 3 and
  // 4.
  vi.spyOn(Math, 'random').mockReturnValue(0)
  emitGame('viewEmit_5emarbo_Random_slot', { index: 0, numberRandom })
  expect(options.slotsNumbers).toEqual([filled])
  expect(numbers.numbers.filter(({ selected }) => selected)).toHaveLength(numberRandom)
})

it('plays the complete slots only, and notes those that are begun', async () => {
  const { numbers, options } = await enterGame()
  fillSlip(FIVE, [1, 2, 3], OTHER)
  expect(options.slotsNumbers).toEqual([FIVE, OTHER])
  // The slot with 1, 2 and 3 is noted by its position counted from 1, hence 2 and not its index.
  expect(numbers.slotCombinations).toMatchObject({ partialSltots: [2], numberCombinations: 2 })
})

it('plays nothing while a combination stands twice, in whatever order', async () => {
  const { numbers, options, told } = await enterGame()
  const slip = numbers.slotCombinations
  fillSlip(FIVE, OTHER, [...FIVE].reverse())
  expect(told()).toContain('stessa cinquina')
  expect(slip.slots.slice(0, 3).map(({ error }) => error)).toEqual([true, false, true])
  // The options get no combination at all, not even the one that stands only once.
  expect([options.slotsNumbers, slip.numberCombinations]).toEqual([[], 1])

  // Emptying the third slot ends the repeat, and the check that follows clears the marks and lets
  // the other two be played.
  emitGame('viewEmit_5emarbo_Delete_slot', 2)
  expect([options.slotsNumbers, slip.errorEgualSlots]).toEqual([[FIVE, OTHER], false])
})

it('counts a system by the table of its kind, and keeps numbers and Rodaz at a switch', async () => {
  const { numbers, options } = await enterGame({}, 'SISTEMA_INTEGRALE')
  const slip = numbers.slotCombinations
  tap(...FIVE)
  // Five numbers are too few for this system, so the slot counts as begun and develops nothing.
  expect(slip).toMatchObject({ numberCombinations: 0, partialSltots: [1] })
  tap(1, 50)
  // Seven numbers contain 21 different groups of five; the reduced system further down makes 3 of
  // the same seven.
  expect(slip).toMatchObject({ numberCombinations: 21, partialSltots: [] })

  emitGame('viewEmit_5emarbo_setAllExtra')
  emitGame('viewEmit_5emarbo_changeSistemi', 'SISTEMA_RIDOTTO')
  expect(slip.numberCombinations).toBe(3)
  expect(options.slotsExtra).toEqual([{ extra: true, numbers: SEVEN }])
})

describe('Rodaz', () => {
  it('for the slip reaches the slots filled later, and goes with the last complete one', async () => {
    const { numbers } = await enterGame()
    emitGame('viewEmit_5emarbo_setAllExtra')
    fillSlip(FIVE, OTHER)
    const [first, second] = numbers.slotCombinations.slots
    emitGame('viewEmit_5emarbo_setSingleExtra', first!)
    // The second slot is complete and still has Rodaz, so the slip keeps it, and so do the eight
    // empty slots.
    expect([numbers.extraSelected, rodazFlags(numbers)]).toEqual([true, '0111111111'])
    emitGame('viewEmit_5emarbo_setSingleExtra', second!)
    // No complete slot has Rodaz any more, which also takes it from the empty ones.
    expect([numbers.extraSelected, rodazFlags(numbers)]).toEqual([false, '0000000000'])
  })

  it('is set as told, also when the switch is left over from a deleted slot', async () => {
    const { numbers, options } = await enterGame()
    fillSlip(FIVE, OTHER)
    emitGame('viewEmit_5emarbo_setSingleExtra', numbers.slotCombinations.slots[1]!)
    emitGame('viewEmit_5emarbo_Delete_slot', 1)
    // The emptied slot keeps its Rodaz and the slip its flag, yet the one remaining play costs 100
    // cents, the price without it.
    expect([numbers.extraSelected, options.totalAmount]).toEqual([true, 100])

    // Each value is sent twice to show that it sets and does not flip: a flip would change the
    // total at the second call.
    const totals = [true, true, false, false].map((isOn) => {
      emitGame('viewEmit_5emarbo_setAllExtra', isOn)
      return options.totalAmount
    })
    expect(totals).toEqual([200, 200, 100, 100])
  })
})

describe('the steps on a record of their own', () => {
  function enter(kind: CardKind) {
    const record = newNumbersRecord()
    const steps = numbersSteps(record)
    const next = vi.fn<(passed: unknown) => void>()
    // Entering gets a `next` of its own, so the spy records just the steps that a test runs
    // afterwards.
    steps['NUMBERS-MODULE-enter'](kind, () => {})
    return { record, steps, next, passed: () => next.mock.lastCall?.[0] }
  }

  it("take the server's sizes at the next reset, those of the later system", () => {
    const { record, steps, next } = enter('SISTEMA_INTEGRALE')
    const system = (nomeSistema: string, sizes: number[]) => ({
      nomeSistema,
      valori: sizes.map((numeroPronostici) => ({ numeroPronostici })),
    })
    const kinds = [system('SISTEMA_INTEGRALE', [6, 10]), system('SISTEMA_RIDOTTO', [8, 7])]
    steps['NUMBERS-MODULE-postLogOn']({ parametriGiocoSistemiPlurime: kinds } as never, next)
    // The nine cells made on entering are still there; the reset below makes eight, the larger
    // size of the later system, with 7 as the least.
    expect(cells(record)).toHaveLength(9)
    steps['NUMBERS-MODULE-ResetNumbers'](undefined, next)
    expect([cells(record)?.length, record.slotCombinations.minNumbersForSlotSistemi]).toEqual([
      8, 7,
    ])
  })

  it('mark a number that was typed twice, until it is changed', () => {
    const box = watchMessageBox()
    const { record, steps, next, passed } = enter('PLURIMA')
    const slot = record.slotCombinations.slots[0]!
    // The step expects the typed number to be in its cell already, so the test writes the cells
    // itself.
    slot.numbers = [1, 2, 3, 4, 2].map((number) => ({ number, error: false }))
    steps['NUMBERS-MODULE-InputNumber'](2, next)
    expect(slot.numbers.map(({ error }) => error)).toEqual([false, true, false, false, true])
    // All 55 keys stay enabled although the slot has no empty cell, because a repeat is marked.
    expect([box.shown?.message?.cod, enabledKeys(record).length]).toEqual([411, 55])
    expect(passed()).toMatchObject({ slotsNumbers: [] })

    // 9 stands there once, so this call clears the marks on both cells that held a 2.
    slot.numbers[4]!.number = 9
    steps['NUMBERS-MODULE-InputNumber'](9, next)
    expect(passed()).toMatchObject({ slotsNumbers: [[1, 2, 3, 4, 9]] })
  })

  // The first card has Rodaz on one of its plays, the second on a part of the system and not on
  // the card itself.
  it.each([
    {
      tipoModalita: 'PLURIMA' as const,
      giocate: [{ numeri: FIVE }, { numeri: OTHER, importoOvertime: 100 }],
      slotsExtra: [
        { extra: false, numbers: FIVE },
        { extra: true, numbers: OTHER },
      ],
    },
    {
      tipoModalita: 'SISTEMA_RIDOTTO' as const,
      numeri: SEVEN,
      cinquine: [{ importoOvertime: 100 }],
      slotsExtra: [{ extra: true, numbers: SEVEN }],
    },
  ])('load a $tipoModalita card that the server keeps', ({ slotsExtra, ...card }) => {
    const { record, steps, next, passed } = enter(card.tipoModalita)
    steps['NUMBERS-MODULE-playFavoriteRemoteCard'](card, next)
    expect(passed()).toMatchObject({ card, slotsExtra })
    // Index 11 is the key of 12, which both cards hold in the slot that ends up focused.
    expect([record.extraSelected, record.numbers[11]?.selected]).toEqual([true, true])
  })
})

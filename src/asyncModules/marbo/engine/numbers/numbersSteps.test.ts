/*
 * Taps, picks and loads numbers through the game's events, then compares the grid's flags with the
 * lists in the numbers and options records. Covered are the limit of a plain slip, the random
 * pick, the groups of each system and the loading of saved plays.
 */
import { describe, expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { ok, settle } from '@/testing/gameNetwork'
import { startMarbo } from '..'
import { emitGame } from '../gameEvents'
import { chooseSystem, enterGame, tap } from '../testing'

/**
 * Gives the flagged numbers in grid order, so ascending, whatever the order of the taps.
 */
function grid(flag: 'selected' | 'enabled'): number[] {
  return startMarbo().numbers.numbers.flatMap((entry) => (entry[flag] ? entry.number : []))
}

it('keeps the order of the taps, and takes no eleventh number until one has gone', async () => {
  const { numbers } = await enterGame()
  tap(7, 3, 12, 1, 2, 4, 5, 6, 8, 9, 90)
  expect(numbers.selectedNumbers).toEqual([7, 3, 12, 1, 2, 4, 5, 6, 8, 9])
  // On a full slip only the chosen numbers stay enabled, so that they can still be taken off.
  expect([numbers.isMaxSelected, grid('enabled')]).toEqual([true, grid('selected')])

  tap(3)
  expect([numbers.numbersSelected, grid('enabled').length]).toEqual([9, 90])
})

// The lowest chance draws three numbers and the highest ten, while a MarboPiu slip gets exactly
// its type's four. Three leave the whole grid enabled; a full slip leaves only its own numbers.
it.each([
  { isMarboPiu: false, chance: 0, picked: [1, 2, 3], enabled: 90 },
  {
    isMarboPiu: false,
    chance: 0.999,
    picked: [81, 82, 83, 84, 85, 86, 87, 88, 89, 90],
    enabled: 10,
  },
  { isMarboPiu: true, chance: 0.999, picked: [87, 88, 89, 90], enabled: 4 },
])('picks $picked in place of a system', async ({ isMarboPiu, chance, picked, enabled }) => {
  const { options } = await enterGame({}, isMarboPiu)
  // Puts a Cadenze group on the grid first, to show that the pick replaces both the system and its
  // group.
  chooseSystem('CADENZA')
  tap(5)
  vi.spyOn(Math, 'random').mockReturnValue(chance)
  emitGame('viewEmit_marbo_RandomNumbers')
  expect([grid('selected'), grid('enabled').length]).toEqual([picked, enabled])
  expect(options).toMatchObject({
    selectedNumbers: picked,
    sistemSelected: 'NESSUNO',
    sistemNumberGroup: [],
  })
})

describe('a system', () => {
  // Each row holds the system, its count of heads, the head to tap and the expected group in the
  // order of its rule.
  it.each([
    ['CADENZA', 10, 10, [10, 20, 30, 40, 50, 60, 70, 80, 90]],
    ['DECINE', 9, 90, [90, 1, 2, 3, 4, 5, 6, 7, 8, 9]],
    ['FIGURE', 9, 9, [9, 18, 27, 36, 45, 54, 63, 72, 81, 90]],
    ['RADICALI', 8, 1, [1, 10, 11, 19]],
    ['COMPLEMENTARI', 44, 44, [44, 46]],
    ['SIMMETRICI', 45, 1, [1, 90]],
    ['DIVISORE_COMUNE', 45, 45, [45, 90]],
    ['VERTIBILI', 56, 81, [81, 18]],
  ])('%s has %i heads, and %i gives its group', async (key, headCount, head, group) => {
    const { numbers } = await enterGame()
    chooseSystem(key)
    tap(head, 89) // no system has this head
    expect([grid('enabled').length, numbers.sistemNumberGroup]).toEqual([headCount, [group]])
    expect(grid('selected')).toEqual([...group].sort((one, other) => one - other))
  })

  it('begins without the earlier numbers, Gemelli with its twins', async () => {
    const { numbers, options } = await enterGame()
    tap(1, 2, 3)
    chooseSystem('DECINE')
    expect([grid('selected'), numbers.numbersSelected, options.selectedNumbers]).toEqual([
      [],
      0,
      [],
    ])

    chooseSystem('GEMELLI')
    const twins = [11, 22, 33, 44, 55, 66, 77, 88]
    // The twins are selected, yet nothing is enabled and the count is 0, because Gemelli has no
    // heads.
    expect([grid('selected'), grid('enabled')]).toEqual([twins, []])
    expect([numbers.numbersSelected, options.sistemNumberGroup]).toEqual([0, [twins]])
  })

  it('takes a group off by any of its heads, and knows no largest count', async () => {
    const { numbers } = await enterGame()
    chooseSystem('VERTIBILI')
    // 12 adds its pair, 21 removes it, and the second 12 adds it again behind 34. The six pairs
    // make twelve heads, more than the ten of a plain slip.
    tap(34, 12, 21, 12, 13, 14, 15, 16)
    expect(numbers.sistemNumberGroup.map(([head]) => head)).toEqual([34, 12, 13, 14, 15, 16])
    expect(numbers.selectedNumbers).toEqual([12, 13, 14, 15, 16, 21, 31, 34, 41, 43, 51, 61])
  })
})

// A loaded play takes the place of 77, and a refused one leaves it. Three numbers under a type for
// two keep the first two.
it.each([
  { sistema: 'NESSUNO', numeri: [9, 2], chosen: [2, 9] },
  { sistema: 'VERTIBILI', numeri: [12, 21], chosen: [12, 21] },
  { sistema: 'GEMELLI', numeri: [], chosen: [11, 22, 33, 44, 55, 66, 77, 88] },
  { sistema: 'NESSUNO', numeri: [1, 2, 3], type: 'MARBO_PIU_2_EURO', chosen: [1, 2] },
  { sistema: 'NESSUNO', numeri: [1, 2], type: 'MARBO_PIU_9_EURO', chosen: [77], isRefused: true },
  { sistema: 'TRIPLETTE', numeri: [1], chosen: [77], isRefused: true },
])('loads a saved play: $sistema $numeri $type', async ({ chosen, type, isRefused, ...play }) => {
  const rest = { ruote: [], poste: [], abbonamenti: 1, multiple: 1, giocataPromozionale: type }
  const { told } = await enterGame({ rigioca: ok({ ...play, ...rest }) }, type !== undefined)
  tap(77)
  emitGame('MARBO-SET-FAVORITE-CARD', { idCard: '1' })
  await settle()
  expect(grid('selected')).toEqual(chosen)
  // Rows without `isRefused` expect undefined: no message was shown.
  expect(told()).toBe(isRefused && ZEVO_MESSAGES.ERRORE_GENERICO.desc)
})

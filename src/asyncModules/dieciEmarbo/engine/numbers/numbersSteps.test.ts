/*
 * Checks the selection of numbers through taps, random picks and resets, including the limit of
 * ten and the enabled state of the grid.
 */
import { expect, it, vi } from 'vitest'
import { emitGame } from '../gameEvents'
import { enterGame, tap } from '../testing'

it('keeps the order of the taps, and takes no eleventh number until one has gone', async () => {
  const { numbers } = await enterGame()
  const disabled = () => numbers.numbers.filter(({ enabled }) => !enabled).length

  // Eleven taps: 90 comes last and is refused, leaving 10 chosen and the other 80 disabled.
  tap(7, 3, 12, 1, 2, 4, 5, 6, 8, 9, 90)
  expect(numbers.selectedNumbers).toEqual([7, 3, 12, 1, 2, 4, 5, 6, 8, 9])
  expect([numbers.numbersSeleted, disabled()]).toEqual([10, 80])

  // Removing 3 makes room, so all entries are enabled again; index 2 is number 3.
  tap(3)
  expect([numbers.numbersSeleted, disabled(), numbers.numbers[2]?.selected]).toEqual([9, 0, false])

  emitGame('viewEmit_10emarbo_ResetNumbers')
  expect(numbers.numbers.filter(({ selected }) => selected)).toEqual([])
})

// Without a count, chance also decides how many are picked: 3 at the low end, 10 at the high end.
it.each([
  [0, 4, [1, 2, 3, 4]],
  [0.999, 2, [89, 90]],
  [0, undefined, [1, 2, 3]],
  [0.999, undefined, [81, 82, 83, 84, 85, 86, 87, 88, 89, 90]],
])(
  'picks distinct numbers in place of the old (chance %s, count %s)',
  async (chance, count, picked) => {
    const { numbers } = await enterGame()
    tap(45)
    vi.spyOn(Math, 'random').mockReturnValue(chance)
    emitGame('viewEmit_10emarbo_RandomNumbers', count)
    expect(numbers.selectedNumbers).toEqual(picked)
  },
)

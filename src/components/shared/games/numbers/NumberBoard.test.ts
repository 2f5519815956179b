/*
 * Tests NumberBoard by touch, mouse and keyboard on a board of 55 numbers. The test plays the
 * game: the board reports a press, and the handler here changes the reactive cells that the board
 * draws. Most tests then read the result back from the page.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { boardCells, type BoardCell } from './boardCells'
import NumberBoard from './NumberBoard.vue'

enableAutoUnmount(afterEach)

/**
 * The board starts with 7 chosen and 12, at index 11, not enabled.
 */
function showBoard(hasBubble = true) {
  const cells = reactive(boardCells(55, [7]))
  cells[11]!.enabled = false
  const onPress = (cell: BoardCell) => (cell.selected = !cell.selected)
  const board = mount(NumberBoard, {
    attachTo: document.body,
    props: { cells, label: 'Numeri', hasBubble, onPress },
  })
  return {
    board,
    cells,
    cell: (number: number) => board.findAll('button')[number - 1]!,
    chosen: () => board.findAll('[aria-pressed=true]').map((cell) => Number(cell.text())),
  }
}

it('takes a touch once, and none on a cell that is not enabled', async () => {
  const { cell, chosen } = showBoard()
  for (const number of [3, 12, 7]) {
    // One tap gives all three events. Counted twice, 3 would be chosen and cleared again. 12 is
    // not enabled and 7 is cleared, which leaves 3.
    for (const type of ['touchstart', 'touchend', 'click']) await cell(number).trigger(type)
  }
  expect(chosen()).toEqual([3])
})

it.each([
  ['a box that the press has opened', () => document.body, true],
  ['the board', () => document.querySelector('button'), false],
])(
  'lets no click reach anything else, when the finger lifts from %s',
  async (_what, top, isHeldBack) => {
    const { cell } = showBoard()
    // The stub decides what lies under the finger when it lifts.
    vi.spyOn(document, 'elementFromPoint').mockImplementation(top)
    await cell(3).trigger('touchstart')
    // It must be cancelable, or defaultPrevented would stay false whatever the board does. A plain
    // Event has no changedTouches, so they are assigned below.
    const lift = new Event('touchend', { bubbles: true, cancelable: true })
    cell(3).element.dispatchEvent(
      Object.assign(lift, { changedTouches: [{ clientX: 0, clientY: 0 }] }),
    )
    expect(lift.defaultPrevented).toBe(isHeldBack)
  },
)

it('shows the bubble over a number that is being chosen, until it has faded', async () => {
  const { board, cell } = showBoard()
  // 7 was chosen already, so this press clears it, and clearing shows no bubble.
  await cell(7).trigger('click')
  expect(board.find('.number-bubble').exists()).toBe(false)
  await cell(8).trigger('click')
  await cell(8).get('.number-bubble').trigger('animationend')
  expect(board.find('.number-bubble').exists()).toBe(false)

  const plain = showBoard(false)
  await plain.cell(8).trigger('click')
  expect(plain.board.find('.number-bubble').exists()).toBe(false)
})

it('shows no bubble when the game chooses a number that was cleared under its bubble', async () => {
  const { board, cell, cells } = showBoard()
  await cell(8).trigger('click')
  for (const isSelected of [false, true]) {
    cells[7]!.selected = isSelected
    // Lets the board draw the cleared state before the number is chosen again; without it the two
    // changes would merge into one update.
    await nextTick()
  }
  expect(board.find('.number-bubble').exists()).toBe(false)
})

it('changes nothing in the page but the cell that was pressed', async () => {
  const { board, cell } = showBoard()
  const others = () =>
    board
      .findAll('button')
      .filter((one) => one.text() !== '23')
      .map((one) => one.html())
  const before = others()
  await cell(23).trigger('click')
  expect(others()).toEqual(before)
  expect(cell(23).classes()).toContain('number--chosen')
})

// Rows have ten cells. From 1, right and twice down give 2, 12 and 22. Down from 48 would be 58,
// beyond 55, so it stays and Home leads to 41. End from 51 stops at 55, the end of the short last
// row.
it.each([
  { from: 1, keys: 'ArrowRight ArrowDown ArrowDown', to: 22 },
  { from: 1, keys: 'ArrowLeft ArrowUp', to: 1 },
  { from: 10, keys: 'ArrowRight', to: 11 },
  { from: 48, keys: 'ArrowDown Home', to: 41 },
  { from: 51, keys: 'End ArrowRight', to: 55 },
])(
  'leads from $from by $keys to $to, which is then its only tab stop',
  async ({ from, keys, to }) => {
    const { board, cell } = showBoard()
    cell(from).element.focus()
    for (const key of keys.split(' ')) {
      // Each key goes to the cell that has the focus at that moment, with no wait between, so the
      // focus must move during the event itself.
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
    }
    await nextTick()
    expect(document.activeElement).toBe(cell(to).element)
    expect(board.findAll('[tabindex="0"]').map((stop) => stop.text())).toEqual([String(to)])
  },
)

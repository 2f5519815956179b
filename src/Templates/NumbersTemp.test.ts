/*
 * Checks that a number cell presses once for each gesture, although a browser sends touch events
 * and then a click for the same tap. Scripts of events with times are played on a mounted cell,
 * and the steps that caused a press are compared.
 */
import { mount } from '@vue/test-utils'
import { expect, it, onTestFinished } from 'vitest'
import NumbersTemp from './NumbersTemp.vue'

function showCell(hiddenHeightPx = 0) {
  const area = document.body.appendChild(document.createElement('div'))
  area.style.overflowY = 'auto'
  // The test's DOM lays nothing out, so the content's height is set by hand: 0 means that
  // everything fits, 177 that the area can scroll.
  Object.defineProperty(area, 'scrollHeight', { value: hiddenHeightPx })
  const cell = mount(NumbersTemp, { attachTo: area })
  onTestFinished(() => {
    cell.unmount()
    area.remove()
  })

  /** Takes events such as "click@900", with their time; answers those that pressed. */
  return (script: string) =>
    script.split(' ').filter((step) => {
      const [type = '', timeStamp = 0] = step.split('@')
      // An event's own time can't be assigned, so it is defined over it; a step without "@"
      // happens at 0.
      const event = Object.defineProperties(new Event(type), {
        timeStamp: { value: Number(timeStamp) },
        pointerType: { value: 'mouse' },
      })
      const before = cell.emitted('press')?.length
      cell.element.dispatchEvent(event)
      return cell.emitted('press')?.length !== before
    })
}

// A click counts as the echo of a touch by its distance from the touch's end: 910 after 900 is
// one, 2000 after 0 is a press of its own. A key or mouse event in between also makes the click
// count.
it.each([
  ['a tap', 'touchstart touchend@80 click@380', ['touchstart']],
  ['a long tap', 'touchstart touchend@900 click@910', ['touchstart']],
  [
    'two quick taps',
    'touchstart touchend touchstart touchend click click',
    ['touchstart', 'touchstart'],
  ],
  ['a key after a touch', 'touchstart touchend keydown click', ['touchstart', 'click']],
  ['the mouse after a touch', 'touchstart touchend pointerdown click', ['touchstart', 'click']],
  ['a screen reader after a touch', 'touchstart touchend click@2000', ['touchstart', 'click@2000']],
])('presses once for each gesture: %s', (_name, script, presses) => {
  expect(showCell()(script)).toEqual(presses)
})

it('lets a finger scroll without pressing where not everything fits', () => {
  const play = showCell(177)
  expect(play('touchstart touchend')).toEqual([])
  expect(play('touchstart touchend click')).toEqual(['click'])
})

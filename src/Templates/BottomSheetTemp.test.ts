/*
 * Tests the bottom sheet as its user meets it: dragging it down, tapping beside it and moving
 * through it with the keyboard. Each test mounts its own sheet into the document, because focus
 * and the lookups by selector need it there, and the hook removes it afterwards. The sheet only
 * asks to close by an event; the test, as its host, changes `visible`.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { nextTick } from 'vue'
import BottomSheetTemp from './BottomSheetTemp.vue'

const find = (selector: string) => document.querySelector<HTMLElement>(selector)!

function openSheet() {
  return mount(BottomSheetTemp, {
    attachTo: document.body,
    props: { visible: true, ariaLabel: 'Filtri' },
    slots: { container: '<button id="inside">Applica</button>' },
  })
}

function touch(type: string, clientY?: number) {
  const touches = clientY === undefined ? [] : [{ clientY }]
  // A plain event with `touches` added stands for a real touch. At the end of a touch the list is
  // empty, as no finger is left.
  find('.bottom-sheet__header').dispatchEvent(Object.assign(new Event(type), { touches }))
}

async function drag(...path: number[]) {
  touch('touchstart', path[0])
  path.slice(1).forEach((y) => touch('touchmove', y))
  touch('touchend')
  await nextTick()
}

const offset = () => find('.bottom-sheet__panel').style.getPropertyValue('--offset')

let sheet: ReturnType<typeof openSheet>
afterEach(() => sheet.unmount())

// The limit is 100 pixels below the start: 99 springs back, 100 closes. The way is measured from
// the first touch, not from the highest point: 200, 150, 320 gives 120, not 170. Upwards, 50 - 200
// would be negative and stays 0.
it.each([
  { path: [200, 299], closes: 0, stays: '0px' },
  { path: [200, 300], closes: 1, stays: '100px' },
  { path: [200, 150, 320], closes: 1, stays: '120px' },
  { path: [200, 50], closes: 0, stays: '0px' },
])('dragged along $path it asks to close $closes times', async ({ path, closes, stays }) => {
  sheet = openSheet()
  await drag(...path)
  expect(sheet.emitted('close') ?? []).toHaveLength(closes)
  expect(offset()).toBe(stays)
})

it('opens at its normal height after it was dragged away', async () => {
  sheet = openSheet()
  await drag(200, 340)
  // Hiding doesn't unmount the sheet, so the offset of 140 pixels would survive if it weren't
  // reset.
  await sheet.setProps({ visible: false })
  expect(find('.bottom-sheet').style.display).toBe('none')
  await sheet.setProps({ visible: true })
  expect(offset()).toBe('0px')
})

it('closes on a tap outside, not on one inside', () => {
  sheet = openSheet()
  find('#inside').click()
  expect(sheet.emitted('close')).toBeUndefined()
  find('.bottom-sheet').click()
  expect(sheet.emitted('close')).toHaveLength(1)
})

it('gives its name to the dialog', () => {
  sheet = openSheet()
  expect(find('[role=dialog]').getAttribute('aria-label')).toBe('Filtri')
})

it('takes the focus, keeps it and gives it back', async () => {
  const opener = document.body.appendChild(document.createElement('button'))
  opener.focus()
  sheet = openSheet()
  await flushPromises()
  expect(document.activeElement).toBe(find('.bottom-sheet__panel'))
  find('#inside').focus()
  // A made-up key press doesn't move the focus by itself, so the jump from the last control to the
  // handle is the sheet's own doing.
  find('#inside').dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab', bubbles: true }))
  expect(document.activeElement).toBe(find('.bottom-sheet__handle'))
  await sheet.setProps({ visible: false })
  expect(document.activeElement).toBe(opener)
  opener.remove()
})

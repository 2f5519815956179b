/*
 * Checks when the directive makes its element a stop for the Tab key, with the heights and the
 * size observer faked.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { vKeyScroll } from './vKeyScroll'

function show(text: string) {
  const box = mount({
    template: `<div v-key-scroll>${text}</div>`,
    directives: { keyScroll: vKeyScroll },
  })
  return box.attributes('tabindex')
}

it('leads the keys to a text that is cut, unless a button in it does', () => {
  const Observer = class {
    constructor(private readonly report: () => void) {}
    /**
     * Reports as soon as it observes, so the tabindex is decided before `mount` returns.
     */
    observe = () => this.report()
  }
  vi.stubGlobal('ResizeObserver', Observer)
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(40)
  const height = vi.spyOn(HTMLElement.prototype, 'scrollHeight', 'get').mockReturnValue(40)
  expect(show('short')).toBeUndefined()
  // 90 against a visible 40 counts as cut.
  height.mockReturnValue(90)
  expect(show('long')).toBe('0')
  expect(show('long <button></button>')).toBeUndefined()
})

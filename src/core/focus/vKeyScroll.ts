import type { ObjectDirective } from 'vue'
import { STOPS } from './keepTabInside'

const observers = new WeakMap<HTMLElement, ResizeObserver>()

/**
 * For a part of a box or show that scrolls when its text is long. Keys scroll only where the focus
 * is, so a part without any button takes the focus itself.
 */
export const vKeyScroll: ObjectDirective<HTMLElement> = {
  mounted(element) {
    const observer = new ResizeObserver(() => {
      const isCut = element.scrollHeight > element.clientHeight
      if (isCut && !element.querySelector(STOPS)) element.tabIndex = 0
      else element.removeAttribute('tabindex')
    })
    observer.observe(element)
    observers.set(element, observer)
  },
  unmounted: (element) => observers.get(element)?.disconnect(),
}

import { watch, type ObjectDirective } from 'vue'
import { countHandOvers } from './openBoxes'

/** Screens slide in for 500 ms, and nobody has read a price any sooner. */
const SETTLING_MS = 800

const stops = new WeakMap<HTMLElement, () => void>()

/**
 * For a button that charges, or whose deed can't be undone. A tap just after it has appeared, or after
 * what covered it has gone, was meant for what stood there before, and goes nowhere. Keys are free at
 * once: the focus has to be moved there first.
 */
export const vSettledTap: ObjectDirective<HTMLElement> = {
  mounted(element) {
    const settle = (_count: number, _before: unknown, onCleanup: (end: () => void) => void) => {
      element.style.pointerEvents = 'none'
      const timer = setTimeout(() => (element.style.pointerEvents = ''), SETTLING_MS)
      onCleanup(() => clearTimeout(timer))
    }
    stops.set(element, watch(countHandOvers, settle, { immediate: true }))
  },
  unmounted: (element) => stops.get(element)?.(),
}

import { watch, type ObjectDirective } from 'vue'
import { INERT } from './inertPage'
import { countHandOvers } from './openBoxes'

/** Screens slide in for 500 ms, and nobody has read a price any sooner. */
const SETTLING_MS = 1200
/** Whoever still taps has not read it either. */
const PAUSE_AFTER_TAP_MS = 800

const stops = new WeakMap<HTMLElement, () => void>()

/**
 * For a button that charges, whose deed can't be undone, or that takes away what must be read. A tap
 * just after it has appeared, or after what covered it has gone, was meant for what stood there before,
 * and goes nowhere. Keys are free at once: the focus has to be moved there first. The value `false`
 * switches it off; `uncovered` is for what always appears under a cover, and waits for its end.
 */
export const vSettledTap: ObjectDirective<HTMLElement, boolean | undefined, 'uncovered'> = {
  mounted(element, { value: isWanted = true, modifiers }) {
    if (!isWanted) return
    let takeTaps = () => {}
    const settle = () => {
      if (element.closest(INERT)) return // what covers it keeps the taps, and tells its end
      takeTaps()
      takeTaps = refuseTaps(element)
    }
    const stopWatching = watch(countHandOvers, settle, { immediate: !modifiers.uncovered })
    stops.set(element, () => {
      stopWatching()
      takeTaps()
    })
  },
  unmounted: (element) => stops.get(element)?.(),
}

function refuseTaps(element: HTMLElement): () => void {
  const timers = new Set<ReturnType<typeof setTimeout>>()
  function refuseFor(durationMs: number) {
    const timer = setTimeout(() => {
      timers.delete(timer)
      if (timers.size === 0) end()
    }, durationMs)
    timers.add(timer)
  }
  const refuseLonger = () => refuseFor(PAUSE_AFTER_TAP_MS)
  function end() {
    timers.forEach(clearTimeout)
    window.removeEventListener('pointerdown', refuseLonger, true)
    element.style.pointerEvents = ''
  }

  element.style.pointerEvents = 'none'
  window.addEventListener('pointerdown', refuseLonger, true)
  refuseFor(SETTLING_MS)
  return end
}

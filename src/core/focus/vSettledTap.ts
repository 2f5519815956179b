import { watch, type ObjectDirective } from 'vue'
import { platform } from '@/platform'
import { INERT } from './inertPage'
import { countHandOvers } from './openBoxes'

/** Screens slide in for 500 ms, and nobody has read a price any sooner. */
const SETTLING_MS = 1200
/** Whoever still taps has not read it either. */
const PAUSE_AFTER_TAP_MS = 800
/** Whoever taps on and on wants the button, and must get it. */
const LONGEST_PAUSE_MS = 2500
/** For a tap that was on its way when a mere notice came. */
const NOTICE_PAUSE_MS = 600

const stops = new WeakMap<HTMLElement, () => void>()

/**
 * For a button that charges, whose deed can't be undone, or that takes away what must be read. A tap
 * just after it has come into sight was meant for what stood there before, and goes nowhere; what
 * covers a button, or the whole app, takes it out of sight. Keys are free at once: the focus has to be
 * moved there first. The value `false` switches it off, and `notice` is for what only informs;
 * `uncovered` is for what always appears under a cover, and waits for its end.
 */
export const vSettledTap: ObjectDirective<
  HTMLElement,
  boolean | 'notice' | undefined,
  'uncovered'
> = {
  mounted(element, { value = true, modifiers }) {
    if (!value) return
    const longestMs = value === 'notice' ? NOTICE_PAUSE_MS : LONGEST_PAUSE_MS
    let isAppInFront = true
    let isInSight = false
    let takeTaps = () => {}
    function look() {
      const wasInSight = isInSight
      isInSight = isAppInFront && !element.closest(INERT)
      if (isInSight === wasInSight) return
      takeTaps()
      if (isInSight) takeTaps = refuseTaps(element, longestMs)
    }

    const stopWatching = watch(countHandOvers, look, { immediate: !modifiers.uncovered })
    const observer = new MutationObserver(look) // a game's own cover hands nothing over
    observer.observe(document.body, { subtree: true, attributeFilter: ['inert'] })
    const stopFollowing = platform.lifecycle.onVisibilityChange((isVisible) => {
      isAppInFront = isVisible
      look()
    })
    stops.set(element, () => {
      stopWatching()
      observer.disconnect()
      stopFollowing()
      takeTaps()
    })
  },
  unmounted: (element) => stops.get(element)?.(),
}

/** The time counts from the first frame that shows the element: a slow phone needs long for it. */
function refuseTaps(element: HTMLElement, longestMs: number): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  let freeAtMs = 0
  let latestMs = 0
  function refuseFor(durationMs: number) {
    const nowMs = performance.now()
    freeAtMs = Math.min(Math.max(freeAtMs, nowMs + durationMs), latestMs)
    clearTimeout(timer)
    timer = setTimeout(end, freeAtMs - nowMs)
  }
  const refuseLonger = () => refuseFor(PAUSE_AFTER_TAP_MS)
  function begin() {
    latestMs = performance.now() + longestMs
    refuseFor(SETTLING_MS)
    window.addEventListener('pointerdown', refuseLonger, true)
  }
  function end() {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
    window.removeEventListener('pointerdown', refuseLonger, true)
    element.style.pointerEvents = ''
  }

  element.style.pointerEvents = 'none'
  // The first call comes just before that frame is drawn.
  let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(begin)))
  return end
}

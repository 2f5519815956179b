import { onScopeDispose, readonly, ref, shallowRef, watch } from 'vue'
import { whenUncovered } from './openBoxes'

/** A region is heard when it changes, not when it comes out from under a box. */
const SETTLING_MS = 150
/** Whoever reads on through the page must not come upon it later. */
const LINGER_MS = 5000

/** An object of its own each time: the same words may be said twice. */
const latest = shallowRef({ text: '' })

/**
 * Tells those who listen to the screen what has changed on it, and leaves the focus where it is. What may
 * still change under a cover is given as a function.
 */
export function announce(text: string | (() => string)): void {
  whenUncovered(() => (latest.value = { text: typeof text === 'string' ? text : text() }))
}

/** The text of the one region that says it. */
export function useAnnouncement() {
  const spoken = ref('')
  let timer: ReturnType<typeof setTimeout> | undefined

  watch(latest, ({ text }) => {
    clearTimeout(timer)
    spoken.value = ''
    timer = setTimeout(() => {
      spoken.value = text
      timer = setTimeout(() => (spoken.value = ''), LINGER_MS)
    }, SETTLING_MS)
  })
  onScopeDispose(() => clearTimeout(timer))

  return readonly(spoken)
}

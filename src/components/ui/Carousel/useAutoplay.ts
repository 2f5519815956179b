/*
 * An interval calls turn(), but runs only while an IntersectionObserver sees the viewport. Both
 * begin on mounting and end with the returned stop(), after which nothing starts them again.
 */
import { onBeforeUnmount, onMounted } from 'vue'
import { prefersReducedMotion } from '@/components/ui/prefersReducedMotion'

/** Turns by itself while the carousel is on screen, until it is stopped for good. */
export function useAutoplay(
  viewport: () => HTMLElement | null,
  intervalMs: number | undefined,
  turn: () => void,
) {
  let timer: ReturnType<typeof setInterval> | undefined
  let observer: IntersectionObserver | undefined

  onMounted(() => {
    const element = viewport()
    if (!element || !intervalMs || prefersReducedMotion()) return
    observer = new IntersectionObserver((entries) => {
      // Cleared at each report, so there is never a second timer, and coming back into view begins
      // a full interval.
      clearInterval(timer)
      if (entries.at(-1)?.isIntersecting) timer = setInterval(turnWhenSeen, intervalMs)
    })
    observer.observe(element)
  })
  onBeforeUnmount(stop)

  function turnWhenSeen() {
    if (!document.hidden) turn()
  }

  function stop() {
    observer?.disconnect()
    clearInterval(timer)
  }

  return stop
}

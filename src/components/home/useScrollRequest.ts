import { onScopeDispose } from 'vue'
import { useRoute } from 'vue-router'
import { appState } from '@/appState'
import { prefersReducedMotion } from '@/components/ui/prefersReducedMotion'

const DELAY_MS = 1000

/** Scrolls an element of the shared container to a distance from the container's top. */
export function scrollToElement(element: Element, offsetPx: number): void {
  const container = appState.newAppContainer
  if (!container) return
  const distance = element.getBoundingClientRect().top - container.getBoundingClientRect().top
  container.scrollTo({
    top: container.scrollTop + distance - offsetPx,
    behavior: prefersReducedMotion() ? 'auto' : 'smooth',
  })
}

/**
 * Runs a scroll request once the screen has settled, and only on the home: a card can be kept alive
 * while another screen, with a query and a position of its own, stands in the same container.
 */
export function useScrollRequest(scroll: () => void): () => void {
  const route = useRoute()
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  return () => {
    clearTimeout(timer)
    timer = setTimeout(() => {
      if (route.name === 'home') scroll()
    }, DELAY_MS)
  }
}

import { INERT } from './inertPage'

/**
 * A screen, or a step of one, is known by its heading: without it a screen reader would read out all
 * that it holds. The heading may come only with the screen's data; until then the screen has the focus.
 */
export function focusHeading(screen: HTMLElement): void {
  if (findAndFocus(screen)) return
  screen.focus({ preventScroll: true })
  if (document.activeElement !== screen) return
  const observer = new MutationObserver(() => {
    const hasMovedOn = document.activeElement !== screen
    if (hasMovedOn || findAndFocus(screen)) observer.disconnect()
  })
  observer.observe(screen, { subtree: true, childList: true, attributeFilter: ['inert'] })
}

function findAndFocus(screen: HTMLElement): boolean {
  const heading = [...screen.querySelectorAll('h1')].find(
    (one) => !one.closest(INERT) && one.getClientRects().length > 0,
  )
  if (!heading) return false
  heading.tabIndex = -1
  heading.focus({ preventScroll: true })
  return true
}

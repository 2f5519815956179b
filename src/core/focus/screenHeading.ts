import { INERT } from './inertPage'

/** Only one screen at a time is given the focus. */
let observer: MutationObserver | undefined

/**
 * A screen, or a step of one, is known by its heading: without it a screen reader would read out all
 * that it holds. The heading may come only with the screen's data, be replaced by it, or slide in later;
 * until then the screen has the focus.
 */
export function focusHeading(screen: HTMLElement): void {
  observer?.disconnect()
  let place = focusIn(screen)
  observer = new MutationObserver((_changes, self) => {
    const focused = document.activeElement
    const isReplaced = !place.isConnected && focused === document.body
    // Once the heading has had the focus, a tap on an iPhone may give it to the screen, where it stays.
    const isAwaited = place === screen && focused === screen
    if (isAwaited || isReplaced) place = focusIn(screen)
    else if (focused !== place) self.disconnect()
  })
  observer.observe(screen, { subtree: true, childList: true, attributeFilter: ['inert', 'class'] })
}

/** The heading in sight has had the focus. */
export function isHeadingKnown(screen: Element): boolean {
  return findHeading(screen)?.hasAttribute('tabindex') ?? false
}

function findHeading(screen: Element): HTMLElement | undefined {
  return [...screen.querySelectorAll('h1')].find(
    (one) => !one.closest(INERT) && one.getClientRects().length > 0,
  )
}

function focusIn(screen: HTMLElement): HTMLElement {
  const heading = findHeading(screen)
  if (heading) {
    heading.tabIndex = -1
    heading.focus({ preventScroll: true })
    if (document.activeElement === heading) return heading // else it is still hidden
  }
  screen.focus({ preventScroll: true })
  return screen
}

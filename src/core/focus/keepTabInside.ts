import { INERT } from './inertPage'
import { follows } from './topmost'

export const STOPS = 'a[href], button, input, select, textarea, summary, iframe, [tabindex]'
const NO_STOP = '[tabindex="-1"], :disabled'

/** Leads the Tab key from the last stop of a box to its first, and the other way round. */
export function keepTabInside(box: HTMLElement, event: KeyboardEvent): void {
  const stops = [...box.querySelectorAll<HTMLElement>(STOPS)].filter(
    (stop) => !stop.matches(NO_STOP) && !stop.closest(INERT) && stop.getClientRects().length > 0,
  )
  const focused = document.activeElement ?? box
  const isAhead = (stop: Element) =>
    event.shiftKey ? follows(focused, stop) : follows(stop, focused)
  if (focused !== box && box.contains(focused) && stops.some(isAhead)) return
  event.preventDefault()
  stops.at(event.shiftKey ? -1 : 0)?.focus()
}

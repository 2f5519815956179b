const DOUBLE_TAP_MS = 500
const SAME_PLACE_PX = 40

/**
 * For a tap that brings something else under the finger: the second half of a double tap must not
 * press that. A key's click has no place, and nothing to drop.
 */
export function dropSecondTap({ detail, clientX, clientY }: MouseEvent): void {
  if (detail === 0) return
  const drop = (event: TouchEvent | MouseEvent) => {
    const place = 'touches' in event ? event.touches[0] : event
    if (!place || Math.hypot(place.clientX - clientX, place.clientY - clientY) > SAME_PLACE_PX)
      return
    event.stopImmediatePropagation()
    if (event.cancelable) event.preventDefault() // of a touch: its click
  }
  const options = { capture: true, passive: false }
  window.addEventListener('touchstart', drop, options)
  window.addEventListener('click', drop, options)
  setTimeout(() => {
    window.removeEventListener('touchstart', drop, options)
    window.removeEventListener('click', drop, options)
  }, DOUBLE_TAP_MS)
}

/** A browser follows a touch with a click, at the latest after waiting for a double tap. */
const CLICK_AFTER_TOUCH_MS = 700

/**
 * Listeners for `v-on` that make one press of a touch, a click or a key. A finger presses as soon as
 * it lands, except in an area that has to be scrolled: there it may have landed only for that.
 */
export function usePress(press: (event: Event) => void) {
  let hasPressedOnLanding = false
  let touchedAt = -Infinity

  const forgetTouch = () => (touchedAt = -Infinity)

  return {
    touchstartPassive(event: TouchEvent) {
      hasPressedOnLanding = !canBeScrolled(event.target as Element)
      if (!hasPressedOnLanding) return void forgetTouch()
      touchedAt = event.timeStamp
      press(event)
    },
    touchend(event: TouchEvent) {
      if (!hasPressedOnLanding) return
      touchedAt = event.timeStamp
      // The press has opened a message under the finger: the touch's click would answer it unread.
      if (event.cancelable && isCovered(event)) event.preventDefault()
    },
    pointerdown(event: PointerEvent) {
      if (event.pointerType === 'mouse') forgetTouch()
    },
    keydown: forgetTouch,
    click(event: MouseEvent) {
      if (event.timeStamp - touchedAt > CLICK_AFTER_TOUCH_MS) press(event)
    },
  }
}

function isCovered({ changedTouches, currentTarget }: TouchEvent): boolean {
  const touch = changedTouches?.[0]
  const top = touch && document.elementFromPoint(touch.clientX, touch.clientY)
  return !!top && !(currentTarget as Element).contains(top)
}

function canBeScrolled(element: Element | null): boolean {
  if (!element) return false
  const overflows = element.scrollHeight > element.clientHeight + 1
  if (overflows && /auto|scroll/.test(getComputedStyle(element).overflowY)) return true
  return canBeScrolled(element.parentElement)
}

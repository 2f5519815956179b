import type { Ref } from 'vue'

/** No hand is quite still: a press that strays less than this is still a tap. */
const TAP_TOLERANCE_PX = 8

/**
 * Lets a finger or the mouse move the window. Its place goes into `--left` and `--top`; the window's
 * style keeps it wholly on the screen, also when that shrinks.
 */
export function useWindowDrag(
  screen: Readonly<Ref<HTMLElement | null>>,
  window: Readonly<Ref<HTMLElement | null>>,
) {
  let mainClientRect = new DOMRect()
  /** Where inside the window the pointer went down. */
  let startXY = { x: 0, y: 0 }
  let press: PointerEvent | undefined
  let moved = false

  function startTouch(event: PointerEvent) {
    if (!event.isPrimary || event.button !== 0 || !screen.value || !window.value) return
    mainClientRect = screen.value.getBoundingClientRect()
    const { left, top } = window.value.getBoundingClientRect()
    startXY = { x: event.clientX - left, y: event.clientY - top }
    press = event
    moved = false
    // By what was pressed: were it the window, a button in it would never get its click.
    if (event.target instanceof Element) event.target.setPointerCapture(event.pointerId)
  }

  function moveTouch({ pointerId, clientX, clientY }: PointerEvent) {
    if (pointerId !== press?.pointerId || !window.value) return
    moved ||= Math.hypot(clientX - press.clientX, clientY - press.clientY) > TAP_TOLERANCE_PX
    if (!moved) return
    window.value.style.setProperty('--left', `${clientX - startXY.x - mainClientRect.left}px`)
    window.value.style.setProperty('--top', `${clientY - startXY.y - mainClientRect.top}px`)
  }

  function endTouch({ pointerId }: PointerEvent) {
    if (pointerId === press?.pointerId) press = undefined
  }

  /** A mouse ends its drag with a click. That of a key has no `detail`, and always counts. */
  function stopClickOfDrag(click: MouseEvent) {
    if (moved && click.detail > 0) click.stopPropagation()
  }

  return { startTouch, moveTouch, endTouch, stopClickOfDrag }
}

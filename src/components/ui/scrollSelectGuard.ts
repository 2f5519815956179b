const TAP_TOLERANCE_PX = 10

/**
 * Keeps a touch that scrolled from acting as a tap. The area hands over its touches, the last of
 * them in the capture phase: `@touchend.capture="noSelectWhenScrollEnd"`.
 */
export function useScrollSelectGuard() {
  let start: Touch | undefined
  let hasScrolled = false

  return {
    noSelectWhenScrollStart({ touches }: TouchEvent) {
      start = touches[0]
      hasScrolled = false
    },
    noSelectWhenScrollMove({ touches }: TouchEvent) {
      const now = touches[0]
      if (!start || !now) return
      const distance = Math.hypot(now.clientX - start.clientX, now.clientY - start.clientY)
      hasScrolled ||= distance > TAP_TOLERANCE_PX
    },
    noSelectWhenScrollEnd(touch: TouchEvent) {
      if (!hasScrolled) return
      touch.stopPropagation()
      if (touch.cancelable) touch.preventDefault() // else a click may follow
    },
  }
}

import { onScopeDispose } from 'vue'

/** The handlers of an element that does something when it is held: `v-on="useLongPress(…)"`. */
export function useLongPress(durationMs: number, action: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let hasActed = false

  function start() {
    hasActed = false
    timer ??= setTimeout(() => {
      timer = undefined
      hasActed = true
      action()
    }, durationMs)
  }

  function stop() {
    clearTimeout(timer)
    timer = undefined
  }

  /** A finger that was held long enough has done its part: no click may follow. */
  function endTouch(event: TouchEvent) {
    if (hasActed) event.preventDefault()
    stop()
  }

  onScopeDispose(stop)
  return {
    touchstart: start,
    mousedown: start,
    touchend: endTouch,
    touchcancel: stop,
    click: stop,
    mouseleave: stop,
  }
}

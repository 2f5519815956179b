import type { Ref } from 'vue'

/** Lets a finger move the window; let go, it comes to rest wholly on the screen. */
export function useWindowDrag(
  screen: Readonly<Ref<HTMLElement | null>>,
  window: Readonly<Ref<HTMLElement | null>>,
) {
  let mainClientRect = new DOMRect()
  /** Where inside the window the finger went down. */
  let startXY = { x: 0, y: 0 }
  let moved = false

  function place(x: number, y: number) {
    if (!window.value) return
    window.value.style.left = `${x}px`
    window.value.style.top = `${y}px`
  }

  function startTouch({ touches: [finger] }: TouchEvent) {
    if (!finger || !screen.value || !window.value) return
    mainClientRect = screen.value.getBoundingClientRect()
    const { left, top } = window.value.getBoundingClientRect()
    startXY = { x: finger.pageX - left, y: finger.pageY - top }
    moved = false
  }

  function moveTouch({ touches: [finger] }: TouchEvent) {
    if (!finger) return
    place(
      finger.pageX - startXY.x - mainClientRect.left,
      finger.pageY - startXY.y - mainClientRect.top,
    )
    moved = true
  }

  function endTouch() {
    if (!window.value || !moved) return
    const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = window.value
    const within = (value: number, longest: number) => Math.max(0, Math.min(value, longest))
    place(
      within(offsetLeft, mainClientRect.width - offsetWidth),
      within(offsetTop, mainClientRect.height - offsetHeight),
    )
  }

  return { startTouch, moveTouch, endTouch, hasMoved: () => moved }
}

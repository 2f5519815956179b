import { onScopeDispose } from 'vue'
import { countHandOvers } from './openBoxes'

const DOUBLE_TAP_MS = 400
const DOUBLE_TAP_PX = 30
/** Whoever taps on and on means what is there now. */
const LONGEST_GESTURE_MS = 1000

/**
 * One gesture presses once. A key that is held down, or the second half of a double tap, would
 * outlast a box and press what the player has not seen yet: what lay beneath it, or the next box.
 */
export function useSinglePress(): void {
  let lastPress: PointerEvent | undefined
  let handOversAtLastPress = 0
  let leftOverUntilMs = 0
  let isLeftOver = false

  function notePress(press: PointerEvent) {
    if (!lastPress || !isDoubleTap(lastPress, press)) leftOverUntilMs = 0
    else if (handOversAtLastPress !== countHandOvers()) {
      leftOverUntilMs = press.timeStamp + LONGEST_GESTURE_MS
    }
    isLeftOver = press.timeStamp < leftOverUntilMs
    handOversAtLastPress = countHandOvers()
    lastPress = press
  }

  /** For what presses as soon as a finger lands. */
  function dropSecondLanding(event: TouchEvent) {
    if (isLeftOver) event.stopPropagation()
  }

  /** Takes the click away, whose `detail` an iPhone doesn't count up. A drag still hears its end. */
  function dropSecondTap(event: TouchEvent) {
    if (isLeftOver && event.cancelable) event.preventDefault()
  }

  function dropSecondClick(event: MouseEvent) {
    if (isLeftOver && event.detail > 1) drop(event)
  }

  listen('keydown', dropHeldKey)
  listen('pointerdown', notePress)
  listen('touchstart', dropSecondLanding)
  listen('touchend', dropSecondTap)
  listen('mousedown', dropSecondClick) // it would move the focus
  listen('click', dropSecondClick)
}

function isDoubleTap(first: PointerEvent, second: PointerEvent): boolean {
  const distancePx = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY)
  return second.timeStamp - first.timeStamp < DOUBLE_TAP_MS && distancePx < DOUBLE_TAP_PX
}

function dropHeldKey(event: KeyboardEvent): void {
  const { key, repeat, target } = event
  const isPressing =
    key === 'Escape' ||
    (key === 'Enter' && !(target instanceof HTMLTextAreaElement)) ||
    (key === ' ' && target instanceof HTMLButtonElement)
  if (repeat && isPressing) drop(event)
}

function drop(event: Event): void {
  event.preventDefault()
  event.stopPropagation()
}

function listen<Name extends keyof WindowEventMap>(
  name: Name,
  handler: (event: WindowEventMap[Name]) => void,
): void {
  window.addEventListener(name, handler, true)
  onScopeDispose(() => window.removeEventListener(name, handler, true))
}

import { ref } from 'vue'
import { inertAround, isAvailable, watchPage } from './inertPage'
import { keepTabInside } from './keepTabInside'
import { focusHeading } from './screenHeading'
import { topmost } from './topmost'

const boxes = new Set<HTMLElement>()
/** The one box that can be used; none while the page itself can. */
let top: HTMLElement | undefined
/** Where the focus was when a box, or the page (`document.body`), was covered. */
const lastFocus = new WeakMap<HTMLElement, HTMLElement>()
let stopGuarding: (() => void) | undefined
let isUpdateDue = false
let onUncovered: (() => void) | undefined
const handOvers = ref(0)

/** Makes a box modal until the returned function is called. Components use `useModalFocus`. */
export function openBox(box: HTMLElement): () => void {
  boxes.add(box)
  stopGuarding ??= startGuarding()
  updateSoon()
  return () => {
    boxes.delete(box)
    lastFocus.delete(box)
    updateSoon()
  }
}

/** Something lies over the page: a message, a sheet, the loading cover. */
export function isBoxOpen(): boolean {
  return top !== undefined
}

/**
 * Moves the focus to a place in the page, or in an open box: at once, or when nothing lies over it any
 * more. A place with `data-screen` gives it to its heading.
 */
export function focusInPage(element: HTMLElement): void {
  const owner = [...boxes].find((box) => box.contains(element)) ?? document.body
  lastFocus.set(owner, element)
  if (top && top !== owner) return
  handOver()
  focus(element)
}

/** At once, or when the last box has gone. Only the latest call counts. */
export function whenUncovered(run: () => void): void {
  onUncovered = run
  updateSoon()
}

/** The phone's back button is the Esc key of the box in front. False when no box has answered it. */
export function closeTopBox(): boolean {
  const escape = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true })
  return top !== undefined && !top.dispatchEvent(escape)
}

/** For a press that brings something else under the finger: a second tap is not for that. */
export function handOver(): void {
  handOvers.value += 1
}

/** How often another box, the page, or another place in it has become the one to be used. */
export function countHandOvers(): number {
  return handOvers.value
}

/**
 * After the whole render, so that a cover hands over to a message without the page between them;
 * but in the same task, so that no key and no tap comes first.
 */
function updateSoon(): void {
  if (isUpdateDue) return
  isUpdateDue = true
  queueMicrotask(update)
}

function update(): void {
  isUpdateDue = false
  const previous = top
  top = findTop()
  if (top !== previous) rememberFocus(previous)
  inertAround(top)
  if (boxes.size === 0) {
    stopGuarding?.()
    stopGuarding = undefined
  }

  if (top !== previous) handOverFocus(previous)
  else if (top && !holdsFocus(top)) focus(top)

  if (top) return
  onUncovered?.()
  onUncovered = undefined
}

/** A video in full screen hides every box. Were it inert, nothing would lead out of it. */
function findTop(): HTMLElement | undefined {
  const box = topmost([...boxes].filter(isAvailable))
  const { fullscreenElement } = document
  return box && fullscreenElement instanceof HTMLElement ? fullscreenElement : box
}

function rememberFocus(box: HTMLElement | undefined): void {
  if (box && !boxes.has(box)) return
  const owner = box ?? document.body
  const focused = document.activeElement
  if (focused instanceof HTMLElement && focused !== document.body && owner.contains(focused)) {
    lastFocus.set(owner, focused)
  }
}

function handOverFocus(previous: HTMLElement | undefined): void {
  handOver()
  // A box that slides out is still in the page, and its button must not be pressed once more.
  const focused = document.activeElement
  if (focused instanceof HTMLElement && previous?.contains(focused)) focused.blur()

  const owner = top ?? document.body
  const last = lastFocus.get(owner)
  // A button that can't be pressed any more leaves the focus to the screen or box around it.
  const place = last?.matches(':disabled') ? last.closest<HTMLElement>('[tabindex="-1"]') : last
  focus(place ?? top?.querySelector<HTMLElement>('[autofocus]'))
  lastFocus.delete(owner)
  if (top && !holdsFocus(top)) focus(top)
}

function holdsFocus(box: HTMLElement): boolean {
  const focused = document.activeElement
  return box.contains(focused) && !focused?.matches(':disabled')
}

function focus(element: HTMLElement | null | undefined): void {
  if (element?.matches('[data-screen]')) focusHeading(element)
  else element?.focus({ preventScroll: true })
}

/** Also stands in for `inert`, which iOS has only since 15.5. */
function startGuarding(): () => void {
  const stopWatching = watchPage(updateSoon)
  window.addEventListener('focusin', updateSoon, true)
  window.addEventListener('fullscreenchange', updateSoon, true)
  window.addEventListener('keydown', guardTab, true)
  window.addEventListener('click', guardClick, true)
  return () => {
    stopWatching()
    window.removeEventListener('focusin', updateSoon, true)
    window.removeEventListener('fullscreenchange', updateSoon, true)
    window.removeEventListener('keydown', guardTab, true)
    window.removeEventListener('click', guardClick, true)
  }
}

function guardTab(event: KeyboardEvent): void {
  if (top && event.key === 'Tab') keepTabInside(top, event)
}

/** A screen reader clicks through a veil. The veil itself, around the box, keeps its taps. */
function guardClick(event: MouseEvent): void {
  const { target, isTrusted } = event
  if (!top || !isTrusted || !(target instanceof Node)) return
  updateSoon() // a tap on the veil drops the focus, and Esc would be lost with it
  if (top.contains(target) || target.contains(top)) return
  event.preventDefault()
  event.stopPropagation()
}

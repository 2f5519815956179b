import { ref } from 'vue'
import { inertAround, isAvailable, lineage, watchPage } from './inertPage'
import { keepTabInside } from './keepTabInside'
import { focusHeading, isHeadingKnown } from './screenHeading'
import { topmost } from './topmost'

const boxes = new Set<HTMLElement>()
/** The one box that can be used; none while the page itself can. */
let top: HTMLElement | undefined
/**
 * Where the focus was when a box, or the page (`document.body`), was covered, and what held that place:
 * it may go meanwhile.
 */
const lastFocus = new WeakMap<HTMLElement, Element[]>()
/**
 * Screens that had the focus themselves when they were covered, though their heading was known: a tap on
 * a button does that on an iPhone. Back at the heading, an old one would also scroll there.
 */
const tappedScreens = new WeakSet<Element>()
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
  lastFocus.set(owner, lineage(element))
  tappedScreens.delete(element)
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
    lastFocus.set(owner, lineage(focused))
    if (isHeadingKnown(focused)) tappedScreens.add(focused)
  }
}

function handOverFocus(previous: HTMLElement | undefined): void {
  handOver()
  // A box that slides out is still in the page, and its button must not be pressed once more.
  const focused = document.activeElement
  if (focused instanceof HTMLElement && previous?.contains(focused)) focused.blur()

  const owner = top ?? document.body
  focus(placeLeft(lastFocus.get(owner)) ?? top?.querySelector<HTMLElement>('[autofocus]'))
  lastFocus.delete(owner)
  if (top && !holdsFocus(top)) focus(top)
}

/** A button that has gone, or can't be pressed any more, leaves the focus to the screen or box around it. */
function placeLeft([last, ...around]: readonly Element[] = []): Element | undefined {
  if (last?.isConnected && !last.matches(':disabled')) return last
  return around.find((element) => element.isConnected && element.matches('[tabindex="-1"]'))
}

function holdsFocus(box: HTMLElement): boolean {
  const focused = document.activeElement
  return box.contains(focused) && !focused?.matches(':disabled')
}

function focus(element: Element | null | undefined): void {
  if (!(element instanceof HTMLElement)) return
  if (element.matches('[data-screen]') && !tappedScreens.delete(element)) focusHeading(element)
  else element.focus({ preventScroll: true })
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

import { closeMessage, showMessage } from './messageRequests'
import { ZEVO_MESSAGES, type MessageEntry } from './messages'

/** What the box shows. */
export interface ShownMessage {
  message: MessageEntry
  /** It has buttons, and the player has pressed none yet. */
  awaitsAnswer: boolean
}

interface Hold {
  message: MessageEntry
  options: { notrasparent?: boolean; values?: readonly unknown[] }
}

/** Everybody who still waits, whatever the box shows meanwhile. */
const holds = new Set<Hold>()
let shown: ShownMessage | undefined
let isShownByOthers = false
let answeredAtMs = -Infinity

/**
 * Shows a message without buttons until the last of its users has called the returned function; a
 * second call does nothing. It gives way to every other message, and comes back when that has gone.
 */
export function holdMessage(message: MessageEntry, options: Hold['options'] = {}): () => void {
  const hold = { message, options }
  holds.add(hold)
  showHeld(hold)
  return () => {
    if (holds.delete(hold) && holds.size === 0 && !isShownByOthers) closeMessage()
  }
}

function showHeld({ message, options }: Hold): void {
  if (awaitsAnswer()) return
  // The box doesn't tell the end of a pop-up that a cover replaces: the back button would stay dead.
  if (shown && shown.message.type !== 'progress') closeMessage()
  showMessage(message, options)
}

/** Shows `LOADING` until the returned function is called. */
export function beginWaiting(options?: Hold['options']): () => void {
  return holdMessage(ZEVO_MESSAGES.LOADING, options)
}

/** Shows `LOADING` until the work has ended, however it ends. The work must end: a request does. */
export function whileWaiting<Result>(work: () => Promise<Result>): Promise<Result> {
  const endWaiting = beginWaiting()
  const result = new Promise<Result>((resolve) => resolve(work()))
  // Not `finally`: its promise comes after the screen's update, and the cover would blink between
  // two steps.
  result.then(endWaiting, endWaiting)
  return result
}

export function isWaiting(): boolean {
  return holds.size > 0
}

/** A message with buttons is in the box. */
export function awaitsAnswer(): boolean {
  return shown?.awaitsAnswer ?? false
}

export function msSinceLastAnswer(): number {
  return performance.now() - answeredAtMs
}

/** For the box alone, which tells each change. */
export function noteShownMessage(now: ShownMessage | undefined): void {
  const isAnswered = awaitsAnswer() && now?.message === shown?.message && !now?.awaitsAnswer
  if (isAnswered) answeredAtMs = performance.now()
  shown = now
  isShownByOthers = now !== undefined && !isHeld(now.message)
  // Not at once: the pressed button may bring its message back with the next update.
  if (!now && isWaiting()) setTimeout(bringBackHeld)
}

/** The box gets a copy of the entry, with the values filled in; `cod` alone is not unique. */
function isHeld({ cod, titolo }: MessageEntry): boolean {
  return [...holds].some(({ message }) => message.cod === cod && message.titolo === titolo)
}

function bringBackHeld(): void {
  const latest = [...holds].pop()
  if (latest && !shown) showHeld(latest)
}

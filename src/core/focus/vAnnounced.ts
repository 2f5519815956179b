import type { ObjectDirective } from 'vue'
import { announce } from './announce'
import { handFocusBack } from './vHandsFocusBack'

const announced = new WeakMap<HTMLElement, string>()

/**
 * For what comes by itself while the player may be busy elsewhere on the screen. When it also goes by
 * itself, it hands the focus back.
 */
export const vAnnounced: ObjectDirective<HTMLElement> = {
  mounted: announceText,
  updated: announceText,
  beforeUnmount: handFocusBack,
}

function announceText(element: HTMLElement): void {
  const text = textOf(element)
  if (text === announced.get(element)) return
  announced.set(element, text)
  announce(text)
}

/** `textContent` would join the last word of a line to the first one of the next. */
export function textOf(element: HTMLElement): string {
  const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
  const words: string[] = []
  while (walker.nextNode()) words.push(walker.currentNode.textContent?.trim() ?? '')
  return words.filter(Boolean).join(' ')
}

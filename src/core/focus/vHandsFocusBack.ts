import type { ObjectDirective } from 'vue'
import { focusInPage } from './openBoxes'

/** For what goes while the focus may be on it: a player at the keyboard must not have to begin anew. */
export const vHandsFocusBack: ObjectDirective<HTMLElement> = { beforeUnmount: handFocusBack }

export function handFocusBack(element: HTMLElement): void {
  const screen = element.closest<HTMLElement>('[data-screen]')
  if (screen && element.contains(document.activeElement)) focusInPage(screen)
}

import type { ObjectDirective } from 'vue'
import { focusInPage } from './openBoxes'

/**
 * For the answer to what the player has asked, such as an outcome: the control that led here has gone,
 * and with it the keyboard's place.
 */
export const vTakesFocus: ObjectDirective<HTMLElement, boolean | undefined> = {
  mounted(element, { value: hasAsked = true }) {
    if (!hasAsked) return
    element.tabIndex = -1
    focusInPage(element)
  },
}

import { watch } from 'vue'
import { openBox } from './openBoxes'

/**
 * For whatever lies over the app: a message, a sheet, a panel, the loading cover. While it is the
 * topmost one, all else is inert and the focus stays in it; afterwards the focus goes back.
 *
 * The box has `tabindex="-1"` and stands inside its veil. It takes the focus itself, unless something
 * in it has `autofocus`. Only a box that stays in the page when it is closed needs `isOpen`.
 */
export function useModalFocus(
  box: () => HTMLElement | null,
  isOpen: () => boolean = () => true,
): void {
  watch(
    () => (isOpen() ? box() : null),
    (element, _previous, onCleanup) => {
      if (element) onCleanup(openBox(element))
    },
    { flush: 'post' },
  )
}

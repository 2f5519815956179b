import { onBeforeUnmount, onMounted } from 'vue'
import { useBoxFocus } from './useBoxFocus'

const FOCUSABLE = ['a[href]', 'button', 'input', 'select', 'textarea']
  .map((element) => `${element}:not(:disabled)`)
  .join()

/** The boxes on screen, the topmost last: only that one keeps the focus. */
const openBoxes: HTMLElement[] = []

/** For a box that is modal as long as it lives: Tab must not lead to what lies below it. */
export function useModalFocus(box: () => HTMLElement | null): void {
  useBoxFocus(box, () => true)
  let element: HTMLElement | null = null

  function keepFocus(event: KeyboardEvent) {
    if (event.key !== 'Tab' || !element || openBoxes.at(-1) !== element) return
    const stops = [...element.querySelectorAll<HTMLElement>(FOCUSABLE)]
    const position = stops.indexOf(document.activeElement as HTMLElement)
    const isLeaving = event.shiftKey ? position <= 0 : position < 0 || position === stops.length - 1
    if (!isLeaving) return
    event.preventDefault()
    ;(stops.at(event.shiftKey ? -1 : 0) ?? element).focus()
  }

  onMounted(() => {
    element = box()
    if (element) openBoxes.push(element)
    document.addEventListener('keydown', keepFocus)
  })
  onBeforeUnmount(() => {
    document.removeEventListener('keydown', keepFocus)
    if (element) openBoxes.splice(openBoxes.indexOf(element), 1)
  })
}

import { nextTick, watch } from 'vue'

/** A card that opens or closes loses some buttons; the focus of such a one goes to its toggle. */
export function useToggleFocus(
  isOpen: () => boolean,
  card: () => HTMLElement | null,
  toggle: () => HTMLElement | null,
): void {
  watch(isOpen, async () => {
    const focused = document.activeElement
    if (!focused || !card()?.contains(focused)) return
    // Keys need to see where they are; under a finger the home keeps still.
    const preventScroll = !focused.matches(':focus-visible')
    await nextTick()
    if (!focused.isConnected) toggle()?.focus({ preventScroll })
  })
}

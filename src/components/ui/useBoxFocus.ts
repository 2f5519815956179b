import { nextTick, onScopeDispose, watch } from 'vue'

/** A box that opens takes the focus, and gives it back to where it was when it closes. */
export function useBoxFocus(box: () => HTMLElement | null, isOpen: () => boolean) {
  let previous: Element | null = null

  async function take() {
    previous = document.activeElement
    await Promise.resolve() // the update that draws the box may not have been ordered yet
    await nextTick()
    if (isOpen()) box()?.focus({ preventScroll: true })
  }

  function giveBack() {
    const current = document.activeElement
    const isFree = current === document.body || box()?.contains(current)
    if (isFree && previous instanceof HTMLElement) previous.focus({ preventScroll: true })
    previous = null
  }

  // At once: when the box has gone from the page, its focus has gone with it.
  watch(isOpen, (open) => (open ? take() : giveBack()), { immediate: true, flush: 'sync' })
  onScopeDispose(giveBack)
}

import { onScopeDispose } from 'vue'

/**
 * An Enter that is held down presses once. Else it would press again before a cover is up, or
 * outlast the cover and press whatever has the focus then.
 */
export function useSingleEnter(): void {
  function dropRepeat(event: KeyboardEvent) {
    const isHeldEnter = event.repeat && event.key === 'Enter'
    if (!isHeldEnter || event.target instanceof HTMLTextAreaElement) return
    event.preventDefault()
    event.stopPropagation()
  }

  window.addEventListener('keydown', dropRepeat, true)
  onScopeDispose(() => window.removeEventListener('keydown', dropRepeat, true))
}

import { onScopeDispose, watch } from 'vue'

/**
 * Begins a visit each time the screen is shown. Its signal ends when the player leaves, and with it
 * the camera. The returned function begins anew.
 */
export function useVisits(
  isShown: () => boolean,
  visit: (signal: AbortSignal) => Promise<void>,
): () => void {
  let leaving = new AbortController()

  function begin() {
    leaving.abort()
    leaving = new AbortController()
    void visit(leaving.signal)
  }

  watch(isShown, (isNowShown) => (isNowShown ? begin() : leaving.abort()), { immediate: true })
  onScopeDispose(() => leaving.abort())

  return begin
}

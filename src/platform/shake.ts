import { findPlugin } from './plugins'

export const shake = {
  /** Answers the function that stops watching. A browser never reports a shake. */
  watch(onShake: () => void, sensitivity: number): () => void {
    const watcher = findPlugin('ShakeWatcher')
    watcher?.start(onShake, sensitivity)
    return () => watcher?.stop()
  },
}

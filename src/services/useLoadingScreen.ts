import { onScopeDispose } from 'vue'
import { service } from '@/core/instanceServices'

/** Gives a function that blocks the screen while its work lasts, or until the player has left. */
export function useLoadingScreen() {
  const loading = service('LoadingService')
  let runningCount = 0

  function end() {
    if (runningCount === 0) return
    runningCount -= 1
    loading.Loading(false)
  }

  onScopeDispose(() => {
    while (runningCount > 0) end()
  })

  return async function whileLoading(work: () => Promise<void>): Promise<void> {
    runningCount += 1
    loading.Loading(true)
    try {
      await work()
    } finally {
      end()
    }
  }
}

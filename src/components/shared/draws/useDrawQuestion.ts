import { onScopeDispose } from 'vue'
import { untilAborted } from '@/core/draws/untilAborted'
import { whileWaiting } from '@/core/waiting'

/**
 * One matter that a screen asks about. Only the latest question counts: the next one, or the end of
 * the screen, drops the answer and the loading cover of the one before.
 */
export function useDrawQuestion() {
  let latest: AbortController | undefined
  onScopeDispose(() => latest?.abort())

  return {
    async send<Answer>(
      request: () => Promise<Answer>,
      take: (answer: Answer) => void,
      fail: (error: unknown) => void,
    ) {
      latest?.abort()
      latest = new AbortController()
      const { signal } = latest
      try {
        take(await whileWaiting(() => untilAborted(request(), signal)))
      } catch (error) {
        if (!signal.aborted) fail(error)
      }
    },
  }
}

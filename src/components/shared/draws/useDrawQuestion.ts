import { onScopeDispose } from 'vue'
import { untilAborted } from '@/core/draws/untilAborted'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { whileWaiting } from '@/core/waiting'

const { COMMON_SERVICE } = PUBLIC_EVENTS_ZEVO

export type DrawRequest = Exclude<keyof typeof COMMON_SERVICE, 'BUS_EVENT'>

/**
 * One matter that a screen asks about. Only the latest question counts: the next one, or the end of
 * the screen, drops the answer and the loading cover of the one before.
 */
export function useDrawQuestion() {
  let latest: AbortController | undefined
  onScopeDispose(() => latest?.abort())

  function begin(): AbortSignal {
    latest?.abort()
    latest = new AbortController()
    return latest.signal
  }

  return {
    /** Asks the common services, which call back only with an answer that holds something. */
    ask(request: DrawRequest, data: unknown, take: (answer: unknown) => void) {
      COMMON_SERVICE.BUS_EVENT.emit(COMMON_SERVICE[request], data, take, begin())
    },
    /** Sends the screen's own request. A failure is only logged when nobody takes it. */
    async send<Answer>(
      request: () => Promise<Answer>,
      take: (answer: Answer) => void,
      fail: (error: unknown) => void = (error) => console.warn('[draw archive]', error),
    ) {
      const signal = begin()
      try {
        take(await whileWaiting(() => untilAborted(request(), signal)))
      } catch (error) {
        if (!signal.aborted) fail(error)
      }
    },
  }
}

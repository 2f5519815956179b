import { onScopeDispose, ref, watch } from 'vue'

interface RestartSetup {
  /** How long the summary stays. */
  pauseMs: () => number
  /** Null while the next draw is unknown. */
  secondsToDraw: () => number | null
  isDetailOpen: () => boolean
  /**
   * The player waits for the outcome, logs in, or sees another screen. Afterwards the summary stays
   * as long as at first: the outcome may still be wanted.
   */
  isHeld: () => boolean
  restart: () => void
}

const AT_ONCE_MS = 100

/** After the outcome was read, the next draw must not be missed. */
export function delayAfterDetailMs(secondsToDraw: number | null, pauseMs: number): number {
  if (secondsToDraw === null) return pauseMs
  return secondsToDraw > 0 ? Math.min(secondsToDraw * 1000, pauseMs) : AT_ONCE_MS
}

/** Goes on to the next draw, some time after a show has ended. */
export function useRestart(setup: RestartSetup) {
  const isOver = ref(false)
  let timeRestartExtractionTime: ReturnType<typeof setTimeout> | undefined
  const cancel = () => clearTimeout(timeRestartExtractionTime)

  watch(
    [() => isOver.value && !setup.isHeld() && !setup.isDetailOpen(), setup.isDetailOpen],
    ([isSummaryLeft], [, wasDetailOpen]) => {
      cancel()
      if (!isSummaryLeft) return
      const pauseMs = setup.pauseMs()
      const delayMs = wasDetailOpen ? delayAfterDetailMs(setup.secondsToDraw(), pauseMs) : pauseMs
      timeRestartExtractionTime = setTimeout(setup.restart, delayMs)
    },
  )
  onScopeDispose(cancel)

  return {
    /** The show is over. With the detail open, its closing decides. */
    goNext: () => void (isOver.value = true),
  }
}

import { onScopeDispose, ref, watch } from 'vue'

interface RestartSetup {
  /** How long the summary stays. */
  pauseMs: () => number
  /** Null while the next draw is unknown. */
  secondsToDraw: () => number | null
  isDetailOpen: () => boolean
  /** The player waits for the outcome, or sees another screen: a restart that falls due waits, too. */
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
  const isDue = ref(false)
  let timeRestartExtractionTime: ReturnType<typeof setTimeout> | undefined

  function cancel() {
    clearTimeout(timeRestartExtractionTime)
    isDue.value = false
  }

  function gotoNextExtraction(delayMs: number) {
    cancel()
    timeRestartExtractionTime = setTimeout(() => (isDue.value = true), delayMs)
  }

  watch(
    () => isDue.value && !setup.isHeld() && !setup.isDetailOpen(),
    (canRestart) => {
      if (canRestart) setup.restart()
    },
  )
  watch(setup.isDetailOpen, (isOpen) => {
    if (isOpen) cancel()
    else gotoNextExtraction(delayAfterDetailMs(setup.secondsToDraw(), setup.pauseMs()))
  })
  onScopeDispose(cancel)

  return {
    /** The show is over. With the detail open, its closing decides. */
    goNext() {
      if (!setup.isDetailOpen()) gotoNextExtraction(setup.pauseMs())
    },
  }
}

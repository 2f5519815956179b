import { appState } from '@/appState'
import { logInfo } from '@/core/Logger'
import { BUS } from '@/core/events/viewBus'
import type { StreamingTrackingInfo } from './videoConfig'
import { NO_DURATIONS, viewingDurations } from './viewingDurations'

type Interaction = 'play' | 'pause' | 'fullscreen' | 'dispose'

const END_MARGIN_SECONDS = 3

/**
 * Counts how long a stream is watched and reports what the player does with it. The counter must
 * outlive the component for its last report, so it ends with "dispose".
 */
export function useViewingTime(trackingInfo: () => StreamingTrackingInfo | undefined) {
  let showUserTime = 0
  let intervalHandler: ReturnType<typeof setInterval> | undefined

  function coreUserTimeShow(command: 'START' | 'STOP' | 'CLEAR') {
    clearInterval(intervalHandler)
    if (command === 'START') intervalHandler = setInterval(() => (showUserTime += 1), 1000)
    if (command === 'CLEAR') showUserTime = 0
  }

  /** `wasPlaying` counts for "dispose" only: a stream watched to its end is reported as complete. */
  function coreStreamingTimeView(interaction: Interaction, wasPlaying = false) {
    const info = trackingInfo()
    if (!info) return
    if (interaction === 'play') coreUserTimeShow('START')
    if (interaction === 'pause') coreUserTimeShow('STOP')

    const isEnd = interaction === 'dispose'
    if (!isEnd || (wasPlaying && streamingCompleteCheckTime(info))) {
      const hasDurations = isEnd || interaction === 'pause'
      dispatchTracking(info, {
        streamingInteraction: isEnd ? 'complete' : interaction,
        ...(hasDurations ? viewingDurations(showUserTime) : NO_DURATIONS),
      })
    }
    if (isEnd) coreUserTimeShow('CLEAR')
  }

  return { coreStreamingTimeView }
}

function dispatchTracking({ eventKey, key }: StreamingTrackingInfo, data: Record<string, unknown>) {
  BUS.emit(eventKey, key, data)
}

/** Whether the window of the stream is over, or as good as over. */
function streamingCompleteCheckTime({ streamingTime }: StreamingTrackingInfo): boolean {
  const now = appState.timeStampServer
  if (!streamingTime || !now) return false
  const end = now
    .set({ ...streamingTime.streamingEndPeriod, second: 0 })
    .minus({ seconds: END_MARGIN_SECONDS })
  const isOver = now > end
  logInfo('[videoPlayer]', `periodo di streaming ${isOver ? 'disattivo' : 'attivo'}`)
  return isOver
}

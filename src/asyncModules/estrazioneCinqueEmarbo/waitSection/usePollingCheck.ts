import { onScopeDispose, watch } from 'vue'
import { isShowSeen } from '@/components/shared/draws/show/useShowTimeline'
import { ZEVO_STORE } from '@/core/store'
import type { DrawTime } from '../drawnDraw'

const pollingCheckEstrazione5minuti = 10_000

/** From the last seconds before a draw on, asks again and again whether it is there. */
export function usePollingCheck(check: (time: DrawTime) => void) {
  const nextDraw = ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO
  /** Both, since a slow phone can miss the three seconds. */
  const isDue = () => nextDraw.countDown3seconds || nextDraw.readyToWatch
  /** Stays the same when the model moves on to the following draw. */
  let awaited: DrawTime | undefined
  let polling: ReturnType<typeof setInterval> | undefined

  function pollingCheckStart() {
    const { startExtrationDate, progGiornaliero } = nextDraw
    if (!startExtrationDate || progGiornaliero === null) return
    awaited = { orarioInizioEstrazione: startExtrationDate, progGiornaliero }
    clearInterval(polling)
    polling = setInterval(checkIfSeen, pollingCheckEstrazione5minuti)
  }

  /** Behind a game the draw would begin unseen. */
  function checkIfSeen() {
    if (awaited && isShowSeen()) check(awaited)
  }

  if (isDue()) pollingCheckStart()
  watch(isDue, (isNowDue) => {
    if (!isNowDue) return
    pollingCheckStart()
    checkIfSeen()
  })
  onScopeDispose(() => clearInterval(polling))
}

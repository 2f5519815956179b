import { computed, onScopeDispose, watch } from 'vue'
import { useBus } from '@/core/events/viewBus'
import { emitGame } from '../engine/gameEvents'
import type { MarboRoot } from '../root/useMarboRoot'

/** Time for the screens to follow a replayed card. */
const REPLAY_PAUSE_MS = 100

/** The way to the summary, for the player and for a replayed card alike. */
export function useConfirmation(game: MarboRoot, markMissing: () => void) {
  const { options, state } = game.model
  let replayTimer: ReturnType<typeof setTimeout> | undefined
  let isCovered = false

  /** The engine itself asks for no number and no wheel. */
  const canConfirm = computed(
    () =>
      options.validToConfirm &&
      options.numberRuoteSelected > 0 &&
      options.valueNumbersSelected > 0 &&
      options.totalSortiAmount > 0,
  )

  function confirm(): void {
    if (canConfirm.value) emitGame('viewEmit_marbo_ConfirmCard', { propostaGiocata: game.proposal })
    else markMissing()
  }

  /** The loading cover stops taps, but not keys. */
  function confirmUnlessWaiting(): void {
    if (!isCovered) confirm()
  }

  function confirmReplay(): void {
    cancelReplay()
    replayTimer = setTimeout(confirm, REPLAY_PAUSE_MS)
  }

  function cancelReplay(): void {
    clearTimeout(replayTimer)
  }

  useBus('IN_PROGRESS', (isInProgress) => (isCovered = isInProgress))
  watch(
    () => state.enabled && game.isShown,
    (isPlaying) => isPlaying || cancelReplay(),
  )
  onScopeDispose(cancelReplay)

  return { canConfirm, confirm: confirmUnlessWaiting, confirmReplay }
}

import { onScopeDispose } from 'vue'
import { BUS, useBus } from '@/core/events/viewBus'
import { emitGame } from '../engine/gameEvents'
import type { DorabellaRoot } from '../root/useDorabellaRoot'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    /** The player has taken the summary's offer of Rodaz. */
    PLAY_EXTRA_PRECONVALIDA: []
    UPDATE_PRECONVALIDA_WHEN_OPEN: []
  }
}

/** The ways to the pre-validation: the player's, a replay's, and that of the summary's offer. */
export function useConfirmation(game: DorabellaRoot) {
  const { options, state } = game.model
  let replayTimer: ReturnType<typeof setTimeout> | undefined

  function confirm(): void {
    emitGame('viewEmit_5emarbo_ConfirmCard', { propostaGiocata: game.proposal }, () =>
      BUS.emit('UPDATE_PRECONVALIDA_WHEN_OPEN'),
    )
  }

  /** Waits a turn, so that the screens have followed the filled slip. */
  function confirmReplay(): void {
    clearTimeout(replayTimer)
    replayTimer = setTimeout(() => {
      if (state.enabled && game.isShown && options.totalAmount > 0) confirm()
    })
  }

  // Set, not flipped: an offer that failed, or a deleted slot, may have left the switch on.
  useBus('PLAY_EXTRA_PRECONVALIDA', () => emitGame('viewEmit_5emarbo_setAllExtra', true, confirm))
  onScopeDispose(() => clearTimeout(replayTimer))

  return { confirm, confirmReplay }
}

import { onScopeDispose } from 'vue'
import { BUS, useBus } from '@/core/events/viewBus'
import { emitGame } from '../engine/gameEvents'
import type { DorabellaRoot } from '../root/useDorabellaRoot'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    /** The player has taken the summary's offer of Rodaz, or takes it back. */
    PLAY_EXTRA_PRECONVALIDA: [isWanted: boolean]
    UPDATE_PRECONVALIDA_WHEN_OPEN: []
  }
}

/** The ways to the pre-validation: the player's, a replay's, and that of the summary's offer. */
export function useConfirmation(game: DorabellaRoot) {
  const { options, state } = game.model
  let replayTimer: ReturnType<typeof setTimeout> | undefined

  function confirm(onFailure = () => {}): void {
    emitGame('viewEmit_5emarbo_ConfirmCard', { propostaGiocata: game.proposal }, (result) => {
      if (result) BUS.emit('UPDATE_PRECONVALIDA_WHEN_OPEN')
      else onFailure()
    })
  }

  /** Set, not flipped: a deleted play may have left the switch on. The summary keeps its price. */
  function changeRodaz(isWanted: boolean): void {
    emitGame('viewEmit_5emarbo_setAllExtra', isWanted)
    confirm(() => emitGame('viewEmit_5emarbo_setAllExtra', !isWanted))
  }

  /** Waits a turn, so that the screens have followed the filled slip. */
  function confirmReplay(): void {
    clearTimeout(replayTimer)
    replayTimer = setTimeout(() => {
      if (state.enabled && game.isShown && options.totalAmount > 0) confirm()
    })
  }

  useBus('PLAY_EXTRA_PRECONVALIDA', changeRodaz)
  onScopeDispose(() => clearTimeout(replayTimer))

  return { confirm: () => confirm(), confirmReplay }
}

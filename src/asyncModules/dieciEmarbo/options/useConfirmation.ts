import { onScopeDispose } from 'vue'
import { useBus } from '@/core/events/viewBus'
import { emitGame } from '../engine/gameEvents'
import { selectedDrawTypes } from '../engine/options/slipTotals'
import { useMissingChoice } from '../hints/useMissingChoice'
import type { DieciEMarboRoot } from '../root/useDieciEMarboRoot'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    INTERNAL_BUY_CARD_FROM_NUMBER_SECTION: []
  }
}

/** The ways to the pre-validation: the player's, and that of a card to replay. */
export function useConfirmation(game: DieciEMarboRoot) {
  const { options, state } = game.model
  const { lack, pointOut } = useMissingChoice()
  let replayTimer: ReturnType<typeof setTimeout> | undefined

  function checkAndConfirm(): void {
    if (options.amount === 0) pointOut('SELECT_AMOUNT')
    else if (selectedDrawTypes(options).length === 0) pointOut('SELECT_GAME')
    else if (options.allDataConfirmed) confirm()
    else emitGame('viewEmit_10emarbo_UpdateTotalAmount') // it names the limit that is broken
  }

  /** After a success it is the confirm step that lifts the cover of a replay. */
  function confirm(): void {
    emitGame('viewEmit_10emarbo_ConfirmCard', { propostaGiocata: game.proposal }, (answer) => {
      if (!answer) game.confirmOpen()
    })
  }

  /** Waits a turn, so that the screens have followed the filled slip. */
  function confirmReplay(): void {
    clearTimeout(replayTimer)
    replayTimer = setTimeout(() => {
      const canPlay = state.enabled && game.isShown
      if (!canPlay || !options.allDataConfirmed) game.confirmOpen()
      if (canPlay) uncoveringOnError(checkAndConfirm)
    })
  }

  function uncoveringOnError(work: () => void): void {
    try {
      work()
    } catch (error) {
      game.confirmOpen()
      throw error
    }
  }

  useBus('INTERNAL_BUY_CARD_FROM_NUMBER_SECTION', confirm)
  onScopeDispose(() => clearTimeout(replayTimer))

  return { lack, checkAndConfirm, confirmReplay, uncoveringOnError }
}

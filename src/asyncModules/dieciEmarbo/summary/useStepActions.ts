import { trackInteraction } from '@/services/games/root/gameTracking'
import { useGame } from '../root/gameContext'

/** What the player does with a finished slip, tracked under the analysts' name of the step. */
export function useStepActions(step: string) {
  const game = useGame()

  function trackAction(action: string): void {
    trackInteraction('ACTIONS_STEPS_SCHEDINA', { context: '10eMarbo', step, action })
  }

  function trackingFavorite(): void {
    trackAction(game.isCardFavorite ? 'aggiungi preferite' : 'rimuovi preferite')
  }

  function toggleFavorite(): void {
    game.saveLocalFavorite()
    trackingFavorite()
  }

  return { trackAction, toggleFavorite }
}

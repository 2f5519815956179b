import { watch } from 'vue'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'

/**
 * A link or a push message can open a game over a check. The answer waits below it, where it neither
 * sounds nor takes the player away from the game.
 */
export async function untilUncovered(): Promise<void> {
  const isUncovered = () => appState.routingLayer === LAYERS.MAIN
  if (isUncovered()) return
  await new Promise<void>((resolve) => {
    watch(isUncovered, () => resolve(), { once: true })
  })
}

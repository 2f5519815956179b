import { appState } from '@/appState'
import { isRecord } from '@/core/isRecord'
import { isSwitchedOff } from '@/services/navigation/isSwitchedOff'

export type HomeGame = '10EMARBO' | 'DORABELLA'

/** Whether the home shows the draws of the game. */
export function isGameEnabled(game: HomeGame): boolean {
  const switches = appState.remoteConfig?.homeConfigurations?.sectionsDisabled
  return !isRecord(switches) || !isSwitchedOff(switches[`disabled_${game}`])
}

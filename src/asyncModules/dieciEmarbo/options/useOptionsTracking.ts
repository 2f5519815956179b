import { watch } from 'vue'
import { whenTrue } from '@/core/whenTrue'
import { trackInteraction } from '@/services/games/root/gameTracking'
import type { DieciEMarboRoot } from '../root/useDieciEMarboRoot'

const STEP = { context: '10eMarbo', step: 'step2-importo giocata' }

/** The flags that are reported with the purchase, and the fields of the slip that they follow. */
const OPTION_FIELDS = [
  ['overtime', 'overtimeSelected'],
  ['NS', 'specialNumber'],
  ['DO', 'secondSpecialNumber'],
  ['gong', 'gongNumber'],
] as const

export type TrackAction = (action: string) => void

/** Tracks the visit to the step and the chosen options; nothing while another step is current. */
export function useOptionsTracking(game: DieciEMarboRoot): TrackAction {
  const isCurrent = () => game.currentStateView === 'dieciEmarbo-options'

  whenTrue(isCurrent, () => {
    game.tracking('S2_COMPILAZIONE_SCHEDINA')
    trackInteraction('STEPS_SCHEDINA', { ...STEP })
  })
  for (const [flag, field] of OPTION_FIELDS) {
    watch(
      () => game.model.options[field],
      (isOn) => {
        if (isCurrent()) game.customTrackingPorperty[flag] = isOn ? 'schedina' : 'no'
      },
    )
  }

  return (action) => {
    if (isCurrent()) trackInteraction('ACTIONS_STEPS_SCHEDINA', { ...STEP, action })
  }
}

/** 150 cents give "1.5 €". */
export function trackedEuro(cents: number): string {
  return `${cents / 100} €`
}

/*
 * Sends the step's tracking and keeps a set of the kinds of action already sent. Leaving the step
 * empties the set, so the next visit reports them afresh. Coming back to it reports the step
 * itself.
 */
import { watch } from 'vue'
import { trackInteraction } from '@/services/games/root/gameTracking'
import type { DieciEMarboRoot } from '../root/useDieciEMarboRoot'

const STEP = { context: '10eMarbo', step: 'step1-schedina i tuoi numeri' }

type ActionKind =
  | 'numberSelected'
  | 'numberDeselected'
  | 'random'
  | 'lastNumbers'
  | 'shake'
  | 'resetAll'
  | 'randomBottomSheet'
  | 'allRandom'

export type TrackOnce = (kind: ActionKind, action: string) => void

/** Tracks every return to the step, and each kind of action at most once per visit to it. */
export function useNumbersTracking(game: DieciEMarboRoot) {
  const trackingOnlyOne = new Set<ActionKind>()

  const trackOnce: TrackOnce = (kind, action) => {
    if (trackingOnlyOne.has(kind)) return
    trackingOnlyOne.add(kind)
    trackInteraction('ACTIONS_STEPS_SCHEDINA', { ...STEP, action })
  }

  function trackStep(step: string): void {
    // The argument follows the spread and so replaces the step named in `STEP`.
    trackInteraction('STEPS_SCHEDINA', { ...STEP, step })
  }

  function trackSlip(): void {
    game.tracking('S1_SCELTA_NUMERI')
    trackStep(STEP.step)
  }

  // Not immediate: a step that is current from the start is not reported here, and `trackSlip` is
  // returned for such cases.
  watch(
    () => game.currentStateView === 'dieciEmarbo',
    (isCurrent) => (isCurrent ? trackSlip() : trackingOnlyOne.clear()),
  )

  return { trackOnce, trackStep, trackSlip }
}

import type { OptionsRecord } from '../../engine/options/optionsRecord'
import type { TrackAction } from '../useOptionsTracking'

/** What every choice of the screen reads, and what it sets going beside its event to the engine. */
export interface ChoiceContext {
  options: Readonly<OptionsRecord>
  track: TrackAction
  /** For the hint of the Varur Ezaz, which comes and goes with the player's choices. */
  noteChoice: () => void
  scrollDown: () => void
}

import type { DrawShowKey } from '@/components/shared/draws/show/drawShow'
import type { FrequentPlays } from './engine/frequentPlays'
import type { GameState } from './engine/model'

/** By this the panes reach the show that they belong to. */
export const frequentShow: DrawShowKey<FrequentPlays> = Symbol('estrazioneFrequente')

/** The phases of a show: they decide which pane stands under its header. */
type DrawShowState = 'WAITING' | 'COUNT_DOWN' | 'WAITING_EXTRACTION' | 'START_EXTRACTION' | 'ERROR'

export const SHOW_STATES: Record<GameState, DrawShowState> = {
  'CORE:STATE_INIT': 'WAITING',
  'CORE:STATE_WAITING': 'WAITING',
  'CORE:STATE_COUNT_DOWN': 'COUNT_DOWN',
  'CORE:STATE_WAITING_EXTRACTION': 'WAITING_EXTRACTION',
  'CORE:STATE_START_EXTRACTION': 'START_EXTRACTION',
  'CORE:STATE_ERROR': 'ERROR',
}

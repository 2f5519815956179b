import type { PresentedDraw, ServerKey } from '@/core/draws/drawAnswers'
import type { FrequentPlays } from './frequentPlays'
import { SHOW_EVENTS } from './showEvents'

export type GameState = (typeof SHOW_EVENTS.states)[keyof typeof SHOW_EVENTS.states]

/** What the five-minute show knows. The controller writes it, the screens read it. */
export interface FrequentShowModel {
  version: string
  stateGame: GameState
  /** Whole seconds before the awaited draw. */
  timeSecondCountDown: number
  currentExtrationDate: ServerKey | null
  currentExtrationNumber: number | null
  /** The draw that is being shown. */
  currentExtration: PresentedDraw | null
  /** Undefined until the server has said so. */
  clientHasPlayed: boolean | undefined
  clientListPlay: FrequentPlays | null
  /** The server has refused the player's session. */
  isSessionOver: boolean
  /** The last draws before the awaited one; during a draw, that draw. */
  listExtrations: PresentedDraw[] | null
}

declare module '@/core/store' {
  interface ZevoStore {
    ESTRAZIONEFREQUENTE?: FrequentShowModel
  }
}

export const UNKNOWN_PLAYS = {
  clientHasPlayed: undefined,
  clientListPlay: null,
  isSessionOver: false,
} satisfies Partial<FrequentShowModel>

export const newModel = (): FrequentShowModel => ({
  version: '0.0.2',
  stateGame: SHOW_EVENTS.states.INIT,
  timeSecondCountDown: 0,
  currentExtrationDate: null,
  currentExtrationNumber: null,
  currentExtration: null,
  ...UNKNOWN_PLAYS,
  listExtrations: null,
})

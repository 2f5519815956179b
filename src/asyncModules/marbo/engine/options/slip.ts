import type { PlayedBet } from '@/services/games/marbo/giocata'
import type { PostLogOnParameters } from '@/services/games/marbo/postLogOnParameters'
import type { MarboPiuType } from '../marbopiu/marbopiuRecord'
import type { OptionsRecord } from './optionsRecord'

/** The options, and what their steps remember out of the screens' sight. */
export interface Slip {
  readonly options: OptionsRecord
  /** Null from the entry until its post-logon answer. */
  parameters: PostLogOnParameters | null
  isMarboPiu: boolean
  /** A plain visit has one too, but does not play it. */
  marboPiuType: MarboPiuType | null
  /** The bets that passed the last check. */
  checkedBets: PlayedBet[]
}

export type GameName = 'DIECIEMARBO' | 'MARBO' | 'DORABELLA'

/** A draw that a play takes part in. */
export interface Draw {
  /** "MARBO" is the Marbo draw, for 10eMarbo the one tied to it. */
  type: 'FREQUENTE' | 'MARBO' | 'IMMEDIATA' | 'DORABELLA'
  heldAt: number
  /** Midnight in Rome at the start of the draw's day; the draw at midnight ends the day before. */
  dayMs: number
  /** Five-minute draws 1 to 288, Dorabella 1 and 2. */
  numberOfDay?: number
  /** Marbo: the wheel that the receipt is for, in upper case. */
  wheel?: string
}

/** What lists of slips say about a play of any game. */
export interface PlaySummary {
  variant?: 'MARBOPIU'
  subscriptions: number
  multiples: number
}

/** The rules by which a game's plays are sold and settled. */
export interface Game<Play> {
  name: GameName
  /** As the movements of an account write it. */
  title: string
  /** Slip ids begin with it. */
  idPrefix: string
  priceCents: (play: Play) => number
  summary: (play: Play) => PlaySummary
  /** The draws of each receipt of a play that is bought at that moment. */
  receipts: (play: Play, now: number) => Draw[][]
  /** The prize of one receipt in one draw, before tax. */
  prizeCents: (play: Play, draw: Draw, receiptId: string) => number
}

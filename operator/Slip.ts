import { randomInt } from 'node:crypto'
import type { Account } from './Account'
import type { Draw, GameName, PlaySummary } from './plays/Game'

export const OUTCOMES = ['VINCENTE', 'PERDENTE', 'NON_NOTO'] as const
export type Outcome = (typeof OUTCOMES)[number]

/** Who asks, and through which retailer. */
export interface Player {
  account: Account
  /** Without a suffix: "1001". */
  retailerId: string
}

export interface PlayedDraw extends Draw {
  outcome: Outcome
  /** After tax: what the account got. */
  winCents: number
}

export interface Receipt {
  id: string
  draws: PlayedDraw[]
}

/** A play that was bought online. */
export interface Slip<Play = unknown> extends Player, PlaySummary {
  id: string
  transactionId: string
  game: GameName
  play: Play
  priceCents: number
  boughtAt: number
  receipts: Receipt[]
}

/** One receipt, and the slip that it belongs to. */
export interface PlayedReceipt<Play> extends Receipt {
  slip: Slip<Play>
}

/**
 * Groups of four random digits. A browser keeps its tickets when the operator starts afresh and
 * refuses an id that it knows, so no id comes from a counter or the clock.
 */
export function randomId(groups: number, separator = '-'): string {
  return Array.from({ length: groups }, () => randomInt(1000, 10_000)).join(separator)
}

export const newTransactionId = () => randomId(3, '')
export const newReceiptId = () => randomId(4)

export function newReceipt(draws: Draw[]): Receipt {
  return {
    id: newReceiptId(),
    draws: draws.map((draw) => ({ ...draw, outcome: 'NON_NOTO', winCents: 0 })),
  }
}

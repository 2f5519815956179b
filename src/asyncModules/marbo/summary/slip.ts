import { ascending } from '@/core/utils/ascending'
import type { BetTable } from '@/services/games/marbo/betTable'
import type { PlayedWheel } from '@/services/games/marbo/boughtSlip'
import type { Giocata } from '@/services/games/marbo/giocata'
import type { ConfirmedCard } from '../engine/confirm/confirmRecord'
import type { BoughtCard } from '../engine/detail/detailRecord'
import { longDate, type ShownBets } from '../engine/slipTexts'

export interface BetRow {
  name: string
  /** Cents */
  value: number
  posizioni?: string
}

/** What the confirm step and both results say about a slip. */
export interface Slip {
  /** Each ascending. Only a system has more than one. */
  groups: number[][]
  draws?: { first: string | undefined; count: number }
  bets: BetRow[]
  oroBets: BetRow[]
  wheels: PlayedWheel[]
  multiples?: number
}

/** The answer holds only a page of the combinations: the request knows all wheels, the engine all groups. */
export function confirmedSlip(
  card: ConfirmedCard,
  { ruote }: Giocata,
  systemGroups: readonly number[][],
): Slip {
  const [first] = card.giocate
  const hasSymbols = (ruota: string) =>
    card.giocate.some((one) => one.ruota === ruota && one.dedadudozi)
  return {
    groups: (systemGroups.length > 0 ? systemGroups : [card.numeriImp]).map(ascending),
    draws: { first: first && longDate(first.concorsoIniziale), count: card.numeroAbbonamenti },
    ...betRows(card),
    wheels: ruote.map((ruota) => ({ ruota, dedadudozi: hasSymbols(ruota) })),
    multiples: card.numeroMultiple,
  }
}

/** It does not name the first draw: that is settled only in the shop. */
export function bookedSlip(card: ConfirmedCard): Slip {
  const { numeroAbbonamenti: count } = card
  return {
    groups: [ascending(card.numeriImp)],
    draws: count > 1 ? { first: undefined, count } : undefined,
    ...betRows(card),
    wheels: card.giocate.map(({ ruota }) => ({ ruota })),
    multiples: card.numeroMultiple,
  }
}

/**
 * The server lists all numbers of a system as one play. The engine's groups tell them apart, unless
 * a new visit has emptied or changed them while the purchase ran.
 */
export function boughtSlip(card: BoughtCard, systemGroups: readonly number[][]): Slip {
  const numbers = ascending(card.numeri)
  const isSameSystem = ascending([...new Set(systemGroups.flat())]).join() === numbers.join()
  return {
    groups: isSameSystem ? systemGroups.map(ascending) : [numbers],
    draws: { first: card.dateStartConcorsoImp, count: card.abbonamenti },
    ...betRows(card),
    wheels: card.ruote,
    multiples: card.multiple,
  }
}

function betRows({ sortiImp, sortiImpOro, numeroOro }: ShownBets & { numeroOro?: boolean }) {
  const played = (bets: BetTable) => Object.values(bets).filter(({ value }) => value > 0)
  return { bets: played(sortiImp), oroBets: numeroOro ? played(sortiImpOro) : [] }
}

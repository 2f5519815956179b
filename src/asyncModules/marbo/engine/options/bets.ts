import type { BetKey, PlayedBetKey, PositionKey } from '@/services/games/marbo/giocata'

// Amounts are cents.

export interface Position {
  name: number
  key: PositionKey
  value: number
  /** A screen writes it, just before it sends the bet's stake. */
  selected: boolean
}

interface BetBase {
  name: string
  /** 0: not played. */
  value: number
  order: number
  /** How many numbers the bet needs. */
  valueEnabled: number
  enabled: boolean
}

interface PlainBet extends BetBase {
  key: Exclude<BetKey, 'ESTRATTO_DETERMINATO'>
}

/** Its `value` lies on each chosen position. */
interface PositionalBet extends BetBase {
  key: 'ESTRATTO_DETERMINATO'
  sumValues: number
  sorti: Position[]
}

export type Bet = PlainBet | PositionalBet

const BETS = [
  { name: 'Estratto', key: 'ESTRATTO', valueEnabled: 1 },
  { name: 'Estratto determinato', key: 'ESTRATTO_DETERMINATO', valueEnabled: 1 },
  { name: 'Ambo', key: 'AMBO', valueEnabled: 2 },
  { name: 'Terno', key: 'TERNO', valueEnabled: 3 },
  { name: 'Quaterna', key: 'QUATERNA', valueEnabled: 4 },
  { name: 'Cinquina', key: 'CINQUINA', valueEnabled: 5 },
  { name: 'Ambetto', key: 'AMBETTO', valueEnabled: 2 },
] as const

const POSITIONS = [1, 2, 3, 4, 5] as const

const ORO_BETS: readonly BetKey[] = ['AMBO', 'TERNO', 'QUATERNA']

export function newBets(): Bet[] {
  return BETS.map(({ key, ...row }, index) => {
    const bet = { ...row, value: 0, order: index + 1, enabled: false }
    if (key !== 'ESTRATTO_DETERMINATO') return { ...bet, key }
    return { ...bet, key, sumValues: 0, sorti: POSITIONS.map(newPosition) }
  })
}

function newPosition(name: (typeof POSITIONS)[number]): Position {
  return { name, key: `ESTRATTO_DETERMINATO_${name}`, value: 0, selected: false }
}

export function isPositional(bet: Bet): bet is PositionalBet {
  return bet.key === 'ESTRATTO_DETERMINATO'
}

/**
 * A bet that lacks a number is not on screen. Its stake comes back with the number, and until then
 * counts for nothing.
 */
export function isPlayed({ enabled, value }: Bet): boolean {
  return enabled && value > 0
}

/** A stake on any other bet rules out Zevoro Rez. */
export function goesWithOro(bet: Bet): boolean {
  return ORO_BETS.includes(bet.key)
}

/** On one wheel in one draw. */
export function betCost(bet: Bet): number {
  return isPositional(bet) ? bet.sumValues : bet.value
}

export function setStake(bet: Bet, cents: number): void {
  bet.value = cents
  if (!isPositional(bet)) return
  for (const position of bet.sorti) position.value = position.selected ? cents : 0
  bet.sumValues = cents * bet.sorti.filter(({ selected }) => selected).length
}

export function clearStake(bet: Bet): void {
  if (isPositional(bet)) for (const position of bet.sorti) position.selected = false
  setStake(bet, 0)
}

/** As the server takes them: one for each position, and none of 0. */
export function stakesOf(bet: Bet): { key: PlayedBetKey; value: number }[] {
  const stakes = isPositional(bet) ? bet.sorti : [bet]
  return stakes.filter(({ value }) => value > 0).map(({ key, value }) => ({ key, value }))
}

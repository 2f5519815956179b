import { inRome } from '../clock'
import { openMarboDraws } from '../draws/marboContests'
import { marboDraw } from '../draws/marboDraws'
import type { Multipliers } from '../resources/marbo/marboRules'
import type { Draw, Game } from './Game'
import { sum } from './playValues'

export interface Bet {
  key: string
  /** Cents. */
  value: number
}

/** What the price of a Marbo or MarboPiu play depends on. */
interface MarboStakes {
  /** The numbers that are played together: several groups under a system, else one. */
  groups: number[][]
  /** In upper case. "TUTTE" costs as much as one wheel. */
  ruote: string[]
  sorti: Bet[]
  /** Zevoro Rez */
  numeroOro: boolean
  abbonamenti: number
  multiple: number
}

export interface MarboPlay extends MarboStakes {
  /** Under a system only the heads. */
  numeri: number[]
  sistema: string
  /** The name of a MarboPiu type. */
  giocataPromozionale: string | null
  /** A slip is paid by the rules under which it was sold. */
  multipliers: Multipliers
  goldMultipliers: Multipliers
}

/** How many numbers each bet needs. */
export const BET_SIZES: Readonly<Record<string, number>> = {
  ESTRATTO: 1,
  ESTRATTO_DETERMINATO_1: 1,
  ESTRATTO_DETERMINATO_2: 1,
  ESTRATTO_DETERMINATO_3: 1,
  ESTRATTO_DETERMINATO_4: 1,
  ESTRATTO_DETERMINATO_5: 1,
  AMBO: 2,
  AMBETTO: 2,
  TERNO: 3,
  QUATERNA: 4,
  CINQUINA: 5,
}

export const MARBO: Game<MarboPlay> = {
  name: 'MARBO',
  title: 'Marbo',
  idPrefix: 'MRB',
  priceCents: marboPriceCents,
  summary: (play) => ({
    ...(play.giocataPromozionale && { variant: 'MARBOPIU' }),
    subscriptions: play.abbonamenti,
    multiples: play.multiple,
  }),
  receipts,
  prizeCents: (play, draw) => sum(play.groups.map((group) => groupPrizeCents(play, group, draw))),
}

export function marboPriceCents(play: MarboStakes): number {
  const combinationCents = stakeCents(play.sorti) + stakeCents(goldBets(play))
  const combinations = play.groups.length * play.ruote.length
  return combinationCents * combinations * play.abbonamenti * play.multiple
}

export const stakeCents = (bets: Bet[]) => sum(bets.map(({ value }) => value))

/** The bets that are staked a second time. Zevoro Rez does not apply to a number's place in the draw. */
export function goldBets({ sorti, numeroOro }: MarboStakes): Bet[] {
  return numeroOro ? sorti.filter((bet) => placeOf(bet) === undefined) : []
}

/** One for each draw, wheel and multiple, in this order. */
function receipts({ abbonamenti, ruote, multiple }: MarboPlay, now: number): Draw[][] {
  return openMarboDraws(now, abbonamenti).flatMap((heldAt) => {
    const dayMs = inRome(heldAt).startOf('day').toMillis()
    return ruote.flatMap((wheel) =>
      Array.from({ length: multiple }, (): Draw[] => [{ type: 'MARBO', heldAt, dayMs, wheel }]),
    )
  })
}

/** On "TUTTE" a tenth of the stake lies on each wheel but the national one. */
export function groupPrizeCents(play: MarboPlay, group: number[], { heldAt, wheel }: Draw): number {
  const wheels = marboDraw(heldAt).ruote.filter(({ ruota }) =>
    wheel === 'TUTTE' ? ruota !== 'NAZIONALE' : ruota === wheel,
  )
  const prizes = wheels.flatMap(({ numeriEstratti }) =>
    play.sorti.map((bet) => betPrizeCents(play, bet, group, numeriEstratti)),
  )
  return Math.floor(sum(prizes) / wheels.length)
}

/** A stake is spread over all combinations of the played numbers. Zevoro Rez is the last one drawn. */
function betPrizeCents(play: MarboPlay, bet: Bet, played: number[], drawn: number[]): number {
  const place = placeOf(bet)
  const hits = drawn.filter(
    (number, index) => played.includes(number) && (place === undefined || place === index + 1),
  )
  const isGoldHit = hits.at(-1) === drawn.at(-1)
  const gold = isGoldHit ? play.goldMultipliers[bet.key] : undefined
  const { valore = 0, precisione = 0 } = (gold?.valore ? gold : play.multipliers[bet.key]) ?? {}
  const size = BET_SIZES[bet.key] ?? 1
  const stakesPaid = valore * combinationsOf(hits.length, size)
  return (bet.value * stakesPaid) / (10 ** precisione * combinationsOf(played.length, size))
}

function placeOf({ key }: Bet): number | undefined {
  return key.startsWith('ESTRATTO_DETERMINATO') ? Number(key.at(-1)) : undefined
}

function combinationsOf(count: number, size: number): number {
  if (count < size) return 0
  return size === 0 ? 1 : (combinationsOf(count - 1, size - 1) * count) / size
}

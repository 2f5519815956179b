import { inRome } from '../../clock'
import { nextDorabellaDraw } from '../../draws/dorabellaDraws'
import { frequentDraw, nextFrequentDraw } from '../../draws/frequentDraws'
import { nextMarboDrawAt } from '../../draws/marboDraws'
import type { Operator } from '../../Operator'
import {
  arrangedDorabellaPlays,
  arrangedMarboPlays,
  arrangedTenMarboPlays,
} from '../../plays/arrangedPlays'
import { DIECI_E_MARBO } from '../../plays/dieciEmarbo'
import { DORABELLA } from '../../plays/dorabella'
import type { Game } from '../../plays/Game'
import { MARBO } from '../../plays/marbo'
import { RETAILERS, vendorIdOf } from '../../resources/retailers'
import type { Slip } from '../../Slip'

const LEAD_MS = 20_000

/** The daily games are closed by then. */
const HOUR_MS = 3_600_000

/** By its name: gives plays on the next draw of a game and answers when that is. */
const GAMES: Record<string, (operator: Operator) => number> = {
  '10eMarbo': (operator) => {
    const { dayMs, number, startsAt } = nextFrequentDraw(operator.clock.now())
    const plays = arrangedTenMarboPlays(frequentDraw(inRome(dayMs), number))
    give(operator, DIECI_E_MARBO, plays, startsAt - LEAD_MS)
    return startsAt
  },
  Dorabella: (operator) => {
    const time = nextDorabellaDraw(operator.clock.now())
    const plays = arrangedDorabellaPlays(time)
    const last = give(operator, DORABELLA, plays, time.startsAt - HOUR_MS).at(-1)
    if (last) operator.slips.leaveOpen(last)
    return time.startsAt
  },
  Marbo: (operator) => {
    const drawAt = nextMarboDrawAt(operator.clock.now())
    give(operator, MARBO, arrangedMarboPlays(drawAt), drawAt - HOUR_MS)
    return drawAt
  },
}

export const SOON_GAMES = Object.keys(GAMES)

/** Sets the clock shortly before the game's next draw, on which `giulia` then has plays. */
export function drawSoon(operator: Operator, game: string) {
  const drawAt = GAMES[game]?.(operator)
  if (drawAt === undefined) throw new RangeError(`draw-soon: there is no game ${game}`)
  operator.clock.set(drawAt - LEAD_MS)
}

/** Lets `giulia` buy the plays at that moment, with money that she gets for it. */
function give<Play>(
  { accounts, clock, slips }: Operator,
  game: Game<Play>,
  plays: Play[],
  boughtAt: number,
): Slip<Play>[] {
  const account = accounts.list().find(({ username }) => username === 'giulia')
  const [retailer] = RETAILERS
  if (!account || !retailer) throw new Error('draw-soon: there is no giulia, or no retailer')
  accounts.openSession(account, 'ZEVO') // her history begins with her first session
  clock.set(boughtAt)
  return plays.flatMap((play) => {
    account.credit('ZEVO', game.priceCents(play))
    return slips.buy({ account, retailerId: vendorIdOf(retailer) }, game, play) ?? []
  })
}

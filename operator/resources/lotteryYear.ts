import { DateTime } from 'luxon'
import { inRome } from '../clock'

/** In Rome's time: the last ticket is sold, and the great prizes are drawn. */
const FINAL_DRAW = '01-06T20:00'
/** The evening of the first prizes that are drawn on television. */
const FIRST_BROADCAST = '12-01T21:00'

/** The year of one edition. A ticket can be registered as long as FASE1 and FASE2 last. */
const PHASES = [
  ['FASE1', '10-01T00:00'],
  ['FASE2', FIRST_BROADCAST],
  ['FASE3', '12-24T00:00'],
  ['FASE4', FINAL_DRAW],
  ['FASE5', '01-16T00:00'],
  ['FASE6', '02-16T00:00'],
  ['FASE7', '07-06T00:00'],
] as const

/** Whether tickets are sold in each phase. */
export const SALE_PHASES = PHASES.map(([name], index) => ({
  name,
  isOnSale: index < PHASES.findIndex(([, start]) => start === FINAL_DRAW),
}))

const FIRST_EDITION = 2026
const EDITIONS = Array.from({ length: 10 }, (_, index) => FIRST_EDITION + index)

/** An edition bears the year of its final draw and begins in the autumn before. */
const momentOf = (edition: number, moment: string) =>
  `${moment >= '10' ? edition - 1 : edition}-${moment}`

/** When each phase of the sale holds: `fasiRetailNivarra` of the home configuration. */
export const RETAIL_PHASES = EDITIONS.flatMap((edition) =>
  PHASES.map(([val, start], index) => ({
    start: momentOf(edition, start),
    end: PHASES[index + 1] ? momentOf(edition, PHASES[index + 1]![1]) : `${edition}-10-01T00:00`,
    val,
  })),
)

const DAY_MS = 86_400_000

/** When a sample ticket was bought: so many days before now, or before the sale closed. */
export function soldDaysAgo(days: number, now: number): number {
  const { saleStartsAt, finalDrawAt } = lotteryYear(inRome(now))
  return Math.max(saleStartsAt, Math.min(now, finalDrawAt) - days * DAY_MS)
}

/** Where an edition stands at this moment. */
export function lotteryYear(now: DateTime) {
  const edition = now.month >= 10 ? now.year + 1 : now.year
  const at = (moment: string) => DateTime.fromISO(momentOf(edition, moment), { zone: now.zone })
  const isOver = (moment: string) => at(moment) <= now
  return {
    phases: PHASES.map(([name, start]) => ({ name, start: momentOf(edition, start) })),
    phase: PHASES.findLast(([, start]) => isOver(start))?.[0] ?? PHASES[0][0],
    saleStartsAt: at(PHASES[0][1]).toMillis(),
    finalDrawAt: at(FINAL_DRAW).toMillis(),
    finalDate: momentOf(edition, FINAL_DRAW).slice(0, 10),
    isFinalDrawn: isOver(FINAL_DRAW),
    broadcastDate: momentOf(edition, FIRST_BROADCAST).slice(0, 10),
    isBroadcastDrawn: isOver(FIRST_BROADCAST),
  }
}

import { toDateTime, type DateTime } from '@/core/dates/dateTime'
import { toEuroNoCent } from '@/core/displayFilters'
import { isRecord } from '@/core/isRecord'
import { readEuros } from '@/services/account/platformSessions'

const HOURS_OF_DAY = 24

/** What the players have won so far, and how it grows. */
export interface TotalWins {
  /** Whole euros, as the next one. */
  todayStartingValue: number
  averagePerTiming: number
  /** Undefined when the amount stands still. */
  stepMs?: number
}

/** Each day's winnings accrue evenly between two hours. Undefined when there is no amount to show. */
export function readTotalWins(answer: unknown, now: DateTime): TotalWins | undefined {
  const components = isRecord(answer) && Array.isArray(answer.components) ? answer.components : []
  const component: unknown = components.find(
    (one) => isRecord(one) && one.component === 'TotalWinsComponent',
  )
  const data = isRecord(component) && isRecord(component.data) ? component.data : {}
  const numberAt = (field: string) => readEuros(data[field]) ?? NaN

  const openingHour = numberAt('starting_time')
  const closingHour = numberAt('ending_time')
  const dailyWins = numberAt('average_daily_winning')
  const timing = numberAt('timing')

  // What opens in the evening and closes in the morning belongs to the day of its opening.
  const isOvernight = closingHour < openingHour
  const day = isOvernight && now.hour < openingHour ? now.minus({ days: 1 }) : now
  const openHours = closingHour - openingHour + (isOvernight ? HOURS_OF_DAY : 0)
  const hours = now.hour - openingHour + (day === now ? 0 : HOURS_OF_DAY)

  const days = day.daysSince(dateOf(data.starting_date))
  const winsPerHour = dailyWins / openHours
  const winsPerSecond = Math.round((winsPerHour / 3600) * 10) / 10
  const todayStartingValue = Math.round(
    numberAt('starting_value') + dailyWins * days + winsPerHour * hours,
  )
  if (!Number.isFinite(todayStartingValue) || todayStartingValue < 0) return undefined

  const isOpen = now.hour >= openingHour || now.hour <= closingHour
  return {
    todayStartingValue,
    averagePerTiming: Math.round(winsPerSecond * timing),
    ...(timing > 0 && isOpen && { stepMs: timing * 1000 }),
  }
}

const dateOf = (date: unknown) =>
  toDateTime(typeof date === 'string' || typeof date === 'number' ? date : NaN)

const MAGNITUDES = [
  undefined,
  { one: 'Mila', many: 'Mila', mark: 'mila' },
  { one: 'Milione', many: 'Milioni', mark: 'milioni' },
  { one: 'Miliardo', many: 'Miliardi', mark: 'miliardi' },
]

/** An amount as the counter shows it: digits in groups of thousands, and a word for the first one. */
export function amountParts(euros: number) {
  const text = toEuroNoCent(euros)
  const groups = text.split('.')
  const [leading = ''] = groups
  const magnitude = MAGNITUDES[groups.length - 1]
  return {
    text: `${text} €`,
    groups,
    word: leading === '1' ? magnitude?.one : magnitude?.many,
    mark: magnitude && `${magnitude.mark}--${leading.length}`,
  }
}

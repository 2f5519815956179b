import { markRaw } from 'vue'
import { MONTHS, WEEKDAYS } from './calendarNames'
import { romeOffsetMs, romeTimeToMs } from './romeTime'

const SECOND_MS = 1000
const MINUTE_MS = 60 * SECOND_MS
const HOUR_MS = 60 * MINUTE_MS
const DAY_MS = 24 * HOUR_MS

/** As people count them: months and days from 1. */
interface Fields {
  year: number
  month: number
  day: number
  hour: number
  minute: number
  second: number
  millisecond: number
}

type Unit = 'year' | 'month' | 'week' | 'day' | 'hour' | 'minute' | 'second'
/** The services write a unit both ways: `{ month: 1 }`, `{ months: 3 }`. */
type Span = Partial<Record<Unit | `${Unit}s`, number>>

/** Everything that stands for a moment in records and answers: milliseconds, a date, an ISO text. */
export type Moment = number | string | Date | DateTime

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** The parts of a format. */
const WRITTEN: Readonly<Record<string, (date: DateTime) => string>> = {
  yyyy: ({ year }) => String(year),
  yy: ({ year }) => twoDigits(year % 100),
  LLLL: ({ month }) => MONTHS[month - 1]!.toLowerCase(),
  MMM: ({ month }) => MONTHS[month - 1]!.slice(0, 3).toLowerCase(),
  MM: ({ month }) => twoDigits(month),
  cccc: ({ weekday }) => WEEKDAYS[weekday % 7]!.toLowerCase(),
  ccc: ({ weekday }) => WEEKDAYS[weekday % 7]!.slice(0, 3).toLowerCase(),
  dd: ({ day }) => twoDigits(day),
  d: ({ day }) => String(day),
  HH: ({ hour }) => twoDigits(hour),
  mm: ({ minute }) => twoDigits(minute),
  ss: ({ second }) => twoDigits(second),
}
const QUOTED_OR_PART = new RegExp(`'([^']*)'|${Object.keys(WRITTEN).join('|')}`, 'g')

/** The parts that can also be read. */
const READ = {
  yyyy: 'year',
  MM: 'month',
  dd: 'day',
  HH: 'hour',
  mm: 'minute',
} as const satisfies Record<string, keyof Fields>

const ISO =
  /^(\d{4})(?:-?(\d\d)(?:-?(\d\d))?)?(?:T(\d\d)(?::?(\d\d)(?::?(\d\d)(?:[.,](\d+))?)?)?(Z|[+-]\d\d(?::?\d\d)?)?)?$/

/**
 * A moment on Rome's clocks and in the Italian calendar. It never changes: each method answers
 * with another one. Comparing an invalid moment gives false, whatever the other is.
 */
export class DateTime {
  private readonly ms: number
  /** Shows Rome's time in its fields for UTC. */
  private readonly clock: Date

  constructor(ms: number) {
    this.ms = new Date(ms).getTime() // invalid, too, if it lies beyond every calendar
    this.clock = new Date(this.ms + romeOffsetMs(this.ms))
    markRaw(this) // the observer must not wrap it
  }

  static now(): DateTime {
    return new DateTime(Date.now())
  }

  /** Stands for whatever could not be read. */
  static invalid(): DateTime {
    return new DateTime(NaN)
  }

  /** The text must fill the format: no "1/2/2026" for "dd/MM/yyyy". */
  static fromFormat(text: string, format: string): DateTime {
    const names: string[] = []
    const pattern = format.replace(/yyyy|MM|dd|HH|mm/g, (part) => {
      names.push(READ[part as keyof typeof READ])
      return `(\\d{${part.length}})`
    })
    const digits = new RegExp(`^${pattern}$`).exec(text)?.slice(1)
    if (!digits) return DateTime.invalid()
    return readFields(Object.fromEntries(names.map((name, index) => [name, Number(digits[index])])))
  }

  /** Without a zone the text tells Rome's time. */
  static fromISO(text: string): DateTime {
    const parts = ISO.exec(text)
    if (!parts) return DateTime.invalid()
    const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = parts
      .slice(1, 7)
      .map((digits) => (digits ? Number(digits) : undefined))
    const millisecond = Math.trunc(Number(`0.${parts[7] ?? 0}`) * SECOND_MS)
    return readFields({ year, month, day, hour, minute, second, millisecond }, parts[8])
  }

  get isValid(): boolean {
    return !isNaN(this.ms)
  }
  get year(): number {
    return this.clock.getUTCFullYear()
  }
  get month(): number {
    return this.clock.getUTCMonth() + 1
  }
  get day(): number {
    return this.clock.getUTCDate()
  }
  /** From Monday, 1, to Sunday, 7. */
  get weekday(): number {
    return this.clock.getUTCDay() || 7
  }
  get hour(): number {
    return this.clock.getUTCHours()
  }
  get minute(): number {
    return this.clock.getUTCMinutes()
  }
  get second(): number {
    return this.clock.getUTCSeconds()
  }
  get daysInMonth(): number {
    return daysInMonth(this.year, this.month)
  }

  toMillis(): number {
    return this.ms
  }
  valueOf(): number {
    return this.ms
  }
  toJSON(): string | null {
    return this.isValid ? new Date(this.ms).toISOString() : null
  }

  /**
   * Writes `yyyy`, `MM`, `cccc` and the like; what stands between ' and ' stays as it is. An
   * invalid moment gives an empty text.
   */
  toFormat(format: string): string {
    if (!this.isValid) return ''
    return format.replace(QUOTED_OR_PART, (part, quoted?: string) => quoted ?? WRITTEN[part]!(this))
  }

  /** A day that the month doesn't have becomes its last one, unless the day itself is set. */
  set(fields: Partial<Fields>): DateTime {
    if (!this.isValid) return this
    const { year, month, day, hour, minute, second } = this
    const millisecond = this.clock.getUTCMilliseconds()
    const all = { year, month, day, hour, minute, second, millisecond, ...fields }
    if (fields.day === undefined) all.day = Math.min(all.day, daysInMonth(all.year, all.month))
    return new DateTime(romeTimeToMs(clockMs(all)))
  }

  startOf(unit: 'month' | 'day' | 'minute' | 'second'): DateTime {
    // The clocks are changed on full hours: shorter units begin at the same moments everywhere.
    if (unit === 'second') return new DateTime(this.ms - (this.ms % SECOND_MS))
    if (unit === 'minute') return new DateTime(this.ms - (this.ms % MINUTE_MS))
    const midnight = { hour: 0, minute: 0, second: 0, millisecond: 0 }
    return this.set(unit === 'month' ? { day: 1, ...midnight } : midnight)
  }

  /** Days and more keep the time on the clocks; hours and less are counted as they pass. */
  plus(span: Span): DateTime {
    const count = (unit: Unit) => span[unit] ?? span[`${unit}s`] ?? 0
    const months = count('month') + 12 * count('year')
    const days = count('day') + 7 * count('week')
    const passedMs =
      count('hour') * HOUR_MS + count('minute') * MINUTE_MS + count('second') * SECOND_MS

    const inMonth = months ? this.set({ month: this.month + months }) : this
    const onDay = days ? inMonth.set({ day: inMonth.day + days }) : inMonth
    return passedMs ? new DateTime(onDay.ms + passedMs) : onDay
  }

  minus(span: Span): DateTime {
    return this.plus(
      Object.fromEntries(Object.entries(span).map(([unit, count]) => [unit, -count])),
    )
  }

  isSameDay(other: DateTime): boolean {
    return this.daysSince(other) === 0
  }

  /** Counts the midnights in between. */
  daysSince(other: DateTime): number {
    const dayOf = ({ clock }: DateTime) => Math.floor(clock.getTime() / DAY_MS)
    return dayOf(this) - dayOf(other)
  }
}

/** Reads a moment in Rome's time. */
export function toDateTime(moment: Moment): DateTime {
  if (moment instanceof DateTime) return moment
  return typeof moment === 'string' ? DateTime.fromISO(moment) : new DateTime(Number(moment))
}

function daysInMonth(year: number, month: number): number {
  return new Date(Date.UTC(year, month, 0)).getUTCDate()
}

function clockMs({ year, month, day, hour, minute, second, millisecond }: Fields): number {
  return Date.UTC(year, month - 1, day, hour, minute, second, millisecond)
}

/** Fields from a text must name a day and a time that exist; `zone` is "Z" or like "+02:00". */
function readFields(fields: Partial<Fields>, zone?: string): DateTime {
  const all = {
    year: NaN,
    month: 1,
    day: 1,
    hour: 0,
    minute: 0,
    second: 0,
    millisecond: 0,
    ...fields,
  }
  const ms = clockMs(all)
  const read = new Date(ms)
  const exists =
    read.getUTCMonth() === all.month - 1 &&
    read.getUTCDate() === all.day &&
    read.getUTCHours() === all.hour &&
    read.getUTCMinutes() === all.minute
  if (!exists) return DateTime.invalid()
  if (!zone) return new DateTime(romeTimeToMs(ms))
  const [, sign, hours = 0, minutes = 0] = /([+-])(\d\d):?(\d\d)?/.exec(zone) ?? []
  const aheadMs = Number(hours) * HOUR_MS + Number(minutes) * MINUTE_MS
  return new DateTime(sign === '-' ? ms + aheadMs : ms - aheadMs)
}

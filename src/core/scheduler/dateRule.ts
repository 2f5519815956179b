import { DateTime } from '../dates/dateTime'
import type { SchedulerSettings } from './Scheduler'

/** Whether the moment lies in the item's days and in its daily hours, the bounds excluded. */
export function isInWindow(settings: SchedulerSettings, now: DateTime): boolean {
  const { dataInizio, dataFine, oraInizio, oraFine, mode } = settings

  const todayStart = atTime(now, oraInizio, '00:00')
  const todayEndTime = atTime(now, oraFine, '23:59')
  const todayEnd = todayStart > todayEndTime ? todayEndTime.plus({ days: 1 }) : todayEndTime
  const start = isBlank(dataInizio) ? todayStart : atTime(readDay(dataInizio), oraInizio, '00:00')
  const end = isBlank(dataFine) ? todayEnd : atTime(readDay(dataFine), oraFine, '23:59')

  const hasStarted = start < now && todayStart < now
  if (!hasStarted || !(now < end)) return false
  if (now < todayEnd) return true

  // A range stays open over the night, yet each morning begins at `oraInizio`.
  return mode === 'range' && now < atTime(readDay(dataFine), oraFine, '00:00')
}

/** Numbers written as texts are a valid list, but never match. */
export function isOnWeekday(weekdays: unknown, now: DateTime): boolean {
  if (!Array.isArray(weekdays) || weekdays.length === 0) return true
  const sundayIsZero = now.weekday % 7
  return isWeekdayList(weekdays) && weekdays.includes(sundayIsZero)
}

export function isWeekdayList(weekdays: unknown): boolean {
  if (!Array.isArray(weekdays)) return true
  return weekdays.every(
    (weekday) =>
      typeof weekday === 'number' || (typeof weekday === 'string' && !isNaN(Number(weekday))),
  )
}

/** What does not read becomes an invalid moment: every comparison with it is false. */
function readDay(day: unknown): DateTime {
  return typeof day === 'string' ? DateTime.fromFormat(day, 'dd/MM/yyyy') : DateTime.invalid()
}

function atTime(day: DateTime, time: unknown, fallback: string): DateTime {
  const [, hour, minute] = /^(\d+):(\d+)$/.exec(String(isBlank(time) ? fallback : time)) ?? []
  if (!hour || !minute) return DateTime.invalid()
  return day.set({ hour: Number(hour), minute: Number(minute), second: 0, millisecond: 0 })
}

function isBlank(value: unknown): boolean {
  return value === undefined || value === null || value === ''
}

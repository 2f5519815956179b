import type { DateTime } from '@/core/dates/dateTime'
import { isRecord } from '@/core/isRecord'
import { isOkAnswer } from './movementRecord'

interface FilterEntry<Value> {
  label: string
  value: Value
  /** Chosen: by the retailer at first, then by the player. */
  default: boolean
}

interface Period {
  time: number
  /** A calendar unit as the date library names it, such as "months". */
  type: string
}

/** What the retailer lets its players choose from; a missing list is not offered. */
export interface MovementFilterSet {
  time?: FilterEntry<Period>[]
  game?: FilterEntry<string>[]
  transaction?: FilterEntry<string>[]
}

export const LAST_MONTH: MovementFilterSet = {
  time: [{ label: 'Ultimo mese', value: { time: 1, type: 'months' }, default: true }],
  game: [],
  transaction: [],
}

/** Undefined unless the service answered "OK". */
export function readFilterSet(answer: unknown): MovementFilterSet | undefined {
  if (!isOkAnswer(answer)) return undefined
  return {
    time: readEntries(answer.time, isPeriod),
    game: readEntries(answer.game, isText),
    transaction: readEntries(answer.transaction, isText),
  }
}

const isText = (value: unknown) => typeof value === 'string'
const isPeriod = (value: unknown): value is Period =>
  isRecord(value) && typeof value.time === 'number' && typeof value.type === 'string'

function readEntries<Value>(
  entries: unknown,
  isValue: (value: unknown) => value is Value,
): FilterEntry<Value>[] | undefined {
  if (!Array.isArray(entries)) return undefined
  return entries
    .filter(isRecord)
    .flatMap(({ label, value, default: isChosen }) =>
      isValue(value) ? [{ label: String(label), value, default: isChosen === true }] : [],
    )
}

export function chosenOf<Value>(entries: readonly FilterEntry<Value>[] = []): FilterEntry<Value>[] {
  return entries.filter((entry) => entry.default)
}

/** The days that a request asks for; undefined without a chosen period. */
export function getTimeSelected(
  { time }: MovementFilterSet,
  now: DateTime,
): { startDate: string; endDate: string } | undefined {
  const [period] = chosenOf(time)
  if (!period) return undefined
  const start = now.minus({ [period.value.type]: period.value.time })
  return { startDate: start.toFormat('yyyy-MM-dd'), endDate: now.toFormat('yyyy-MM-dd') }
}

export function getGamesSelected({ game }: MovementFilterSet): string[] {
  return chosenOf(game).map(({ value }) => value)
}

export function getTransactionSelected({ transaction }: MovementFilterSet): string[] {
  return chosenOf(transaction).map(({ value }) => value)
}

import { toDateTime } from '@/core/dateTime'
import { optionalNumber, readList } from '@/core/draws/drawAnswers'
import { isSystem, type Cinquina, type DrawChoice, type PlayMode } from './giocata'

// What a pre-validation and a bought slip both say of a play.

export function readPlayMode(mode: unknown): PlayMode {
  if (mode === 'CLASSICA' || mode === 'PLURIMA' || isSystem(mode)) return mode
  throw new TypeError('tipoModalita is unknown')
}

export function readPlayedNumbers(record: Record<string, unknown>, field: string): number[] {
  const numbers = readList(record, field).map(Number)
  if (numbers.length > 0 && numbers.every((number) => number > 0)) return numbers
  throw new TypeError(`${field} holds no numbers`)
}

export function readCinquina(play: Record<string, unknown>, index: number): Cinquina {
  return {
    ...play,
    posizione: optionalNumber(play.posizione) ?? index + 1,
    numeri: readPlayedNumbers(play, 'numeri'),
    overtimeSelezionato: play.overtimeSelezionato === true,
    importoOvertime: rodazCents(play),
  }
}

/** Without Rodaz the service may leave its amount out. */
export function rodazCents({ importoOvertime }: Record<string, unknown>): number {
  return optionalNumber(importoOvertime) ?? 0
}

export function drawChoice(choice: unknown): DrawChoice {
  const number = Number(choice)
  return number === 1 || number === 2 ? number : 0
}

export function optionalMomentMs(moment: unknown): number | undefined {
  if (typeof moment !== 'string') return optionalNumber(moment)
  return toDateTime(moment).toMillis() || undefined
}

export function optionalDrawDate(date: unknown) {
  const isDate = (typeof date === 'number' || typeof date === 'string') && /^\d{8}$/.test(`${date}`)
  return isDate ? date : undefined
}

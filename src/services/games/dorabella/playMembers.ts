/*
 * Shared readers that turn loosely typed members of a service answer into the app's own types. An
 * unknown play mode throws, whereas an absent position, Rodaz amount or draw choice gets a
 * default.
 */
import { toDateTime } from '@/core/dates/dateTime'
import { optionalNumber } from '@/core/draws/drawAnswers'
import { readPlayedNumbers } from '../answerMembers'
import { isSystem, type Cinquina, type DrawChoice, type PlayMode } from './giocata'

// What a pre-validation and a bought slip both say of a play.

export function readPlayMode(mode: unknown): PlayMode {
  if (mode === 'CLASSICA' || mode === 'PLURIMA' || isSystem(mode)) return mode
  throw new TypeError('tipoModalita is unknown')
}

export function readCinquina(play: Record<string, unknown>, index: number): Cinquina {
  return {
    ...play,
    posizione: optionalNumber(play.posizione) ?? index + 1,
    numeri: readPlayedNumbers(play),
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
  // The text "2" gives 2, while null, 3 or a text that is no number gives 0.
  return number === 1 || number === 2 ? number : 0
}

export function optionalMomentMs(moment: unknown): number | undefined {
  if (typeof moment !== 'string') return optionalNumber(moment)
  // NaN and 0 both become undefined here.
  return toDateTime(moment).toMillis() || undefined
}

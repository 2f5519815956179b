/*
 * Types what this game's root receives from outside, on top of the inputs common to the games, and
 * creates the typed pair by which components share one root: it is provided under `gameRoot` and
 * read with `useGame`.
 */
import type { DateTime } from '@/core/dates/dateTime'
import type { ZevoStore } from '@/core/store'
import { gameContext, type GameInputs as CommonInputs } from '@/services/games/root/gameContext'
import type { DieciEMarboRoot } from './useDieciEMarboRoot'

export interface GameInputs extends CommonInputs {
  cmsOpen: boolean
  countDownModel: ZevoStore['COUNTDOWN_FREQUENTE']
  countDownTime: string
  nextExtractionModel: ZevoStore['NEXT_EXTRACTION_MARBO']
  next5eExtractionModel: ZevoStore['NEXT_EXTRACTION_CINQUEEMARBO']
  marboStreamingActive: boolean
  timeStampServer: DateTime | null
  qrCodeCards: string[] | null
}

export const { gameRoot, useGame } = gameContext<DieciEMarboRoot>('dieciEmarbo')

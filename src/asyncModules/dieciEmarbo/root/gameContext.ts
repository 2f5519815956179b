import { inject, type InjectionKey } from 'vue'
import type { DateTime } from '@/core/dateTime'
import type { RemoteConfiguration } from '@/core/remoteConfiguration'
import type { ClientRecord, ZevoStore } from '@/core/store'
import type { DieciEMarboRoot } from './useDieciEMarboRoot'

/** What the stack layer gives the game. */
export interface GameInputs {
  currentSection: string
  remoteConfig: RemoteConfiguration | null
  client: ClientRecord
  cmsOpen: boolean
  countDownModel: ZevoStore['COUNTDOWN_FREQUENTE']
  countDownTime: string
  nextExtractionModel: ZevoStore['NEXT_EXTRACTION_MARBO']
  next5eExtractionModel: ZevoStore['NEXT_EXTRACTION_CINQUEEMARBO']
  marboStreamingActive: boolean
  timeStampServer: DateTime | null
  qrCodeCards: string[] | null
}

export const gameRoot: InjectionKey<DieciEMarboRoot> = Symbol('dieciEmarbo')

/** The root view, as its step screens see it. */
export function useGame(): DieciEMarboRoot {
  const root = inject(gameRoot)
  if (!root) throw new Error('a step screen stands outside the game')
  return root
}

import { inject, type InjectionKey } from 'vue'
import type { RemoteConfiguration } from '@/core/remoteConfiguration'
import type { ClientRecord } from '@/core/store'
import type { DorabellaRoot } from './useDorabellaRoot'

/** What the stack layer gives the game. */
export interface GameInputs {
  currentSection: string
  remoteConfig: RemoteConfiguration | null
  client: ClientRecord
}

export const gameRoot: InjectionKey<DorabellaRoot> = Symbol('cinqueEmarbo')

/** The root view, as its step screens see it. */
export function useGame(): DorabellaRoot {
  const root = inject(gameRoot)
  if (!root) throw new Error('a step screen stands outside the game')
  return root
}

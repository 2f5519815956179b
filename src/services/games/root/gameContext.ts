import { inject, type InjectionKey } from 'vue'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { ClientRecord } from '@/core/store'
import type { GameName } from './gameRecords'

/** What the stack layer gives every game. */
export interface GameInputs {
  currentSection: string
  remoteConfig: RemoteConfiguration | null
  client: ClientRecord
}

/** How the step screens of a game reach its root view, which provides itself under `gameRoot`. */
export function gameContext<Root>(name: GameName) {
  const gameRoot: InjectionKey<Root> = Symbol(name)

  function useGame(): Root {
    const root = inject(gameRoot)
    if (!root) throw new Error('a step screen stands outside the game')
    return root
  }

  return { gameRoot, useGame }
}

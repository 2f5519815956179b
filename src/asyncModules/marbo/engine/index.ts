import { reactive } from 'vue'
import { ZEVO_STORE } from '@/core/store'
import { GameController } from './GameController'
import { newRecords, type MarboModel } from './model'
import { registerSteps } from './registerSteps'

export type { MarboModel }

/** Creates the game's records and chains at the first call; they live as long as the app. */
export function startMarbo(): MarboModel {
  if (ZEVO_STORE.MARBO) return ZEVO_STORE.MARBO

  const records = reactive(newRecords())
  registerSteps(records)
  new GameController(records.state)._init_()
  ZEVO_STORE.MARBO = records
  return records
}

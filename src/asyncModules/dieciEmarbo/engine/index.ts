import { reactive } from 'vue'
import { ZEVO_STORE } from '@/core/store'
import { GameController } from './GameController'
import { newRecords, type DieciEMarboModel } from './model'
import { registerSteps } from './registerSteps'

export type { DieciEMarboModel }

/** Creates the game's records and chains at the first call; they live as long as the app. */
export function startDieciEMarbo(): DieciEMarboModel {
  if (ZEVO_STORE.DIECIEMARBO) return ZEVO_STORE.DIECIEMARBO

  const records = reactive(newRecords())
  registerSteps(records)
  new GameController(records.state)._init_()
  ZEVO_STORE.DIECIEMARBO = records
  return records
}

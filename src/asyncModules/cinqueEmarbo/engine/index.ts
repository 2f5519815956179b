import { reactive } from 'vue'
import { ZEVO_STORE } from '@/core/store'
import { GameController } from './GameController'
import { newRecords, type CinqueEMarboModel } from './model'
import { registerSteps } from './registerSteps'

export type { CinqueEMarboModel }

/** Creates the game's records and chains at the first call; they live as long as the app. */
export function startCinqueEMarbo(): CinqueEMarboModel {
  if (ZEVO_STORE.CINQUEEMARBO) return ZEVO_STORE.CINQUEEMARBO

  const records = reactive(newRecords())
  registerSteps(records)
  new GameController(records.state)._init_()
  ZEVO_STORE.CINQUEEMARBO = records
  return records
}

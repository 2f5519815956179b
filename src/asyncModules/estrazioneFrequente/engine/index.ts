import { reactive } from 'vue'
import { ZEVO_STORE } from '@/core/store'
import { EstrazioneFrequenteController } from './EstrazioneFrequenteController'
import { EstrazioneFrequenteServices } from './EstrazioneFrequenteServices'
import { newModel, type FrequentShowModel } from './model'
import { ShowCycle } from './ShowCycle'

/** Creates the show's model and its controller at the first call; they live as long as the app. */
export function startEstrazioneFrequente(): FrequentShowModel {
  if (ZEVO_STORE.ESTRAZIONEFREQUENTE) return ZEVO_STORE.ESTRAZIONEFREQUENTE

  const model = reactive(newModel())
  const cycle = new ShowCycle()
  new EstrazioneFrequenteServices(cycle)._init_()
  new EstrazioneFrequenteController(model, cycle)._init_()
  ZEVO_STORE.ESTRAZIONEFREQUENTE = model
  return model
}

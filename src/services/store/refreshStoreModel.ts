/*
 * Fills the shared store model with the draw times and the gong status, asking for both at once.
 * The draw times are asked for only while the model has none; the gong status is asked for at each
 * call.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { PostLogonService } from '../games/PostLogonService'
import { askPostLogon } from './askPostLogon'
import { storeModel, type StoreModel } from './StoreModel'

/** At each entry into the store. The player hears of no failure: the cards do without. */
export async function refreshStoreModel(): Promise<void> {
  const model = storeModel()
  await Promise.all([model.orariEstrazioniDorabella ?? askDrawTimes(model), askVure(model)])
}

async function askVure(model: StoreModel): Promise<void> {
  model.dieciEmarbo.gongStatus = await new PostLogonService().getGongStatus()
}

/**
 * A refusal or an incomplete answer leaves the model's times as they were, so the next entry asks
 * again.
 */
async function askDrawTimes(model: StoreModel): Promise<void> {
  try {
    const answer = await askPostLogon(ZEVO_SERVICES.CINQUEEMARBO.POSTLOGON)
    const times = readDrawTimes(answer?.orariEstrazioni)
    if (times) model.orariEstrazioniDorabella = times
    else logInfo('Esito NOK POSTLOGON')
  } catch {
    logInfo('ERROR POSTLOGON')
  }
}

/**
 * Both times or nothing: an answer with `prima` alone gives null.
 */
function readDrawTimes(times: unknown): StoreModel['orariEstrazioniDorabella'] {
  const { prima, seconda } = isRecord(times) ? times : {}
  return typeof prima === 'string' && typeof seconda === 'string' ? { prima, seconda } : null
}

import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { buildReferer } from '@/core/http/referer'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { DRAW_TYPES, type DrawType } from './drawTypes'
import { isSuccess, readGameAnswer, withTimeQuery } from './gameRequests'

/** Which draw types offer the Vure; `enabled` once any did. */
type GongStatus = Record<DrawType | 'enabled', boolean>

/** Tells screens outside the game where 10eMarbo offers the Vure, without loading the game. */
export class PostLogonService {
  readonly model: { gongStatus: GongStatus } = {
    gongStatus: { enabled: false, FREQUENTE: false, IMMEDIATA: false, MARBO: false },
  }

  constructor() {
    logInfo('PostLogonService', 'init')
  }

  /** Rejects with "error", and shows nothing. */
  async getPostLogOn(): Promise<this['model']> {
    try {
      const address = withTimeQuery(ZEVO_SERVICES.DIECIEMARBO.POSTLOGON)
      const answer = readGameAnswer(await askGameService(address))
      if (isSuccess(answer)) {
        this.setGongStatus(answer.parametriGiocoPerTipoGiocata)
        return this.model
      }
    } catch (error) {
      logInfo('PostLogonService', '_getPostLogOn', error)
    }
    throw 'error'
  }

  /** The query of the referer that `getPostLogOn` sends. */
  geParameters(): string {
    return buildReferer().slice(ZEVO_CONFIGURATIONS.hostService.length)
  }

  setGongStatus(parameters: unknown): void {
    if (!isRecord(parameters)) return
    for (const [drawType, limits] of Object.entries(parameters)) {
      const isOffered = isRecord(limits) && limits.gongAbilitato === true
      Object.assign(this.model.gongStatus, { [drawType]: isOffered })
      this.model.gongStatus.enabled ||= isOffered
    }
  }

  /** True only when every draw type offers the Vure right now. */
  getGongStatus(): Promise<boolean> {
    return this.getPostLogOn().then(
      ({ gongStatus }) => DRAW_TYPES.every((drawType) => gongStatus[drawType]),
      () => false,
    )
  }
}

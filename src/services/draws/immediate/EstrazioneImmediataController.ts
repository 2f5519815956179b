import { shallowReactive } from 'vue'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { ZEVO_STORE } from '@/core/store'
import { EstrazioneImmediataServices } from './EstrazioneImmediataServices'
import type { ImmediateDrawTicket } from './immediateTicket'

const LOG = '[core] ESTRAZIONE-IMMEDIATA-CONTROLLER:'
const EVENTS = PUBLIC_EVENTS_ZEVO.ESTRAZIONE_IMMEDIATA

interface ImmediateDraws {
  version: string
  /** The last slip whose draws have come; null from each opening of a show until then. */
  clientListExtrations: ImmediateDrawTicket | null
}

type ImmediateDrawsModel = Readonly<ImmediateDraws>

declare module '@/core/store' {
  interface ZevoStore {
    /** From the first opening of a show. */
    ESTRAZIONEIMMEDIATA?: ImmediateDrawsModel
  }
}

/** Keeps the draws of the slip that a show asks for, and answers it once they have come or failed. */
class EstrazioneImmediataController {
  constructor(
    private readonly model: ImmediateDraws,
    private readonly services: EstrazioneImmediataServices,
  ) {}

  _init_(): void {
    logInfo(LOG, 'init')
    const { BUS_EVENT } = EVENTS
    BUS_EVENT.on(EVENTS.viewEmit_estrazioneImmediata_Enter, () => {
      this.services.beginVisit()
      this.keep(null)
    })
    BUS_EVENT.on(EVENTS.viewEmit_estrazioneImmediata_Exit, () => this.keep(null))
    BUS_EVENT.on(
      `${EVENTS.viewEmit_estrazioneImmediata_GetExtrations}|SERVICE-MODULE-getListExtractions`,
      (ticket: ImmediateDrawTicket, { error, callback }) => {
        if (!error) this.keep(ticket)
        callback?.()
      },
    )
  }

  private keep(ticket: ImmediateDrawTicket | null): void {
    this.model.clientListExtrations = ticket
  }
}

/** Creates the model and what fills it at the first call; they live as long as the app. */
export function startEstrazioneImmediata(): ImmediateDrawsModel {
  if (ZEVO_STORE.ESTRAZIONEIMMEDIATA) return ZEVO_STORE.ESTRAZIONEIMMEDIATA

  const model = shallowReactive<ImmediateDraws>({ version: '0.0.1', clientListExtrations: null })
  const services = new EstrazioneImmediataServices()
  services._init_()
  new EstrazioneImmediataController(model, services)._init_()
  ZEVO_STORE.ESTRAZIONEIMMEDIATA = model
  return model
}

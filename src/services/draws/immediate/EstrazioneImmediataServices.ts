import { ZEVO_SERVICES } from '@/core/endpoints'
import { showMessage } from '@/core/messageRequests'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { messageOfWord, tellUnavailable } from '@/services/games/engine/serviceMessages'
import { isSuccess } from '@/services/games/gameRequests'
import { okButton } from '@/services/games/purchase/purchaseNotices'
import { readTicket, type ImmediateDrawTicket } from './immediateTicket'

declare module '@/core/events/publicEvents' {
  interface EstrazioneImmediataSteps {
    'SERVICE-MODULE-getListExtractions': true
  }
}

const LOG = '[core] ESTRAZIONEIMMEDIATA-SERVICES-MODULE'
/** Goes out as the JSON text "null": the service judges a missing slip, too. */
const NO_SLIP = { toJSON: () => null }

/** Fetches the draws of a slip, as a step of their bus, and tells the player of a failure. */
export class EstrazioneImmediataServices {
  private readonly server = new GameServer(LOG)

  _init_(): void {
    PUBLIC_EVENTS_ZEVO.ESTRAZIONE_IMMEDIATA.BUS_EVENT.cmd(
      'SERVICE-MODULE-getListExtractions',
      (slip: object | null, next, fail) => this.getListExtractions(slip, next, fail),
    )
  }

  /** Whatever is still on its way belongs to an earlier slip, and is dropped. */
  beginVisit(): void {
    this.server.beginVisit()
  }

  private getListExtractions(
    slip: object | null,
    next: Next<ImmediateDrawTicket>,
    fail: () => void,
  ): void {
    this.server.exchange({
      url: ZEVO_SERVICES.DIECIEMARBO.ESTRAZIONE_IMMEDIATA,
      body: slip ?? NO_SLIP,
      onAnswer(answer) {
        if (isSuccess(answer)) return next(readTicket(answer))
        // The slip is paid: its player needs a way back to the draw.
        const { viewEmit_No_Logged } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
        const buttons = answer.messaggio !== 'NON_LOGGATO' || okButton(viewEmit_No_Logged)
        showMessage(messageOfWord(answer.messaggio), { buttons })
        fail()
      },
      onFailure() {
        tellUnavailable()
        fail()
      },
    })
  }
}

import { ZEVO_SERVICES } from '@/core/endpoints'
import { request } from '@/core/http/request'
import { logInfo } from '@/core/Logger'
import { withId } from '@/services/games/gameRequests'
import { EBUS } from '../gameEvents'
import { LOG } from '../logPrefixes'
import type { PromotionFileRequest } from '../wheelPromotion'

/** The player hasn't asked for these files: no cover, and no word of a failure. */
export function servePromotionFiles(): void {
  EBUS.on(
    'REQUEST-MARBO-GET-XML-PROMO-FILE',
    ({ nameFile, keyRuota }: PromotionFileRequest, { callback }) => {
      request({ url: withId(ZEVO_SERVICES.ZEVO.MESSAGGI_PROMO_RUOTE, nameFile), type: 'xml' })
        .then((xml) => callback?.({ key: keyRuota, xml }))
        .catch((error: unknown) => logInfo(LOG.services, error))
    },
  )
}

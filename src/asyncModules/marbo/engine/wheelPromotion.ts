import { readXml, textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { EBUS } from './gameEvents'

export interface PromotionFileRequest {
  nameFile: string
  keyRuota: string
}

interface PromotionFile {
  /** The `keyRuota` that was asked for. */
  key: string
  xml: XMLDocument
}

/** What a combination tells of its wheel's promotion. */
export interface WheelPromotion {
  infoRuotaPromo: string
  hasRuotaPromo: boolean
}

export const NO_PROMOTION: Readonly<WheelPromotion> = { infoRuotaPromo: '', hasRuotaPromo: false }

/** Writes into the combination when the file has come; after a failure it stays as it is. */
export function fillPromotion(
  combination: WheelPromotion & { ruota: string },
  nameFile: string | null | undefined,
): void {
  if (!nameFile) return
  const request: PromotionFileRequest = { nameFile, keyRuota: combination.ruota }
  EBUS.emit('REQUEST-MARBO-GET-XML-PROMO-FILE', request, (file) => {
    const { promozione } = readXml((file as PromotionFile).xml)
    if (!isRecord(promozione)) return
    combination.infoRuotaPromo = textOf(promozione.testoInformativoGiocataRuota)
    combination.hasRuotaPromo = true
  })
}

import type {
  PreValidationAnswer,
  PreValidationRequest,
  PurchaseRequest,
} from '@/services/games/dieciEmarbo/giocata'
import type { ProposalMarker } from '@/services/games/proposalMarker'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'

/** The play as the pre-validation gives it back. Amounts are cents. */
interface PricedPlay {
  numeri: number[]
  importo: number
  /** Zevoro Rez; with Vudeva Riv, too. */
  importoNS: number
  /** Vudeva Riv */
  importoDO: number
  numeroGong: number | null
}

export function _buildCardConfirm_(
  { numeri, importo, estrazioni, numeroSpeciale, doppioOro, numeroGong }: TenMarboPlay,
  proposta: ProposalMarker,
): PreValidationRequest {
  const play = { numeri, importo, estrazioni, numeroSpeciale, doppioOro, numeroGong }
  return {
    giocata: { ...play, salva: false, proposta },
    paginazione: { index: 0, group: 3, records: 0 },
    checkToken: false,
  }
}

/**
 * The purchase repeats what the pre-validation has answered, not what the screen shows. Throws for
 * an answer without a play.
 */
export function _buildCardBuy_(answer: PreValidationAnswer, tipoCanale: string): PurchaseRequest {
  const { estrazioni, proposta, codiceConcorso, raccoltaFrequenteCorrente } = answer
  const { numeri, importo, importoNS, importoDO, numeroGong } = answer
    .giocate[0] as unknown as PricedPlay
  if (!Array.isArray(numeri)) throw new TypeError('the pre-validated play has no numbers')
  const doppioOro = importoDO > 0
  return {
    giocata: {
      numeri,
      importo,
      estrazioni,
      salva: false,
      numeroSpeciale: importoNS > 0 && !doppioOro,
      doppioOro,
      numeroGong,
      proposta,
      tipoCanale,
    },
    codiceConcorso,
    raccoltaFrequenteCorrente,
  }
}

import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { PromotionEntries } from './promotionRecord'

export interface CandidatureRequest extends PromotionEntries {
  nomePromozione: string
  tipoGioco: 'DIECI_E_MARBO'
  idSchedina: string
}

export interface CandidatureAnswer extends PromotionEntries {
  /** With a signature the player goes on at the partner's page. */
  firma?: string | null
  idSchedina: string
  idRivenditore: string
  idContoGioco: string
  numeroScontrini: number
  timestamp: number
}

/** Only what the player typed is encoded; the service's own values go in as they come. */
export function participationAddress(page: string, answer: CandidatureAnswer): string {
  const typed = (text: string) => encodeURIComponent(text.trim())
  const query = {
    idSchedina: answer.idSchedina,
    idRivenditore: answer.idRivenditore,
    idContoGioco: answer.idContoGioco,
    numeroScontrini: answer.numeroScontrini,
    timestamp: answer.timestamp,
    nome: typed(answer.nome),
    cognome: typed(answer.cognome),
    email: typed(answer.email),
    informativa: answer.informativa,
    canale: ZEVO_CONFIGURATIONS.device,
    firma: answer.firma,
  }
  const pairs = Object.entries(query).map(([name, value]) => `${name}=${value}`)
  return `${page}?${pairs.join('&')}`
}

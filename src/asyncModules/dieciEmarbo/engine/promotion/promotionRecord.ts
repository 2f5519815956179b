import type { OnlinePromotion } from '@/services/games/dieciEmarbo/boughtSlip'

/** The entries of the promotion's form. */
export interface PromotionEntries {
  nome: string
  cognome: string
  email: string
  /** The consent. */
  informativa: boolean
}

interface PromotionContent {
  /** Markup. It holds "@NOME" and "@COGNOME" until the candidature is saved; they are escaped. */
  testoConferma: string
}

export interface PromotionRecord {
  version: string
  /** A promotion's file is loaded, and the form may show. */
  visible: boolean
  clientData: OnlinePromotion | null
  content: PromotionContent | null
  /** The entries pass the operator's rules. */
  validData: boolean
  /** The partner's page, with the signed candidature. */
  urlExternalService: string | null
  frameVisible: boolean
  /** The candidature is saved and there is no page to go on with: `testoConferma` may show. */
  isConfirmed: boolean
}

export function newPromotionRecord(): PromotionRecord {
  return {
    version: '0.0.1',
    visible: false,
    clientData: null,
    content: null,
    validData: false,
    urlExternalService: null,
    frameVisible: false,
    isConfirmed: false,
  }
}

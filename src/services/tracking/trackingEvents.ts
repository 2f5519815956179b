import type { DataLayerEvent } from './parseAdapter'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    TRACKING: [path: string, dynamicData?: Record<`$${string}`, unknown>]
    'APP-TRACKING': [key: string, fields?: Record<string, unknown>]
    'TRACKING-GA-TO-ADOBE-PAGE': [page: unknown, extra?: ExtraValues]
    'TRACKING-GA-TO-ADOBE-INTERACTION': [interaction: unknown, extra?: ExtraValues]
    'TRACKING-ADOBE-PAGE': [name: string, extra?: ExtraValues]
    'TRACKING-ADOBE-INTERACTION': [name: string, extra?: ExtraValues]
    'TRACKING-ADOBE-EVENT-INTERACTION': [
      interaction: string | { interactionType: string; interactionName: string },
      extra?: ExtraValues,
    ]
    'TRACKING-ADOBE-PURCHASE': [purchase: PurchaseTrackingRecord, extra?: ExtraValues | null]
    'TRACKING-ADOBE-VV': [product: string, codeType: string, isWinning: boolean]
    /** From Marbo's summary to its purchase result: the page that the result is to track. */
    'INTERNAL-TRACKING-KEY-DETAILS': [key: string]
    /** A filled data-layer event, on its way to the cloud analytics. */
    'TRACKING-FIREBASE': [event: DataLayerEvent]
    'TRACKING-ERROR': [report: { type: 'section'; data: string }]
  }
}

/** Texts for the slots of the same names. */
type ExtraValues = Record<string, unknown>

/** A purchase or a booking, as the games and the quick play report it. */
export interface PurchaseTrackingRecord {
  transactionType: 'giocata' | 'prenotazione'
  transactionGame: string
  transactionGameDetail: string
  transactionId: string | null
  transactionStatus: 'ok' | 'ko'
  transactionError: string
  dedadudozi?: string
  oroDoppioOro?: string
  extra?: string
  gong?: string
  estrazione?: string
  transactionGameDraw?: string
  /** In euro; a text has "." before the decimals and "," between thousands. */
  transactionAmount?: number | string
  transactionAmountTotal?: number | string
}

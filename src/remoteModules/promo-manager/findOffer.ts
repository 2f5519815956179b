import type { ContentTarget } from '@/core/constants'
import type { PromoContext, RemoteModuleHost } from '@/services/loading/remoteModules'

/** The one screen with a promotion: the result of a verified receipt. */
const SCREEN = 'VERIFICAVINCITE_DETAIL'

/** What the captcha service calls a verification, by how the receipt was read and by its game. */
const CAPTCHA_CONTEXTS: Partial<Record<string, string>> = {
  'QRCODE 10EMARBO': 'VERIFICA_VINCITA_QRCODE_D',
  'BARCODE 10EMARBO': 'VERIFICA_VINCITA_BARCODE_D',
  'QRCODE MARBO': 'VERIFICA_VINCITA_QRCODE_K',
  'BARCODE MARBO': 'VERIFICA_VINCITA_BARCODE_K',
  'QRCODE DORABELLA': 'VERIFICA_VINCITA_QRCODE_B',
  'BARCODE DORABELLA': 'VERIFICA_VINCITA_BARCODE_B',
}

export interface PromoEntry {
  /** The channels of the app that it runs on. */
  channel: string[]
  data_attivazione: { start: string; end: string }
  /** The words that a receipt may have; without them it may have any. */
  filtri?: { values?: string[] }
  delaySeconds?: number
  url_page: string
  CACHE_VERSION?: { value?: string | number }
  url_fornitore_promo: string
  target_url_fornitore_promo: ContentTarget
}

/** The operator's document: its entries bear the names of their screens. */
type PromoConfiguration = Partial<Record<string, unknown>>

/** A promotion for one receipt. */
export interface Offer {
  promotion: PromoEntry
  receiptCode: string
  captchaContext: string
}

/** The promotion of the operator's document that a receipt gets now, if any. */
export function findOffer(
  document: unknown,
  { nameModuleSection, properties = [], data }: PromoContext,
  nowMs: number,
  { configurations, toDateTime }: Pick<RemoteModuleHost, 'configurations' | 'toDateTime'>,
): Offer | undefined {
  const promotion = (document as PromoConfiguration | null)?.[SCREEN]
  const captchaContext = CAPTCHA_CONTEXTS[`${data.typeScan} ${data.tipo}`]
  if (nameModuleSection !== SCREEN || !captchaContext || !isPromotion(promotion)) return undefined

  const { start, end } = promotion.data_attivazione
  const words = promotion.filtri?.values ?? []
  const isActive = toDateTime(start).toMillis() < nowMs && nowMs < toDateTime(end).toMillis()
  const isMeant =
    promotion.channel.includes(configurations.channel) &&
    (words.length === 0 || properties.every((word) => words.includes(word)))
  return isActive && isMeant
    ? { promotion, receiptCode: data.codeNumber, captchaContext }
    : undefined
}

function isPromotion(entry: unknown): entry is PromoEntry {
  const { channel, data_attivazione: dates, filtri } = (entry ?? {}) as Partial<PromoEntry>
  return Array.isArray(channel) && Boolean(dates) && Array.isArray(filtri?.values ?? [])
}

import type { ContentRequest } from '@/core/events/viewBus'
import type { PromoEntry } from './findOffer'

/** Whether a page opens inside the app, as an entry of its history. */
export function isOwnPage({ target_url_fornitore_promo: target }: PromoEntry): boolean {
  return target === 'internal' || target === 'component'
}

/** Asks for the partner's page, with what the captcha service hands over for it. */
export function partnerPage(promotion: PromoEntry, handedOver: object): ContentRequest {
  const { target_url_fornitore_promo: target, url_fornitore_promo: link } = promotion
  const query = { ...handedOver, _: Date.now() }
  // The app reads the page's name from the link, where a query would become a part of the name.
  if (isOwnPage(promotion)) return { target, link, query }
  const pairs = Object.entries(query).map(([name, value]) => `${name}=${String(value)}`)
  return { target, link: `${link}?${pairs.join('&')}` }
}

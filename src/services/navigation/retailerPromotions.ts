/** What an info page is told about the retailers' promotions. */
interface RetailerPromotions {
  /** The list, as JSON text. */
  promoRetailers: string
  scadenzaPromo: unknown
}

/**
 * Never in the app's address, where anybody's link could forge them. Not with the route either: the
 * page asks again when the player comes back to it.
 */
const promotionsByPage = new Map<string, RetailerPromotions>()

/** Keeps what a caller's query has for the page "section/sub"; answers the query for the address. */
export function leavePromotions(
  page: string,
  { promoRetailers: list, ...query }: Record<string, unknown> = {},
): Record<string, unknown> {
  if (list === undefined) promotionsByPage.delete(page)
  else {
    const promoRetailers = typeof list === 'string' ? list : JSON.stringify(list)
    promotionsByPage.set(page, { promoRetailers, scadenzaPromo: query.scadenzaPromo })
  }
  return query
}

export function findPromotions(page: string): RetailerPromotions | undefined {
  return promotionsByPage.get(page)
}

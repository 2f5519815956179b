import { json } from '../answers'
import type { Operator } from '../Operator'
import { recordOf } from '../recordOf'
import { SHOPS } from '../resources/shops'
import { STORE_CONFIG } from '../resources/storeConfig'

/** The store file, and the store locator's search for the nearest shops. */
export function storeService(operator: Operator) {
  operator.serveDocument('info/data/config/storeConfig.json', () => STORE_CONFIG)

  operator.answerPartner('POST', '/slgraph', ({ fields }) => {
    const { latitudine, longitudine } = recordOf(fields.variables)
    if (typeof latitudine !== 'number' || typeof longitudine !== 'number') {
      return json({ errors: [{ message: 'latitudine e longitudine sono obbligatorie' }] }, 400)
    }
    // In degrees, on a flat map: good enough to tell the nearer of two shops.
    const narrowing = Math.cos((latitudine * Math.PI) / 180)
    const distance = (shop: (typeof SHOPS)[number]) =>
      Math.hypot(shop.latitudine - latitudine, (shop.longitudine - longitudine) * narrowing)
    const pdvs = SHOPS.toSorted((one, other) => distance(one) - distance(other))
    return { data: { list: { pdvs } } }
  })
}

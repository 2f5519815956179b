import type { LocationQuery } from 'vue-router'
import { ZEVO_CONFIGURATIONS } from '@/core/configurations'

/** The page of the resource host that the parts of a route name. */
export function infoPageAddress(parts: readonly string[], query: LocationQuery): string {
  const { hostResource } = ZEVO_CONFIGURATIONS
  const values = new URLSearchParams()
  for (const [name, value] of Object.entries(query)) {
    // The list can be longer than a server takes in an address. The page asks for it by message.
    if (name === 'promoRetailers') continue
    for (const single of [value].flat()) values.append(name, single ?? '')
  }
  const page = `${hostResource}info/pages/${parts.map(encodeURIComponent).join('/')}.html`
  return values.size ? `${page}?${values}` : page
}

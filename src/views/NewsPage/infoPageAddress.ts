import type { LocationQuery } from 'vue-router'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'

/** "." and "..", also as a server may read them that decodes once more or splits at an escaped slash. */
const DOT_STEP = /(^|[/\\]|%2f|%5c)(\.|%2e){1,2}($|[/\\]|%2f|%5c)/i

/** The page of the resource host that the parts of a route name; none outside the info folder. */
export function infoPageAddress(
  parts: readonly string[],
  query: LocationQuery,
): string | undefined {
  if (parts.some((part) => DOT_STEP.test(part))) return undefined
  const { hostResource } = ZEVO_CONFIGURATIONS
  const values = new URLSearchParams()
  for (const [name, value] of Object.entries(query)) {
    // Whoever wrote the address could forge the list. The page asks for the true one by message.
    if (name === 'promoRetailers') continue
    for (const single of [value].flat()) values.append(name, single ?? '')
  }
  const page = `${hostResource}info/pages/${parts.map(encodeURIComponent).join('/')}.html`
  const search = String(values) // older web views have no `values.size`
  return search ? `${page}?${search}` : page
}

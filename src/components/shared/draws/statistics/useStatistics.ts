import { onScopeDispose, shallowReactive } from 'vue'
import { askGameService } from '@/core/http/askGameService'
import { CLIENT } from '@/core/store'

/**
 * The lists of a page of statistics, by the names of their addresses. A list that fails is only
 * logged; once the player has left, nothing more is asked or taken.
 */
export function useStatistics<Name extends string, List>(
  addresses: Readonly<Record<Name, string>>,
  read: (answer: unknown) => List,
) {
  const lists = shallowReactive(new Map<Name, List>())
  const awaited = shallowReactive(new Set<Name>())
  let isLeft = false
  onScopeDispose(() => (isLeft = true))

  /** Gives the list, too, if there is one. */
  async function ask(name: Name): Promise<List | undefined> {
    if (isLeft) return undefined
    awaited.add(name)
    try {
      const retailerId = CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId
      const list = read(await askGameService(addresses[name], undefined, retailerId))
      if (isLeft) return undefined
      lists.set(name, list)
      return list
    } catch (error) {
      console.warn('[statistics]', name, error)
      return undefined
    } finally {
      awaited.delete(name)
    }
  }

  return { lists, awaited, ask }
}

import { computed, onScopeDispose, shallowReactive } from 'vue'
import { askGameService } from '@/core/http/askGameService'
import { CLIENT } from '@/core/store'
import { isLoaded, type Loadable } from '../useLoadable'

/**
 * The lists of a page of statistics, by the names of their addresses. Once the player has left,
 * nothing more is asked or taken.
 */
export function useStatistics<Name extends string, List>(
  addresses: Readonly<Record<Name, string>>,
  read: (answer: unknown) => List,
) {
  const lists = shallowReactive(new Map<Name, Loadable<List>>())
  /** Some list could not be had, and none is still to come. */
  const hasFailed = computed(() => {
    const all = [...lists.values()]
    return all.includes('failed') && !all.includes('awaited')
  })
  let isLeft = false
  onScopeDispose(() => (isLeft = true))

  /** Gives the list, too, if there is one. What is there is not asked for again. */
  async function ask(name: Name): Promise<List | undefined> {
    if (isLeft) return undefined
    const known = lists.get(name)
    if (isLoaded(known)) return known
    lists.set(name, 'awaited')
    try {
      const retailerId = CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId
      const list = read(await askGameService(addresses[name], undefined, retailerId))
      if (isLeft) return undefined
      lists.set(name, list)
      return list
    } catch (error) {
      console.warn('[statistics]', name, error)
      lists.set(name, 'failed')
      return undefined
    }
  }

  return { lists, hasFailed, ask }
}

/*
 * Asks the store locator for the shops around a position and turns its answer into slides. A
 * missing address or list rejects the promise, whereas an empty list gives no slides.
 */
import type { SliderItem } from '@/components/ui/Slider/sliderItem'
import { request } from '@/core/http/request'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { Position } from '@/platform'
import { blockAt } from '@/services/store/screenLayout'

export interface NearPdvConfig {
  /** The store locator's query; the position goes into its `variables`. */
  query_slgraph?: { variables?: object }
  /**
   * Without a number, `slice` keeps all the shops.
   */
  numberShowNearPdv?: number
  empty_text?: string
}

/** The nearest points of sale, as slides. */
export async function getNearPdv(
  { latitude, longitude }: Position,
  { query_slgraph: query, numberShowNearPdv }: NearPdvConfig,
  remoteConfig: RemoteConfiguration | null | undefined,
): Promise<SliderItem[]> {
  const address = blockAt(remoteConfig?.services?.urlRemoteStoreLocator, 'nearPdv')?.value
  if (typeof address !== 'string') throw new TypeError('the store locator has no address')

  // The time in `v` makes each address new, so a cached answer is not reused. The position is
  // spread in last and replaces any coordinates in the configured query.
  const answer = await request({
    url: `${address}?v=${Date.now()}`,
    type: 'json',
    method: 'POST',
    data: {
      ...query,
      variables: { ...query?.variables, latitudine: latitude, longitudine: longitude },
    },
  })
  const shops = blockAt(answer, 'data', 'list')?.pdvs
  if (!Array.isArray(shops)) throw new TypeError('the store locator names no shops')
  // Filtering comes before cutting: with a limit of 2, a broken entry followed by two shops still
  // gives two slides.
  return shops.filter(isRecord).slice(0, numberShowNearPdv).map(readShop)
}

/**
 * Texts of the wrong type become empty, so one incomplete shop does not spoil the list.
 */
function readShop({ id_ps, categoria, indirizzo, business }: Record<string, unknown>): SliderItem {
  return {
    id_ps: typeof id_ps === 'number' ? id_ps : String(id_ps),
    url: `/detail/${String(id_ps)}`,
    categoria: typeof categoria === 'string' ? categoria : '',
    indirizzo: typeof indirizzo === 'string' ? indirizzo : '',
    business: Array.isArray(business) ? business.map(String) : [],
  }
}

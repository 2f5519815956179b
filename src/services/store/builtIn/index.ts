import { archiveLayout, detailSettings } from './archive'
import { DEFAULT_STORE_FILE } from './defaultStoreFile'
import { homeStoreLayout } from './homeStore'
import type { LotteryHosts } from './lotteryAddresses'
import { FAVORITE, MY_CART } from './savedPlays'

/**
 * The built-in `storesConfigurations`, "{hostResource}" still in it. The local operator serves it
 * too, so this folder is plain data and imports nothing that needs a browser.
 */
export function builtInStores(lottery: LotteryHosts) {
  return {
    HomeStore: homeStoreLayout(lottery),
    MyArchive: archiveLayout(lottery),
    MyCart: MY_CART,
    Favorite: FAVORITE,
    ...detailSettings(lottery),
    defaultConfigCMS: DEFAULT_STORE_FILE,
  }
}

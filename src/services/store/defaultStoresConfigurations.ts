import { DEPLOYMENT } from '@/core/configuration/deployment'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { builtInStores } from './builtIn'
import type { LotteryHosts } from './builtIn/lotteryAddresses'

/** A new copy of the built-in document, with its hosts filled in. */
export function defaultStoresConfigurations(
  lottery: LotteryHosts = {
    services: DEPLOYMENT.nationalLotteryHost,
    receipts: DEPLOYMENT.nationalLotteryTicketSite,
  },
) {
  return fillHosts({ storesConfigurations: builtInStores(lottery) })
}

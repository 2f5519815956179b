import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { readJson } from '@/core/readJson'
import { CLIENT, type PlatformSession } from '@/core/store'
import { configuredPage, serviceSetting } from '@/services/frames/pageAddress'
import type { EmbeddedSection } from '@/services/frames/useEmbeddedSection'
import { deviceToken } from '@/services/tracking/userValues'

const SERVICE = 'urlRemoteStoreLocator'
const CHANNEL = 'STORELOCATOR'
/** The slide of a shop leaves its number here. */
const SHOP_KEY = 'StoreLocator_openDetailPdv'

/** `filters` names the services that a shop must have; undefined for all shops. */
export function shopFinder(filters: () => string | undefined) {
  return {
    name: 'storeLocator',
    channelMessage: CHANNEL,
    platform: 'KDV',
    visibility: 'kdvVisibility',
    choosePage: () => configuredPage(SERVICE),
    addressOf: (page) => addressOf(page, filters()),
  } as const satisfies EmbeddedSection
}

/** Plain text: the page takes its values as they stand. The session's token is none of them. */
function addressOf(page: string, filters: string | undefined): string {
  const { environment, channel, nameSaveDeviceID } = ZEVO_CONFIGURATIONS
  const userId = loggedSession()?.idContoGioco ?? null
  const tokenapp = deviceToken()
  const query = [
    `container=${String(serviceSetting(SERVICE).container ?? '')}`,
    `deviceid=${localStorage.getItem(nameSaveDeviceID) ?? ''}`,
    `channelMessage=${CHANNEL}`,
    `reseller=${CLIENT.currentIdRetailerLogged ?? ''}`,
    `userId=${userId}`,
    `isLogged=${userId !== null}`,
    environment !== 'PROD' && 'logEnabled=true',
    tokenapp && `tokenapp=${tokenapp}`,
    `platform=${channel}`,
    filters !== undefined && `filters=${filters}`,
  ]
  return `${page}?${query.filter(Boolean).join('&')}${takeShopPage()}`
}

/** On the first platform that knows the player. */
function loggedSession(): PlatformSession | null {
  const { logged, loggedSCF, loggedKDV } = CLIENT
  return (
    (logged && CLIENT.stateClient) ||
    (loggedSCF && CLIENT.stateClientSCF) ||
    (loggedKDV && CLIENT.stateClientKDV) ||
    null
  )
}

/** The shop that waits to be shown, once. */
function takeShopPage(): string {
  const shop = readJson(sessionStorage.getItem(SHOP_KEY))
  sessionStorage.removeItem(SHOP_KEY)
  return typeof shop === 'number' || typeof shop === 'string' ? `#/detail/${shop}` : ''
}

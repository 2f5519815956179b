/*
 * Turns a deep-link key into an opened section, route or content page. checkDeepLink looks the key
 * up in the stored configuration, turns away entries that are switched off, and lets openEntry
 * choose by the entry's target. Sections are requested over the bus and shown on the stack layer,
 * routes go through the router, and the remaining targets become requests to load content. Entries
 * come from remote configuration, so their members are checked on use; a bad one throws, and
 * checkDeepLink logs the error while the screen stays as it is. At the start, openStartDeepLink
 * picks the key itself and waits until the app has loaded.
 */
import { watch } from 'vue'
import type { LocationQueryRaw, Router } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isContentTarget, LAYERS } from '@/core/constants'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import {
  setting,
  storedConfiguration,
  textSetting,
  type DeepLinkEntry,
} from '@/core/configuration/remoteConfiguration'
import { checkRangeAndToggle, type DatedValue } from '@/core/scheduler/checkRangeAndToggle'
import { readSectionRequest, splitSection, type SectionRequest } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { isShowcaseClosed } from './closedShowcases'
import { isRouteName, toRoute } from './navigate'
import { pageKey } from './pageKey'
import { isSwitchedOff } from './isSwitchedOff'
import { hasShowcaseRequest, isScratchShowcase, leaveShowcaseRequest } from './showcaseRequest'

type Query = Record<string, unknown>

/**
 * Requests whose system is also left in session storage by openSection before the section opens.
 */
const DORABELLA_SYSTEMS: readonly SectionRequest[] = [
  'cinqueEmarbo:SISTEMA_RIDOTTO',
  'cinqueEmarbo:SISTEMA_INTEGRALE',
]

/** A member that the entry's target needs. */
function text(entry: DeepLinkEntry, member: keyof DeepLinkEntry): string {
  const value = entry[member]
  if (typeof value !== 'string') throw new TypeError(`${member} is missing`)
  return value
}

const sectionOf = (entry: DeepLinkEntry) => readSectionRequest(text(entry, 'game'))

/** Opens what the page address names or, once per app version, the demo in its place. */
export function openStartDeepLink(router: Router): void {
  // startKey runs inside the function because it marks the demo as shown; called while the app
  // still loads, it would spend that mark before anything can open.
  const open = () => checkDeepLink(router, startKey())
  // A quick login answers before the services that open the targets exist.
  if (appState.allLoaded) open()
  else watch(() => appState.allLoaded, open, { once: true })
}

function startKey(): string {
  const demo = setting(storedConfiguration(), 'demoActive')
  const { appVersion, nameAppVersionLocalStore } = ZEVO_CONFIGURATIONS
  if (!demo?.value || localStorage.getItem(nameAppVersionLocalStore) === String(appVersion)) {
    return pageKey
  }
  // The mark is the version itself, so the demo comes back once after the version changes.
  localStorage.setItem(nameAppVersionLocalStore, String(appVersion))
  return String(demo.nameDemo ?? '')
}

/** Opens the target that the operator's map gives to a key. Embedded pages send `true` for no query. */
export function checkDeepLink(router: Router, key: string, query?: Query | true): void {
  const map = storedConfiguration()?.deepLinksMap
  // Only the map's own keys count; a key such as constructor would otherwise find an inherited
  // member.
  const entry = isRecord(map) && Object.hasOwn(map, key) ? map[key] : undefined
  if (!isRecord(entry)) return
  if (isSwitchedOff(entry.disabled)) return tellClosed()
  // openEntry is async, so a missing member and a failed navigation both arrive here as a
  // rejection.
  openEntry(router, key, entry, query === true ? undefined : query).catch((error: unknown) =>
    logInfo('checkDeepLink :', String(error)),
  )
}

function tellClosed(): void {
  showMessage(ZEVO_MESSAGES.SEZIONE_DISABILITATA, { buttons: true })
}

async function openEntry(
  router: Router,
  key: string,
  entry: DeepLinkEntry,
  query?: Query,
): Promise<void> {
  switch (text(entry, 'target')) {
    case 'OPENGAME-SCF':
      return openScratchShowcase(text(entry, 'game'))
    case 'OPENGAME':
    case 'OPENSECTION':
      return openSection(router, sectionOf(entry), entry)
    case 'OPEN_IFRAME_WRAPPER':
      // The entry travels whole, but with its game replaced by the section request that was read
      // from it.
      return BUS.emit('NEW-VIEW-SECTION-EXTRA-DATA', { ...entry, game: sectionOf(entry) })
    case 'EXTERNAL_LINK':
      return openExternalLink(key, text(entry, 'link'))
    case 'STREAMING-MARBO':
      if (!appState.marboStreamingActive) return
      return BUS.emit('LOAD-CONTENT', { target: 'component', link: '@streamingMarbo@' })
    case 'ROUTING-LAYER':
      return openRoute(router, text(entry, 'name'), entry)
    default:
      return loadContent(entry, query)
  }
}

function openScratchShowcase(game: string): void {
  if (!isScratchShowcase(game)) return
  if (isShowcaseClosed(game)) return tellClosed()
  // A request that is already waiting, such as one for a single ticket left by
  // runConfiguredAction, must not be overwritten by the general one.
  if (!hasShowcaseRequest(game)) leaveShowcaseRequest(game, { type: 'OPEN-ALL' })
  BUS.emit('CHANGE-VIEW-SECTION', game, true)
  showLayer(LAYERS.STACK)
}

async function openSection(
  router: Router,
  game: SectionRequest,
  { options }: DeepLinkEntry,
): Promise<void> {
  if (game === 'vetrinaNivarra') {
    if (isShowcaseClosed(game)) return tellClosed()
    const replacement = nivarraReplacement()
    // The replacement is requested by its key in place of the showcase, so neither the section nor
    // the stack layer is touched here.
    if (replacement) return BUS.emit('OPEN-DEEP-LINK', replacement)
  }

  if (DORABELLA_SYSTEMS.includes(game)) {
    const [, tipoModalita] = splitSection(game)
    sessionStorage.setItem('DEEPLINK_CINQUEEMARBO', JSON.stringify({ tipoModalita }))
  }
  if (isRecord(options) && isRecord(options.query)) {
    // The query is merged over the current one, with the map's values winning: a=1 on the route
    // and from=map in the entry give both. Replacing keeps the history from gaining an entry for
    // the same screen.
    const { path, query } = router.currentRoute.value
    // The section's own entry goes on top of this one, so it has to wait.
    await router.replace({ path, query: { ...query, ...(options.query as LocationQueryRaw) } })
  }
  showLayer(LAYERS.STACK)
  // The last argument is the reset: it begins a new list of passed sections and lets the section
  // that is already current be announced again.
  BUS.emit('CHANGE-VIEW-SECTION', game, true)
}

/** On iOS the operator can close the Nivarra showcase; the months decide what opens in its place. */
function nivarraReplacement(): 'rivenditoriLand_KDV' | 'vetrinaNivarraExternal' | null {
  const visibility =
    appState.remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.nivarraVisibility
  if (ZEVO_CONFIGURATIONS.channel !== 'APP_IOS' || !isRecord(visibility)) return null
  // A set switch keeps the showcase itself open, whatever the months say.
  if (visibility.filterSwitch) return null
  const months = Array.isArray(visibility.monthRange) ? visibility.monthRange : []
  const isInRange = checkRangeAndToggle(appState.timeStampServer, months as DatedValue<unknown>[])
  // With a range from 2025-10-01 to 2026-01-06, a server time of 2025-11-01 gives the first key
  // and 2026-03-01 the second.
  return isInRange ? 'rivenditoriLand_KDV' : 'vetrinaNivarraExternal'
}

function openExternalLink(key: string, link: string): void {
  const isPallavista = key === 'pallavista'
  const visibility = setting(storedConfiguration(), 'pallavistaVisibility')
  // A missing setting leaves the link open; only one that is present and says no closes it.
  // Returning here also leaves the receipt unspent.
  if (isPallavista && visibility && !visibility.visibility) return
  // The parameters are appended without a separator, so the configured link has to end in its own
  // question mark.
  const address = isPallavista ? link + pallavistaParameters() : link
  BUS.emit('LOAD-CONTENT', { target: 'external', link: address })
}

/** The receipt that the verification has left for the game's page goes along once. */
function pallavistaParameters(): string {
  const { nameSaveDeviceID, nameSaveScontrinoPallavista } = ZEVO_CONFIGURATIONS
  const device = `token=${localStorage.getItem(nameSaveDeviceID) ?? ''}`
  const receipt = sessionStorage.getItem(nameSaveScontrinoPallavista)
  // Taken out as soon as it is read, so a second opening in the same session sends the device
  // token alone.
  sessionStorage.removeItem(nameSaveScontrinoPallavista)
  // Encoding keeps the receipt one value: 42&x# becomes 42%26x%23.
  return receipt ? `${device}&ticket=${encodeURIComponent(receipt)}` : device
}

async function openRoute(router: Router, name: string, { options }: DeepLinkEntry): Promise<void> {
  if (!isRouteName(router, name)) throw new TypeError(`${name} is no route`)
  const { params, query } = isRecord(options) ? options : {}
  // forceMainLayer is written last, so a configured query cannot override it; params are left out
  // unless they are a record.
  const target = {
    ...(isRecord(params) && { params }),
    query: { ...(isRecord(query) && query), forceMainLayer: 'true' },
  }
  await router.push(toRoute(name, target))
}

function loadContent(entry: DeepLinkEntry, query?: Query): void {
  const { target } = entry
  if (!isContentTarget(target)) throw new TypeError(`${String(target)} is no target`)
  const defaultRetailer = textSetting(storedConfiguration(), 'default_vendor_id')
  // The logged player's retailer goes before the default one.
  const retailer = appState.client.stateClient?.vendorId ?? defaultRetailer
  // A string pattern replaces the first placeholder only. The replacement is a function so that a
  // dollar sign in the value is not read as a pattern.
  const link = text(entry, 'link').replace('{idRivenditore}', () => retailer)
  const fromLayer = appState.routingLayer === LAYERS.STACK && { layerFrom: LAYERS.STACK }
  // The checked target and the filled link overwrite the raw ones of the entry. The layer to
  // return to travels inside the query, so a call without a query does not carry it.
  BUS.emit('LOAD-CONTENT', {
    ...entry,
    target,
    link,
    ...(query && { query: { ...query, ...fromLayer } }),
  })
}

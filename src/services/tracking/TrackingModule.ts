/*
 * Resolves a colon-separated path to a node of the map, fills in its placeholders and forwards it
 * on the bus as an interaction or a page, in the shape that the `TRACKING-GA-TO-ADOBE` listeners
 * take. Paths announced before the map has loaded wait in a queue and are replayed in order when
 * it arrives. A path that leads to no known kind of node is logged and goes no further.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { CLIENT } from '@/core/store'
import { BUS, useBus } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { eventText, literalText, mapText } from './fillMarks'
import { useMapFile, type TrackingMap } from './useMapFile'

type DynamicData = Record<string, unknown>

const KINDS = ['screenview', 'pageview', 'event', 'hit']

/** `tracking-module`: finds the page or event that a path stands for and hands it to the page tracker. */
export class TrackingModule {
  private map: TrackingMap | undefined
  private readonly waiting: { path: string; dynamicData?: DynamicData }[] = []

  /** Ends with the scope in which it is called. */
  start(): void {
    useBus('TRACKING', (path, dynamicData) => {
      const data = isRecord(dynamicData) ? dynamicData : undefined
      if (this.map) track(this.map, path, data)
      else this.waiting.push({ path, dynamicData: data })
    })
    useMapFile(
      'fileTrackingData',
      (map) => {
        this.map = map
        // `splice(0)` empties the queue first, so a second delivery of the map would not replay
        // the same paths.
        for (const { path, dynamicData } of this.waiting.splice(0)) track(map, path, dynamicData)
      },
      'VIEW-DATA-TRACKING',
    )
  }
}

function track(map: TrackingMap, path: string, dynamicData?: DynamicData): void {
  const found = findNode(map, path)
  if (!found) return logInfo('tracking-module', 'NO DATA TRACKING', path)

  const node = fillNode(found, dynamicData)
  // An event takes precedence when a node has both. A node with just `screenview` or `hit`
  // forwards nothing, but its path is still reported below.
  if (isRecord(node.event)) forwardEvent(node.event)
  else if (isRecord(node.pageview)) forwardPage(node.pageview)
  // Raised for every known path: the listener keeps a trace of them all.
  BUS.emit('TRACKING-ERROR', { type: 'section', data: path })
}

/** A component that the map lacks is skipped. */
function findNode(map: TrackingMap, path: string): TrackingMap | undefined {
  // With `a:b:c` and no `b` under `a`, the search goes on from `a` and ends at `a.c`. If no name
  // matches, the root itself is tested for a kind.
  let node = map
  for (const name of path.split(':')) {
    const next = Object.hasOwn(node, name) ? node[name] : undefined
    if (isRecord(next)) node = next
  }
  return KINDS.some((kind) => Object.hasOwn(node, kind)) ? node : undefined
}

function fillNode(node: TrackingMap, dynamicData?: DynamicData): TrackingMap {
  // `dynamicData` comes last, so the caller can override a standard value. Without `platform.app`
  // the spread adds nothing and `$APP_ID` stays as it is.
  const values: DynamicData = {
    $APP_VERSION: ZEVO_CONFIGURATIONS.appVersion,
    $AUTENTICAZIONE: CLIENT.logged ? 'loggato' : 'non loggato',
    $RIVENDITORE: CLIENT.currentRetailer?.codice,
    ...(platform.app && { $APP_ID: platform.app.identifier }),
    ...dynamicData,
  }
  const text = Object.entries(values).reduce(
    (filled, [placeholder, value]) =>
      filled.replaceAll(mapText(placeholder), () => literalText(value)),
    JSON.stringify(node),
  )
  // Working on the JSON text yields a new object, so the map keeps its placeholders for the next
  // call.
  return JSON.parse(text) as TrackingMap
}

function forwardEvent({ eventCategory, eventAction, eventLabel, gaToAdobe }: TrackingMap): void {
  if (isRecord(gaToAdobe) && gaToAdobe.onlymsite === true) return
  // Action `click` with label `menu` gives `click:menu`; with no label, or an empty one, the
  // action stands alone.
  BUS.emit('TRACKING-GA-TO-ADOBE-INTERACTION', {
    interactionType: eventCategory,
    interactionName: eventLabel
      ? `${eventText(eventAction)}:${eventText(eventLabel)}`
      : eventAction,
  })
}

function forwardPage({ page, gaToAdobe }: TrackingMap): void {
  // Unlike events, pages are forwarded only if the map asks for it by naming the model.
  if (!isRecord(gaToAdobe) || gaToAdobe.model !== 'GA-TO-ADOBE-PAGE') return
  if (gaToAdobe.onlymsite === true) return
  // A missing page name is derived from the path: `/Home/Giochi` becomes `:home:giochi`. The URL
  // falls back to the path unchanged.
  BUS.emit('TRACKING-GA-TO-ADOBE-PAGE', {
    page_name: gaToAdobe.page_name || eventText(page).replaceAll('/', ':').toLowerCase(),
    page_url: gaToAdobe.page_url || page,
    siteSection: gaToAdobe.siteSection || '',
    opzioni_giocata: gaToAdobe.opzioni_giocata || '',
  })
}

/*
 * Turns a key announced on the bus into a filled data-layer record and emits it as
 * `TRACKING-FIREBASE`. The map file supplies one model for all events and an entry for each key;
 * `fill` writes the player's values, the event's fields and the entry's members into the model's
 * JSON text and parses the result. The page of the latest `pageChanged` event is kept between
 * calls, and other events carry it. Events that come before the map are dropped, not queued.
 */
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { BUS, useBus } from '@/core/events/viewBus'
import type { DataLayerEvent } from './parseAdapter'
import { eventText, literalText, mapText, slot } from './fillMarks'
import { deviceToken, userValues } from './userValues'
import { useMapFile, type TrackingMap } from './useMapFile'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    AppTrackingAdobe: AppTrackingAdobe
  }
}

/** Some events give only a part of the fields of their key. */
const UNFILLED_MARK = /\$[a-zA-Z]+\$|<\w+>/g

/** `app-tracking-adobe-2`: fills the app's one data-layer record from the entry of each key. */
export class AppTrackingAdobe {
  private map: TrackingMap | undefined
  private lastPage: unknown = null

  /** Under which name the operator tracks the page that the player is on; empty before the first. */
  get pageName(): string {
    return isRecord(this.lastPage) ? eventText(this.lastPage.page_name) : ''
  }

  /** Ends with the scope in which it is called. */
  start(): void {
    useBus('APP-TRACKING', (key, fields) => this.track(key, fields))
    useMapFile('fileTracking', (map) => (this.map = map))
  }

  private track(key: string, fields?: Record<string, unknown>): void {
    if (appState.manutenzione) return logInfo('app-tracking-adobe-2', 'manutenzione attiva')
    if (!this.map) return
    let event: DataLayerEvent
    try {
      event = this.fill(this.map, key, fields ?? {})
    } catch (error) {
      // An unknown key or a text that no longer parses ends here, so a tracking mistake doesn't
      // reach the code that raised the event.
      return logInfo('app-tracking-adobe-2', key, error)
    }
    if (event.action) BUS.emit('TRACKING-FIREBASE', event)
  }

  private fill(map: TrackingMap, key: string, fields: Record<string, unknown>): DataLayerEvent {
    // `ACTION` is taken out because the remaining members are used as placeholders.
    const { ACTION, ...members } = findEntry(map, key)
    const fillSlots = (text: string) =>
      Object.entries(fields).reduce(
        (filled, [name, value]) => filled.replaceAll(slot(name), () => literalText(value)),
        text,
      )

    let text = JSON.stringify(map.DIGITAL_DATA_MODEL)
    for (const [placeholder, value] of Object.entries(playerValues())) {
      // The replacement is a function because `replaceAll` would otherwise interpret `$` sequences
      // in a value, turning `$$` into `$`.
      text = text.replaceAll(placeholder, () => literalText(value))
    }
    text = fillSlots(text)
    for (const [placeholder, value] of Object.entries(members)) {
      text = text.replaceAll(mapText(placeholder), () => mapText(eventText(value)))
    }
    // The entry's members may have brought in new slots, so the fields are filled a second time.
    // Marks still left are removed last; earlier, this would delete slots that are yet to be
    // filled.
    text = fillSlots(text).replace(UNFILLED_MARK, '')

    const data = JSON.parse(text) as TrackingMap
    const action = eventText(ACTION)
    // An interaction belongs to the page on which it happened.
    if (action === 'pageChanged') this.lastPage = data.page
    else data.page = this.lastPage
    // The parsed record is a fresh object, so the remembered page is separate from the map. Before
    // the first page change `data.page` is `null`.
    return { action, data }
  }
}

function playerValues() {
  const user = userValues()
  return {
    ...user,
    $IDCONTOGIOCO$: user.$IDCONTOGIOCO$ ?? '',
    $APPVERSION$: ZEVO_CONFIGURATIONS.appVersion,
    $TOKENAPP$: deviceToken(),
  }
}

function findEntry({ TRACKING: groups }: TrackingMap, key: string): TrackingMap {
  // `HOME:OPEN` looks up `TRACKING.HOME.OPEN`; parts after the second are ignored. `Object.hasOwn`
  // keeps a key such as `constructor` from matching an inherited member.
  const [group = '', name = ''] = key.split(':')
  const names = isRecord(groups) && Object.hasOwn(groups, group) ? groups[group] : undefined
  const entry = isRecord(names) && Object.hasOwn(names, name) ? names[name] : undefined
  if (!isRecord(entry)) throw new RangeError('the map has no such key')
  return entry
}

import { getCurrentScope } from 'vue'
import { broadcast, type LoadingReport } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { request } from '@/core/http/request'
import { isRecord } from '@/core/isRecord'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { useBus } from '@/core/events/viewBus'

const { CONFIGURATIONS, MAIN_VIEW } = PUBLIC_EVENTS_ZEVO

export type TrackingMap = Record<string, unknown>
type MapFile = 'fileTrackingData' | 'fileTrackingDataAdobe' | 'fileTracking'

/**
 * Fetches a map once the configuration is ready for the services, and tells the loading sequence when
 * it waits for this map. There is no second try: without its map a tracker ends, with the scope in
 * which it has started, or its events would wait and pile up for good.
 */
export function useMapFile(
  file: MapFile,
  onLoaded: (map: TrackingMap) => void,
  report?: LoadingReport,
): void {
  const tracker = getCurrentScope()
  let isAsked = false

  async function load() {
    const map = await fetchMap(file).catch((error: unknown) => {
      console.error(`[tracking] ${file}`, error)
    })
    if (map) onLoaded(map)
    else tracker?.stop()
    if (report) broadcast(CONFIGURATIONS.stateConfiguration, report, map !== undefined)
  }

  useBus(MAIN_VIEW.viewEmit_configurationReady, (status) => {
    if (status !== 'SERVICE' || isAsked) return
    isAsked = true
    void load()
  })
}

async function fetchMap(file: MapFile): Promise<TrackingMap> {
  const url = `${ZEVO_CONFIGURATIONS[file]}?_=${Date.now()}`
  const map = await request({ url, type: 'json', contentType: 'application/json' })
  // A gateway's word of its own holds only texts.
  if (!isRecord(map) || !Object.values(map).some(isRecord)) throw new TypeError('this is no map')
  return map
}

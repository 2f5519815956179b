/*
 * Reads texts from the cloud project's remote configuration and sends performance traces through
 * the native plugin. The constructor opens the project and switches the collection of traces on,
 * while the configuration is fetched only when a key is asked for. A failed read rejects to the
 * caller, but tracing is a side matter: its failures end in the console. technicalTrackingPerf
 * builds on tracePerf and sends a start, the attributes and a stop in one go.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { errorText } from '@/core/errorText'
import type { CloudWebConfiguration } from '@/core/configuration/deployment'
import { Logger } from '@/core/Logger'
import { platform, PlatformError } from '@/platform'
import {
  openCloudProject,
  type CloudRemoteConfiguration,
} from '@/platform/cloudRemoteConfiguration'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    FirebaseInstance: FirebaseInstance
  }
}

const NATIVE_LOG = '__Native_FirebasePerformance__'
const TECHNICAL_LOG = '________Technical Tracking Performance________'
/**
 * Counts the device's own attributes as well.
 */
const MAX_ATTRIBUTES = 5

/** Times one thing under its name. Its operations never throw. */
interface Trace {
  readonly metricName: string
  start(): void
  putAttribute(attribute: string, value: string): void
  stop(): void
}

export interface TraceAttribute {
  name: string
  data: string | number | boolean
}

/** The app's way to the cloud platform: remote configuration and performance traces. */
export class FirebaseInstance {
  private readonly remoteConfiguration: CloudRemoteConfiguration

  constructor(webConfiguration: CloudWebConfiguration) {
    this.remoteConfiguration = openCloudProject(webConfiguration)
    this.initNativePerformance()
  }

  /** The key's text after a fresh fetch; rejects with the text "error". */
  async getRemoteConfig(key: string): Promise<string> {
    try {
      await this.remoteConfiguration.fetchAndActivate()
      return this.remoteConfiguration.getText(key)
    } catch (error) {
      console.warn('firebase remote config error:', error)
      // A plain string, not an Error: callers get no cause or stack, which go to the console
      // above.
      throw 'error'
    }
  }

  initNativePerformance(): void {
    if (!platform.performanceTraces.isPresent) return
    // Not awaited, so the constructor can finish at once; the catch keeps a refusal from becoming
    // an unhandled rejection.
    platform.performanceTraces
      .enableCollection()
      .catch((error: unknown) => console.warn(NATIVE_LOG, error))
  }

  tracePerf(metricName: string): Trace {
    const { performanceTraces } = platform
    if (!performanceTraces.isPresent) {
      // A trace that does nothing, so callers need not ask whether the plugin is there.
      return { metricName, start() {}, putAttribute() {}, stop() {} }
    }

    const logFailure = (error: unknown) => console.warn(NATIVE_LOG, metricName, error)
    // Keeps no state but the name, which goes along with every call; that is how overlapping
    // traces stay apart.
    return {
      metricName,
      start() {
        // Returns before the plugin has answered. A later putAttribute or stop does not wait for
        // this promise, so the order rests on the order of the calls.
        performanceTraces.start(metricName).catch((error: unknown) => {
          // a second start of a running trace is refused, and means nothing
          if (error instanceof PlatformError && error.reason === 'refused') return
          logFailure(error)
        })
      },
      putAttribute(attribute, value) {
        performanceTraces.putAttribute(metricName, attribute, value).catch(logFailure)
      },
      stop() {
        performanceTraces
          .stop(metricName)
          .then((result) => Logger.log(NATIVE_LOG, metricName, result))
          .catch(logFailure)
      },
    }
  }

  /** Sends one whole trace. The device's own two attributes leave room for three. */
  technicalTrackingPerf(name: string, attributes: readonly TraceAttribute[]): void {
    if (!name) return
    // Missing device information throws in deviceAttributes. It is caught here, so that tracking
    // cannot break the action it reports on.
    try {
      const list = [...deviceAttributes(), ...attributes]
      // Too long a list is refused as a whole, not cut: three attributes of the caller make 2 + 3
      // = 5 and pass, four make 6 and send nothing. The check comes before the start, so no trace
      // is left running.
      if (list.length > MAX_ATTRIBUTES) {
        console.error(TECHNICAL_LOG, name, '::::::Track Attribute Length::::::', list)
        return
      }
      console.warn(TECHNICAL_LOG, name, '::::::Track::::::', list)
      const trace = this.tracePerf(name)
      trace.start()
      // The plugin takes text only, so 200 becomes "200" and true becomes "true".
      for (const attribute of list) trace.putAttribute(attribute.name, attribute.data.toString())
      console.warn(TECHNICAL_LOG, name, '::::::Track::::::', trace)
      trace.stop()
    } catch (error) {
      console.warn('Technical Tracking Performance: catch error', errorText(error))
    }
  }
}

function deviceAttributes(): TraceAttribute[] {
  const { information } = platform.device
  if (!information) throw new PlatformError('DeviceInformation', 'unavailable')
  // An empty version is replaced like a missing one, while an id that was never stored is sent as
  // empty text.
  return [
    { name: 'Versione_SO', data: information.version || 'SO Version NA' },
    { name: 'APP_ID', data: localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID) ?? '' },
  ]
}

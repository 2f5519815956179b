import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fetchDocument } from '@/core/http/fetchDocument'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { ChannelVersions, RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { navigate } from '@/services/navigation/navigate'
import { openExternal } from '@/services/navigation/openExternal'
import { findVersions, storeButtons } from './channelVersions'
import { insistOn } from './insistOn'
import { isAtRest } from './isAtRest'

const { viewEmit_CheckVersionAppEnd, viewEmit_Download_App, viewEmit_RELOAD_ALL } =
  PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
const LOOK_AGAIN_MS = 3000

/**
 * Compares the running app with what the operator asks for: once when loading has completed, then
 * again every few minutes, on every return to the foreground, and before a purchase.
 */
export class UpdateChecks {
  /** True when this page life started in maintenance. */
  maintenance = false
  private document: RemoteConfiguration | null = null
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly router: Router,
    private readonly reload: () => void,
  ) {}

  start(): void {
    BUS.on(viewEmit_Download_App, () => this.openStore())
    BUS.on('VISIBILITY-CHANGE', (isVisible) => {
      if (isVisible) void this.checkRemoteUpdate(null)
    })
    BUS.on('REQUEST-CHECK-VERSION-UPDATE', (requester) => void this.checkRemoteUpdate(requester))
  }

  /** Without a loaded document there is nothing to compare with. */
  follow(document: RemoteConfiguration): void {
    this.document = document
  }

  /** Offers the update that the operator wants for this channel, or arms the first re-check. */
  checkVersion(): void {
    try {
      const versions = findVersions(this.document)
      if (!versions) throw new TypeError(`no versions for ${ZEVO_CONFIGURATIONS.channel}`)
      if (versions.min > ZEVO_CONFIGURATIONS.appVersion) this.forceUpdate(versions)
      else if (versions.suggested > ZEVO_CONFIGURATIONS.appVersion) suggestUpdate(versions)
      else {
        BUS.emit(viewEmit_CheckVersionAppEnd)
        this.arm()
      }
    } catch (error) {
      BUS.emit(viewEmit_CheckVersionAppEnd)
      logInfo('[view] checkVersion::::::::::::: 3', String(error))
    }
  }

  /** One re-check now, and the next one a full period later. */
  async checkRemoteUpdate(requester: string | null): Promise<void> {
    if (!this.document) return
    this.arm()
    await this.checkRemoteUpdateConfig(requester)
  }

  arm(): void {
    clearTimeout(this.timer)
    const period = this.document?.check_version?.CHECK_UPDATE_TIME
    const minutes = isRecord(period) ? Number(period.value) : 0
    if (minutes > 0) {
      this.timer = setTimeout(() => void this.checkRemoteUpdate(null), minutes * 60 * 1000)
    }
  }

  private async checkRemoteUpdateConfig(requester: string | null): Promise<void> {
    const answer = (word: 'OK' | 'UPDATE' | 'ERROR') => {
      if (requester !== null) BUS.emit(`RESPONSE-CHECK-VERSION-UPDATE-${requester}`, word)
    }

    let fetched: RemoteConfiguration
    try {
      const file = await fetchDocument(ZEVO_CONFIGURATIONS.fileConfiguration)
      if (!isRecord(file)) throw new TypeError('the configuration file is no record')
      fetched = file
    } catch {
      return answer('ERROR') // Without a requester the next period tries again.
    }

    const isMaintenance = fetched.check_version?.MANUTENZIONE === true
    if (isMaintenance !== this.maintenance) return this.restart(requester)
    if (isMaintenance) return

    const versions = findVersions(fetched)
    if (!versions) return answer('OK')
    const isTooOld = versions.min > ZEVO_CONFIGURATIONS.appVersion
    // The message that insists on the update goes only with the page.
    if (appState.forceUpdate) return isTooOld ? undefined : this.restart(null)
    const isRenewed = cacheVersion(fetched) !== cacheVersion(this.document)
    if (isRenewed || (isTooOld && this.canUpdateTo(versions))) {
      // A player about to buy is told why, and what was filled in is kept.
      return requester === null ? this.restart(null) : answer('UPDATE')
    }
    answer('OK')
  }

  /** A browser has no store, only the reload; after one that brought no newer app, the next won't. */
  private canUpdateTo({ min }: ChannelVersions): boolean {
    return platform.onDevice || min !== findVersions(this.document)?.min
  }

  private async restart(requester: string | null): Promise<void> {
    // Who asks before a purchase has bought nothing yet, and would wait for good.
    const hasNothingToLose = requester !== null || this.maintenance || appState.forceUpdate
    if (!hasNothingToLose && !isAtRest(this.router)) return this.postpone()
    // After an update the home's code may be gone from the server; the reload brings the new one.
    if (this.router.currentRoute.value.name !== 'home') await navigate(this.router, '/home')
    this.reload()
  }

  /** Until two looks have found the player at rest: a word about the last purchase may be on its way. */
  private postpone(wasAtRest = false): void {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => {
      const isResting = isAtRest(this.router)
      if (isResting && wasAtRest) void this.checkRemoteUpdate(null)
      else this.postpone(isResting)
    }, LOOK_AGAIN_MS)
  }

  private forceUpdate(versions: ChannelVersions): void {
    trackUpdate('Popup', `show-force-update | ${fromTo(versions.min)}`)
    appState.forceUpdate = true
    this.arm() // the operator may have asked for it by mistake
    const retry = { properties: 'Riprova', action: viewEmit_RELOAD_ALL } as const
    const [button = retry] = storeButtons('OK', versions)
    insistOn({ cod: 1, titolo: 'Attenzione', desc: versions.updateText }, [button])
  }

  private openStore(): void {
    const { appVersion } = ZEVO_CONFIGURATIONS
    const versions = findVersions(this.document)
    if (!versions) return
    const { min, suggested, updateUrl } = versions
    trackUpdate('Download', `current-${appVersion} | min-${min} suggested-${suggested}`)
    openExternal(updateUrl)
  }
}

function suggestUpdate(versions: ChannelVersions): void {
  trackUpdate('Popup', `show-soft-update | ${fromTo(versions.suggested)}`)
  showMessage(
    { cod: 2, titolo: 'Attenzione', desc: versions.updateSuggested },
    {
      locked: true,
      buttons: [
        ...storeButtons('OK', versions),
        { properties: 'Chiudi', action: viewEmit_CheckVersionAppEnd },
      ],
    },
  )
}

function trackUpdate(name: 'Popup' | 'Download', data: string): void {
  findService('FirebaseInstance')?.technicalTrackingPerf('app:update', [{ name, data }])
}

function fromTo(version: number): string {
  return `from-${ZEVO_CONFIGURATIONS.appVersion} to-${version}`
}

function cacheVersion(document: RemoteConfiguration | null): unknown {
  const version = document?.check_version?.CACHE_VERSION
  return isRecord(version) ? version.value : undefined
}

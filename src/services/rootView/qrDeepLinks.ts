import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { ACTION_TYPES, LAYERS } from '@/core/constants'
import { findService } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { platform } from '@/platform'

/** Opens what a QR code names that the phone's own camera has read. */
export function followQrDeepLinks(router: Router): void {
  platform.deepLinks.onQrLink(
    (link) => {
      const key = `qrcodeDeepLink${link.path.replace(/[\\/-]/g, '').toUpperCase()}`
      const map = appState.remoteConfig?.deepLinksMap ?? {}
      const entry = Object.hasOwn(map, key) ? map[key] : undefined
      if (!entry) return

      // The target's screen reads from these fields that a scan has opened it.
      entry.tracking = link.queryString
      entry.nativeQrScan = link
      const isShown =
        appState.routingLayer === LAYERS.MAIN && entry.name === router.currentRoute.value.name
      if (!isShown) {
        findService('ActionsService')?.execAction(ACTION_TYPES.OPENSECTION, { target: key })
      }
      appState.qrcodeDeeplink = key
    },
    (error) => logInfo('[view] QR deep links', String(error)),
  )
}

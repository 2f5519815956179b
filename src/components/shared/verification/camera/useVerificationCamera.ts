import { ref } from 'vue'
import { useRoute } from 'vue-router'
import { appState } from '@/appState'
import { askCamera } from '@/components/shared/tickets/camera/askCamera'
import {
  loadCameraDocument,
  runCameraAction,
  type CameraDocument,
} from '@/components/shared/tickets/camera/cameraDocument'
import { useVisits } from '@/components/shared/tickets/camera/useVisits'
import { LAYERS } from '@/core/constants'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import type { ScanResult } from '@/platform'
import { useGoHome } from '../useGoHome'

const SCAN_TRACE = 'vv:scan'

interface VerificationCamera {
  /** The camera is open while the player is at this very route, not at one below it. */
  routeName: 'verify' | 'verifyKDV'
  enterEvent: string
  /** Where the document is, and what stands in for it. */
  address: string
  fallback: 'cameraConfigDefaultCMS' | 'cameraConfigDefaultKdvCMS'
  scan: (config: CameraDocument, signal: AbortSignal) => Promise<ScanResult>
  /** Ends the trace and leads on from here, or leaves it to `followButton`. */
  onResult: (result: ScanResult, config: CameraDocument) => void
}

/** Opens the camera of a verification each time that its screen is shown. */
export function useVerificationCamera(camera: VerificationCamera) {
  const route = useRoute()
  const goHome = useGoHome()

  /** The camera has answered once. */
  const ready = ref(false)
  /** A link has been followed, mostly to another screen, but perhaps out of the app. */
  const isClosed = ref(false)
  let config: CameraDocument = {}

  const isShown = () =>
    route.name === camera.routeName && appState.allLoaded && appState.routingLayer === LAYERS.MAIN
  const start = useVisits(isShown, async (signal) => {
    BUS.emit('APP-TRACKING', camera.enterEvent)
    const document = (await loadCameraDocument(camera.address)) ?? builtInDocument()
    if (signal.aborted) return
    if (!document) return goHome(ZEVO_MESSAGES.ERRORE_GENERICO)
    config = document
    if (appState.local) {
      ready.value = true
      return
    }
    isClosed.value = false
    findService('InfoDevice')?.technicalTracking('start', SCAN_TRACE)
    await follow(camera.scan(config, signal), signal)
  })

  function builtInDocument(): CameraDocument | undefined {
    const document = appState.remoteConfig?.[camera.fallback]
    return isRecord(document) ? fillHosts(document) : undefined
  }

  async function follow(scanned: Promise<ScanResult>, signal: AbortSignal) {
    const answer = await askCamera(scanned, signal)
    if (!answer) return
    if (!answer.failure) {
      ready.value = true
      return camera.onResult(answer.result, config)
    }
    const { code, message } = answer.failure
    if (code === 'USER_CANCELED') endTrace('action-user canceled')
    else if (code) endTrace(`error-${JSON.stringify(code)}`)
    goHome(message)
  }

  function endTrace(response: string, type?: string) {
    const infoDevice = findService('InfoDevice')
    infoDevice?.technicalTracking('putAttribute', SCAN_TRACE, [
      { name: 'Response', data: response },
      ...(type ? [{ name: 'Type', data: type }] : []),
    ])
    infoDevice?.technicalTracking('stop', SCAN_TRACE)
  }

  /** What the operator has put behind a button, or behind a read serial. */
  function runAction(group: string, values?: Record<string, string>) {
    isClosed.value = true
    runCameraAction(config[group], values)
  }

  /** What the buttons do that every such camera has. */
  function followButton(action: string) {
    switch (action) {
      case 'BACK_ACTION':
        endTrace('action-back')
        return goHome()
      case 'HOWITWORKS_ACTION':
        endTrace('action-how it works')
        return runAction('buttonLeft')
      default:
        endTrace(`error-${action}-messaggio non gestito`)
        return goHome(ZEVO_MESSAGES.SCAN_TELECAMERA.ERROR)
    }
  }

  /** Plays an answer of the camera. */
  const pretend = (answer: Promise<ScanResult>) => follow(answer, new AbortController().signal)

  return { ready, isClosed, start, endTrace, goHome, runAction, followButton, pretend }
}

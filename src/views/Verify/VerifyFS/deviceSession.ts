import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { setting } from '@/core/configuration/remoteConfiguration'
import { sendTrace } from '../sendTrace'
import type { VerifyContext } from '../verifyContext'

/** The service of the scratch tickets asks for a session of the device under this name. */
export const SERVICE_TYPE = 'vv_scf'

const REQUEST = { serviceType: SERVICE_TYPE }

function sessionRules() {
  const { enabled_session_every_request: isForEachRequest = true, waiting } =
    setting(appState.remoteConfig, 'infoDevice') ?? {}
  return {
    isForEachRequest: Boolean(isForEachRequest),
    canWait: isRecord(waiting) ? Boolean(waiting.enabled) : true,
  }
}

/** Begins a new session while the screen comes up, unless the camera's screen has one. */
export function prepareSession(): void {
  const device = findService('InfoDevice')
  const { isForEachRequest, canWait } = sessionRules()
  if (!device || !isForEachRequest) return
  void (canWait ? device._call_P_API(REQUEST) : device._call_P_API_oneTime(REQUEST))
}

/** Whether the player has to wait for the session before the ticket can be checked. */
export async function isSessionAwaited(
  connectionStatus: VerifyContext['connectionStatus'],
): Promise<boolean> {
  const device = findService('InfoDevice')
  if (!device?.checkUserEnabledSession()) return false
  const rules = sessionRules()
  const canWait = rules.canWait && device.bootstrapState
  if (rules.isForEachRequest) return canWait
  if (canWait && device.coreState !== 'success') return true
  if (connectionStatus.change) {
    await device.getSession(REQUEST)
    connectionStatus.change = false
  }
  return false
}

/** The headers of a request: the session, or the reason why there is none. */
export function infoDataDevice(): Record<string, string> {
  const device = findService('InfoDevice')
  if (!device?.checkRemoteEnabled()) return {}
  const { sid, uid } = device
  const reasons = device._checkPreconditionFailed()
  sendTrace('vv:session', { name: 'session', data: sid.result ? 'valorized' : 'empty' })
  if (reasons) sendTrace('vv:precondition', { name: 'precondition', data: `failed_${reasons}` })
  if (!device.checkUserEnabledSession()) return {}
  return {
    id: uid,
    session: sid.result === false ? sid.log : sid.result,
    serviceType: SERVICE_TYPE,
    version: String(ZEVO_CONFIGURATIONS.appVersion),
  }
}

import { onScopeDispose, reactive } from 'vue'
import { errorText } from '@/core/errorText'
import { sendTrace } from './sendTrace'
import type { VerifyContext } from './verifyContext'

/** Not every web view tells about its network, and the type library doesn't know it. */
interface NetworkInformation {
  /** Estimated latency in milliseconds; 0 while there is no network. */
  rtt?: number
  onchange: (() => void) | null
}

/** Notes when the network has been away: the device's session may have ended meanwhile. */
export function useConnectionStatus(): VerifyContext['connectionStatus'] {
  const connectionStatus = reactive<VerifyContext['connectionStatus']>({ rtt: null, change: false })
  const { connection } = navigator as { connection?: NetworkInformation }

  function initConnectionStatus() {
    if (!connection) return trace('vv:connection', 'notSupported')
    try {
      connection.onchange = changeConnectionHandler
      onScopeDispose(() => {
        if (connection.onchange === changeConnectionHandler) connection.onchange = null
      })
    } catch (error) {
      trace('vv:connection', errorText(error).slice(0, 30))
    }
  }

  function changeConnectionHandler() {
    const rtt = connection?.rtt
    if (rtt === 0) connectionStatus.rtt = 0
    else if (rtt && connectionStatus.rtt === 0) {
      trace('vv:changeConnection', 'changeConnection')
      Object.assign(connectionStatus, { rtt, change: true })
    }
  }

  initConnectionStatus()
  return connectionStatus
}

function trace(name: string, status: string) {
  sendTrace(name, { name: 'status', data: status })
}

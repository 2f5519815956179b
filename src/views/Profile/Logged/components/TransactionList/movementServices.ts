import { appState } from '@/appState'
import { DateTime } from '@/core/dates/dateTime'
import { postJson } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { CLIENT } from '@/core/store'
import { firstSession } from '@/services/account/platformSessions'

type MovementService =
  'movements_url' | 'filters_url' | 'detail_movements_url' | 'withdrawal_cancellation'

/** "" when the player's retailer has no such service. */
export function movementServiceAddress(name: MovementService): string {
  const services = CLIENT.currentRetailer?.movimenti_e_giocate
  return isRecord(services) ? textOf(services[name]) : ''
}

/** By what every request names the player; undefined while nobody is logged in. */
export function currentAccount() {
  const session = firstSession()
  if (!session || !CLIENT.currentRetailer) return undefined
  const { idContoGioco, token } = session
  return { idContoGioco, idRivenditore: CLIENT.currentRetailer.codice, token }
}

export function postToRetailer(
  name: MovementService,
  body: Readonly<Record<string, unknown>>,
): Promise<unknown> {
  const address = movementServiceAddress(name)
  const query = name === 'withdrawal_cancellation' ? '' : `?v=${Date.now()}`
  return postJson(address + query, body, { ZEVOReferer: CLIENT.ZEVOReferer ?? '' })
}

/** The app's clock until the server's is known. */
export function serverNow(): DateTime {
  return appState.timeStampServer ?? DateTime.now()
}

const FAILURES = {
  501: 'res_transactions_url_non_conforme',
  502: 'res_transactions_url_error',
  505: 'res_transactions_detail_url_error_id',
  510: 'res_transactions_detail_url_error',
  511: 'res_transactions_detail_url_non_conforme',
  512: 'res_transactions_detail_url_error_id',
  520: 'rest_api_annulla_prelievo',
  521: 'rest_api_annulla_prelievo_errore',
  522: 'rest_api_annulla_prelievo_non_conforme',
} as const

/** The player sees the list as it was; the operator hears what went wrong. */
export function recordFailure(code: keyof typeof FAILURES): void {
  traceMovementError(FAILURES[code], `cod.${code}`)
}

export function traceMovementError(name: string, code: string): void {
  findService('FirebaseInstance')?.technicalTrackingPerf('res_transactions:error', [
    { name: 'name', data: name },
    { name: 'cod', data: code },
  ])
}

import { appState } from '@/appState'
import { DateTime } from '@/core/dates/dateTime'
import { postJson } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { CLIENT } from '@/core/store'
import { offerNewLogin } from '@/services/account/offerNewLogin'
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

interface Failure {
  name: string
  /** Nothing for a list, which says in its own place that it has not come. */
  text?: string
  /** The service refuses an ended session like anything else, so a new login may help. */
  isRefusal?: true
}

const FAILURES = {
  501: { name: 'res_transactions_url_non_conforme' },
  502: { name: 'res_transactions_url_error' },
  505: {
    name: 'res_transactions_detail_url_error_id',
    text: 'Informazioni mancanti per scaricare il pdf.<br>Errore cod.505',
  },
  510: {
    name: 'res_transactions_detail_url_error',
    text: 'il Servizio del dettaglio non è disponibile.<br>Errore cod.510',
  },
  511: { name: 'res_transactions_detail_url_non_conforme', isRefusal: true },
  512: {
    name: 'res_transactions_detail_url_error_id',
    text: 'Parametri mancanti per aprire il Servizio del dettaglio.<br>Errore cod.512',
  },
  520: {
    name: 'rest_api_annulla_prelievo',
    text: 'il Servizio del prelievo non è disponibile.<br>Errore cod.520',
  },
  521: {
    name: 'rest_api_annulla_prelievo_errore',
    text: 'il Servizio per annullare il prelievo non è disponibile.<br>Errore cod.521',
  },
  522: { name: 'rest_api_annulla_prelievo_non_conforme', isRefusal: true },
} as const satisfies Record<number, Failure>

/**
 * Tells the operator what went wrong, and the player that nothing came of the tap: but not whoever has
 * logged in since the request, which named its `account`.
 */
export function reportFailure(code: keyof typeof FAILURES, account = currentAccount()): void {
  const { name, text, isRefusal }: Failure = FAILURES[code]
  traceMovementError(name, `cod.${code}`)
  if (account?.token !== currentAccount()?.token) return
  if (isRefusal) return offerNewLogin()
  if (!text) return
  showMessage({ cod: code, type: 'alert', titolo: 'Attenzione', desc: text }, { buttons: true })
}

export function traceMovementError(name: string, code: string): void {
  findService('FirebaseInstance')?.technicalTrackingPerf('res_transactions:error', [
    { name: 'name', data: name },
    { name: 'cod', data: code },
  ])
}

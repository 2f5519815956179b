import { findService } from '@/core/instanceServices'
import { readJson } from '@/core/readJson'

/** Starts the services that follow tickets; without the cloud's settings they take their own. */
export async function startTicketServices(): Promise<void> {
  const scanned = findService('ScanTicketsService')
  const online = findService('OnlineTicketsService')
  if (!scanned || scanned.config) return

  const text = await findService('FirebaseInstance')
    ?.getRemoteConfig('scansione_scontrini_config')
    .catch(() => undefined)
  const configuration = readJson(text)
  scanned.init(configuration)
  online?.init(configuration)
}

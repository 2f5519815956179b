import { findService } from '@/core/instanceServices'
import { readJson } from '@/core/readJson'
import { settledWithin } from '@/core/settledWithin'

/** No ticket is filed before the services have started. */
const LONGEST_WAIT_MS = 5_000

/** Starts the services that follow tickets; without the cloud's settings they take their own. */
export async function startTicketServices(): Promise<void> {
  const scanned = findService('ScanTicketsService')
  const online = findService('OnlineTicketsService')
  if (!scanned || scanned.config) return

  let configuration: unknown
  const fetchConfiguration = async () => {
    const cloud = findService('FirebaseInstance')
    configuration = readJson(await cloud?.getRemoteConfig('scansione_scontrini_config'))
  }
  await settledWithin(LONGEST_WAIT_MS, fetchConfiguration())
  await Promise.all([scanned.init(configuration), online?.init(configuration)])
}

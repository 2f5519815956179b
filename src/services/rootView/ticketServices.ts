import { findService } from '@/core/instanceServices'

/** Starts the services that follow tickets; without the cloud's settings they take their own. */
export async function startTicketServices(): Promise<void> {
  const scanned = findService('ScanTicketsService')
  const online = findService('OnlineTicketsService')
  if (!scanned || scanned.config) return

  let configuration: unknown
  try {
    const text = await findService('FirebaseInstance')?.getRemoteConfig(
      'scansione_scontrini_config',
    )
    configuration = JSON.parse(text ?? '')
  } catch {
    configuration = undefined
  }
  scanned.init(configuration)
  online?.init(configuration)
}

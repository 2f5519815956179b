import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CLIENT, type PlatformSession } from '@/core/store'

/** What the placeholders of the maps say about the player at this moment. */
export function userValues() {
  const { stateClient, stateClientSCF, defaultVendorId } = CLIENT
  const accountId = stateClient?.idContoGioco || stateClientSCF?.idContoGioco || null
  const vendorOf = (session: PlatformSession | null) =>
    session ? session.vendorId : defaultVendorId

  return {
    $IDCONTOGIOCO$: accountId,
    $LOGGED$: accountId ? 'loggato' : 'non_loggato',
    $CODICERIVENDITORE$: vendorOf(stateClient) || vendorOf(stateClientSCF) || '',
    $ENVIRONMENT$: 'app.lotterie',
  }
}

/** The device id without the characters that the analytics refuse. */
export function deviceToken(): string {
  const deviceId = localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID) ?? ''
  return deviceId.replace(/[^a-zA-Z\d+]/g, '')
}

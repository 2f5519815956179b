/*
 * Gathers from the remote configuration what a check of a scratch ticket needs: the address, the
 * headers and the scan log's target. `headers` is handed over as a function, so the device's
 * session is read when it is called, not when the rules are made.
 */
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { isRecord } from '@/core/isRecord'
import { configuredAddress, setting } from '@/core/configuration/remoteConfiguration'
import { scanLogAddress, scanLogInputs } from '@/services/verification/scanLog'
import type { InstantTicketRules } from '@/services/verification/scratch/verifyInstantTicket'
import { infoDataDevice } from './deviceSession'

/** How the configured service of the scratch tickets is asked. */
export function ticketRules(): InstantTicketRules {
  return {
    address: serviceAddress('scontrino'),
    headers,
    scanLog: { inputs: scanLogInputs(), address: scanLogAddress() },
  }
}

export function serviceAddress(name: 'scontrino' | 'banner'): string | undefined {
  return configuredAddress(appState.remoteConfig, 'urlRemoteVerificaVincitaSF', name)
}

function headers(): Record<string, string | undefined> {
  const { custom1, channel } = setting(appState.remoteConfig, 'vvScfCustomParam') ?? {}
  // `APP_IOS` is used just when `channel` is no record; a record without this channel leaves `OS`
  // undefined.
  const OS = isRecord(channel) ? channel[ZEVO_CONFIGURATIONS.channel] : 'APP_IOS'
  return {
    hdrprm: typeof custom1 === 'string' ? custom1 : DEPLOYMENT.scratchTicketHeader,
    OS: typeof OS === 'string' ? OS : undefined,
    rel: 'tolvena',
    ...infoDataDevice(),
  }
}

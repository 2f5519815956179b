import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { getParamsData } from '@/core/utils/address'

/** Keeps what a retailer's site handed over in the page address, for this run. */
export function keepStartParameters(): void {
  const parameters = getParamsData(['idContoGioco', 'idRivenditore', 'token'])
  if (!parameters) return
  sessionStorage.setItem(
    ZEVO_CONFIGURATIONS.nameUrlParamStore,
    JSON.stringify({ ...parameters, isFromSiteVentor: true }),
  )
}

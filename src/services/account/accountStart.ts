import { broadcast } from '@/core/events/broadcast'
import { askAhead, takeAnswer } from '@/core/http/askAhead'
import { requestXml } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { nextTask } from '@/core/nextTask'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import {
  type RemoteConfiguration,
  storedConfiguration,
  textSetting,
} from '@/core/configuration/remoteConfiguration'
import { settledWithin } from '@/core/settledWithin'
import { CLIENT } from '@/core/store'
import { logFailure, logStep } from './accountLog'
import { accountState } from './accountState'
import {
  migrateRememberedRetailer,
  restoreRememberedRetailer,
  updateCurrentRetailerSaved,
} from './rememberedRetailer'
import { readRetailers } from './retailerRecord'
import { retailerValidate } from './sessionValidation'

const { CONFIGURATIONS } = PUBLIC_EVENTS_ZEVO
/** A safe that doesn't answer must not hold up the start. */
const LONGEST_WAIT_FOR_SAFE_MS = 2000

let restored: Promise<void> = Promise.resolve()

export async function onConfigurationReady(status: string): Promise<void> {
  logStep('onConfigurationReady', status)
  await settledWithin(LONGEST_WAIT_FOR_SAFE_MS, migrateRememberedRetailer())

  const configuration = storedConfiguration()
  accountState.configuration = configuration
  restored = restoreRememberedRetailer()
  CLIENT.defaultVendorId = textSetting(configuration, 'default_vendor_id')
  CLIENT.defaultVendorIdSCF = textSetting(configuration, 'default_vendor_id_SCF')
  CLIENT.defaultVendorIdKDV = textSetting(configuration, 'default_vendor_id_LOTTERIA')
  if (status === 'SERVICE') void getRetailers()
  CLIENT.stateReady = true
}

const retailersAddress = (configuration: RemoteConfiguration | null) =>
  textOf(configuration?.services?.resellers_list_url_lotterie?.value)

const requestRetailers = (address: string) => requestXml({ url: `${address}?_=${Date.now()}` })

export function fetchRetailersAhead(configuration: RemoteConfiguration): void {
  const address = retailersAddress(configuration)
  if (address) askAhead(address, () => requestRetailers(address))
}

/** Loads the retailer list, then introduces the player, or the guest, to the operator. */
export async function getRetailers(): Promise<void> {
  try {
    const address = retailersAddress(accountState.configuration)
    if (!address) throw new TypeError('no address for the retailer list')
    logStep('getRetailers url', address)
    CLIENT.retailers = readRetailers(await takeAnswer(address, () => requestRetailers(address)))
  } catch (error) {
    logFailure('ERRORE_PARAMETRI_MANCANTI', error)
    broadcast(CONFIGURATIONS.stateConfiguration, 'RESELLER-LIST', false)
    return
  }
  void updateCurrentRetailerSaved()
  void settledWithin(LONGEST_WAIT_FOR_SAFE_MS, restored).then(retailerValidate)
  await nextTask() // the report draws the home: by then the validation is on its way
  broadcast(CONFIGURATIONS.stateConfiguration, 'RESELLER-LIST', true)
}

/*
 * Builds the addresses of the two showcase pages from the home configuration. Both take the page
 * from a setting, pass it through frameAddress and add the app's parameters; only the online one
 * adds those of the session. Without a usable page the result is undefined.
 */
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { frameAddress } from '@/core/safeAddresses'
import { addParameters, appParameters } from '@/services/frames/pageAddress'
import { sessionParameters } from '@/services/frames/playerSession'
import { scratchKind } from '@/services/frames/scratchPages'

/** The page of the games played online, which learns who plays. Undefined when none is configured. */
export function onlineAddress({ homeConfigurations }: RemoteConfiguration): string | undefined {
  const setting = readSetting(homeConfigurations?.urlVetrinaSF)
  // Only a missing setting warns, and the address is still built; an object with enabled set to
  // false counts as present.
  if (!setting.removeGetParameters) {
    console.warn('removeGetParameters config non presente, disattivato di default')
  }
  const { cacheVersion, tokenapp, appVersion } = appParameters()
  return addressWith(setting.value, {
    cacheVersion,
    ...sessionParameters('SCF', setting),
    kind: scratchKind('online'),
    tokenapp,
    appVersion,
  })
}

/** The page of the shops' tickets, which is the same for every player. */
export function retailAddress({ homeConfigurations }: RemoteConfiguration): string | undefined {
  // Without session parameters the address remains the same at login, so a login alone gives the
  // frame no reason to reload.
  const { cacheVersion, tokenapp, appVersion } = appParameters()
  return addressWith(readSetting(homeConfigurations?.urlVetrinaBiglietti).value, {
    cacheVersion,
    tokenapp,
    kind: scratchKind('classic'),
    appVersion,
  })
}

/**
 * Anything but a record reads as an empty setting, whose value is undefined.
 */
const readSetting = (setting: unknown) => (isRecord(setting) ? setting : {})

function addressWith(page: unknown, parameters: Parameters<typeof addParameters>[1]) {
  const address = typeof page === 'string' ? frameAddress(page) : undefined
  return address && addParameters(address, parameters)
}

import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import {
  type RemoteConfiguration,
  setting,
  textSetting,
} from '@/core/configuration/remoteConfiguration'
import { fetchDocumentAhead } from '@/core/http/fetchDocument'
import { fetchScriptAhead } from '@/core/verifiedCode'
import { fetchRetailersAhead } from '@/services/account/accountStart'

// The start reads one answer after the other. The fixed documents among them need not wait for their
// turn to be asked for.

export function askFirstDocuments(): void {
  fetchDocumentAhead(ZEVO_CONFIGURATIONS.fileConfiguration)
  fetchDocumentAhead(ZEVO_CONFIGURATIONS.homeConfiguration)
}

/** Those whose address stands in the configuration file. */
export function askConfiguredDocuments(configuration: RemoteConfiguration): void {
  fetchRetailersAhead(configuration)
  for (const address of remoteModuleAddresses(configuration)) fetchScriptAhead(address)
}

export function remoteModuleAddresses(configuration: RemoteConfiguration | null): string[] {
  if (!setting(configuration, 'moduliVersion')) return []
  const version = textSetting(configuration, 'moduliVersion')
  return ZEVO_CONFIGURATIONS.remoteModules.map(({ src }) => `${src}?v=${version}`)
}

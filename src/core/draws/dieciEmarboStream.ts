import { globalConfigurations } from '../configuration/defaultHomeConfigurations/globalConfigurations'
import { isRecord } from '../isRecord'
import type { RemoteConfiguration } from '../configuration/remoteConfiguration'

/** The live 10eMarbo draw in the home configuration; the built-in entry when it has none. */
export function dieciEmarboStream(document: RemoteConfiguration | null): Record<string, unknown> {
  const configured = document?.HOME_CONFIGURATIONS_CMS?.globalConfigurations
  const entry = isRecord(configured) ? configured.streaming10eMarboAttivazione : undefined
  return isRecord(entry) ? entry : globalConfigurations().streaming10eMarboAttivazione
}

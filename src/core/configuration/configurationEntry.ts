import { isRecord } from '../isRecord'
import type { RemoteConfiguration } from './remoteConfiguration'

/** What a section of the configuration says about one component; a missing section is a fault. */
export function configurationEntry<Entry extends object>(
  configuration: RemoteConfiguration | null | undefined,
  section: keyof RemoteConfiguration,
  name: string,
): Entry | undefined {
  if (!configuration) return undefined
  const entries = configuration[section]
  if (!isRecord(entries)) {
    console.error(`The configuration has no section ${section}`)
    return undefined
  }
  return isRecord(entries[name]) ? (entries[name] as Entry) : undefined
}

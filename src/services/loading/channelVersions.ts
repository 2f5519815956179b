/*
 * Picks the version record of the configured channel out of the remote configuration and turns its
 * untyped values into numbers and texts. What findVersions returns goes to storeButtons, where a
 * missing record, like an address that may not be opened, leads to an empty list of buttons.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { ChannelVersions, RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import type { MessageButton } from '@/core/messages'
import { mayBeOpened } from '@/core/safeAddresses'

export function findVersions(document: RemoteConfiguration | null): ChannelVersions | undefined {
  const versions = document?.check_version?.[ZEVO_CONFIGURATIONS.channel]
  if (!isRecord(versions)) return undefined
  const { min, suggested, updateUrl, updateText, updateSuggested } = versions
  // A limit that is missing becomes NaN, for which both < and > are false, while the text "12"
  // becomes 12.
  return {
    min: Number(min),
    suggested: Number(suggested),
    updateUrl: textOf(updateUrl),
    updateText: textOf(updateText) || "Aggiorna l'app per continuare.",
    updateSuggested: textOf(updateSuggested) || "È disponibile una nuova versione dell'app.",
  }
}

/** The button to the store, or none when the operator names no address that the phone could open. */
export function storeButtons(
  properties: string,
  versions: ChannelVersions | undefined,
): MessageButton[] {
  if (!versions || !mayBeOpened(versions.updateUrl)) return []
  return [{ properties, action: PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_Download_App }]
}

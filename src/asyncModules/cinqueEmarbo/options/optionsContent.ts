import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { readText } from '@/core/readText'
import { memberOf, screenBlock } from '../shared/remoteContent'

/** The operator's picture for the Rodaz box, and its hint on the draws; the screen works without. */
export function optionsContent(remoteConfig: RemoteConfiguration | null) {
  const block = screenBlock(remoteConfig, 'opzioni')
  if (!isRecord(block)) logInfo('[view] cinqueEmarbo-options', 'no block "opzioni" is configured')
  return {
    urlImageExtra: readText(memberOf(memberOf(block, 'boxExtra'), 'urlImageExtra')),
    descrizione: readText(memberOf(memberOf(block, 'boxSuggerimentiEstrazioni'), 'descrizione')),
  }
}

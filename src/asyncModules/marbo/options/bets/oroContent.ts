/*
 * Picks the operator's title, pictures and info text out of the remote configuration. Its nested
 * values arrive unchecked, so each level is tested before the next is read, and a missing or
 * misshapen box leaves just the fixed title and a log line.
 */
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { InfoText } from '@/core/messages'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { readText } from '@/core/readText'

interface OroContent {
  title: string
  urlBanner?: string
  urlImgTopLeft?: string
  info?: InfoText
}

const TITLE = '+ Aggiungi Zevoro Rez'

/** The operator's texts and pictures for the Zevoro Rez box. */
export function oroContent(remoteConfig: RemoteConfiguration | null): OroContent {
  const slip = remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.schedinaMarbo
  const boxOro = isRecord(slip) && isRecord(slip.opzioni) ? slip.opzioni.boxOro : undefined
  if (!isRecord(boxOro)) {
    logInfo('[view] marbo-oro:', 'the home configuration has no boxOro')
    return { title: TITLE }
  }
  const { title, urlBanner, urlImgTopLeft, info } = boxOro
  // `||` rather than `??` below: an empty title must give way to TITLE, too.
  return {
    title: readText(title) || TITLE,
    urlBanner: readText(urlBanner),
    urlImgTopLeft: readText(urlImgTopLeft),
    info: isRecord(info) ? { titolo: readText(info.titolo), desc: readText(info.desc) } : undefined,
  }
}

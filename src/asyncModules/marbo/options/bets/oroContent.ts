import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { InfoText } from '@/core/messages'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'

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
  return {
    title: textOf(title) || TITLE,
    urlBanner: textOf(urlBanner),
    urlImgTopLeft: textOf(urlImgTopLeft),
    info: isRecord(info) ? { titolo: textOf(info.titolo), desc: textOf(info.desc) } : undefined,
  }
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

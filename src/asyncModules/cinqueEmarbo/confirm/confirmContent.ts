import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { readText } from '@/core/readText'
import { memberOf, screenBlock } from '../shared/remoteContent'

export function rodazPictureUrl(remoteConfig: RemoteConfiguration | null): string {
  const box = memberOf(screenBlock(remoteConfig, 'preconvalida'), 'boxExtra')
  return readText(memberOf(box, 'urlImageExtra'))
}

/** Points of sale take reduced systems, unless the operator has a block that does not say so. */
export function booksReducedSystems(remoteConfig: RemoteConfiguration | null): boolean {
  const block = memberOf(remoteConfig?.configurations?.proprietaSchedinaDR, 'preconvalida')
  return !isRecord(block) || Boolean(block.pulsantePrenotaSistemiRidottiAbilitati)
}

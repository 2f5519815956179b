import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { memberOf, screenBlock, textOf } from '../shared/remoteContent'

export function rodazPictureUrl(remoteConfig: RemoteConfiguration | null): string {
  return textOf(memberOf(screenBlock(remoteConfig, 'preconvalida'), 'boxExtra'), 'urlImageExtra')
}

/** Points of sale take reduced systems, unless the operator has a block that does not say so. */
export function booksReducedSystems(remoteConfig: RemoteConfiguration | null): boolean {
  const block = memberOf(remoteConfig?.configurations?.proprietaSchedinaDR, 'preconvalida')
  return !isRecord(block) || Boolean(block.pulsantePrenotaSistemiRidottiAbilitati)
}

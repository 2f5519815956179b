import { isRecord } from '@/core/isRecord'

/**
 * Whether the operator has made this key of the deep-link map a partner's game, which may learn the
 * player's session: for the game wrapper, or through an entry that frames it in the generic view.
 */
export function isFramedGame(links: Readonly<Record<string, unknown>>, key: string): boolean {
  const entry = links[key]
  if (isRecord(entry) && entry.target === 'OPEN_IFRAME_WRAPPER') return true
  return Object.values(links).some((link) => keyFramedBy(link) === key)
}

function keyFramedBy(entry: unknown): unknown {
  if (!isRecord(entry) || entry.target !== 'ROUTING-LAYER' || entry.name !== 'generic') return
  const { params, query } = isRecord(entry.options) ? entry.options : {}
  return isRecord(params) && isRecord(query) && query.type === 'frame' ? params.section : undefined
}

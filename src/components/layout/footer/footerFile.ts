/*
 * Reads the configured footer file and turns its unchecked content into strings, actions and logos
 * that can be shown. Hosts are filled in first, then the text is cut around its link marks and the
 * logos without an address are left out.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import type { ConfiguredAction } from '@/services/navigation/configuredActions'

export interface FooterContent {
  title: string
  /** The legal text before, between and after its two links. */
  firstMicrocopy: string
  secondMicrocopy: string
  thirdMicrocopy: string
  action: ConfiguredAction
  secondAction: ConfiguredAction
  logos: { url: string; name: string; action: ConfiguredAction }[]
}

/** Undefined when the operator shows no footer. */
export async function fetchFooter(): Promise<FooterContent | undefined> {
  const file = fillHosts(await fetchDocument(ZEVO_CONFIGURATIONS.footerConfiguration))
  // A file of the wrong shape rejects, as a failed load does, while a file without content is a
  // valid way to have no footer.
  if (!isRecord(file)) throw new TypeError('the footer file is no record')
  const { content } = file
  if (!isRecord(content)) return undefined
  const logos = Array.isArray(content.logos) ? content.logos.filter(isRecord) : []
  return {
    title: String(content.title ?? ''),
    ...splitMicrocopy(String(content.microcopy ?? '')),
    action: readAction(content.action),
    secondAction: readAction(content.secondAction),
    logos: logos.flatMap(({ url, action }) =>
      typeof url === 'string' && url
        ? { url, name: fileName(url), action: readAction(action) }
        : [],
    ),
  }
}

/** The pieces are empty for a text without the first link. */
export function splitMicrocopy(microcopy: string) {
  // "Leggi $link$ tutto" gives "Leggi " and " tutto"; without the second mark the third piece
  // stays empty.
  const [firstMicrocopy = '', rest] = microcopy.split('$link$')
  if (rest === undefined) return { firstMicrocopy: '', secondMicrocopy: '', thirdMicrocopy: '' }
  const [secondMicrocopy = '', thirdMicrocopy = ''] = rest.split('$secondLink$')
  return { firstMicrocopy, secondMicrocopy, thirdMicrocopy }
}

/** The file gives the logos no names of their own. */
function fileName(address: string): string {
  return address.slice(address.lastIndexOf('/') + 1).replace(/\.\w+$/, '')
}

/**
 * An action that is no record becomes an empty one, so callers can rely on an object.
 */
function readAction(action: unknown): ConfiguredAction {
  return isRecord(action) ? { type: String(action.type), target: String(action.target ?? '') } : {}
}

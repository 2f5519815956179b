/*
 * Fetches the footer file, fills in its host placeholders and wraps it in the message for the
 * frame. For 'Leggi $link$ o $secondLink$.' the content gains the pieces 'Leggi ', ' o ' and '.'
 * beside the whole text.
 */
import { splitMicrocopy } from '@/components/layout/footer/footerFile'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'

/** The operator's footer file for a page that draws the footer itself; undefined without its links. */
export async function loadFooterMessage(): Promise<object | undefined> {
  const file = fillHosts(await fetchDocument(ZEVO_CONFIGURATIONS.footerConfiguration))
  if (!isRecord(file) || !isRecord(file.content)) throw new TypeError('unreadable footer file')

  // A missing text becomes 'undefined', which has no link mark, so such a file gives no message.
  const microcopy = String(file.content.microcopy)
  if (!microcopy.includes('$link$')) return undefined
  const content = { ...file.content, ...splitMicrocopy(microcopy) }
  return { type: 'populateFooter', footerConfig: { ...file, content } }
}

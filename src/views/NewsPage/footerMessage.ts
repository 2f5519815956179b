import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { fetchDocument } from '@/core/fetchDocument'
import { fillHosts } from '@/core/hostPlaceholders'
import { isRecord } from '@/core/isRecord'

/** The operator's footer file for a page that draws the footer itself; undefined without its links. */
export async function loadFooterMessage(): Promise<object | undefined> {
  const file = fillHosts(await fetchDocument(ZEVO_CONFIGURATIONS.footerConfiguration))
  if (!isRecord(file) || !isRecord(file.content)) throw new TypeError('unreadable footer file')

  const [firstMicrocopy, rest] = String(file.content.microcopy).split('$link$')
  if (rest === undefined) return undefined
  const [secondMicrocopy, thirdMicrocopy] = rest.split('$secondLink$')
  const content = { ...file.content, firstMicrocopy, secondMicrocopy, thirdMicrocopy }
  return { type: 'populateFooter', footerConfig: { ...file, content } }
}

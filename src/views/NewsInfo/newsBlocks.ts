import type { InfoBoxItem } from '@/components/ui/infoBoxItem'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { ConfiguredAction } from '@/services/navigation/configuredActions'

declare module '@/core/configuration/remoteConfiguration' {
  interface RemoteConfiguration {
    /** The block about responsible gaming, in the form in which its parts look for their entries. */
    GIOCO_RESPONSABILE_CONFIGURATIONS?: NewsBlock
  }
}

interface Placed {
  position: number
}

interface SupportCard extends Placed {
  product?: string
  background?: string
  action?: ConfiguredAction
}

/** One way to get help; its type says how it is drawn. */
export interface SupportEntry extends InfoBoxItem, Placed {
  name: string
  type: string
  cards?: SupportCard[]
}

/** Its `name` says what is drawn, and each kind has members of its own. */
export interface NewsBlock extends Placed {
  name: string
  title?: string
  visible?: boolean
  contents?: SupportEntry[]
  footerLinks?: Placed & { name: 'footerLinks' }
  banner?: Placed & { name: 'banner' }
}

export function inOrder<Item extends Placed>(
  items: readonly (Item | null | undefined)[] | null | undefined,
): Item[] {
  return entriesOf<Item>(items).sort((one, other) => one.position - other.position)
}

/** The configuration document adds support entries of its own to those of the screen's file. */
export function shownBlocks(
  components: unknown,
  remoteConfig: RemoteConfiguration | null,
): NewsBlock[] {
  const settings = remoteConfig?.newsInfoConfig
  const support = entriesOf<NewsBlock>(isRecord(settings) && settings.components).find(
    ({ name }) => name === 'supporto',
  )
  const added = fillHosts(entriesOf<SupportEntry>(support?.contents))
  return inOrder(entriesOf<NewsBlock>(components).filter(({ visible }) => visible)).map((block) =>
    block.contents
      ? { ...block, contents: [...entriesOf<SupportEntry>(block.contents), ...added] }
      : block,
  )
}

/** Without the gaps that an editor leaves: one `null` in the file must not empty the screen. */
function entriesOf<Entry>(list: unknown): Entry[] {
  return Array.isArray(list) ? (list.filter(isRecord) as Entry[]) : []
}

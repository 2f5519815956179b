import { isRecord } from '../../core/isRecord'

/** One place in the layout of a store screen. */
export interface StoreEntry {
  /** The key of the component in its screen's table. */
  componentName: string
  name?: string
  title: string
  position: number
  visible: boolean
  /** The component's own settings. */
  config?: object
  /** A note for those who edit the configuration. */
  description?: string
}

/** What a configured list shows, in its order. Equal positions keep the order of the list. */
export function visibleEntries(components: unknown): StoreEntry[] {
  return (Array.isArray(components) ? components : [])
    .filter(isRecord)
    .map(readEntry)
    .filter(({ visible }) => visible)
    .sort((one, other) => one.position - other.position)
}

function readEntry(entry: Record<string, unknown>, index: number): StoreEntry {
  const { componentName, name, title, position, visible, config } = entry
  return {
    componentName: String(componentName),
    name: typeof name === 'string' ? name : undefined,
    title: typeof title === 'string' ? title : '',
    position: typeof position === 'number' ? position : index,
    visible: visible === true,
    config: isRecord(config) ? config : undefined,
  }
}

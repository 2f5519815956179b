/*
 * Reads two configuration documents while the module loads, so an importer runs only once both
 * have come, and fails to load if either read rejects. It also builds addresses of pictures by
 * name.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'

type Document = Record<string, Record<string, unknown>>

const read = async (address: string) => fillHosts(await fetchDocument(address)) as Document

/** The running operator's documents: the samples show what players see. */
export const [homeContents, remoteConfig] = await Promise.all([
  read(ZEVO_CONFIGURATIONS.homeConfiguration),
  read(ZEVO_CONFIGURATIONS.fileConfiguration),
])

export const picture = (name: string) =>
  `${ZEVO_CONFIGURATIONS.hostResource}info/assets/img/${name}.svg`

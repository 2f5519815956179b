import { PlatformError } from './PlatformError'
import { askPlugin, findPlugin } from './plugins'

export const resourcePacks = {
  /** Fetches a pack by its tag and answers the address under which a page can load it. */
  async fetch(tag: string): Promise<string> {
    const path = await askPlugin('ODRManager', (plugin, ...callbacks) =>
      plugin.getResourcePath(...callbacks, tag),
    )
    if (typeof path !== 'string') throw new PlatformError('ODRManager', 'refused', 'no path')
    return findPlugin('NativeShell')?.convertFileAddress?.(`file://${path}`) ?? path
  },
}

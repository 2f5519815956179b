import { findPlugin } from './plugins'

export const systemBrowser = {
  /** Outside the shell the page opens in a new browser window. */
  open(address: string): void {
    const plugin = findPlugin('SystemBrowser')
    if (plugin) plugin.open(address)
    else window.open(address, '_blank', 'noopener')
  },
}

import { mayBeOpened } from '@/core/safeAddresses'
import { findPlugin } from './plugins'

export const systemBrowser = {
  /** Outside the shell the page opens in a new browser window. A foreign scheme opens nothing. */
  open(address: string): void {
    if (!mayBeOpened(address)) return
    const plugin = findPlugin('SystemBrowser')
    if (plugin) plugin.open(address)
    else window.open(address, '_blank', 'noopener')
  },
}

import { askPlugin } from './plugins'

export const rating = {
  /** Asks for the store's own prompt; whether it shows is up to the store. */
  async showPrompt(): Promise<void> {
    await askPlugin('RatingPrompt', (plugin, ...callbacks) => plugin.show(...callbacks))
  },
}

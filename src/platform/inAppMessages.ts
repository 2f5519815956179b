import { isRecord } from '@/core/isRecord'
import { askPlugin } from './plugins'
import { readMessageAction, type MessageAction } from './push'

/** Campaign messages that the cloud platform itself shows over the app. */
export const inAppMessages = {
  async setEnabled(isEnabled: boolean): Promise<void> {
    await askPlugin('FirebaseInAppMessaging', (plugin, ...callbacks) =>
      plugin.setEnabled(isEnabled, ...callbacks),
    )
  },

  async setSuppressed(isSuppressed: boolean): Promise<void> {
    await askPlugin('FirebaseInAppMessaging', (plugin, ...callbacks) =>
      plugin.setSuppressed(isSuppressed, ...callbacks),
    )
  },

  /** The shell keeps its handler for good, so this is called once per start. */
  async onMessage(handler: (message: MessageAction) => void): Promise<void> {
    await askPlugin('FirebaseInAppMessaging', (plugin, ...callbacks) =>
      plugin.onMessage(
        (message) => {
          if (isRecord(message)) handler(readMessageAction(message))
        },
        ...callbacks,
      ),
    )
  },
}

import { isRecord } from '@/core/isRecord'
import { askPlugin } from './plugins'

/** What a message of the cloud platform opens when it is tapped. */
export interface MessageAction {
  action?: string
  target?: string
  idGioco?: string
}

export interface PushMessage extends MessageAction {
  title?: string
  body?: string
  imageUrl?: string
  /** The player opened the app by tapping the notification. */
  wasTapped: boolean
}

export const push = {
  /** The empty text when the device has no token yet. */
  async getToken(): Promise<string> {
    const token = await askPlugin('FCMPlugin', (plugin, ...callbacks) =>
      plugin.getToken(...callbacks),
    )
    return typeof token === 'string' ? token : ''
  },

  /** The shell keeps its handler for good, so this is called once per start. */
  async onMessage(handler: (message: PushMessage) => void): Promise<void> {
    await askPlugin('FCMPlugin', (plugin, ...callbacks) =>
      plugin.onNotification(
        (message) => {
          if (isRecord(message)) handler(readPushMessage(message))
        },
        ...callbacks,
      ),
    )
  },

  /** Whether the system lets the app show notifications. */
  async isPermitted(): Promise<boolean> {
    const answer = await askPlugin('FCMPlugin', (plugin, ...callbacks) =>
      plugin.hasPermission(...callbacks),
    )
    return isRecord(answer) && answer.isEnabled === true
  },

  async openNotificationSettings(): Promise<void> {
    await askPlugin('FCMPlugin', (plugin, ...callbacks) =>
      plugin.openNotificationSettings(...callbacks),
    )
  },
}

export function readMessageAction(message: Record<string, unknown>): MessageAction {
  return pickTexts(message, ['action', 'target', 'idGioco'])
}

function readPushMessage(message: Record<string, unknown>): PushMessage {
  return {
    ...pickTexts(message, ['title', 'body', 'imageUrl']),
    ...readMessageAction(message),
    wasTapped: message.wasTapped === true,
  }
}

function pickTexts<Key extends string>(
  message: Record<string, unknown>,
  keys: readonly Key[],
): Partial<Record<Key, string>> {
  const texts: Partial<Record<Key, string>> = {}
  for (const key of keys) {
    const value = message[key]
    if (typeof value === 'string' || typeof value === 'number') texts[key] = String(value)
  }
  return texts
}

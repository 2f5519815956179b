import { logInfo } from '@/core/Logger'

/** The device session registers for push messages and the push layer takes them; this one only reports. */
export const PushManager = {
  start: () => logInfo('push-manager'),
}

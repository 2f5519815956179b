/*
 * Forwards analytics calls to two native plugins. `askPlugin` gives each function here the plugin
 * and the callbacks to pass on. The methods resolve without a value, so a plugin's answer is
 * dropped, while a rejection of `askPlugin` reaches the caller.
 */
import { askPlugin } from './plugins'

export interface AnalyticsEvent {
  event_type: string
  event_data: Record<string, unknown>
  event_items?: Record<string, unknown>[]
}

export interface StartEvent {
  message: Record<string, string>
  data: Record<string, string>
}

export const analytics = {
  /** Tells the operator's own analytics that the app has started. */
  async logStart(event: StartEvent): Promise<void> {
    // This plugin takes its callbacks before the event; the calls to `FirebaseAnalytics` below put
    // them last, so the order can't be copied from one to the other.
    await askPlugin('MarboAnalytics', (plugin, ...callbacks) =>
      plugin.logEvent(...callbacks, event),
    )
  },

  async logEvent(event: AnalyticsEvent): Promise<void> {
    await askPlugin('FirebaseAnalytics', (plugin, ...callbacks) =>
      plugin.logEvent(event, ...callbacks),
    )
  },

  async logPurchaseEvent(event: AnalyticsEvent): Promise<void> {
    await askPlugin('FirebaseAnalytics', (plugin, ...callbacks) =>
      plugin.logPurchaseEvent(event, ...callbacks),
    )
  },

  async setUserProperty(name: string, value: string): Promise<void> {
    await askPlugin('FirebaseAnalytics', (plugin, ...callbacks) =>
      plugin.setUserProperty(name, value, ...callbacks),
    )
  },

  async setCollectionEnabled(isEnabled: boolean): Promise<void> {
    await askPlugin('FirebaseAnalytics', (plugin, ...callbacks) =>
      plugin.setCollectionEnabled(isEnabled, ...callbacks),
    )
  },
}

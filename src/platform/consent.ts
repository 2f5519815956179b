import { askPlugin, findPlugin } from './plugins'

export interface ConsentServiceSettings {
  storageLocation: string
  domainIdentifer: string
  language: string
  params: unknown
}

/** The operating system's tracking permission, and the service that asks for the player's consent. */
export const consent = {
  async requestTrackingPermission(): Promise<number> {
    return Number(
      await askPlugin('TrackingPermission', (plugin, ...callbacks) => plugin.request(...callbacks)),
    )
  },

  async startSDK(settings: ConsentServiceSettings): Promise<void> {
    const { storageLocation, domainIdentifer, language, params } = settings
    await askPlugin('OneTrust', (plugin, ...callbacks) =>
      plugin.startSDK(storageLocation, domainIdentifer, language, params, ...callbacks),
    )
  },

  async shouldShowBanner(): Promise<boolean> {
    const answer = await askPlugin('OneTrust', (plugin, ...callbacks) =>
      plugin.shouldShowBanner(...callbacks),
    )
    return answer === true || answer === 1
  },

  showBannerUI(): void {
    findPlugin('OneTrust')?.showBannerUI()
  },

  showPreferenceCenterUI(): void {
    findPlugin('OneTrust')?.showPreferenceCenterUI()
  },

  /** 1 given, 0 not given, -1 not asked yet. */
  async getConsentStatusForCategory(category: string): Promise<number> {
    return Number(
      await askPlugin('OneTrust', (plugin, ...callbacks) =>
        plugin.getConsentStatusForCategory(category, ...callbacks),
      ),
    )
  },

  /** After each closing of the banner or the preference centre. Answers the function that ends it. */
  onViewsDismissed(handler: () => void): () => void {
    const dismissed = () => handler()
    document.addEventListener('allSDKViewsDismissed', dismissed)
    return () => document.removeEventListener('allSDKViewsDismissed', dismissed)
  },
}

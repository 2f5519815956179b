/** `oneTrust` of the configuration file: how and about what the player is asked for consent. */
export const CONSENT = {
  storageLocation: 'cdn.brivana.example',
  language: 'it',
  params: {},
  APP_IOS: { domainIdentifer: 'brivana-ios' },
  APP_ANDROID: { domainIdentifer: 'brivana-android' },
  category: ['C0001', 'C0002', 'C0003', 'C0004', 'C0005'],
  oneTrust_prompt_apple: { enable: true, storageLocation: 'otPrompt', showAfterTime: 3 },
}

/** `ratingAppStore` of the configuration file; only the iOS app reads it. */
export const RATING = {
  enable: true,
  ratingPopup: { showTime: 5 },
  profile: {
    action: {
      type: 'OPEN-LINK-EXT',
      actionData: { link: '{partnerOrigin}/store/ios', target: 'external' },
    },
  },
}

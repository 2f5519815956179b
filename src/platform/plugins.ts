/*
 * Describes the globals that the native shell provides and gives the facilities two ways to reach
 * them. `findPlugin` hands out the plugin itself, or undefined, for direct calls and lasting
 * handlers. `askPlugin` builds on it for calls with a single answer: it turns the success and
 * failure callbacks into a promise and each failure into a PlatformError. The answers stay
 * `unknown`, so each facility has to check their shape before use.
 */
import type { Camera } from './closeCamera'
import { PlatformError } from './PlatformError'

/**
 * Success comes first. Both arguments are optional, so a plugin that succeeds without an answer
 * fulfils the promise with undefined.
 */
type Callbacks = [success: (answer?: unknown) => void, failure: (error?: unknown) => void]

/** The globals that the native shell puts on the window. What they answer is read by each facility. */
export interface Plugins {
  /** The bridge itself: the app runs on a device when it is there. */
  NativeShell: {
    /** "deviceready" has been raised on the document. */
    isReady: boolean
    moveToBackground?(): void
    /** Turns a device file's address into one that the web view may load. */
    convertFileAddress?(address: string): string
  }
  AppInformation: { version: string; platform?: string; identifier: string }
  DeviceInformation: {
    platform?: string
    version?: string
    manufacturer?: string
    model?: string
    uuid?: string
    getInfo(...callbacks: Callbacks): void
  }
  /**
   * The callbacks stand before the argument here, but after the arguments in FirebaseAnalytics,
   * for example. A caller must spread them where the plugin's own signature has them.
   */
  CredentialsStorage: Record<
    'supportedBiometricFeatures' | 'readAllCredentials',
    (...callbacks: Callbacks) => void
  > &
    Record<
      'encryptData' | 'decryptData' | 'readCredentials' | 'saveCredentials',
      (...call: [...Callbacks, argument: unknown]) => void
    >
  FCMPlugin: {
    getToken(...callbacks: Callbacks): void
    onNotification(handler: (message: unknown) => void, ...callbacks: Callbacks): void
    hasPermission(...callbacks: Callbacks): void
    openNotificationSettings(...callbacks: Callbacks): void
  }
  FirebaseAnalytics: {
    logEvent(event: unknown, ...callbacks: Callbacks): void
    logPurchaseEvent(event: unknown, ...callbacks: Callbacks): void
    setUserProperty(name: string, value: string, ...callbacks: Callbacks): void
    setCollectionEnabled(isEnabled: boolean, ...callbacks: Callbacks): void
  }
  FirebaseInAppMessaging: {
    setEnabled(isEnabled: boolean, ...callbacks: Callbacks): void
    setSuppressed(isSuppressed: boolean, ...callbacks: Callbacks): void
    /**
     * `handler` receives the messages; the callbacks only report on the registration.
     */
    onMessage(handler: (message: unknown) => void, ...callbacks: Callbacks): void
  }
  FirebasePerformance: {
    setFirebasePerformanceCollectionEnabled(isEnabled: boolean, ...callbacks: Callbacks): void
    startTrace(name: string, ...callbacks: Callbacks): void
    putAttribute(name: string, attribute: string, value: string, ...callbacks: Callbacks): void
    stopTrace(name: string, ...callbacks: Callbacks): void
  }
  InAppBrowser: { open(address: string, target: '_blank', options: string): InAppBrowserWindow }
  MarboAnalytics: { logEvent(...call: [...Callbacks, event: unknown]): void }
  /**
   * Here the success callback is itself the handler of the links. A promise would settle with the
   * first link and drop the later ones, so this plugin is called directly and not through
   * `askPlugin`.
   */
  MarboDeeplink: { addHandler(...callbacks: Callbacks): void }
  ODRManager: { getResourcePath(...call: [...Callbacks, tag: string]): void }
  OneTrust: {
    startSDK(
      storageLocation: string,
      domainIdentifer: string,
      language: string,
      params: unknown,
      ...callbacks: Callbacks
    ): void
    shouldShowBanner(...callbacks: Callbacks): void
    showBannerUI(): void
    showPreferenceCenterUI(): void
    getConsentStatusForCategory(category: string, ...callbacks: Callbacks): void
  }
  QRCodeScanner: Camera & { scan(...call: [...Callbacks, args?: readonly string[]]): void }
  RatingPrompt: { show(...callbacks: Callbacks): void }
  ShakeWatcher: { start(onShake: () => void, sensitivity: number): void; stop(): void }
  SplashScreen: { hide(): void }
  StatusBar: { overlaysWebView(isOverlaid: boolean): void }
  SystemBrowser: { open(address: string): void }
  TrackingPermission: { request(...callbacks: Callbacks): void }
  VrtScanner: Camera & { scan(...call: [...Callbacks, args: readonly string[]]): void }
}

export interface InAppBrowserWindow {
  show(): void
  close(): void
  executeScript(script: { file: string }, done?: () => void): void
  addEventListener(event: string, handler: (event: unknown) => void): void
  removeEventListener(event: string, handler: (event: unknown) => void): void
}

/** Looked up at every call: the shell adds its plugins after the app's code has been read. */
export function findPlugin<Name extends keyof Plugins>(name: Name): Plugins[Name] | undefined {
  // The window's type doesn't know these names. `Partial` marks each as possibly missing, which
  // makes callers handle undefined.
  return (window as unknown as Partial<Plugins>)[name]
}

export function isOnDevice(): boolean {
  return findPlugin('NativeShell') !== undefined
}

/** Asks a plugin once. The call itself happens at once, so that calls arrive in their order. */
export function askPlugin<Name extends keyof Plugins>(
  name: Name,
  call: (plugin: Plugins[Name], ...callbacks: Callbacks) => void,
): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const plugin = findPlugin(name)
    if (!plugin) return reject(new PlatformError(name, 'unavailable'))
    try {
      // Only the first callback counts, since a promise settles once. There is no time limit: if
      // the plugin calls neither, the promise stays pending.
      call(plugin, resolve, (error) => reject(new PlatformError(name, 'refused', error)))
    } catch (error) {
      // A throw means that the call itself didn't work, for example because the plugin lacks the
      // method. 'refused' is kept for a plugin that answers through its failure callback.
      reject(new PlatformError(name, 'unavailable', error))
    }
  })
}

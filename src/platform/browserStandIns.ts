/*
 * Builds a pretended phone whose plugins sit on `window` under the names of the native ones. Most
 * calls pass through `pretend`, which records them, applies a scripted answer if there is one, and
 * otherwise runs the usual reply before it calls back. Events from outside, such as pushes and
 * links, go through `Deliveries`, which keeps them until the app listens. `startWhenAsked` has to
 * run before the plugins exist, and it announces the phone's readiness once the page has loaded.
 */
import { consentStandIn } from './browser/consentStandIn'
import { credentialsStandIn } from './browser/credentialsStandIn'
import { openFramePage } from './browser/openFramePage'
import { scanInBrowser, typeSerialInBrowser } from './browser/scanInBrowser'
import type { Plugins } from './plugins'
import type { CameraScreenModel } from './scanner'

/** For example "FCMPlugin.getToken". */
type Operation = {
  /**
   * Joins each plugin's name to each of its string keys, so a misspelt operation in `answers` or
   * `record` fails the type check.
   */
  [Name in keyof Plugins]: `${Name}.${keyof Plugins[Name] & string}`
}[keyof Plugins]

/** What an operation answers instead of its usual answer. */
interface ScriptedAnswer {
  /**
   * Counts by its presence, not its content: `{ value: undefined }` still replaces the usual
   * answer.
   */
  value?: unknown
  /**
   * Handed to the failure callback. Like `value` it counts by presence, and it wins when both are
   * there.
   */
  error?: unknown
  /** The call itself throws this text. */
  throws?: string
  /**
   * Delays the usual answer as well as a scripted one. Calls that only `record` ignore it.
   */
  delayMs?: number
  /** The next call answers as usual again. */
  once?: boolean
}

interface PretendedPhone {
  platform: 'android' | 'ios'
  appVersion: string
  device: { version: string; manufacturer: string; model: string; uuid: string }
  /**
   * Looked up at each call, so a change takes effect from the next call on.
   */
  answers: Partial<Record<Operation, ScriptedAnswer>>
}

declare global {
  interface Window {
    /** Set before the page loads, this makes the browser pretend to be a phone. */
    brivanaDevice?: Partial<PretendedPhone>
  }
}

const MAX_CALLS = 1000

/** Holds what comes before the app listens, such as the link that opened it. */
class Deliveries {
  /**
   * One handler at a time: a later `listen` replaces the earlier one.
   */
  private handler: ((value: unknown) => void) | undefined
  private waiting: unknown[] = []

  listen(handler: (value: unknown) => void) {
    this.handler = handler
    // `splice(0)` empties the list before the first handler runs, so no value is handed over
    // twice. The handler is already set by then, and a value delivered meanwhile goes straight to
    // it.
    for (const value of this.waiting.splice(0)) handler(value)
  }

  deliver(value: unknown) {
    if (this.handler) this.handler(value)
    else this.waiting.push(value)
  }
}

function createBrowserStandIns() {
  const phone: PretendedPhone = {
    platform: 'android',
    appVersion: '9.2',
    device: { version: '14', manufacturer: 'Example', model: 'Phone 7', uuid: 'dev-uuid-1' },
    answers: {},
  }
  const calls: { operation: Operation; values: unknown[] }[] = []
  const pushMessages = new Deliveries()
  const inAppMessages = new Deliveries()
  const qrLinks = new Deliveries()
  // Being a set, it calls a function that was registered twice only once per shake.
  const shakes = new Set<() => void>()
  let camera = new AbortController()
  // Every scan needs a new controller, because an aborted signal stays aborted and would cancel
  // the next scan at once. `camera` keeps the latest, the one that `close` ends.
  const openCamera = () => (camera = new AbortController()).signal

  // Notes the call and gives its scripted answer, or an empty one. Callers check with `in` whether
  // that answer has a value or an error.
  function record(operation: Operation, values: unknown[]): ScriptedAnswer {
    // accounts and what is encrypted are nobody's business
    calls.push({ operation, values: operation.startsWith('CredentialsStorage') ? [] : values })
    // Drops the oldest call, so that a long session keeps the last 1000.
    if (calls.length > MAX_CALLS) calls.shift()

    const answer = phone.answers[operation] ?? {}
    // Removed before the throw below, so a `once` answer that throws is used up too.
    if (answer.once) delete phone.answers[operation]
    if (answer.throws !== undefined) throw new Error(answer.throws)
    return answer
  }

  /** Plugins disagree on where their two callbacks stand, so they are told by their type. */
  function pretend(operation: Operation, reply: (...values: never[]) => unknown = () => 'OK') {
    // For example, `readCredentials(wanted, ok, fail)` records no values but hands `wanted` to the
    // reply, then calls `ok` with the account's JSON text or `fail` with "no such account".
    return (...call: unknown[]) => {
      // The last two functions are success and failure, in that order, wherever the other values
      // stand. With just one function, it is taken for success.
      const [success, failure] = call.filter((one) => typeof one === 'function').slice(-2)
      const values = call.filter((one) => typeof one !== 'function')
      // Outside `settle` on purpose: a scripted `throws` leaves the plugin call itself, as with a
      // broken plugin, and doesn't reach the failure callback.
      const answer = record(operation, values)

      // Being async, it turns an exception in the reply into a rejection, and the callbacks run
      // after the plugin call has returned, even without a delay.
      async function settle() {
        if (answer.delayMs) await new Promise((resolve) => setTimeout(resolve, answer.delayMs))
        if ('error' in answer) throw answer.error
        return 'value' in answer ? answer.value : await reply(...(values as never[]))
      }
      // An `Error` is reduced to its text; a scripted error that isn't one arrives unchanged, such
      // as a list or an object with a code.
      void settle().then(success as () => void, (error: unknown) =>
        (failure as (error: unknown) => void)(error instanceof Error ? error.message : error),
      )
    }
  }

  // Copies the version, platform and device facts from `phone` as it stands now, so it must run
  // after the page's settings have been merged.
  function createPlugins(): Plugins {
    return {
      NativeShell: {
        isReady: false,
        // Answers nothing and takes no callbacks, so it is recorded directly, without `pretend`.
        moveToBackground: () => void record('NativeShell.moveToBackground', []),
      },
      AppInformation: {
        version: phone.appVersion,
        platform: phone.platform,
        identifier: 'it.example.brivana',
      },
      DeviceInformation: {
        platform: phone.platform === 'ios' ? 'iOS' : 'Android',
        ...phone.device,
        getInfo: pretend('DeviceInformation.getInfo', () => phone.device),
      },
      CredentialsStorage: {
        encryptData: pretend('CredentialsStorage.encryptData', credentialsStandIn.encrypt),
        decryptData: pretend('CredentialsStorage.decryptData', credentialsStandIn.decrypt),
        supportedBiometricFeatures: pretend('CredentialsStorage.supportedBiometricFeatures', () =>
          phone.platform === 'ios' ? 'faceid' : 'finger',
        ),
        readAllCredentials: pretend(
          'CredentialsStorage.readAllCredentials',
          credentialsStandIn.readAll,
        ),
        readCredentials: pretend('CredentialsStorage.readCredentials', credentialsStandIn.read),
        saveCredentials: pretend('CredentialsStorage.saveCredentials', credentialsStandIn.save),
      },
      FCMPlugin: {
        getToken: pretend('FCMPlugin.getToken', () => 'fcm-token-1'),
        onNotification(handler, ...callbacks) {
          // Pushes that have waited reach the handler here, before the success callback tells that
          // the subscription stands.
          pushMessages.listen(handler)
          // The handler is left out, so `pretend` sees the two callbacks alone and finds no values
          // to record.
          pretend('FCMPlugin.onNotification')(...callbacks)
        },
        hasPermission: pretend('FCMPlugin.hasPermission', () => ({ isEnabled: true })),
        openNotificationSettings: pretend('FCMPlugin.openNotificationSettings'),
      },
      FirebaseAnalytics: {
        logEvent: pretend('FirebaseAnalytics.logEvent'),
        logPurchaseEvent: pretend('FirebaseAnalytics.logPurchaseEvent'),
        setUserProperty: pretend('FirebaseAnalytics.setUserProperty'),
        setCollectionEnabled: pretend('FirebaseAnalytics.setCollectionEnabled'),
      },
      FirebaseInAppMessaging: {
        setEnabled: pretend('FirebaseInAppMessaging.setEnabled'),
        setSuppressed: pretend('FirebaseInAppMessaging.setSuppressed'),
        onMessage(handler, ...callbacks) {
          inAppMessages.listen(handler)
          pretend('FirebaseInAppMessaging.onMessage')(...callbacks)
        },
      },
      FirebasePerformance: {
        setFirebasePerformanceCollectionEnabled: pretend(
          'FirebasePerformance.setFirebasePerformanceCollectionEnabled',
        ),
        startTrace: pretend('FirebasePerformance.startTrace'),
        putAttribute: pretend('FirebasePerformance.putAttribute'),
        stopTrace: pretend('FirebasePerformance.stopTrace'),
      },
      InAppBrowser: {
        open(address, target, options) {
          // A scripted error doesn't fail the call: the window still opens, and its frame then
          // reports `loaderror`. A scripted `throws` does leave `open`.
          const answer = record('InAppBrowser.open', [address, target, options])
          return openFramePage(address, {
            isHidden: options.includes('hidden=yes'),
            isBroken: 'error' in answer,
          })
        },
      },
      MarboAnalytics: { logEvent: pretend('MarboAnalytics.logEvent') },
      MarboDeeplink: {
        addHandler(success, failure) {
          const answer = record('MarboDeeplink.addHandler', [])
          // Without an error the success callback itself is the listener: it is called for each
          // link, and at once for those that have waited.
          if ('error' in answer) failure(answer.error)
          else qrLinks.listen(success)
        },
      },
      ODRManager: {
        getResourcePath: pretend('ODRManager.getResourcePath', (tag: string) => `/packs/${tag}`),
      },
      OneTrust: {
        startSDK: pretend('OneTrust.startSDK'),
        shouldShowBanner: pretend('OneTrust.shouldShowBanner', () => !consentStandIn.hasAnswer()),
        // Goes to the dialog directly, so it isn't among the recorded calls and can't be scripted.
        showBannerUI: () => consentStandIn.ask(false),
        showPreferenceCenterUI: () => consentStandIn.ask(true),
        getConsentStatusForCategory: pretend(
          'OneTrust.getConsentStatusForCategory',
          consentStandIn.getStatus,
        ),
      },
      QRCodeScanner: {
        scan: pretend('QRCodeScanner.scan', async (args?: [string]) => {
          // The argument is a list of one text. Text that begins with "{" is a screen's model as
          // JSON, any other text asks for PDF417 alone, and no argument means the plain screen
          // with all formats.
          const isModel = args?.[0].startsWith('{')
          const { action, format, value, isAudioEnabled } = await scanInBrowser(
            isModel ? (JSON.parse(args![0]) as CameraScreenModel) : args && 'PDF417',
            openCamera(),
          )
          // The app gets a list by position here, so the order matters; a part that the overlay
          // didn't give stays `undefined`.
          return [action, format, value, isAudioEnabled]
        }),
        // Aborting rejects the open scan, and its failure callback gets "USER_CANCELED". After a
        // finished scan it has no effect, as the overlay has stopped listening.
        close: () => camera.abort(),
      },
      RatingPrompt: { show: pretend('RatingPrompt.show') },
      ShakeWatcher: {
        start: (onShake) => void shakes.add(onShake),
        stop: () => shakes.clear(),
      },
      SplashScreen: { hide: () => void record('SplashScreen.hide', []) },
      StatusBar: {
        overlaysWebView: (isOverlaid) => void record('StatusBar.overlaysWebView', [isOverlaid]),
      },
      SystemBrowser: {
        open(address) {
          record('SystemBrowser.open', [address])
          window.open(address, '_blank', 'noopener')
        },
      },
      TrackingPermission: { request: pretend('TrackingPermission.request', () => 3) },
      VrtScanner: {
        scan: pretend('VrtScanner.scan', async ([model]: [string]) => {
          // The reply gets the list as its one value and takes the model out of it. A typed
          // "ab123" comes back as "AB 123".
          const result = await typeSerialInBrowser(
            JSON.parse(model) as CameraScreenModel,
            openCamera(),
          )
          // Two entries, unlike the four of the other scanner: the action and the serial.
          return [result.action, result.value]
        }),
        close: () => camera.abort(),
      },
    }
  }

  // The side of the phone that tests and the console use: what it answers, what it was asked, and
  // the events that come from outside the app.
  return {
    /** The phone that is pretended; its `answers` can change at any time. */
    phone,
    /** What the app has asked of the phone, analytics events and traces included; newest last. */
    calls,

    /**
     * Puts every plugin on the window when the page's address has `?device=android` or
     * `?device=ios`, or when `window.brivanaDevice` was set before. Otherwise the page stays a
     * plain browser.
     */
    startWhenAsked(): void {
      const kind = new URLSearchParams(location.search).get('device')
      if (!kind && !window.brivanaDevice) return
      // Later sources win, so `brivanaDevice` overrides the address. The merge is shallow: a given
      // `device` or `answers` replaces the whole object. For "android" the middle argument is
      // `false`, which `Object.assign` skips, and the default platform stays.
      Object.assign(phone, kind === 'ios' && { platform: kind }, window.brivanaDevice)

      const plugins = createPlugins()
      Object.assign(window, plugins)
      const announce = () => {
        // Set before the event, so a listener that looks at the flag finds it true, and code that
        // comes too late for the event can still read it.
        plugins.NativeShell.isReady = true
        document.dispatchEvent(new Event('deviceready'))
      }
      // `load` doesn't come again on a page that is already complete, so waiting for it there
      // would leave the app without `deviceready`.
      if (document.readyState === 'complete') announce()
      else window.addEventListener('load', announce, { once: true })
    },

    // Can be called before the app has subscribed: the message waits in `Deliveries`, as do in-app
    // messages and QR links.
    receivePush: (message: Record<string, unknown>) => pushMessages.deliver(message),
    receiveInAppMessage: (message: Record<string, unknown>) => inAppMessages.deliver(message),
    openQrLink: (link: { path: string; queryString: string }) => qrLinks.deliver(link),
    // Not queued, unlike the deliveries above: without a listener at this moment the press is
    // lost, and so are `pause` and `resume`.
    pressBack: () => document.dispatchEvent(new Event('backbutton')),
    pause: () => document.dispatchEvent(new Event('pause')),
    resume: () => document.dispatchEvent(new Event('resume')),
    // Reaches the functions registered since the last `stop`, and does nothing when there are
    // none.
    shake: () => shakes.forEach((onShake) => onShake()),
  }
}

/** A pretended phone, for trying things out and for browser tests. */
export const browserStandIns = createBrowserStandIns()

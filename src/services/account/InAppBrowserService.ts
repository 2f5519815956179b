import { Logger } from '@/core/Logger'
import { platform } from '@/platform'
import type { InAppPage, InAppPageEvent } from '@/platform/inAppBrowser'
import { originOf } from '@/services/frames/originOf'

const LOG_NAME = 'InAppBrowserService'

// Hidden, and without cache or cookies of the pages before it.
const COMMON_SETTINGS = ['clearcache=yes', 'clearsessioncache=yes', 'location=no']
const LAST_SETTINGS = ['transitionstyle=crossdissolve', 'hidden=yes', 'disallowoverscroll=yes']
const ANDROID_SETTINGS = [...COMMON_SETTINGS, 'toolbar=no', ...LAST_SETTINGS]
const OTHER_SETTINGS = [...COMMON_SETTINGS, 'toolbar=yes', 'toolbarposition=top', ...LAST_SETTINGS]

declare module '@/core/instanceServices' {
  interface InstanceServices {
    InAppBrowserService: InAppBrowserService
  }
}

export interface HiddenPageOptions {
  /** Address of a script that runs in the page after each load. */
  script?: string
  /** How long the page may take to post something. */
  timeoutErrorWait?: number
}

/** What the page posted, and the page itself, which the caller closes; or it closed by itself. */
type HiddenPageOutcome = { data: unknown; ref: InAppPage } | 'close'

/** Opens a page that the player doesn't see and waits for its first message. */
export class InAppBrowserService {
  readonly defaultOptions = { timeoutErrorWait: 20_000 }

  /** Rejects when the page doesn't load or stays silent; then it is closed already. */
  open(
    url: string,
    { script, timeoutErrorWait }: HiddenPageOptions = this.defaultOptions,
  ): Promise<HiddenPageOutcome> {
    return new Promise((resolve, reject) => {
      const settings = platform.device.isAndroid ? ANDROID_SETTINGS : OTHER_SETTINGS
      const page = platform.inAppBrowser.open(url, settings)
      const expectedOrigin = originOf(url)
      let origin: string | undefined

      const end = (settle: () => void) => {
        clearTimeout(timer)
        for (const stop of listeners) stop()
        settle()
      }
      const fail = () =>
        end(() => {
          page.close()
          reject(new Error('error'))
        })
      const timer = setTimeout(fail, timeoutErrorWait || this.defaultOptions.timeoutErrorWait)

      const handlers: Record<InAppPageEvent, Parameters<InAppPage['on']>[1]> = {
        loadstart: (detail) => {
          origin = originOf(detail.url)
          Logger.log(LOG_NAME, 'loadstart', origin)
        },
        loadstop: (detail) => {
          origin = originOf(detail.url)
          if (script) page.injectScript(script)
        },
        loaderror: fail,
        message: ({ data }) => {
          // A page that it was led on to has nothing to say here.
          if (origin && origin === expectedOrigin) end(() => resolve({ data, ref: page }))
        },
        exit: () => end(() => resolve('close')),
      }
      const listeners = Object.entries(handlers).map(([event, handler]) =>
        page.on(event as InAppPageEvent, handler),
      )
    })
  }
}

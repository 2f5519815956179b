import { shallowReactive } from 'vue'
import { appState } from '@/appState'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { numberSetting } from '@/core/configuration/remoteConfiguration'
import { useBus } from '@/core/events/viewBus'
import { platform } from '@/platform'
import type { PushMessage } from '@/platform/push'
import { openMessageTarget } from './messageTarget'

const DEFAULT_HIDE_SECONDS = 10

interface PushBanner {
  id: number
  message: PushMessage
}

/** Takes the messages that reach the phone while the app runs, or that have opened it. */
export class PushMessageLayer {
  /** The oldest first. */
  readonly messages = shallowReactive<PushBanner[]>([])

  private count = 0
  private appReady = false
  /** The last message that came while the app was loading. */
  private payloadAppClose: PushMessage | null = null
  private timer: ReturnType<typeof setInterval> | undefined

  /** `isCovered`: the banners wait behind a box, where nobody can read them. */
  constructor(private readonly isCovered = () => false) {}

  /** Called once, in the set-up of the view that shows the banners: the phone keeps its handler. */
  start(): void {
    useBus(PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationsLoaded, () => {
      this.appReady = true
      if (this.payloadAppClose) void this.open(this.payloadAppClose)
    })
    if (!platform.onDevice) return
    platform.push
      .onMessage((message) => this.take(message))
      .catch((error: unknown) => logInfo('[push]', String(error)))
  }

  /** Errors on the way are not worth a word to the player: the banners go all the same. */
  async open(message: PushMessage): Promise<void> {
    try {
      await openMessageTarget(message)
    } catch (error) {
      logInfo('[push] action', String(error))
    }
    this.closeAll()
  }

  closeAll(): void {
    clearInterval(this.timer)
    this.messages.length = 0
  }

  private take(message: PushMessage): void {
    if (appState.forceUpdate || appState.manutenzione) return
    if (!message.title && !message.body) return

    appState.payloadPushMessage = true
    if (!this.appReady) this.payloadAppClose = message
    else if (message.wasTapped) void this.open(message)
    else this.show(message)
  }

  private show(message: PushMessage): void {
    this.messages.push({ id: ++this.count, message })
    const seconds = numberSetting(
      appState.remoteConfig,
      'autoHidePushMessage',
      DEFAULT_HIDE_SECONDS,
    )
    this.closeAfter(seconds)
  }

  /** Counted anew when a box has covered them: they were waiting, not read. */
  private closeAfter(seconds: number): void {
    let secondsLeft = seconds
    clearInterval(this.timer)
    this.timer = setInterval(() => {
      secondsLeft = this.isCovered() ? seconds : secondsLeft - 1
      if (secondsLeft <= 0) this.closeAll()
    }, 1000)
  }
}

/*
 * Counts the starts of the app in localStorage and asks for a store rating once the configured
 * number is reached. init does the whole work of one start: it checks the channel and the
 * configuration, loads the count, raises it and, when it is due, shows the prompt and begins again
 * at 0. The reactive model and state let screens see the configuration and whether ratings are
 * offered.
 */
import { reactive } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { readJson } from '@/core/readJson'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { platform } from '@/platform'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    RatingAppStoreService: RatingAppStoreService
  }
}

const LOG_NAME = '__RatingAppStoreService__'

/** The block `ratingAppStore` of the configuration document. */
interface RatingConfiguration {
  enable?: boolean
  ratingPopup?: { showTime: number }
  /** What the entry "Vota su app store" of the account menus does. */
  profile?: { action: { type: string; actionData: Record<string, unknown> } }
}

/** Asks for a rating after a number of starts. Only the iOS store takes one from inside the app. */
export class RatingAppStoreService {
  readonly model = reactive({
    storageKey: 'RatingAppStore',
    configurations: null as RatingConfiguration | null,
  })
  readonly state = reactive({ enabled: false, userPreference: { counter: 0 } })

  /** Throws when the document has no word on ratings. */
  init(document: RemoteConfiguration, isOpenedFromPush: boolean): void {
    // Comes before the document is read, so on other channels a missing block does not throw.
    if (ZEVO_CONFIGURATIONS.channel !== 'APP_IOS') {
      return logInfo(LOG_NAME, 'platform not enabled')
    }
    const configurations: RatingConfiguration | undefined = setting(document, 'ratingAppStore')
    if (!configurations) throw new TypeError('ratingAppStore is missing')
    // Kept even when ratings are disabled, so that the block can still be read from the model.
    this.model.configurations = configurations
    if (!configurations.enable) return logInfo(LOG_NAME, 'Rating Disabled')

    this.state.enabled = true
    this.state.userPreference.counter = this.storedCounter()
    // Ratings are enabled by now, but a start from a push message neither counts nor asks.
    if (isOpenedFromPush) return
    this.increaseCounter()
    const { showTime } = configurations.ratingPopup ?? {}
    // With a showTime of 5 the counts 1 to 4 end here and 5 goes on. Without a ratingPopup the
    // count keeps rising and no prompt is shown.
    if (showTime === undefined || this.state.userPreference.counter < showTime) return
    platform.rating.showPrompt().then(
      () => logInfo(LOG_NAME, 'prompt asked for'),
      (error: unknown) => logInfo(LOG_NAME, String(error)),
    )
    // Does not wait for the prompt: even if it fails, the player is asked again only after another
    // full round of starts.
    this.resetCounter()
  }

  increaseCounter(): void {
    this.storeCounter(this.state.userPreference.counter + 1)
  }

  resetCounter(): void {
    this.storeCounter(0)
  }

  /**
   * Memory and storage change together, so the next start goes on from the number shown here.
   */
  private storeCounter(counter: number): void {
    this.state.userPreference.counter = counter
    localStorage.setItem(this.model.storageKey, JSON.stringify(this.state.userPreference))
  }

  private storedCounter(): number {
    const stored = readJson(localStorage.getItem(this.model.storageKey))
    // Nothing stored yet, or a value of another shape, counts as 0 and not as an error.
    return isRecord(stored) && typeof stored.counter === 'number' ? stored.counter : 0
  }
}

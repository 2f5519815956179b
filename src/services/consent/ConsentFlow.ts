import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { platform } from '@/platform'
import { readConsentSettings, type ConsentSettings } from './consentSettings'
import { allowedBy, consentText, defaultConsentText, type CategoryState } from './consentText'
import { countDelayedStart, type StartDecision } from './delayedStart'

const ASK_AGAIN_MS = 1000
const MOST_QUESTIONS = 600
const LOCAL_END_MS = 2000

/** The system has not asked the player yet. */
const NO_ANSWER = 0

const wait = (delayMs: number) => new Promise((resolve) => setTimeout(resolve, delayMs))

/** Asks system and player what may be measured. Until it has ended, nothing may. */
export class ConsentFlow {
  private readonly settings: ConsentSettings
  private text: string
  private isStarted = false
  private lastReading = 0

  constructor(private readonly document: RemoteConfiguration) {
    this.settings = readConsentSettings(document)
    this.text = defaultConsentText(this.settings.category)
  }

  async run(): Promise<void> {
    try {
      const decision = await this.decide()
      if (decision === 'start') await this.startService()
      else if (decision === 'end') this.end()
    } catch (error) {
      logInfo('[consent]', String(error))
      this.end()
    }
  }

  showPreferences(): void {
    if (this.isStarted) platform.consent.showPreferenceCenterUI()
  }

  private async decide(): Promise<StartDecision> {
    let status = await platform.consent.requestTrackingPermission()
    for (let asked = 1; status === NO_ANSWER; asked += 1) {
      if (asked === MOST_QUESTIONS) return 'wait'
      await wait(ASK_AGAIN_MS)
      status = await platform.consent.requestTrackingPermission()
    }
    if (status === 3) return 'start'
    if (status !== 1 && status !== 2) return 'end'
    return countDelayedStart(this.settings.delayedStart, this.document)
  }

  private async startService(): Promise<void> {
    this.isStarted = true
    if (ZEVO_CONFIGURATIONS.local) {
      await wait(LOCAL_END_MS)
      return this.end()
    }
    await platform.consent.startSDK(this.settings.service)
    platform.consent.onViewsDismissed(() => void this.readStates())
    if (await platform.consent.shouldShowBanner()) platform.consent.showBannerUI()
    else await this.readStates()
  }

  private async readStates(): Promise<void> {
    const reading = ++this.lastReading
    const { category } = this.settings
    const answers = await Promise.allSettled(
      category.map(async (name): Promise<CategoryState> => [
        name,
        await platform.consent.getConsentStatusForCategory(name),
      ]),
    )
    if (reading !== this.lastReading) return // the player has changed the choice meanwhile
    this.text = consentText(
      answers.flatMap((answer) => (answer.status === 'fulfilled' ? [answer.value] : [])),
    )
    this.end()
  }

  private end(): void {
    const { analytics, profiling } = allowedBy(this.text)
    if (!ZEVO_CONFIGURATIONS.local) {
      platform.analytics
        .setCollectionEnabled(profiling)
        .catch((error: unknown) => logInfo('[consent] analytics', String(error)))
    }
    appState.oneTrustData = this.text
    appState.oneTrustAnalyticsEnabled = analytics
    appState.oneTrustProfilingEnabled = profiling
    appState.oneTrustStarted = this.isStarted
  }
}

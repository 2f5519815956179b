import { computed, reactive } from 'vue'
import { appState } from '@/appState'
import { ACTION_TYPES } from '@/core/constants'
import { service } from '@/core/instanceServices'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import {
  time5eMarboExtraction,
  time5eMarboExtractionQuickGames,
  type DorabellaDrawTime,
} from '@/core/draws/time5eMarboExtraction'
import { ZEVO_STORE } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { isGameEnabled, type HomeGame } from './isGameEnabled'
import type { OpenCard } from './useOpenCard'

/** What the home offers its sections. One record for the whole life of the home; its members follow. */
interface HomeInstance extends Pick<OpenCard, 'isCollapsed' | 'toggleCardCollapse'> {
  isGameEnabled(game: HomeGame): boolean
  /** Opens a key of the deep-link map. */
  open(target: string): void
  tracking(label: string): void
  trackingAdobe(event: 'APP-TRACKING', key: string, data?: Record<string, unknown>): void
  readonly visible: false
  readonly time5eMarboExtration: DorabellaDrawTime
  readonly marboStreamingActive: boolean
  readonly dieciEmarboStreamingActive: boolean
  /** For the cards of play proposals. */
  readonly storeInstance: { readonly time5eMarboExtration: string }
}

/** What every section of the home receives. */
export interface HomeSectionProps {
  remoteConfig: RemoteConfiguration
  /** The block of `remoteConfig` in which the section finds its settings under its `name`. */
  sectionConfigKey: 'HOME_CONFIGURATIONS_CMS'
  homeComponent: HomeInstance
  name: string
  title?: string | null
  visible?: boolean
  oneTrustStarted?: boolean
}

const trackingSectionTag = 'HOME'

export function createHomeInstance({ isCollapsed, toggleCardCollapse }: OpenCard): HomeInstance {
  const nextDorabellaDraw = () => ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO
  return reactive({
    isGameEnabled,
    open: (target: string) =>
      service('ActionsService').execAction(ACTION_TYPES.OPENSECTION, { target }),
    tracking: (label: string) => BUS.emit('TRACKING', `${trackingSectionTag}:${label}`),
    trackingAdobe: (event: 'APP-TRACKING', key: string, data?: Record<string, unknown>) =>
      BUS.emit(event, key, ...(data ? [data] : [])),
    visible: false,
    time5eMarboExtration: computed(() => time5eMarboExtraction(nextDorabellaDraw())),
    toggleCardCollapse,
    isCollapsed,
    marboStreamingActive: computed(() => appState.marboStreamingActive),
    dieciEmarboStreamingActive: computed(() => appState.dieciEmarboStreamingActive),
    storeInstance: {
      time5eMarboExtration: computed(() => time5eMarboExtractionQuickGames(nextDorabellaDraw())),
    },
  })
}

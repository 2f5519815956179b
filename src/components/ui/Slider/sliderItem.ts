import type { SchedulerSettings } from '@/core/scheduler'
import type { ConfiguredAction } from '@/services/navigation/configuredActions'

/** A slide; which members it has depends on where it comes from and on the kind of its card. */
export interface SliderItem {
  url?: string
  action?: ConfiguredAction | null
  product?: string
  trackingId?: string
  gameName?: string
  /** Codes of the retailers whose players see it; without the list everybody does. */
  resellers?: string[]
  scheduler?: SchedulerSettings
  backgroundColor?: string

  // from a slide service
  cardtext?: string
  image?: string
  overlayimage?: string
  winamount?: string
  cardurl?: string
  queryParams?: Record<string, unknown>
  button?: { data?: string }

  // a point of sale
  id_ps?: string | number
  categoria?: string
  indirizzo?: string
  business?: string[]
}

export interface SliderConfig {
  banners?: SliderItem[]
  visible?: boolean
  url?: string
  autoPlayInterval?: number
  autoPlayBlock?: boolean
  trackId?: string
}

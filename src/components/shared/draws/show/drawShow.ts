import { provide, ref, shallowRef, type InjectionKey, type Ref, type ShallowRef } from 'vue'
import { ACTION_TYPES } from '@/core/constants'
import type { GenericSection } from '@/core/genericSections'
import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { useModalLayer } from './useModalLayer'

/** What the top screen of a draw show offers to its panes; `Played` are the plays of its detail. */
export interface DrawShow<Played> {
  /** The outcome detail is in view, over the first pane. */
  openDetail: Ref<boolean>
  detailsPlayed: ShallowRef<Played | null>
  /** Shows the detail of these plays. */
  detailClientUpdated: (played: Played) => void
  tracking: (key: string, dynamicData?: Record<`$${string}`, unknown>) => void
  /** Leaves the show for the home screen. */
  close: () => void
}

/** Each show has a key of its own, by which its panes `inject` what it offers. */
export type DrawShowKey<Played> = InjectionKey<DrawShow<Played>>

/** The common part of the shows' top screens. It knows neither the draw nor who runs it. */
export function useDrawShow<Played>(
  key: DrawShowKey<Played>,
  { name, trackingSectionTag }: { name: GenericSection; trackingSectionTag: string },
) {
  const openDetail = ref(false)
  const detailsPlayed: ShallowRef<Played | null> = shallowRef(null)
  const close = () => service('ActionsService').execAction(ACTION_TYPES.BACKTOHOME)

  const { announceClosed, goBack } = useModalLayer(name, messageForLayerOpen)

  function messageForLayerOpen({ opened }: { opened: boolean }) {
    if (opened && openDetail.value) {
      openDetail.value = false
      return
    }
    if (opened) announceClosed()
    close()
  }

  const show: DrawShow<Played> = {
    openDetail,
    detailsPlayed,
    detailClientUpdated(played) {
      detailsPlayed.value = played
      openDetail.value = true
    },
    tracking(key, dynamicData) {
      const path = `${trackingSectionTag}:${key}`
      if (dynamicData) BUS.emit('TRACKING', path, dynamicData)
      else BUS.emit('TRACKING', path)
    },
    close,
  }
  provide(key, show)
  return { ...show, back: goBack }
}

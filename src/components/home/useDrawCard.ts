import type { HomeSectionProps } from '@/views/Home/homeInstance'
import { useOpenState } from './useOpenState'

/** A button of a draw card: its text, its kind in the tracking and the deep link that it opens. */
export interface DrawCardLink {
  text: string
  kind: string
  target: string
}

interface DrawCardTracking {
  /** `nome_prodotto` of every event. */
  product: string
  interactKey: string
  /** The live draw is reported apart, with details. */
  live: { kind: string; key: string; detailsField: string }
}

/** What the three draw cards have in common: open or closed, their links and their tracking. */
export function useDrawCard(
  card: Readonly<HomeSectionProps>,
  { product, interactKey, live }: DrawCardTracking,
  /** Goes after the details of a tap on the live draw. */
  liveRemark = () => '',
) {
  const { isOpen, toggle } = useOpenState(card)

  function trackLive(details: string) {
    const fields = { nome_prodotto: product, [live.detailsField]: details }
    card.homeComponent.trackingAdobe('APP-TRACKING', live.key, fields)
  }

  function track(kind: string) {
    if (kind === live.kind) {
      return trackLive(`visualizzazione:${isOpen.value ? 'espanso' : 'ridotto'}${liveRemark()}`)
    }
    const fields = { nome_prodotto: product, cta: kind }
    card.homeComponent.trackingAdobe('APP-TRACKING', interactKey, fields)
  }

  function openLink({ kind, target }: Pick<DrawCardLink, 'kind' | 'target'>) {
    track(kind)
    card.homeComponent.open(target)
  }

  /** The live draw is shown in the open card itself. */
  function watchLive() {
    track(live.kind)
    void toggle()
  }

  return { isOpen, toggle, track, trackLive, openLink, watchLive }
}

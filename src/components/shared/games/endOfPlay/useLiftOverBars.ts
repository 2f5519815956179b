import { readonly, ref, watch } from 'vue'

/** A screen with a foot of its own marks it with `data-foot-bar`. */
const BARS = '.game-footer, .tab-bar, [data-foot-bar]'

/**
 * How far something at the foot of the screen must rise to leave the bars there free. Every step of
 * a game has a bar of another height, so it measures again whenever a step has slid into place.
 */
export function useLiftOverBars(place: () => HTMLElement | null) {
  const liftPx = ref(0)

  watch(
    place,
    (element, _before, onCleanup) => {
      if (!element) return
      const measure = () => (liftPx.value = heightOfBarsAt(element.getBoundingClientRect()))
      measure()
      document.addEventListener('transitionend', measure)
      onCleanup(() => document.removeEventListener('transitionend', measure))
    },
    { flush: 'post' },
  )

  return readonly(liftPx)
}

function heightOfBarsAt({ left, width, bottom }: DOMRect): number {
  const middle = left + width / 2
  const heights = [...document.querySelectorAll(BARS)]
    .map((bar) => bar.getBoundingClientRect())
    .filter((bar) => bar.left < middle && middle < bar.right && bar.top > bottom / 2)
    .map((bar) => bottom - bar.top)
  return Math.max(0, ...heights)
}

import EmblaCarousel, { type EmblaCarouselType } from 'embla-carousel'
import { onBeforeUnmount, onMounted, reactive, readonly, watch } from 'vue'
import { prefersReducedMotion } from './prefersReducedMotion'

interface CarouselSetup {
  viewport: () => HTMLElement | null
  /** What names the slides; their order may change while the carousel is in use. */
  keys: () => readonly PropertyKey[]
  startIndex: number
  slidesOffsetBefore: () => number
  loop: () => boolean
  onChange: (index: number) => void
  onTouch: () => void
}

/** Moves the row of slides under the finger and knows where it stands. */
export function useCarousel(setup: CarouselSetup) {
  const position = reactive({ index: setup.startIndex, count: 0, canGoBack: false, canGoOn: false })
  let embla: EmblaCarouselType | undefined
  let isSilent = false

  onMounted(() => {
    const viewport = setup.viewport()
    if (!viewport) return
    embla = EmblaCarousel(viewport, {
      ...layoutOptions(),
      startIndex: setup.startIndex,
      watchSlides: false, // the watcher below knows which slide is which
      watchResize: () => viewport.offsetWidth > 0, // a hidden carousel keeps its place
    })
    embla.on('select', () => {
      readPosition()
      if (!isSilent) setup.onChange(position.index)
    })
    embla.on('reInit', readPosition)
    embla.on('pointerDown', setup.onTouch)
    readPosition()
  })
  onBeforeUnmount(() => embla?.destroy())

  watch(
    () => [...setup.keys()],
    (keys, previousKeys) => {
      const isSame = keys.length === previousKeys.length && keys.every(isAtPlace(previousKeys))
      if (isSame) return
      const shownKey = previousKeys[position.index]
      const place = shownKey === undefined ? -1 : keys.indexOf(shownKey)
      const startIndex = place < 0 ? Math.min(position.index, keys.length - 1) : place
      embla?.reInit({ ...layoutOptions(), startIndex: Math.max(0, startIndex) })
    },
    { flush: 'post' },
  )

  function layoutOptions() {
    return { align: setup.slidesOffsetBefore, loop: setup.loop() }
  }

  function readPosition() {
    if (!embla) return
    position.index = embla.selectedScrollSnap()
    position.count = embla.scrollSnapList().length
    position.canGoBack = embla.canScrollPrev()
    position.canGoOn = embla.canScrollNext()
  }

  return {
    position: readonly(position),
    next: () => embla?.scrollNext(prefersReducedMotion()),
    previous: () => embla?.scrollPrev(prefersReducedMotion()),
    moveTo: (index: number) => embla?.scrollTo(index, prefersReducedMotion()),
    /** At once, and without telling anyone. */
    jumpTo(index: number) {
      isSilent = true
      embla?.scrollTo(index, true)
      isSilent = false
    },
  }
}

function isAtPlace(list: readonly PropertyKey[]) {
  return (key: PropertyKey, index: number) => list[index] === key
}

import { onBeforeUnmount, onMounted, reactive, readonly, watch } from 'vue'
import { prefersReducedMotion } from '@/components/ui/prefersReducedMotion'

interface CarouselSetup {
  /** The element that scrolls, and the list in it that holds the slides. */
  viewport: () => HTMLElement | null
  row: () => HTMLElement | null
  /** What names the slides; their order may change while the carousel is in use. */
  keys: () => readonly PropertyKey[]
  startIndex: number
  isEndless: () => boolean
  onChange: (index: number) => void
  /** A move has ended, the player's or ours, also where it began. Of several in a row the last one. */
  onRest: (index: number) => void
}

/** An endless row can turn this often without a rest; at rest it goes back to the middle round. */
export const ROUNDS = 5
const MIDDLE_ROUND = 2

const REST_AFTER_MS = 150
const TOLERANCE = 0.05
/** A row that is drawn less far than this goes back. */
const SLACK = 0.15

/**
 * Knows where the row stands and moves it. Following the finger is left to the browser, which
 * scrolls and snaps even while our scripts are busy. A place is a distance from the row's start,
 * counted in slides.
 */
export function useCarousel(setup: CarouselSetup) {
  const position = reactive({ index: setup.startIndex, count: 0, canGoBack: false, canGoOn: false })
  /** Where our own animation is going. */
  let aim: number | undefined
  let isHeld = false
  let isMoving = false
  /** Where the row last stood still, in pixels: the scroll event of a jump comes late, and is no move. */
  let stillAt = 0
  let glideFrame: number | undefined
  let width = 0
  let restTimer: ReturnType<typeof setTimeout> | undefined

  // Also for a row that was hidden or turned: it has lost its place.
  const observer = new ResizeObserver(() => {
    const newWidth = setup.viewport()?.clientWidth ?? 0
    if (newWidth && newWidth !== width) jumpTo(position.index)
    width = newWidth
  })
  onMounted(() => {
    const viewport = setup.viewport()
    if (!viewport) return
    jumpTo(setup.startIndex)
    observer.observe(viewport)
  })
  onBeforeUnmount(() => {
    observer.disconnect()
    clearTimeout(restTimer)
    stopGliding()
  })

  watch(
    () => [...setup.keys()],
    (keys, previousKeys) => {
      if (keys.length === previousKeys.length && keys.every(isAtPlace(previousKeys))) return
      const hasGrown = previousKeys.length > 0 && previousKeys.every(isAtPlace(keys))
      if (hasGrown && !setup.isEndless()) return follow() // what is in view stays where it is
      const shownKey = previousKeys[position.index]
      const index = shownKey === undefined ? -1 : keys.indexOf(shownKey)
      jumpTo(index < 0 ? Math.max(0, Math.min(position.index, keys.length - 1)) : index)
    },
    { flush: 'post' },
  )

  function measure() {
    const viewport = setup.viewport()
    const slides = Array.from(setup.row()?.children ?? []) as HTMLElement[]
    const slideWidth = slides[0]?.getBoundingClientRect().width
    if (!viewport || !slideWidth) return undefined // hidden
    return {
      viewport,
      slides,
      slideWidth,
      place: viewport.scrollLeft / slideWidth,
      lastPlace: (viewport.scrollWidth - viewport.clientWidth) / slideWidth,
    }
  }

  /** Follows a scroll of whatever origin. */
  function follow() {
    const row = measure()
    if (!row) return
    const { viewport, slides, slideWidth, place, lastPlace } = row
    if (Math.abs(viewport.scrollLeft - stillAt) > slideWidth * TOLERANCE) isMoving = true
    const isEndless = setup.isEndless()
    arrange(slides, isEndless ? place + viewport.clientWidth / slideWidth / 2 : undefined)

    // Several slides fit into the last view: the row ends before the last one stands in front.
    position.count = isEndless ? setup.keys().length : Math.ceil(lastPlace - TOLERANCE) + 1
    position.canGoBack = isEndless || place > TOLERANCE
    position.canGoOn = isEndless || place < lastPlace - TOLERANCE
    if (aim === undefined) show(indexAt(place, lastPlace))
    if (!('onscrollend' in window)) restLater()
  }

  function indexAt(place: number, lastPlace: number): number {
    if (setup.isEndless()) return Math.round(place) % position.count
    return place > lastPlace - TOLERANCE ? position.count - 1 : Math.round(place)
  }

  function show(index: number) {
    if (index === position.index) return
    position.index = index
    setup.onChange(index)
  }

  function restLater() {
    clearTimeout(restTimer)
    restTimer = setTimeout(rest, REST_AFTER_MS)
  }

  function rest() {
    const row = measure()
    if (isHeld || glideFrame !== undefined || !row) return
    aim = undefined
    row.viewport.style.scrollSnapType = ''
    if (setup.isEndless()) {
      const round = Math.floor(Math.round(row.place) / row.slides.length)
      if (round !== MIDDLE_ROUND) {
        scrollTo(row.place + (MIDDLE_ROUND - round) * row.slides.length)
      }
    }
    stillAt = row.viewport.scrollLeft
    if (!isMoving) return
    isMoving = false
    setup.onRest(position.index)
  }

  function scrollTo(place: number, behavior: ScrollBehavior = 'instant') {
    const row = measure()
    row?.viewport.scrollTo({ left: place * row.slideWidth, behavior })
    follow()
  }

  /** In the browser's own time, or in the given one. */
  function glideTo(place: number, durationMs?: number) {
    const row = measure()
    if (!row) return
    stopGliding()
    isMoving = true
    const reachable = setup.isEndless() ? place : Math.min(Math.max(place, 0), row.lastPlace)
    if (Math.abs(reachable - row.place) < TOLERANCE) return rest()
    aim = reachable
    show(indexAt(reachable, row.lastPlace))
    if (prefersReducedMotion()) scrollTo(reachable)
    else if (durationMs) glideFor(durationMs, row.place, reachable)
    else scrollTo(reachable, 'smooth')
  }

  function glideFor(durationMs: number, from: number, to: number) {
    const viewport = setup.viewport()
    if (!viewport) return
    viewport.style.scrollSnapType = 'none'
    let startedAt: number | undefined
    const step = (now: number) => {
      startedAt ??= now
      const part = Math.min(1, (now - startedAt) / durationMs)
      glideFrame = part < 1 ? requestAnimationFrame(step) : undefined
      scrollTo(from + (to - from) * eased(part))
      if (part === 1) rest()
    }
    glideFrame = requestAnimationFrame(step)
  }

  /** The row stays where it is; whoever stops it moves it on. */
  function stopGliding() {
    if (glideFrame === undefined) return
    cancelAnimationFrame(glideFrame)
    glideFrame = undefined
    const viewport = setup.viewport()
    if (viewport) viewport.style.scrollSnapType = ''
  }

  /** A finger on the row: from here on the browser moves it. */
  function takeOver() {
    if (glideFrame === undefined) return
    aim = undefined
    stopGliding()
  }

  function glideBy(slideCount: number) {
    glideTo(nearestPlace() + slideCount)
  }

  function moveTo(index: number, durationMs?: number) {
    glideTo(setup.isEndless() ? placeNear(index) : index, durationMs)
  }

  /** The keys also reach what stands half in view, and the row would snap back from it. */
  function showFocused(focused: Element) {
    const row = measure()
    const slide = row?.slides.find((one) => one.contains(focused))
    if (!row || !slide) return
    const view = row.viewport.getBoundingClientRect()
    const { left, right } = focused.getBoundingClientRect()
    if (left >= view.left && right <= view.right) return
    const slideCount = (slide.getBoundingClientRect().left - view.left) / row.slideWidth
    glideBy(Math.round(slideCount))
  }

  /** Of the rounds of an endless row, the one in which the slide is nearest. */
  function placeNear(index: number): number {
    const count = setup.keys().length
    return index + Math.round((nearestPlace() - index) / count) * count
  }

  function nearestPlace(): number {
    return Math.round(aim ?? measure()?.place ?? 0)
  }

  /** At once, and without telling anyone. A hidden row does it once it is seen. */
  function jumpTo(index: number) {
    stopGliding()
    position.index = index
    aim = undefined
    isMoving = false
    // The next look can find widths even in a hidden row, which would then stand at its first slide.
    if (!measure()) return
    const slideCount = setup.row()?.childElementCount ?? 0
    aim = index // keeps the scroll from being reported
    scrollTo(setup.isEndless() ? index + MIDDLE_ROUND * slideCount : index)
    aim = undefined
    isMoving = false
    const row = measure()
    if (!row) return
    position.index = indexAt(row.place, row.lastPlace)
    stillAt = row.viewport.scrollLeft
  }

  function holdAt(left: number) {
    const viewport = setup.viewport()
    if (!viewport) return
    stopGliding()
    isHeld = true
    viewport.style.scrollSnapType = 'none'
    viewport.scrollLeft = left
  }

  function letGo(direction: number) {
    isHeld = false
    aim = undefined
    const place = measure()?.place ?? 0
    glideTo(direction > 0 ? Math.ceil(place - SLACK) : Math.floor(place + SLACK))
  }

  return {
    position: readonly(position),
    follow,
    rest,
    next: () => glideBy(1),
    previous: () => glideBy(-1),
    moveTo,
    showFocused,
    jumpTo,
    holdAt,
    letGo,
    takeOver,
  }
}

/** Slow at both ends. */
const eased = (part: number) => (part < 0.5 ? 2 * part ** 2 : 1 - 2 * (1 - part) ** 2)

/** Each slide of an endless row goes into the round in which it is nearest to the middle. */
function arrange(slides: readonly HTMLElement[], middle: number | undefined) {
  slides.forEach((slide, index) => {
    const round = middle && Math.round((middle - index - 0.5) / slides.length)
    const transform = round ? `translateX(${round * slides.length * 100}%)` : ''
    if (slide.style.transform !== transform) slide.style.transform = transform
  })
}

function isAtPlace(list: readonly PropertyKey[]) {
  return (key: PropertyKey, index: number) => list[index] === key
}

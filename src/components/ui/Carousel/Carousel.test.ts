/*
 * Drives a mounted carousel by its buttons, scroll events, timers and methods, and compares what
 * it emits with where its row stands. The stubs give the row a width but send no scroll events, so
 * mountCarousel() returns helpers that do. Fake timers have to be on before mounting, or autoplay
 * would start a real interval.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import Carousel from './Carousel.vue'

const WIDTH = 300

class WholeView {
  constructor(private readonly report: (entries: object[]) => void) {}
  /**
   * Reports full view at once, so autoplay starts its interval while mounting.
   */
  observe = () => this.report([{ isIntersecting: true, intersectionRatio: 1 }])
  disconnect = () => {}
}

/** There is no layout here: every slide is as wide as the view, and each scroll arrives at once. */
beforeEach(() => {
  vi.stubGlobal('IntersectionObserver', WholeView)
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, WIDTH))
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(WIDTH)
  vi.spyOn(HTMLElement.prototype, 'scrollWidth', 'get').mockImplementation(function (
    this: HTMLElement,
  ) {
    return this.querySelectorAll('li, i').length * WIDTH
  })
  vi.spyOn(HTMLElement.prototype, 'scrollTo').mockImplementation(function (
    this: HTMLElement,
    place?: ScrollToOptions | number,
  ) {
    const left = (place as ScrollToOptions).left ?? 0
    // Stops at the end as a browser does: with a scrollWidth of 900, asking for 900 lands at 600.
    this.scrollLeft = Math.min(left, this.scrollWidth - WIDTH)
  })
})
enableAutoUnmount(afterEach)

async function mountCarousel(properties: object) {
  const carousel = mount(Carousel<string>, {
    props: {
      slides: ['a', 'b', 'c'],
      slideKey: (slide: string) => slide,
      pagination: true,
      prevArrow: true,
      nextArrow: true,
      ...properties,
    },
    slots: { default: '<b>{{ params.slide }}</b>' },
  })
  await nextTick() // the controls come once the row is measured
  const viewport = carousel.get('.carousel__viewport')
  return {
    carousel,
    page: () => carousel.get('.dots').attributes('aria-label'),
    async turn(name: string) {
      await carousel.get(`[aria-label=${name}]`).trigger('click')
      // Our own scrolling is followed without an event, so only its end is told here.
      await viewport.trigger('scrollend')
    },
    async swipeTo(left: number) {
      // Moves the row without the carousel's doing, as a finger would; the scroll event has to
      // tell it.
      viewport.element.scrollLeft = left
      await viewport.trigger('scroll')
      await viewport.trigger('scrollend')
    },
    viewport,
  }
}

it('stops at its ends', async () => {
  const { carousel, turn, page } = await mountCarousel({})
  await turn('Precedente')
  for (let turns = 0; turns < 3; turns++) await turn('Successivo')
  expect(carousel.emitted('change')).toEqual([[1], [2]])
  expect(page()).toBe('Pagina 3 di 3')
  expect(carousel.get('[aria-label=Successivo]').attributes()).toHaveProperty('disabled')
})

it('turns for ever when it is endless', async () => {
  const { carousel, turn } = await mountCarousel({ loop: true })
  // Each scrollend lets the row return to its middle round, so it doesn't run out. The 20th turn
  // shows 20 % 3 = 2.
  for (let turns = 0; turns < 20; turns++) await turn('Successivo')
  expect(carousel.emitted('change')).toHaveLength(20)
  expect(carousel.emitted('change')!.slice(-3)).toEqual([[0], [1], [2]])
})

it('keeps the slide in view when another one leaves, and tells nobody', async () => {
  const { carousel, swipeTo, page, viewport } = await mountCarousel({})
  await swipeTo(WIDTH)
  // The slide in view, b, goes from index 1 to 0. The row jumps after its key, and a jump emits no
  // change.
  await carousel.setProps({ slides: ['b', 'c'] })
  expect([viewport.element.scrollLeft, page()]).toEqual([0, 'Pagina 1 di 2'])
  expect(carousel.emitted('change')).toEqual([[1]])
})

it('turns by itself until it is touched', async () => {
  vi.useFakeTimers()
  const { carousel, viewport } = await mountCarousel({ loop: true, autoplayMs: 4000 })
  await vi.advanceTimersByTimeAsync(3999)
  expect(carousel.emitted('change')).toBeUndefined()
  // Now at 8000 ms, which makes two intervals.
  await vi.advanceTimersByTimeAsync(4001)
  expect(carousel.emitted('change')).toEqual([[1], [2]])
  await viewport.trigger('pointerdown')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(carousel.emitted('change')).toHaveLength(2)
})

it('tells once where a move has ended, also where it began, but nothing of a jump', async () => {
  vi.useFakeTimers()
  const { carousel, viewport } = await mountCarousel({})
  const { moveTo, jumpTo } = carousel.vm as unknown as {
    moveTo: (index: number, durationMs?: number) => void
    jumpTo: (index: number) => void
  }
  const settle = async () => {
    await viewport.trigger('scroll')
    await viewport.trigger('scrollend')
  }

  // 180 of 300 pixels is beyond the tolerance and counts as a move, so returning to 0 still has an
  // end to tell.
  viewport.element.scrollLeft = WIDTH * 0.6
  await viewport.trigger('scroll')
  viewport.element.scrollLeft = 0 // it snaps back
  await settle()
  expect(carousel.emitted('rest')).toEqual([[0]])

  jumpTo(2)
  await settle()
  expect(carousel.emitted('rest')).toHaveLength(1)

  // Ends at once and tells rest 2. The glide to 1 is replaced by the one to 0 before its first
  // frame, so 1 is never told.
  moveTo(2) // nothing to scroll
  moveTo(1, 500)
  moveTo(0, 500)
  await vi.advanceTimersByTimeAsync(400)
  // At 400 of 500 ms a frame is still pending, and rest() ignores a scrollend until the glide is
  // over.
  await settle()
  expect(carousel.emitted('rest')).toHaveLength(2)
  await vi.advanceTimersByTimeAsync(200)
  await settle()
  expect(carousel.emitted('rest')).toEqual([[0], [2], [0]])
  expect(viewport.element.scrollLeft).toBe(0)
})

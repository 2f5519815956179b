/*
 * Checks which play `OutcomePages` replays and when it speaks an outcome. The carousel's events
 * are emitted by hand and visibility is reported on demand, so each test sets its own order of
 * turning, resting and building. What is announced gathers in `spoken`, and fake timers let the
 * delays pass.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { effectScope, watch, type EffectScope } from 'vue'
import Carousel from '@/components/ui/Carousel/Carousel.vue'
import { useAnnouncement } from '@/core/focus/announce'
import { openBox } from '@/core/focus/openBoxes'
import OutcomePages from './OutcomePages.vue'

it('plays again what is in sight, also before its page has come to rest', async () => {
  // Only `change` is emitted and no `rest`, yet the button must already replay the second play.
  const pages = mount(OutcomePages, { props: { plays: ['A', 'B'] } })
  pages.findComponent(Carousel).vm.$emit('change', 1)
  await pages.get('footer button').trigger('click')
  expect(pages.emitted('replay')).toEqual([['B']])
})

describe('with reduced motion, where a page is at rest before it is built,', () => {
  // Holds for each observed slide the call that reports it as fully visible. Nothing is reported
  // until a test makes that call through `build`.
  const built = new Map<Element, () => void>()
  const spoken: string[] = []
  let region: EffectScope

  beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(private readonly report: (entries: object[]) => void) {}
        observe(slide: Element) {
          built.set(slide, () => this.report([{ intersectionRatio: 1 }]))
        }
        disconnect() {}
      },
    )
    // The array is shared by the tests, so it is emptied before each one.
    spoken.length = 0
    region = effectScope()
    // No component owns this watcher, so it gets a scope that `afterEach` can stop. Empty texts
    // are skipped, since they are no speech.
    region.run(() => watch(useAnnouncement(), (text) => text && spoken.push(text)))
  })
  afterEach(() => region.stop())

  function openPages() {
    // The pages are attached to the document because an element outside it cannot take the focus.
    const pages = mount(OutcomePages, {
      props: { plays: ['A', 'B', 'C'] },
      slots: { default: '<p tabindex="-1">Esito {{ params.play }}</p>' },
      attachTo: document.body,
    })
    onTestFinished(() => pages.unmount())
    const carousel = pages.findComponent(Carousel)
    // The async form also lets promises settle between the timers, which Vue's updates depend on.
    const pass = () => vi.advanceTimersByTimeAsync(1000)
    return {
      pages,
      async move(event: 'change' | 'rest', index: number) {
        carousel.vm.$emit(event, index)
        await pass()
      },
      async build(index: number) {
        // Fails if the slide was never observed, as it then has no entry in `built`.
        built.get(pages.findAll('li')[index]!.element)!()
        await pass()
      },
    }
  }

  it('tells its outcome once', async () => {
    const { move, build } = openPages()
    await move('change', 1)
    await move('rest', 1)
    // The page has come to rest but is not built yet, so there is nothing to tell. Building its
    // neighbour later must not add a second text.
    expect(spoken).toEqual([])
    await build(1)
    await build(2)
    expect(spoken).toEqual(['Esito B'])
  })

  it('tells only the last one of quick turns', async () => {
    const { move, build } = openPages()
    await move('change', 1)
    await move('rest', 1)
    await move('change', 2)
    // Page 1 is built only after the player has turned on, so its outcome must stay unspoken; page
    // 2 is built but still has to come to rest.
    await build(1)
    await build(2)
    expect(spoken).toEqual([])
    await move('rest', 2)
    expect(spoken).toEqual(['Esito C'])
  })

  it('tells nothing of a show that the player has left under a cover', async () => {
    const { pages, move, build } = openPages()
    // The box stays open until after the unmount. An outcome that was still waiting for the cover
    // to go would be spoken once `uncover` runs.
    const uncover = openBox(document.body.appendChild(document.createElement('div')))
    await move('change', 1)
    await move('rest', 1)
    await build(1)
    pages.unmount()
    uncover()
    await vi.advanceTimersByTimeAsync(1000)
    expect(spoken).toEqual([])
  })
})

/*
 * Mounts the animation under fake timers, with a stubbed fetch and a listener on the bus, then
 * moves the clock and compares the status line, the sounds and the emitted end. Each test gets its
 * own progress and props from stage(), but the layer on top is state outside the component and has
 * to be put back afterwards. The waiting times follow from adding up the phases that drawCues lays
 * out.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { reactive } from 'vue'
import { showLayer } from '@/appState'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import type { SoundRequest } from '@/shared/audioPlayer/SoundOutput'
import { newProgress, type ShownDraw } from './shownDraw'
import TenMarboAnimation from './TenMarboAnimation.vue'

const TWENTY = [34, 47, 8, 71, 12, 55, 29, 90, 3, 66, 18, 64, 5, 21, 27, 39, 43, 50, 76, 82]
/**
 * Only 82 is left to draw, so the first nineteen stand there at once and it takes place 20. The 52
 * is in neither list: if the text contains it, the Vure has been revealed.
 */
const DRAW: ShownDraw = {
  numeri: TWENTY,
  numeriDaEstrarre: [82],
  numeriOvertime: [2],
  numeroSpecialeEstratto: 34,
  doppioOroEstratto: 47,
  numeroGongEstratto: 52,
}
const AWAITED: ShownDraw = { numeri: Array(20).fill(0), numeriDaEstrarre: [], numeriOvertime: [] }
const configuration = {
  configurations: { audioEstrazioniUrl: { mainFolder: 'https://sounds.test/' } },
} as unknown as RemoteConfiguration

enableAutoUnmount(afterEach)

let heard: string[]

beforeEach(() => {
  vi.useFakeTimers()
  // The body of a Response can be read only once, so every call gets a new one.
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('sound')))
  heard = []
  const listen = (sound: SoundRequest) =>
    heard.push('url' in sound ? sound.url.replace('https://sounds.test/', '') : sound.type)
  BUS.on('PLAYER_AUDIO_FILE', listen)
  onTestFinished(() => {
    BUS.off('PLAYER_AUDIO_FILE', listen)
    showLayer('main')
    vi.unstubAllGlobals()
  })
})

function stage(properties: object) {
  const progress = reactive(newProgress())
  const show = mount(TenMarboAnimation, {
    props: {
      draw: DRAW,
      progress,
      options: { numeroSpeciale: true, doppioOro: true, overtime: true, gong: true },
      pace: 'frequent',
      remoteConfig: configuration,
      ...properties,
    },
    slots: { outcome: '<button>outcome</button>' },
  })
  // The async variant also lets promises settle between timers; the cues start only after the
  // awaited preloading.
  return { show, progress, pass: (ms: number) => vi.advanceTimersByTimeAsync(ms) }
}

it('waits for the draw, plays it to the summary and gives nothing away', async () => {
  const { show, pass } = stage({ draw: AWAITED, isAwaited: true })
  const status = () => show.get('[role=status]').text()
  // The copy is another object and wakes the watcher, yet a second placeholder must not repeat the
  // opening speech.
  await show.setProps({ draw: { ...AWAITED } })
  expect(status()).toBe("L'estrazione sta per cominciare")
  expect(heard).toEqual(['speeches/speech_start_estrazione.mp3'])

  await show.setProps({ draw: DRAW, isAwaited: false })
  await pass(600)
  expect([status(), heard.at(-1)]).toEqual(['20° Numero estratto: 82', 'numbers/82.mp3'])
  // The Vure's ball is due at 35,400 ms: 2,000 for 82, 19,000 for the gold phases, 5,000 for the
  // Rodaz, 4,800 of blinking and 4,600 up to the ball. This step ends at 34,600.
  await pass(34_000) // through the gold numbers, the Rodaz and the strokes of the gong
  expect(show.text()).not.toContain('52')
  expect(show.find('button').exists()).toBe(false)
  await pass(1_500)
  expect([status(), show.emitted('end')]).toEqual(['Vure: 52', undefined])
  // The summary is due at 41,400 ms and the end at 42,400; this step reaches 43,100.
  await pass(7_000)
  expect(show.get('.summary').text()).toContain('52')
  expect([show.emitted('end'), vi.getTimerCount()]).toEqual([[[]], 0])
})

it('stands still and silent under a game, and ends with its screen', async () => {
  const { show, progress, pass } = stage({ draw: { ...DRAW, numeriDaEstrarre: TWENTY } })
  await pass(1_600)
  showLayer('stack')
  // The first number landed at 1,500 ms and the second starts at 2,000, so any time that leaked
  // through here would show in both lists.
  await pass(60_000)
  expect([progress.numberExtrated, heard]).toEqual([[34], ['numbers/34.mp3']])
  showLayer('main')
  await pass(500)
  expect(heard).toHaveLength(2)

  show.unmount()
  expect([heard.at(-1), vi.getTimerCount()]).toEqual(['STOP', 0])
})

it('goes to the summary at once when the draw is skipped, and starts the next one', async () => {
  const { show, pass } = stage({ pace: 'immediate' })
  await pass(5_000)
  await show.setProps({ isFinished: true })
  expect(show.get('.summary').text()).toContain('52')
  expect(heard.at(-1)).toBe('STOP')
  // The end is emitted by the last cue, which a skipped draw never reaches.
  await pass(60_000)
  expect(show.emitted('end')).toBeUndefined()

  const next = { ...DRAW, numeriDaEstrarre: TWENTY }
  await show.setProps({ draw: next, progress: reactive(newProgress()), isFinished: false })
  await pass(600)
  expect(show.get('[role=status]').text()).toBe('1° Numero estratto: 34')
})

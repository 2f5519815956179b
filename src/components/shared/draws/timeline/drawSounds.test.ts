/*
 * Checks when preloadAudio lets a show begin and what it has asked for by then. The stubbed fetch
 * logs each address and leaves the request open until settle() answers it or the signal aborts it,
 * so a test decides how far the loading gets.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { preloadAudio, type AwaitedSound } from './drawSounds'

const configuration = {
  configurations: {
    audioEstrazioniUrl: { mainFolder: 'https://sounds.test/', sound: 'common' },
    numberPreloadEstrazioniFiles: { loaded: 3 },
  },
} as unknown as RemoteConfiguration

const number = (file: number): AwaitedSound => ({ type: 'numbers', file, counter: true })
const speech: AwaitedSound = { type: 'speeches', file: 'speech_start_Extra', counter: false }

let asked: string[]
let answer: (() => void)[]

beforeEach(() => {
  vi.useFakeTimers()
  asked = []
  answer = []
  vi.stubGlobal('fetch', (url: string, { signal }: RequestInit) => {
    asked.push(url.replace('https://sounds.test/', ''))
    return new Promise((resolve, reject) => {
      answer.push(() => resolve(new Response('sound')))
      signal!.addEventListener('abort', () => reject(new Error('aborted')))
    })
  })
  // Vitest runs a function returned from beforeEach as the cleanup after the test.
  return () => vi.unstubAllGlobals()
})

async function load(sounds: AwaitedSound[], numberCount: number, document = configuration) {
  const leaving = new AbortController()
  let isReady = false
  // Not awaited, since it stays pending until the test answers; the flag tells whether it has
  // resolved.
  void preloadAudio(document, sounds, numberCount, leaving.signal).then(() => (isReady = true))
  await vi.advanceTimersByTimeAsync(0)
  return { leave: () => leaving.abort(), isReady: () => isReady }
}

const settle = async () => {
  // Answers the newest request only; the turn of the clock that follows lets the next one go out.
  answer.at(-1)?.()
  await vi.advanceTimersByTimeAsync(0)
}

it('lets the show begin once enough sounds have come, and fetches the rest behind it', async () => {
  const { isReady, leave } = await load([number(1), speech, number(2), number(3)], 2)
  await settle()
  await settle()
  // Two sounds have come, but the speech has counter false, so only one counts.
  expect([isReady(), asked.length]).toEqual([false, 3])
  await settle() // fewer numbers to reveal than sounds wanted: two are enough
  expect([isReady(), asked.at(-1)]).toEqual([true, 'numbers/3.mp3'])
  leave()
  await vi.advanceTimersByTimeAsync(0)
  expect(vi.getTimerCount()).toBe(0)
})

it('waits five seconds for a sound that hangs, and for none when there are none', async () => {
  const { isReady } = await load([number(1)], 1)
  await vi.advanceTimersByTimeAsync(4999)
  expect(isReady()).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(isReady()).toBe(true)

  const silent = await load([number(1)], 1, {} as RemoteConfiguration)
  // Without a configuration nothing is fetched: the single request is the one from the first half.
  expect([silent.isReady(), asked.length]).toEqual([true, 1])
})

it('asks for nothing more once the show is left', async () => {
  const { leave } = await load([number(1), number(2)], 2)
  leave()
  await vi.advanceTimersByTimeAsync(0)
  // Sounds are fetched one after another, so the second was still to be asked for.
  expect(asked).toEqual(['numbers/1.mp3'])
  expect(vi.getTimerCount()).toBe(0)
})

import type { Page } from '@playwright/test'
import { longestTaskMs } from './pageTimeline'
import type { Figure } from './results'
import type { Phone } from './withPhone'

const REST_MS = 2000
const LISTENED_MS = 3000
const TIMER_LOOKS = 4
/** What nobody else asks for. */
const OF_SHOWS =
  /\/audio\/(numbers|speeches|fastGame)\/|elencoGiocate|estrazioneImmediata|estrazionePuntuale/

/** What moves in a show of draws while `watch` runs, as limits. */
export async function frameFigures(
  { page, devtools }: Phone,
  name: string,
  watch: () => Promise<void>,
): Promise<Figure[]> {
  await devtools.send('HeapProfiler.collectGarbage') // what the app's start has left is not the show's
  const { drawn, dropped, taskMs } = await watchFrames(page, watch)
  return [
    {
      name: `${name}: dropped frames`,
      value: (100 * dropped) / (drawn + dropped),
      unit: '%',
      limit: 1,
      detail: `${dropped} of ${drawn + dropped}`,
    },
    { name: `${name}: longest task`, value: taskMs, unit: 'ms', limit: 50 },
  ]
}

/** Frames as the browser itself counts them: in a dropped one nothing moved that should have. */
async function watchFrames(page: Page, watch: () => Promise<void>) {
  const browser = page.context().browser()!
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
  const sinceMs = await page.evaluate(() => performance.now())
  await watch()
  const taskMs = await longestTaskMs(page, sinceMs)
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as {
    traceEvents: { name: string; args: { hasPartialUpdate?: boolean } }[]
  }
  const count = (name: string) =>
    traceEvents.filter((event) => event.name === name && !event.args.hasPartialUpdate).length
  return { drawn: count('DrawFrame'), dropped: count('DroppedFrame'), taskMs }
}

type Running = Awaited<ReturnType<typeof countRunning>>

/** A show that is left leaves nothing running. */
export function leftoverFigure(name: string, before: Running, after: Running): Figure {
  const kinds = Object.keys(after) as (keyof Running)[]
  return {
    name: `${name}: still running once it is left`,
    value: Math.max(...kinds.map((kind) => after[kind] - before[kind])),
    unit: 'count',
    limit: 0,
    detail: kinds.map((kind) => `${kind} ${before[kind]} → ${after[kind]}`).join(', '),
  }
}

/** What goes on by itself on the home screen. */
export async function countRunning({ page, operator }: Phone) {
  await page.waitForTimeout(REST_MS)
  const requestsBefore = operator.requests.list().filter(({ path }) => OF_SHOWS.test(path)).length
  const { frames, sounds } = await page.evaluate(async (listenedMs) => {
    const running = { frames: 0, sounds: 0 }
    const { requestAnimationFrame } = window
    const noteSound = ({ type }: { type: string }) =>
      void (running.sounds += Number(type === 'PLAY'))
    window.brivana!.BUS.on('PLAYER_AUDIO_FILE', noteSound)
    window.requestAnimationFrame = (callback) => {
      running.frames += 1
      return requestAnimationFrame(callback)
    }
    await new Promise((resolve) => setTimeout(resolve, listenedMs))
    window.requestAnimationFrame = requestAnimationFrame
    window.brivana!.BUS.off('PLAYER_AUDIO_FILE', noteSound)
    return running
  }, LISTENED_MS)
  const requests = operator.requests.list().filter(({ path }) => OF_SHOWS.test(path)).length
  // The least of a few looks: the home starts short ones of its own.
  let timers = Infinity
  for (let look = 0; look < TIMER_LOOKS; look += 1) {
    timers = Math.min(timers, await page.evaluate(() => countTimers()))
    await page.waitForTimeout(REST_MS / TIMER_LOOKS)
  }
  return {
    timers,
    frames,
    sounds,
    requests: requests - requestsBefore,
  }
}

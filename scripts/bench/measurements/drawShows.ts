import type { Browser, Page } from '@playwright/test'
import {
  DORABELLA_PUBLISHED_AFTER_MS,
  nextDorabellaDraw,
} from '../../../operator/draws/dorabellaDraws'
import { goHome, logIn, openApp, openLink, waitForScreen } from '../appSteps'
import { longestTaskMs } from '../pageTimeline'
import type { Figure } from '../results'
import { withPhone, type Phone } from '../withPhone'

const SHOWN_MS = 30_000
const REST_MS = 2000
const LISTENED_MS = 3000
const TIMER_LOOKS = 4
/** A drawn number: the show runs. */
const RUNNING = '.ten-marbo .number--drawn'
const DORABELLA_RUNNING = '.five .bounce-number'
/** What nobody else asks for. */
const OF_SHOWS =
  /\/audio\/(numbers|speeches)\/|elencoGiocate|estrazioneImmediata|estrazionePuntuale/

const SHOWS = {
  /** It is joined at its last numbers, so that the gold ones and the first Rodaz come in that time. */
  async 'five-minute draw'({ page, operator }: Phone) {
    operator.clock.set('2025-12-04T10:05:34')
    await openLink(page, 'estrazione5minuti', RUNNING)
  },

  async 'immediate draw'({ page }: Phone) {
    await page.evaluate(() => {
      sessionStorage.setItem('idSchedinaImmediata', '{"idSchedina":"10E-1174-0228"}')
      const link = '@estrazioneImmediata@'
      window.brivana!.BUS.emit('LOAD-CONTENT', { target: 'component', link })
    })
    await waitForScreen(page, RUNNING)
  },

  async 'Dorabella draw'({ page, operator }: Phone) {
    operator.clock.set(
      nextDorabellaDraw(operator.clock.now()).startsAt + DORABELLA_PUBLISHED_AFTER_MS,
    )
    await openLink(page, 'estrazioniDorabella', DORABELLA_RUNNING)
  },
}

/** One after another: they would take each other's frames. */
export async function measure(browser: Browser) {
  const figures: Figure[] = []
  for (const [name, open] of Object.entries(SHOWS)) {
    figures.push(
      ...(await withPhone(browser, { hasSlowProcessor: true }, (phone) =>
        watch(phone, name, open),
      )),
    )
  }
  return figures
}

async function watch(
  phone: Phone,
  name: string,
  open: (phone: Phone) => Promise<void>,
): Promise<Figure[]> {
  const { page, devtools } = phone
  await openApp(page)
  await logIn(page)
  await goHome(page)
  const before = await countRunning(phone)

  await open(phone)
  await devtools.send('HeapProfiler.collectGarbage') // what the app's start has left is not the show's
  const { drawn, dropped, taskMs } = await watchShow(page)

  await goHome(page)
  const after = await countRunning(phone)
  const kinds = Object.keys(after) as (keyof typeof after)[]
  return [
    {
      name: `${name}: dropped frames`,
      value: (100 * dropped) / (drawn + dropped),
      unit: '%',
      limit: 1,
      detail: `${dropped} of ${drawn + dropped}`,
    },
    { name: `${name}: longest task`, value: taskMs, unit: 'ms', limit: 50 },
    {
      name: `${name}: still running once it is left`,
      value: Math.max(...kinds.map((kind) => after[kind] - before[kind])),
      unit: 'count',
      limit: 0,
      detail: kinds.map((kind) => `${kind} ${before[kind]} → ${after[kind]}`).join(', '),
    },
  ]
}

/** Frames as the browser itself counts them: in a dropped one nothing moved that should have. */
async function watchShow(page: Page) {
  const browser = page.context().browser()!
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
  const sinceMs = await page.evaluate(() => performance.now())
  await page.waitForTimeout(SHOWN_MS)
  const taskMs = await longestTaskMs(page, sinceMs)
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as {
    traceEvents: { name: string; args: { hasPartialUpdate?: boolean } }[]
  }
  const count = (name: string) =>
    traceEvents.filter((event) => event.name === name && !event.args.hasPartialUpdate).length
  return { drawn: count('DrawFrame'), dropped: count('DroppedFrame'), taskMs }
}

/** What goes on by itself on the home screen. */
async function countRunning({ page, operator }: Phone) {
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

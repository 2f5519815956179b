import { fileURLToPath } from 'node:url'
import { expect, test as base, type Locator, type Page } from '@playwright/test'
import axe, { type AxeResults, type RunOptions } from 'axe-core'
import type { Operator } from '../../operator/Operator'
import { startOperator } from '../../operator/startOperator'

const APP_FOLDER = fileURLToPath(new URL('../../dist', import.meta.url))
/** No draw is on or near. A test that began at the true hour would meet one every evening. */
const QUIET_MOMENT = '2025-12-04T10:01'

interface Fixtures {
  /** The operator behind the app, freshly reset; a test can change its clock, documents and answers. */
  operator: Operator
  /** Console lines that this test provokes on purpose. */
  expectedConsole: RegExp[]
}

/** Every worker has its own operator, so that tests can change it side by side. */
export const test = base.extend<Fixtures, { server: Awaited<ReturnType<typeof startOperator>> }>({
  server: [
    // eslint-disable-next-line no-empty-pattern -- the form that the test runner asks for
    async ({}, use) => {
      const server = await startOperator({ port: 0, appFolder: APP_FOLDER })
      await use(server)
      await server.close()
    },
    { scope: 'worker' },
  ],

  baseURL: async ({ server }, use) => use(server.origin),

  operator: async ({ server }, use) => {
    server.operator.reset()
    server.operator.clock.set(QUIET_MOMENT)
    await use(server.operator)
  },

  // eslint-disable-next-line no-empty-pattern -- the form that the test runner asks for
  expectedConsole: async ({}, use) => use([]),

  page: async ({ page, operator, expectedConsole }, use) => {
    const faults: string[] = []
    const take = (line: string) => {
      if (!expectedConsole.some((expected) => expected.test(line))) faults.push(line)
    }
    page.on('console', (message) => {
      if (message.type() === 'error') take(message.text())
    })
    page.on('pageerror', (error) => take(String(error)))
    page.on('request', (request) => {
      const { protocol, origin } = new URL(request.url())
      const isOurs = [operator.origin, operator.partnerOrigin].includes(origin)
      if (protocol.startsWith('http') && !isOurs) faults.push(`request to ${origin}`)
    })
    await use(page)
    expect(faults, 'console errors and requests to strangers').toEqual([])
  },
})

/** The tabs and their addresses, the home last. */
export const TABS = [
  ['Giocate', '/store'],
  ['Verifica vincite', '/verify'],
  ['News&info', '/newsinfo'],
  ['Conto Gioco', '/profile'],
  ['Home', '/home'],
] as const

/** The camera of "Verifica vincite" lies over the tabs; from there the way leads home. */
export async function closeCamera(page: Page) {
  const camera = page.getByRole('dialog', { name: 'Verifica vincite' })
  await camera.getByRole('button', { name: 'Chiudi' }).click()
  await expect(camera).toHaveCount(0)
}

/** For a player who has seen the tutorial, in the browser or on the phone. */
export const skipTutorial = (page: Page) =>
  page.addInitScript(() => localStorage.setItem('tutorial', '["9.2", "9.2(9.2)"]'))

/** For a player who has answered the question about consent. */
export const skipConsent = (page: Page) =>
  page.addInitScript(() => {
    window.brivanaDevice = { answers: { 'OneTrust.shouldShowBanner': { value: false } } }
  })

/** Before the app opens: the evening's 10eMarbo draw is being shown live. */
export function startLiveDraw(operator: Operator, videoPlayerConfig = {}) {
  operator.clock.set('2025-12-02T19:10')
  operator.changeDocument('info/data/config/homeConfig.json', {
    globalConfigurations: { streaming10eMarboAttivazione: { enabled: true, videoPlayerConfig } },
  })
}

/** Opens the app and waits until it can be used. */
export async function openApp(page: Page, address = '/') {
  await page.goto(address)
  await expect(page.locator('#splash-container')).toHaveCount(0)
}

const AXE = `${axe.source}; axe.configure({ allowedOrigins: ['<unsafe_all_origins>'] })`
const RULES: RunOptions = {
  rules: {
    'target-size': { enabled: true },
    'meta-viewport': { enabled: false }, // the text follows the phone's size, not a pinch
  },
  pingWaitTime: 0, // else a frame that answers late is left out without a word
  resultTypes: ['violations'], // to describe what is good takes longer than the search
}

/** Fails on every finding of axe-core on the screen as it is shown now. */
export async function expectAccessible(page: Page) {
  const restart = await stopMotions(page)
  for (const frame of page.frames()) {
    if (!(await frame.evaluate(() => 'axe' in window))) await frame.evaluate(AXE)
  }
  const { violations } = await page.evaluate<AxeResults>(`axe.run(${JSON.stringify(RULES)})`)
  await restart()
  const findings = violations.flatMap(({ id, nodes }) =>
    nodes
      // Each page in a frame has a main area of its own.
      .filter(({ target }) => id !== 'landmark-unique' || target.length === 1)
      .map(({ target }) => `${id}: ${target.join(' ')}`),
  )
  expect(findings, 'findings of axe-core').toEqual([])
}

/**
 * Waits until nothing moves, and holds up what would begin to move until the returned function is called.
 * A box that is about to fade in would be passed over, and one that fades has too little contrast.
 */
async function stopMotions(page: Page) {
  const browser = await page.context().newCDPSession(page)
  const setSpeed = (playbackRate: number) =>
    browser.send('Animation.setPlaybackRate', { playbackRate })
  const areStill = () => Promise.all(page.frames().map((frame) => frame.evaluate(isStill)))
  await browser.send('Animation.enable')
  do {
    await setSpeed(1)
    for (const frame of page.frames()) {
      if (frame.parentFrame()) await frame.waitForURL(/^(?!about:blank$)/) // with all that it loads
      await frame.waitForFunction(isStill, undefined, { polling: 50 }) // a hidden frame is never drawn
    }
    await setSpeed(0)
  } while ((await areStill()).includes(false)) // a motion has begun in between
  return async () => {
    await setSpeed(1)
    await browser.detach()
  }
}

/** Nothing in front is awaited, and nothing moves but spinners, which never end. */
const isStill = () =>
  !document.querySelector('[class*="-enter-from"], .loading:not([inert] *)') &&
  document
    .getAnimations()
    .every(
      ({ playState, effect }) =>
        playState !== 'running' || effect?.getComputedTiming().iterations === Infinity,
    )

/** Once more when a shelf takes its placeholder's place at this moment. */
export const scrollTo = (target: Locator) => expect(() => target.scrollIntoViewIfNeeded()).toPass()

/** With a finger, from the upper left corner of the grip. */
export async function drag(page: Page, grip: Locator, byX: number, byY: number) {
  await grip.hover({ trial: true }) // waits until it stands still
  const { x, y } = (await grip.boundingBox())!
  const touch = await page.context().newCDPSession(page)
  // The finger rests before it lifts: after a flick the browser takes the next tap to stop the glide.
  const send = (
    type: 'touchStart' | 'touchMove' | 'touchEnd',
    ...touchPoints: { x: number; y: number }[]
  ) => {
    const timestamp = Date.now() / 1000 - (type === 'touchEnd' ? 0 : 0.2)
    return touch.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp })
  }
  await send('touchStart', { x: x + 5, y: y + 5 })
  for (const part of [0.2, 0.6, 1]) {
    await send('touchMove', { x: x + 5 + byX * part, y: y + 5 + byY * part })
  }
  await send('touchEnd')
}

export { expect }

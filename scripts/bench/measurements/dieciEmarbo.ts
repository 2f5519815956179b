import type { Browser, CDPSession, Page } from '@playwright/test'
import { goHome, logIn, openApp, openLink, waitForScreen } from '../appSteps'
import { measureGrowth } from '../measureGrowth'
import { loadedScripts, longestTaskMs } from '../pageTimeline'
import { median, type Figure, type Result } from '../results'
import { sourcesFigure } from '../sourcesFigure'
import { withPhone } from '../withPhone'

const GAME_FOLDERS = ['src/asyncModules/dieciEmarbo/']
/** The board, once it can be played. */
const BOARD = '.game__steps:not([inert]) .step-pane:not([inert]) [id="10emarbo-step1_ctn_2"]'
const RESULT = '.step-pane:not([inert]) [id="10emarbo-step4_button_11"]'
const FULL_SLIP = [7, 12, 23, 38, 47, 55, 61, 64, 79, 90]
const SLIPS = 5

export async function measure(browser: Browser): Promise<Result[]> {
  // The times first, while nothing else of ours keeps the machine busy.
  const figures = await measureFirstVisit(browser)
  const growths = await Promise.all([reopen(browser), buyAgain(browser)])
  return [...figures, ...growths.map(failOnMessage)]
}

/** A link may rightly end in a message; the game may not. */
function failOnMessage(result: Result): Result {
  return 'endsInMessage' in result ? { name: result.name, error: result.endsInMessage } : result
}

function measureFirstVisit(browser: Browser): Promise<Figure[]> {
  return withPhone(browser, { hasSlowProcessor: true }, async ({ page }) => {
    await openApp(page)
    await waitForScreen(page, '.draw-card .numbers li')
    const early = await sourcesFigure('files of the game before it opens', page, GAME_FOLDERS)

    const openedMs = await page.evaluate(() => performance.now())
    await openGame(page)
    const longestMs = Math.round(await longestTaskMs(page, openedMs))
    const taps = await measureTaps(page)

    await confirmSlip(page)
    const scripts = (await loadedScripts(page)).filter(({ arrivedMs }) => arrivedMs > openedMs)
    return [
      early,
      {
        name: 'compressed script from the opening to the summary',
        value: scripts.reduce((sum, { sizeKB }) => sum + sizeKB, 0),
        unit: 'kB',
        limit: 70,
        detail: `${scripts.length} scripts`,
      },
      { name: 'opening: longest task', value: longestMs, unit: 'ms', limit: 200 },
      ...taps,
    ]
  })
}

/** The tenth number costs the most: it greys the other eighty. */
async function measureTaps(page: Page): Promise<Figure[]> {
  const screen = await page.context().newCDPSession(page)
  const slips: number[][] = []
  for (let slip = 0; slip < SLIPS; slip++) {
    const times = []
    for (const number of FULL_SLIP) times.push(await tapToPaintMs(page, screen, number))
    slips.push(times)
    await press(page, 'Cancella tutto')
  }
  const figure = (name: string, times: number[]): Figure => ({
    name: `${name}: from the touch to its paint`,
    value: median(times),
    unit: 'ms',
    limit: 50,
    detail: `median of ${times.length}, at most ${Math.max(...times)} ms`,
  })
  const tenths = slips.map((times) => times.at(-1)!)
  return [figure('a number', slips.flat()), figure('the tenth number', tenths)]
}

async function tapToPaintMs(page: Page, screen: CDPSession, number: number): Promise<number> {
  const cell = cellOf(page, number)
  const watch = await cell.evaluateHandle((cell) => {
    const paintedMs = new Promise<number>((resolve) => {
      function look(touchedMs: number) {
        if (cell.ariaPressed !== 'true') return void requestAnimationFrame(() => look(touchedMs))
        // A message posted in a frame arrives once that frame is painted.
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve(performance.now() - touchedMs)
        port2.postMessage(null)
      }
      const start = ({ timeStamp }: Event) => requestAnimationFrame(() => look(timeStamp))
      cell.addEventListener('touchstart', start, { once: true, passive: true })
    })
    return { paintedMs }
  })
  // The finger stays down, as a real one does: `tap` would put its click and focus before the paint.
  const { x, y, width, height } = (await cell.boundingBox())!
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }]
  await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
  const paintedMs = await watch.evaluate(({ paintedMs }) => paintedMs)
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  return Math.round(paintedMs)
}

function reopen(browser: Browser) {
  return withPhone(browser, {}, async (phone) => {
    await openApp(phone.page)
    return measureGrowth(phone, 'opening', 100, async () => {
      await openGame(phone.page)
      await goHome(phone.page)
    })
  })
}

/** Without leaving the game, whose end would free what a purchase leaves behind. */
function buyAgain(browser: Browser) {
  return withPhone(browser, {}, async (phone) => {
    const { page } = phone
    await openApp(page)
    await logIn(page)
    await goHome(page)
    await openGame(page)
    // The first purchase brings the question about notifications.
    await buySlip(page)
    await page.getByRole('button', { name: 'NO, NON CONSENTIRE' }).tap()
    await page.getByRole('alertdialog').waitFor({ state: 'hidden' })
    await playAgain(page)
    return measureGrowth(phone, 'purchase', 20, async () => {
      await buySlip(page)
      await playAgain(page)
    })
  })
}

async function buySlip(page: Page) {
  await confirmSlip(page)
  await press(page, 'ONLINE')
}

async function playAgain(page: Page) {
  await waitForScreen(page, RESULT)
  await press(page, 'GIOCA ANCORA')
  await waitForScreen(page, BOARD)
}

/** One number for 1 €, on the immediate draw, which never closes under the player. */
async function confirmSlip(page: Page) {
  await cellOf(page, 7).tap()
  for (const name of ['PROSEGUI', '1 €', /^Immediata/, 'CONFERMA']) await press(page, name)
  await waitForScreen(page, '.confirm')
}

const openGame = (page: Page) => openLink(page, '10eMarbo', BOARD)
const cellOf = (page: Page, number: number) => page.locator(`${BOARD} > :nth-child(${number})`)

function press(page: Page, name: string | RegExp) {
  return page.locator('.step-pane:not([inert])').getByRole('button', { name, exact: true }).tap()
}

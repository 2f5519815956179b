import type { Browser, CDPSession, Locator, Page } from '@playwright/test'
import { goHome, logIn, openApp, openLink, waitForScreen } from './appSteps'
import { measureGrowth } from './measureGrowth'
import { loadedScripts, longestTaskMs } from './pageTimeline'
import { median, type Figure, type Result } from './results'
import { sourcesFigure } from './sourcesFigure'
import { withPhone } from './withPhone'

/** The step in sight, once it can be played. */
export const STEP = '.game__steps:not([inert]) .step-pane:not([inert])'
const SUMMARY = `${STEP} .exits`
const SLIPS = 5

/** How a player gets through one game. */
export interface GameRoad {
  /** Its name in `src/asyncModules`. */
  folder: string
  link: string
  /** The selector of the board within its step. */
  board: string
  /** As many numbers as the board takes. */
  fullSlip: readonly number[]
  /** Empties the board. */
  clear: (page: Page) => Promise<void>
  /** From the empty board to the summary of a play of 1 €, for a draw that stays open. */
  confirmSlip: (page: Page) => Promise<void>
  /** From the result to the empty board, without leaving the game. */
  playAgain: (page: Page) => Promise<void>
  /** The selector of something that only the result of a purchase shows. */
  result: string
}

export async function measureGame(browser: Browser, game: GameRoad): Promise<Result[]> {
  // The times first, while nothing else of ours keeps the machine busy.
  const figures = await measureFirstVisit(browser, game)
  const growths = await Promise.all([reopen(browser, game), buyAgain(browser, game)])
  return [...figures, ...growths.map(failOnMessage)]
}

/** A link may rightly end in a message; the game may not. */
function failOnMessage(result: Result): Result {
  return 'endsInMessage' in result ? { name: result.name, error: result.endsInMessage } : result
}

function measureFirstVisit(browser: Browser, game: GameRoad): Promise<Figure[]> {
  return withPhone(browser, { hasSlowProcessor: true }, async ({ page }) => {
    await openApp(page)
    await waitForScreen(page, '.draw-card .numbers li')
    const folders = [`src/asyncModules/${game.folder}/`]
    const early = await sourcesFigure('files of the game before it opens', page, folders)

    const openedMs = await page.evaluate(() => performance.now())
    await openGame(page, game)
    const longestMs = Math.round(await longestTaskMs(page, openedMs))
    const taps = await measureTaps(page, game)

    await game.confirmSlip(page)
    await waitForScreen(page, SUMMARY)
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

/** The last number costs the most: it greys all the others. */
async function measureTaps(page: Page, game: GameRoad): Promise<Figure[]> {
  const screen = await page.context().newCDPSession(page)
  const slips: number[][] = []
  for (let slip = 0; slip < SLIPS; slip++) {
    const times = []
    for (const number of game.fullSlip)
      times.push(await tapToPaintMs(cellOf(page, game, number), screen))
    slips.push(times)
    await game.clear(page)
  }
  const figure = (name: string, times: number[]): Figure => ({
    name: `${name}: from the touch to its paint`,
    value: median(times),
    unit: 'ms',
    limit: 50,
    detail: `median of ${times.length}, at most ${Math.max(...times)} ms`,
  })
  const lasts = slips.map((times) => times.at(-1)!)
  return [figure('a number', slips.flat()), figure('the last number', lasts)]
}

async function tapToPaintMs(cell: Locator, screen: CDPSession): Promise<number> {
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

function reopen(browser: Browser, game: GameRoad) {
  return withPhone(browser, {}, async (phone) => {
    await openApp(phone.page)
    return measureGrowth(phone, 'opening', 100, async () => {
      await openGame(phone.page, game)
      await goHome(phone.page)
    })
  })
}

/** Without leaving the game, whose end would free what a purchase leaves behind. */
function buyAgain(browser: Browser, game: GameRoad) {
  return withPhone(browser, {}, async (phone) => {
    const { page } = phone
    await openApp(page)
    await logIn(page)
    await goHome(page)
    await openGame(page, game)
    // The first purchase brings the question about notifications.
    await buySlip(page, game)
    await page.getByRole('button', { name: 'NO, NON CONSENTIRE' }).tap()
    await page.getByRole('alertdialog').waitFor({ state: 'hidden' })
    await playAgain(page, game)
    return measureGrowth(phone, 'purchase', 20, async () => {
      await buySlip(page, game)
      await playAgain(page, game)
    })
  })
}

async function buySlip(page: Page, game: GameRoad) {
  await game.confirmSlip(page)
  await waitForScreen(page, SUMMARY)
  await press(page, 'ONLINE')
}

async function playAgain(page: Page, game: GameRoad) {
  await waitForScreen(page, `${STEP} ${game.result}`)
  await game.playAgain(page)
  await waitForScreen(page, `${STEP} ${game.board}`)
}

export function openGame(page: Page, { link, board }: GameRoad) {
  return openLink(page, link, `${STEP} ${board}`)
}

function cellOf(page: Page, { board }: GameRoad, number: number) {
  return page.locator(`${STEP} ${board} > :nth-child(${number})`)
}

/** Taps buttons of the step in sight, one after the other. */
export async function press(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names)
    await page.locator(STEP).getByRole('button', { name, exact: true }).tap()
}

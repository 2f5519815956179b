/*
 * Plays the app in a browser against a local operator and saves one picture for each test, named
 * after the test's title. Each test only walks to its screen; the hook after it waits for the
 * network to rest and takes the picture. Operator and browser are held at fixed times, so what
 * depends on the clock stays the same from run to run. A test that needs another moment passes it
 * to the common start or stops the operator's clock again later.
 */
import { fileURLToPath } from 'node:url'
import type { Page } from '@playwright/test'
import { sendLogin } from '../e2e/steps/account'
import { expect, openApp, skipTutorial, test } from '../e2e/steps/app'
import { button, chooseNumbers, expectHome, expectStep } from '../e2e/steps/game'
import { inRome } from '../operator/clock'
import { frequentDraw, nextFrequentDraw } from '../operator/draws/frequentDraws'
import type { Operator } from '../operator/Operator'
import { drawSoon } from '../operator/services/draws/drawSoon'

const FOLDER = fileURLToPath(new URL('../docs/screenshots/', import.meta.url))

/** Between two five-minute draws. */
const QUIET_MOMENT = '2025-12-02T10:01:40'

test.use({ deviceScaleFactor: 0.75, contextOptions: { reducedMotion: 'reduce' } })

const open = (page: Page, hash: string) =>
  page.evaluate((hash) => void (location.hash = hash), hash)

/**
 * Lays a constant function over the clock's own `now`. The hook after each test deletes that
 * property, which brings the inherited method back.
 */
const stopAt = (operator: Operator, moment: number) => (operator.clock.now = () => moment)

/** Leads `giulia` home, while all clocks stand still: the pictures come out alike on any day. */
async function startAt(page: Page, operator: Operator, moment: number | string = QUIET_MOMENT) {
  operator.clock.set(moment)
  // The clock may have run on for some milliseconds since it was set, so 10:01:40.004 is rounded
  // to 10:01:40.000 before it is frozen.
  stopAt(operator, Math.round(operator.clock.now() / 1000) * 1000)
  // The browser gets the same moment before the app opens, so that the app starts with it. Only
  // its dates stand still; its timers go on.
  await page.clock.setFixedTime(operator.clock.now())
  await skipTutorial(page)
  await openApp(page, '/#/profile')
  await sendLogin(page)
  await expect(button(page, 'Logout')).toBeVisible()
  await open(page, '#/home')
  await expectHome(page)
}

test.afterEach(async ({ page, operator }, { title }) => {
  await page.waitForLoadState('networkidle')
  await page.screenshot({ path: `${FOLDER}${title}.png`, animations: 'disabled' })
  // Without this the next test would find the clock still frozen, whatever it sets.
  Reflect.deleteProperty(operator.clock, 'now') // it runs again
})

test('home', async ({ page, operator }) => {
  await startAt(page, operator)
})

test('slip', async ({ page, operator }) => {
  await startAt(page, operator)
  await button(page, 'Gioca 10eMarbo').click()
  await expectStep(page, 'numbers')
  await chooseNumbers(page, [7, 21, 38, 45, 62])
  await expect(page.locator('.number-bubble')).toHaveCount(0)
})

test('draw', async ({ page, operator }) => {
  operator.clock.set(QUIET_MOMENT)
  drawSoon(operator, '10eMarbo')
  const { startsAt, dayMs, number } = nextFrequentDraw(operator.clock.now())
  // The expected numbers come from the operator's own function for this draw, so the text below
  // can be checked exactly: `numeri[9]` is the tenth number drawn.
  const { numeri } = frequentDraw(inRome(dayMs), number)
  await startAt(page, operator, startsAt - 20_000)
  // Only the operator moves on. The browser's date stays 20 seconds before the draw while the
  // operator's is 15 seconds after its start, 35 seconds apart.
  stopAt(operator, startsAt + 15_000)
  const card = page.getByRole('region', { name: 'Estrazioni di 10eMarbo' })
  await button(card, /^Segui l'estrazione/)
    .last()
    .click()
  await expect(page.locator('.draw-show')).toContainText(`10° Numero estratto ${numeri[9]}`)
  // Callbacks asked for from now on are never run, so the show can't move past the tenth number
  // before the picture is taken.
  await page.evaluate(() => void (window.setTimeout = (() => 0) as never)) // the show stops here
})

test('result', async ({ page, operator }) => {
  await startAt(page, operator)
  await open(page, '#/verify')
  const camera = page.getByRole('dialog', { name: 'Verifica vincite' })
  await camera.getByLabel('Tipo di codice').selectOption('Codice QR')
  await camera.getByLabel('Codice', { exact: true }).fill('BRIVANA-MARBO-VINCE')
  await button(camera, 'Conferma').click()
  await expect(page.getByRole('heading', { name: 'Complimenti! hai vinto' })).toBeVisible()
})

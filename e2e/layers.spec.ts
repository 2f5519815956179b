/*
 * Checks where a step back leads when screens lie over one another: live draws, archives,
 * messages, promotions and the pages of showcases. Screens are opened by events on the app's bus,
 * by tabs or by a push message, and the address tells where the app has arrived after a step back.
 * Each test starts on News&info with the home behind it in the history, so a return to the home
 * differs from a return to the start.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { button, chooseNumbers, expectNumbers, expectStep, message, tapPush } from './steps/game'
import { pressBack } from './steps/partnerPage'

/** In the window of the live Marbo draw, and away from every other one. */
const LIVE_EVENING = '2025-12-02T20:07:10'

const open = (page: Page, section: string) =>
  page.evaluate(
    (link) => window.brivana!.BUS.emit('LOAD-CONTENT', { target: 'component', link }),
    `@${section}@`,
  )

/**
 * Three separate ways into the same step back: the browser's history, the phone's own step and the
 * button on the screen, which goes by either of two names.
 */
const steps = {
  browser: (page: Page) => page.evaluate(() => history.back()),
  phone: pressBack,
  arrow: (page: Page) => page.getByRole('button', { name: /^(Indietro|Chiudi)$/ }).click(),
}

const tabs = (page: Page) => page.getByRole('navigation').filter({ hasText: 'News&info' })

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(LIVE_EVENING)
  await skipTutorial(page)
  await skipConsent(page)
  await openApp(page)
  await tabs(page).getByText('News&info').click()
  await expect(page).toHaveURL(/#\/newsinfo$/)
})

test('a step back from a live draw leads home, also over an archive', async ({ page }) => {
  for (const [section, sign, way] of [
    ['estrazioneFrequente', 'Estrazione 5 minuti', 'browser'],
    ['estrazioneCinqueEmarbo', 'Prossima estrazione', 'phone'],
    ['streamingMarbo', 'Marbo in diretta', 'phone'],
  ] as const) {
    // The archive lies under the live draw, and one step back has to pass over both.
    await open(page, 'archive10eMarbo')
    await expect(page.getByRole('button', { name: 'Indietro' })).toBeVisible()
    await open(page, section)
    await expect(page).toHaveURL(new RegExp(`/${section}\\b`))
    await expect(page.getByText(sign).first()).toBeVisible()
    // The first two sections hide the tab bar; the Marbo stream leaves it in sight.
    await expect(tabs(page)).toBeVisible({ visible: section === 'streamingMarbo' })
    await steps[way](page)
    await expect(page).toHaveURL(/#\/home$/)
  }
})

test('a step back leaves a message its answer, and closes the login that it leads to', async ({
  page,
}) => {
  await open(page, 'estrazioneImmediata')
  await expect(button(message(page), 'OK')).toBeVisible()
  // The step back must not take the message away unanswered: its OK is still there to press, and
  // leads a guest to the login.
  await steps.browser(page)
  await button(message(page), 'OK').click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await steps.browser(page)
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL(/#\/home$/)
})

test('a step back from an archive is one step, and so is its own', async ({ page }) => {
  // One section occurs twice, at the second and the fourth place, so each opening has to count as
  // a step of its own.
  const opened = [
    ['archiveMarbo', 'browser'],
    ['archivioStreamingMarbo', 'phone'],
    ['archive5eMarbo', 'arrow'],
    ['archivioStreamingMarbo', 'arrow'],
    ['streamingMarbo', 'arrow'],
  ] as const
  for (const [section] of opened) {
    await open(page, section)
    await expect(page).toHaveURL(new RegExp(`/${section}$`))
  }
  // The last one opened is the first one left; the copy keeps the list itself in order.
  for (const [section, way] of [...opened].reverse()) {
    await expect(page).toHaveURL(new RegExp(`/${section}$`))
    await expect(page.getByRole('button', { name: /^(Indietro|Chiudi)$/ }).first()).toBeVisible()
    await steps[way](page)
  }
  await expect(page).toHaveURL(/#\/newsinfo$/)
})

test('the recorded draws play in their frame', async ({ page }) => {
  await open(page, 'archivioStreamingMarbo')
  const frame = page.frameLocator('iframe')
  await frame.getByRole('button', { name: 'Guarda' }).nth(1).click()
  await expect(frame.getByRole('heading')).toHaveText('Estrazione di sabato 29 novembre 2025')
  await expect(frame.locator('video')).toHaveJSProperty('paused', false)
  await expectAccessible(page)
})

test('a game that a push message opens is not hidden by a video in full screen', async ({
  page,
}) => {
  await open(page, 'streamingMarbo')
  const video = page.locator('main video')
  await expect(video).toHaveJSProperty('paused', false)
  await video.hover()
  await page.locator('main .vjs-fullscreen-control').click()
  // The push may come once the video really fills the screen, or there would be nothing to leave.
  await page.waitForFunction(() => document.fullscreenElement)
  await tapPush(page, '10eMarbo')
  await expectStep(page, 'numbers')
  await page.waitForFunction(() => !document.fullscreenElement)
  await chooseNumbers(page, [7])
  await expectNumbers(page, [7])
})

test('the promotions come a second time without a step back below them', async ({ page }) => {
  const send = (event: 'CHANGE-VIEW-SECTION' | 'MENU-BACK') =>
    page.evaluate((name) => window.brivana!.BUS.emit(name, 'promo-manager'), event)
  const shown = () => page.evaluate(() => window.brivana!.appState.currentContext)

  // The phone's step stands between two by the event, so that a trace left by either way would
  // show in the next round.
  for (const leave of [() => send('MENU-BACK'), () => steps.phone(page), () => send('MENU-BACK')]) {
    await send('CHANGE-VIEW-SECTION')
    await expect(page).toHaveURL(/#\/newsinfo#1$/)
    await leave()
    await expect(page).toHaveURL(/#\/newsinfo$/)
    expect(await shown()).toBe('newsinfo')
  }
  // Three visits have left nothing in the history: one step from here reaches the home.
  await steps.browser(page)
  await expect(page).toHaveURL(/#\/home$/)
})

test('the page of a showcase goes with its section, whichever way that is left', async ({
  page,
}) => {
  const frame = page.locator('.stack-navigation iframe')
  const link = 'info/pages/generiche/gioco-responsabile.html'
  // This function runs in the page, which cannot see the test's variables, hence the link as an
  // argument.
  const openInfoPage = (link: string) =>
    window.brivana!.BUS.emit('LOAD-CONTENT', { target: 'internal', link })

  for (const leave of [
    () => tabs(page).getByText('Home').click(),
    () => page.evaluate(openInfoPage, link),
    () => steps.phone(page),
    () => tabs(page).getByText('Conto Gioco').click(),
  ]) {
    await page.evaluate(() => window.brivana!.BUS.emit('OPEN-DEEP-LINK', 'vetrinaSF'))
    await expect(frame).toBeVisible()
    await leave()
    await expect(frame).toHaveCount(0)
    await expect(tabs(page)).toBeVisible()
  }
  // The info page from the second round is still in the history; the steps back meet it and then
  // the home, with no showcase between.
  for (const screen of [/\/gioco-responsabile\b/, /#\/home\b/]) {
    await steps.phone(page)
    await expect(page).toHaveURL(screen)
  }
})

/*
 * Plays three games and visits the account, the home and the archives with text at twice its size,
 * and checks at two screen sizes that no control is cut at a side. The helper startWithLargeText
 * logs the player in and then enlarges the text; from there each screen is brought up and handed
 * to expectAllWithinReach, which asks cutOff until its list is empty.
 */
import type { Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { expect, skipTutorial, test } from './steps/app'
import { startAsPlayer } from './steps/account'
import { confirmDorabella, fillDorabella, openDorabella } from './steps/dorabella'
import {
  confirmSlip,
  expectStep,
  fillSlip,
  openGame,
  openTab,
  PLAYING_TIME,
  step,
  WITHOUT_MOTION,
} from './steps/game'
import { confirmMarbo, fillMarbo, openMarbo } from './steps/marbo'

const GAMES = [
  { name: '10eMarbo', open: openGame, fill: fillSlip, confirm: confirmSlip },
  { name: 'Marbo', open: openMarbo, fill: fillMarbo, confirm: confirmMarbo },
  { name: 'Dorabella', open: openDorabella, fill: fillDorabella, confirm: confirmDorabella },
]

// Only as a phone does the browser enlarge fonts as a web view does: the fonts alone, no other length.
test.use({ isMobile: true, ...WITHOUT_MOTION })

/** Buttons, numbers and labels that are cut at a side: only a carousel scrolls that way. */
const cutOff = (page: Page) =>
  page.evaluate(() => {
    // Panes marked as away are left out, as are inert parts below: they may lie outside the
    // screen.
    const inSight = '.main-header, .tab-bar, main, .step-pane:not(.step-pane--away)'
    const controls = [...document.querySelectorAll(inSight)]
      .flatMap((part) => [
        ...part.querySelectorAll<HTMLElement>('button, label, td, dt, .number, .amount'),
      ])
      .filter((control) => control.offsetWidth > 0 && !control.closest('.carousel, [inert]'))
    const isCut = (control: HTMLElement) => {
      // A control is cut if it sticks out of the window, such as one from 250 to 330 on 320 px, or
      // if its content is more than 2 px wider than itself: 102 in 100 passes, 103 does not.
      const { left, right } = control.getBoundingClientRect()
      return left < 0 || right > innerWidth || control.scrollWidth > control.offsetWidth + 2
    }
    return controls.filter(isCut).map((control) => control.outerHTML.slice(0, 120))
  })

async function expectAllWithinReach(page: Page) {
  // The small size comes last and stays set, which the footer's check against 568 px relies on.
  for (const [width, height] of [
    [390, 844],
    [320, 568],
  ] as const) {
    await page.setViewportSize({ width, height })
    await expect.poll(() => cutOff(page), `at ${width} px`).toEqual([])
  }
}

/** Ends on the account. */
async function startWithLargeText(page: Page, operator: Operator) {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
  // The question may come up during any step, so it is declined whenever it stands in the way.
  await page.addLocatorHandler(page.getByRole('button', { name: 'Non ora' }), (no) => no.click())
  await startAsPlayer(page, operator)
  // The style belongs to the loaded document, so it is added after the login has opened the app.
  await page.addStyleTag({ content: 'body { -webkit-text-size-adjust: 200% !important }' })
}

for (const { name, open, fill, confirm } of GAMES) {
  test(`${name} can be played with text at 200 %`, async ({ page, operator }) => {
    await startWithLargeText(page, operator)
    await open(page)
    await expectAllWithinReach(page)
    await fill(page)
    await expectStep(page, 'options')
    await expectAllWithinReach(page)
    await confirm(page)
    await expectAllWithinReach(page)

    const foot = (await step(page).locator('.game-footer').boundingBox())!
    // At most a third of the small screen, about 189 px.
    expect(foot.height).toBeLessThanOrEqual(568 / 3)
    await expect(step(page).getByRole('button', { name: 'ONLINE' })).toBeInViewport({ ratio: 1 })
  })
}

test('the account, the home and the past draws fit with text at 200 %', async ({
  page,
  operator,
}) => {
  await startWithLargeText(page, operator)
  await expectAllWithinReach(page)
  await openTab(page, 'Home')
  // An empty page has nothing that is cut and would pass, so the numbers are awaited first.
  await expect(page.locator('.draw-card .number').first()).toBeVisible()
  await expectAllWithinReach(page)
  for (const archive of ['archiveMarbo', 'archive5eMarbo', 'archive10eMarbo']) {
    // The address changes after the # alone, so the document stays and with it the enlarged text.
    await page.goto(`/#/generic/${archive}`)
    await expect(page.locator('main').locator('td, .number').first()).toBeVisible()
    await expectAllWithinReach(page)
  }
})

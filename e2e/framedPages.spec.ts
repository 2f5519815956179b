/*
 * Lets a partner's framed page go unanswered for a minute and expects the app to give up with a
 * message, return to the home and remove the frame.
 */
import { expect, openApp, skipTutorial, test } from './steps/app'
import { answer, expectHome, openTab } from './steps/game'
import { frames, openLink } from './steps/partnerPage'

const PAGES = [
  ['storeLocator', '/punti-vendita/'],
  ['giocoPartner', '/gioco/'],
] as const

test('a partner’s page that never comes gives way to the home', async ({ page, operator }) => {
  for (const [, path] of PAGES) operator.fail(path, { kind: 'late', delayMs: 60_000 })
  await skipTutorial(page)
  await page.clock.install()
  await openApp(page)

  for (const [link] of PAGES) {
    await openTab(page, 'Giocate')
    await openLink(page, link)
    await expect(frames(page)).toHaveCount(1)
    // The answer is due after 60 s, so at 20 s it must be the app itself that ends the wait.
    await page.clock.runFor(20_000)
    await answer(page, 'Contenuto momentaneamente non disponibile.')
    await page.clock.runFor(1000)
    await expectHome(page)
    await expect(frames(page)).toHaveCount(0)
  }
})

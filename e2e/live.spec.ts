import type { Page } from '@playwright/test'
import { expect, openApp, skipTutorial, test } from './app'

const secondsPlayed = (page: Page) =>
  page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)

async function expectPlaying(page: Page) {
  await expect(page.locator('video')).toHaveJSProperty('paused', false)
  const before = await secondsPlayed(page)
  await expect.poll(() => secondsPlayed(page)).toBeGreaterThan(before + 0.2)
}

test('a live draw goes on in its own window over the other screens, until that is closed', async ({
  page,
  operator,
}) => {
  await skipTutorial(page)
  operator.clock.set('2025-12-02T19:10')
  operator.changeDocument('info/data/config/homeConfig.json', {
    globalConfigurations: { streaming10eMarboAttivazione: { enabled: true } },
  })
  const tab = (name: string) => page.getByRole('navigation').getByText(name)
  const floating = page.getByRole('region', { name: 'Estrazione in diretta' })

  await openApp(page)
  await page.getByRole('button', { name: 'Riproduci il video' }).click()
  await expectPlaying(page)

  await tab('Conto Gioco').tap()
  await expect(floating).toBeVisible()
  await expectPlaying(page)

  await tab('Verifica vincite').tap()
  await expect(floating).toBeHidden()
  await tab('Giocate').tap()
  await expect(floating).toBeVisible()

  await floating.getByRole('button', { name: 'Chiudi' }).tap()
  await expect(page.locator('video')).toHaveCount(0)
  await tab('Verifica vincite').tap()
  await tab('Conto Gioco').tap()
  await expect(page).toHaveURL(/#\/profile$/)
  await expect(floating).toBeHidden()
})

import type { Page } from '@playwright/test'
import { button, openTab } from './game'

/** From a screen with the tab bar, logged in. */
export async function openOnlinePlays(page: Page) {
  await openTab(page, 'Giocate')
  await button(page, /Giocate Online/).click()
}

export const playRow = (page: Page, text: RegExp) =>
  page.locator('.plays').getByRole('button', { name: text })

/** What the operator's page shows of a play. */
export const playDetail = (page: Page) =>
  page.frameLocator('iframe[name="iframe1"]').locator('#detail')

export const leaveDetail = (page: Page) =>
  button(page.locator('.remote-detail'), 'Indietro').click()

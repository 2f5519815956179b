import type { Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { expect, openApp } from './app'
import { button, message, openTab, skipProcessing, watchAccount } from './game'

/** Fills in the login form that is on screen. */
export async function sendLogin(page: Page, username = 'giulia') {
  await button(page, /^Rivenditore/).click()
  await page.getByRole('button', { name: 'Ormavero' }).click()
  await page.getByRole('textbox', { name: 'Username' }).fill(username)
  const password = page.getByLabel('Password', { exact: true })
  await password.fill('Prova123')
  await password.press('Enter')
  // He is not registered for the other games, and the numbers games are all that matters here.
  const offersToRegister = username === 'marco' ? 2 : 0
  for (let offer = 0; offer < offersToRegister; offer += 1) {
    await button(message(page), 'Chiudi').click()
  }
}

export const newOutcomesBadge = (page: Page) => page.getByRole('img', { name: 'nuovi esiti' })

/** From a screen with the tab bar. It ends on the profile. */
export async function logIn(page: Page, username = 'giulia') {
  await openTab(page, 'Conto Gioco')
  await sendLogin(page, username)
  await expect(button(page, 'Logout')).toBeVisible()
}

export async function logOut(page: Page) {
  await openTab(page, 'Conto Gioco')
  await button(page, 'Logout').click()
  await button(message(page), 'ESCI').click()
  await expect(button(page, 'Accedi')).toBeVisible()
}

/** Opens the app and logs in, ready for quick purchases. Answers the watch over the account. */
export async function startAsPlayer(page: Page, operator: Operator, username = 'giulia') {
  await skipProcessing(page, operator)
  await openApp(page)
  await logIn(page, username)
  return watchAccount(operator, username)
}

import type { ConsoleMessage, Page } from '@playwright/test'
import type { Operator } from '../../operator/Operator'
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

/**
 * Watches all that the app writes, opens, keeps and hands to the phone, analytics and traces included.
 * At the end the returned function answers the secrets (those given here, and every token that the
 * operator has issued meanwhile) and whatever held one of them.
 */
export function watchSecrets(page: Page, ...typed: string[]) {
  const secrets = [...typed]
  const traces: string[] = []
  const reading: Promise<unknown>[] = []
  page.on('request', (request) => traces.push(`address: ${request.url()}`))
  page.on('framenavigated', (frame) => traces.push(`page: ${frame.url()}`))
  page.on('console', (line) =>
    reading.push(wholeText(line).then((text) => traces.push(`console: ${text}`))),
  )
  page.on('response', (response) => {
    if (!/\/(accesso|token|login\/\w+)$/.test(new URL(response.url()).pathname)) return
    const found = response.text().then((text) => text.matchAll(/\btoken(?:":"|>)([^"<]+)/g))
    reading.push(
      found.then((tokens) => secrets.push(...[...tokens].map(([, token = '']) => token))),
    )
  })

  return async () => {
    traces.push(...(await keptTexts(page)))
    await Promise.all(reading)
    const leaks = traces.filter((text) => secrets.some((secret) => text.includes(secret)))
    return { secrets, traces, leaks }
  }
}

/** The line's own text shortens the objects in it. */
async function wholeText(line: ConsoleMessage): Promise<string> {
  const parts = line.args().map((part) => part.jsonValue().catch(() => '')) // its page has gone
  return line.text() + JSON.stringify(await Promise.all(parts))
}

/** What is stored, and what the phone was asked for; a retailer's page may open there with a token. */
const keptTexts = (page: Page) =>
  page.evaluate(() => {
    const phonesOwn = 'brivanaDevice.credentials'
    const stored = { ...localStorage, ...sessionStorage, [phonesOwn]: '' }
    const calls = window.brivana!.standIns.calls.filter(
      ({ operation }) => operation !== 'SystemBrowser.open',
    )
    return [...Object.entries(stored).map(String), ...calls.map((call) => JSON.stringify(call))]
  })

/*
 * Checks that the app stays usable when the server refuses to validate a session: at the start, at
 * a logout and after a login. A test plants a 500 with `operator.fail`, lets the app run into it
 * and closes the message with `readFailure`. Then `expectDraws` looks for the draws on the home,
 * or `expectGuest` for a guest's data in storage, in a partner's page and in a request header.
 */
import type { Page } from '@playwright/test'
import { sendLogin } from './steps/account'
import { expect, openApp, skipTutorial, test } from './steps/app'
import { button, message } from './steps/game'

const VALIDATION = '/serviziFE/jsonrest/login.json'
const FAILURE = { kind: 'status', status: 500 } as const
const CARDS = ['estrazione10emarbo', 'estrazioneDR', 'estrazioneMarbo']

test.beforeEach(async ({ page, operator, expectedConsole }) => {
  // The `page` fixture fails a test for console errors it does not expect, and the browser writes
  // one for a 500.
  expectedConsole.push(/status of 500/)
  await skipTutorial(page)
  operator.clock.set('2025-12-04T12:57:20')
  operator.changeDocument('static/configurations.json', {
    configurations: { pollingTimeStampServer: { value: 1 } },
  })
})

async function readFailure(page: Page) {
  await expect(message(page)).toContainText('Servizio non disponibile.')
  await button(page, 'OK').click()
}

async function expectDraws(page: Page) {
  for (const name of CARDS) {
    // The first server time after the start comes ten seconds later.
    await expect(page.locator(`[data-name="${name}"]`)).toContainText(/del \d\d\/12/, {
      timeout: 20_000,
    })
  }
  await expect(message(page)).toBeHidden()
}

async function expectGuest(page: Page) {
  const stored = await page.evaluate(() => sessionStorage.getItem('ZEVO_SHAREZEVOREFERER'))
  // Soft, so that a wrong value here still lets the later checks run and report.
  expect.soft(stored).toMatch(/\?idRivenditore=\d+$/)

  await page.goto('/#/generic/giocoPartner?type=frame')
  const startData = page.frameLocator('iframe').getByText('WRAPPERtoAPP:init')
  await expect.soft(startData).toContainText(/"user":\{"idRivenditore":"\d+"\}.*"user":null/)

  // Waiting begins before the navigation, else a request sent at once would be missed.
  const asked = page.waitForRequest(/jsonrest/, { timeout: 20_000 })
  await page.goto('/#/home')
  expect((await asked).headers().zevoreferer).toMatch(/\?idRivenditore=\d+$/)
}

test('shows the draws although the first validations fail, and says so once', async ({
  page,
  operator,
}) => {
  operator.fail(VALIDATION, FAILURE, 2)
  await openApp(page)
  await readFailure(page)
  await expectDraws(page)
  // Two refused validations and the third that succeeds. A larger number would mean that the app
  // goes on asking after a success.
  expect(operator.requests.list('login.json')).toHaveLength(3)
})

test('goes on as a guest after a failed logout', async ({ page, operator }) => {
  await openApp(page, '/#/profile')
  await sendLogin(page)
  operator.fail('/rivenditori/ormavero/logout', FAILURE)
  await button(page, 'Logout').click()
  await button(page, 'ESCI').click()
  await readFailure(page)
  await expectGuest(page)
})

test('goes on as a guest after a login whose validation fails', async ({ page, operator }) => {
  await openApp(page, '/#/profile')
  // The start sends a validation of its own. Were the fault planted before that one has arrived,
  // it would be used up there and the login would succeed.
  await expect.poll(() => operator.requests.list('login.json')).toHaveLength(1)
  operator.fail(VALIDATION, FAILURE)
  await sendLogin(page)
  await readFailure(page)
  await expect(button(page, 'Accedi')).toBeVisible()
  await expectGuest(page)
  await expectDraws(page)
})

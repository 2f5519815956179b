/*
 * Drives the player's account through a browser: logins, refusals, reminders, movements, ended
 * sessions, logout, accessibility, layout and what becomes of the password. The usual path is to
 * open the app, choose a retailer, send the login form and then read the message box or the
 * profile. The username also picks the scenario, so "code-3" brings wrong credentials and "otp" a
 * one-time code. Faults and ended sessions are set through the operator fixture just before the
 * step that is to meet them. Console errors that a test provokes have their patterns pushed to
 * expectedConsole beforehand.
 */
import type { Locator, Page } from '@playwright/test'
import { watchSecrets } from './steps/account'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { leaveGame, message, openGame } from './steps/game'

/**
 * The exact match matters, because Playwright otherwise accepts any button whose name contains
 * "accedi" in any case, and a click on several matches fails.
 */
const loginButton = (page: Page) => page.getByRole('button', { name: 'Accedi', exact: true })

// Runs before the app is opened. Each test opens the app itself, since some need a route, a
// viewport or a changed configuration in place first.
test.beforeEach(({ page }) => skipTutorial(page))

/** From wherever the app stands. */
async function chooseRetailer(page: Page, retailer: string) {
  // Looking inside the navigation keeps the same words elsewhere on the screen from matching.
  await page.getByRole('navigation').getByText('Conto Gioco').click()
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
  await page.getByRole('button', { name: retailer }).click()
}

/**
 * Only sends the form, which must already be on screen with a retailer chosen. It doesn't wait for
 * the outcome, because that may be a message, a request for a code or the profile; the caller has
 * to expect the right one.
 */
async function logIn(page: Page, username: string, password = 'Prova123') {
  await page.getByRole('textbox', { name: 'Username' }).fill(username)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await loginButton(page).click()
}

/**
 * Needs the profile on screen and confirms the question that the logout asks. The last wait keeps
 * the next step from starting while the old player is still shown.
 */
async function logOut(page: Page) {
  await page.getByRole('button', { name: 'Logout' }).click()
  await message(page).getByRole('button', { name: 'ESCI' }).click()
  await expect(loginButton(page)).toBeVisible()
}

/**
 * Each row holds a username, a text that the message must contain and the button that closes it. A
 * refused login leaves the player at the form, an accepted one leads to the profile once the
 * message is closed. The same username can differ by retailer: "code-2" is accepted at Ormavero
 * and refused at Trecorti. With "as const" a row is a fixed triple, so the loops below can take it
 * apart with known types.
 */
const LOGINS = {
  // a login for each platform
  Ormavero: {
    refused: [
      ['code-1', 'Servizio non disponibile.', 'OK'],
      ['code-3', 'Le credenziali inserite non sono corrette.', 'OK'],
      ['code-3.scf', 'Le credenziali inserite non sono corrette.', 'OK'],
      ['code3', 'Cambio password obbligatorio', 'CHIUDI'],
      ['code-5', 'Cardessa sta apportando alcune modifiche', 'OK'],
      ['code-6', 'Cardessa sta apportato alcune modifiche', 'Chiudi'],
      ['code500', 'Accesso non eseguito.', 'OK'],
      ['scaduto', 'Utente non autorizzato.', 'OK'],
      ['reminder.scadenzaDocumento.blocking', 'Documento in scadenza', 'Chiudi'],
    ],
    accepted: [
      ['code-2', 'Concessionario Torvessa S.r.l.', 'Conferma'],
      ['code2', 'Cambio password necessario', 'NON ADESSO'],
      ['reminder.cambioPassword', 'Scadenza password', 'Aggiorna dopo'],
    ],
  },
  // one login with a captcha
  Trecorti: {
    refused: [
      ['code-1', 'Parametri errati.', 'OK'],
      ['code-2', 'Concessionario.', 'Chiudi'],
      ['code-3', 'Le credenziali inserite non sono corrette.', 'OK'],
      ['code3', 'Cambio password obbligatorio', 'CHIUDI'],
      ['code-5', 'Accesso non eseguito (gra)', 'OK'],
      ['code-7', 'Login non autorizzata!', 'OK'],
      ['code-8', 'Il codice OTP inserito non è valido.', 'OK'],
      ['code500', 'Accesso non eseguito (gra)', 'OK'],
      ['otp', 'Inserisci il codice OTP', 'Chiudi'],
    ],
    accepted: [
      ['nuovo', 'Torvessa S.r.l. e Dalmenza S.r.l.', 'Conferma'],
      ['code2', 'Cambio password necessario', 'NON ADESSO'],
    ],
  },
} as const

// Makes one test per retailer: twelve logins for Ormavero, nine refused and three accepted, and
// eleven for Trecorti.
for (const [retailer, { refused, accepted }] of Object.entries(LOGINS)) {
  test(`says what came of a login at ${retailer}, and the player can go on`, async ({
    page,
    expectedConsole,
  }) => {
    test.slow() // a dozen logins, one after the other
    // The username "code500" is among the rows of both retailers, and the browser logs an error
    // for a failed request.
    expectedConsole.push(/status of 500/)
    await openApp(page)
    await chooseRetailer(page, retailer)
    for (const [username, text, button] of refused) {
      await logIn(page, username)
      // The second argument names the username in a failure report; without it, nobody could tell
      // which row of the loop went wrong.
      await expect(message(page), username).toContainText(text)
      await message(page).getByRole('button', { name: button }).click()
      // The old message must be gone before the next login. "code-3" and "code-3.scf" at Ormavero
      // expect the same text, so a message left standing would let the second row pass without an
      // answer of its own.
      await expect(message(page)).toBeHidden()
    }
    for (const [username, text, button] of accepted) {
      await logIn(page, username)
      await expect(message(page), username).toContainText(text)
      await message(page).getByRole('button', { name: button }).click()
      await expect(page.getByRole('heading', { name: username })).toBeVisible()
      await logOut(page)
      // A logout is followed by choosing the retailer anew. The refused rows do without this, as
      // they never leave the form.
      await chooseRetailer(page, retailer)
    }
  })
}

test('movements that do not come are not told as none, and lead on', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  // A locator is looked up at each use, so this one serves for the failed request and again for
  // the ended session further down.
  const failure = page.getByText('il Servizio dei movimenti non è disponibile')
  await openApp(page)
  await chooseRetailer(page, 'Ormavero')
  await logIn(page, 'giulia')
  await expect(page.getByText('Vincita 10eMarbo')).toBeVisible()
  // Set only after the profile has shown its movements, so that the full list is what fails. The
  // fault is used up by that one request, which is why "Riprova" succeeds.
  operator.fail('/rivenditori/ormavero/movimenti/elenco', { kind: 'status', status: 500 })
  await page.getByRole('button', { name: 'Vedi tutti' }).click()
  await expect(failure).toBeVisible()
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Riprova' }).click()
  await expect(page.getByRole('button', { name: /Prelievo.*-50,00/ })).toBeVisible()
  // After the retry, keyboard and screen reader users should find themselves at the heading of the
  // list.
  await expect(page.getByRole('heading', { name: 'Movimenti', exact: true })).toBeFocused()

  await page.getByRole('button', { name: /Prelievo.*-50,00/ }).click()
  // The sessions end at the operator while the app still shows the player as logged in, so the
  // cancellation is the first to find out.
  operator.accounts.endSessions()
  await page.getByRole('button', { name: 'ANNULLA PRELIEVO' }).click()
  await expect(message(page)).toContainText('Se la sessione è scaduta, accedi di nuovo')
  await message(page).getByRole('button', { name: 'Chiudi' }).click()
  await page.getByRole('button', { name: 'Indietro' }).click()
  // Going back to the list meets the ended session too. The failure is shown again, and this time
  // the way on is a new login.
  await expect(failure).toBeVisible()
  await page.getByRole('button', { name: 'Accedi' }).click()
  await expect(page.getByRole('textbox', { name: 'Username' })).toBeVisible()
})

test('a retailer without a captcha takes the one-time code, and tells when the session has ended', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await chooseRetailer(page, 'Lidorosa')
  // At Trecorti the same username counts as refused, because that test closes the question. Here
  // the code is filled in and the login goes through.
  await logIn(page, 'otp')
  await message(page).getByLabel('codice otp').fill('123456')
  await message(page).getByRole('button', { name: 'Invia' }).click()
  await expect(page.getByRole('heading', { name: 'otp' })).toBeVisible()

  operator.accounts.endSessions()
  // Both actions must tell of the ended session. The first message is closed with "Chiudi", which
  // leaves the profile in place for the second action; the second is answered with "Accedi" and so
  // ends at the login form.
  for (const name of ['Aggiorna i saldi', 'Ricarica']) {
    await page.getByRole('button', { name }).click()
    await expect(message(page)).toContainText('Se la sessione è scaduta, accedi di nuovo')
    await message(page)
      .getByRole('button', { name: name === 'Ricarica' ? 'Accedi' : 'Chiudi' })
      .click()
  }
  await expect(page.getByRole('textbox', { name: 'Username' })).toBeVisible()
})

test('a refused session is over on all screens, and the next retailer hears nothing of it', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await chooseRetailer(page, 'Ormavero')
  await logIn(page, 'giulia')
  // The balance has to be on screen before the session ends, or its absence later would prove
  // nothing.
  await expect(page.getByText('125,50 €')).toBeVisible()
  operator.accounts.endSessions()
  await openGame(page)
  // The game is where the app learns that the session is refused. The player then goes to another
  // retailer from there, without passing through the profile.
  await page.getByRole('button', { name: /^Saldo/ }).click()
  await message(page).getByRole('button', { name: 'Accedi' }).click()
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
  await page.getByRole('button', { name: 'Vallefina' }).click()
  await page.getByRole('button', { name: 'Close modal' }).click()
  // The amount is searched without the euro sign, so that it is also found where it is written
  // differently.
  await expect(page.getByText('125,50')).toHaveCount(0)
  await leaveGame(page)

  await page.getByRole('navigation').getByText('Conto Gioco').click()
  await expect(page.getByRole('textbox', { name: 'Username' })).toBeVisible()
  await expect(page.getByRole('button', { name: /Vallefina/ })).toBeVisible()
  // Choosing Vallefina must not send it anything, least of all the session of Ormavero. Comparing
  // with an empty list makes a failure show the requests that were sent.
  expect(operator.requests.list('/rivenditori/vallefina/')).toEqual([])
})

test('every screen and sheet of the account is accessible', async ({ page }) => {
  test.slow() // each check takes a second or two
  const button = (name: string | RegExp) => page.getByRole('button', { name })
  const sheet = page.getByRole('dialog')
  // Waits for something that belongs to the new screen before checking it. Otherwise the check
  // could run on the screen before, or on one that is still loading.
  async function check(landmark: Locator) {
    await expect(landmark).toBeVisible()
    await expectAccessible(page)
  }

  await skipConsent(page)
  await openApp(page, '/?device=android')
  await page.getByRole('navigation').getByText('Conto Gioco').click()
  await check(loginButton(page))
  await button(/^Rivenditore/).click()
  await check(button('Ormavero'))
  await button('Filtri').click()
  await check(sheet)
  await button('Applica Filtri').click()
  await button('Ormavero').click()

  await logIn(page, 'giulia')
  // In this phone setup the login is followed by an offer, which is declined here. The test of the
  // secrets accepts it with "Attiva".
  await check(button('Non ora'))
  await button('Non ora').click()
  await check(page.getByText('Vincita 10eMarbo'))
  await button('Vedi tutti').click()
  await check(button(/Prelievo.*-50,00/))
  await button('Filtri').click()
  await check(sheet)
  await button('Applica Filtri').click()
  await button(/Prelievo.*-50,00/).click()
  await check(button('ANNULLA PRELIEVO'))
  await sheet.getByRole('button', { name: 'Chiudi' }).click()
  await button('Indietro').click()

  await button('Logout').click()
  await check(message(page))
  // The logout is called off, as the settings can only be reached while the player is still logged
  // in.
  await button('ANNULLA').click()
  await button('Impostazioni').click()
  await check(page.getByRole('switch', { name: 'Comunicazioni' }))
})

test('titles keep clear of the edges, on a tablet and on a small phone', async ({ page }) => {
  // Playwright gives null for an element that isn't visible, and reading its position would then
  // throw. The coordinates count from the top left of the viewport, with y growing downwards.
  const boxOf = async (element: Locator) => (await element.boundingBox())!

  await page.setViewportSize({ width: 768, height: 1024 })
  await openApp(page)
  await chooseRetailer(page, 'Ormavero')
  const title = await boxOf(page.getByRole('heading', { name: 'Accedi al tuo conto gioco' }))
  const street = await boxOf(page.locator('.porch__street'))
  // The lower edge of the title must lie above the upper edge of the street: a title at 100 with a
  // height of 40 needs a street that starts below 140.
  expect(title.y + title.height).toBeLessThan(street.y)

  await page.setViewportSize({ width: 320, height: 568 })
  await logIn(page, 'giulia')
  await page.getByRole('button', { name: 'Vedi tutti' }).click()
  const heading = await boxOf(page.getByRole('heading', { name: 'Ultimi movimenti' }))
  const card = await boxOf(page.locator('.transactions'))
  // Measures from the top of the card to the top of the heading. With the card at 60, a heading at
  // 72 passes and one at 70 fails.
  expect(heading.y - card.y).toBeGreaterThanOrEqual(12)
})

test('uses the configured captcha page when the app starts at the login', async ({
  page,
  operator,
}) => {
  operator.changeDocument('static/configurations.json', {
    configurations: { graRemoteIframeUrlConfig: { src: '{hostService}/gra/no-token.html' } },
  })
  // Holds the configuration back until the links in the main area exist, so the app has to put up
  // its screen without it. The route must be set before the app opens, or the request would slip
  // through. A captcha address read too early would then miss the configured page.
  await page.route(/configurations\.json/, async (route) => {
    await page.locator('main .links').waitFor({ state: 'attached' })
    await route.continue()
  })
  await skipConsent(page) // only a phone has the captcha's hidden window
  await openApp(page, '/#/profile')
  await chooseRetailer(page, 'Trecorti')
  // Starts listening before the login and is awaited after it. Awaited here, it would block the
  // login that causes the request.
  const captchaPage = page.waitForRequest(/\/gra\//)
  await logIn(page, 'giulia')
  expect((await captchaPage).url()).toContain('/gra/no-token.html')
})

test('needs no more files of the app once the form stands', async ({ page, expectedConsole }) => {
  expectedConsole.push(/Failed to load resource/) // what the app fetches for later
  await openApp(page)
  await chooseRetailer(page, 'Ormavero')
  // From here on each further script of the app fails to load. The login and its message can only
  // work with code that is already there, so anything loaded late for them makes the test fail.
  await page.route('**/assets/*.js', (route) => route.abort())
  await logIn(page, 'code-3')
  await expect(message(page)).toContainText('Le credenziali inserite non sono corrette.')
})

test('waits for a page of the retailer, and goes on when the player closes it', async ({
  page,
}) => {
  await openApp(page)
  await chooseRetailer(page, 'Ormavero')
  await logIn(page, 'reminder.validazioneContatti.page')
  // The retailer's page stands in a frame of the app, so its button has to be searched within that
  // frame.
  await page.frameLocator('#ModalIframe iframe').getByRole('button', { name: 'Chiudi' }).click()
  await expect(page.getByRole('heading', { name: /^reminder/ })).toBeVisible()
  // The address is read once, without retries, so this must follow the heading, which shows that
  // the app has gone on.
  expect(page.url()).not.toContain('stopBackAndroid')
})

test('keeps the secrets of a whole session to itself', async ({ page, context }) => {
  const password = 'Segreta-77!'
  const code = '123456'
  // The watch begins before the app opens, so that it covers the session from its start. The
  // function it answers is called after the logout to collect the results.
  const readSecrets = watchSecrets(page, password, code)
  await skipConsent(page)
  await openApp(page)
  await chooseRetailer(page, 'Brivana Play')
  await page.getByLabel('Ricorda username').check()
  await logIn(page, 'otp', password)
  await message(page).getByLabel('codice otp').fill(code)
  await message(page).getByRole('button', { name: 'Invia' }).click()
  await page.getByRole('button', { name: 'Attiva' }).click()

  // Listening starts before the click, because the new page could otherwise open before anyone
  // waits for it.
  const opened = context.waitForEvent('page')
  await page.getByRole('button', { name: 'Messaggi' }).click()
  const retailerPage = await opened
  await expect(retailerPage.getByRole('heading')).toBeVisible()
  await retailerPage.close()
  await page.getByRole('button', { name: 'Vedi tutti' }).click()
  await page.getByRole('button', { name: /Prelievo.*-50,00/ }).click()
  await page.getByRole('button', { name: 'ANNULLA PRELIEVO' }).click()
  // A cancelled withdrawal must not be cancelled twice, so the button is disabled, and the focus
  // goes to the new state.
  await expect(page.getByRole('button', { name: 'ANNULLA PRELIEVO' })).toBeDisabled()
  await expect(page.getByText('Annullato', { exact: true })).toBeFocused()
  await page.getByRole('dialog').getByRole('button', { name: 'Chiudi' }).click()
  await page.getByRole('button', { name: 'Indietro' }).click()
  await logOut(page)

  const { secrets, traces, leaks } = await readSecrets()
  // Only the password and the code were handed over, so at least five secrets means that the watch
  // has picked up others along the way. This and the expected trace show that it was working;
  // without them an empty list of leaks could come from a watch that saw nothing.
  expect(secrets.length).toBeGreaterThan(4)
  expect(traces).toContainEqual(expect.stringMatching(/^{"operation".*biometric-auth:activity/))
  expect(leaks).toEqual([])
})

test('shows the next player nothing of the one before, even after a failed logout', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  await openApp(page)
  await chooseRetailer(page, 'Ormavero')
  await logIn(page, 'giulia')
  await expect(page.getByText('125,50 €')).toBeVisible()
  // The operator's side of the logout fails, yet the app must still return to the login form,
  // which logOut waits for. The failure is told in a message that is closed afterwards.
  operator.fail('/rivenditori/ormavero/logout', { kind: 'status', status: 500 })
  await logOut(page)
  await message(page).getByRole('button', { name: 'OK' }).click()

  // The numbers games refuse this player, so that the old session would fill the gap.
  await chooseRetailer(page, 'Ormavero')
  await logIn(page, 'code-1.zevo')
  await expect(page.getByRole('heading', { name: 'code-1.zevo' })).toBeVisible()
  await expect(page.getByRole('button', { name: 'Giochi Marbo: non disponibile' })).toBeVisible()
  // Matches any one of the three strings in any case. The search is made anew on the profile and
  // on the home.
  const giulia = page.getByText(/giulia|555001|125,50/i)
  // Comes after the new player's own heading and game state are visible, since a page that is
  // still empty would pass as well.
  await expect(giulia).toHaveCount(0)
  await page.getByRole('navigation').getByText('Home').click()
  await expect(giulia).toHaveCount(0)
})

import type { Frame, Page } from '@playwright/test'
import { logIn, sendLogin } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { leaveDetail, openOnlinePlays, playDetail, playRow } from './steps/archive'
import { button, expectStep, goBack, openTab } from './steps/game'
import { addFrame, askApp } from './steps/partnerPage'

const frame = (page: Page) => page.locator('iframe[name="iframe1"]')
const playAgain = (page: Page) => button(page, 'GIOCA DI NUOVO')

test.beforeEach(async ({ page, operator }) => {
  // Replaces the quiet moment that the `operator` fixture has set; a test may set the clock once
  // more, as long as it does so before the app opens.
  operator.clock.set('2025-12-02T10:01')
  await skipTutorial(page)
})

test('a play tells its outcome, from the archive and from the movements, and can be played again', async ({
  page,
  operator,
}) => {
  await openApp(page, '/#/store/myArchive/online')
  await page.locator('.sign-in').getByRole('button').click()
  await sendLogin(page)
  // A locator is looked up anew at each use, so `won` still finds the row after the detail has
  // been opened and left.
  const won = playRow(page, /^Dorabella/)
  await expect(won).toContainText('VISUALIZZA ESITO')
  operator.accounts.find('giulia', 'Prova123')!.credit('ZEVO', 1_000) // a win, paid since the login
  await won.click()
  await expect(playDetail(page)).toContainText('Hai vinto 1.250,00 €')
  await expect(page).not.toHaveURL(/token/i)
  await expectAccessible(page)
  await leaveDetail(page)
  // Having opened the detail is what takes the label off the row: it was there before the click
  // and must be gone on return.
  await expect(won).not.toContainText('VISUALIZZA ESITO')

  await playRow(page, /^Marbo Più/).click()
  await expect(playDetail(page)).toContainText('In attesa dell’estrazione')
  await playAgain(page).click()
  await expectStep(page, 'numbers')
  await expect(page.locator('.balance')).toHaveText(/135,50 €/)
  // Playing again has left the detail for the game's steps, so one step back has to bring the same
  // detail, not the archive.
  await goBack(page)
  await expect(playAgain(page)).toBeInViewport()

  await openTab(page, 'Conto Gioco')
  await button(page, 'Vedi tutti').click()
  await button(page, /^Giocata Marbo/).click()
  await button(page, 'Vai alla giocata').click()
  await expect(playDetail(page)).toContainText('MRB-0911-2046')
  await leaveDetail(page)
  await expect(button(page, /^Giocata Marbo/)).toBeVisible()
})

test('a lottery ticket shows its receipt', async ({ page, operator }) => {
  operator.clock.set('2025-11-12T10:01')
  await openApp(page)
  await logIn(page)
  await openTab(page, 'Giocate')
  await button(page, /Biglietti online Nivarra/).click()
  await playRow(page, /^C 090342/).click()
  await expect(playDetail(page).getByRole('heading')).toHaveText('Biglietto C 090342')
  await expectAccessible(page)
  await leaveDetail(page)
  await expect(playRow(page, /^C 090342/)).toBeVisible()
})

/** What a page hears that asks for the player's session, as the play's own does. */
const askForSession = (page: Page, asking: Frame) =>
  askApp(page, asking, { channelMessage: 'VETRINA_ZEVO', type: 'ZEVO_GET_USER_DATA' })

test('no page but the play’s own learns who plays', async ({ page, operator }) => {
  await openApp(page)
  await logIn(page)
  await openOnlinePlays(page)
  await playRow(page, /^Dorabella/).click()
  await expect(playAgain(page)).toBeVisible()
  // `askApp` needs a Frame, which the locator does not give. The Frame stands for the iframe and
  // not for its document, so `own` remains usable after the `goto` below.
  const own = (await (await frame(page).elementHandle())!.contentFrame())!
  // An array in `toMatchObject` has to agree in length, so exactly one answer is expected; the
  // answer itself may hold further fields.
  expect(await askForSession(page, own)).toMatchObject([{ user: { idContoGioco: '555001' } }])

  // Beside it a page of the same origin, then in its frame one of another.
  const strange = `${operator.origin}/app/info/pages/generiche/privacy.html`
  expect(await askForSession(page, await addFrame(page, strange))).toEqual([])
  // The reverse case: the iframe is the play's own, but its document now comes from another
  // origin. Together the two cases show that neither the right origin nor the right frame is
  // enough alone.
  await own.goto(`${operator.partnerOrigin}/cardessa`)
  expect(await askForSession(page, own)).toEqual([])
})

test('a page that never loads leaves the way out; a reload or a logout leads to the login', async ({
  page,
  operator,
}) => {
  const signIn = page.getByRole('heading', { name: 'Accedi al conto gioco' })
  await openApp(page)
  await logIn(page)
  await openOnlinePlays(page)
  const pagePath = '/vetrinaDorabella/dettaglio/dettaglioGiocataV2.do'
  operator.fail(pagePath, { kind: 'late', delayMs: 60_000 })
  await playRow(page, /^Dorabella/).click()
  await expect(page.getByRole('status', { name: 'Caricamento in corso' })).toBeVisible()
  await expect.poll(() => operator.requests.list(pagePath).length).toBe(1) // else the next one is late
  await expect(playAgain(page)).toHaveCount(0)
  await leaveDetail(page)

  await playRow(page, /^Dorabella/).click()
  await expect(playAgain(page)).toBeVisible()
  // Logs out through the app's service while the detail is still open, so that the login and the
  // vanished iframe are the work of the logout and of no step back.
  await page.evaluate(() => window.brivana!.services.AuthService!.logout())
  await expect(signIn).toBeVisible()
  await expect(frame(page)).toHaveCount(0)

  await page.locator('.sign-in').getByRole('button').click()
  await sendLogin(page)
  await playRow(page, /^Dorabella/).click()
  await expect(playAgain(page)).toBeVisible()
  await page.reload()
  await expect(signIn).toBeVisible()
})

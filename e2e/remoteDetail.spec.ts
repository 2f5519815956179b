import type { Frame, Page } from '@playwright/test'
import { logIn, sendLogin } from './account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './app'
import { button, expectStep, goBack, openTab } from './game'

const frame = (page: Page) => page.locator('iframe[name="iframe1"]')
/** What the page in the frame shows. */
const detail = (page: Page) => page.frameLocator('iframe[name="iframe1"]').locator('#detail')
const playAgain = (page: Page) => button(page, 'GIOCA DI NUOVO')
const row = (page: Page, text: RegExp) => page.locator('.plays').getByRole('button', { name: text })
const back = (page: Page) => button(page.locator('.remote-detail'), 'Indietro').click()

async function openPlays(page: Page) {
  await openTab(page, 'Giocate')
  await button(page, /Giocate Online/).click()
}

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set('2025-12-02T10:01')
  await skipTutorial(page)
})

test('a play tells its outcome, from the archive and from the movements, and can be played again', async ({
  page,
}) => {
  await openApp(page, '/#/store/myArchive/online')
  await page.locator('.sign-in').getByRole('button').click()
  await sendLogin(page)
  const won = row(page, /^Dorabella/)
  await expect(won).toContainText('VISUALIZZA ESITO')
  await won.click()
  await expect(detail(page)).toContainText('Hai vinto 1.250,00 €')
  await expect(page).not.toHaveURL(/token/i)
  await expectAccessible(page)
  await back(page)
  await expect(won).not.toContainText('VISUALIZZA ESITO')

  await row(page, /^Marbo Più/).click()
  await expect(detail(page)).toContainText('In attesa dell’estrazione')
  await playAgain(page).click()
  await expectStep(page, 'numbers')
  await goBack(page)
  await expect(playAgain(page)).toBeInViewport()

  await openTab(page, 'Conto Gioco')
  await button(page, 'Vedi tutti').click()
  await button(page, /^Giocata Marbo/).click()
  await button(page, 'Vai alla giocata').click()
  await expect(detail(page)).toContainText('MRB-0911-2046')
  await back(page)
  await expect(button(page, /^Giocata Marbo/)).toBeVisible()
})

test('a lottery ticket shows its receipt', async ({ page, operator }) => {
  operator.clock.set('2025-11-12T10:01')
  await openApp(page)
  await logIn(page)
  await openTab(page, 'Giocate')
  await button(page, /Biglietti online Nivarra/).click()
  await row(page, /^C 090342/).click()
  await expect(detail(page).getByRole('heading')).toHaveText('Biglietto C 090342')
  await expectAccessible(page)
  await back(page)
  await expect(row(page, /^C 090342/)).toBeVisible()
})

/** What a page hears that asks for the player's session, as the one of the showcase does. */
async function askForSession(page: Page, asking: Frame) {
  await asking.evaluate(() => {
    const heard: unknown[] = []
    Object.assign(window, { heard })
    addEventListener('message', ({ data }) => heard.push(data))
  })
  const isHandled = page.evaluate(
    () => new Promise((resolve) => addEventListener('message', () => setTimeout(resolve))),
  )
  await asking.evaluate(() =>
    parent.postMessage({ channelMessage: 'VETRINA_ZEVO', type: 'ZEVO_GET_USER_DATA' }, '*'),
  )
  await isHandled
  return asking.evaluate(() => (window as unknown as { heard: unknown[] }).heard)
}

test('no page but the play’s own learns who plays', async ({ page, operator }) => {
  await openApp(page)
  await logIn(page)
  await openPlays(page)
  await row(page, /^Dorabella/).click()
  await expect(playAgain(page)).toBeVisible()
  const own = (await (await frame(page).elementHandle())!.contentFrame())!
  expect(await askForSession(page, own)).toMatchObject([{ user: { idContoGioco: '555001' } }])

  // Beside it a page of the same origin, then in its frame one of another.
  const strange = `${operator.origin}/app/info/pages/generiche/privacy.html`
  await page.evaluate(
    (src) => document.body.append(Object.assign(document.createElement('iframe'), { src })),
    strange,
  )
  await expect.poll(() => page.frame({ url: strange })).toBeTruthy()
  expect(await askForSession(page, page.frame({ url: strange })!)).toEqual([])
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
  await openPlays(page)
  const pagePath = '/vetrinaDorabella/dettaglio/dettaglioGiocataV2.do'
  operator.fail(pagePath, { kind: 'late', delayMs: 60_000 })
  await row(page, /^Dorabella/).click()
  await expect(page.getByRole('status', { name: 'Caricamento in corso' })).toBeVisible()
  await expect.poll(() => operator.requests.list(pagePath).length).toBe(1) // else the next one is late
  await expect(playAgain(page)).toHaveCount(0)
  await back(page)

  await row(page, /^Dorabella/).click()
  await expect(playAgain(page)).toBeVisible()
  await page.evaluate(() => window.brivana!.services.AuthService!.logout())
  await expect(signIn).toBeVisible()
  await expect(frame(page)).toHaveCount(0)

  await page.locator('.sign-in').getByRole('button').click()
  await sendLogin(page)
  await row(page, /^Dorabella/).click()
  await expect(playAgain(page)).toBeVisible()
  await page.reload()
  await expect(signIn).toBeVisible()
})

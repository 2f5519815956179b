import type { Page } from '@playwright/test'
import { retailerListXml } from '../operator/resources/retailers'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { message } from './steps/game'

const CONFIGURATION = 'static/configurations.json'
const BONUS_PAGE = '/#/newsinfo/pages/generiche/rivenditori'
/** Leaves its mark on the app's page, from a frame too. */
const ATTACK = 'top.name=`broken`'

/**
 * The name is read in the top page, whichever frame a script may have run in. It is empty unless
 * something has set it.
 */
const expectUnharmed = async (page: Page) => expect(await page.evaluate(() => window.name)).toBe('')
/**
 * Gives the first argument of the recorded calls that end in Browser.open, in the order they were
 * made. A target that was refused leaves no entry, so comparing the whole list also shows what was
 * not opened.
 */
const openedOutside = (page: Page) =>
  page.evaluate(() =>
    window
      .brivana!.standIns.calls.filter(({ operation }) => operation.endsWith('Browser.open'))
      .map(({ values }) => values[0]),
  )

test.beforeEach(async ({ page }) => {
  await skipTutorial(page)
  await skipConsent(page) // which also makes it a phone
})

async function openRetailers(page: Page) {
  await openApp(page)
  await page.getByRole('navigation').getByText('Conto Gioco').click()
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
}

/**
 * The password is the same for each user; the username decides what follows the login, such as the
 * reminder heading or the plain session of "giulia".
 */
async function logIn(page: Page, username: string) {
  await openRetailers(page)
  await page.getByRole('button', { name: 'Ormavero' }).click()
  await page.getByRole('textbox', { name: 'Username' }).fill(username)
  await page.getByLabel('Password', { exact: true }).fill('Prova123')
  await page.getByRole('button', { name: 'Accedi', exact: true }).click()
}

test.describe('frames', () => {
  test('a page of the retailer that fails after it has reported itself can be closed', async ({
    page,
    expectedConsole,
  }) => {
    expectedConsole.push(/status of 404/)
    await logIn(page, 'reminder.validazioneContatti.page')
    const retailerPage = page.frameLocator('#ModalIframe iframe')
    // The callback runs in the frame's own document, so location is the frame's and the app around
    // it stays where it is. The missing page then gives the 404 that the console is allowed to
    // show.
    await retailerPage
      .getByRole('button', { name: 'Apri il sito' })
      .evaluate(() => location.assign('/manca'))
    await expect(retailerPage.getByText('Nothing answers')).toBeVisible()
    await page.locator('#ModalIframe').getByRole('button', { name: 'Chiudi' }).click()
    await expect(page.getByRole('heading', { name: /^reminder/ })).toBeVisible()
  })

  test('a script in place of the retailer’s page does not run, and the login goes on', async ({
    page,
    operator,
  }) => {
    // Swaps the text inside each no_blocking element and leaves its tags alone: the lookbehind
    // keeps the opening tag and the match ends before the next one. The closing slashes turn
    // anything the app may append to the address, such as a query, into a script comment, so the
    // payload would stay valid.
    const text = operator
      .fillPartnerOrigin(retailerListXml())
      .replace(/(?<=<no_blocking>)[^<]+/g, `javascript:${ATTACK}//`)
    operator.fail('/app/static/rivenditori.xml', { kind: 'text', text }, 10)
    await logIn(page, 'reminder.validazioneContatti.page')
    await expect(page.getByRole('heading', { name: /^reminder/ })).toBeVisible()
    await expectUnharmed(page)
  })

  test('a script in place of a game does not run', async ({ page, operator }) => {
    operator.changeDocument(CONFIGURATION, {
      deepLinksMap: { giocoPartner: { link: `javascript:${ATTACK}` } },
    })
    // The clock must be installed before the app opens, or the app's timers would run on real time
    // and runFor could not reach them.
    await page.clock.install()
    await openApp(page, '/#/generic/giocoPartner?type=frame')
    await expect(page.locator('.generic')).toBeAttached()
    // Passes 20 seconds of timers at once. The wait for the screen above comes first, so that time
    // does not jump before the screen is there to be left.
    await page.clock.runFor(20_000)
    await expect(page).toHaveURL(/#\/home$/)
    await expectUnharmed(page)
  })
})

test('a push message leads to the web, and not into another app', async ({ page, operator }) => {
  await openApp(page)
  const site = `${operator.partnerOrigin}/cardessa`
  // The order is part of the check: the app link goes first, so once the site has been recorded
  // the link had its turn too. A list that holds the site alone therefore shows that the link was
  // dropped.
  for (const target of ['intent://x#Intent;end', site]) {
    await page.evaluate((target) => {
      window.brivana!.standIns.receivePush({ body: target, action: 'OPEN-LINK-EXT', target })
    }, target)
    await page.getByRole('button', { name: target }).click()
  }
  await expect.poll(() => openedOutside(page)).toEqual([site])
})

test.describe('markup', () => {
  // Mixes what has to vanish (handlers, inline style, class, image, drawing, style sheet, frame,
  // script address, target) with what has to stay: the bold word, the link texts, an empty link
  // and one real web link. The quotes differ on purpose of the check, since the result is compared
  // in one normal form.
  const hostile = (site: string) =>
    `<b onclick="${ATTACK}" style="position:fixed" class="veil">Novità</b>` +
    `<img src=x onerror="${ATTACK}"><svg onload="${ATTACK}"></svg><style>*{display:none}</style>` +
    `<iframe src="javascript:${ATTACK}"></iframe> <a href="javascript:${ATTACK}">qui</a> ` +
    `<a href="">o</a> <a target=_top href='${site}'>sul sito</a>`

  async function expectCleaned(page: Page, site: string) {
    const link = page.getByRole('link', { name: 'sul sito' })
    // Compares the whole content of the link's parent, so a leftover attribute or element fails as
    // well as a missing one. The script link keeps its text "qui" but has no href, and the last
    // link has lost its target.
    expect(await link.locator('..').innerHTML()).toBe(
      `<b>Novità</b> <a>qui</a> <a href="">o</a> <a href="${site}">sul sito</a>`,
    )
    const address = page.url()
    // An empty href normally resolves to the document's address without its fragment, which would
    // lose the current route. The unchanged address and the single recorded call show that neither
    // click moved the app.
    await page.getByRole('link', { name: 'o', exact: true }).click()
    await link.click()
    expect(await openedOutside(page)).toEqual([site])
    expect(page.url()).toBe(address)
    await expectUnharmed(page)
  }

  test('of an update’s message keeps its formatting and web links, and no more', async ({
    page,
    operator,
  }) => {
    const site = `${operator.partnerOrigin}/cardessa`
    operator.changeDocument(CONFIGURATION, {
      check_version: { APP_ANDROID: { suggested: 9.9, updateSuggested: hostile(site) } },
    })
    await openApp(page)
    await expectCleaned(page, site)
    await expectAccessible(page)
  })

  test('of a retailer’s move is cleaned', async ({ page, operator }) => {
    const site = `${operator.partnerOrigin}/cardessa`
    operator.changeDocument('info/data/config/profileConfig.json', {
      login: { migrazioneBoxs: [{ resellerID: '1010', visible: true, testo_1: hostile(site) }] },
    })
    await openRetailers(page)
    await page.getByRole('searchbox').fill('Belventura')
    await page.getByRole('button', { name: 'Belventura' }).click()
    await expectCleaned(page, site)
  })

  test('of an info page’s message can be read while the library does not come', async ({
    page,
    expectedConsole,
  }) => {
    expectedConsole.push(/ERR_FAILED/)
    // Makes each request for the library fail, which logs the ERR_FAILED allowed above.
    await page.route(/purify/, (route) => route.abort())
    await openApp(page, BONUS_PAGE)
    const infoPage = page.frameLocator('iframe').getByText('Apri il tuo conto gioco')
    await expect(infoPage).toBeVisible()

    // Starts listening before the message is posted and is awaited after it; a listener set up
    // later could miss the failure.
    const missed = page.waitForEvent('requestfailed', (request) => /purify/.test(request.url()))
    await infoPage.evaluate((_, desc) => {
      const message = { titolo: 'Avviso', desc, info: { titolo: 'Nota:', desc } }
      const request = { message, buttons: true, locked: true }
      parent.postMessage({ type: 'iframeMessageAlert', message: request }, '*')
    }, hostile('https://x.example.test'))
    await missed
    // The same markup is sent twice, as the message and inside its info part, hence two matches.
    // The text of the links survives even without the library.
    await expect(message(page).getByText('Novità qui o sul sito')).toHaveCount(2)
    await expect(message(page).locator('img, iframe, style, [onclick], [onload]')).toHaveCount(0)
    await expectUnharmed(page)
  })
})

test.describe('the address of the app', () => {
  test('cannot hand the session to a plain link', async ({ page, operator }) => {
    operator.changeDocument(CONFIGURATION, {
      deepLinksMap: { urlMessageCardessa: { link: `${operator.partnerOrigin}/gioco/` } },
    })
    await logIn(page, 'giulia')
    await expect(page.getByRole('button', { name: 'Logout' })).toBeVisible()
    const framed = page.frameLocator('iframe')

    await page.goto('/#/generic/urlMessageCardessa?type=frame')
    await expect(framed.getByText('CONFIG-DATA')).toHaveCount(1)
    // Answers come in order: this one stands behind whatever "READY" has brought.
    await framed
      .locator('body')
      .evaluate(() => parent.postMessage({ type: 'FRAME:REQUESTCONFIG' }, '*'))
    // Exactly two entries are allowed, the first answer and the one just asked for. A message
    // carrying the session would stand between them and break the count.
    await expect(framed.locator('.talk li')).toHaveText([/CONFIG-DATA/, /CONFIG-DATA/])

    // The counterpart: a partner game does receive a token, which shows that there was a session
    // to hand over and that the page would have displayed it.
    await page.goto('/#/generic/giocoPartner?type=frame')
    await expect(framed.getByText('WRAPPERtoAPP:init')).toContainText('"token":')
  })

  test('cannot forge a bonus; the true ones are there, also on the way back', async ({ page }) => {
    const infoPage = page.frameLocator('iframe')
    const forged = [{ bonusUrl: 'https://x.example.test', bonus: { descrizione: '1000 €' } }]
    await openApp(page, `${BONUS_PAGE}?promoRetailers=${JSON.stringify(forged)}`)
    // The footer is asked for first, and takes longer.
    await expect(infoPage.getByRole('button', { name: 'questa pagina' })).toBeVisible()
    // A count of zero passes at once on a page that is still filling, which is why the footer's
    // button is awaited first.
    await expect(infoPage.getByRole('listitem')).toHaveCount(0)

    await openRetailers(page)
    await page.getByRole('button', { name: 'I bonus dei rivenditori' }).click()
    const bonus = infoPage.getByRole('button', { name: 'Registrati' }).first()
    await expect(bonus).toBeVisible()
    await expect(infoPage.getByText('I bonus fino al 31/12/2035')).toBeVisible()
    // The true bonuses reach the page by another way than the address, and must still be found
    // after the step back below.
    expect(page.url()).not.toContain('promoRetailers')

    await infoPage.getByRole('button', { name: 'questa pagina' }).click()
    await expect(infoPage.getByText('Gioca con misura')).toBeVisible()
    await page.goBack()
    await expect(bonus).toBeVisible()
  })

  test('cannot lead an info page out of its folder', async ({ page }) => {
    // The listener is set before the app opens, so no early request is missed. In the address %2E
    // is an encoded dot, so the two segments mean two steps up from the folder; the list must stay
    // empty even though the app ends on the home with a message.
    const pages: string[] = []
    page.on('request', (request) => request.url().includes('.html') && pages.push(request.url()))
    await openApp(page, '/#/newsinfo/pages/%2E%2E/%2E%2E/fuori')
    await expect(page).toHaveURL(/#\/home$/)
    // The cards fill after the session's validation, whose cover must not take the message's place.
    await expect(page.locator('[data-name="estrazioneMarbo"]')).toContainText(/del \d\d\//)
    await expect(message(page)).toContainText('Contenuto momentaneamente non disponibile.')
    expect(pages).toEqual([])
  })
})

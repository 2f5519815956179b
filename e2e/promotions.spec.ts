/*
 * Takes a winning receipt to the promotion's overlay, through the captcha and on to the partner's
 * page or a page of the app. A receipt is raised as an event on the app's bus, and the letters are
 * fetched from the operator because the test cannot read the picture. The address is checked after
 * each way out, to tell closing the overlay from leaving the screen beneath it.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { pressBack } from './steps/partnerPage'

test.use({ viewport: { width: 320, height: 568 } })

test.beforeEach(async ({ page }) => {
  await skipTutorial(page)
  await skipConsent(page)
})

/**
 * Goes through the home first, so that the history holds the home under the news. The steps back
 * in both tests count on that.
 */
async function openNews(page: Page) {
  await openApp(page, '/#/home')
  await page.getByRole('navigation').getByText('News&info').click()
  await expect(page).toHaveURL(/#\/newsinfo$/)
}

const overlay = (page: Page) => page.getByRole('dialog', { name: 'Promozione' })
const field = (page: Page) => overlay(page).getByRole('textbox')

/** Raises what the result screen does for a winning Dorabella receipt, and waits for the offer. */
async function winWithReceipt(page: Page, codeNumber: string) {
  await page.evaluate((codeNumber) => {
    const data = { typeScan: 'QRCODE', tipo: 'DORABELLA', codeNumber }
    window.brivana!.BUS.emit('MODULE-SECTION-PROMO', {
      nameModuleSection: 'VERIFICAVINCITE_DETAIL',
      properties: [data.typeScan, data.tipo, 'VINCENTE'],
      data,
    })
  }, codeNumber)
  await expect(overlay(page)).toBeFocused()
  const frame = overlay(page).frameLocator('iframe')
  await expect(frame.getByRole('heading')).toHaveText('La fortuna chiama due volte')
}

/** The letters of the captcha that the service has drawn last. */
async function readLetters(page: Page) {
  // Takes the newest entry, so call it after the picture on display has been drawn; earlier
  // entries belong to pictures that were replaced.
  const answer = await page.request.get('/operator/captchas')
  return ((await answer.json()) as { letters: string }[]).at(-1)!.letters
}

test('a receipt leads to the partner’s page and back to the screen, each time', async ({
  page,
  context,
}) => {
  async function takePart() {
    // Lower case is typed on purpose of the check: the letters must be accepted in either case.
    await field(page).fill((await readLetters(page)).toLowerCase())
    // The wait for the new window starts before the tap, which could otherwise open it unnoticed.
    const opened = context.waitForEvent('page')
    await overlay(page).getByRole('button', { name: 'Partecipa' }).tap()
    const partnerPage = await opened
    await expect(partnerPage.getByRole('heading')).toHaveText('Partecipazione registrata')
    await partnerPage.close()
    await expect(page.locator('#wrappPromo iframe')).toHaveCount(0)
    await expect(page).toHaveURL(/#\/newsinfo$/)
  }

  await openNews(page)
  await winWithReceipt(page, 'first')
  await expectAccessible(page)

  await field(page).fill('sbagliato')
  await field(page).press('Enter')
  await expect(page.getByRole('alertdialog')).toContainText('captcha inserito è errato')
  await page.getByRole('button', { name: 'OK' }).tap()
  await expect(field(page)).toBeFocused()
  await expect(field(page)).toHaveValue('')

  const picture = overlay(page).getByAltText('Captcha')
  const before = await picture.getAttribute('src')
  await overlay(page).getByRole('button', { name: 'Aggiorna il captcha' }).tap()
  // Waiting for another picture also keeps the letters right: takePart reads the latest ones,
  // which now belong to what is shown.
  await expect(picture).not.toHaveAttribute('src', before!)
  await takePart()

  await winWithReceipt(page, 'second')
  await takePart()
  // A single step back reaches the home, so the two rounds have left no entries of their own in
  // the history.
  await page.goBack()
  await expect(page).toHaveURL(/#\/home$/)
})

test('the overlay goes whichever way it is left, and before a page of the app opens', async ({
  page,
  operator,
}) => {
  // With the target "internal" the offer leads to a page inside the app, where the first test had
  // a new window.
  operator.changeDocument('info/data/config/promo.json', {
    VERIFICAVINCITE_DETAIL: {
      delaySeconds: 0,
      target_url_fornitore_promo: 'internal',
      url_fornitore_promo: 'pages/generiche/rivenditori.html',
    },
  })
  await openNews(page)
  // Two of the four ways are steps back, and they may take away the overlay alone: the news must
  // still be the address afterwards.
  for (const leave of [
    () => overlay(page).getByRole('button', { name: 'Chiudi' }).tap(),
    () => page.keyboard.press('Escape'),
    () => pressBack(page),
    () => page.goBack(),
  ]) {
    await winWithReceipt(page, 'receipt')
    await leave()
    await expect(overlay(page)).toHaveCount(0)
    await expect(page).toHaveURL(/#\/newsinfo$/)
  }

  for (const screen of [/#\/newsinfo$/, /#\/home$/]) {
    // The first round is already on the news; the second steps back to the home. The offer is thus
    // accepted from both, and the way back must return to the screen it came from.
    if (!screen.test(page.url())) await page.goBack()
    await winWithReceipt(page, 'receipt')
    await field(page).fill(await readLetters(page))
    await field(page).press('Enter')
    await expect(page).toHaveURL(/\/pages\/generiche\/rivenditori\?codice=/)
    await expect(overlay(page)).toHaveCount(0)
    const infoPage = page.frameLocator('iframe')
    await expect(infoPage.getByText('Apri il tuo conto gioco')).toBeVisible()
    await page.goBack()
    await expect(page).toHaveURL(screen)
  }
})

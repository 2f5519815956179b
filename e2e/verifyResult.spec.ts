/*
 * Looks at the result screen itself: what can be done with a winning receipt, how a promotion is
 * taken part in, and what is said before and after a draw. The clock starts at 10:01, and two
 * tests move it to 10:06 to let a draw pass. Negative checks stand beside the positive ones,
 * because a receipt whose draw is still to come must not read as lost.
 */
import type { Page } from '@playwright/test'
import { RECEIPT_CODES } from '../operator/tickets/PaperReceipts'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import { answer, button, expectNumbers, expectStep, openTab } from './steps/game'

const result = (page: Page) => page.getByRole('region', { name: 'Esito' })

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set('2025-12-02T10:01')
  // Its popup would cover the result.
  operator.changeDocument('info/data/config/verificaVinciteConfig.json', { promo_banner: [] })
  await skipTutorial(page)
})

test('a winning receipt can be kept, saved and played again', async ({ page, operator }) => {
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await typeCode(camera(page), 'BRIVANA-MARBO-VINCE')
  await expect(page.getByRole('heading', { name: 'Complimenti! hai vinto' })).toBeVisible()
  await expect(result(page)).toContainText('2,72')
  await expect(result(page).locator('mark')).toHaveCount(2)
  // The sound is requested separately from the result, so the test waits until at least one such
  // request has arrived.
  await expect.poll(() => operator.requests.list('/app/info/assets/audio/soundVV')).not.toEqual([])
  await expectAccessible(page)

  await button(page, 'Aggiungi alle preferite').click()
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await button(page, 'Salva lo scontrino in app').click()
  await expect(page.getByText('Scontrino salvato in Archivio Giocate')).toBeVisible()
  // A second press must recognise the stored receipt and not file it twice.
  await button(page, 'Salva lo scontrino in app').click()
  await expect(page.getByText('Scontrino già salvato in Archivio Giocate')).toBeVisible()

  await button(page, 'GIOCA DI NUOVO').click()
  await expectStep(page, 'numbers')
  // The game opens at the choice of numbers with none marked.
  await expectNumbers(page, [])
})

test('a winning Dorabella receipt leads to the partner’s page and back to its result, each time', async ({
  page,
  context,
}) => {
  const overlay = page.getByRole('dialog', { name: 'Promozione' })
  const letters = overlay.getByRole('textbox')

  // Solves the captcha, visits the partner's page and comes back to the result. It expects the
  // overlay to be open or about to open.
  async function takePart() {
    await expect(letters).toBeVisible() // its picture has come
    // The operator lists the captchas it has issued, and the last one belongs to the picture now
    // shown. Reading the list before that picture has come would give older letters.
    const captchas = await page.request.get('/operator/captchas')
    await letters.fill(((await captchas.json()) as { letters: string }[]).at(-1)!.letters)
    // Listening starts before the click, so the new page cannot slip by.
    const opened = context.waitForEvent('page')
    await button(overlay, 'Partecipa').click()
    const partnerPage = await opened
    await expect(partnerPage.getByRole('heading')).toHaveText('Partecipazione registrata')
    await partnerPage.close()
    // The overlay must be gone after taking part, with the result in view beneath it.
    await expect(overlay).toHaveCount(0)
    await expect(page.getByRole('heading', { name: 'Complimenti! hai vinto' })).toBeInViewport()
  }

  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await typeCode(camera(page), 'BRIVANA-DORA-SISTEMA')
  // Wrong letters first: the answer is a message, and the overlay stays usable.
  await letters.fill('sbagliato')
  await letters.press('Enter')
  await answer(page, 'captcha inserito è errato')
  const picture = overlay.getByAltText('Captcha')
  const before = await picture.getAttribute('src')
  await button(overlay, 'Aggiorna il captcha').click()
  // A changed source proves that a new picture has come, so that `takePart` reads the letters of
  // the new captcha.
  await expect(picture).not.toHaveAttribute('src', before!)
  await takePart()

  await button(page, 'Chiudi').click()
  // The same receipt again: having taken part once does not keep the overlay from opening.
  await typeCode(camera(page), 'BRIVANA-DORA-SISTEMA')
  await takePart()
})

test('a receipt is told as lost only after a draw, by either of its codes', async ({
  page,
  operator,
}) => {
  const notDrawn = 'L’estrazione non è ancora avvenuta'
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  for (const id of ['MARBO-ATTESA', 'DORA-GIORNO', '10E-SERIE']) {
    await typeCode(camera(page), `BRIVANA-${id}`)
    await expect(result(page)).toContainText(notDrawn)
    // "Not drawn yet" alone would not be enough, as the screen could show a loss next to it.
    await expect(result(page)).not.toContainText('non vincente')
    await button(page, 'Chiudi').click()
  }
  const number = RECEIPT_CODES.find(({ id }) => id === 'MARBO-ATTESA')!.number
  await typeCode(camera(page), number, 'Codice a barre')
  // A bar code is checked only once its game is chosen, unlike the QR codes in the loop.
  await button(page, 'Marbo').click()
  await expect(result(page)).toContainText(notDrawn)

  operator.clock.set('2025-12-02T10:06') // the first of three draws is over
  await button(page, 'Chiudi').click()
  await typeCode(camera(page), 'BRIVANA-10E-SERIE')
  // One draw of three is over and two are still to come, so the receipt is described as having
  // draws in progress.
  await expect(result(page)).toContainText('o estrazioni in corso')
})

test('a five-minute receipt waits for its draw, and is then judged by it', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await typeCode(camera(page), 'BRIVANA-10E-ATTESA')
  await expect(result(page)).toContainText('ricontrolla in seguito la ricevuta')
  // No draw number may be shown while there is no draw to judge by. After the clock has moved, the
  // same text must appear.
  await expect(result(page)).not.toContainText('ESTRAZIONE N.')
  await expectAccessible(page)

  operator.clock.set('2025-12-02T10:06')
  // The result on the screen is not refreshed by the clock, so the receipt is checked anew.
  await button(page, 'Chiudi').click()
  await typeCode(camera(page), 'BRIVANA-10E-ATTESA')
  await expect(result(page)).toContainText('Peccato, questa volta non hai vinto')
  await expect(result(page)).toContainText('ESTRAZIONE N.')
  await expectAccessible(page)
})

/*
 * Checks receipts by QR code and by bar code number, in the current section and in an older one. A
 * bar code needs the game to be chosen, and a wrong choice must end without an outcome. The check
 * relies on two services, `CHECK` and `DRAW`, and the tests let each fail in turn to see that a
 * win is still shown and a loss is never made up. The last test makes sure that an abandoned check
 * does not return over a purchase.
 */
import type { Page } from '@playwright/test'
import { RECEIPT_CODES } from '../operator/tickets/PaperReceipts'
import { sendLogin } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import {
  answer,
  button,
  buyOnline,
  openTab,
  PLAYING_TIME,
  prepareSlip,
  press,
  step,
} from './steps/game'

const CHECK = '/serviziFE/verifica/qrcode/app/v3.json'
const DRAW = '/serviziFE/verificaVincita/qrcode.json'

/**
 * The `!` makes an unknown id throw here, at its cause.
 */
const numberOf = (id: string) => RECEIPT_CODES.find((code) => code.id === id)!.number

const codeField = (page: Page) => page.getByPlaceholder('ABC12345')

test.beforeEach(({ page }) => skipTutorial(page))

test('a bar code needs its game: the wrong one tells no outcome, the right one the prize', async ({
  page,
  operator,
}) => {
  const number = numberOf('MARBO-VINCE')
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await typeCode(camera(page), number, 'Codice a barre')
  await expect(codeField(page)).toHaveValue(number)
  await expectAccessible(page)
  // The number belongs to a Marbo receipt, so this is the wrong game.
  await button(page, 'Dorabella').click()
  await expect(page.getByText('Ops! Esito non disponibile')).toBeVisible()

  await button(page, 'Verifica un altro scontrino').click()
  await button(camera(page), 'Digita il codice').click()
  await button(page, 'Dove trovo il codice?').click()
  await expect(page).toHaveURL(/generiche\/codici/)
  await page.goBack()
  // The first 13 characters are not enough to choose a game. Typing the rest, from index 13 on,
  // completes the number and enables the button.
  await codeField(page).pressSequentially(number.slice(0, 13))
  await expect(button(page, 'Marbo')).toBeDisabled()
  await expectAccessible(page)
  await codeField(page).pressSequentially(number.slice(13))
  await button(page, 'Marbo').click()
  await expect(page.getByText('2,72')).toBeVisible()
  // Polled, because these requests may arrive after the result is already on the screen.
  await expect.poll(() => operator.requests.list('/uprofile2/update')).toHaveLength(2)

  await page.goBack()
  await expect(codeField(page)).toHaveValue('')
  await page.goto('/#/home')
  // Opened by its address, without a code from the scanner, the screen has nothing to check and
  // sends the user home.
  await page.goto('/#/verify/verifyVZEVO')
  await expect(page).toHaveURL(/#\/home$/)
})

test('a service that fails never hides a win, nor makes a loss', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/Failed to load resource/)
  await openApp(page)
  // The failure is used up by one request: the same code passes `CHECK` in the next attempt.
  operator.fail(CHECK, { kind: 'cut' })
  await openTab(page, 'Verifica vincite')
  await typeCode(camera(page), 'BRIVANA-MARBO-VINCE')
  await answer(page, 'Servizio non disponibile.')
  await expect(page).toHaveURL(/#\/home$/)

  // Now the receipt is checked and only the draw's details fail, so the prize must still appear.
  operator.fail(DRAW, { kind: 'cut' })
  await openTab(page, 'Verifica vincite')
  await typeCode(camera(page), 'BRIVANA-MARBO-VINCE')
  await expect(page.getByText('2,72')).toBeVisible()

  // Contradicts the first service, which knows this receipt as a winner. The app must not show the
  // loss but report that no outcome is available, and the retry, answered normally, brings the
  // prize.
  const lost = { esito: 'OK', messaggio: 'PERDENTE', codice: 'P003', tipo: 'MARBO' }
  operator.fail(DRAW, { kind: 'data', data: lost })
  await button(page, 'Chiudi').click()
  await typeCode(camera(page), 'BRIVANA-MARBO-VINCE')
  await expect(page.getByText('Ops! Esito non disponibile')).toBeVisible()
  await expectAccessible(page)
  await button(page, 'Riprova').click()
  await expect(page.getByText('2,72')).toBeVisible()
})

test('the older section checks a receipt again, for another game', async ({ page }) => {
  const number = numberOf('MARBO-VINCE')
  const reader = page.getByRole('dialog', { name: 'Inquadra il codice' })
  await openApp(page, '/#/ricevuta')
  await expect(button(page, 'Digita il codice')).toBeVisible()
  await expectAccessible(page)
  await button(page, 'Inquadra la ricevuta').click()
  await typeCode(reader, number, 'Codice a barre')
  await expect(page.getByLabel('Codice rilevato')).toHaveValue(number)
  await button(page, 'Dorabella').click()
  await expect(page.getByText('Ops! Esito non disponibile')).toBeVisible()

  // The number is not entered again: the section keeps it and asks only for another game.
  await button(page, "Controlla un'altra ricevuta").click()
  await button(page, 'Marbo').click()
  await expect(page.getByText('2,72')).toBeVisible()
  await expectAccessible(page)
  const result = page.locator('.section__detail')
  await button(result, 'Chiudi').click()
  // Closing removes the result, and the section beneath comes into view with the offer to play.
  await expect(result).toHaveCount(0)
  await expect(button(page, 'Gioca Marbo')).toBeInViewport()
})

test('the check that a link has opened does not come back over a slip at the login', async ({
  page,
  operator,
}) => {
  operator.clock.set(PLAYING_TIME)
  await openApp(page, '/#/ricevuta')
  await expect(button(page, 'Digita il codice')).toBeVisible()
  // Leaves the section that the link opened before a slip is filled in. The login below would be
  // the moment for it to come back.
  await page.goBack()
  await prepareSlip(page)
  await press(page, 'ONLINE')
  await answer(page, 'Per giocare online devi effettuare l’accesso')
  await sendLogin(page)
  // The balance on the step shows that the login returned to the slip, which is then bought.
  await expect(button(step(page), /^Saldo/)).toBeVisible()
  await buyOnline(page)
})

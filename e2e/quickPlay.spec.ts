/*
 * Takes the quick play through its ways to a purchase and out of it: as a guest, at the limits of
 * stake and account, with a changed price, with draws that fail and with a game that is closed.
 * The tests set the outcome or the fault at the operator first, act on the screen, and then
 * compare the account's requests and movements. Each opens the app itself, because some begin
 * logged in and others do not.
 */
import { sendLogin, startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, scrollTo, skipTutorial, test } from './steps/app'
import { expectNoWaiting } from './steps/cart'
import {
  answer,
  button,
  expectHome,
  PLAYING_TIME,
  sheet,
  skipProcessing,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'
import { buyButton, openQuickPlay, quickPlay } from './steps/quickPlay'

/**
 * The document with the game's settings, altered for the test of the closed draw.
 */
const RULES = '10emarbo/postLogon.json'
/**
 * The request for the drawn numbers, which is made after the payment. A failure here must not lead
 * to a second purchase.
 */
const DRAWS = '/serviziFE/jsonrest/10emarbo/estrazioneImmediata.json'

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
})

test('a guest logs in, finds the same numbers, buys them and is paid what the draw brings', async ({
  page,
  operator,
}) => {
  await skipProcessing(page, operator)
  await openApp(page)
  const account = watchAccount(operator)
  operator.slips.orderOutcomes(['VINCENTE'])
  // A locator searches anew at each use, so it still serves after the quick play has been closed.
  const proposal = button(page, /Vinci max 2,70 €/)
  await scrollTo(page.locator('[data-name="NowListGames"]'))
  await proposal.click()
  const numbers = quickPlay(page).getByRole('listitem')
  // Kept to prove after the login that the proposal has not been replaced by another number.
  const number = await numbers.innerText()
  await buyButton(page).click()
  await answer(page, 'Per giocare online devi effettuare l’accesso')
  await sendLogin(page)
  // The balance appears only with the login; the sum at the end is reckoned from these 12550
  // cents.
  await expect(quickPlay(page)).toContainText('€ 125,50')
  await expect(numbers).toHaveText(number)
  expect(account().purchaseRequests).toBe(1) // the guest's: a login buys nothing by itself

  await buyButton(page).click()
  await expect(buyButton(page)).toHaveCount(0)
  await expectNoWaiting(page)
  const { spentCents, movementsCents } = account()
  // `spentCents` is what the account has lost on balance, so the win is the stake less that. With
  // a win of 270 it is -170, and 100 + 170 gives the second movement of 270.
  expect(movementsCents).toEqual([-100, 100 - spentCents])
  await button(quickPlay(page), 'Chiudi').click()

  await proposal.click()
  // With the same win, 12550 + 170 is 12720 cents, shown as "127,20".
  const balance = ((12_550 - spentCents) / 100).toFixed(2).replace('.', ',')
  await expect(quickPlay(page)).toContainText(`€ ${balance}`)
})

test('the limit of a stake is met in the number sheet, that of the account at the purchase', async ({
  page,
  operator,
}) => {
  const account = await startAsPlayer(page, operator, 'marco')
  operator.slips.orderOutcomes(['PERDENTE'])
  // Nine numbers at 3 €: allowed as it stands, but too much for ten.
  await openQuickPlay(page, { numeri: [9, 1, 2, 3, 4, 5, 6, 7, 8], importo: 300, totalAmount: 300 })
  await expectAccessible(page)
  await button(quickPlay(page), 'Modifica').click()
  const numbers = sheet(page, 'Modifica i tuoi numeri')
  await button(numbers, '90').tap()
  // Ten numbers are the most that can be chosen, so the others are blocked once 90 is added.
  await expect(button(numbers, '89')).toBeDisabled()
  await button(numbers, 'CONFERMA').click()
  // The stake of 3 € lies above the 2,50 € for ten numbers. The sheet stays open, so the choice
  // can be mended there.
  await answer(page, 'Con 10 numeri puoi giocare un massimo di 2,5€')
  await expectAccessible(page)
  // Taking 9 away leaves nine numbers again, and the same stake passes.
  await button(numbers, '9').tap()
  await button(numbers, 'CONFERMA').click()
  await expect(quickPlay(page).getByRole('listitem').last()).toHaveText('90')

  await buyButton(page).click()
  await answer(page, /credito|saldo/i)
  // A refusal for lack of credit is certain, so unlike a purchase in doubt it leaves the button
  // free.
  await expect(buyButton(page)).toBeEnabled()
  operator.accounts
    .list()
    .find(({ username }) => username === 'marco')!
    .credit('ZEVO', 150)
  await buyButton(page).click()
  await expect(buyButton(page)).toHaveCount(0)
  // Both attempts reached the operator, but only the second moved money.
  expect(account()).toMatchObject({ purchaseRequests: 2, movementsCents: [-300] })
})

test('another price than the shown one is told, and paid only with the next tap', async ({
  page,
  operator,
}) => {
  const account = await startAsPlayer(page, operator)
  operator.slips.orderOutcomes(['PERDENTE'])
  // The proposal contradicts itself on purpose: it shows 1 € while its stake amounts to 3 €.
  await openQuickPlay(page, { importo: 300, totalAmount: 100 })
  await buyButton(page).click()
  await answer(page, 'ora costa 3 €')
  await expect(quickPlay(page)).toContainText('Importo totale 3€')
  // The first tap only brings up the new price; no purchase has been sent yet.
  expect(account()).toMatchObject({ purchaseRequests: 0, spentCents: 0 })

  await buyButton(page).click()
  await expect(buyButton(page)).toHaveCount(0)
  expect(account()).toMatchObject({ purchaseRequests: 1, movementsCents: [-300] })
})

test('draws that do not come can be asked for again, and cost nothing more', async ({
  page,
  operator,
  expectedConsole,
}) => {
  const account = await startAsPlayer(page, operator)
  expectedConsole.push(/500/)
  operator.slips.orderOutcomes(['PERDENTE'])
  // The purchase goes through and the request after it fails, so the player has paid and sees no
  // draw.
  operator.fail(DRAWS, { kind: 'status', status: 500 })
  await openQuickPlay(page)
  await buyButton(page).click()
  await answer(page, 'Servizio non disponibile.')
  await expectAccessible(page)
  // Armed for the retry: the second request is refused for want of a login, the third is answered.
  operator.fail(DRAWS, { kind: 'refusal', messaggio: 'NON_LOGGATO' })
  await button(quickPlay(page), 'Riprova').click()
  await answer(page, 'Per giocare online devi effettuare l’accesso')
  await sendLogin(page)
  await button(quickPlay(page), 'Riprova').click()
  await expect(quickPlay(page)).toContainText('NUMERI ESTRATTI')
  // Three requests for the draws, but still one purchase and one movement.
  expect(account()).toEqual({ purchaseRequests: 1, spentCents: 100, movementsCents: [-100] })
  await button(quickPlay(page), 'Chiudi').click()
  await expectHome(page)
})

test('a proposal replaces the play that a link to a screen has left behind', async ({ page }) => {
  await openApp(page)
  await openQuickPlay(page, { numeri: [11] })
  await page.evaluate(() => window.brivana!.BUS.emit('OPEN-DEEP-LINK', 'favorite'))
  // The play is out of sight but may still be on the page, so the next proposal has to take its
  // place.
  await expect(quickPlay(page)).not.toBeInViewport()
  await openQuickPlay(page, { numeri: [22] })
  await expect(quickPlay(page).getByRole('listitem')).toHaveText('22')
})

test('a closed draw is told, and leaves only the way out', async ({ page, operator }) => {
  // Changed before the app is opened, so that it starts with the game already closed.
  operator.changeDocument(RULES, {
    parametriGiocoPerTipoGiocata: { IMMEDIATA: { giocoAbilitato: false } },
  })
  await openApp(page)
  await openQuickPlay(page)
  await answer(page, 'siamo spiacenti ma il gioco è momentaneamente non disponibile')
  // After the message neither buying nor changing the numbers is possible; closing is the one
  // button tried that must work.
  await expect(buyButton(page)).toBeDisabled()
  await expect(button(quickPlay(page), 'Modifica')).toBeDisabled()
  await button(quickPlay(page), 'Chiudi').click()
  await expectHome(page)
})

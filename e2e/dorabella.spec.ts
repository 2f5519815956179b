/*
 * Browser tests that play the Dorabella game against an operator whose clock, faults and accounts
 * they control. A test opens the game as a guest or as a player and moves through the steps named
 * numbers, options and confirm to a purchase or a booking, checking totals on the way. The helpers
 * at the top look inside the current step and spell out the texts that its lists should show.
 * Tests with a logged-in player keep the function that the login returns and call it after a
 * purchase or a refusal, to compare the requests and cents that the account has seen.
 */
import type { Locator, Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { sendLogin, startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { cartOf, chooseCardAction, expectBookedCart, openCard } from './steps/cart'
import { confirmDorabella, fillDorabella, openDorabella } from './steps/dorabella'
import {
  answer,
  answerNotifications,
  button,
  buyOnline,
  chooseNumbers,
  expectHome,
  expectNumbers,
  expectStep,
  expectTotal,
  goBack,
  lastSlip,
  openTab,
  PLAYING_TIME,
  press,
  sheet,
  skipProcessing,
  step,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'

const FIRST = [3, 7, 12, 30, 45]
const SECOND = [1, 2, 3, 4, 5]
const THIRD = [9, 18, 27, 36, 55]
/**
 * Seven numbers hold 7 × 6 / 2 = 21 different sets of five, hence the 21 plays and the 21,00 €
 * below. The list is in ascending order, and the expected first play relies on that.
 */
const SYSTEM = [1, 3, 7, 12, 30, 45, 50]

const tick = (page: Page, name: string | RegExp) => step(page).getByRole('checkbox', { name })
const chooseTab = (page: Page, name: string) => step(page).getByRole('tab', { name }).click()
/**
 * Only the start of the name is matched, since the rest changes with the state of the slot, as in
 * "2° giocata: vuota". The caret keeps place 1 from matching an 11th slot.
 */
const slot = (page: Page, place: number) => button(step(page), new RegExp(`^${place}° giocata`))
/**
 * The label goes on with the count of plays, as in "Prosegui (3 giocate)", so only its first word
 * is matched.
 */
const goOn = (page: Page) => button(step(page), /^Prosegui/)
const rows = (within: Locator) => within.locator('.floor')
const cartCard = (page: Page) => cartOf(page).getByRole('article')
const movements = (page: Page) =>
  page.getByRole('main').getByRole('listitem').filter({ hasText: 'Giocata Dorabella' })

/** A row of a list of plays, as it reads: "2°", its numbers, "1,00 €". */
const row = (place: number, numbers: readonly number[], euro: number) =>
  `${place}°${numbers.join('')}${euro},00 €`

/**
 * The slot is tapped first because the numbers go into the slot that is open. Fewer than five
 * numbers leave the play incomplete, as [20, 21] does below.
 */
async function fillSlot(page: Page, place: number, numbers: readonly number[]) {
  await slot(page, place).tap()
  await chooseNumbers(page, numbers)
}

/** Opens the plays of a system, and gives each as its numbers written in a row. */
async function lookAtPlays(page: Page, count: number, rodazCount: number) {
  const title = `${count} giocate generate`
  await press(page, title)
  const plays = sheet(page, title)
  // The count is awaited before the texts are read, because allTextContents does not wait and
  // could return a list that is still being filled.
  await expect(rows(plays)).toHaveCount(count)
  await expect(plays.getByRole('img', { name: /^Con / })).toHaveCount(rodazCount)
  const texts = await plays.getByRole('list').allTextContents()
  await expectAccessible(page)
  // The sheet is closed and awaited as hidden, so that the caller's next press reaches the step
  // beneath it.
  await plays.getByText('Chiudi').click()
  await expect(plays).toBeHidden()
  return texts
}

/** From the confirm step to the result, with its panel open. */
async function buyFor(page: Page, euro: number) {
  // The player has to be logged in and on the confirm step, since a guest is asked to log in here
  // instead of reaching "bought". The amount is in whole euros, as ",00" is appended to it.
  await press(page, 'ONLINE')
  await answerNotifications(page)
  await expectStep(page, 'bought')
  await press(page, 'Dettaglio schedina')
  await expect(step(page).getByText('Hai giocato')).toHaveText(`Hai giocato ${euro},00 €`)
}

/** Logged in and in the game, with purchases that need no waiting; answers the account's watch. */
async function openAsPlayer(page: Page, operator: Operator, username = 'giulia') {
  // What comes back is a function, so a test can ask for the state of the account several times,
  // before and after it has paid.
  const account = await startAsPlayer(page, operator, username)
  await openDorabella(page)
  return account
}

async function openAsGuest(page: Page) {
  await openApp(page)
  await openDorabella(page)
}

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  // The dates expected below, such as 02/12/2025 at 13:00, follow from this moment. A test that
  // needs another one moves the operator's clock itself.
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
})

test.describe('with every step sliding in', () => {
  // Overrides WITHOUT_MOTION for this block alone, so that one whole purchase is also made with
  // the transitions running.
  test.use({ contextOptions: { reducedMotion: 'no-preference' } })

  test('a guest logs in on the way, pays once and finds the play in the account', async ({
    page,
    operator,
  }) => {
    test.slow() // axe-core runs on every step
    const account = watchAccount(operator)
    await skipProcessing(page, operator)
    await openAsGuest(page)
    await expectAccessible(page)
    // The numbers go in unsorted and are expected back as FIRST, so the summary has to list them
    // in ascending order whatever the order of the taps.
    await fillDorabella(page, [45, 7, 30, 3, 12])
    await expectAccessible(page)
    await confirmDorabella(page)
    await expect(rows(step(page)).getByRole('listitem')).toHaveText(FIRST.map(String))
    await expect(step(page)).toContainText(/02\/12\/2025\s*Ore 13:00/)
    await expectTotal(page, '1,00')

    // The login does not finish the purchase by itself: the player is still on the confirm step,
    // and buyFor presses ONLINE a second time.
    await press(page, 'ONLINE')
    await answer(page, 'Per giocare online devi effettuare l’accesso')
    await sendLogin(page)
    await expect(step(page).getByText('Credito')).toHaveText('Credito Ormavero 125,50 €')
    await expect(page.getByLabel('Password', { exact: true })).toBeHidden()
    await expectAccessible(page)
    await buyFor(page, 1)
    await expect(step(page)).toContainText('oggi alle 13:00')

    // The ids come from the operator's record of the sale, so the slip can be read only once the
    // purchase has gone through.
    const slip = lastSlip(operator)
    await expect(step(page).getByText(slip.id)).toBeVisible()
    await expectAccessible(page)
    await press(page, 'Mostra ID Giocata')
    const ids = sheet(page, 'ID schedina')
    await expect(ids).toContainText(slip.transactionId)
    await expect(ids.getByRole('listitem')).toHaveText([slip.receipts[0]!.id])
    await expectAccessible(page)
    await ids.getByText('Chiudi').click()

    await press(page, 'Torna in Home')
    await expectHome(page)
    await openTab(page, 'Conto Gioco')
    // The credit of 125,50 € less the play of 1,00 € leaves 124,50 €.
    await expect(page.getByRole('main')).toContainText('124,50')
    await expect(movements(page).first()).toContainText('-1,00')
    // The guest's request is the other one.
    expect(account()).toEqual({ purchaseRequests: 2, spentCents: 100, movementsCents: [-100] })
  })
})

test('three plays, two with Rodaz, for three draws have one total, on a small phone', async ({
  page,
  operator,
}) => {
  test.slow()
  // Called on the options, the confirm and the bought step, so that the three lists have to agree.
  // A play costs 1 € a draw, or 2 € with Rodaz.
  async function expectPlays() {
    await expect(rows(step(page))).toHaveText([
      row(1, FIRST, 2),
      row(2, SECOND, 1),
      row(3, THIRD, 2),
    ])
    await expectAccessible(page)
    const scrolled = step(page).locator('.scroll')
    // This is the width of the content beyond what is visible. Zero means that nothing has to be
    // scrolled sideways at 320 pixels.
    expect(await scrolled.evaluate((one) => one.scrollWidth - one.clientWidth)).toBe(0)
  }

  await page.setViewportSize({ width: 320, height: 568 })
  const account = await openAsPlayer(page, operator)
  // The fourth play gets only two numbers, so the button counts three plays and a question comes
  // up: ANNULLA stays on the numbers, CONTINUA goes on without the unfinished play.
  for (const [index, numbers] of [FIRST, SECOND, THIRD, [20, 21]].entries()) {
    await fillSlot(page, index + 1, numbers)
  }
  await expectAccessible(page)
  await press(page, 'Prosegui (3 giocate)')
  await answer(page, 'La giocata 4° è incompleta', 'ANNULLA')
  await expectStep(page, 'numbers')
  await goOn(page).click()
  await answer(page, 'La giocata 4° è incompleta', 'CONTINUA')

  await expectStep(page, 'options')
  await press(page, 'Vedi tutte')
  for (const place of [1, 3]) await tick(page, `EXTRA sulla giocata ${place}`).check()
  // Two presses raise the draws from one to three: (2 + 1 + 2) € × 3 = 15,00 €.
  await press(page, 'Più estrazioni')
  await press(page, 'Più estrazioni')
  await expectTotal(page, '15,00')
  await expectPlays()

  await confirmDorabella(page)
  await expectTotal(page, '15,00')
  await expect(step(page)).toContainText(/Dal 02\/12\/2025 - Ore 13:00\s*per 3 Estrazioni/)
  await expectPlays()

  await buyFor(page, 15)
  await expectPlays()
  await press(page, 'Torna in Home')
  await openTab(page, 'Conto Gioco')
  await expect(movements(page).first()).toContainText('-15,00')
  expect(account()).toEqual({ purchaseRequests: 1, spentCents: 1500, movementsCents: [-1500] })
})

test('a full system takes the offer of Rodaz and is bought with the plays that it showed', async ({
  page,
  operator,
}) => {
  test.slow()
  const account = await openAsPlayer(page, operator)
  await chooseTab(page, 'Sistemi')
  await chooseNumbers(page, SYSTEM)
  await expectAccessible(page)
  // The plays are kept for a comparison after the purchase. The set shows that the 21 texts differ
  // from one another, and the first play must be the five lowest numbers, 1, 3, 7, 12 and 30.
  const plays = await lookAtPlays(page, 21, 0)
  expect(new Set(plays).size).toBe(21)
  expect(plays[0]).toBe(SYSTEM.slice(0, 5).join(''))
  await goOn(page).click()
  await expectTotal(page, '21,00')
  await expectAccessible(page)
  await confirmDorabella(page)

  const offer = tick(page, 'EXTRA su tutte le giocate')
  await expect(step(page)).toContainText(/importo 21,00 €\s*21 giocate × 1 estrazione/)
  // The offer is switched on, off and on again: 21 plays cost 42 € with Rodaz and 21 € without.
  // The odd number of clicks leaves it on for the purchase.
  for (const total of ['42,00', '21,00', '42,00']) {
    await offer.click()
    await expectTotal(page, total)
    await expectStep(page, 'confirm')
  }
  await expect(offer).toBeChecked()
  await expectAccessible(page)
  await buyFor(page, 42)
  await expectNumbers(page, SYSTEM)
  expect(await lookAtPlays(page, 21, 21)).toEqual(plays)
  expect(account()).toEqual({ purchaseRequests: 1, spentCents: 4200, movementsCents: [-4200] })

  await press(page, /^HAI ALTRI NUMERI\?/)
  await expectStep(page, 'numbers')
  await expect(step(page).getByRole('heading', { name: '0 numeri giocati' })).toBeVisible()
  // Six numbers hold six sets of five, so the new system costs 6,00 €; with Rodaz it would be
  // 12,00 €.
  await fillDorabella(page, SYSTEM.slice(1))
  await expectTotal(page, '6,00') // no Rodaz is left over
})

test('a random reduced system goes to the cart at the price that it showed', async ({
  page,
  operator,
}) => {
  test.slow()
  await openAsGuest(page)
  await chooseTab(page, 'Sistemi')
  await chooseTab(page, 'ridotto')
  await press(page, 'Numeri Casuali')
  const chooser = sheet(page, 'Numeri fortunati')
  await expect(chooser).toBeVisible()
  await expectAccessible(page)
  await button(chooser, '8').click()
  const chosen = step(page).getByRole('button', { pressed: true })
  await expect(chosen).toHaveCount(8)
  // The numbers are drawn at random, so they are read off the pressed buttons. As allInnerTexts
  // does not wait, the count of eight has to be awaited first.
  const numbers = (await chosen.allInnerTexts()).map(Number)

  await goOn(page).click()
  // A full system of eight numbers would hold 56 plays, while the reduced one has five at 1 €
  // each.
  await expectTotal(page, '5,00')
  await confirmDorabella(page)
  await expectTotal(page, '5,00')
  await expectNumbers(page, numbers)
  await expect(rows(step(page))).toHaveCount(5)
  await expectAccessible(page)

  await press(page, 'PUNTO VENDITA')
  await expectStep(page, 'booked')
  await press(page, 'Dettagli schedina')
  await expect(step(page).getByText('Importo')).toHaveText('Importo 5,00 €')
  await expectNumbers(page, numbers)
  await expectAccessible(page)
  await press(page, 'Vedi schedine')
  // The cart is compared in cents, so 500 stands for the 5,00 € of the steps before.
  await expectBookedCart(page, operator, [500])
  await openCard(cartCard(page))
  await expect(cartCard(page).getByRole('listitem')).toHaveText(numbers.map(String))
})

test('a favourite is replayed straight to its summary, and its card in the cart is edited', async ({
  page,
  operator,
}) => {
  test.slow()
  // A locator is looked up anew at each use, so this constant serves the options step and later
  // the summary of the replayed slip.
  const nextDraw = step(page).getByText('prossima estrazione')
  async function handOver() {
    await press(page, 'PUNTO VENDITA')
    await expectStep(page, 'booked')
    await press(page, 'Vedi schedine')
  }

  await openAsGuest(page)
  await chooseNumbers(page, FIRST)
  await fillSlot(page, 2, SECOND)
  await goOn(page).click()
  await press(page, 'Vedi tutte')
  await tick(page, 'EXTRA sulla giocata 2').check()
  await expect(nextDraw).toContainText('oggi alle 13:00')
  // With the 20:30 draw picked, the note about 13:00 no longer applies and has to go. A second
  // draw then brings the slip to (1 + 2) € × 2 = 6,00 €.
  await tick(page, 'Estrazione delle 20:30').check()
  await expect(nextDraw).toBeHidden()
  await press(page, 'Più estrazioni')
  await confirmDorabella(page)
  await press(page, 'Salva in preferite')
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  // The steps are walked back one at a time to the home page, so that the favourite is replayed
  // from outside the game.
  await goBack(page)
  await expectStep(page, 'options')
  await goBack(page)
  await expectStep(page, 'numbers')
  await goBack(page)
  await expectHome(page)

  await openTab(page, 'Giocate')
  await button(page, 'Schedine preferite').click()
  await button(page.getByRole('region', { name: 'Schedine preferite' }), 'Gioca').click()
  await expectStep(page, 'confirm')
  await expect(rows(step(page))).toHaveText([row(1, FIRST, 1), row(2, SECOND, 2)])
  await expect(step(page)).toContainText(/per 2 Estrazioni\s*delle Ore 20:30/)
  await expect(nextDraw).toBeHidden()
  await expectTotal(page, '6,00')
  await expect(button(step(page), 'Salvata in preferite')).toBeVisible()
  await handOver()
  const { bookingId } = await expectBookedCart(page, operator, [600])

  await chooseCardAction(cartCard(page), 'Modifica')
  await expectStep(page, 'numbers')
  await expect(goOn(page)).toContainText('2 giocate')
  await fillSlot(page, 3, THIRD)
  await goOn(page).click()
  await confirmDorabella(page)
  await handOver()
  // The third play adds 1 € for each of two draws: 600 + 200 = 800 cents. One amount under the
  // same bookingId means that the edit replaced the booking and did not add another.
  expect(await expectBookedCart(page, operator, [800])).toMatchObject({ bookingId })
})

test('too few numbers, a repeated play and too many subscriptions are named and cured', async ({
  page,
}) => {
  test.slow()
  await openAsGuest(page)
  // With force, Playwright does not wait for the button to be enabled, so the press is made while
  // too few numbers are chosen and the hint can appear.
  await goOn(page).click({ force: true })
  const hint = sheet(page, 'Ops!')
  await expect(hint).toContainText('Devi selezionare almeno 5 numeri.')
  await expectAccessible(page)
  await page.keyboard.press('Escape')
  await expect(hint).toBeHidden()

  await fillDorabella(page, FIRST)
  await press(page, /^Numero di estrazioni/)
  await expect(page.getByRole('dialog')).toContainText('max 20')
  await expectAccessible(page)
  await button(page.getByRole('dialog'), '10').click()
  await expectTotal(page, '10,00')
  await goBack(page)
  await expectStep(page, 'numbers')

  const repeated = 'Non puoi inserire due volte la stessa cinquina di numeri.'
  // These are the numbers of play 1 in reverse, so a repeat has to be recognised by the set of
  // numbers and not by their order.
  await fillSlot(page, 2, FIRST.toReversed())
  await answer(page, repeated)
  await expect(slot(page, 2)).toHaveAccessibleName(/ripetuta/)
  await expect(goOn(page)).toBeDisabled()
  await expectAccessible(page)
  await slot(page, 3).tap()
  await answer(page, repeated)
  await press(page, 'Cancella la giocata 2')
  await expect(slot(page, 2)).toHaveAccessibleName('2° giocata: vuota')

  // No tap is needed, as the cleared slot 2 takes these numbers. A second play cuts the ten draws
  // to five, so the total stays at 2 × 5 × 1 € = 10,00 €.
  await chooseNumbers(page, SECOND)
  await answer(page, 'Il numero di giocate in abbonamento verrà ridotto a 5.')
  await press(page, 'Prosegui (2 giocate)')
  await expect(button(step(page), 'Numero di estrazioni: 5')).toBeVisible()
  await confirmDorabella(page)
  await expect(rows(step(page))).toHaveText([row(1, FIRST, 1), row(2, SECOND, 1)])
  await expectTotal(page, '10,00')
  await expect(step(page)).toContainText('per 5 Estrazioni')
})

test('a game that closes over the summary costs nothing, and sells the next draw later', async ({
  page,
  operator,
}) => {
  const closed = /Il gioco è chiuso .* dopo le 13:10!/
  const account = await openAsPlayer(page, operator)
  await fillDorabella(page)
  await confirmDorabella(page)

  // The game closes while the summary is open. The first refusal answers the purchase, the second
  // comes when the summary is asked for again, before the confirm step is reached.
  operator.clock.set('2025-12-02T12:56')
  await press(page, 'ONLINE')
  await answer(page, closed)
  await press(page, 'Chiudi il riepilogo')
  await press(page, 'Vai al riepilogo')
  await answer(page, closed)
  await expectStep(page, 'options')
  expect(account()).toMatchObject({ spentCents: 0, movementsCents: [] })

  // One minute past the 13:10 of the message the game sells again, now for the draw of 20:30. The
  // refused purchase and this one make the two requests counted below.
  operator.clock.set('2025-12-02T13:11')
  await confirmDorabella(page)
  await expect(step(page)).toContainText('Ore 20:30')
  await buyOnline(page)
  expect(account()).toEqual({ purchaseRequests: 2, spentCents: 100, movementsCents: [-100] })
})

test('numbers at their cap and too little credit are refused, and the mended slip is paid once', async ({
  page,
  operator,
}) => {
  test.slow()
  const account = await openAsPlayer(page, operator, 'marco') // he has 1,50 €
  await fillDorabella(page, [51, 52, 53, 54, 55])
  await confirmDorabella(page)
  await press(page, 'ONLINE')
  await answer(page, 'La combinazione di numeri 51, 52, 53, 54, 55 ha raggiunto il limite')
  await expect(button(step(page), 'ONLINE')).toBeDisabled()

  await press(page, 'Chiudi il riepilogo')
  await expectStep(page, 'options')
  await goBack(page)
  // Tapping 55 again takes it out and 50 fills its place, which leaves 50 to 54 and avoids the
  // capped combination. With Rodaz the play costs 2,00 €, more than the 1,50 € of credit; without
  // it 1,00 € is covered.
  await fillDorabella(page, [55, 50])
  await tick(page, 'EXTRA su tutte le giocate').check()
  await confirmDorabella(page)
  await press(page, 'ONLINE')
  await answer(page, 'il saldo del tuo conto gioco non è sufficiente')
  expect(account()).toMatchObject({ spentCents: 0, movementsCents: [] })

  await press(page, 'Chiudi il riepilogo')
  await tick(page, 'EXTRA su tutte le giocate').uncheck()
  await confirmDorabella(page)
  await buyOnline(page)
  // The three requests are the one refused for its numbers, the one refused for the credit and the
  // one that was paid.
  expect(account()).toEqual({ purchaseRequests: 3, spentCents: 100, movementsCents: [-100] })
})

test('without its parameters the game is inert, the header leads home, the next entry works', async ({
  page,
  operator,
  expectedConsole,
}) => {
  // The browser logs a failed response on its own, so the message is announced here as expected.
  expectedConsole.push(/503/)
  await openApp(page)
  // The fault is not cleared later, yet the second entry works, because the first one uses it up.
  operator.fail('/serviziFE/jsonrest/daily/postLogon.json', { kind: 'status', status: 503 })
  await button(page, 'Gioca Dorabella').click()
  await answer(page, 'Servizio non disponibile.')

  // With force the tap is made even if the number cannot take it, and afterwards no number may be
  // marked as pressed.
  await step(page).getByText('12', { exact: true }).tap({ force: true })
  await expect(step(page).locator('[aria-pressed="true"]')).toHaveCount(0)
  await goBack(page)
  await expectHome(page)

  await openDorabella(page)
  await fillDorabella(page)
  await confirmDorabella(page)
  await expectTotal(page, '1,00')
})

/*
 * Plays Marbo from the choice of numbers through the options to the summary, and from there to a
 * purchase online, a booking for the shop or a saved favourite. Totals are read on the screen,
 * while account() reads the operator's side: requests, cents spent and movements. Together they
 * show that a slip is paid once and at its price. To mend a slip, a test closes the summary,
 * changes the options and passes the check before the summary again.
 */
import type { Page } from '@playwright/test'
import { sendLogin, startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import {
  BOOKING_CALLS,
  cartOf,
  chooseCardAction,
  expectBookedCart,
  readStorage,
} from './steps/cart'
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
  purchaseCalls,
  sheet,
  skipProcessing,
  step,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'
import {
  confirmMarbo,
  fillMarbo,
  goToOptions,
  openMarbo,
  prepareMarbo,
  setStake,
  stakeButton,
  stakeSheet,
  TO_SUMMARY,
  typeStake,
  wheelTile,
} from './steps/marbo'

const UNAVAILABLE = 'Servizio non disponibile.'

const headerBalance = (page: Page) => button(page, /^SALDO/)
const toSummary = (page: Page) => button(step(page), TO_SUMMARY)
const playedWheels = (page: Page) =>
  step(page).getByRole('list', { name: 'Ruote' }).getByRole('listitem')
const favorites = (page: Page) =>
  page.getByRole('region', { name: 'Schedine preferite' }).getByRole('article')

/** Unfolds the slip of a result. */
async function expectPaid(page: Page, euro: string) {
  // On a result page the slip is folded, so checks of its numbers and wheels come after this call.
  await press(page, 'Dettagli schedina')
  await expect(step(page).getByText('Hai giocato')).toHaveText(`Hai giocato ${euro} €`)
}

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  // The clock is set before a page opens; tests that need another day or hour set it again
  // themselves.
  operator.clock.set(PLAYING_TIME)
  await skipProcessing(page, operator)
  await skipTutorial(page)
})

test('a slip with everything has one total, on a small phone', async ({ page, operator }) => {
  test.slow() // axe-core runs on every step
  async function look() {
    await expectAccessible(page)
    const scrolled = step(page).locator('.scroll')
    // Content wider than its box would let the step scroll sideways; the difference must be
    // exactly 0 at a width of 320 px.
    expect(await scrolled.evaluate((one) => one.scrollWidth - one.clientWidth)).toBe(0)
  }
  async function expectSlip() {
    await expectNumbers(page, [7, 21, 45])
    await expect(step(page)).toContainText('per 3 estrazioni in abbonamento')
    // The \1 asks for the very text of the first group again, so Zevoro Rez has to repeat both
    // stakes, 1,50 € and 0,50 €.
    await expect(step(page)).toContainText(/(Ambo:\s*1,50 €\s*Terno:\s*0,50 €\s*)Zevoro Rez:\s*\1/)
    await expect(playedWheels(page)).toHaveText(['MILANO', 'ROMA'])
    await expect(step(page)).toContainText('Multiple: 2 schedine')
    await look()
  }

  await page.setViewportSize({ width: 320, height: 568 })
  const account = await startAsPlayer(page, operator)
  await openMarbo(page)
  await look()
  await fillMarbo(page, { stakes: { Ambo: '1,5' }, wheels: ['Milano', 'Roma'] })
  await stakeButton(page, 'Terno').click()
  await expectAccessible(page)
  await button(stakeSheet(page), /^0,50/).click() // a quick amount needs no confirmation
  // 1,50 € and 0,50 € make 2 € on each of two wheels.
  await expectTotal(page, '4,00')

  await step(page).getByRole('switch', { name: 'Zevoro Rez' }).click()
  await press(page, 'Più abbonamenti')
  await press(page, 'Numero di abbonamenti: 2')
  await expectAccessible(page)
  await button(sheet(page, 'Abbonamenti'), '3').click()
  await press(page, 'Vuoi giocare una multipla?')
  await press(page, 'Più multiple')
  await expectTotal(page, '48,00') // 2 € and as much for Zevoro Rez, 2 wheels, 3 draws, 2 slips
  await look()

  await confirmMarbo(page)
  await expectTotal(page, '48,00')
  await expectSlip()
  await buyOnline(page)
  await answerNotifications(page)
  await expectPaid(page, '48,00')
  await expectSlip()
  // The player began with 125,50 €, and 48,00 € are gone.
  await expect(headerBalance(page)).toContainText('77,50')

  await press(page, 'Torna in Home')
  await openTab(page, 'Conto Gioco')
  await expect(
    page.getByRole('main').getByRole('listitem').filter({ hasText: 'Giocata Marbo' }).first(),
  ).toContainText('-48,00')
  // The amounts are in cents, and a movement that takes money is negative; a single request shows
  // that nothing was sent twice.
  expect(account()).toEqual({ purchaseRequests: 1, spentCents: 4800, movementsCents: [-4800] })
})

test.describe('with every step sliding in', () => {
  // The other tests play without motion; here the steps really slide, so a screen on its way out
  // may still be in the page when the next one is pressed.
  test.use({ contextOptions: { reducedMotion: 'no-preference' } })

  test('a guest logs in on the way, and pays once', async ({ page, operator }) => {
    // The watch begins before the login, so the request that the guest is refused is counted too.
    const account = watchAccount(operator)
    await openApp(page)
    await prepareMarbo(page)
    await press(page, 'ONLINE')
    await answer(page, 'Per giocare online devi effettuare l’accesso')
    await sendLogin(page)
    // The login comes back to the same summary, now with the balance, and the numbers are still
    // the guest's.
    await expect(step(page)).toContainText('Credito Ormavero 125,50 €')
    await expect(page.getByLabel('Password', { exact: true })).toBeHidden()
    await expectNumbers(page, [7, 21, 45])

    await buyOnline(page)
    await answerNotifications(page)
    await expectPaid(page, '1,00')
    // The guest's request is the other one.
    expect(account()).toEqual({ purchaseRequests: 2, spentCents: 100, movementsCents: [-100] })
  })
})

test('1,50 € do not pay for 2 €, but for the mended slip', async ({ page, operator }) => {
  // This player has 1,50 €, less than the slip of 2 €.
  const account = await startAsPlayer(page, operator, 'marco')
  await prepareMarbo(page, { stakes: { Ambo: '2' } })
  await press(page, 'ONLINE')
  await answer(page, 'il saldo del tuo conto gioco non è sufficiente')
  // A refused purchase is still a request, but it takes no money and leaves no movement.
  expect(account()).toEqual({ purchaseRequests: 1, spentCents: 0, movementsCents: [] })

  await press(page, 'Chiudi il riepilogo')
  await setStake(page, 'Ambo', '1,5')
  await confirmMarbo(page)
  await buyOnline(page)
  expect(account()).toEqual({ purchaseRequests: 2, spentCents: 150, movementsCents: [-150] })
})

test('the wheel of the month brings symbols, and the numbers go on to 10eMarbo', async ({
  page,
  operator,
}) => {
  test.slow()
  const rows = (title: string) => sheet(page, title).getByRole('listitem')
  async function close(title: string) {
    await expectAccessible(page)
    await button(sheet(page, title), 'Chiudi').last().click()
    await expect(sheet(page, title)).toBeHidden()
  }

  // The date decides the wheel: in March it is Firenze, and the list below starts with that month
  // and runs to August.
  operator.clock.set('2026-03-10T10:00:30')
  const account = await startAsPlayer(page, operator)
  await openMarbo(page)
  await fillMarbo(page)
  await step(page).getByRole('checkbox', { name: 'Aggiungi la ruota Firenze' }).check()
  await expect(wheelTile(page, 'Firenze')).toHaveAttribute('aria-pressed', 'true')
  // The slip costs 1,00 € on one wheel, and the added wheel costs as much again.
  await expectTotal(page, '2,00')
  await press(page, 'Informazioni: Ruote Dedadudozi')
  await expect(rows('Ruote Dedadudozi')).toHaveText([
    /^Marzo.* - Firenze$/,
    ...['Aprile', 'Maggio', 'Giugno', 'Luglio', 'Agosto'].map((month) => new RegExp(`^${month}`)),
  ])
  await close('Ruote Dedadudozi')

  await confirmMarbo(page)
  await expect(step(page)).toContainText('Con Dedadudozi vincita fino a')
  // Of the two wheels just the added one carries a picture; a second match would make the check
  // fail.
  await expect(playedWheels(page).filter({ has: page.getByRole('img') })).toHaveText('FIRENZE')
  await buyOnline(page)
  await answerNotifications(page)
  await expectPaid(page, '2,00')

  await press(page, 'I tuoi simboli')
  await expect(sheet(page, 'I tuoi Simboli')).toContainText('Ruota di FIRENZE')
  await expect(rows('I tuoi Simboli')).toHaveCount(5)
  await close('I tuoi Simboli')

  // The expected identifiers are read from the operator's record of the sale, so the screen is
  // compared with what was really sold.
  const { id, transactionId, receipts } = lastSlip(operator)
  await expect(step(page).getByText(id)).toBeVisible()
  await press(page, 'Mostra ID Giocata')
  await expect(sheet(page, 'ID schedina')).toContainText(transactionId)
  await expect(rows('ID schedina')).toHaveText(receipts.map((receipt) => receipt.id))
  await close('ID schedina')

  await press(page, /^PROVA A VINCERE SUBITO!/)
  await expect(step(page).getByRole('heading', { name: 'Scegli da 1 a 10 numeri' })).toBeAttached()
  await expectNumbers(page, [7, 21, 45])
  // Taking the numbers to the other game buys nothing: it is still the one request.
  expect(account()).toEqual({ purchaseRequests: 1, spentCents: 200, movementsCents: [-200] })
})

test('three numbers become a MarboPiu play, which costs the same in the cart', async ({
  page,
  operator,
}) => {
  test.slow()
  const explanation = sheet(page, 'Marbo Più')
  await openApp(page)
  await openMarbo(page)
  await chooseNumbers(page, [7, 21, 45])
  await press(page, /Scopri Marbo Più$/)
  await expect(explanation).toContainText('Marbo Più 3€ - 3 numeri')
  await expectAccessible(page)
  await button(explanation, 'Chiudi').click()

  // The stake of 3 € is set already when the explanation is closed, and the options split it into
  // 2 € on Ambo and 1 € on Terno.
  await expect(button(step(page), '3 €')).toHaveAttribute('aria-pressed', 'true')
  await expectAccessible(page)
  await goToOptions(page)
  await expect(step(page)).toContainText(/Ambo:\s*2,00 €\s*Terno:\s*1,00 €/)
  await wheelTile(page, 'Napoli').click()
  await expectTotal(page, '3,00')
  await expectAccessible(page)
  await confirmMarbo(page)
  await expect(step(page)).toContainText('Riepilogo schedina del MarboPiù')
  await expectTotal(page, '3,00')

  await press(page, 'PUNTO VENDITA')
  await expectStep(page, 'booked')
  await press(page, 'Dettagli schedina')
  await expect(step(page)).toContainText('Importo 3,00 €')
  await expectAccessible(page)
  await press(page, 'Vedi schedine')
  const { cards } = await expectBookedCart(page, operator, [300])
  expect(cards).toMatchObject([{ numeri: [7, 21, 45] }])
  await expect(cartOf(page).getByRole('article')).toContainText(/Marbo ?Più/i)
})

test('a favourite on two positions is replayed, and edited in its place', async ({ page }) => {
  test.slow()
  const BET = 'Estratto determinato'
  // Each press turns a position over, and nothing is confirmed here: the caller types a stake,
  // presses Conferma or closes the sheet.
  async function togglePositions(...positions: string[]) {
    await stakeButton(page, BET).click()
    for (const position of positions) await button(stakeSheet(page), position).click()
  }
  // Starts from the summary and goes back step by step until the game is left; the options and the
  // numbers are awaited, so that a step back is not taken while the last one is under way.
  async function openFavorites() {
    await press(page, 'Chiudi il riepilogo')
    await expectStep(page, 'options')
    await goBack(page)
    await expectStep(page, 'numbers')
    await goBack(page)
    await openTab(page, 'Giocate')
    await button(page, 'Schedine preferite').click()
  }

  await openApp(page)
  await openMarbo(page)
  // The helper sets no stake, as the test ticks the positions of this bet before it types the
  // amount.
  await fillMarbo(page, { numbers: [33], stakes: {} })
  await togglePositions('2°', '4°')
  await expectAccessible(page)
  await typeStake(page, '1')
  await expectTotal(page, '2,00')
  // A position that is ticked but not confirmed is neither shown nor played.
  await togglePositions('5°')
  await button(stakeSheet(page), 'Chiudi').last().click()
  await expect(step(page).getByText('Posizione').locator('..')).toHaveText(/^Posizione\s*2°\s*4°$/)
  await confirmMarbo(page)
  await press(page, 'Salva in preferite')
  await openFavorites()

  // A replay goes straight to the summary, without the numbers and the options.
  await button(favorites(page), 'Gioca').click()
  await expectStep(page, 'confirm')
  await expectNumbers(page, [33])
  await expect(step(page).getByRole('definition')).toHaveText(/2° 4°\s*$/)
  await expectTotal(page, '2,00')
  await expect(button(step(page), 'Salvata in preferite')).toBeVisible()
  await openFavorites()

  await chooseCardAction(favorites(page), 'Modifica')
  await expectStep(page, 'numbers')
  await goToOptions(page)
  // The sheet still holds 2° and 4°, so one press makes three positions, and the slip costs 3 €.
  await togglePositions('5°')
  await button(stakeSheet(page), 'Conferma').click()
  await confirmMarbo(page)
  await press(page, 'Salva in preferite')
  await openFavorites()
  // The list holds one entry, so the edited slip has taken the place of the old one; a second
  // favourite would fail here.
  await expect(favorites(page).locator('.slip__head .amount')).toHaveText(['3 €'])
})

test('two Cadenze are bought as two plays, and the next visit is a plain one', async ({
  page,
  operator,
}) => {
  test.slow() // two purchases
  // Nine numbers with the same last digit: head 1 gives 1, 11, 21 and so on up to 81.
  const cadenza = (head: number) => Array.from({ length: 9 }, (_, place) => head + 10 * place)
  const members = [...cadenza(1), ...cadenza(2)]
  const account = await startAsPlayer(page, operator)
  await openMarbo(page)
  await press(page, 'Sistemi')
  await expect(sheet(page, 'Sistemi')).toBeVisible()
  await expectAccessible(page)
  await button(sheet(page, 'Sistemi'), 'Cadenze').click()
  // Just the two heads are chosen, and each stands for its nine numbers; 1 € on each of the two
  // plays makes 2,00 €.
  await fillMarbo(page, { numbers: [1, 2], stakes: { Terno: '1' } })
  await expectNumbers(page, members)
  await expectTotal(page, '2,00')

  await confirmMarbo(page)
  await expectNumbers(page, members)
  await expectTotal(page, '2,00')
  // A card could hold only the heads, which are another play.
  for (const name of ['PUNTO VENDITA', 'Salva in preferite']) {
    await expect(button(step(page), name)).toBeDisabled()
  }
  await buyOnline(page)
  await answerNotifications(page)
  await expectPaid(page, '2,00')
  await press(page, 'Torna in Home')

  // The same two numbers without the system: 1,00 € and no other members, so nothing of the
  // Cadenze is left.
  await prepareMarbo(page, { numbers: [1, 2] })
  await buyOnline(page)
  await expectPaid(page, '1,00')
  await expectNumbers(page, [1, 2])
  expect(account()).toEqual({ purchaseRequests: 2, spentCents: 300, movementsCents: [-200, -100] })
})

test('what is missing and each broken limit are named, and the mended slip goes on', async ({
  page,
}) => {
  test.slow()
  async function followBannerTo(heading: string) {
    // The force option leaves out Playwright's wait for a button that can be used, so the tap goes
    // out while the slip is still incomplete.
    await toSummary(page).tap({ force: true })
    await expect(step(page).getByRole('alert')).toContainText('Seleziona un importo o una ruota')
    await expectAccessible(page)
    await press(page, /^Seleziona un importo/)
    await expect(step(page).getByRole('alert')).toBeEmpty()
    await expect(step(page).getByRole('heading', { name: heading })).toBeInViewport()
  }
  async function expectRefusedTotal(text: string) {
    await press(page, TO_SUMMARY)
    await answer(page, text)
    await expectStep(page, 'options')
  }

  await openApp(page)
  await openMarbo(page)
  await expect(button(step(page), 'Prosegui')).toBeDisabled()
  await chooseNumbers(page, [1, 2, 3, 4, 5])
  await goToOptions(page)
  // The view is moved away from the stakes first, so that the banner has to bring it back to them.
  await step(page).getByRole('heading', { name: 'Abbonamento' }).scrollIntoViewIfNeeded()
  await followBannerTo('Scegli gli importi che vuoi giocare')

  await stakeButton(page, 'Cinquina').click()
  // Each amount breaks one limit: 0,40 € is under 0,50 €, 201 € is over 200 €, and 0,55 € lies
  // between them but is no multiple of 0,10 €. The sheet stays open after each refusal, so the
  // next amount can be typed at once.
  for (const [euro, text] of [
    ['0,4', 'Cinquina non supera la soglia minima di 0,50€'],
    ['201', 'Cinquina supera la soglia massima di 200'],
    ['0,55', 'singola sorte deve essere un multiplo di 10 centesimi'],
  ] as const) {
    await typeStake(page, euro)
    await answer(page, text)
  }
  await typeStake(page, '0,5')
  await expect(stakeSheet(page)).toBeHidden()
  await followBannerTo('Scegli le ruote')
  await wheelTile(page, 'Roma').click()

  // 0,50 € on one wheel is a valid stake, yet below 1 € as a slip.
  await expectRefusedTotal('base della giocata è inferiore a 1')
  // 0,70 € and 0,50 € make 1,20 €, which is no multiple of 0,50 €.
  await setStake(page, 'Ambo', '0,7')
  await expectRefusedTotal('totale deve essere un multiplo di 50 centesimi')
  // 200 € is allowed as a stake, but with the Cinquina the total is 200,50 €.
  await setStake(page, 'Ambo', '200')
  await expectRefusedTotal('totale della schedina supera la soglia massima di 200')
  await setStake(page, 'Ambo', '1')

  await stakeButton(page, 'Cinquina').click()
  // 11 € breaks no limit of the stake; what is refused is the win that it could bring.
  await typeStake(page, '11')
  await answer(page, 'supererebbe la soglia consentita di 10.000.000')
  await typeStake(page, '2')
  await confirmMarbo(page)
  // 2 € on Cinquina and 1 € on Ambo.
  await expectTotal(page, '3,00')
})

test.describe('after a failure the way goes on:', () => {
  // Calls that fail leave lines on the browser's console, which are expected in this group.
  test.use({ expectedConsole: [/Failed to load resource/] })

  test('a game that did not start is left, and opens at the second try', async ({
    page,
    operator,
  }) => {
    await openApp(page)
    // The failure serves one call: the second try below starts the game.
    operator.fail('/serviziFE/jsonrest/marbo/postLogon.json', { kind: 'status', status: 503 })
    await button(page, 'Gioca Marbo').click()
    await answer(page, UNAVAILABLE)
    // The tap is forced onto a board that has not started, and no number may react.
    await step(page).getByText('12', { exact: true }).tap({ force: true })
    await expect(step(page).locator('[aria-pressed="true"]')).toHaveCount(0)
    await goBack(page)
    await expectHome(page)

    await prepareMarbo(page)
    await expectTotal(page, '1,00')
  })

  test('a cut connection and a refused booking keep the slip', async ({ page, operator }) => {
    await openApp(page)
    await openMarbo(page)
    await fillMarbo(page)
    // The connection breaks at the check before the summary; the next try goes on with the same
    // slip, which is not filled in again.
    operator.fail(purchaseCalls('marbo').prevalidation, { kind: 'cut' })
    await press(page, TO_SUMMARY)
    await answer(page, UNAVAILABLE)
    await confirmMarbo(page)

    const refusal = '<response><result code="100" description="KO"/></response>'
    operator.fail(BOOKING_CALLS.create, { kind: 'text', text: refusal })
    await press(page, 'PUNTO VENDITA')
    await answer(page, UNAVAILABLE)
    await expectStep(page, 'confirm')
    // A refused booking leaves neither a card nor an open booking behind, and the second press
    // makes exactly one.
    expect(await readStorage(page)).toMatchObject({ cart: [], booking: null })

    await press(page, 'PUNTO VENDITA')
    await expectStep(page, 'booked')
    await press(page, 'Vedi schedine')
    await expectBookedCart(page, operator, [100])
  })

  test('while the game is closed, a slip still goes to the shop', async ({ page, operator }) => {
    const CLOSED = 'la tua giocata vale da Martedì 31 Marzo 2026'
    // A Saturday evening after the sale has closed; the next draw is on Tuesday, and the message
    // says so before the summary and again with the booking.
    operator.clock.set('2026-03-28T19:45')
    await openApp(page)
    await openMarbo(page)
    await fillMarbo(page)
    await press(page, TO_SUMMARY)
    await answer(page, CLOSED)
    await expectStep(page, 'confirm')
    await expect(step(page)).toContainText('da Martedì 31 Marzo 2026')

    await press(page, 'PUNTO VENDITA')
    await answer(page, CLOSED)
    await expectStep(page, 'booked')
    await press(page, 'Vedi schedine')
    await expectBookedCart(page, operator, [100])
  })

  test('a draw that closes before the purchase costs nothing, and the next one is sold', async ({
    page,
    operator,
  }) => {
    // At 19:25 the draw of the same evening is still open; at 19:43 it is closed, while the slip
    // lies on the summary.
    operator.clock.set('2025-12-02T19:25')
    const account = await startAsPlayer(page, operator)
    await prepareMarbo(page)
    await expect(step(page)).toContainText('da Martedì 2 Dicembre 2025')

    operator.clock.set('2025-12-02T19:43')
    await press(page, 'ONLINE')
    await answer(page, 'Il concorso del Marbo è chiuso e la tua giocata non è stata acquistata.')
    expect(account()).toEqual({ purchaseRequests: 1, spentCents: 0, movementsCents: [] })

    // The way back to the options and forward again has the slip checked anew, and so it gets the
    // next draw.
    await press(page, 'Chiudi il riepilogo')
    await press(page, TO_SUMMARY)
    await answer(page, 'la tua giocata vale da Giovedì 4 Dicembre 2025')
    await expectStep(page, 'confirm')
    await expect(step(page)).toContainText('La giocata vale da Giovedì 4 Dicembre 2025')
    await expect(step(page)).not.toContainText('stasera')
    await buyOnline(page)
    // The offset is written out, so the moment does not depend on the time zone of the machine.
    expect(lastSlip(operator).receipts[0]?.draws).toMatchObject([
      { heldAt: Date.parse('2025-12-04T20:00+01:00') },
    ])
    expect(account()).toEqual({ purchaseRequests: 2, spentCents: 100, movementsCents: [-100] })
  })
})

test('a game that was left for the archive starts afresh', async ({ page, operator }) => {
  const account = await startAsPlayer(page, operator)
  await prepareMarbo(page)
  await buyOnline(page)
  await answerNotifications(page)
  await press(page, 'Vai alle giocate online')
  await expect(page).toHaveURL(/ArchivioGiochiMarbo/)

  // Numbers and price differ from those of the first slip, so anything left over from it would
  // show.
  await prepareMarbo(page, { numbers: [2, 4], stakes: { Estratto: '2' }, wheels: ['Torino'] })
  await buyOnline(page)
  await expectPaid(page, '2,00')
  await expectNumbers(page, [2, 4])
  await expect(playedWheels(page)).toHaveText(['TORINO'])
  expect(account()).toEqual({ purchaseRequests: 2, spentCents: 300, movementsCents: [-100, -200] })
})

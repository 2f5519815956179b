import type { Locator, Page } from '@playwright/test'
import { logIn, logOut, newOutcomesBadge, sendLogin, startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { reopenApp } from './steps/cart'
import { stopClock } from './steps/clock'
import {
  answer,
  answerNotifications,
  button,
  buyOnline,
  chooseNumbers,
  confirmSlip,
  drawTile,
  expectHome,
  expectNumbers,
  expectStep,
  expectTotal,
  fillSlip,
  lastSlip,
  leaveGame,
  message,
  openGame,
  openTab,
  PLAYING_TIME,
  prepareSlip,
  press,
  purchaseCalls,
  sheet,
  skipProcessing,
  step,
  typeOnKeypad,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'

const FILED = 'Giocate salvate nella sezione Giocate online'
/**
 * The balance of the default login before a purchase, 125,50 €.
 */
const GIULIA_CENTS = 12_550

/**
 * Writes cents as the app shows them: 12450 becomes 124,50.
 */
const euro = (cents: number) => (cents / 100).toFixed(2).replace('.', ',')
const balance = (page: Page) => button(step(page), /^Saldo/)
/**
 * Draws share the names of their buttons, so the group of the draw has to be found first.
 */
const count = (page: Page, draw: string, kind: string) =>
  step(page).getByRole('group', { name: draw }).getByRole('button', { name: kind })
/**
 * Leaves out what has nothing to do with this game. The tests take the first entry as the latest.
 */
const movements = (page: Page) =>
  page
    .getByRole('main')
    .getByRole('listitem')
    .filter({ hasText: /(Giocata|Vincita) 10eMarbo/ })

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
})

test.describe('with every step sliding in', () => {
  // Overrides the setting above for this group alone.
  test.use({ contextOptions: { reducedMotion: 'no-preference' } })

  test('a guest logs in on the way, pays once and finds the play in the account', async ({
    page,
    operator,
  }) => {
    test.slow() // axe-core runs on every step
    const account = watchAccount(operator)
    await openApp(page)
    await openGame(page)
    // Tries to push the layer of steps sideways; the first and the last number must still be in
    // full view afterwards.
    await page.locator('.stack-navigation').evaluate((layer) => layer.scrollBy(100, 0))
    await expectStep(page, 'numbers') // nothing pushes it aside
    for (const number of ['1', '90']) {
      await expect(button(step(page), number)).toBeInViewport({ ratio: 1 })
    }
    await expectAccessible(page)
    // Given out of order on purpose: the summary has to show 7, 21, 45.
    await fillSlip(page, { numbers: [45, 7, 21] })
    await expectAccessible(page)
    await confirmSlip(page)
    await expectNumbers(page, [7, 21, 45])
    await expectTotal(page, '1')

    // The guest's attempt already reaches the operator as a purchase request, which is why the
    // test ends with two requests but one payment.
    await press(page, 'ONLINE')
    await answer(page, 'Per giocare online devi effettuare l’accesso')
    await sendLogin(page)
    await expect(balance(page)).toContainText('€ 125,50')
    // Without exact, getByLabel would also take a label that merely contains the word.
    await expect(page.getByLabel('Password', { exact: true })).toBeHidden()
    await expectAccessible(page)
    await buyOnline(page)
    await expectAccessible(page)
    await answerNotifications(page)
    await expect(step(page).getByRole('heading', { level: 1 })).toBeFocused()
    await expect(page.getByText(FILED)).toBeVisible()
    await expect(balance(page)).toContainText('€ 124,50')
    await expectTotal(page, '1')

    // Read from the operator after the purchase, so the ids on the page are compared with what was
    // really booked.
    const slip = lastSlip(operator)
    await press(page, 'Maggiori dettagli')
    await expect(step(page).getByText(slip.id)).toBeVisible()
    await expectAccessible(page)
    await press(page, 'Scopri')
    const ids = sheet(page, 'ID schedina')
    await expect(ids).toContainText(slip.transactionId)
    // Given a list, toHaveText demands the same number of items in the same order.
    await expect(ids.getByRole('listitem')).toHaveText(slip.receipts.map(({ id }) => id))
    await expectAccessible(page)
    await button(ids, 'Chiudi').last().click()

    await press(page, 'CHIUDI')
    await openTab(page, 'Conto Gioco')
    await expect(movements(page).first()).toContainText(/Giocata 10eMarbo.*-1,00/)
    // The guest's request is the other one.
    expect(account()).toEqual({ purchaseRequests: 2, spentCents: 100, movementsCents: [-100] })
  })
})

/**
 * The ways in which a player works the controls. The long test below is written against this, so
 * one script serves finger and keys alike.
 */
interface Hand {
  press: (control: Locator) => Promise<void>
  pick: (board: Locator, number: number) => Promise<void>
  type: (keypad: Locator, digits: string) => Promise<void>
}

const FINGER: Hand = {
  press: (control) => control.tap(),
  pick: (board, number) => button(board, String(number)).tap(),
  type: typeOnKeypad,
}

/** With nothing but keys; a control that they cannot reach fails the test. */
const KEYBOARD: Hand = {
  async press(control) {
    // Enter goes to whatever has the focus, so the control must be reached first.
    await tabTo(control)
    await control.page().keyboard.press('Enter')
  },
  async pick(board, number) {
    const { keyboard } = board.page()
    // Stops as soon as the focus is anywhere on the board. For a second number it is usually there
    // already, and no Tab is pressed.
    await tabTo(board)
    // The arrows count from the focused number, which need not be the first. From 3 to 17 it takes
    // 14 presses to the right.
    const from = Number(await board.locator(':focus').innerText())
    const key = number > from ? 'ArrowRight' : 'ArrowLeft'
    for (let left = Math.abs(number - from); left > 0; left -= 1) await keyboard.press(key)
    await keyboard.press('Space')
  },
  async type(keypad, digits) {
    // The sheet has to bring the focus to its keypad by itself; nothing here tabs to it.
    await expect(keypad).toBeFocused()
    for (const key of ['Backspace', ...digits, 'Enter']) await keypad.page().keyboard.press(key)
  },
}

/**
 * Moves the focus forward until it is on the control or inside it, and presses nothing if it is
 * there already. The limit of 60 turns an unreachable control into a clear error instead of an
 * endless loop.
 */
async function tabTo(control: Locator) {
  await expect(control).toBeVisible()
  for (let presses = 0; presses < 60; presses += 1) {
    if (await control.evaluate((one) => one.contains(document.activeElement))) return
    await control.page().keyboard.press('Tab')
  }
  throw new Error(`the Tab key does not reach ${String(control)}`)
}

// The const assertion keeps each row a tuple, so that hand and viewport have their own types in
// the loop.
for (const [how, hand, viewport] of [
  ['by finger', FINGER, { width: 390, height: 844 }],
  ['on a small phone', FINGER, { width: 320, height: 568 }],
  ['by keyboard alone', KEYBOARD, { width: 390, height: 844 }],
] as const) {
  test(`a slip with everything has one total, ${how}`, async ({ page, operator }) => {
    test.slow()
    const use = (name: string | RegExp) => hand.press(button(step(page), name))
    const isSmall = viewport.width === 320
    async function look() {
      if (!isSmall) return // what is accessible in so little room is so in more
      await expectAccessible(page)
      const scrolled = step(page).locator('.scroll')
      // Zero means that nothing sticks out sideways on the narrow screen.
      expect(await scrolled.evaluate((one) => one.scrollWidth - one.clientWidth)).toBe(0)
    }
    async function typeIn(name: string, digits: string) {
      await expect(sheet(page, name)).toBeVisible()
      if (name !== 'Multiple') await look()
      await hand.type(sheet(page, name), digits)
      // The next press is aimed at the step beneath, so the sheet has to be gone first.
      await expect(sheet(page, name)).toBeHidden()
    }

    // One outcome for each of the two immediate draws. A win would be credited and would upset the
    // balance and the movements expected at the end.
    operator.slips.orderOutcomes(['PERDENTE', 'PERDENTE'])
    await skipProcessing(page, operator)
    await page.setViewportSize(viewport)
    await openApp(page)
    await logIn(page)
    const account = watchAccount(operator)
    await hand.press(button(page, 'Gioca 10eMarbo'))
    await expectStep(page, 'numbers')
    for (const number of [3, 17, 28, 90]) {
      await hand.pick(step(page).getByRole('group', { name: 'Numeri da 1 a 90' }), number)
    }
    await look()
    await use('PROSEGUI')
    await expectStep(page, 'options')

    await use('2 €')
    await use('Vudeva Riv')
    await use('EXTRA')
    await use('Modifica l’importo EXTRA')
    await typeIn('Importo', '1')
    await use('GONG')
    const gong = sheet(page, 'Seleziona il numero GONG')
    await hand.pick(gong.getByRole('group'), 31)
    await look()
    await hand.press(button(gong, 'CONFERMA'))
    await expect(gong).toBeHidden()
    for (const draw of ['5 Minuti', 'Immediata', 'Legata al Marbo']) {
      await hand.press(drawTile(page, draw))
    }
    await use('Aggiungi abbonamenti e multiple')
    // The counts are 3 + 2 + 4 = 9 draws, each of which costs the full 9 €.
    for (const [draw, kind, digits] of [
      ['5 Minuti', 'Abbonamenti', '3'],
      ['Immediata', 'Abbonamenti', '2'],
      ['Legata al Marbo', 'Multiple', '4'],
    ] as const) {
      await hand.press(count(page, draw, kind))
      await typeIn(kind, digits)
    }
    await expectTotal(page, '81') // 3 × 2 € + 1 € of EXTRA + 2 € of Vure, for 9 draws
    await look()

    // Used before and after the purchase, where the same two parts of the summary open under
    // different names. Both times the amounts have to be the same.
    async function expectSummary(amounts: string, draws: string) {
      await expectTotal(page, '81')
      await expectNumbers(page, [3, 17, 28, 90])
      await use(amounts)
      await use(draws)
      await expect(step(page).locator('.summary')).toContainText(
        /(GONG|Vure)\s*31.*EXTRA\s*1 €\s*Vure\s*2 €\s*Totale\s*9 €/,
      )
      for (const line of [
        /5 minuti.*3 abbonamenti/,
        /Immediata.*2 abbonamenti/,
        /Legata al Marbo.*4 multiple/,
      ]) {
        await expect(step(page).getByRole('listitem').filter({ hasText: line })).toBeVisible()
      }
      await look()
    }
    await use('CONFERMA')
    await expectStep(page, 'confirm')
    await expectSummary('Importi sulla singola giocata', 'Estrazioni')
    await use('ONLINE')
    await hand.press(button(message(page), 'NO, NON CONSENTIRE'))
    await expectStep(page, 'bought')
    await expectSummary('Cosa hai giocato', 'Per quali estrazioni')
    // 125,50 € less 81 € leaves 44,50 €.
    await expect(balance(page)).toContainText('€ 44,50')
    expect(account()).toEqual({ purchaseRequests: 1, spentCents: 8100, movementsCents: [-8100] })

    await use('CHIUDI')
    await expectHome(page)
  })
}

test('a bought slip goes on to the immediate draw and wins; its numbers come back', async ({
  page,
  operator,
}) => {
  const account = await startAsPlayer(page, operator)
  await prepareSlip(page)
  await buyOnline(page)
  await answerNotifications(page)

  await press(page, /^Prova a far vincere/)
  await expectStep(page, 'confirm')
  // Goes back to the options only to see which draw was chosen: the immediate one has to have
  // replaced the 5 Minuti, not joined it.
  await press(page, 'Torna indietro')
  await expectStep(page, 'options')
  await expect(drawTile(page, 'Immediata')).toHaveAttribute('aria-pressed', 'true')
  await expect(drawTile(page, '5 Minuti')).toHaveAttribute('aria-pressed', 'false')
  await press(page, '2 €')
  await confirmSlip(page)
  // Ordered only now, after the first slip is bought, so that the win belongs to the second.
  operator.slips.orderOutcomes(['VINCENTE'])
  await buyOnline(page)
  await expect(button(step(page), 'Guarda l’estrazione immediata')).toBeVisible()

  const { movementsCents, spentCents } = account()
  // spentCents is net of wins, and the two stakes make 100 + 200 = 300. With a win of 500 it would
  // be -200, and 300 - (-200) gives 500 again.
  const winCents = 300 - spentCents
  expect(winCents).toBeGreaterThan(0)
  expect(movementsCents).toEqual([-100, -200, winCents])
  await expect(balance(page)).toContainText(euro(GIULIA_CENTS - spentCents))

  await press(page, 'GIOCA ANCORA')
  await expectStep(page, 'numbers')
  await expectNumbers(page, [])
  // The new game starts empty, and this brings back the numbers of the slip bought before.
  await press(page, 'Ultimi giocati')
  await expectNumbers(page, [7, 21, 45])

  await leaveGame(page)
  await openTab(page, 'Conto Gioco')
  await expect(movements(page).first()).toContainText(
    new RegExp(`Vincita 10eMarbo.*${euro(winCents)}`),
  )
})

test('a tip waits as long as the player taps, in a sheet too', async ({ page }) => {
  // Installed before the app opens, since the tip depends on a timer of the app.
  await page.clock.install()
  await openApp(page)
  await openGame(page)
  await press(page, 'Casuali')
  const choice = page.getByRole('dialog').getByRole('heading')
  await expect(choice).toBeInViewport()
  await stopClock(page)
  // A heading does nothing when clicked, so the click counts only as a sign that the player is
  // still there.
  await choice.click()

  const tip = page.getByText('Tocca da 1 a 10 numeri')
  for (let taps = 0; taps < 2; taps += 1) {
    // Twice seven seconds make 14, longer than the tip waits, yet each tap starts the wait afresh.
    // Then eight seconds without a tap are enough to bring it.
    await page.clock.runFor(7000)
    await choice.click()
  }
  await expect(tip).toHaveCount(0)
  await page.clock.runFor(8000)
  await expect(tip).toHaveCount(1)
})

test('each limit is named when it is broken, and the mended slip goes on', async ({ page }) => {
  test.slow()
  const toast = (text: string) => expect(page.getByText(text)).toBeVisible()
  // Types each bad value and expects its message while the sheet stays open, then a good value
  // that closes it.
  async function refuseThenTake(name: string, refusals: Record<string, string>, good: string) {
    // Object.entries puts keys that are whole numbers first, so 201 is tried before 1,2 and 0,5.
    // Each refusal therefore has to stand on its own.
    for (const [typed, text] of Object.entries(refusals)) {
      await typeOnKeypad(sheet(page, name), typed)
      await answer(page, text)
    }
    await typeOnKeypad(sheet(page, name), good)
    await expect(sheet(page, name)).toBeHidden()
  }
  await openApp(page)
  await openGame(page)

  await press(page, 'PROSEGUI')
  await toast('Seleziona da 1 a 10 numeri per proseguire')
  await press(page, 'Casuali')
  await expectAccessible(page)
  await button(page.getByRole('dialog'), '10').click()
  const board = step(page).getByRole('group', { name: 'Numeri da 1 a 90' })
  const chosen = board.getByRole('button', { pressed: true })
  await expect(chosen).toHaveCount(10)
  await expect(page.getByRole('dialog')).toBeHidden()
  // With ten numbers chosen an eleventh must not be added. The force option skips Playwright's own
  // checks, so the tap goes out even if the number is shown as disabled.
  await board.getByRole('button', { pressed: false }).last().tap({ force: true })
  await expect(chosen).toHaveCount(10)
  await press(page, 'PROSEGUI')

  // An amount is asked for before a draw, so the two messages have to come in this order.
  await press(page, 'CONFERMA')
  await toast('Seleziona un importo per confermare')
  await press(page, '1 €')
  await press(page, 'CONFERMA')
  await toast('Seleziona un’estrazione per confermare')
  await drawTile(page, '5 Minuti').click()

  await press(page, /^Altro importo/)
  // 1,2 is no multiple of 0,50; 0,5 is one but lies below 1 €; 201 is above the limit for ten
  // numbers. 8 meets all three rules.
  await refuseThenTake(
    'Importo',
    {
      '1,2': 'multiplo di 50 centesimi',
      '0,5': 'soglia minima di 1€',
      '201': 'Con 10 numeri puoi giocare un massimo di 200€',
    },
    '8',
  )
  await expectTotal(page, '8')

  // The 8 € are fine for the 5 Minuti but above the 2,5 € of this draw. The draw stays chosen
  // after the warning, so CONFERMA refuses again until the second click takes it off.
  await drawTile(page, 'Immediata').click()
  await answer(page, 'Con 10 numeri puoi giocare un massimo di 2,5€')
  await press(page, 'CONFERMA')
  await expectAccessible(page)
  await answer(page, 'Con 10 numeri puoi giocare un massimo di 2,5€')
  await drawTile(page, 'Immediata').click()

  await press(page, 'EXTRA')
  // EXTRA comes in at its limit of 5 € and not at the base of 8 €, hence 8 + 5 = 13.
  await expectTotal(page, '13')
  await press(page, 'Modifica l’importo EXTRA')
  // 9 is more than the base of 8 € and is refused in the sheet. 6 is not, so the sheet closes, and
  // only then does the limit of 5 € for ten numbers speak up.
  await refuseThenTake('Importo', { 9: 'non superiore all’importo base' }, '6')
  await answer(page, 'Con 10 numeri puoi giocare un massimo di 5€ sull’opzione EXTRA')
  await press(page, 'Modifica l’importo EXTRA')
  await typeOnKeypad(sheet(page, 'Importo'), '0,5')
  await answer(page, 'EXTRA è inferiore alla soglia minima di 1€')
  await press(page, 'Modifica l’importo EXTRA')
  await typeOnKeypad(sheet(page, 'Importo'), '4')
  // EXTRA stands at 4 € and may not exceed the base, so lowering the base to 2 € pulls it down to
  // 2 € as well. The total of 120 below depends on this.
  await press(page, '2 €')
  await answer(page, 'viene ridotto anche l’importo')

  await press(page, 'GONG')
  const gong = sheet(page, 'Seleziona il numero GONG')
  await button(gong, 'CONFERMA').click()
  await answer(page, 'Seleziona un numero per confermare')
  await button(gong, '31').click()
  await button(gong, 'CONFERMA').click()

  await press(page, 'Aggiungi abbonamenti e multiple')
  await count(page, '5 Minuti', 'Abbonamenti').click()
  // Just outside the range on both sides, then its upper end.
  await refuseThenTake('Abbonamenti', { 1: 'pari o superiore a 2', 21: 'tra 2 e 20' }, '20')

  await expectTotal(page, '120') // 2 € each for the numbers, EXTRA and Vure, for 20 draws
  await confirmSlip(page)
  await expectTotal(page, '120')
})

test('a draw that closes before the purchase costs nothing, and the next is offered', async ({
  page,
  operator,
}) => {
  const account = await startAsPlayer(page, operator)
  await prepareSlip(page)

  // Past the closing of draw 121, while the slip still waits on its summary.
  operator.clock.set('2025-12-02T10:05:30')
  await press(page, 'ONLINE')
  // Refusing the next draw leads back to the options, whereas accepting it further down keeps the
  // player on the summary.
  await answer(page, 'Il concorso n° 121 è chiuso', 'ANNULLA')
  await expectStep(page, 'options')
  await confirmSlip(page)

  operator.clock.set('2025-12-02T10:10:30')
  await press(page, 'ONLINE')
  await answer(page, 'Il concorso n° 122 è chiuso')
  const notice = step(page).getByText('La schedina non è ancora acquistata')
  // The notice and the draw that it names are separate texts, so the element around them is read.
  await expect(notice.locator('..')).toContainText('5 minuti n. 123 del 02/12/2025: premi ONLINE')
  await expectAccessible(page)
  expect(account()).toMatchObject({ spentCents: 0, movementsCents: [] })

  operator.clock.set('2025-12-02T10:15:30')
  // Here the refusal comes from the operator's check before the purchase. The player ends up at
  // the options after two messages, and the notice about the open purchase must be gone from the
  // next summary.
  operator.fail(purchaseCalls().prevalidation, { kind: 'refusal', messaggio: 'CONCORSO_CHIUSO' })
  await press(page, 'ONLINE')
  await answer(page, 'Il concorso n° 123 è chiuso')
  await answer(page, 'il gioco è chiuso')
  await expectStep(page, 'options')
  await confirmSlip(page)
  await expect(notice).toHaveCount(0)

  await buyOnline(page)
  // Three attempts on closed draws and one that went through; only the last cost anything.
  expect(account()).toEqual({ purchaseRequests: 4, spentCents: 100, movementsCents: [-100] })
})

test('the draw tied to Marbo is closed at 19:45, and 1,50 € do not pay for 2 €', async ({
  page,
  operator,
}) => {
  // Half a minute after this draw closes, while the 5 Minuti can still be played.
  operator.clock.set('2025-12-02T19:45:30')
  await skipProcessing(page, operator)
  await openApp(page)
  await logIn(page, 'marco')
  const account = watchAccount(operator, 'marco')
  await openGame(page)
  await fillSlip(page, { stake: '2 €', draws: ['Legata al Marbo'] })
  await press(page, 'CONFERMA')
  await answer(page, 'il gioco chiude solo per l’Estrazione 10eMarbo legata al Marbo')

  // Takes the closed draw off again; left on, it would hold up the slip a second time.
  await drawTile(page, 'Legata al Marbo').click()
  await drawTile(page, '5 Minuti').click()
  await confirmSlip(page)
  // Marco cannot pay the 2 €. This attempt counts as a request, so the purchase for 1,50 € makes
  // the second.
  await press(page, 'ONLINE')
  await answer(page, 'il saldo del tuo conto gioco non è sufficiente')
  expect(account()).toMatchObject({ spentCents: 0, movementsCents: [] })

  await press(page, 'Torna indietro')
  await press(page, '1,5 €')
  await confirmSlip(page)
  await buyOnline(page)
  expect(account()).toEqual({ purchaseRequests: 2, spentCents: 150, movementsCents: [-150] })
})

test('a game that was left for the archive starts afresh, and the help keeps the slip', async ({
  page,
  operator,
}) => {
  const account = await startAsPlayer(page, operator)
  await prepareSlip(page)
  await buyOnline(page)
  await answerNotifications(page)
  await press(page, 'Vai all’archivio giocate')
  await expect(page).toHaveURL(/ArchivioGiochiMarbo/)

  await openGame(page)
  // The way out through the archive must not leave the old numbers behind.
  await expectNumbers(page, [])
  await fillSlip(page, { numbers: [2, 4], stake: '2 €' })
  await button(page, 'Aiuto').click()
  await expect(page.getByTitle('Come si gioca a 10eMarbo')).toBeVisible()
  await button(page.getByRole('main'), 'Indietro').click()
  // Goes on without filling anything in again, so it fails if the help has lost the numbers, the
  // stake or the draw.
  await confirmSlip(page)
  await buyOnline(page)
  await expectNumbers(page, [2, 4])
  expect(account()).toEqual({ purchaseRequests: 2, spentCents: 300, movementsCents: [-100, -200] })
})

test('the way out asks first, until the player ticks the question off', async ({ page }) => {
  const question = page.getByRole('alertdialog', { name: 'Stai uscendo' })
  await openApp(page)
  await openGame(page)
  await chooseNumbers(page, [7])
  // Leaves the slip for the other tab and returns; the 7 chosen before must survive this as well
  // as the question.
  for (const tab of ['Precompilate', 'Schedina']) {
    await step(page).getByRole('tab', { name: tab }).click()
    if (tab === 'Precompilate') await expectAccessible(page)
  }
  await button(page, 'Chiudi').click()
  await expect(question).toBeVisible()
  await expectAccessible(page)
  await button(question, 'CONTINUA A GIOCARE').click()
  await expect(question).toBeHidden()
  await expectNumbers(page, [7])
  await button(page, 'Chiudi').click()
  await button(question, 'ESCI').click()
  await expectHome(page)

  await openGame(page)
  await expectNumbers(page, [])
  // The slip is empty this time, and the question still comes.
  await button(page, 'Chiudi').click()
  await question.getByLabel('Non mostrare più').check()
  await button(question, 'ESCI').click()
  await expectHome(page)

  // A new start shows that the choice is stored and does not just live in the running app.
  await reopenApp(page, '/home')
  await openGame(page)
  await button(page, 'Chiudi').click()
  await expectHome(page)
})

test('the numbers 88, 89 and 90 bring the form of their promotion', async ({ page, operator }) => {
  await skipProcessing(page, operator)
  await openApp(page)
  await logIn(page)
  await prepareSlip(page, { numbers: [88, 89, 90] })
  await buyOnline(page)
  await answerNotifications(page)

  const form = page.getByRole('form', { name: 'Partecipa alla promozione' })
  // Without exact, "nome" would also match the field "cognome".
  const field = (name: string) => form.getByRole('textbox', { name, exact: true })
  await expect(field('nome')).toHaveValue('Giulia')
  await field('cognome').fill('D’Amico')
  // An address without its domain has to keep the button disabled.
  await field('email').fill('giulia@')
  await expect(button(form, 'invia')).toBeDisabled()
  await field('email').fill('giulia@posta.example')
  await button(form, 'invia').click()
  // The answer to the form appears inside an iframe, so it has to be looked for in that frame's
  // own document.
  await expect(form.locator('iframe').contentFrame().getByRole('list')).toContainText(
    /555001.*D’Amico/,
  )
  await expectAccessible(page)

  // The form stays open after the first entry, so the same data can be sent twice; the second time
  // it is turned down.
  await button(form, 'invia').click()
  await answer(page, 'Candidatura già registrata.')
  await button(form, 'Chiudi la promozione').click()
  await expect(form).toBeHidden()
})

test.describe('the badge of a bought slip', () => {
  test.beforeEach(async ({ page, operator }) => {
    // Has to come before the app opens, so that the test can move the app's timers on.
    await page.clock.install()
    await skipProcessing(page, operator)
    await openApp(page)
    await logIn(page)
  })

  test('comes when its draw is over, and outlasts a new start', async ({ page, operator }) => {
    await prepareSlip(page)
    await buyOnline(page)
    await answerNotifications(page, true)
    await expect(page.getByText(FILED)).toBeVisible()
    await press(page, 'CHIUDI')
    await openTab(page, 'Home')
    // The draw is not over yet, so there is no outcome to announce.
    await expect(newOutcomesBadge(page)).toBeHidden()

    // Two clocks are involved: the operator's has to pass the draw, and the page's has to move on
    // before the app looks again.
    operator.clock.set('2025-12-02T10:11')
    await page.clock.fastForward('01:00')
    await expect(newOutcomesBadge(page)).toBeVisible()

    await reopenApp(page, '/home')
    await logIn(page)
    await expect(newOutcomesBadge(page)).toBeVisible()
    // Allowing notifications subscribes once; the new start and the second login must not repeat
    // it.
    expect(operator.requests.list('subscribeNotificationOnline')).toHaveLength(1)
  })

  test('comes at once for an immediate draw, and only for its account', async ({ page }) => {
    await prepareSlip(page, { draws: ['Immediata'] })
    await buyOnline(page)
    await answerNotifications(page)
    await press(page, 'CHIUDI')
    // No clock is moved here, since the outcome of an immediate draw is known with the purchase.
    await expect(newOutcomesBadge(page)).toBeVisible()

    await logOut(page)
    await logIn(page, 'marco')
    // The badge belongs to the account that played, so it must not show for another one on the
    // same phone, yet it has to be back once the first player logs in again.
    await expect(newOutcomesBadge(page)).toBeHidden()
    await logOut(page)
    await logIn(page)
    await expect(newOutcomesBadge(page)).toBeVisible()
  })
})

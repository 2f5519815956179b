/*
 * Buys a play of 1 € in a browser, breaks or delays the requests behind the purchase, and compares
 * what the app says with what the operator has charged. `counterOf` turns a `Game` into a
 * `Counter`, and the quick play is a `Counter` of its own, so one set of tests serves both. A test
 * goes through `open`, `prepare` and the buying button, then either `expectReady` and
 * `prepareAgain`, or `expectBought` and `playAgain`. `watchAccount` counts from the moment it is
 * called, so the place of that call decides which requests and movements a test sees.
 */
import type { Locator, Page } from '@playwright/test'
import type { Fault } from '../operator/Faults'
import type { Operator } from '../operator/Operator'
import { logIn } from './steps/account'
import { expect, openApp, skipTutorial, test } from './steps/app'
import { expectNoWaiting, listBookings } from './steps/cart'
import { fillDorabella } from './steps/dorabella'
import {
  answer,
  answerNotifications,
  button,
  buyOnline,
  clickOnceRead,
  expectHome,
  expectStep,
  fillSlip,
  message,
  openGame,
  PLAYING_TIME,
  press,
  purchaseCalls,
  readQuickly,
  sheet,
  skipProcessing,
  step,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'
import { fillMarbo, TO_SUMMARY } from './steps/marbo'
import { openQuickPlay, quickPlay } from './steps/quickPlay'

/** Where a play of 1 € is bought. */
interface Counter {
  name: string
  /**
   * The paths of the requests by role. `breakCall` arms its fault on one of them, so a path the
   * app does not ask for would leave the test waiting.
   */
  calls: ReturnType<typeof purchaseCalls>
  /** What follows the detail of the bought slip. */
  lastCall?: 'amounts' | 'combinations'
  /**
   * The buying button and its neighbours are looked up inside this locator, so a button of the
   * same name elsewhere on the page is not taken.
   */
  screen: (page: Page) => Locator
  buyLabel: string
  /** The buttons around it, by which nothing must happen while it is being paid. */
  neighbours: readonly string[]
  /** From a screen with the tab bar to where `prepare` begins. */
  open: (page: Page) => Promise<void>
  /** To the button that buys. */
  prepare: (page: Page) => Promise<void>
  /** The screen with that button is in sight, and free. */
  expectReady: (page: Page) => Promise<void>
  /** To the same button, after a purchase that may be paid. */
  prepareAgain: (page: Page) => Promise<void>
  /**
   * The purchase has come to its good end, with nothing left to wait for.
   */
  expectBought: (page: Page) => Promise<void>
  /** From the result to where `prepare` begins. */
  playAgain: (page: Page) => Promise<void>
}

/**
 * What differs from game to game; `counterOf` adds the steps that the games share.
 */
interface Game extends Pick<Counter, 'name' | 'calls' | 'lastCall' | 'playAgain'> {
  /** From the empty numbers step to the options of a play of 1 €. */
  fill: (page: Page) => Promise<void>
  /**
   * The button from the options to the confirmation. It also sends the pre-validation, which is
   * why that request is broken by pressing it.
   */
  toSummary: string
  /**
   * The way back from the confirmation. It keeps the slip, so `prepareAgain` needs no new filling.
   */
  toOptions: string
  /** Where the receipts are a request of their own: the button that unfolds them, and theirs. */
  receipts?: { fold: string; show: string }
}

/**
 * `fill` has to end at a stake of 1 €, because the expected sums below are fixed at 100 cents. An
 * entry without `receipts` skips that part of the tests.
 */
const GAMES: Game[] = [
  {
    name: '10eMarbo',
    calls: purchaseCalls('10emarbo'),
    lastCall: 'amounts',
    fill: (page) => fillSlip(page, { numbers: [7] }),
    toSummary: 'CONFERMA',
    toOptions: 'Torna indietro',
    receipts: { fold: 'Maggiori dettagli', show: 'Scopri' },
    playAgain: (page) => press(page, 'GIOCA ANCORA'),
  },
  {
    name: 'Marbo',
    calls: purchaseCalls('marbo'),
    lastCall: 'combinations',
    fill: (page) => fillMarbo(page, { numbers: [7, 21] }),
    toSummary: TO_SUMMARY,
    toOptions: 'Chiudi il riepilogo',
    receipts: { fold: 'Dettagli schedina', show: 'Mostra ID Giocata' },
    // There is a detour by the home screen here, but it ends where the others do: at the empty
    // numbers step, which `counterOf` checks.
    async playAgain(page) {
      await press(page, 'Torna in Home')
      await expectHome(page)
      await openGame(page, 'Marbo')
    },
  },
  {
    name: 'Dorabella',
    calls: purchaseCalls('daily'),
    lastCall: 'combinations',
    fill: fillDorabella,
    toSummary: 'Vai al riepilogo',
    toOptions: 'Chiudi il riepilogo',
    playAgain: (page) => press(page, /^HAI ALTRI NUMERI/),
  },
]

/**
 * How far `breakCall` moves the page's clock for a late answer. It must reach the app's own limit,
 * yet stay below the hour that `silence` delays its answer.
 */
const TIME_OUT_MS = 30_000
/**
 * One step of the page's clock while the state of a purchase is asked for again and again.
 */
const POLL_PAUSE_MS = 3000

const UNAVAILABLE = /Servizio non (è )?disponibile/
/**
 * Told when the purchase request itself has failed: no ID has reached the app, so none can be
 * named. Once the purchase is answered, the text below with its twelve digits is due.
 */
const MAY_BE_PAID = 'lo stato della tua transazione risulta in elaborazione'
const MAY_BE_PAID_WITH_ID = /lo stato della tua transazione \(ID \d{12}\) risulta in elaborazione/

/**
 * Compared with `toEqual`, so an additional movement fails a test just as a wrong sum does.
 */
const NOT_SENT = { purchaseRequests: 0, spentCents: 0, movementsCents: [] }
/**
 * The request has reached the operator, but no money has moved.
 */
const NOT_CHARGED = { ...NOT_SENT, purchaseRequests: 1 }
/**
 * 1 € is 100 cents: one request and a single movement of -100. A win would append a second
 * movement and break the comparison.
 */
const CHARGED_ONCE = { purchaseRequests: 1, spentCents: 100, movementsCents: [-100] }

/**
 * The ways in which no usable reply comes at all. They stand apart from `WAYS` because the version
 * test takes only these.
 */
const NO_ANSWER: Record<string, Fault> = {
  'status 500': { kind: 'status', status: 500 },
  cut: { kind: 'cut' },
  'cut after it was carried out': { kind: 'cut', afterwards: true },
  'no JSON': { kind: 'text', text: '<html>Bad gateway</html>' },
  silence: { kind: 'late', delayMs: 3_600_000 },
}
/**
 * Adds replies that do arrive but carry broken data or a refusal, which makes eight ways in all.
 */
const WAYS: Record<string, Fault> = {
  ...NO_ANSWER,
  'unreadable data': { kind: 'data', data: { esito: 'OK', giocate: [null] } },
  refused: { kind: 'refusal', esito: 'KO', messaggio: 'ERRORE_GENERICO' },
  'unknown word': { kind: 'refusal', messaggio: 'MAI_SENTITO' },
}

/** Breaks the next request of the path, and lets the app's patience run out if no answer comes. */
async function breakCall(
  { page, operator }: { page: Page; operator: Operator },
  path: string,
  fault: Fault,
  ask: () => Promise<void>,
) {
  // Armed before asking, since the fault waits for the next request of this path.
  operator.fail(path, fault)
  await ask()
  // Waits until a request has used the fault up. Otherwise the clock could jump before the request
  // is on its way, and the fault would hit a later one.
  await expect.poll(() => operator.faults.isArmed(path)).toBe(false)
  // Moves only the page's clock, so the limit of 30 seconds passes without a real wait.
  if (fault.kind === 'late') await page.clock.fastForward(TIME_OUT_MS)
}

/** Keeps the requests on their way until the returned function is called. */
async function holdBack(page: Page, address: RegExp) {
  // A promise runs its executor at once, so `release` is set before the function returns; the `!`
  // tells the compiler so.
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  // The route stays in place after the release and then lets requests through without delay.
  // `fallback` hands on to routes registered earlier, so calling `holdBack` again in a loop works:
  // the newest one holds, the older ones are already open.
  await page.route(address, (route) => released.then(() => route.fallback()))
  return release
}

/**
 * Leaves the screen by an event on the app's bus, with no button pressed, so it also works while a
 * purchase has its screen blocked.
 */
async function followLinkHome(page: Page) {
  await page.evaluate(() => window.brivana!.BUS.emit('OPEN-DEEP-LINK', 'home'))
  await expectHome(page)
}

/**
 * Starts at the filled options. With the pre-validation unbroken, this press is enough to reach
 * the confirmation.
 */
async function confirmSlip(page: Page, game: Game) {
  await press(page, game.toSummary)
  await expectStep(page, 'confirm')
}

/**
 * Builds the steps of a game's purchase. Those of the confirmation are the same for each game; the
 * filling and the way to a new play come from the game itself.
 */
function counterOf(game: Game): Counter {
  const { name, calls, lastCall, playAgain, fill, toOptions } = game
  return {
    name,
    calls,
    lastCall,
    screen: step,
    buyLabel: 'ONLINE',
    neighbours: ['PUNTO VENDITA', toOptions],
    open: (page) => openGame(page, name),
    async prepare(page) {
      await fill(page)
      await confirmSlip(page, game)
    },
    expectReady: (page) => expectStep(page, 'confirm'),
    // Goes back to the options and forward again. A purchase that may be paid leaves the button
    // disabled, and this is the way to get it free with the same slip.
    async prepareAgain(page) {
      await press(page, toOptions)
      await confirmSlip(page, game)
    },
    expectBought: (page) => expectStep(page, 'bought'),
    async playAgain(page) {
      // This is the game's own function from the destructuring above, not a call of the method to
      // itself.
      await playAgain(page)
      await expectStep(page, 'numbers')
    },
  }
}

/** Its draw is held at once: a win would add a movement. */
async function prepareQuickPlay(page: Page) {
  await page.request.post('/operator/outcomes', { data: { next: ['PERDENTE'] } })
  await openQuickPlay(page)
}

/**
 * Serves twice: as the way to a new play, and as the first half of preparing the same one again.
 */
async function leaveQuickPlay(page: Page) {
  await button(quickPlay(page), 'Chiudi').click()
  await expectHome(page)
}

/**
 * Has no `lastCall`, so the row for it is passed over and the quick play gets one test fewer than
 * a game.
 */
const QUICK_PLAY: Counter = {
  name: 'the quick play',
  calls: purchaseCalls(),
  screen: quickPlay,
  buyLabel: 'ACQUISTA',
  neighbours: ['Modifica'],
  // Nothing to open: `prepare` starts from the screen that is already there.
  open: () => Promise.resolve(),
  prepare: prepareQuickPlay,
  expectReady: expectNoWaiting,
  // There is no step to go back to here, so the play is closed and proposed anew.
  async prepareAgain(page) {
    await leaveQuickPlay(page)
    await prepareQuickPlay(page)
  },
  // The button's absence alone would not do, as something may still be loading; the second check
  // waits for that to end.
  async expectBought(page) {
    await expect(button(quickPlay(page), 'ACQUISTA')).toHaveCount(0)
    await expectNoWaiting(page)
  },
  playAgain: leaveQuickPlay,
}

test.use(WITHOUT_MOTION)

// All of this comes before `openApp`, so that it already holds when the app starts. The browser
// logs failed loads on its console, and broken requests cause them on purpose.
test.beforeEach(async ({ page, operator, expectedConsole }) => {
  expectedConsole.push(/Failed to load resource/)
  operator.clock.set(PLAYING_TIME)
  await readQuickly(page)
  await skipProcessing(page, operator)
  await skipTutorial(page)
  await openApp(page)
})

// Runs while the file is loaded and declares the tests. A game's two blocks for broken requests
// share one title, so the titles of the tests inside must differ.
for (const counter of [...GAMES.map(counterOf), QUICK_PLAY]) {
  test.describe(`${counter.name}: a broken request`, () => testBrokenPurchases(counter))
  test.describe(counter.name, () => testImpatience(counter))
}
for (const game of GAMES) {
  test.describe(`${game.name}: a broken request`, () => testBrokenRequests(game))
}

// In the quick play the buying button sends the pre-validation, whereas a game sends it on the way
// to the confirmation. Hence a test of its own.
test('the quick play: a broken pre-validation costs nothing, and can be repeated', async ({
  page,
  operator,
}) => {
  const { calls, prepare, expectReady, expectBought } = QUICK_PLAY
  const buy = () => clickOnceRead(button(quickPlay(page), 'ACQUISTA'))
  await logIn(page)
  await prepare(page)
  // One watch spans all eight ways: a single purchase sent in any of them would show in the check
  // after the loop.
  const account = watchAccount(operator)
  for (const [way, fault] of Object.entries(WAYS)) {
    await test.step(way, async () => {
      await breakCall({ page, operator }, calls.prevalidation, fault, buy)
      await answer(page, UNAVAILABLE)
      await expectReady(page)
    })
  }
  expect(account()).toEqual(NOT_SENT)

  await buy()
  await expectBought(page)
  // Still counted from before the broken attempts, so this also proves that none of them was
  // carried out later.
  expect(account()).toEqual(CHARGED_ONCE)
})

/**
 * Breaks one request per test, from the purchase onwards. From there money may have moved, so the
 * app must speak of a purchase in process and keep the button disabled, rather than report a
 * failure that invites a second payment.
 */
function testBrokenPurchases(counter: Counter) {
  const { calls, lastCall, screen, buyLabel } = counter
  const buy = (page: Page) => clickOnceRead(button(screen(page), buyLabel))

  test.slow() // each takes all the ways on one page

  // The last entry says whether money has moved. For the purchase only the fault with `afterwards`
  // lets it be carried out before the cut; the later requests follow a purchase that has been
  // made.
  for (const [call, told, isCharged] of [
    ['purchase', MAY_BE_PAID, (fault: Fault) => 'afterwards' in fault],
    ['status', /lo stato della tua transazione .*risulta in elaborazione/, () => true],
    ['detail', MAY_BE_PAID_WITH_ID, () => true],
    [lastCall, MAY_BE_PAID_WITH_ID, () => true],
  ] as const) {
    if (!call) continue
    test(`for the ${call} is never told as a plain failure, nor sent again`, async ({
      page,
      operator,
    }) => {
      await logIn(page)
      await counter.open(page)
      await counter.prepare(page)
      for (const [way, fault] of Object.entries(WAYS)) {
        // The amounts are good whenever `esito` is "OK".
        if (call === 'amounts' && way === 'unknown word') continue
        await test.step(way, async () => {
          // A new watch for each way, as every round sends a purchase of its own.
          const account = watchAccount(operator)
          await breakCall({ page, operator }, calls[call], fault, () => buy(page))
          await answer(page, told)
          await counter.expectReady(page)
          // The screen is free again, but this slip cannot be sent a second time from here.
          await expect(button(screen(page), buyLabel)).toBeDisabled()
          expect(account(), way).toEqual(isCharged(fault) ? CHARGED_ONCE : NOT_CHARGED)

          await counter.prepareAgain(page)
        })
      }

      // After all the broken rounds, an undisturbed purchase must still go through on the same
      // page.
      const account = watchAccount(operator)
      await buy(page)
      await counter.expectBought(page)
      expect(account()).toEqual(CHARGED_ONCE)
    })
  }
}

/**
 * Covers the requests that a game may simply repeat, because they buy nothing, and the version,
 * whose failure ends in a reload.
 */
function testBrokenRequests(game: Game) {
  test.slow()

  test('for the pre-validation or the receipts costs nothing, and can be repeated', async ({
    page,
    operator,
  }) => {
    const account = watchAccount(operator)
    // Presses the same button for each way. `stays` is the step on which the failure must leave
    // the player, or the next press would not find its button.
    const breakInEachWay = async (path: string, name: string, stays: 'options' | 'bought') => {
      for (const [way, fault] of Object.entries(WAYS)) {
        await test.step(`${name}: ${way}`, async () => {
          await breakCall({ page, operator }, path, fault, () => press(page, name))
          await answer(page, UNAVAILABLE)
          await expectStep(page, stays)
        })
      }
    }
    await logIn(page)
    await openGame(page, game.name)
    await game.fill(page)
    await breakInEachWay(game.calls.prevalidation, game.toSummary, 'options')
    expect(account()).toEqual(NOT_SENT)

    // The same button once more, now unbroken: the refused attempts must not have spoilt the slip.
    await confirmSlip(page, game)
    await buyOnline(page)
    if (game.receipts) {
      // The question about notifications follows the purchase and has to be answered before the
      // details can be unfolded.
      await answerNotifications(page)
      await press(page, game.receipts.fold)
      await breakInEachWay(game.calls.receipts, game.receipts.show, 'bought')
      await press(page, game.receipts.show)
      await expect(sheet(page, 'ID schedina').getByRole('listitem')).toHaveCount(1)
    }
    // The broken requests for receipts come after the payment and must not add to it.
    expect(account()).toEqual(CHARGED_ONCE)
  })

  // Nobody logs in here: the version is asked for before any purchase is sent.
  test('for the version sends no purchase, and ends in a new start with the same slip', async ({
    page,
    operator,
  }) => {
    const account = watchAccount(operator)
    await openGame(page, game.name)
    await game.fill(page)
    await confirmSlip(page, game)
    for (const [way, fault] of Object.entries(NO_ANSWER)) {
      await test.step(way, async () => {
        await breakCall({ page, operator }, game.calls.version, fault, () => press(page, 'ONLINE'))
        await expect(message(page)).toContainText('Si è verificato un errore.')
        // The wait for `load` has to begin together with the click; begun after it, it could miss
        // the reload.
        await Promise.all([page.waitForEvent('load'), clickOnceRead(button(message(page), 'Ok'))])
        expect(account()).toEqual(NOT_SENT)

        // The page has started anew, yet this button leads straight to the confirmation with the
        // slip kept, which also makes the next round possible.
        await button(page, `Gioca ${game.name}`).click()
        await expectStep(page, 'confirm')
        // Accepts the sign on either side of the amount: "€ 1", "1 €" or "1,00 €".
        await expect(step(page)).toContainText(/Importo totale\s*(€ 1|1(,00)? €)/)
      })
    }
  })
}

function testImpatience(counter: Counter) {
  const { calls, screen, buyLabel, neighbours } = counter
  const buyButton = (page: Page) => button(screen(page), buyLabel)

  test('a purchase that stays in process is given up after seven answers', async ({
    page,
    operator,
  }) => {
    await logIn(page)
    await counter.open(page)
    await counter.prepare(page)
    const account = watchAccount(operator)
    // Ninety-nine refusals are far more than the seven that get asked for, so it is the app that
    // gives up and not the fault that runs out.
    operator.fail(calls.status, { kind: 'refusal', messaggio: 'ELABORAZIONE' }, 99)
    await clickOnceRead(buyButton(page))
    // Each go skips one pause and then looks briefly for the message. The small steps leave the
    // answers time to arrive in between, which one long jump would not.
    await expect(async () => {
      await page.clock.fastForward(POLL_PAUSE_MS)
      await expect(message(page)).toContainText(MAY_BE_PAID_WITH_ID, { timeout: 100 })
    }).toPass({ intervals: [100] })
    await answer(page, MAY_BE_PAID_WITH_ID)

    await expectNoWaiting(page)
    await expect(buyButton(page)).toBeDisabled()
    // Counted at the operator, after the waiting has ended: the app asked seven times and then
    // stopped.
    expect(operator.requests.list('statoSchedina')).toHaveLength(7)
    expect(account()).toEqual(CHARGED_ONCE)
  })

  test('a purchase whose screen has gone is told, paid or in doubt, and renews the balance', async ({
    page,
    operator,
    context,
  }) => {
    await logIn(page)
    // Two rounds: online the purchase is confirmed, offline its state cannot be learnt.
    for (const [isOnline, told] of [
      [true, 'è stata acquistata'],
      [false, MAY_BE_PAID_WITH_ID],
    ] as const) {
      await counter.open(page)
      await counter.prepare(page)
      const account = watchAccount(operator)
      // Holds the question for the state, not the purchase: the money has moved by then, but the
      // app does not know it yet.
      const release = await holdBack(page, /statoSchedina/)
      // Listens before the click, since the request could otherwise leave unnoticed.
      const sent = page.waitForRequest(/statoSchedina/)
      await clickOnceRead(buyButton(page))
      await sent
      await followLinkHome(page)
      // Changes nothing in the first round. In the second the network must be gone before the
      // release, so that the held request fails.
      await context.setOffline(!isOnline)
      // Begun before the release, because the balance may be asked for as soon as the result is
      // known.
      const balance = page.waitForResponse(/saldo/i)
      release()
      if (isOnline && counter !== QUICK_PLAY) await answerNotifications(page)
      await button(message(page).filter({ hasText: told }), 'OK').click()
      // The balance can only arrive with the network back, so this has to come before the wait for
      // it.
      await context.setOffline(false)
      await balance
      expect(account()).toEqual(CHARGED_ONCE)
    }
  })

  test('one slip is paid once, however often a finger or a key presses', async ({
    page,
    operator,
  }) => {
    const { keyboard, touchscreen } = page
    // Measures the button once and then touches its centre: at x 20 and width 100, that is 70.
    // Bare touches skip Playwright's checks, so they land even on a disabled or covered button, as
    // a finger's would.
    async function tapThrice(name: string) {
      const { x, y, width, height } = (await button(screen(page), name).boundingBox())!
      for (let tap = 0; tap < 3; tap += 1) await touchscreen.tap(x + width / 2, y + height / 2)
    }
    const presses = {
      taps: () => tapThrice(buyLabel),
      'a double click': () => buyButton(page).dblclick(),
      async 'Enter and the space bar'() {
        await buyButton(page).focus()
        for (const key of ['Enter', 'Enter', 'Space', 'Enter']) await keyboard.press(key)
      },
      // What a screen reader sends: nothing has been drawn between two of them.
      'clicks in one go': () =>
        screen(page).evaluate(
          (pane, names) => {
            // The buttons are gathered once, before the first click, so the clicks reach the same
            // elements whatever the app changes meanwhile.
            const buttons = [...pane.querySelectorAll('button')]
            for (const name of names) {
              buttons.find((one) => (one.ariaLabel ?? one.textContent.trim()) === name)!.click()
            }
          },
          [buyLabel, buyLabel, ...neighbours],
        ),
    }

    await logIn(page)
    await counter.open(page)
    for (const [index, [way, pressOnline]] of Object.entries(presses).entries()) {
      await test.step(way, async () => {
        await counter.prepare(page)
        // A trial click makes Playwright's checks without pressing, and so waits until the button
        // can be hit. The bare touches that follow would not wait.
        await buyButton(page).click({ trial: true }) // it takes no tap at first
        const account = watchAccount(operator)
        // Holds the purchase itself, so that the presses around it fall into the time while it is
        // running.
        const release = await holdBack(page, /acquistoGiocata/)
        const sent = page.waitForRequest(/acquistoGiocata/)
        await pressOnline()
        await sent
        await pressAround()
        release()

        await counter.expectBought(page)
        // The quick play files no slip of which the app could tell something later.
        if (index === 0 && counter !== QUICK_PLAY) await answerNotifications(page)
        expect(account(), way).toEqual(CHARGED_ONCE)
        await counter.playAgain(page)
      })
    }
    // The neighbours were pressed too, "PUNTO VENDITA" among them; no booking may have come of it.
    expect(await listBookings(operator)).toEqual([])

    /** While the purchase runs. */
    async function pressAround() {
      for (const name of neighbours) await tapThrice(name)
      // Shift+Tab moves the focus, so the last Enter goes to whatever the keyboard can still
      // reach.
      for (const key of ['Enter', 'Escape', 'Shift+Tab', 'Enter']) await keyboard.press(key)
    }
  })
}

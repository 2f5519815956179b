import type { Page } from '@playwright/test'
import type { Fault } from '../operator/Faults'
import type { Operator } from '../operator/Operator'
import { logIn } from './account'
import { expect, openApp, skipTutorial, test } from './app'
import { expectNoWaiting, listBookings } from './cart'
import { fillDorabella } from './dorabella'
import {
  answer,
  answerNotifications,
  button,
  buyOnline,
  expectHome,
  expectStep,
  fillSlip,
  message,
  openGame,
  PLAYING_TIME,
  press,
  purchaseCalls,
  sheet,
  skipProcessing,
  step,
  watchAccount,
  WITHOUT_MOTION,
} from './game'
import { fillMarbo, TO_SUMMARY } from './marbo'

interface Game {
  name: string
  calls: ReturnType<typeof purchaseCalls>
  /** The request that ends a purchase. */
  lastCall: 'amounts' | 'combinations'
  /** From the empty numbers step to the options of a play of 1 €. */
  fill: (page: Page) => Promise<void>
  toSummary: string
  toOptions: string
  /** Where the receipts are a request of their own: the button that unfolds them, and theirs. */
  receipts?: { fold: string; show: string }
  /** From the result to the empty numbers step. */
  playAgain: (page: Page) => Promise<void>
}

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

const TIME_OUT_MS = 30_000
const POLL_PAUSE_MS = 3000

const UNAVAILABLE = /Servizio non (è )?disponibile/
const MAY_BE_PAID = 'lo stato della tua transazione risulta in elaborazione'
const MAY_BE_PAID_WITH_ID = /lo stato della tua transazione \(ID \d{12}\) risulta in elaborazione/

const NOT_SENT = { purchaseRequests: 0, spentCents: 0, movementsCents: [] }
const NOT_CHARGED = { ...NOT_SENT, purchaseRequests: 1 }
const CHARGED_ONCE = { purchaseRequests: 1, spentCents: 100, movementsCents: [-100] }

const NO_ANSWER: Record<string, Fault> = {
  'status 500': { kind: 'status', status: 500 },
  cut: { kind: 'cut' },
  'cut after it was carried out': { kind: 'cut', afterwards: true },
  'no JSON': { kind: 'text', text: '<html>Bad gateway</html>' },
  silence: { kind: 'late', delayMs: 3_600_000 },
}
const WAYS: Record<string, Fault> = {
  ...NO_ANSWER,
  'unreadable data': { kind: 'data', data: { esito: 'OK', giocate: [null] } },
  refused: { kind: 'refusal', esito: 'KO', messaggio: 'ERRORE_GENERICO' },
  'unknown word': { kind: 'refusal', messaggio: 'MAI_SENTITO' },
}

const online = (page: Page) => button(step(page), 'ONLINE')

/** Breaks the next request of the path, and lets the app's patience run out if no answer comes. */
async function breakCall(
  { page, operator }: { page: Page; operator: Operator },
  path: string,
  fault: Fault,
  ask: () => Promise<void>,
) {
  operator.fail(path, fault)
  await ask()
  await expect.poll(() => operator.faults.isArmed(path)).toBe(false)
  if (fault.kind === 'late') await page.clock.fastForward(TIME_OUT_MS)
}

/** Keeps the requests on their way until the returned function is called. */
async function holdBack(page: Page, address: RegExp) {
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(address, (route) => released.then(() => route.fallback()))
  return release
}

async function confirmSlip(page: Page, game: Game) {
  await press(page, game.toSummary)
  await expectStep(page, 'confirm')
}

async function prepareSlip(page: Page, game: Game) {
  await openGame(page, game.name)
  await game.fill(page)
  await confirmSlip(page, game)
}

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator, expectedConsole }) => {
  expectedConsole.push(/Failed to load resource/)
  operator.clock.set(PLAYING_TIME)
  await page.clock.install()
  await skipProcessing(page, operator)
  await skipTutorial(page)
  await openApp(page)
})

for (const game of GAMES) {
  test.describe(`${game.name}: a broken request`, () => testBrokenRequests(game))
  test.describe(game.name, () => testImpatience(game))
}

function testBrokenRequests(game: Game) {
  test.slow() // each takes all the ways on one page

  for (const [call, told, isCharged] of [
    ['purchase', MAY_BE_PAID, (fault: Fault) => 'afterwards' in fault],
    ['status', /lo stato della tua transazione .*risulta in elaborazione/, () => true],
    ['detail', MAY_BE_PAID_WITH_ID, () => true],
    [game.lastCall, MAY_BE_PAID_WITH_ID, () => true],
  ] as const) {
    test(`for the ${call} is never told as a plain failure, nor sent again`, async ({
      page,
      operator,
    }) => {
      await logIn(page)
      await prepareSlip(page, game)
      for (const [way, fault] of Object.entries(WAYS)) {
        // The amounts are good whenever `esito` is "OK".
        if (call === 'amounts' && way === 'unknown word') continue
        await test.step(way, async () => {
          const account = watchAccount(operator)
          await breakCall({ page, operator }, game.calls[call], fault, () => press(page, 'ONLINE'))
          await answer(page, told)
          await expectStep(page, 'confirm')
          await expect(online(page)).toBeDisabled()
          expect(account(), way).toEqual(isCharged(fault) ? CHARGED_ONCE : NOT_CHARGED)

          await press(page, game.toOptions)
          await confirmSlip(page, game)
        })
      }

      const account = watchAccount(operator)
      await buyOnline(page)
      expect(account()).toEqual(CHARGED_ONCE)
    })
  }

  test('for the pre-validation or the receipts costs nothing, and can be repeated', async ({
    page,
    operator,
  }) => {
    const account = watchAccount(operator)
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

    await confirmSlip(page, game)
    await buyOnline(page)
    if (game.receipts) {
      await answerNotifications(page)
      await press(page, game.receipts.fold)
      await breakInEachWay(game.calls.receipts, game.receipts.show, 'bought')
      await press(page, game.receipts.show)
      await expect(sheet(page, 'ID schedina').getByRole('listitem')).toHaveCount(1)
    }
    expect(account()).toEqual(CHARGED_ONCE)
  })

  test('for the version sends no purchase, and ends in a new start', async ({ page, operator }) => {
    const account = watchAccount(operator)
    for (const [way, fault] of Object.entries(NO_ANSWER)) {
      await test.step(way, async () => {
        await prepareSlip(page, game)
        await breakCall({ page, operator }, game.calls.version, fault, () => press(page, 'ONLINE'))
        await expect(message(page)).toContainText('Si è verificato un errore.')
        await Promise.all([page.waitForEvent('load'), button(message(page), 'Ok').click()])
        expect(account()).toEqual(NOT_SENT)
      })
    }
  })
}

function testImpatience(game: Game) {
  test('a purchase that stays in process is given up after seven answers', async ({
    page,
    operator,
  }) => {
    await logIn(page)
    await prepareSlip(page, game)
    const account = watchAccount(operator)
    operator.fail(game.calls.status, { kind: 'refusal', messaggio: 'ELABORAZIONE' }, 99)
    await press(page, 'ONLINE')
    await expect(async () => {
      await page.clock.fastForward(POLL_PAUSE_MS)
      await expect(message(page)).toContainText(MAY_BE_PAID_WITH_ID, { timeout: 100 })
    }).toPass({ intervals: [100] })
    await answer(page, MAY_BE_PAID_WITH_ID)

    await expectNoWaiting(page)
    await expect(online(page)).toBeDisabled()
    expect(operator.requests.list('statoSchedina')).toHaveLength(7)
    expect(account()).toEqual(CHARGED_ONCE)
  })

  test('one slip is paid once, however often a finger or a key presses', async ({
    page,
    operator,
  }) => {
    const { keyboard, touchscreen } = page
    async function tapThrice(name: string) {
      const { x, y, width, height } = (await button(step(page), name).boundingBox())!
      for (let tap = 0; tap < 3; tap += 1) await touchscreen.tap(x + width / 2, y + height / 2)
    }
    const presses = {
      taps: () => tapThrice('ONLINE'),
      'a double click': () => online(page).dblclick(),
      async 'Enter and the space bar'() {
        await online(page).focus()
        for (const key of ['Enter', 'Enter', 'Space', 'Enter']) await keyboard.press(key)
      },
      // What a screen reader sends: nothing has been drawn between two of them.
      'clicks in one go': () =>
        step(page).evaluate((pane, toOptions) => {
          const buttons = [...pane.querySelectorAll('button')]
          for (const name of ['ONLINE', 'ONLINE', 'PUNTO VENDITA', toOptions]) {
            buttons.find((one) => (one.ariaLabel ?? one.textContent.trim()) === name)!.click()
          }
        }, game.toOptions),
    }

    await logIn(page)
    await openGame(page, game.name)
    for (const [index, [way, pressOnline]] of Object.entries(presses).entries()) {
      await test.step(way, async () => {
        await game.fill(page)
        await confirmSlip(page, game)
        const account = watchAccount(operator)
        const release = await holdBack(page, /acquistoGiocata/)
        const sent = page.waitForRequest(/acquistoGiocata/)
        await pressOnline()
        await sent
        await pressAround()
        release()

        await expectStep(page, 'bought')
        if (index === 0) await answerNotifications(page)
        expect(account(), way).toEqual(CHARGED_ONCE)
        await game.playAgain(page)
        await expectStep(page, 'numbers')
      })
    }
    expect(await listBookings(operator)).toEqual([])

    /** While the purchase runs. */
    async function pressAround() {
      await tapThrice(game.toOptions)
      await tapThrice('PUNTO VENDITA')
      for (const key of ['Enter', 'Escape', 'Shift+Tab', 'Enter']) await keyboard.press(key)
    }
  })
}

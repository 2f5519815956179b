import type { Page } from '@playwright/test'
import {
  drag,
  expect,
  expectAccessible,
  openApp,
  skipConsent,
  skipTutorial,
  test,
} from './steps/app'
import {
  answer,
  button,
  chooseNumbers,
  confirmSlip,
  expectHome,
  expectNumbers,
  expectStep,
  expectTotal,
  openGame,
  openTab,
  PLAYING_TIME,
  prepareSlip,
  press,
  step,
} from './steps/game'
import {
  fillMarbo,
  goToOptions,
  openMarbo,
  stakeButton,
  stakeSheet,
  typeStake,
} from './steps/marbo'
import { pressBack } from './steps/partnerPage'
import { buyButton, openQuickPlay, quickPlay } from './steps/quickPlay'

/**
 * Serves as the number of rounds and as the limit for growth: one listener forgotten on each walk
 * makes 30 more, which is no longer less than 30, so the test fails.
 */
const WALKS = 30

const answerExit = (page: Page, label: string) =>
  answer(page, 'I tuoi progressi verranno cancellati', label)

/** What the app has asked of the pretended phone, by operation. */
const countCalls = (page: Page, operation: string) =>
  page.evaluate(
    (name) => window.brivana!.standIns.calls.filter((call) => call.operation === name).length,
    operation,
  )

test.beforeEach(async ({ page }) => {
  await skipTutorial(page)
  await skipConsent(page)
})

test("the phone's back button retraces the screens, then leaves the app", async ({ page }) => {
  await openApp(page)
  await page.getByRole('navigation').getByText('News&info').click()
  await expect(page).toHaveURL(/#\/newsinfo$/)
  await page.getByRole('navigation').getByText('Giocate').click()
  await expect(page).toHaveURL(/#\/store$/)
  await expectAccessible(page)

  await pressBack(page)
  await expect(page).toHaveURL(/#\/newsinfo$/)
  await pressBack(page)
  await expect(page).toHaveURL(/#\/home$/)
  // The two steps back so far had screens to return to. Only the third, made on the home, may send
  // the app to the background, so the count goes from 0 to 1.
  expect(await countCalls(page, 'NativeShell.moveToBackground')).toBe(0)
  await pressBack(page)
  expect(await countCalls(page, 'NativeShell.moveToBackground')).toBe(1)
})

test("the browser's back leads through a slip, and asks before it is lost", async ({
  page,
  operator,
}) => {
  operator.clock.set(PLAYING_TIME)
  await openApp(page)
  await openTab(page, 'Giocate')
  await expect(page).toHaveURL(/#\/store$/)
  await prepareSlip(page)
  // The prepared slip stands at its confirmation. One step back shows the options, and confirming
  // goes forward again, so that the two steps back below lead from the confirmation over the
  // options to the numbers.
  await page.goBack()
  await expectStep(page, 'options')
  await confirmSlip(page)

  await page.goBack()
  await page.goBack()
  await expectStep(page, 'numbers')
  await page.goForward()
  await expect(page).toHaveURL(/#\/home#1$/) // there is nothing any more
  // From the numbers a step back would drop the slip, so the app asks. Going on must keep 7, 21
  // and 45; the same step is then made again and answered with leaving.
  await page.goBack()
  await answerExit(page, 'CONTINUA A GIOCARE')
  await expectNumbers(page, [7, 21, 45])
  await page.goBack()
  await answerExit(page, 'ESCI')
  await expectHome(page)

  await openMarbo(page)
  await fillMarbo(page)
  await stakeButton(page, 'Ambo').click()
  await expect(stakeSheet(page)).toBeVisible()
  // The open sheet takes this step back for itself: it closes, and the slip stays at its options.
  await page.goBack()
  await expect(stakeSheet(page)).toBeHidden()
  await expectStep(page, 'options')
  // A reload does not bring the slip back but ends on the home. The step after it must reach the
  // store tab opened at the start, and not a step of the lost slip.
  await page.reload()
  await expect(page.locator('#splash-container')).toHaveCount(0)
  await expectHome(page)
  await page.goBack()
  await expect(page).toHaveURL(/#\/store$/)
})

test('a step back finds a screen where it was left, a tab opens it at its top', async ({
  page,
  operator,
}) => {
  operator.clock.set(PLAYING_TIME)
  const place = () => page.locator('main').evaluate((main) => main.scrollTop)
  await openApp(page)
  await button(page, /^Segui l'estrazione/)
    .first()
    .scrollIntoViewIfNeeded()
  // Scrolling into view may move nothing if the button is already visible. The extra 50 pixels and
  // the check below make sure that the remembered place is not 0, which a screen opened at its top
  // would match as well.
  await page.locator('main').evaluate((main) => main.scrollBy(0, 50))
  const homePlace = await place()
  expect(homePlace).toBeGreaterThan(0)
  for (const leave of [() => page.goBack(), () => button(page, 'Indietro').click()]) {
    await button(page, /^Segui l'estrazione/)
      .first()
      .click()
    await expect(page).toHaveURL(/\/estrazioneFrequente\b/)
    await expect(page.locator('.draw-show')).toBeVisible()
    await leave()
    await expectHome(page)
    // Polled, because the scroll position may be set only after the home has appeared.
    await expect.poll(place).toBe(homePlace)
  }

  await openTab(page, 'News')
  const link = button(page, 'Autoesclusione')
  await link.click()
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Autoesclusione')
  await button(page, 'Indietro').click()
  await expect(link).toBeInViewport()
  await openTab(page, 'Home')
  await expectHome(page)
  // The same home that came back at its old place twice now starts at 0, because a tab opened it
  // and not a step back.
  expect(await place()).toBe(0)
})

test('a swipe upwards scrolls, and one to the side is no way back', async ({ page }) => {
  await openApp(page)
  await page.getByRole('navigation').getByText('Conto Gioco').click()
  // A drag of 300 pixels to the right, then one of 100 upwards. The address is checked after both,
  // so neither may have left the profile.
  await drag(page, page.getByRole('heading', { name: 'Accedi al tuo conto gioco' }), 300, 0)
  await drag(page, page.getByRole('textbox', { name: 'Username' }), 0, -100)
  await expect
    .poll(() => page.locator('main').evaluate((main) => main.scrollTop))
    .toBeGreaterThan(0)
  await expect(page).toHaveURL(/#\/profile$/)
})

const GAMBLING = 'info/pages/generiche/gioco-responsabile.html'
const NEWS = { body: 'Novità', action: 'OPEN-LINK-INT', target: GAMBLING }

const receive = (page: Page, kind: 'receivePush' | 'receiveInAppMessage', message: object) =>
  page.evaluate(({ kind, message }) => window.brivana!.standIns[kind]({ ...message }), {
    kind,
    message,
  })

test('a push message and a QR link lead to their sections', async ({ page }) => {
  await openApp(page)
  await receive(page, 'receivePush', {
    title: 'Le tue notifiche',
    body: 'Scegli che cosa ricevere.',
    action: 'OPEN-SECTION',
    target: 'notificationsettings',
  })
  // Without wasTapped the app only shows the message, and the section opens on this click. The
  // next message carries wasTapped and must open its page with no click at all.
  await page.getByText('Scegli che cosa ricevere.').click()
  await expect(page).toHaveURL(/#\/profile\/settings\/notificationsettings$/)
  await expect(page.getByText('Scegli che cosa ricevere.')).toBeHidden()
  await expectAccessible(page)

  // This one was tapped on the phone's own banner.
  await receive(page, 'receivePush', { ...NEWS, wasTapped: true })
  await expect(page).toHaveURL(/#\/newsinfo\/pages\/generiche\/gioco-responsabile$/)
  await expect(page.frameLocator('iframe:visible').getByText('Gioca con misura')).toBeVisible()
  await expectAccessible(page)

  await page.evaluate(() =>
    window.brivana!.standIns.openQrLink({ path: '/estrazioni', queryString: 's=1' }),
  )
  await expect(page).toHaveURL(/#\/home$/)
})

/** One page after the other, and back by the phone's way and by the page's own. */
async function readMessages(page: Page) {
  // Being in the viewport matters here: a page covered by position or moved aside could still be
  // in the document.
  const expectPage = (text: string) =>
    expect(page.frameLocator('iframe').getByText(text)).toBeInViewport()
  await receive(page, 'receivePush', NEWS)
  await button(page, 'Novità').click()
  await expectPage('Gioca con misura')
  const prizes = { action: 'OPEN-SECTION', target: 'vvScopriComeFare' }
  // This second page opens on top of the first without a click. The browser's back must uncover
  // the first page, and the button "Indietro" then leaves that one too. Where this ends is left to
  // the callers to check, as each starts from a different screen.
  await receive(page, 'receiveInAppMessage', prizes)
  await expectPage('Fino a 500 €')
  await page.goBack()
  await expectPage('Gioca con misura')
  await button(page, 'Indietro').click()
}

for (const name of ['10eMarbo', 'Marbo', 'Dorabella']) {
  test(`${name}: a message takes no tap, and its page leads back to the slip`, async ({
    page,
    operator,
  }) => {
    operator.clock.set(PLAYING_TIME)
    // Set so high that the banner does not go away by itself during the test. Its vanishing below
    // can then only come from choosing 45.
    operator.changeDocument('static/configurations.json', {
      configurations: { autoHidePushMessage: { value: 3600 } },
    })
    await openApp(page, '/?device=android')
    await openGame(page, name)
    await chooseNumbers(page, [7, 21])
    await receive(page, 'receivePush', NEWS)
    await expect(button(page, 'Novità')).toBeVisible()
    // Choosing a number does two things at once: the banner goes, and the 45 still counts, as the
    // check of all three pressed numbers shows at the end.
    await chooseNumbers(page, [45])
    await expect(button(page, 'Novità')).toHaveCount(0)

    await readMessages(page)
    await expectStep(page, 'numbers')
    for (const number of ['7', '21', '45']) {
      await expect(button(step(page), number)).toHaveAttribute('aria-pressed', 'true')
    }
  })
}

test('a double tap closes a banner alone, and a tapped message the login in front of it', async ({
  page,
  operator,
}) => {
  operator.clock.set(PLAYING_TIME)
  await openApp(page, '/?device=android')
  await prepareSlip(page)
  await receive(page, 'receivePush', NEWS)
  await button(page.getByRole('article'), 'Chiudi').dblclick() // the game's cross lies under it
  await press(page, 'ONLINE')
  await answer(page, 'devi effettuare l’accesso')
  await expect(page.getByRole('textbox', { name: 'Username' })).toBeVisible()
  // The login is open over the slip when the message arrives. One step back from the message's
  // page must show the confirmation, so the login has to be gone and not merely covered.
  await receive(page, 'receivePush', { ...NEWS, wasTapped: true })
  await button(page, 'Indietro').click()
  await expectStep(page, 'confirm')
})

test('a message waits behind the keypad, whose veil would take its taps', async ({
  page,
  operator,
}) => {
  operator.clock.set(PLAYING_TIME)
  await openApp(page, '/?device=android')
  await openMarbo(page)
  await chooseNumbers(page, [7])
  await goToOptions(page)
  await stakeButton(page, 'Estratto').click()
  await receive(page, 'receivePush', NEWS)
  // Both checks are needed: the message is already in the document, but it must not be visible
  // while the keypad is open. Once the stake is typed, its cross can be clicked.
  await expect(page.getByText('Novità')).toBeAttached()
  await expect(page.getByText('Novità')).toBeHidden()
  await typeStake(page, '1')
  await button(page.getByRole('article'), 'Chiudi').click()
  await expect(page.getByText('Novità')).toHaveCount(0)
  await expectTotal(page, '0,00') // no wheel yet
})

test('the page of a message leads back to the quick play', async ({ page }) => {
  await openApp(page, '/?device=android')
  await openQuickPlay(page, { numeri: [7, 21] })
  await readMessages(page)
  await expect(buyButton(page)).toBeInViewport()
  // Compares the whole list in order, so a number lost or added while reading the messages would
  // fail.
  await expect(quickPlay(page).getByRole('listitem')).toHaveText(['7', '21'])
})

test('a screen that did not come is there after the restart that its message offers', async ({
  page,
  expectedConsole,
}) => {
  expectedConsole.push(/ERR_FAILED/, /Failed to fetch/)
  await openApp(page)
  // Blocked only after the app has started, so that it is the script of the tab's screen that
  // fails and not the start itself.
  await page.route('**/assets/*.js', (route) => route.abort())
  const tab = page.getByRole('navigation').getByText('Conto Gioco')
  await tab.click()
  const retry = page.getByRole('alertdialog').getByRole('button', { name: 'Riprova' })
  await expect(retry).toBeVisible() // until then the browser may ask for the missed file again
  await expectAccessible(page)
  // Lifted before the click, since the restart loads the scripts anew and would fail as well.
  await page.unroute('**/assets/*.js')
  // The wait begins together with the click; begun afterwards, it could miss the load event.
  await Promise.all([page.waitForEvent('load'), retry.click()])
  await expect(page.locator('#splash-container')).toHaveCount(0)
  await tab.click()
  await expect(page.getByRole('textbox', { name: 'Username' })).toBeVisible()
})

test('the same road, again and again, leaves nothing behind', async ({ page }) => {
  await openApp(page)
  const browser = await page.context().newCDPSession(page)
  await browser.send('Performance.enable')

  // Inside the page: single test steps would take ten times as long.
  const walk = (times: number) =>
    page.evaluate(async (count) => {
      const road = [
        ['#/profile', 'input[name=username]'],
        ['#/generic/giocoPartner?type=frame', 'iframe'],
        ['#/home', 'nav button:first-child[aria-current]'],
      ] as const
      for (let step = 0; step < count * road.length; step += 1) {
        // The remainder leads round the three places: step 4 goes to entry 1, the framed game.
        // With 30 walks this makes 90 changes of address.
        const [address, landmark] = road[step % road.length]!
        location.hash = address
        // Waits at least one frame before looking, then until the landmark of the new screen is
        // there. A screen that never comes keeps this loop running until the test times out.
        do await new Promise(requestAnimationFrame)
        while (!document.querySelector(landmark))
      }
    }, times)
  async function countLeftovers() {
    await page.waitForTimeout(1000) // for the last transitions
    // Without this, nodes that are merely waiting to be collected would count as left behind.
    await browser.send('HeapProfiler.collectGarbage')
    const { metrics } = await browser.send('Performance.getMetrics')
    const count = (name: string) => metrics.find((metric) => metric.name === name)!.value
    return {
      busHandlers: await page.evaluate(() => window.brivana!.BUS.size),
      listeners: count('JSEventListeners'),
      elements: count('Nodes'),
    }
  }

  // Three walks to warm up: what is loaded or set up once on a first visit belongs to the baseline
  // and is not taken for a leak.
  await walk(3)
  const first = await countLeftovers()
  await walk(WALKS)
  const last = await countLeftovers()
  expect(last.busHandlers).toBe(first.busHandlers)
  // The browser keeps a few of its own; one forgotten on each walk would make more.
  expect(last.listeners - first.listeners).toBeLessThan(WALKS)
  expect(last.elements - first.elements).toBeLessThan(WALKS)
})

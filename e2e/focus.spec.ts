/*
 * Checks where the keyboard focus goes and what is shut off while something lies over the app: the
 * loading cover, messages, boxes, the login, a video or the splash. The tests drive the app both
 * as a player does and through its services on window.brivana, which lets them raise and lift a
 * cover at an exact moment. Two rules run through them: what lies beneath takes no key or press,
 * and when the upper layer goes, the focus returns to where it was or to a sensible heir. Most
 * start with openSettled, so that no start-up box takes the focus first.
 */
import type { Locator, Page } from '@playwright/test'
import {
  expect,
  expectAccessible,
  openApp,
  skipConsent,
  skipTutorial,
  startLiveDraw,
  test,
} from './steps/app'
import { confirmDorabella, fillDorabella, openDorabella } from './steps/dorabella'
import { button, openTab, PLAYING_TIME } from './steps/game'
import { openLink } from './steps/partnerPage'

const cover = (page: Page) => page.locator('.loading--global')
const username = (page: Page) => page.getByRole('textbox', { name: 'Username' })
const password = (page: Page) => page.getByLabel('Password', { exact: true })

/**
 * Goes straight to the app's service, so a cover lasts exactly as long as the test wants and
 * depends on no request.
 */
const setLoading = (page: Page, isLoading: boolean) =>
  page.evaluate((isOn) => window.brivana!.services.LoadingService!.Loading(isOn), isLoading)

/** Waits until the covers of the start have gone, too: a key pressed under one is lost. */
async function openUncovered(page: Page, address: string) {
  await openApp(page, address)
  // The data come first, then the covers: a count of 0 taken too early could fall before or
  // between the covers of the start.
  await page.waitForFunction(() => window.brivana?.appState.client.retailers)
  await expect(cover(page)).toHaveCount(0)
}

async function openSettled(page: Page, address: string) {
  // Both boxes are dealt with before the page opens. Tests about the tutorial or the consent call
  // openUncovered or skip just one of them.
  await skipTutorial(page)
  await skipConsent(page)
  await openUncovered(page, address)
}

async function chooseRetailer(page: Page) {
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
  await page.getByRole('button', { name: 'Ormavero' }).click()
}

/** Like a purchase: a button whose every press covers the app. It is numbered with its presses. */
async function addBuyButton(page: Page) {
  await page.evaluate(() => {
    const buy = Object.assign(document.createElement('button'), { id: 'buy', textContent: '0' })
    // A square of 60 pixels at the top, above the app's layers, so that the mouse click at 30, 30
    // lands on it.
    buy.style.cssText = 'position:fixed;top:0;width:60px;height:60px;z-index:200'
    buy.onclick = () => {
      // Counted before the cover rises: the number tells how many presses got through.
      buy.textContent = String(Number(buy.textContent) + 1)
      window.brivana!.services.LoadingService!.Loading(true)
    }
    document.body.append(buy)
  })
  return page.locator('#buy')
}

/** As on an iPhone before iOS 15.5. */
const forgetInert = (page: Page) =>
  page.addInitScript(() => {
    // Both ways must go: without the property the app can see that inert is missing, and the
    // changed setAttribute keeps the attribute from working all the same.
    Reflect.deleteProperty(HTMLElement.prototype, 'inert')
    const { setAttribute } = Element.prototype
    Element.prototype.setAttribute = function (name, value) {
      if (name !== 'inert') setAttribute.call(this, name, value)
    }
  })

for (const hasInert of [true, false]) {
  test(`the cover stops keys and clicks ${hasInert ? 'with' : 'without'} inert`, async ({
    page,
  }) => {
    if (!hasInert) await forgetInert(page)
    await openSettled(page, '/#/profile')
    const buy = await addBuyButton(page)
    const { keyboard } = page

    await buy.focus()
    // Sent without waiting in between, as from an impatient hand: the first press raises the
    // cover, the other two must be lost.
    await Promise.all([keyboard.press('Enter'), keyboard.press('Enter'), keyboard.press('Space')])
    for (const key of ['Shift+Tab', 'Enter', 'Tab', 'Space']) await keyboard.press(key)
    // The focus is forced back onto the button from a script; the cover has to take it again and
    // swallow the Enter.
    await buy.focus()
    await keyboard.press('Enter')
    await expect(cover(page)).toBeFocused()
    // A screen reader's click doesn't care what is drawn over its target.
    await cover(page).evaluate((element) => (element.style.pointerEvents = 'none'))
    await page.mouse.click(30, 30)
    // Of all the keys and the click so far, the very first Enter alone counts.
    await expect(buy).toHaveText('1')

    await setLoading(page, false)
    await expect(buy).toBeFocused()
    // The key goes down and isn't released. This is press number 2, and it raises the cover again.
    await keyboard.down('Enter')
    await setLoading(page, false)
    await expect(buy).toBeFocused()
    // A second down without an up is a repeat. A button answers Enter on keydown, so a repeat
    // would press it anew as soon as the cover is gone.
    await keyboard.down('Enter') // still held
    await expect(buy).toHaveText('2')

    await setLoading(page, true)
    // Space differs from Enter: a button answers it on release. Here the key goes down under the
    // cover and comes up after it, which must not count as a press.
    await keyboard.down('Space')
    await setLoading(page, false)
    await expect(buy).toBeFocused()
    await keyboard.down('Space') // still held
    await keyboard.up('Space')
    await expect(buy).toHaveText('2')
  })
}

/** Two presses at one place, as quick as a hand makes them, however busy this computer is. */
async function doubleTap(page: Page, pointer: 'finger' | 'mouse', control: Locator) {
  const { x, y } = (await control.boundingBox())!
  // Speaks to the browser by the DevTools protocol, which accepts a time stamp for each event;
  // this works in Chromium only.
  const input = await page.context().newCDPSession(page)
  const at = { x: x + 20, y: y + 20 }
  const start = Date.now() / 1000
  for (const clickCount of [1, 2]) {
    // In seconds: the presses are stamped 0.1 and 0.2 after the start, so 100 ms apart, even if
    // sending them takes longer.
    const timestamp = start + clickCount / 10
    if (pointer === 'finger') {
      const touch = { timestamp, touchPoints: [at] }
      await input.send('Input.dispatchTouchEvent', { ...touch, type: 'touchStart' })
      await input.send('Input.dispatchTouchEvent', { ...touch, type: 'touchEnd' })
    } else {
      // The second press carries a clickCount of 2, which makes it a double click for the browser.
      const mouse = { ...at, timestamp, clickCount, button: 'left' } as const
      await input.send('Input.dispatchMouseEvent', { ...mouse, type: 'mousePressed' })
      await input.send('Input.dispatchMouseEvent', { ...mouse, type: 'mouseReleased' })
    }
  }
}

for (const pointer of ['finger', 'mouse'] as const) {
  test(`a double tap with the ${pointer} answers one of two questions`, async ({ page }) => {
    await openSettled(page, '/')
    await page.evaluate(() => {
      const buttons = [{ title: 'Compra', action: 'buy' }]
      for (const name of ['Prima', 'Seconda']) {
        const dialogs = window.brivana!.services.AppDialog!
        // Not awaited, since the answer comes later and both questions must be open at once.
        void dialogs.openDialog({ name, title: name, description: '', buttons })
      }
    })
    // The last button belongs to "Seconda", which lies on top. The first press answers it; the
    // second falls where "Prima" now shows its own button and must do nothing.
    await doubleTap(page, pointer, button(page, 'Compra').last())
    await expect(page.getByRole('alertdialog', { name: 'Prima' })).toBeFocused()
    await expect(page.getByRole('alertdialog')).toHaveCount(1)
  })
}

test('a double tap presses nothing on the screen that it leads to', async ({ page }) => {
  await openSettled(page, '/#/generic/estrazioneCinqueEmarbo')
  // The first press changes the screen, so the second lands on whatever the archive has at that
  // place; the address must stay that of the archive.
  await doubleTap(page, 'mouse', button(page, "Vai all'archivio estrazioni"))
  await expect(page.getByRole('heading', { name: 'Archivio' })).toBeVisible()
  await expect(page.getByRole('navigation', { name: 'Sezioni' })).toBeVisible()
  await expect(page).toHaveURL(/archive5eMarbo/)
})

test('a tap on the veil leaves the focus in the box, and a held Esc closes one box', async ({
  page,
}) => {
  await openSettled(page, '/')
  await page.evaluate(() => window.brivana!.BUS.emit('client:viewEmit:Login_Modal'))
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
  await button(page, 'Filtri').click()
  await page.keyboard.down('Escape')
  // A repeat of the same key. If it counted, the list of retailers would close as well, and the
  // "Filtri" button with it.
  await page.keyboard.down('Escape') // still held
  await expect(button(page, 'Filtri')).toBeFocused()

  await page.evaluate(() => window.brivana!.BUS.emit('OPEN_ONETRUST_PRIVACY'))
  const consent = page.getByRole('dialog', { name: 'La tua privacy' })
  await expect(consent).toBeFocused()
  // A point near the corner, on the veil and outside the box.
  await page.mouse.click(10, 10)
  await expect(consent).toBeFocused()
})

test('no key reaches the screens beneath the splash', async ({ page }) => {
  await skipTutorial(page)
  // The handler never answers, so the configuration doesn't arrive and the app stays at its
  // splash.
  await page.route('**/configurations.json*', () => {})
  await page.goto('/')
  await expect(page.locator('.app__main')).toHaveAttribute('inert')
})

test('the focus comes back to the field after a wait, and after a wait that ends in a message', async ({
  page,
}) => {
  await openSettled(page, '/#/profile')
  await chooseRetailer(page)
  await username(page).pressSequentially('giu')
  await setLoading(page, true)
  // Typed under the cover, these letters must be lost: "giu" and "lia" alone make up "giulia".
  await page.keyboard.type('xx')
  await setLoading(page, false)
  await page.keyboard.type('lia')
  await expect(username(page)).toHaveValue('giulia')

  await password(page).fill('Sbagliata1')
  await page.keyboard.press('Enter')
  const message = page.getByRole('alertdialog')
  await expect(message).toBeFocused()
  // The message has a single button, so Tab in either direction must stay on it instead of leaving
  // for the page beneath.
  for (const key of ['Tab', 'Tab', 'Shift+Tab']) {
    await page.keyboard.press(key)
    await expect(message.getByRole('button')).toBeFocused()
  }
  await page.keyboard.press('Enter')
  await expect(password(page)).toBeFocused()
})

test('the progress message covers like the loading service', async ({ page }) => {
  await skipTutorial(page)
  // Starts as an empty function so that it has a value for the type checker; the promise's
  // executor replaces it at once.
  let letThrough = () => {}
  const isLetThrough = new Promise<void>((resolve) => (letThrough = resolve))
  // Holds the answer back until letThrough is called, which keeps the wait open for as long as the
  // checks take.
  await page.route('**/login.json*', (route) => isLetThrough.then(() => route.continue()))
  await page.goto('/')
  await expect(cover(page)).toBeFocused()
  await expect(page.locator('.app__main')).toHaveAttribute('inert')
  letThrough()
  await expect(page.locator('.app__main')).not.toHaveAttribute('inert')
})

test('the login holds the screens until it closes, whatever comes meanwhile', async ({ page }) => {
  await openSettled(page, '/?device=android')
  const tab = page.getByRole('navigation').getByRole('button', { name: 'Giocate' })
  // Gives the login something to return the focus to: the last lines expect it on this tab.
  await tab.focus()
  await page.evaluate(() => window.brivana!.BUS.emit('client:viewEmit:Login_Modal'))
  await username(page).focus()
  await expect(page.locator('main')).toHaveCSS('overflow-y', 'hidden')

  await page.evaluate(() => window.brivana!.standIns.receivePush({ body: 'Novità in piazza' }))
  await expect(page.getByText('Novità in piazza')).toBeAttached()
  await expect(page.locator('.push-messages')).toHaveAttribute('inert')
  // A second layer over the login. When it goes, the login must be usable again while the app's
  // main part stays inert: lifting one layer may not release what another still holds.
  await setLoading(page, true)
  await expect(page.locator('.modal')).toHaveAttribute('inert')
  await setLoading(page, false)
  await expect(username(page)).toBeFocused()
  await expect(page.locator('.app__main')).toHaveAttribute('inert')

  await page.keyboard.press('Escape')
  await expect(tab).toBeFocused()
  await expect(page.locator('main')).toHaveCSS('overflow-y', 'auto')
})

test('an in-app page over the login can be used, and gives the focus back', async ({
  page,
  operator,
}) => {
  await openSettled(page, '/?device=android')
  await page.evaluate(() => window.brivana!.BUS.emit('client:viewEmit:Login_Modal'))
  await username(page).focus()
  await page.evaluate(
    (link) => window.brivana!.BUS.emit('LOAD-CONTENT', { target: 'inAppBrowser', link }),
    `${operator.partnerOrigin}/gioco/?silent`,
  )
  await button(page, 'Chiudi').click({ timeout: 15_000 })
  await expect(username(page)).toBeFocused()
})

test('the floating window lies beneath an open box', async ({ page, operator }) => {
  // The draw must be running before the app opens, so that the home offers its video.
  startLiveDraw(operator)
  await openSettled(page, '/')
  await button(page, 'Guarda in una finestra').tap()
  const layer = page.locator('.live-show-screen')
  await setLoading(page, true)
  await expect(layer).toHaveAttribute('inert')
  await expect(layer).toHaveCSS('z-index', '100')
  await setLoading(page, false)
  await layer.getByRole('button', { name: 'Chiudi' }).tap()
  await expect(layer).toBeHidden()
})

test('a box waits behind a video in full screen, which can still be left', async ({
  page,
  operator,
}) => {
  startLiveDraw(operator)
  await openSettled(page, '/')
  await button(page, 'Riproduci il video').click()
  await button(page, 'Schermo intero').press('Enter')
  const leave = button(page, 'Chiudi Schermo intero')
  // Attached is enough here, as the button is pressed by key and needn't be visible.
  await expect(leave).toBeAttached()
  await setLoading(page, true)
  // The cover is already on, but the video in full screen must still answer. Once left, the focus
  // goes to the waiting cover, not to the page.
  await leave.press('Enter')
  await expect(cover(page)).toBeFocused()
})

test('the consent box and the tutorial keep the focus when the pressed button goes', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 })
  // Not openSettled: this test needs both the consent box and the tutorial.
  await openUncovered(page, '/?device=android')
  await button(page, 'Scegli').press('Enter')
  await expect(page.getByRole('dialog', { name: 'La tua privacy' })).toBeFocused()
  // Backwards from the box itself, the focus has to wrap round to its last button rather than
  // leave it.
  await page.keyboard.press('Shift+Tab')
  await expect(button(page, 'Conferma le scelte')).toBeFocused()
  await page.keyboard.press('Enter')

  const tutorial = page.getByRole('dialog', { name: 'Tutorial' })
  await button(page, 'Pagina successiva').press('Enter')
  // Back on the first page there is no previous one, so the pressed button goes and the tutorial
  // itself takes the focus.
  await button(page, 'Pagina precedente').press('Enter')
  await expect(tutorial).toBeFocused()
  await page.keyboard.press('Tab')
  await expect(tutorial.getByRole('group', { name: 'Pagine del tutorial' })).toBeFocused()
  await expectAccessible(page)

  await button(page, 'Pagina 3 di 4').press('Enter')
  // From page 3 to the last, page 4: "Fine" stands in for the button just pressed and inherits the
  // focus.
  await button(page, 'Pagina successiva').press('Enter')
  await expect(button(page, 'Fine')).toBeFocused()
  await expectAccessible(page)
})

test('a new path starts at the top, and has the focus once the box over it has gone', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await openSettled(page, '/#/profile')
  const main = page.locator('main')
  await chooseRetailer(page)
  await username(page).fill('giulia')
  await password(page).fill('Prova123')
  // Scrolled down on purpose; otherwise the 0 at the end would prove nothing.
  await main.evaluate((element) => element.scrollTo(0, 200))
  await button(page, 'Accedi').click()
  // The profile has already changed beneath the biometric question, but its heading may take the
  // focus only after the answer.
  await expect(button(page, 'Logout')).toBeAttached()
  await expect(page.getByRole('alertdialog', { name: 'Riconoscimento Biometrico' })).toBeFocused()
  await button(page, 'Non ora').click()
  await expect(page.getByRole('heading', { name: 'Giulia' })).toBeFocused()
  await expect(main).toHaveJSProperty('scrollTop', 0)
})

test('a tab, a game and each of its steps begin with their own heading', async ({
  page,
  operator,
}) => {
  operator.clock.set(PLAYING_TIME)
  await openSettled(page, '/')
  const expectHeading = (name: string) =>
    expect(page.getByRole('heading', { level: 1, name })).toBeFocused()

  await openTab(page, 'Giocate')
  await expectHeading('Giocate')
  await openDorabella(page)
  await expectHeading('scegli 5 numeri')
  await fillDorabella(page)
  await expectHeading('Opzioni di gioco')
  await confirmDorabella(page)
  await expectHeading('Riepilogo schedina')
})

// A link within the app and the heading of the section it opens. The match is exact, so a longer
// title wouldn't do.
for (const [link, name] of [
  ['vetrinaSF', 'Scalfito online'],
  ['vetrinaBigliettiSF', 'Biglietti Scalfito'],
  ['vetrinaNivarra', 'Nivarra'],
  ['giocoPartner', 'My10eMarbo'],
  ['/biglietto', 'Verifica biglietto'],
] as const) {
  test(`the section of ${link} has the focus by its own name`, async ({ page }) => {
    await openSettled(page, '/')
    await openLink(page, link)
    await expect(page.getByRole('heading', { level: 1, name, exact: true })).toBeFocused()
  })
}

test('the way back to a module takes the focus to its layer', async ({ page }) => {
  await openSettled(page, '/#/newsinfo?layerFrom=stack')
  // Changes just the hash: the app isn't reloaded and has to move the focus itself.
  await page.evaluate(() => (location.hash = '#/home'))
  await expect(page.locator('.stack-navigation')).toBeFocused()
})

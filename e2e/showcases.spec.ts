/*
 * Plays through the shops for scratch games and lottery tickets, which are partner pages in an
 * iframe and talk to the app by messages. Locators on `page` reach the app's own parts (tabs,
 * balance, login), those on `shop(page)` the framed page, and the tests check that both sides
 * agree on full screen, login, balance and the way back. A guest who wants to pay or keep a
 * favourite is sent through `logInFromPage` and returns to the page he came from. Documents, clock
 * and faults are set on `operator` before the step that reads them.
 */
import type { Frame, Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { sendLogin } from './steps/account'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { answer, button, goBack, openTab } from './steps/game'
import {
  addFrame,
  askApp,
  frames,
  openLink,
  partnerPage as shop,
  pressBack,
} from './steps/partnerPage'

/**
 * Whether these tabs show is how the tests tell full screen from the normal view: a running game
 * hides them, and its end brings them back.
 */
const tabs = (page: Page) => page.getByRole('navigation', { name: 'Sezioni' })

/** On so short a home the shelf of scratch tickets is in view at once. */
function showShelf(operator: Operator) {
  // The index becomes the position, so PlayGames stands at 0 and giochiForFun at 1.
  const sortComponents = ['PlayGames', 'giochiForFun'].map((name, position) => ({
    name,
    componentName: name,
    visible: true,
    position,
  }))
  operator.changeDocument('info/data/config/homeConfig.json', { sortComponents })
}

/**
 * The app asks first and shows the login form after the answer, so the two steps cannot change
 * places.
 */
async function logInFromPage(page: Page) {
  await answer(page, 'Per giocare online devi effettuare l’accesso')
  await sendLogin(page)
}

test.beforeEach(({ page }) => skipTutorial(page))

test('a guest tries a scratch game, logs in and plays the same one for money', async ({
  page,
  operator,
}) => {
  showShelf(operator)
  await openApp(page)
  await button(page, 'Gioca a Lampioni').click()
  await expect(shop(page).getByRole('heading')).toHaveText('Lampioni')
  await expectAccessible(page)
  await button(shop(page), 'Prova gratis').click()
  // The free trial takes the full screen as well, without any login.
  await expect(tabs(page)).toBeHidden()
  await button(shop(page), 'Gratta tutto').click()
  await expect(shop(page).getByText('Avresti vinto 5,00 €')).toBeVisible()
  await button(shop(page), 'Chiudi').click()
  await expect(tabs(page)).toBeVisible()

  await button(shop(page), 'Accedi e gioca per vincere').click()
  await logInFromPage(page)
  await expect(page.locator('.balance')).toHaveText(/40,00 €/)
  await button(shop(page), 'Gioca a 1,00 €').click()
  await button(shop(page), 'Gratta tutto').click()
  await button(shop(page), 'Chiudi').click()
  // The ticket costs 1,00 € and wins the 5,00 € that the trial promised: 40,00 - 1,00 + 5,00 =
  // 44,00.
  await expect(page.locator('.balance')).toHaveText(/44,00 €/)

  await goBack(page)
  await expect(page).toHaveURL(/#\/home$/)
  // The iframe has to be gone, not just hidden, once the player is home.
  await expect(frames(page)).toHaveCount(0)
})

test('the back button ends the full screen of a game, then leads back page by page', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openLink(page, 'vetrinaSF')
  await button(shop(page), /^Mercato/).click()
  // As a guest the press leads to the login. It does not mark the game by itself: after the login
  // the button is pressed again, and that press has to turn it on.
  await button(shop(page), 'Preferito').click()
  await logInFromPage(page)

  await button(shop(page), 'Gioca a 3,00 €').click()
  await expect(tabs(page)).toBeHidden()
  // The game is left by the back button without being scratched; the first press ends the full
  // screen and stays on the game's page.
  await pressBack(page)
  await expect(tabs(page)).toBeVisible()
  // The prize is paid although the ticket was not scratched to the end. With the 40,00 € that the
  // test above reads after the same login, 40,00 - 3,00 = 37,00, so 52,00 includes a win of 15,00.
  await expect(page.locator('.balance')).toHaveText(/52,00 €/)

  // Not awaited here on purpose: the promise settles with the event that the next click causes, so
  // awaiting it now would hang, and listening after the click could miss the event.
  const reloads = page.evaluate(
    () =>
      new Promise<void>((resolve) =>
        window.brivana!.BUS.on('FAVORITE-DEV-CHANGE', () => resolve()),
      ),
  )
  await button(shop(page), 'Preferito').click()
  await reloads
  await expect(button(shop(page), 'Preferito')).toHaveAttribute('aria-pressed', 'true')
  expect(operator.requests.list('/scalfito/preferiti').at(-1)?.body).toMatchObject({ gioco: 11082 })

  await page.goBack() // the browser's own button leads the same way
  await expect(shop(page).getByText('Sette fontane')).toBeVisible()
  await pressBack(page)
  await expect(page).toHaveURL(/#\/home$/)
  await expect(frames(page)).toHaveCount(0)
})

test('an iPhone player gets out of a game in full screen that has led itself away', async ({
  page,
  operator,
}) => {
  await skipConsent(page)
  await openApp(page, '/?device=ios')
  await openLink(page, 'vetrinaSF')
  await button(shop(page), /^Lampioni/).click()
  await button(shop(page), 'Prova gratis').click()
  await expect(tabs(page)).toBeHidden()
  // The Frame is fetched while the game runs, since a locator cannot send the iframe to another
  // address.
  const game = (await (await frames(page).elementHandle())!.contentFrame())!
  await game.goto(`${operator.partnerOrigin}/cardessa`)
  // The page that asked for the full screen is gone and can no longer end it, so the app has to
  // bring the tabs back itself.
  await expect(tabs(page)).toBeVisible()
  await goBack(page)
  await goBack(page)
  await expect(page).toHaveURL(/#\/home$/)
})

test('a lottery ticket bought in the app is among the player’s tickets', async ({
  page,
  operator,
}) => {
  operator.clock.set('2025-11-12T10:00')
  await openApp(page)
  await openLink(page, 'vetrinaNivarra')
  await expect(shop(page).getByRole('heading')).toHaveText('Scegli il tuo biglietto')
  await expectAccessible(page)
  // For a guest this press leads to the login and buys nothing: the balance afterwards is the full
  // 25,00 €. The ticket is chosen and bought after that, and 25,00 - 5,00 = 20,00.
  await button(shop(page), 'Acquista a 5 €').click()
  await logInFromPage(page)
  await expect(page.locator('.balance')).toHaveText(/25,00 €/)
  await button(shop(page), 'G 045927').click()
  await button(shop(page), 'Acquista a 5 €').click()
  await expect(shop(page).getByRole('definition').first()).toHaveText('G 045927')
  await expect(page.locator('.balance')).toHaveText(/20,00 €/)

  await button(shop(page), /tutto schermo/).click()
  await expect(shop(page).getByRole('heading')).toBeHidden()
  // Polled, because the iframe takes its new size some time after the click. It has to start at
  // the top edge and be as high as the viewport.
  await expect
    .poll(() => frames(page).boundingBox())
    .toMatchObject({ y: 0, height: page.viewportSize()!.height })
  await button(shop(page), /tutto schermo/).click()

  await button(shop(page), 'I tuoi biglietti').click()
  // A list of texts is compared in number and order, so the new ticket has to come first and none
  // may appear twice. The pattern admits buttons with one letter and a number and passes over the
  // page's others.
  await expect(button(shop(page), /^\w \d+$/)).toHaveText([
    'G 045927',
    'M 771205',
    'C 090342',
    'A 518663',
    'F 204817',
  ])
  // The way back runs through the shop's own pages first: from the list to the receipt, then to
  // the choice of tickets.
  await goBack(page)
  await expect(shop(page).getByRole('definition').first()).toHaveText('G 045927')
  await goBack(page)
  await expect(shop(page).getByRole('heading')).toHaveText('Scegli il tuo biglietto')

  // A link straight to the tickets says nothing about the next visit, however that comes about.
  await openLink(page, 'bigliettiNivarra')
  await expect(shop(page).getByRole('heading')).toHaveText('I tuoi biglietti')
  // Leaves by a tab instead of stepping back, the first of the ways in which the next visit can
  // come about.
  await openTab(page, 'Giocate')
  await expect(frames(page)).toHaveCount(0)
  await pressBack(page)
  await expect(page).toHaveURL(/#\/home$/)
  await openLink(page, 'vetrinaNivarra')
  await expect(shop(page).getByRole('heading')).toHaveText('Scegli il tuo biglietto')
})

/** What a page hears that asks for the player's token, as the one of the showcase does. */
const askForToken = (page: Page, asking: Frame) =>
  askApp(page, asking, { channelMessage: 'VETRINASCF', action: 'ASK-CREDENTIAL' })

test('no page but the showcase’s own learns who plays', async ({ page, operator }) => {
  await openApp(page)
  await openLink(page, 'vetrinaSF')
  await button(shop(page), /^Lampioni/).click()
  await button(shop(page), 'Accedi e gioca per vincere').click()
  await logInFromPage(page)
  await expect(button(shop(page), 'Gioca a 1,00 €')).toBeVisible()
  // Taken from the iframe once the player is logged in; the same object serves again below, after
  // its document has been replaced.
  const own = (await (await frames(page).elementHandle())!.contentFrame())!
  const credentials = { action: 'SEND-CREDENTIAL', data: { accountId: '555001' } }
  expect(await askForToken(page, own)).toMatchObject([credentials])

  const strange = await addFrame(page, `${operator.partnerOrigin}/cardessa`)
  expect(await askForToken(page, strange)).toEqual([])

  // Now the frame is the right one but its page is of the app's own origin, and even that gets no
  // answer. Above it was the other way round: a partner's page in a frame that is not the
  // showcase's.
  await own.goto(`${operator.origin}/app/info/pages/generiche/privacy.html`)
  expect(await askForToken(page, own)).toEqual([])
})

test('a page that never loads leaves the way out', async ({ page, operator }) => {
  // A minute is longer than the test waits for anything, so for the test the page never comes. The
  // fault has to be in place before the link is opened.
  operator.fail('/nivarra/vetrina/', { kind: 'late', delayMs: 60_000 })
  await openApp(page)
  await openLink(page, 'vetrinaNivarra')
  const section = page.locator('.stack-navigation') // the home behind it may still be loading too
  await expect(section.getByRole('status', { name: 'Caricamento in corso' }).first()).toBeVisible()
  await goBack(page)
  await expect(page).toHaveURL(/#\/home$/)
  await expect(frames(page)).toHaveCount(0)
})

/*
 * Follows the shop locator, a partner's page in an iframe, with a known position and without one.
 * Its buttons reach back into the app: they fill the cart and open it, which closes the frame,
 * while a step back first goes through the page's own screens.
 */
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { expectBookedCart } from './steps/cart'
import { button, openTab } from './steps/game'
import { frames, openLink, partnerPage, pressBack } from './steps/partnerPage'

const AT_THE_FOUNTAINS = { latitude: 41.9056, longitude: 12.4823 }

test.beforeEach(({ page }) => skipTutorial(page))

test('the play of a shop nearby goes into the cart', async ({ page, context, operator }) => {
  await context.grantPermissions(['geolocation'])
  // The position is set before the app opens, so the first search already finds it.
  await context.setGeolocation(AT_THE_FOUNTAINS)
  await openApp(page, '/#/store/myCart')
  await button(page, 'Attiva la geolocalizzazione').click()
  await button(page, /Sette Fontane/).click()

  const shop = partnerPage(page)
  await expect(shop.getByRole('heading', { level: 1 })).toHaveText('Ricevitoria')
  await expectAccessible(page)
  await button(shop, 'Aggiungi al carrello').click()
  await expect(shop.getByText('La schedina è nel carrello')).toBeVisible()
  await button(shop, 'Apri il carrello').click()
  await expect(page).toHaveURL(/#\/store\/myCart$/)
  await expectBookedCart(page, operator, [100])
  await expect(frames(page)).toHaveCount(0)

  // The next visit begins with the list, the nearest shop first.
  await openLink(page, 'storeLocator')
  await expect(shop.getByRole('listitem').first()).toContainText('Sette Fontane')
})

test('without a position the list is there, and the arrow leads out', async ({ page, context }) => {
  // An empty list grants nothing, so the page gets no position.
  await context.grantPermissions([])
  await openApp(page)
  await openTab(page, 'Giocate')
  await openLink(page, 'storeLocator_WIFI')
  const shop = partnerPage(page)
  const shops = shop.getByRole('listitem')
  await expect(shop.getByText('Non sappiamo dove sei')).toBeVisible()
  // This link lists three shops, the plain one below five.
  await expect(shops).toHaveCount(3)
  await expectAccessible(page)

  await button(shop, /Lampioni/).click()
  await pressBack(page)
  // The step back went from the shop to the list; the arrow then leaves the page altogether.
  await expect(shops).toHaveCount(3)
  await button(page, 'Indietro').click()
  await expect(page).toHaveURL(/#\/store$/)
  await expect(frames(page)).toHaveCount(0)

  await openLink(page, 'storeLocator')
  await expect(shops).toHaveCount(5)
})

import type { Page } from '@playwright/test'
import { closeCamera, expect, expectAccessible, openApp, TABS, test } from './steps/app'

/** What the phone was asked to send or to switch on, without the reports on slow requests. */
const analyticsCalls = (page: Page) =>
  page.evaluate(() =>
    window
      .brivana!.standIns.calls.filter(({ operation }) => /Analytics|InAppMessaging/.test(operation))
      .map(({ operation, values }) => [operation, ...values]),
  )

/**
 * Expected even without consent: it reports the start of the app with an empty payload.
 */
const startReport = [
  'MarboAnalytics.logEvent',
  { message: { init: 'started', localized: 'true' }, data: { payload: '', event: 'init' } },
]

/** Answers the question, then raises events of every tracker. */
async function useApp(page: Page, answer: string) {
  await openApp(page, '/?device=android')
  await expect(page.getByRole('dialog', { name: 'La tua privacy' })).toBeFocused()
  await expectAccessible(page)
  await page.getByRole('button', { name: answer }).click()
  await expect(page.getByRole('button', { name: 'Salta' })).toBeVisible()
  await expect(page.getByRole('dialog', { name: 'Tutorial' })).toBeFocused()
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Salta' }).click()
  for (const [tab, address] of TABS) {
    await page.getByRole('navigation').getByText(tab).tap()
    await expect(page).toHaveURL(new RegExp(`#${address}$`))
    // This tab switches the camera on, so it is closed before the next tab is tapped.
    if (address === '/verify') await closeCamera(page)
  }
  await page.evaluate(() => {
    const { BUS } = window.brivana!
    // Put on the bus by hand, so the trackers are reached without a real purchase. With consent,
    // T1 comes back as param_transaction_id, 10emarbo as item_id and 2.5 as param_value.
    BUS.emit('TRACKING', 'DIECI_E_MARBO:CONFERMA')
    BUS.emit('TRACKING-ADOBE-PURCHASE', {
      transactionType: 'giocata',
      transactionGame: '10emarbo',
      transactionGameDetail: 'singola',
      transactionId: 'T1',
      transactionStatus: 'ok',
      transactionError: '',
      transactionAmount: 2.5,
      transactionAmountTotal: 2.5,
    })
  })
  await letEventsLeave(page)
}

/** Some leave a second late. The page's own timer comes after theirs, however slow it is. */
const letEventsLeave = (page: Page) =>
  page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 1100)))

test('nothing about the player leaves the phone without consent', async ({ page }) => {
  await useApp(page, 'Continua senza accettare')
  // Compares the whole list in its order, so one call too many fails the test. The tabs were
  // visited and both events raised here too, which makes their absence meaningful.
  expect(await analyticsCalls(page)).toEqual([
    ['FirebaseInAppMessaging.setEnabled', false],
    startReport,
    ['FirebaseInAppMessaging.onMessage'],
    ['FirebaseAnalytics.setCollectionEnabled', false],
  ])
})

test('with consent the analytics learn what is done, until it is withdrawn', async ({ page }) => {
  await useApp(page, 'Accetta tutto')
  // Kept as a snapshot: its length later marks where the calls after the withdrawal begin.
  const calls = await analyticsCalls(page)
  const user = { user_status: 'non_loggato', rivenditore: '1000' }
  // Each call must be found with exactly these values, but their order is left open and further
  // calls are allowed.
  for (const call of [
    ['FirebaseAnalytics.setCollectionEnabled', true],
    ['FirebaseInAppMessaging.setEnabled', true],
    ['FirebaseAnalytics.setUserProperty', 'TargetingAllowed', 'C0004:1'],
    logEvent('screen_view', {
      screen_name: 'profilo:non loggato',
      screen_class: 'app',
      ...user,
      opzioni_giocata: '',
      full_url: '/profilo/non loggato',
    }),
    logEvent('interaction', {
      interactionType: 'navigation-bar',
      interactionName: 'homepage',
      screen_name: 'profilo:non loggato',
      screen_class: 'app',
      ...user,
    }),
    logEvent('interaction', {
      interactionType: '10emarbo',
      interactionName: 'conferma:non loggato',
    }),
    [
      'FirebaseAnalytics.logPurchaseEvent',
      {
        event_type: 'purchase',
        event_data: {
          param_transaction_id: 'T1',
          param_currency: 'EUR',
          param_value: 2.5,
          transactionType: 'giocata',
          transactionStatus: 'ok',
          transactionGameDetail: 'singola',
        },
        event_items: [
          { item_id: '10emarbo', item_name: '10emarbo', item_price: 2.5, item_quantity: 1 },
        ],
      },
    ],
  ]) {
    expect(calls).toContainEqual(call)
  }

  await page.getByText('Gestione preferenze privacy').click()
  await page.getByLabel('Profilazione').uncheck()
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Conferma le scelte' }).click()
  await page.getByRole('navigation').getByText('Conto Gioco').tap()
  await expect(page).toHaveURL(/#\/profile$/)
  // Without this wait a late event could still be on its way, and the list below would look right
  // too early.
  await letEventsLeave(page)
  // Cuts off what was recorded before the withdrawal. The visit to Conto Gioco must add nothing,
  // so switching the collection off is the only new call.
  expect((await analyticsCalls(page)).slice(calls.length)).toEqual([
    ['FirebaseAnalytics.setCollectionEnabled', false],
  ])
})

/**
 * Builds a call in the form in which analyticsCalls returns it, the operation first and then its
 * values.
 */
function logEvent(event_type: string, event_data: Record<string, string>) {
  return ['FirebaseAnalytics.logEvent', { event_type, event_data }]
}

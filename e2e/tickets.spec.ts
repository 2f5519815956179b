/*
 * Follows slips and scanned receipts through the app's ticket services, browser storage and the
 * badge for new outcomes. The helpers call the services on `window.brivana` directly, in place of
 * the screens that normally do so, and the tests then compare the returned status with what the
 * page shows. Moving the operator's clock past a draw and opening the app again turns a pending
 * slip into a closed one. Reopening also proves what was really stored, since the services then
 * start from `localStorage`.
 */
import type { Page } from '@playwright/test'
import { logIn, logOut, newOutcomesBadge } from './steps/account'
import { expect, openApp, skipConsent, skipTutorial, test } from './steps/app'

/**
 * Gives the raw stored string, or null while nothing has been saved.
 */
const storedText = (page: Page) => page.evaluate(() => localStorage.getItem('online-tickets'))

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set('2025-12-02T10:01')
  await skipTutorial(page)
})

/** What the archive of online plays does when it opens. Answers what the account then has. */
async function restoreBackup(page: Page) {
  // The app sets this global while it starts. Without the wait, the `!` below would hide an
  // undefined value and the call would throw.
  await page.waitForFunction(() => window.brivana)
  return page.evaluate(async () => {
    const tickets = window.brivana!.services.OnlineTicketsService!
    const { idContoGioco, vendorId } = window.brivana!.appState.client.stateClient!
    // Awaited before the status is read, so that the counts include the restored slips.
    await tickets.checkAndBackupRestore(idContoGioco, vendorId)
    return tickets.getStatus(idContoGioco, vendorId)
  })
}

/** What the scanner's result screen does. */
async function scan(page: Page, qrCode: string) {
  await page.waitForFunction(() => window.brivana)
  return page.evaluate(async (qrCode) => {
    const tickets = window.brivana!.services.ScanTicketsService!
    // The service must have finished loading before a receipt is filed, or one stored earlier
    // could not be recognised as a duplicate.
    await tickets.loaded
    const result = await tickets.getTicket({ type: 'scan', qrCode })
    // An accepted receipt answers with its outcome, a refused one with its message. Both come back
    // as one string, which lets the table of codes below compare them alike.
    return result.esito === 'OK' ? result.codiceEsito.type : result.messaggio
  }, qrCode)
}

test('the badge of a restored backup follows its account', async ({ page }) => {
  await openApp(page)
  await logIn(page, 'giulia')
  await expect(newOutcomesBadge(page)).toBeHidden()
  expect(await restoreBackup(page)).toEqual({ ticketsClosed: 3, ticketsPending: 1, new: true })
  await expect(newOutcomesBadge(page)).toBeVisible()

  await logOut(page)
  await expect(newOutcomesBadge(page)).toBeHidden()
  await logIn(page, 'marco')
  expect(await restoreBackup(page)).toEqual({ ticketsClosed: 0, ticketsPending: 0, new: false })
  await expect(newOutcomesBadge(page)).toBeHidden()

  await logOut(page)
  // No second restore follows this login: the badge has to return from what was kept for the
  // account.
  await logIn(page, 'giulia')
  await expect(newOutcomesBadge(page)).toBeVisible()
})

// The same steps run on a simulated phone and in a browser, which differ in the form of the stored
// text, the consent and a prompt after the login.
for (const [form, isPhone, pattern] of [
  ['sealed on a phone', true, /^sealed:/],
  ['in base64 in a browser', false, /^eyJ[\w+/]+=*$/],
] as const) {
  test(`slips and the switch are stored ${form}, across a reload`, async ({ page, operator }) => {
    const drawNotifications = page.getByRole('switch', { name: 'Notifiche estrazioni' })
    const openSettings = () => page.getByRole('button', { name: /Impostazioni/ }).click()
    const address = isPhone ? '/?device=android' : '/'
    if (isPhone) await skipConsent(page)
    await openApp(page, address)
    await logIn(page, 'giulia')
    if (isPhone) await page.getByRole('button', { name: 'Non chiedermelo Più' }).click()
    await restoreBackup(page)
    const before = await storedText(page)
    await openSettings()
    await expect(drawNotifications).not.toBeChecked()
    await drawNotifications.click()
    await expect(drawNotifications).toBeChecked()
    // Saving happens after the switch has moved, so the test waits for the text to change.
    // Reopening the app too early could lose the setting that line checks at the end.
    await expect.poll(() => storedText(page)).not.toBe(before)
    expect(await storedText(page)).toMatch(pattern)

    operator.clock.set('2025-12-02T20:41') // the draw of the pending slip is over
    await openApp(page, address)
    await logIn(page, 'giulia')
    await expect(newOutcomesBadge(page)).toBeVisible()
    // The pending slip has moved over: 3 closed and 1 pending become 4 and 0.
    await expect
      .poll(() => restoreBackup(page))
      .toEqual({ ticketsClosed: 4, ticketsPending: 0, new: true })
    // One request over both openings, although the restore was called in each: the second time the
    // slips come from storage.
    expect(operator.requests.list('restoreArchive')).toHaveLength(1)
    await openSettings()
    await expect(drawNotifications).toBeChecked()
  })
}

test('a scanned receipt raises the badge when its draw is over', async ({ page, operator }) => {
  await openApp(page)
  expect(await scan(page, 'BRIVANA-MARBO-ATTESA')).toBe('IN_ATTESA')
  await expect.poll(() => operator.requests.list('subscribeNotification.json')).toHaveLength(1)
  await expect(newOutcomesBadge(page)).toBeHidden()

  operator.clock.set('2025-12-02T20:41')
  await openApp(page)
  await expect(newOutcomesBadge(page)).toBeVisible()

  // The first code was filed before the clock moved, so it is refused as existing even though its
  // draw is over. The others are new to the store.
  for (const [id, result] of Object.entries({
    'MARBO-ATTESA': 'SCONTRINO_ESISTENTE',
    'MARBO-VINCE': 'VINCENTE',
    'MARBO-PERDE': 'PERDENTE',
    'MARBO-GRANDE': 'VINCENTE',
    'MARBO-VECCHIO': 'SCONTRINO_SCADUTO',
    '10E-ATTESA': 'IN_ATTESA',
    '10E-MULTI': 'VINCENTE',
    '10E-IMMEDIATA': 'TIPOLOGIA_NON_GESTITA',
    '10E-SERIE': 'TIPOLOGIA_NON_GESTITA',
    'DORA-GIORNO': 'IN_ATTESA',
  })) {
    // The id is passed as the message, so a failure inside the loop names its receipt.
    expect(await scan(page, `BRIVANA-${id}`), id).toBe(result)
  }
})

test('damaged stores start empty, and keep what is filed next', async ({ page }) => {
  await openApp(page)
  await page.evaluate(() => {
    // JSON broken off in the middle, and below it a text with a percent sign, which base64 does
    // not contain. The app is opened beforehand because `localStorage` belongs to the page's
    // origin, and again afterwards so that the services read the damage.
    localStorage.setItem('ticket-scans', '{"ticketsClosed":[{"qrCo')
    localStorage.setItem('online-tickets', 'eyJ0aWNr%')
  })
  await openApp(page)
  expect(await scan(page, 'BRIVANA-MARBO-VINCE')).toBe('VINCENTE')
  await logIn(page)
  expect(await restoreBackup(page)).toEqual({ ticketsClosed: 3, ticketsPending: 1, new: true })

  // A further start shows that the new entries were written over the damaged ones and can be read
  // back.
  await openApp(page)
  expect(await scan(page, 'BRIVANA-MARBO-VINCE')).toBe('SCONTRINO_ESISTENTE')
  const slipCount = await page.evaluate(async () => {
    // `model` is taken before `loaded` is awaited, so the counts are right only if loading fills
    // this same object instead of replacing it.
    const { loaded, model } = window.brivana!.services.OnlineTicketsService!
    await loaded
    return model.ticketsClosed.length + model.ticketsPending.length
  })
  // The 3 closed and 1 pending slips of the restore.
  expect(slipCount).toBe(4)
})

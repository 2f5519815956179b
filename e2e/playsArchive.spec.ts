/*
 * Follows plays into the archive from receipts filed on the phone, bookings played in a shop,
 * online purchases and lottery tickets. The operator's clock decides which draws are over, so a
 * test moves it and reopens the archive instead of waiting. Rows are looked up through the section
 * whose text holds a title, and the number in a heading is checked apart from the rows shown,
 * because a list starts with three. Online plays also depend on who is logged in and on the
 * backup's answer.
 */
import type { Page } from '@playwright/test'
import { logIn, logOut, newOutcomesBadge, sendLogin, startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { listBookings, openSampleCards, playAtTerminal, reopenApp } from './steps/cart'
import { answer, button, leaveGame, openTab, prepareSlip, press, purchaseCalls } from './steps/game'
import { buyButton, openQuickPlay, quickPlay } from './steps/quickPlay'

const ARCHIVE = '/store/myArchive'
const BACKUP = '/serviziFE/onlineTickets/restoreArchive.json'
const LOTTERY = '/cache/user/getTickets'

/**
 * The title is matched as part of the section's text and without regard to case, so "Estratte"
 * finds "Estratte (3)" whatever the count. A title must not occur in the text of another section.
 */
const section = (page: Page, title: string) => page.locator('.plays', { hasText: title })
const rows = (page: Page, title: string) => section(page, title).getByRole('listitem')
const titles = (page: Page) => page.locator('.plays h2')

/** Files sample receipts, as the scanner does. */
async function scan(page: Page, ...ids: string[]) {
  // The app sets this object while it starts; reading its services earlier would fail.
  await page.waitForFunction(() => window.brivana)
  await page.evaluate(async (ids) => {
    const tickets = window.brivana!.services.ScanTicketsService!
    // Filing begins after the service has finished loading, and one receipt is awaited before the
    // next, so they are filed in the order of the ids.
    await tickets.loaded
    for (const id of ids) await tickets.getTicket({ type: 'scan', qrCode: `BRIVANA-${id}` })
  }, ids)
}

test.beforeEach(async ({ page, operator }) => {
  // At 10:01 two of the receipts in the first test still wait for their draw of 2 December, and
  // the one of 29 November is already drawn.
  operator.clock.set('2025-12-02T10:01')
  await skipTutorial(page)
})

test('receipts wait for their draw, then for the player, and only then tell how it ended', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await scan(page, 'MARBO-ATTESA', 'DORA-GIORNO', 'MARBO-PERDE')
  await openTab(page, 'Giocate')
  await button(page, /Giocate Punto Vendita/).click()
  await expect(titles(page)).toHaveText([
    'Da estrarre (2)',
    'Estratte (1)',
    "Giocate con QR code dall'app (0)",
  ])
  await expect(rows(page, 'Da estrarre').last()).toHaveText(/Marbo Più.*mar 2 dicembre.*3 €/)
  await expectAccessible(page)

  // Moving the clock to 20:41 puts the draws of that day in the past, so the counts go from 2 and
  // 1 to 0 and 3 after the reopening.
  operator.clock.set('2025-12-02T20:41')
  await reopenApp(page, ARCHIVE)
  await expect(titles(page)).toContainText(['Da estrarre (0)', 'Estratte (3)'])
  // Three patterns also demand exactly three rows. Even the receipt that was drawn from the start
  // hides its outcome until it is opened.
  await expect(rows(page, 'Estratte')).toHaveText(Array(3).fill(/VISUALIZZA ESITO/))
  await expect(newOutcomesBadge(page)).toBeVisible()

  // Locators are resolved anew at each use, so these still find their rows after the detail has
  // been opened and left.
  const lost = rows(page, 'Estratte').filter({ hasText: 'sab 29 novembre' })
  const won = rows(page, 'Estratte').filter({ hasText: 'Marbo Più' })
  for (const [row, outcome] of [
    [lost, 'NON VINCENTE'],
    [won, 'VINCENTE'],
  ] as const) {
    await row.getByRole('button').click()
    await expect(page.getByText(`GIOCATA ${outcome}`)).toBeVisible()
    await page.goBack()
    // A plain string must equal the whole text here, so "NON VINCENTE" does not pass for
    // "VINCENTE".
    await expect(row.locator('.outcome')).toHaveText(outcome)
    await expect(row.getByRole('img', { name: 'Nuovo esito' })).toHaveCount(0)
  }

  // From one receipt straight to another, as a link or a jump in the history leads.
  for (const [id, outcome] of [
    ['MARBO-ATTESA', 'VINCENTE'],
    ['MARBO-PERDE', 'NON VINCENTE'],
  ] as const) {
    const receipt = `${ARCHIVE}/puntoVendita/archiveQr/detail/ClosedTickets/BRIVANA-${id}`
    // Setting the hash changes the route without loading the page again. The second round thus
    // goes from one open receipt to another, and the screen must show the new outcome, not keep
    // the former one.
    await page.evaluate((address) => void (location.hash = address), receipt)
    await expect(page.getByText(`GIOCATA ${outcome}`)).toBeVisible()
  }
})

test('a list grows by three rows, is filtered by game and span, and starts anew from the tab', async ({
  page,
}) => {
  await openApp(page)
  await scan(page, 'MARBO-VINCE', 'MARBO-PERDE', 'MARBO-GRANDE', '10E-MULTI')
  await reopenApp(page, ARCHIVE)
  await expect(rows(page, 'Estratte')).toHaveCount(3)
  await button(page, 'Vedi Altre').click()
  await expect(rows(page, 'Estratte')).toHaveCount(4)
  await expect(button(page, 'Vedi Altre')).toHaveCount(0)
  // The button that was pressed has gone, so the focus has to move to the row it revealed or a
  // keyboard user would lose the place.
  await expect(rows(page, 'Estratte').last().getByRole('button')).toBeFocused()

  await button(page, 'Filtri').click()
  const option = (name: string) => page.getByRole('dialog', { name: 'Filtri' }).getByLabel(name)
  await expectAccessible(page)
  // Choosing the same span twice takes it back, and the choice falls to "Ultimo mese".
  await option('Ultima settimana').click()
  await option('Ultima settimana').click()
  await expect(option('Ultimo mese')).toBeChecked()
  await option('Ultimi 3 giorni').click()
  await option('Dorabella').check()
  await button(page, 'Applica Filtri').click()
  await expect(page.locator('.filters-bar__now')).toHaveText(/Ultimi 3 giorni\s*Dorabella/)
  await expect(section(page, 'Estratte')).toContainText('Nessuna giocata estratta')

  // The span of three days stays from the filter applied before; changing the game alone turns an
  // empty list into one row.
  await button(page, 'Filtri').click()
  await option('Dorabella').uncheck()
  await option('10eMarbo').check()
  await button(page, 'Applica Filtri').click()
  await expect(rows(page, 'Estratte')).toHaveText([/10eMarbo - n° 120/])

  await button(page, 'Indietro').click()
  // Coming in again from the tab drops both the filter and the added row: the span is a month and
  // three of the four receipts show.
  await button(page, /Giocate Punto Vendita/).click()
  await expect(page.locator('.filters-bar__now')).toHaveText('Giocate: Ultimo mese')
  await expect(rows(page, 'Estratte')).toHaveCount(3)
})

test('a booking that a shop has played gives a row for each card', async ({ page, operator }) => {
  await openSampleCards(page)
  const [booking] = await listBookings(operator)
  await playAtTerminal(operator, booking!.code)
  await reopenApp(page, ARCHIVE)
  // One booking holds several cards, and the archive splits it into rows with their own prices: 8,
  // 12 and 12 euro.
  await expect(rows(page, 'QR code')).toHaveText([
    /10eMarbo.*Data giocata: mar 2 dicembre.*8 €/,
    /Marbo.*12 €/,
    /Dorabella.*12 €/,
  ])
  await rows(page, 'QR code').last().getByRole('button').click()
  // The last digit of the minute is left open, because the shop plays some time after the clock
  // was set to 10:01.
  await expect(page.getByText(/^02\/12\/2025 ore 10:0\d$/)).toBeVisible()
})

test("a player's plays come back from the backup, and nobody else sees them", async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  operator.fail(BACKUP, { kind: 'status', status: 500 })
  await openApp(page, `/#${ARCHIVE}`)
  await button(page, 'Online').click()
  await expectAccessible(page)
  await page.locator('.sign-in').getByRole('button').click()
  await sendLogin(page)
  await expect(button(page, 'Riprova')).toBeVisible()
  // Ends the session between the failed request and the retry, so that "Riprova" meets an expired
  // session and must offer a new login instead of the same error.
  operator.accounts.endSessions()
  await button(page, 'Riprova').click()
  await expect(page.getByText('Se la sessione è scaduta, accedi di nuovo.')).toBeVisible()
  await expectAccessible(page)
  await button(page, 'Accedi').click()
  await sendLogin(page)
  await expect(titles(page)).toHaveText(['Da estrarre (1)', 'Estratte (3)'])
  await expect(page.locator('.play-games').getByRole('button')).toHaveCount(5)
  await expectAccessible(page)
  await rows(page, 'Da estrarre').getByRole('button').click()
  await expect(page).toHaveURL(/remote\/detail\/MARBO\/PendingOnlineTickets\//)

  await logOut(page)
  await logIn(page, 'marco')
  await openTab(page, 'Giocate')
  await button(page, /Giocate Online/).click()
  await expect(page.getByText('Nessuna giocata presente')).toBeVisible()
  await expect(page.getByText('Estratte')).toHaveCount(0)
  // The four requests are the one answered with 500, the retry without a session, the one after
  // the second login, and the one for the other player, whose list is his own and empty.
  expect(operator.requests.list('restoreArchive')).toHaveLength(4)
})

test('a paid play reaches the archive though its purchase was cut off', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/Failed to load resource/)
  const openOnlinePlays = async () => {
    await openTab(page, 'Giocate')
    await button(page, /Giocate Online/).click()
    await expect(titles(page)).toHaveCount(2)
  }
  const { purchase, detail } = purchaseCalls()
  await startAsPlayer(page, operator)
  await openOnlinePlays()
  const backups = () => operator.requests.list('restoreArchive').length
  expect(backups()).toBe(1)

  operator.fail(purchase, { kind: 'cut', afterwards: true })
  // The purchase goes through although its answer is lost, so the player is told to check and the
  // archive must list the play without it.
  await prepareSlip(page, { draws: ['Legata al Marbo'] })
  await press(page, 'ONLINE')
  await answer(page, 'Controlla')
  await leaveGame(page)
  await openOnlinePlays()
  await expect(rows(page, 'Da estrarre')).toHaveText([/10eMarbo.*1 €/, /Marbo/])

  // This time the call for the details breaks off, not the purchase. The play is found among the
  // drawn ones.
  operator.fail(detail, { kind: 'cut' })
  await openQuickPlay(page)
  await buyButton(page).click()
  await answer(page, 'Controlla')
  await button(quickPlay(page), 'Chiudi').click()
  await openOnlinePlays()
  await expect(rows(page, 'Estratte').first()).toHaveText(/10eMarbo.*1 €/)
})

test('lottery tickets: those bought online, a service that fails, and those saved here', async ({
  page,
  operator,
  expectedConsole,
}) => {
  await openApp(page)
  await logIn(page)
  await openTab(page, 'Giocate')
  await button(page, /Biglietti online Nivarra/).click()
  await expect(rows(page, 'Tutti i biglietti (4)')).toHaveCount(3)
  await expect(rows(page, 'Tutti i biglietti').first()).toHaveText(/M 771205\s*sa 29 novembre/)
  await expectAccessible(page)
  await button(page, 'Vedi Altri').click()
  await expect(rows(page, 'Tutti i biglietti')).toHaveCount(4)
  await rows(page, 'Tutti i biglietti').first().getByRole('button').click()
  await expect(page).toHaveURL(/ArchivioNivarra\/detail\/NV\w+$/)
  await page.goBack()
  // The list is short again after the way back from a detail; its added row is not remembered.
  await expect(rows(page, 'Tutti i biglietti')).toHaveCount(3)

  expectedConsole.push(/net::ERR_/)
  // The two codes tell the causes apart: 865 for an answer that reports no success, 866 for a
  // connection that breaks.
  for (const [fault, code] of [
    [{ kind: 'data', data: { success: false } }, '865'],
    [{ kind: 'cut' }, '866'],
  ] as const) {
    operator.fail(LOTTERY, fault)
    await button(page, 'Giochi Marbo').click()
    // Waits until the other tab is really open. Only then does the next click return to the
    // lottery and ask the service again, this time with the fault in place.
    await expect(button(page, 'Giochi Marbo')).toHaveAttribute('aria-current', 'page')
    await button(page, 'Nivarra').click()
    await answer(page, `errore cod.${code}`)
    await expect(page.getByText('Contenuto momentaneamente non disponibile')).toBeVisible()
  }

  // Writes a saved ticket straight into the storage, and the reopening below makes the app read
  // it.
  await page.evaluate(() => {
    const ticket = {
      id: 1,
      serie: 'C',
      numero: '090342',
      codice: '7',
      qrCode: 'https://x.example/',
    }
    localStorage.setItem('kdv-vv-ticket-scans', JSON.stringify([ticket]))
  })
  await reopenApp(page, `${ARCHIVE}/puntoVendita/ArchivioNivarraPDV`)
  await expect(button(page, /Serie C - Numero 090342/)).toBeVisible()
  await expectAccessible(page)

  // When the season is over they go, on whichever screen the app starts.
  const range = [{ start: '2025-12-01T00:00:00', end: '2026-12-01T00:00:00', val: 'FASE7' }]
  // The range starts on 1 December, before the clock's 2 December, so it is already in force when
  // the app starts.
  operator.changeDocument('info/data/config/homeConfig.json', {
    globalConfigurations: { fasiRetailNivarra: { range } },
  })
  await reopenApp(page, '/home')
  // The removal happens some time after the start, so it is polled for. The key stays, with an
  // empty list in it.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('kdv-vv-ticket-scans')))
    .toBe('[]')
})

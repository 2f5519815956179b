/*
 * Scans paper receipts with codes typed into the camera's place, and follows them to the archive,
 * to their outcome or to the reason why they are refused. The operator's clock decides whether a
 * draw is over, so a test sets it forward and reopens the app to see a result. The scanner must be
 * open before `scan` is called, and `scan` returns once it has closed again. The last tests cover
 * the camera's own life: it goes when its screen is left, and a phone may have none.
 */
import type { Page } from '@playwright/test'
import { PaperReceipts } from '../operator/tickets/PaperReceipts'
import { newOutcomesBadge } from './steps/account'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import { listBookings, openSampleCards, playAtTerminal, reopenApp } from './steps/cart'
import { answer, button, openTab } from './steps/game'
import { pressBack } from './steps/partnerPage'

/**
 * Used both to look up what the app has sent and to break or replace the answer.
 */
const VERIFICATION = '/serviziFE/verificaVincita/qrcode.json'

/**
 * Found by its title, which tells it apart from the camera that checks a win.
 */
const scanner = (page: Page) => camera(page, 'Scansiona lo scontrino')

const openScanner = (page: Page) => button(page, 'SCANSIONA LO SCONTRINO').click()

/**
 * Waits for the scanner to go, so that what follows looks at the result. `kind` is passed on only
 * for codes that are not the usual QR code.
 */
async function scan(page: Page, code: string, kind?: 'Codice a barre' | 'Codice PDF417') {
  await typeCode(scanner(page), code, kind)
  await expect(scanner(page)).toHaveCount(0)
}

test.beforeEach(async ({ page, operator }) => {
  // The morning of the draw: a receipt for that evening is still waiting, while one for an earlier
  // draw already has its outcome.
  operator.clock.set('2025-12-02T10:01')
  await skipTutorial(page)
})

test('a scanned receipt shows its prize once its draw is over, and can be played again', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openTab(page, 'Giocate')
  await openScanner(page)
  await expect(scanner(page)).toContainText('Inquadra il QR code stampato sul fronte')
  await expectAccessible(page)
  await button(scanner(page), 'Dove è il codice?').click()
  await expect(page.getByRole('heading', { name: 'Dove è il codice?' })).toBeVisible()
  await button(page, 'Indietro').click()
  await scan(page, 'BRIVANA-MARBO-ATTESA')
  await expect(page.getByRole('heading', { name: 'Scontrino Salvato!' })).toBeVisible()
  await expect(page.getByText('Data Estrazione: 02/12/2025')).toBeVisible()
  await expectAccessible(page)

  await button(page, "Vai all'archivio Giocate").click()
  // The pattern is closed by `$`, so a note about an outcome after the price would fail it: the
  // draw is still to come.
  await expect(button(page, /^Marbo Più mar 2 dicembre 3 €$/)).toBeVisible()

  // Moves the operator's time past the evening's draw. The app is then opened anew so that it asks
  // for the state again.
  operator.clock.set('2025-12-02T20:41')
  await reopenApp(page, '/store/myArchive')
  await button(page, /^Marbo Più .*VISUALIZZA ESITO/).click()
  await expect(page.getByText('HAI VINTO 1.150,00 €')).toBeVisible()
  await expectAccessible(page)
  await button(page, 'Chiudi').click()
  // The outcome has been looked at, so it no longer counts as new, and the entry now says
  // "VINCENTE" instead of offering the result.
  await expect(newOutcomesBadge(page)).toBeHidden()
  await button(page, /^Marbo Più .*VINCENTE/).click()
  await button(page, 'Aggiungi alle preferite').click()
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await expect(button(page, 'Rimuovi dalle preferite')).toBeVisible()
  await button(page, 'Gioca di nuovo').click()
  await expect(page.getByRole('heading', { name: /^Riepilogo schedina/ })).toBeVisible()
})

test('each receipt that cannot be saved says why, and the camera opens again', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/Failed to load resource/)
  await openApp(page)
  await openTab(page, 'Giocate')
  await openScanner(page)
  // Saved once here, so that the first row of the table meets a receipt that is already there.
  await scan(page, 'BRIVANA-MARBO-VINCE')
  // Full of characters that mean something in HTML or in an address. They must reach the operator
  // unchanged and be treated as plain text.
  const strange = '<img src=x onerror=alert(1)>/../%2F?a=1#b'
  // The code "123" comes twice with different kinds: the kind of code, not its content, decides
  // which reason is given.
  for (const [code, text, kind] of [
    ['BRIVANA-MARBO-VINCE', 'Lo scontrino risulta già scansionato'],
    ['123', 'inquadra il QRCODE presente sul fronte', 'Codice a barre'],
    ['123', 'Questa tipologia di scontrino non può', 'Codice PDF417'],
    ['BRIVANA-MARBO-VECCHIO', 'troppo vecchio per l’archivio'],
    ['BRIVANA-10E-SERIE', 'Questa tipologia di scontrino non può'],
    [strange, 'Il servizio è momentaneamente non disponibile'],
  ] as const) {
    await button(page, 'Scansiona un nuovo scontrino').click()
    await scan(page, code, kind)
    await expect(page.locator('.result')).toContainText(text)
  }
  // The last request must carry the strange code exactly as it was typed, neither escaped nor
  // shortened.
  expect(operator.requests.list(VERIFICATION).at(-1)).toMatchObject({ body: { qrCode: strange } })

  // A lost connection is told with the same message as a code that the service cannot handle.
  operator.fail(VERIFICATION, { kind: 'cut' })
  await button(page, 'Scansiona un nuovo scontrino').click()
  await scan(page, 'BRIVANA-MARBO-PERDE')
  await expect(page.locator('.result')).toContainText('Il servizio è momentaneamente')

  // Even after a failed request the camera opens again, and closing it leads back to the list.
  await button(page, 'Scansiona un nuovo scontrino').click()
  await button(scanner(page), 'Chiudi').click()
  await expect(page.getByRole('heading', { name: 'Giocate', exact: true })).toBeVisible()
  await expect(scanner(page)).toHaveCount(0)
})

test('a receipt whose draw is over leads to its outcome, or says that there is none yet', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openTab(page, 'Giocate')
  await openScanner(page)
  await scan(page, 'BRIVANA-MARBO-VINCE')
  // The draw is over, so there is nothing left to be notified of.
  await expect(page.locator('.result')).not.toContainText('riceverai una notifica')
  await expectAccessible(page)
  await button(page, "Vedi l'esito").click()
  await expect(page.getByText('HAI VINTO 2,50 €')).toBeVisible()
  await button(page, 'Chiudi').click()

  // The genuine answer for this receipt, made with the operator's clock; in this test the name
  // hides the imported `answer`.
  const answer = new PaperReceipts(operator.clock).verify('BRIVANA-MARBO-PERDE')
  // Only the code is replaced: the draw lies in the past, yet its outcome is reported as still
  // awaited.
  operator.fail(VERIFICATION, { kind: 'data', data: { ...answer, codice: 'ATTESA' } })
  // No `openScanner` here: closing the outcome has to bring the scanner back by itself.
  await scan(page, 'BRIVANA-MARBO-PERDE')
  await expect(page.locator('.result')).toContainText("l'esito non è ancora disponibile")
})

test('a receipt that is too old for the archive is checked for its win', async ({ page }) => {
  await openApp(page)
  await openTab(page, 'Giocate')
  await openScanner(page)
  await scan(page, 'BRIVANA-MARBO-VECCHIO')
  await expectAccessible(page)
  await button(page, 'Vai a Verifica vincite').click()
  // The same code again, now in the camera of the win check, which is looked up without the
  // scanner's title.
  await typeCode(camera(page), 'BRIVANA-MARBO-VECCHIO')
  await expect(page.getByText('2,72')).toBeVisible()
})

test('the camera goes with its screen, and a phone without one says so', async ({ page }) => {
  const store = page.getByRole('heading', { name: 'Giocate', exact: true })
  await openApp(page)
  await openTab(page, 'Giocate')
  await openScanner(page)
  await expect(scanner(page)).toBeVisible()
  await page.goBack()
  await expect(scanner(page)).toHaveCount(0)
  await expect(store).toBeVisible()

  // Set before the app is opened a second time, now as on an Android phone.
  await skipConsent(page)
  await openApp(page, '/?device=android')
  await openTab(page, 'Giocate')
  // Two ways back, the phone's and the browser's. Each has to remove the camera and stay on the
  // list, or the next round could not open it.
  for (const leave of [() => pressBack(page), () => page.goBack()]) {
    await openScanner(page)
    await expect(scanner(page)).toBeVisible()
    await leave()
    await expect(scanner(page)).toHaveCount(0)
    await expect(store).toBeVisible()
  }

  // Makes the phone report that it has no camera, so the scanner must give way to a message
  // instead of an empty picture.
  await page.evaluate(() => {
    window.brivana!.standIns.phone.answers['QRCodeScanner.scan'] = { error: ['NO_CAMERA'] }
  })
  await openScanner(page)
  await answer(page, 'Accesso alla fotocamera disabilitato', 'Ok')
  await expect(store).toBeVisible()
})

test('a play of a played booking leads to the scanner of its receipt', async ({
  page,
  operator,
}) => {
  await openSampleCards(page)
  const [booking] = await listBookings(operator)
  // Played after the app has read its bookings, which is why it has to be reopened to learn of it.
  await playAtTerminal(operator, booking!.code)
  await reopenApp(page, '/store/myArchive')
  await button(page, /^Dorabella Data giocata/).click()
  // The last digit is left open, as minutes may pass between setting the clock at 10:01 and
  // playing.
  await expect(page.getByText(/^Data giocata: 02\/12\/2025 ore 10:0\d$/)).toBeVisible()
  await expectAccessible(page)
  await button(page, 'Scansiona Lo Scontrino').click()
  // Closing the scanner returns to the played booking, and closing that returns to the archive,
  // where the entry is still listed.
  await button(scanner(page), 'Chiudi').click()
  await button(page, 'Chiudi').click()
  await expect(button(page, /^Dorabella Data giocata/)).toBeVisible()
})

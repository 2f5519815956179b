/*
 * Takes paper lottery tickets through registration, check and the end of their edition. What a
 * ticket is told depends on the date, so the tests move the operator's clock and reload the page
 * before they look again. Most codes are typed into the scanner, while the last test enters
 * through a link, as if scanned outside the app.
 */
import type { Page } from '@playwright/test'
import { PAPER_TICKETS, qrTextOf } from '../operator/services/lotteryCheckService'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import { button, openTab } from './steps/game'

/**
 * The names follow the order of `PAPER_TICKETS`, and the gap skips its third ticket. Reordering
 * that list would silently change what is tested here.
 */
const [TWO_PRIZES, FINAL_PRIZE, , LOST, UNREGISTERED] = PAPER_TICKETS.map(qrTextOf)

/**
 * Takes undefined too, because destructuring an array cannot promise that an element exists. The
 * `!` relies on the samples being there.
 */
const scan = (page: Page, code: string | undefined) => typeCode(camera(page), code!)
const outcome = (page: Page, name: string | RegExp) =>
  expect(page.getByRole('heading', { level: 1, name })).toBeVisible()

test.beforeEach(({ page }) => skipTutorial(page))

test('a ticket is registered, kept, and checked again until its edition is over', async ({
  page,
  operator,
}) => {
  operator.clock.set('2025-11-10T10:00')
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await scan(page, UNREGISTERED)
  const registration = page.frameLocator('iframe[title="Registra il biglietto Nivarra"]')
  await registration.getByRole('button', { name: 'Registra', exact: true }).click()
  await expect(registration.getByRole('status')).toHaveText('Biglietto registrato')
  await expectAccessible(page)
  // This button sits in the frame, but the list of tickets that follows is found on the app's own
  // page.
  await registration.getByRole('button', { name: 'I tuoi biglietti' }).click()

  const ticket = button(page, /Serie A - Numero 000001/)
  await ticket.click()
  await outcome(page, 'Il tuo biglietto è registrato')
  await expectAccessible(page)
  await button(page, 'Chiudi').click()
  await expect(ticket).toBeVisible()

  // Past the final draw of 6 January, the kept ticket now gets a verdict where it was merely
  // registered in November.
  operator.clock.set('2026-01-08T10:00')
  await page.reload()
  await ticket.click()
  await outcome(page, 'Il biglietto A 000001 non è vincente')
  await page.goBack()
  await expect(ticket).toBeVisible()

  operator.clock.set('2026-08-01T10:00')
  await page.reload()
  // Once the edition has ended, the list gives way to this notice.
  await expect(page.getByText("L'edizione Nivarra è terminata")).toBeVisible()
  await openTab(page, 'Verifica vincite')
  await scan(page, LOST)
  // The end of the edition takes precedence: a losing ticket is no longer told that it lost.
  await outcome(page, 'Questa edizione si è conclusa')
  await expectAccessible(page)
  await button(page, 'Maggiori informazioni').click()
  await expect(page).toHaveURL(/pages\/regolamenti\/nivarra/)
  await page.goBack()
  await expect(page).toHaveURL(/#\/home$/)
})

test('a winner learns of both prizes and how to get them, a loser of the draw to come', async ({
  page,
  operator,
}) => {
  operator.clock.set('2025-12-28T10:00')
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await scan(page, FINAL_PRIZE)
  // On 28 December this ticket can still win on 6 January, so the heading must say "not yet" and
  // name the date.
  await outcome(page, 'Il biglietto non ha ancora vinto')
  await expect(page.getByText('estrazione finale del 06 Gennaio 2026')).toBeVisible()
  await expectAccessible(page)

  operator.clock.set('2026-01-08T10:00')
  await page.reload()
  await openTab(page, 'Verifica vincite')
  await scan(page, TWO_PRIZES)
  await outcome(page, 'Complimenti! Il tuo biglietto è vincente')
  // `exact` keeps the two footnote marks apart, since a text with one asterisk is also part of the
  // same text with two.
  await expect(page.getByText('20.000,00 €*', { exact: true })).toBeVisible()
  await expect(page.getByText('10.000,00 €**', { exact: true })).toBeVisible()
  await expectAccessible(page)
  await button(page, 'Verifica un altro biglietto').click()
  // A text that is no ticket code must bring up a message.
  await scan(page, 'qr.nivarra.example')
  await expect(page.getByRole('alertdialog')).toContainText('Formato non valido.')
})

test('the phone’s own camera leads to the check by a page about the ticket', async ({
  page,
  operator,
}) => {
  operator.clock.set('2026-01-08T10:00')
  await skipConsent(page)
  await openApp(page, '/?device=android')
  const link = { path: '/qr', queryString: '', url: FINAL_PRIZE }
  // The link is passed as an argument because the function runs in the page and cannot see the
  // test's constants.
  await page.evaluate((scanned) => window.brivana!.standIns.openQrLink(scanned), link)
  await page.locator('iframe').contentFrame().getByText('Verifica il biglietto').click()
  await outcome(page, 'Complimenti! Il tuo biglietto è vincente')
  await expect(page.getByText('5.000.000,00 €*')).toBeVisible()
  await button(page, 'Chiudi').click()
  // Closing a result that was reached by a link leads to the scanner.
  await expect(camera(page)).toBeVisible()
})

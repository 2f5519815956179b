/*
 * Checks scratch tickets by their PDF417 code, as a guest in a browser and on a simulated phone.
 * On the phone the check depends on a device session, whose values go out as request headers, and
 * a late session must end in a refusal instead of an endless wait. That test runs on Playwright's
 * page clock to pass the waiting time quickly. The last test covers an older entrance that is
 * reached by its address.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import { answer, button, expectHome, openTab } from './steps/game'

const SERVICE = '/scf/v1/verificavincita'

const outcome = (page: Page, name: string | RegExp) =>
  expect(page.getByRole('heading', { level: 1, name })).toBeVisible()

const scanTicket = (page: Page, code: string) => typeCode(camera(page), code, 'Codice PDF417')

test.beforeEach(async ({ page }) => {
  await skipTutorial(page)
  await skipConsent(page)
})

test('a guest learns of a prize, of the retailers’ bonuses, and how to be paid', async ({
  page,
}) => {
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await scanTicket(page, 'SCF-PERDE')
  await outcome(page, 'Il biglietto non è vincente')
  await expectAccessible(page)

  await button(page, 'VERIFICA UN ALTRO BIGLIETTO').click()
  await scanTicket(page, 'SCF-VINCE')
  await outcome(page, 'Congratulazioni! Hai Vinto')
  // `exact`, because "5€" is also the end of larger amounts such as 25€.
  await expect(page.getByText('5€', { exact: true })).toBeVisible()
  await expect(button(page, 'Scopri di più')).toBeVisible()
  await expectAccessible(page)

  // This dialog opens over the result by itself, so it must be closed before the page behind it
  // can be used.
  const promotion = page.getByRole('dialog', { name: 'Gioca anche online' })
  await expect(promotion.getByAltText('Ormavero')).toBeVisible()
  await expectAccessible(page)
  await button(promotion, 'Chiudi').click()

  await button(page, 'scopri come fare').click()
  await expect(page.getByRole('heading', { name: 'Come riscuotere la vincita' })).toBeVisible()
  // Going back from the instructions leads home, not to the result or a reopened camera.
  await page.goBack()
  await expectHome(page)
  await expect(camera(page)).toHaveCount(0)
})

test('a phone waits for its session, and the check is refused without one', async ({
  page,
  operator,
}) => {
  // Set before the app opens, so that it starts with the session required and a limit on the
  // waiting.
  operator.changeDocument('static/configurations.json', {
    configurations: {
      infoDevice: {
        enable: true,
        enabled_s: true,
        enabled_session_every_request: true,
        waiting: { enabled: true, time: 24, showAssistance: true },
      },
    },
  })
  // Installed before the app opens, because timers started earlier would not follow `runFor`.
  await page.clock.install()
  await openApp(page, '/?device=android')
  await openTab(page, 'Verifica vincite')
  await scanTicket(page, 'SCF-VINCE')
  await outcome(page, 'Congratulazioni! Hai Vinto')
  // The first check carries the identity of the device and its session. The `?.` turns a missing
  // request into a failed comparison instead of a thrown error.
  expect(operator.requests.list(SERVICE)[0]?.headers).toMatchObject({
    id: 'dev-uuid-1',
    session: 'sess-0001',
    hdrprm: 'lavagna',
    os: 'APP_ANDROID',
    rel: 'tolvena',
  })

  // The next keepalive answer is held back for 20 seconds by the operator, while the page's own
  // time is moved on by hand.
  operator.fail('/keepalive', { kind: 'late', delayMs: 20_000 })
  await button(page, 'VERIFICA UN ALTRO BIGLIETTO').click()
  await scanTicket(page, 'SCF-VINCE')
  await expect(page.getByText('Elaborazione in corso')).toBeVisible()
  await page.clock.runFor(18_000)
  await button(page, 'Invia segnalazione').click()
  await expect(button(page, 'Segnalazione inviata')).toBeDisabled()
  // The button changes its label and is disabled, but must keep the focus for keyboard users.
  await expect(button(page, 'Segnalazione inviata')).toBeFocused()
  // 18 and 7 seconds make 25, just beyond the `time: 24` configured above, so the app gives up
  // waiting and refuses the check.
  await page.clock.runFor(7000)
  await answer(page, 'Il biglietto non può essere verificato ora.')
  await expectHome(page)
})

test('the older check, which only a link opens, scans again in the same place', async ({
  page,
}) => {
  const reader = camera(page, 'Inquadra il codice')
  await openApp(page, '/#/biglietto')
  await button(page, 'Verifica un biglietto').click()
  await typeCode(reader, 'SCF-GRANDE')
  await outcome(page, 'CONGRATULAZIONI! HAI VINTO UN PREMIO SUPERIORE A 10.000 €')
  await expectAccessible(page)
  await button(page, 'VERIFICA UN ALTRO BIGLIETTO').click()
  // The scanner reopened from the result, under the older section's title, and closing it without
  // a scan leads home.
  await button(reader, 'Chiudi').click()
  await expectHome(page)
})

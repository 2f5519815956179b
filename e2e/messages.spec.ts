/*
 * Plays the app as a whole against a pretended operator and checks what lies on top of its
 * screens: a partner's game in a frame, error messages and the box with system details. Each test
 * skips or faces the tutorial, opens the app at an address and then acts as a player would.
 * Failures and changed settings are handed to the operator before the app opens, since the app
 * meets them while it starts.
 */
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'

const LOADING_LIMIT_MS = 20_000

test('a framed game gets its start data, switches the sound and opens the login', async ({
  page,
}) => {
  await skipTutorial(page)
  await openApp(page, '/#/generic/giocoPartner?type=frame')
  const game = page.frameLocator('iframe')
  await expect(game.getByText('WRAPPERtoAPP:init')).toContainText('"logged":false,"audio":true')

  await game.getByText('Audio spento').click()
  await expect.poll(() => page.evaluate(() => localStorage.getItem('ZEVOAudioStatus'))).toBe('off')
  // The switch was thrown inside the game, so the wrapper must not send the new state back to it;
  // the stored "off" above shows that it did arrive.
  await expect(game.getByText('WRAPPERtoAPP:statusAudio')).toHaveCount(0)

  await game.getByText('Accedi').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click()
  const login = page.getByRole('dialog')
  await expect(login.getByRole('textbox', { name: 'Username' })).toBeVisible()
  await expectAccessible(page)
  await login.getByRole('button', { name: 'Close modal' }).click()
  await game.getByText('Audio acceso').click()
})

test('a framed game that never reports itself gives way to the home', async ({
  page,
  operator,
}) => {
  operator.changeDocument('static/configurations.json', {
    deepLinksMap: {
      muto: { target: 'component', link: `${operator.partnerOrigin}/gioco/?silent` },
    },
  })
  await skipTutorial(page)
  // Installed before the page opens, so that the timers the app sets while loading run on this
  // clock. Otherwise runFor would not move them and the test would have to wait 20 real seconds.
  await page.clock.install()
  await openApp(page, '/#/generic/muto?type=frame')
  await expect(page.frameLocator('iframe').getByText('Gioco del partner')).toBeVisible()
  await page.clock.runFor(LOADING_LIMIT_MS)
  await expect(page.getByText('Contenuto momentaneamente non disponibile.')).toBeVisible()
  await expect(page).toHaveURL(/#\/home$/)
  await page.getByRole('alertdialog').getByRole('button').click()
  await page.getByRole('navigation').getByText('Giocate').click()
  await expect(page).toHaveURL(/#\/store$/)
})

test('a message lies over everything, the tutorial included', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  operator.fail('/app/static/rivenditori.xml', { kind: 'status', status: 500 })
  await openApp(page)
  const message = page.getByRole('alertdialog').filter({ hasText: 'Si è verificato un errore' })
  await expect(page.getByRole('dialog')).toBeVisible()
  // A covered button would not take the click.
  await message.getByRole('button', { name: 'Ok' }).click()
  await expect(message).toBeHidden()
})

test('a long press on the tabs tells about the system', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await skipTutorial(page)
  await openApp(page)
  await page.getByRole('navigation').getByText('Giocate').hover()
  await page.mouse.down()
  const box = page.getByRole('alertdialog', { name: 'Info di Sistema' })
  // Checked while the mouse button is still down: the box comes from the holding, not from the
  // release. The last line then shows that the press has not changed the tab either.
  await expect(box).toBeVisible()
  await page.mouse.up()
  await expectAccessible(page)
  await box.getByRole('button', { name: 'COPIA' }).click()
  const copied = await page.evaluate(() => navigator.clipboard.readText())
  // The tail stands for 36 hex digits and hyphens, the length of a UUID. With no end anchor, more
  // text may follow.
  expect(copied).toMatch(/^App v:9\.2 - .+ - ZEVO_[\da-f-]{36}/)
  await expect(box.getByRole('button', { name: 'COPIA' })).toHaveClass(/disabled/)
  await box.getByRole('button', { name: 'CHIUDI' }).click()
  await expect(box).toBeHidden()
  await expect(page).toHaveURL(/#\/home$/)
})

/*
 * Covers what happens between opening the address and a usable home: tabs and history, device id
 * and referer header, deep links, failing start files, maintenance and a version that is too old.
 * The tests shape the start by changing the operator's configuration or planting faults before
 * `openApp` or a reload, as the app reads them while starting. `openApp` returns when the splash
 * is gone, which is also the case when an error, the maintenance page or the update box is what
 * the player then sees.
 */
import {
  closeCamera,
  expect,
  expectAccessible,
  openApp,
  skipTutorial,
  TABS,
  test,
} from './steps/app'

const reloadMessage = "Si è verificato un errore. Ti invitiamo a chiudere e riaprire l'app."

test.beforeEach(({ page }) => skipTutorial(page))

test('starts on the home, and the tabs lead to their addresses and back', async ({ page }) => {
  await openApp(page)
  await expect(page).toHaveURL(/#\/home$/)

  // The order of `TABS` matters for the steps after the loop: Conto Gioco and Home come last, so
  // one step back from the home has to give /profile.
  for (const [name, address] of TABS) {
    await page.getByRole('navigation').getByText(name).click()
    // Anchored at the end, so an address that merely begins like the tab's does not pass.
    await expect(page).toHaveURL(new RegExp(`#${address}$`))
    await expectAccessible(page)
    // The open camera covers the tabs, and the next click of the loop would not reach them.
    if (address === '/verify') await closeCamera(page)
  }
  await page.goBack()
  await expect(page).toHaveURL(/#\/profile$/)
  await page.goForward()
  await expect(page).toHaveURL(/#\/home$/)
})

test('keeps its device id and sends the referer only to the game service', async ({
  page,
  operator,
}) => {
  // as on a page that has not come by HTTPS
  await page.addInitScript(() => Reflect.deleteProperty(Crypto.prototype, 'randomUUID'))
  // With `randomUUID` taken away the app has to build the id in another way, and the result must
  // have the same shape.
  await openApp(page)
  await expect
    .poll(() =>
      operator.requests.list('/serviziFE/jsonrest/10emarbo/prossimaRaccoltaFrequenteV2.json'),
    )
    .not.toHaveLength(0)
  const id = await page.evaluate(() => localStorage.getItem('ZEVODeviceID'))
  // 32 hexadecimal digits and 4 hyphens make the 36 characters after the prefix.
  expect(id).toMatch(/^ZEVO_[0-9a-f-]{36}$/)

  const withReferer = operator.requests.list().filter(({ headers }) => headers.zevoreferer)
  // `every` is true for an empty list, so without this line the next one would also pass if no
  // request carried the header.
  expect(withReferer).not.toHaveLength(0)
  expect(withReferer.every(({ path }) => path.startsWith('/serviziFE/'))).toBe(true)

  await page.reload()
  expect(await page.evaluate(() => localStorage.getItem('ZEVODeviceID'))).toBe(id)
})

test('opens the target of a deep link in the address', async ({ page }) => {
  await openApp(page, '/#/vincite')
  await expect(page).toHaveURL(/#\/verify/)
})

// One test for each file without which the app cannot start; the name goes into the title, the
// path into the fault.
for (const [name, path] of [
  ['the configuration file', '/app/static/configurations.json'],
  ['the server time', '/serviziFE/timestamp.do'],
  ['the retailer list', '/app/static/rivenditori.xml'],
] as const) {
  test(`offers the reload when ${name} does not come`, async ({
    page,
    operator,
    expectedConsole,
  }) => {
    expectedConsole.push(/status of 500/)
    // For everybody who asks: the tickets' cycle wants the server time, too, and may come first.
    operator.fail(path, { kind: 'status', status: 500 }, Infinity)
    await openApp(page)
    await expect(page.getByText(reloadMessage)).toBeVisible()
    await expectAccessible(page)

    // Has to come before the press: the fault has no end of its own, and the reload would meet it
    // again.
    operator.faults.clear()
    await page.getByRole('button', { name: 'Ok', exact: true }).click()
    await expect(page.getByRole('navigation').getByText('Home')).toBeVisible()
    await expect(page.getByText(reloadMessage)).toBeHidden()
  })
}

// Two ways to have no usable home file: an error status, and a successful answer whose content is
// not a home.
for (const [what, fault] of [
  ['does not come', { kind: 'status', status: 500 }],
  ['is none', { kind: 'data', data: { esito: 'KO' } }],
] as const) {
  test(`starts with the home of its own document when the home file ${what}`, async ({
    page,
    operator,
    expectedConsole,
  }) => {
    // Needed for the error status. In the other case no such line need appear, as the fixture does
    // not demand that expected lines turn up.
    expectedConsole.push(/status of 500/)
    operator.fail('/app/info/data/config/homeConfig.json', fault, 2)
    await openApp(page)
    await expect(page.getByRole('navigation').getByText('Home')).toBeVisible()
    await expect(page.getByRole('region', { name: 'Estrazioni di 10eMarbo' })).toBeVisible()
  })
}

test('shows maintenance, which ends by itself', async ({ page, operator }) => {
  // The short interval lets the app look again within the test's patience, as nothing below
  // reloads the page.
  operator.changeDocument('static/configurations.json', {
    check_version: { MANUTENZIONE: true, CHECK_UPDATE_TIME: { value: 0.02 } },
  })
  await openApp(page)
  await expect(page).toHaveURL(/\/newsinfo\/pages\/generiche\/manutenzione/)
  const framedPage = page.frameLocator('iframe')
  await expect(framedPage.getByRole('heading', { name: 'Lavori in corso' })).toBeVisible()
  // The app's own parts have to step back: no spinner, tabs or banner may remain around the framed
  // page.
  await expect(page.getByRole('status', { name: 'Caricamento in corso' })).toBeHidden()
  await expect(page.getByRole('navigation')).toBeHidden()
  await expect(page.getByRole('banner')).toBeHidden()
  await expectAccessible(page)

  // Changed while the app is running. It has to notice this by itself and return to the home.
  operator.changeDocument('static/configurations.json', { check_version: { MANUTENZIONE: false } })
  await expect(page.getByRole('navigation').getByText('Home')).toBeVisible()
  await expect(page).toHaveURL(/#\/home$/)
})

test('shows maintenance also without a page for it, after a step back, and not once it is over', async ({
  page,
  operator,
}) => {
  // A normal start first, so that the history holds a page from before the maintenance for the
  // step back to reach.
  await openApp(page)
  operator.changeDocument('static/configurations.json', {
    check_version: { MANUTENZIONE: true, link: '' },
  })
  await page.reload()
  const notice = page.frameLocator('iframe').getByRole('heading', { name: 'Lavori in corso' })
  await expect(notice).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL(/manutenzione$/)
  await expect(notice).toBeVisible()

  operator.changeDocument('static/configurations.json', { check_version: { MANUTENZIONE: false } })
  // Here the end of the maintenance is met by a reload. The address still names the maintenance
  // page, and the app must not stay there.
  await page.reload()
  await expect(page.getByRole('navigation').getByText('Home')).toBeVisible()
  await expect(page).toHaveURL(/#\/home$/)
})

test('a version that is too old cannot be used, whatever is pressed', async ({
  page,
  operator,
}) => {
  operator.changeDocument('static/configurations.json', {
    check_version: { APP_ANDROID: { min: 9.9, updateText: 'Aggiorna subito.' } },
  })
  // It shows and closes a message of its own.
  const validated = page.waitForResponse(/\/jsonrest\/login\.json/)
  await openApp(page, '/?device=android')
  // The box may have either role, so it is recognised by the text set above. That also keeps other
  // messages from being taken for it.
  const box = page
    .getByRole('alertdialog')
    .or(page.getByRole('dialog'))
    .filter({ hasText: 'Aggiorna subito.' })
  await expect(box).toBeVisible()
  await validated
  // The second press makes sure that the box left standing after the first is just as lasting.
  for (let press = 0; press < 2; press += 1) {
    await box.getByRole('button', { name: 'OK' }).click()
    await expect(box).toBeVisible()
  }
})

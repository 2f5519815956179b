/*
 * Presses the buttons of the operator's page one after another and checks that the status line
 * names the button and shows the order it sent. Four of them are pressed by hand, with the fields
 * they need; the others are found by their text, so a new button is covered without a change here.
 * The order matters, because the last button found empties the bookings.
 */
import { expect, expectAccessible, test } from './steps/app'

test('every button of the operator’s page sends an order that is accepted', async ({
  page,
  operator,
}) => {
  // Two posts give one slip to play and one that is still open for "Play and close".
  for (const data of [{}, {}]) await page.request.post('/operator/sample-cards', { data })
  await page.goto('/operator')
  await expectAccessible(page)
  const answer = page.getByRole('status')
  const press = async (name: string, order: string) => {
    await page.getByRole('button', { name, exact: true }).first().click()
    await expect(answer).toContainText(`${name}: done`)
    await expect(answer).toContainText(order)
  }

  await press('Play', '"state":"played"')
  // Until the list is read again, the first button still belongs to the played one.
  await expect(page.getByText('3 slips')).toHaveText([/played/, /open/])
  await press('Play and close', '"state":"closed"')
  await expect(page.getByText('3 slips')).toHaveText([/played/, /closed/])

  const kind = page.getByLabel('It answers with')
  for (const name of await kind.getByRole('option').evaluateAll(valuesOf)) {
    await kind.selectOption(name)
    await press('Let it fail', `"kind":"${name}"`)
  }
  expect(operator.faults.isArmed('/serviziFE/timestamp.do')).toBe(true)

  await page.getByLabel('Date and time in Rome').fill('2026-03-28T19:45')
  await press('Set the clock', '2026-03-28T19:45')
  await expect(page.getByRole('time')).toContainText('28 March 2026 at 19:45')

  const pressed = ['Play', 'Play and close', 'Let it fail', 'Set the clock']
  const names = await page.locator('form:visible button').allTextContents()
  const others = names.filter((name) => !pressed.includes(name))
  // Guards the loop below, which would pass without a single press if the selector found nothing.
  expect(others.length).toBeGreaterThan(8)
  for (const name of others) await press(name, 'POST /operator/')
  await expect(page.getByText('No booking yet')).toBeVisible() // the last one is the reset
})

/**
 * Runs in the browser, so it can use nothing from this module.
 */
const valuesOf = (options: Element[]) =>
  options.map((option) => (option as HTMLOptionElement).value)

/*
 * Follows two draws of the quick play on a page whose clock the test moves itself, the first
 * ordered to win and the second to lose. `passUntil` advances that clock until the screen shows
 * the awaited stage, and the locators read the stage from the draw's status line, its sections and
 * its outcome. The stages come in a fixed order, so the waits must keep to it: one that is passed
 * by would not return.
 */
import type { Page } from '@playwright/test'
import { startAsPlayer } from './steps/account'
import { expect, expectAccessible, skipTutorial, test } from './steps/app'
import { button, expectHome, PLAYING_TIME, sheet } from './steps/game'
import { buyButton, openQuickPlay, quickPlay } from './steps/quickPlay'

/**
 * The line in which the draw announces its present stage; the waits below read it.
 */
const status = (page: Page) => page.locator('.quick-draw [role=status]')
const section = (page: Page, title: string) =>
  page.locator('.quick-draw section', { has: page.getByRole('heading', { name: title }) })
const outcome = (page: Page) => page.locator('.quick-draw .outcome')

/**
 * An option that is not chosen and adds no amount. The chosen one is spread from it.
 */
const FREE = {
  selezionata: false,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
}
/**
 * Every part costs 1 €: the base, the two gold options, the overtime and the gong. These five make
 * the 500 cents of `totalAmount`, and the details of the outcome list them again.
 */
const ALL_OPTIONS = {
  numeri: [4, 17, 22, 38, 45, 51, 63, 70, 79, 88],
  doppioOro: true,
  numeroGong: 26,
  estrazioni: {
    FREQUENTE: FREE,
    MARBO: FREE,
    IMMEDIATA: { ...FREE, selezionata: true, importoOvertime: 100 },
  },
  totalAmount: 500,
}

/** Lets the page's time pass until the screen shows what is awaited. */
const passUntil = (page: Page, isThere: () => Promise<boolean>) =>
  expect
    .poll(
      async () => {
        // Runs the timers of one second in their order, then looks. In a larger step a short stage
        // could come and go unseen.
        await page.clock.runFor(1000)
        return isThere()
      },
      { intervals: [20], timeout: 60_000 },
    )
    .toBe(true)

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
  // Puts the page's timers under the test's control before the app is opened, as `runFor` needs.
  await page.clock.install()
})

test('a player watches the draw of a quick play with all its options, wins, plays again and loses', async ({
  page,
  operator,
}) => {
  test.slow() // two purchases and a whole draw, with the accessibility of three screens
  const account = await startAsPlayer(page, operator)
  // Used up in order: the first purchase wins, the second loses.
  operator.slips.orderOutcomes(['VINCENTE', 'PERDENTE'])
  await openQuickPlay(page, ALL_OPTIONS)
  await buyButton(page).click()

  await passUntil(page, async () => /° Numero estratto/.test(await status(page).innerText()))
  await expect(page.getByRole('heading', { name: 'Estrazione Immediata' })).toBeFocused()
  // Again when the next number was just fading in.
  await expect(() => expectAccessible(page)).toPass({ timeout: 20_000 })
  await button(page, 'Pausa').click()
  // The text at the pause is kept and compared after half a minute of the page's time; a draw that
  // ran on would have changed it.
  const shown = await status(page).innerText()
  await page.clock.runFor(30_000)
  await expect(status(page)).toHaveText(shown)
  // All twenty places are in the list although the draw has been stopped on its way.
  await expect(section(page, 'NUMERI ESTRATTI').getByRole('listitem')).toHaveCount(20)
  await button(page, 'Riprendi').click()

  await passUntil(page, async () => /^Vudeva Riv: \d+$/.test(await status(page).innerText()))
  await passUntil(page, async () => /^Rodaz: \d+$/.test(await status(page).innerText()))
  // The section of the first stage has to be gone, not merely hidden behind the next.
  await expect(section(page, 'NUMERI ESTRATTI')).toHaveCount(0)
  await expect(section(page, 'Rodaz').getByRole('listitem')).toHaveCount(15)

  await passUntil(page, () => outcome(page).isVisible())
  const { movementsCents } = account()
  // The win is read from the last movement of the account instead of being fixed here. 123450
  // cents become 1234.5 and then "1.234,5"; "always" is needed for the point, which Italian
  // otherwise leaves out in numbers of four digits.
  const winEuro = (movementsCents.at(-1)! / 100).toLocaleString('it', { useGrouping: 'always' })
  await expect(outcome(page)).toContainText(`Complimenti!Hai vinto${winEuro}`)
  await button(page, /^Vedi i dettagli/).click()
  const details = sheet(page, 'La tua giocata')
  await expect(details).toContainText(/Vure\s*26\s*Importo\s*5€/)
  // The text of neighbouring elements is joined without spaces, hence "1 €Zevoro".
  await expect(details.locator('section').first()).toContainText(
    /10eMarbo base1 €Zevoro Rez1 €Vudeva Riv1 €Rodaz1 €Vure1 €/,
  )
  await expectAccessible(page)
  await button(details, 'Chiudi').click()

  // The next play is chosen from within the finished one, without going home first.
  await button(quickPlay(page), /Vinci max 2,70 €/).click()
  await buyButton(page).click()
  await page.clock.runFor(3000)
  await button(page, 'Velocità 1X').click()
  // The draw is skipped while it is paused, so the skip must not depend on running time.
  await button(page, 'Pausa').click()
  await button(page, "SALTA L'ESTRAZIONE").click()
  await passUntil(page, () => outcome(page).isVisible())
  await expect(outcome(page)).toContainText('Ci dispiace,non hai vinto!')
  await expectAccessible(page)
  await button(page, 'Chiudi').click()
  await expectHome(page)
})

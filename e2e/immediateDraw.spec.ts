/*
 * Follows a player of 10eMarbo through the show of the immediate draws: the numbers come one by
 * one, draws can be left or skipped, and the outcomes are shown on request. The page's clock is
 * replaced before the app opens, so that a test can let a draw run its time quickly. The other
 * tests open the show without a purchase, once as a guest and once while the draws cannot be had.
 */
import type { Page } from '@playwright/test'
import { startAsPlayer } from './steps/account'
import { drag, expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { outcomeButton, show } from './steps/drawShow'
import {
  answer,
  answerNotifications,
  button,
  buyOnline,
  confirmSlip,
  expectHome,
  expectNumbers,
  expectStep,
  expectTotal,
  fillSlip,
  message,
  openGame,
  PLAYING_TIME,
  press,
  sheet,
  step,
  typeOnKeypad,
} from './steps/game'

const DRAWS = '/serviziFE/jsonrest/10emarbo/estrazioneImmediata.json'

const drawn = (page: Page) => show(page).getByRole('region', { name: 'Numeri estratti' })
test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
  // Installed before the app is opened, so that the show's timers belong to this clock and runFor
  // can fire them.
  await page.clock.install()
})

test('a player buys three draws, watches one, skips the others and sees what became of each', async ({
  page,
  operator,
}) => {
  test.slow() // a purchase, a draw and a replay, with the accessibility of two screens
  await startAsPlayer(page, operator)
  await openGame(page)
  await fillSlip(page, { draws: ['Immediata'] })
  await press(page, 'Aggiungi abbonamenti e multiple')
  const counts = step(page).getByRole('group', { name: 'Immediata' })
  await counts.getByRole('button', { name: 'Abbonamenti' }).click()
  await typeOnKeypad(sheet(page, 'Abbonamenti'), '3')
  await confirmSlip(page)
  // One outcome for each play, in the order of buying: the checks below meet them backwards, from
  // play 3, which is not known yet, to play 1, which has won.
  operator.slips.orderOutcomes(['VINCENTE', 'PERDENTE', 'NON_NOTO'])
  await buyOnline(page)
  await answerNotifications(page)
  await press(page, 'Guarda l’estrazione immediata')

  await expect(show(page)).toContainText('Giocata 1 di 3')
  await expect(show(page).getByRole('status')).toHaveText(/^\d° Numero estratto: \d+$/)
  // The last place in the row is still empty, so this draw is under way and not shown as finished.
  await expect(drawn(page).getByRole('listitem').last()).toBeEmpty()
  await expect
    .poll(async () => {
      // Each try lets four seconds of page time pass; nothing is pressed, so the show goes on to
      // the second play by itself.
      await page.clock.runFor(4000)
      return show(page).innerText()
    })
    .toContain('Giocata 2 di 3')

  // A number of the second draw has to be out before the way back, or the draw would be left
  // before it began.
  await expect(show(page)).toContainText('° Numero estratto')
  await button(show(page), 'Precedente').click()
  await expect(drawn(page)).toHaveCount(0) // that one is over
  await button(show(page), 'Successiva').click()
  await expect(drawn(page)).toHaveCount(0) // and this one was left
  await expect(outcomeButton(page)).toHaveCount(0)
  // A pull of 300 px to the left turns to the next play, as the button does.
  await drag(page, show(page).locator('.plays__pages'), -300, 0)
  await expect(show(page)).toContainText('Giocata 3 di 3')
  await expect(show(page)).toContainText('° Numero estratto')
  await expectAccessible(page)
  await button(show(page), 'Salta le estrazioni >>').click()
  await expect(show(page).getByRole('heading', { name: 'Estrazione Immediata' })).toBeFocused()
  await expect(page.locator('.app > .spoken')).toHaveText('Scopri subito se hai vinto')

  // The outcomes open at the last play, hence the steps back.
  await outcomeButton(page).click()
  await expect(show(page)).toContainText('Giocate 3 di 3')
  await expect(show(page)).toContainText("L'esito non è ancora disponibile,")
  await button(show(page), 'Precedente').click()
  await expect(show(page)).toContainText('Giocata non vincente')
  await button(show(page), 'Precedente').click()
  await expect(show(page)).toContainText(/complimenti!\s*hai vinto [\d,]+ €/)
  await expectAccessible(page)

  const star = button(show(page), 'Schedina preferita').first()
  await star.click()
  await expect(show(page).getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await expect(star).toHaveAttribute('aria-pressed', 'true')
  await button(show(page), 'Rigioca questa schedina').click()
  await expectNumbers(page, [7, 21, 45])
  await expectStep(page, 'confirm')
  await expectTotal(page, '3')
})

test('a guest who opens the show by its address is not told that a play was bought', async ({
  page,
}) => {
  await openApp(page, '/#/generic/estrazioneImmediata')
  await expect(message(page)).toContainText('Per giocare online devi effettuare l’accesso')
  await expect(page).toHaveURL(/#\/home$/)
  await expect(show(page)).toHaveCount(0)
})

test('draws that do not come are no loss, and come with the next try', async ({
  page,
  operator,
  expectedConsole,
}) => {
  const openShow = () =>
    page.evaluate(() => {
      // The entry names the play, so it is written before the event that opens the show.
      sessionStorage.setItem('idSchedinaImmediata', '{"idSchedina":"10E-1174-0228"}')
      const link = '@estrazioneImmediata@'
      window.brivana!.BUS.emit('LOAD-CONTENT', { target: 'component', link })
    })
  await startAsPlayer(page, operator)

  // The failed answer leaves a line on the browser's console, announced here as expected.
  expectedConsole.push(/500/)
  operator.fail(DRAWS, { kind: 'status', status: 500 })
  await openShow()
  await answer(page, 'Servizio non disponibile.')
  await expectAccessible(page)
  await button(show(page), 'Riprova').click()
  await expect(show(page)).toContainText('Giocata 1 di 3')
  await button(show(page), 'Successiva').click()
  await expect(show(page)).toContainText('Giocata 2 di 3')
  await expect(show(page).getByRole('status')).toHaveText(/^\d° Numero estratto: \d+$/)
  // The second click of the pair falls on whatever has taken the button's place, and may not open
  // the outcome.
  await button(show(page), 'Salta le estrazioni >>').dblclick() // the outcome still waits to be asked for
  await outcomeButton(page).click()
  await expect(show(page)).toContainText(/complimenti!\s*hai vinto 12 €/)
  await page.goBack() // the phone's own way back leads home, also from the outcome
  await expectHome(page)
})

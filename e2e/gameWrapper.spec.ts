/*
 * Opens a partner's game in its frame and follows what passes between it and the app around it:
 * the login, the sound setting and the way out. `partnerPage` gives the inside of the frame and
 * `page` the app, so a change made on one side can be checked on the other. Leaving by one of the
 * ways back needs an answer first, while a link to another game does not.
 */
import { sendLogin } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { answer, button, expectHome, expectStep, goBack, message } from './steps/game'
import { frames, openLink, partnerPage, pressBack } from './steps/partnerPage'

const LEAVE = 'Vuoi uscire dal gioco?'
const EXIT_REPORT = '/gioco/uscita'

test.beforeEach(({ page }) => skipTutorial(page))

test('a partner’s game knows player and sound, and asks before it is left', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openLink(page, 'giocoPartner')
  const game = partnerPage(page)
  await button(game, '27').click()
  await button(game, 'Estrai 20 numeri').click()
  await expectAccessible(page)

  await button(game, 'Accedi').click()
  await answer(page, 'Per giocare online devi effettuare l’accesso')
  await sendLogin(page)
  await expect(game.getByText('Stai giocando con il tuo conto.')).toBeVisible()

  await button(page, 'Audio attivo').click()
  await expect(button(game, 'Audio spento')).toHaveAttribute('aria-pressed', 'true')
  await button(game, 'Audio acceso').click()
  await expect(button(page, 'Audio attivo')).toBeVisible()

  await pressBack(page)
  await answer(page, LEAVE, 'Annulla')
  await expect(game.getByText('Ne hai accesi')).toBeVisible()
  // A cancelled exit reports nothing, and the confirmed one below reports once. There the list is
  // polled, as the report may arrive after the home is shown.
  expect(operator.requests.list(EXIT_REPORT)).toEqual([])

  await goBack(page)
  await answer(page, LEAVE, 'Conferma')
  await expectHome(page)
  await expect(frames(page)).toHaveCount(0)
  await expect.poll(() => operator.requests.list(EXIT_REPORT)).toHaveLength(1)
})

test('a link leads from a partner’s game into another without a question', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openLink(page, 'giocoPartner')
  // Only its script gives it a state, and hears that the game is left.
  await expect(button(partnerPage(page), '27')).toHaveAttribute('aria-pressed', 'false')
  await openLink(page, 'Marbo')
  await expectStep(page, 'numbers')
  await expect.poll(() => operator.requests.list(EXIT_REPORT)).toHaveLength(1)
  await expect(frames(page)).toHaveCount(0)
  await expect(message(page)).toHaveCount(0)
})

/*
 * Follows a Dorabella draw live, from the countdown through the numbers to the outcome of each of
 * a player's plays, and covers a start that the service refuses. Two clocks are at work: the
 * operator's decides which draws exist and whether the game is open, the page's drives the
 * countdown and the show. A test has to move both, and usually the operator's first, so that the
 * page finds the right answers when its timers fire. Once the timed part is over the page's clock
 * is resumed.
 */
import type { Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { dorabellaDraw, nextDorabellaDraw } from '../operator/draws/dorabellaDraws'
import { drawSoon } from '../operator/services/draws/drawSoon'
import { startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { stopClock } from './steps/clock'
import { show } from './steps/drawShow'
import { answer, button, expectHome, expectStep, expectTotal, openTab } from './steps/game'

const TEN_MINUTES = 600_000

const windows = (page: Page) => show(page).locator('.five .number')
const plays = (page: Page) => show(page).getByRole('region', { name: 'Numeri giocati' })

/** Ten minutes before the draw on which `giulia` has a play of each kind. */
async function prepareDraw(page: Page, operator: Operator) {
  drawSoon(operator, 'Dorabella')
  // The draw is looked up from the operator's clock before that clock is moved. The page's clock
  // is installed before the app is opened, so that the app's timers run on it from the start.
  const draw = nextDorabellaDraw(operator.clock.now())
  operator.clock.set(draw.startsAt - TEN_MINUTES)
  await skipTutorial(page)
  await page.clock.install()
  return { ...dorabellaDraw(draw), startsAt: draw.startsAt }
}

/**
 * Only the page's clock moves here, firing its timers along the way; the operator's stays as it
 * was set.
 */
const pass = (page: Page, seconds: number) => page.clock.runFor(seconds * 1000)

async function turnTo(page: Page, label: 'Precedente' | 'Successiva', text: string | RegExp) {
  await button(plays(page), label).click()
  // One second of page time lets the turn to the other play finish before its text is checked.
  await pass(page, 1)
  await expect(plays(page)).toContainText(text)
}

test('a player follows the draw to the outcome of every play, and plays one again', async ({
  page,
  operator,
}) => {
  test.slow() // three screens are checked on the way
  const { numeri, startsAt } = await prepareDraw(page, operator)
  await startAsPlayer(page, operator)
  await openTab(page, 'Home')
  const card = page.getByRole('region', { name: 'Estrazioni di Dorabella' })
  await button(card, /^Segui l'estrazione/).click()
  await expect(show(page)).toContainText(/Prossima estrazione tra \d minuti/)
  await expect(show(page).getByRole('listitem').filter({ hasText: 'Rodaz' })).not.toHaveCount(0)
  await expectAccessible(page)

  const publishedAt = startsAt + 6000
  // The wait has to be worked out before the operator's clock is moved, or it would come out as
  // zero. From ten minutes before the start to six seconds after it is about 606 seconds.
  const waitMs = publishedAt - operator.clock.now()
  operator.clock.set(publishedAt)
  await stopClock(page)
  // A jump with fastForward fires each due timer at most once, so the countdown is not ticked
  // through second by second as with runFor.
  await page.clock.fastForward(waitMs)
  await expect(show(page)).toContainText('Vuoi vedere le estrazioni precedenti?')
  await pass(page, 4)
  await expect(plays(page)).toContainText('Giocata 1 di 4')
  // Seventeen seconds after the jump two of the five windows are filled, and the outcome must not
  // be given away yet.
  await pass(page, 13)
  await expect(windows(page)).toHaveText([String(numeri[0]), String(numeri[1]), '', '', ''])
  await expect(plays(page)).not.toContainText('esito')

  await pass(page, 62)
  await page.clock.resume()
  await expect(page.locator('.app > .spoken')).toHaveText(/^Giocata non vincente/)
  await expect(plays(page)).toContainText('Giocata non vincente')
  await turnTo(page, 'Successiva', 'Giocata non vincente')
  const balances = () => operator.requests.list('/saldo/').length
  // Counted after the losing plays and before the winning one, so that the one further request can
  // be put down to the win.
  const balancesBefore = balances()
  await turnTo(page, 'Successiva', /complimenti hai vinto\s+[\d,]+€/)
  await expectAccessible(page)
  await turnTo(page, 'Successiva', "L'esito non è ancora disponibile.")
  await expect(button(plays(page), "Vai all'esito")).toHaveCount(0)

  await turnTo(page, 'Precedente', 'complimenti')
  await button(plays(page), "Vai all'esito").click()
  // The outcome of the fourth play is not available yet, so three of the four are listed.
  await expect(show(page)).toContainText('Giocate 3 di 4')
  await expect(show(page).getByRole('heading', { name: 'Complimenti' })).toBeInViewport()
  await expect(show(page).locator(':focus')).toHaveText(/^Complimenti\s*hai vinto/)
  expect(balances(), 'the win is in the balance').toBe(balancesBefore + 1)
  const won = show(page).getByRole('article').filter({ hasText: '(Sistema integrale)' })
  const star = button(won, 'Schedina preferita')
  await star.click()
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await expect(star).toHaveAttribute('aria-pressed', 'true')
  await expectAccessible(page)

  await stopClock(page)
  await button(show(page), 'Indietro').dblclick() // the show's own arrow is under it
  await expect(show(page)).toContainText('Vuoi vedere le estrazioni precedenti?')
  await pass(page, 10)
  await expect(page.getByText('Dettagli giocata')).toHaveCount(0) // not even behind the draw
  // Together with the ten seconds above, the show runs for 80 seconds more, which brings back the
  // button to the outcome.
  await pass(page, 70)
  await button(plays(page), "Vai all'esito").click()
  await page.clock.resume()
  operator.clock.set(startsAt + TEN_MINUTES) // the game opens again
  await button(show(page), 'Rigioca questa schedina').click()
  await expectStep(page, 'confirm')
  await expectTotal(page, '1,00')
})

test('a draw that the service keeps back leaves the player at home, with the reason', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  await skipTutorial(page)
  await openApp(page)
  // Set once the home page is open, so that only following the draw runs into it. The fault covers
  // five requests, and what is left of it has to be cleared before the second try.
  operator.fail('/serviziFE/timestamp.do', { kind: 'status', status: 500 }, 5)
  const card = page.getByRole('region', { name: 'Estrazioni di Dorabella' })
  await button(card, /^Segui l'estrazione/).click()
  await expectHome(page)
  await answer(page, 'Servizio non disponibile.')

  operator.faults.clear()
  await button(card, /^Segui l'estrazione/).click()
  await button(page, "Vai all'archivio estrazioni").click()
  await expect(page.getByRole('heading', { name: 'Archivio estrazioni' })).toBeVisible()
  await button(page, 'Indietro').click()
  await expect(show(page)).toContainText('Prossima estrazione')
  await button(show(page), 'Indietro').click()
  await expectHome(page)
})

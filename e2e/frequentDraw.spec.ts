/*
 * Plays through the show of a 10eMarbo draw on two clocks, the page's installed one and that of
 * the operator, which answers the requests. `openShow` puts the operator at a chosen distance from
 * a draw's time and returns that draw together with `passTo`, by which a test goes on to later
 * moments counted in seconds from the same time. The tests look at the screen at such moments, and
 * in between let services fail, end the sessions or leave the show.
 */
import type { Page } from '@playwright/test'
import { inRome } from '../operator/clock'
import { frequentDraw, nextFrequentDraw } from '../operator/draws/frequentDraws'
import type { Operator } from '../operator/Operator'
import { drawSoon } from '../operator/services/draws/drawSoon'
import { sendLogin, startAsPlayer } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { outcomeButton, show } from './steps/drawShow'
import { answer, button, expectHome, expectNumbers, message, openTab } from './steps/game'

declare global {
  interface Window {
    soundCount: number
  }
}

const hits = (page: Page) => show(page).locator('.number--matched')

async function followDraw(page: Page) {
  const card = page.getByRole('region', { name: 'Estrazioni di 10eMarbo' })
  // While a draw is on, the card has a second way to it.
  await button(card, /^Segui l'estrazione/)
    .last()
    .click()
}

const DRAWS = 'raccolteFrequentiV2'
const PLAYS = 'elencoGiocateFrequenti'

/** The next request to this service fails. */
const breakNext = (operator: Operator, service: string) =>
  operator.fail(`/serviziFE/jsonrest/10emarbo/${service}.json`, { kind: 'status', status: 500 })

/** Opens the show so many seconds after the time of a draw on which `giulia` has three plays. */
async function openShow(page: Page, operator: Operator, seconds: number, isGuest = false) {
  drawSoon(operator, '10eMarbo')
  // Read before the clock is set below: with a positive `seconds` the clock then stands past
  // `startsAt`, and the next draw would be another one.
  const { startsAt, dayMs, number } = nextFrequentDraw(operator.clock.now())
  await skipTutorial(page)
  // Installed before the app opens, so that `runFor` can move on the timers and frames the app
  // starts.
  await page.clock.install()
  if (isGuest) await openApp(page)
  else await startAsPlayer(page, operator)
  await openTab(page, 'Home')
  // A negative value lies before the draw: -150 is two and a half minutes ahead of it, 12 is
  // twelve seconds into it.
  operator.clock.set(startsAt + seconds * 1000)
  await followDraw(page)
  await expect(show(page)).toContainText(`n. ${number} del`)

  /** Moves the page and the operator on together, frame by frame, to a time after the draw's. */
  async function passTo(seconds: number) {
    // The way still to go, measured from the operator's present time. From -150 to -4 it is 146 s,
    // less what the checks have used up.
    const stepMs = startsAt + seconds * 1000 - operator.clock.now()
    if (stepMs <= 0) return // the checks have taken their time
    // The operator goes first, so that what the page asks for during these frames is answered as
    // of the target time.
    operator.clock.set(operator.clock.now() + stepMs)
    await page.clock.runFor(stepMs)
    operator.clock.set(startsAt + seconds * 1000) // a busy machine takes its time for the frames
  }
  // The draw is computed from its day and number, so the tests know its numbers without reading
  // them off the screen.
  return { draw: frequentDraw(inRome(dayMs), number), passTo }
}

test('a player follows the draw to the outcome of every play, and plays one again', async ({
  page,
  operator,
  expectedConsole,
}) => {
  test.slow() // two minutes of animation, frame by frame
  operator.changeDocument('static/configurations.json', {
    configurations: { restartEstrazione5minuti: { value: 300_000 } }, // time to look at the summary
  })
  const { draw, passTo } = await openShow(page, operator, -150)
  await expect(show(page)).toContainText(/Tra \d:\d\d minuti/)
  await expect(show(page)).toContainText(`Estrazione n° ${draw.progressivoGiornaliero - 1}`)
  await expectAccessible(page)

  await passTo(-4)
  await expect(show(page).getByRole('timer')).toHaveText(/^[1-5]$/)
  await passTo(0)
  await expect(show(page)).toContainText("L'estrazione sta per cominciare")
  await expect(show(page)).toContainText('Giocata 1 di 3 per questa estrazione')
  await expect(hits(page)).toHaveCount(0)

  await passTo(6)
  await expect(show(page)).toContainText('° Numero estratto')
  await passTo(50)
  await expect(hits(page)).toHaveCount(3)
  await expectAccessible(page)
  await expect(outcomeButton(page)).toHaveCount(0)
  await passTo(115)
  expectedConsole.push(/500/)
  // Set just before the click, so that it is the request for the outcome that fails. That uses the
  // failure up, and the second click gets through.
  breakNext(operator, PLAYS)
  await outcomeButton(page).click()
  await answer(page, 'Servizio non disponibile.')
  await outcomeButton(page).click()

  await expect(show(page)).toContainText(/Complimenti!\s*hai vinto [\d,]+ €/)
  await expectAccessible(page)
  await button(show(page), 'Successiva').click()
  await expect(show(page)).toContainText('Giocata non vincente')
  await expect(page.locator('.app > .spoken')).toHaveText('Giocata non vincente')
  await button(show(page), 'Successiva').click()
  await expect(show(page)).toContainText(/Per ora stai vincendo\s*[\d,]+€/)
  await expect(page.locator('.app > .spoken')).toHaveText(/Per ora stai vincendo/)
  await expect(button(show(page), 'Precedente')).toBeFocused()
  await button(show(page), 'Mostra tutte').click()
  await expect(show(page).getByText('...')).toHaveCount(3)

  await button(show(page), 'Schedina preferita').last().click()
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await button(show(page), 'Rigioca questa schedina').click()
  // The replayed slip has the sixth and seventh number drawn. The comparison is numeric because a
  // plain sort compares as text and would put 10 before 9.
  await expectNumbers(
    page,
    draw.numeri.slice(5, 7).sort((one, other) => one - other),
  )
})

test('a show that was left makes no sound and asks for nothing', async ({ page, operator }) => {
  // Has to be in place before `openShow` loads the app, since an init script runs in documents
  // opened after it.
  await page.addInitScript(() => {
    const { start } = AudioBufferSourceNode.prototype
    window.soundCount = 0
    AudioBufferSourceNode.prototype.start = function () {
      window.soundCount += 1
      start.call(this)
    }
  })
  const soundCount = () => page.evaluate(() => window.soundCount)
  const { draw, passTo } = await openShow(page, operator, 12, true)
  const numbers = show(page).getByRole('region', { name: 'Numeri estratti' })
  await expect(numbers).toContainText(draw.numeri.slice(0, 5).join(''))
  await expect.poll(soundCount).toBeGreaterThan(0)
  await button(show(page), 'Audio attivo').click()
  await expect(button(show(page), 'Audio spento')).toBeVisible()

  await button(show(page), 'Indietro').click()
  await expectHome(page)
  // Counted once the home is there; the time up to 60 s must add nothing to it.
  const countBefore = await soundCount()
  await passTo(60)
  expect(await soundCount()).toBe(countBefore)

  await followDraw(page)
  await expect(show(page)).toContainText(/Tra \d:\d\d minuti/)
  await button(show(page), 'Indietro').click()
  await expectHome(page)
  await passTo(310)
  const asked = operator.requests.list(DRAWS).map(({ body }) => body)
  // What a show left running would ask for is the draw after this one. The match is partial, so
  // other fields of the request body do not count.
  const next = { progressivoGiornaliero: draw.progressivoGiornaliero + 1 }
  expect(asked).not.toContainEqual(expect.objectContaining(next))
})

test('who is not logged in, or no longer, finds her plays by a login during the draw', async ({
  page,
  operator,
}) => {
  test.slow() // two minutes of animation, frame by frame
  const { passTo } = await openShow(page, operator, 12, true)
  const logIn = async () => {
    await expect(show(page)).toContainText("devi effettuare l'accesso")
    await button(show(page), 'Accedi').click()
    await sendLogin(page)
    await expect(show(page)).toContainText('Giocata 1 di 3 per questa estrazione')
  }
  await logIn()
  await passTo(115)
  // The lost session comes to light at the next request, that for the outcome. The login brings
  // the plays back, but the outcome has to be asked for again.
  operator.accounts.endSessions()
  await outcomeButton(page).click()
  await logIn()
  await outcomeButton(page).click()
  await expect(show(page)).toContainText(/Complimenti!\s*hai vinto [\d,]+ €/)
})

test('what is lost at the time of a draw comes with the next try, without a message', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/500/)
  const { passTo } = await openShow(page, operator, -10)
  // Set after the show is open, ten seconds before the draw, so that the requests made around its
  // time are the ones that fail.
  breakNext(operator, DRAWS)
  breakNext(operator, PLAYS)
  await passTo(1)
  await expect(show(page)).toContainText('Connessione in corso')
  await passTo(12)
  await expect(show(page)).toContainText('° Numero estratto')
  await expect(show(page)).toContainText('Giocata 1 di 3 per questa estrazione')
  await expect(message(page)).toHaveCount(0)
})

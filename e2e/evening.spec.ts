/*
 * Plays one long evening through the app against a simulated operator: login, purchases, a booked
 * cart, a scanned receipt, then a jump past the draws and a reckoning of outcomes and money. The
 * steps share one page, one operator and two clocks, and they build on each other, so they can't
 * be reordered or run alone. The balance read before the first purchase is the fixed point from
 * which the last steps derive the expected one. The secrets are watched from before the first page
 * until after the logout.
 */
import { inRome } from '../operator/clock'
import { frequentDraw, nextFrequentDraw } from '../operator/draws/frequentDraws'
import { marboDraw, nextMarboDrawAt } from '../operator/draws/marboDraws'
import { logOut, newOutcomesBadge, sendLogin, watchSecrets } from './steps/account'
import { expect, openApp, scrollTo, skipTutorial, test } from './steps/app'
import { leaveDetail, openOnlinePlays, playDetail, playRow } from './steps/archive'
import { expectBookedCart, playAtTerminal, scanScreen, transferNotice } from './steps/cart'
import { confirmDorabella, fillDorabella, openDorabella } from './steps/dorabella'
import { outcomeButton, show } from './steps/drawShow'
import {
  answerNotifications,
  button,
  buyOnline,
  expectHome,
  expectStep,
  openTab,
  prepareSlip,
  press,
  skipProcessing,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'
import { prepareMarbo } from './steps/marbo'
import { PRETENDED_CAMERA, removePicture, showCodes } from './steps/pretendedCamera'
import { buyButton, quickPlay } from './steps/quickPlay'

/** A Tuesday: the Marbo is drawn at 20:00, Dorabella at 20:30. */
const EVENING = '2025-12-02T18:00:30'
const AFTER_THE_DRAWS = '2025-12-02T20:41'

/** "1.250,00 €", "-2,00€"; nothing where a text names no amount. */
const toCents = (text: string) => Number(text.replace(/[^\d-]/g, ''))
const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

test.use({ ...WITHOUT_MOTION, ...PRETENDED_CAMERA })
test.afterAll(removePicture)

test('an evening of plays: every cent and every outcome is accounted for, and no token gets out', async ({
  page,
  operator,
}) => {
  test.slow() // the whole app, from the login to the logout
  // Has to start before the app opens, or tokens of the login would pass unseen; the function it
  // returns is read after the logout.
  const readSecrets = watchSecrets(page)
  const balance = page.locator('.header-summary li', { hasText: 'Giochi Marbo' }).locator('.amount')
  // toCents drops all but digits and minus signs, so amounts must be written with two decimals:
  // "1.250,00 €" becomes 125000, but "5 €" would become 5.
  const readBalance = async () => toCents(await balance.innerText())
  // Two draws of 10eMarbo, then Marbo, Dorabella and the quick play: 500 cents in all. The booked
  // cart is missing because the terminal plays it, not the account.
  const stakesCents = [200, 100, 100, 100]

  operator.clock.set(EVENING)
  await skipTutorial(page)
  await skipProcessing(page, operator)
  // Installed before the app opens, so that the app's timers run on a clock which the test can
  // push forward later.
  await page.clock.install()

  await test.step('logs in on a phone that may measure', async () => {
    await openApp(page, '/?device=android')
    await button(page, 'Accetta tutto').click()
    await openTab(page, 'Conto Gioco')
    await sendLogin(page)
    await button(page, 'Non ora').click()
    // The wait begins before the click; begun after it, a quick popup could be missed.
    const opened = page.waitForEvent('popup')
    await button(page, 'Messaggi').click() // with a token that opens one page
    await (await opened).close()
    await expect(balance).toHaveText(/\d/) // not while it is being asked for
  })
  // Taken after the login and before the first purchase. The account is watched from the same
  // moment, so both cover the same movements.
  const balanceBefore = await readBalance()
  const account = watchAccount(operator)

  await test.step('buys two draws of 10eMarbo and watches one', async () => {
    const { dayMs, number } = nextFrequentDraw(operator.clock.now())
    // The coming draw can be worked out from the operator's clock, so three of its own numbers are
    // chosen and are sure to be drawn.
    const { numeri } = frequentDraw(inRome(dayMs), number)
    operator.slips.orderOutcomes(['VINCENTE'])
    await prepareSlip(page, { numbers: numeri.slice(0, 3), draws: ['5 Minuti', 'Immediata'] })
    await buyOnline(page)
    await answerNotifications(page)
    await press(page, 'Guarda l’estrazione immediata')
    await expect(show(page).getByRole('status')).toHaveText(/^\d+° Numero estratto: \d+$/)
    await button(show(page), /^Salta l.estrazione/).click()
    await outcomeButton(page).click()
    await expect(show(page)).toContainText(/complimenti!\s*hai vinto [\d,]+ €/)
    await button(show(page), 'Chiudi').click()
    await expectHome(page)
  })

  await test.step('buys Marbo', async () => {
    // The same foresight as for 10eMarbo: two numbers that the next draw brings on the wheel of
    // ROMA.
    const { ruote } = marboDraw(nextMarboDrawAt(operator.clock.now()))
    const { numeriEstratti } = ruote.find(({ ruota }) => ruota === 'ROMA')!
    await prepareMarbo(page, { numbers: numeriEstratti.slice(0, 2) })
    await buyOnline(page)
    await press(page, 'Torna in Home')
  })

  await test.step('buys Dorabella', async () => {
    await openDorabella(page)
    await fillDorabella(page)
    await confirmDorabella(page)
    await buyOnline(page)
    await press(page, 'Torna in Home')
  })

  await test.step('takes a quick play', async () => {
    // Ordered before the purchase; a lost quick play adds 0 to the wins.
    operator.slips.orderOutcomes(['PERDENTE'])
    await scrollTo(page.locator('[data-name="NowListGames"]'))
    await button(page, /Vinci max 2,70 €/).click()
    await buyButton(page).click()
    await expect(quickPlay(page)).toContainText('NUMERI ESTRATTI')
    await button(quickPlay(page), 'Chiudi').click()
  })

  await test.step('books a cart, which the terminal plays', async () => {
    await prepareSlip(page)
    await press(page, 'PUNTO VENDITA')
    await expectStep(page, 'booked')
    await press(page, 'VEDI SCHEDINE')
    await expectBookedCart(page, operator, [100])
    const [code] = await scanScreen(page)
    expect(await playAtTerminal(operator, code!)).toMatchObject({ total: 100 })
    await openTab(page, 'Home')
    await button(transferNotice(page), 'Chiudi').click()
  })

  await test.step('scans a receipt', async () => {
    await showCodes({ format: 'QRCODE', text: 'BRIVANA-MARBO-ATTESA' })
    await openTab(page, 'Giocate')
    await button(page, 'SCANSIONA LO SCONTRINO').click()
    await expect(page.getByRole('heading', { name: 'Scontrino Salvato!' })).toBeVisible()
    await openTab(page, 'Home')
  })

  await test.step('lets the draws pass', async () => {
    // Without this check, a badge left from earlier would pass for the one that the draws bring.
    await expect(newOutcomesBadge(page)).toBeHidden()
    operator.clock.set(AFTER_THE_DRAWS)
    // The operator's clock and the page's are separate: the first makes the draws past, the second
    // lets one minute go by for the app's timers.
    await page.clock.fastForward('01:00') // so often the app looks for held draws
    await expect(newOutcomesBadge(page)).toBeVisible()
  })

  const winsCents = await test.step('finds every outcome in the archive', async () => {
    const readOutcome = async (play: RegExp) => {
      await playRow(page, play).click()
      const verdict = playDetail(page).getByRole('heading', { level: 1 })
      await expect(verdict).toHaveText(/^(Hai vinto|Non hai vinto)/)
      // "Non hai vinto" holds no digit, so toCents gets an empty text and gives 0.
      const winCents = toCents(await verdict.innerText())
      await leaveDetail(page)
      return winCents
    }
    await openOnlinePlays(page) // for the first time, so that the backup brings the quick play
    const wins = [
      await readOutcome(/^10eMarbo .*mar 2 dicembre .*1 €$/),
      await readOutcome(/^Dorabella .*mar 2 dicembre/),
      await readOutcome(/^Marbo .*mar 2 dicembre/),
    ]
    await button(page, 'Vedi Altre').click()
    wins.push(await readOutcome(/^10eMarbo .*Più estrazioni/))

    await button(page, 'Punto Vendita').click()
    await expect(playRow(page, /^10eMarbo Data giocata: mar 2 dicembre 1 €/)).toBeVisible()
    await playRow(page, /^Marbo Più .*VISUALIZZA ESITO/).click()
    await expect(page.getByText('HAI VINTO 1.150,00 €')).toBeVisible() // a shop pays it
    return wins
  })

  await test.step('finds the same money in the account', async () => {
    // With 10000 before, stakes of 500 and wins of 550, the balance must be 10050. The shop's
    // 1.150,00 € isn't in winsCents, as it doesn't reach the account.
    const balanceNow = balanceBefore - sum(stakesCents) + sum(winsCents)
    await openTab(page, 'Conto Gioco')
    await expect.poll(readBalance).toBe(balanceNow)
    const { movementsCents, spentCents } = account()
    // spentCents is net of wins: in the same example it is -50, and the movements add up to 50.
    expect(balanceBefore - spentCents).toBe(balanceNow)
    expect(sum(movementsCents)).toBe(-spentCents)

    await button(page, 'Vedi tutti').click()
    const amounts = page.locator('.transaction-item .amount')
    const readMovements = async () =>
      (await amounts.allInnerTexts()).slice(0, movementsCents.length).map(toCents)
    // The page lists the newest movement first, the watch the oldest; movements from before the
    // evening are cut off by the slice.
    await expect.poll(readMovements).toEqual(movementsCents.toReversed())
    await button(page, 'Indietro').click()
  })

  await test.step('logs out, and has left no token anywhere', async () => {
    await logOut(page)
    const { secrets, traces, leaks } = await readSecrets()
    expect(secrets).toHaveLength(4) // of three sessions and of one page
    // A trace known to be sent shows that the watch did record something; otherwise an empty list
    // of leaks would prove little.
    expect(traces).toContainEqual(
      expect.stringMatching(/^{"operation":"FirebaseAnalytics.logPurch/),
    )
    expect(leaks).toEqual([])
  })
})

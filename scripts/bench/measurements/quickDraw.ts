/*
 * Measures how smoothly a won quick draw plays on a slowed phone, and what it leaves running. The
 * same play is bought and watched twice, first at the speed it opens with, then after two taps on
 * the speed button. The home is counted before the first purchase and after the last draw, so both
 * counts describe the same screen of the same phone.
 */
import type { Browser, Page } from '@playwright/test'
import { goHome, logIn, openApp, openLink, waitForScreen } from '../appSteps'
import { countRunning, frameFigures, leftoverFigure } from '../watchShow'
import { withPhone, type Phone } from '../withPhone'

const UNCHOSEN = {
  selezionata: false,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
}
/** With every option that has a part of its own in the draw. */
const PLAY = {
  tipo: 'DIECIEMARBO',
  numeri: [4, 17, 22, 38, 45, 51, 63, 70, 79, 88],
  importo: 100,
  estrazioni: {
    FREQUENTE: UNCHOSEN,
    MARBO: UNCHOSEN,
    IMMEDIATA: { ...UNCHOSEN, selezionata: true, importoOvertime: 100 },
  },
  numeroSpeciale: false,
  doppioOro: true,
  numeroGong: null,
  totalAmount: 400,
}

const RUNNING = '.controls .btn'
const COINS = '.coins'
const LONGEST_DRAW_MS = 120_000

/** From the first number to the last coin, as the player may watch it. */
export function measure(browser: Browser) {
  return withPhone(browser, { hasSlowProcessor: true }, async (phone) => {
    const { page } = phone
    await openApp(page)
    await logIn(page)
    await goHome(page)
    const before = await countRunning(phone)

    await buyWin(phone)
    const calm = await frameFigures(phone, 'at 1×', () => watchToLastCoin(page))
    await goHome(page)
    await buyWin(phone)
    // Matched by the start of its name, so the second tap still finds the button if the rest of
    // the label changes.
    const speed = page.getByRole('button', { name: /^Velocità/ })
    await speed.tap()
    await speed.tap()
    const hurried = await frameFigures(phone, 'at 2×', () => watchToLastCoin(page))

    await goHome(page)
    return [...calm, ...hurried, leftoverFigure('quick draw', before, await countRunning(phone))]
  })
}

async function buyWin({ page, operator }: Phone) {
  operator.slips.orderOutcomes(['VINCENTE'])
  // Stored before the link is opened, so that the play is there when the screen starts.
  await page.evaluate(
    (play) => sessionStorage.setItem('REPLAY_DIECIEMARBO_NOW', JSON.stringify(play)),
    PLAY,
  )
  await openLink(page, 'NowGame', '.now-game')
  await page.getByRole('button', { name: 'ACQUISTA', exact: true }).tap()
  await waitForScreen(page, RUNNING)
}

async function watchToLastCoin(page: Page) {
  // Coins must first appear: waiting at once for their absence would succeed before the draw had
  // begun.
  await page.locator(COINS).waitFor({ timeout: LONGEST_DRAW_MS })
  await page.locator(COINS).waitFor({ state: 'detached' })
}

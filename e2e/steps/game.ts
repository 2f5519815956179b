import type { Locator, Page } from '@playwright/test'
import type { Operator } from '../../operator/Operator'
import { expect } from './app'
import { expectNoWaiting } from './cart'

/** A Tuesday with a Marbo draw, just after a five-minute draw: none closes under a test. */
export const PLAYING_TIME = '2025-12-02T10:00:30'

/** For `test.use`: a long road is much quicker when no step has to slide in first. */
export const WITHOUT_MOTION = { contextOptions: { reducedMotion: 'reduce' } } as const

/** As long as `vSettledTap` refuses taps. */
const READING_MS = 1200

/** For `operator.fail`, in the order in which a purchase asks. */
export function purchaseCalls(gameFolder = '10emarbo') {
  const folder = `/serviziFE/jsonrest/${gameFolder}`
  return {
    prevalidation: `${folder}/preconvalida.json`,
    version: '/app/static/configurations.json',
    purchase: `${folder}/acquistoGiocata.json`,
    status: `${folder}/statoSchedina/:id.json`,
    detail: `${folder}/dettaglioSchedina/:id.json`,
    amounts: `${folder}/statoSchedina/importi/:id.json`,
    combinations: `${folder}/dettaglioGiocata.json`,
    receipts: `${folder}/dettaglioScontrini.json`,
  }
}

/** The step in sight. The others stay in the page, and so does the screen under the game. */
export const step = (page: Page) => page.locator('.step-pane:not(.step-pane--away)')
export const sheet = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true })
export const message = (page: Page) => page.getByRole('alertdialog')
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true })

const quickReaders = new WeakSet<Page>()

/** For a test with many messages and purchases, before the app opens: their reading takes no time. */
export async function readQuickly(page: Page) {
  await page.clock.install()
  quickReaders.add(page)
}

/** A button that charges, or takes a message away, lets the player read first. */
export async function clickOnceRead(target: Locator) {
  const page = target.page()
  const isUnread = () =>
    target.evaluate((element) => getComputedStyle(element).pointerEvents === 'none')
  if (quickReaders.has(page) && (await isUnread())) await page.clock.fastForward(READING_MS)
  await target.click()
}

/** Presses a button of the step in sight. */
export const press = (page: Page, name: string | RegExp) => clickOnceRead(button(step(page), name))

/** The header's arrow leads one step back, and from the numbers out of the game. */
export const goBack = (page: Page) => button(page.locator('.main-header'), 'Indietro').click()

/** And waits for it: what comes sooner than the tab would end the way to it. */
export async function openTab(page: Page, name: string) {
  await button(page.getByRole('navigation', { name: 'Sezioni' }), new RegExp(name)).click()
  // The camera of "Verifica vincite" lies over the tabs.
  await expect(page.locator('.tab[aria-current]', { hasText: name })).toBeAttached()
}

/** Reads the message in the box, and answers it. */
export async function answer(page: Page, text: string | RegExp, label = 'OK') {
  const box = message(page).filter({ hasText: text })
  await expect(message(page)).toContainText(text)
  await clickOnceRead(button(box, label))
  await expect(box).toHaveCount(0)
}

/** Of 10eMarbo, of Marbo and of Dorabella. */
const STEP_TITLES = {
  numbers: /^(Scegli da 1 a 10 numeri|Scegli i tuoi (\d )?numeri|scegli (5|da 6 a 9) numeri)/,
  options: /^(Scegli l’importo della tua giocata|Scegli le ruote|Aggiungi EXTRA Dorabella)/,
  confirm: /^Riepilogo schedina/,
  bought: /^Giocata effettuata( con successo)?!/i,
  booked: /^Schedina salvata!/i,
}

/** This step is in sight, and no cover lies over it. */
export async function expectStep(page: Page, name: keyof typeof STEP_TITLES) {
  await expect(step(page).getByRole('heading', { name: STEP_TITLES[name] })).toBeAttached()
  await expect(step(page)).toBeInViewport({ ratio: 0.99 })
  await expect(page.locator('.game__cover')).toHaveCount(0)
  await expectNoWaiting(page)
}

/** As the screens write it: "3", "4,5". */
export async function expectTotal(page: Page, euro: string) {
  await expect(step(page).locator('p', { hasText: 'Importo totale' })).toHaveText(
    new RegExp(`^\\s*Importo totale\\s(€ ${euro}|${euro} €)\\s*$`),
  )
}

export function expectNumbers(page: Page, numbers: readonly number[]) {
  return expect(step(page).locator('li.number--chosen')).toHaveText(numbers.map(String))
}

/** A push message that was tapped on the phone's own banner. */
export async function tapPush(page: Page, target: string) {
  await page.waitForFunction(() => window.brivana)
  await page.evaluate((message) => window.brivana!.standIns.receivePush(message), {
    title: 'Novità',
    wasTapped: true,
    action: 'OPEN-SECTION',
    target,
  })
}

/** From a screen with the tab bar. */
export async function openGame(page: Page, name = '10eMarbo') {
  await openTab(page, 'Home')
  await button(page, `Gioca ${name}`).click()
  await expectStep(page, 'numbers')
}

/** By the cross in the header, and through its question. */
export async function leaveGame(page: Page) {
  await button(page, 'Chiudi').click()
  await button(page, 'ESCI').click()
  await expectHome(page)
}

export async function expectHome(page: Page) {
  await expect(page).toHaveURL(/#\/home$/)
  await expect(page.locator('.home')).toBeInViewport()
}

export async function chooseNumbers(page: Page, numbers: readonly number[]) {
  for (const number of numbers) await button(step(page), String(number)).tap()
}

/** Types on the keys of an open keypad, in place of what it shows, and confirms. */
export async function typeOnKeypad(keypad: Locator, text: string) {
  const shown = await keypad.locator('.keypad__value').innerText()
  const keys = keypad.getByRole('group', { name: 'Tastiera' })
  const length = shown.replace(' €', '').length
  for (let erased = 0; erased < length; erased += 1) await button(keys, 'Cancella').click()
  for (const key of text) await button(keys, key === ',' ? 'Virgola' : key).click()
  await button(keypad, /^conferma$/i).click()
}

/** A slip of 10eMarbo. */
export interface Slip {
  numbers?: readonly number[]
  /** One of the four tiles. */
  stake?: '1 €' | '1,5 €' | '2 €' | '2,5 €'
  draws?: readonly ('5 Minuti' | 'Immediata' | 'Legata al Marbo')[]
}

/** The tile of a draw type also tells when it is drawn. */
export const drawTile = (page: Page, name: string) => button(step(page), new RegExp(`^${name}`))

/** From the empty numbers step to the options, with all that a slip needs. */
export async function fillSlip(page: Page, slip: Slip = {}) {
  const { numbers = [7, 21, 45], stake = '1 €', draws = ['5 Minuti'] } = slip
  await chooseNumbers(page, numbers)
  await press(page, 'PROSEGUI')
  await press(page, stake)
  for (const draw of draws) await drawTile(page, draw).click()
}

export async function confirmSlip(page: Page) {
  await press(page, 'CONFERMA')
  await expectStep(page, 'confirm')
}

/** From a screen with the tab bar to the confirm step of 10eMarbo. */
export async function prepareSlip(page: Page, slip: Slip = {}) {
  await openGame(page)
  await fillSlip(page, slip)
  await confirmSlip(page)
}

/** Spares a test the pause of three seconds: a purchase is through when its status is first asked. */
export function skipProcessing(page: Page, operator: Operator) {
  return page.route(/statoSchedina\/\d+\.json/, (route) => {
    operator.clock.set(operator.clock.now() + 1000)
    return route.continue()
  })
}

/** The question comes with the first result that a browser shows. */
export function answerNotifications(page: Page, isWanted = false) {
  return clickOnceRead(button(page, isWanted ? 'SI, ATTIVA NOTIFICHE' : 'NO, NON CONSENTIRE'))
}

/** From the confirm step to the result. */
export async function buyOnline(page: Page) {
  await press(page, 'ONLINE')
  await expectStep(page, 'bought')
}

/** The newest slip of the player, as the operator has issued it. */
export function lastSlip(operator: Operator) {
  const account = operator.accounts.find('giulia', 'Prova123')!
  return operator.slips.find({ account, retailerId: '' }, account.movements()[0]!.ticketId)!
}

/** What the operator's books say of a player's numbers games, counted from this call. */
export function watchAccount(operator: Operator, username = 'giulia') {
  const account = operator.accounts.list().find((one) => one.username === username)!
  const balanceBefore = account.balanceCents('ZEVO')
  const since = operator.clock.now()
  const purchases = () => operator.requests.list('acquistoGiocata').length
  const purchasesBefore = purchases()
  return () => ({
    purchaseRequests: purchases() - purchasesBefore,
    spentCents: balanceBefore - account.balanceCents('ZEVO'),
    /** Oldest first; a play is below zero. */
    movementsCents: account
      .movements()
      .filter(({ at }) => at >= since)
      .map(({ amountCents }) => amountCents)
      .reverse(),
  })
}

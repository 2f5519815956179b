import type { Page } from '@playwright/test'
import { expect } from './app'
import {
  button,
  chooseNumbers,
  expectStep,
  openGame,
  press,
  sheet,
  step,
  typeOnKeypad,
} from './game'

export const TO_SUMMARY = 'Vai al riepilogo della schedina'

export interface MarboSlip {
  numbers?: readonly number[]
  /** Euro by the name of the bet, as they are typed: "1", "0,5". */
  stakes?: Readonly<Record<string, string>>
  wheels?: readonly string[]
}

export const stakeSheet = (page: Page) => sheet(page, 'Importo')
export const stakeButton = (page: Page, bet: string) => button(step(page), new RegExp(`^${bet}:`))
export const typeStake = (page: Page, euro: string) => typeOnKeypad(stakeSheet(page), euro)

/** The tile of the month's wheel also bears a tag. */
export const wheelTile = (page: Page, name: string) =>
  button(step(page).getByRole('group', { name: 'Ruote', exact: true }), new RegExp(`^${name}`))

/** From a screen with the tab bar. */
export const openMarbo = (page: Page) => openGame(page, 'Marbo')

export async function goToOptions(page: Page) {
  await press(page, 'Prosegui')
  await expectStep(page, 'options')
}

export async function setStake(page: Page, bet: string, euro: string) {
  await stakeButton(page, bet).click()
  await typeStake(page, euro)
  await expect(stakeSheet(page)).toBeHidden()
}

/** From the empty numbers step to the options, with all that a slip needs: by default 1 €. */
export async function fillMarbo(page: Page, slip: MarboSlip = {}) {
  const { numbers = [7, 21, 45], stakes = { Ambo: '1' }, wheels = ['Roma'] } = slip
  await chooseNumbers(page, numbers)
  await goToOptions(page)
  for (const [bet, euro] of Object.entries(stakes)) await setStake(page, bet, euro)
  for (const wheel of wheels) await wheelTile(page, wheel).click()
}

export async function confirmMarbo(page: Page) {
  await press(page, TO_SUMMARY)
  await expectStep(page, 'confirm')
}

/** From a screen with the tab bar to the summary. */
export async function prepareMarbo(page: Page, slip: MarboSlip = {}) {
  await openMarbo(page)
  await fillMarbo(page, slip)
  await confirmMarbo(page)
}

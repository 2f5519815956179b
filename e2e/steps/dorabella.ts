import type { Page } from '@playwright/test'
import { chooseNumbers, expectStep, openGame, press } from './game'

/** From a screen with the tab bar. */
export const openDorabella = (page: Page) => openGame(page, 'Dorabella')

/** From the empty numbers step to the options; five numbers are a play of 1 €. */
export async function fillDorabella(page: Page, numbers: readonly number[] = [3, 7, 12, 30, 45]) {
  await chooseNumbers(page, numbers)
  await press(page, /^Prosegui/)
  await expectStep(page, 'options')
}

export async function confirmDorabella(page: Page) {
  await press(page, 'Vai al riepilogo')
  await expectStep(page, 'confirm')
}

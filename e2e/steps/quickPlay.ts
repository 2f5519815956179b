import type { Page } from '@playwright/test'
import { expect } from './app'
import { button } from './game'

const BLOCK = {
  selezionata: false,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
}

/** A play of 1 € on one immediate draw, as a carousel hands it over. */
const PLAY = {
  numeri: [63],
  importo: 100,
  estrazioni: { FREQUENTE: BLOCK, MARBO: BLOCK, IMMEDIATA: { ...BLOCK, selezionata: true } },
  numeroSpeciale: false,
  doppioOro: false,
  numeroGong: null as number | null,
  tipo: 'DIECIEMARBO',
  totalAmount: 100,
}

export const quickPlay = (page: Page) => page.locator('.now-game')
export const buyButton = (page: Page) => button(quickPlay(page), 'ACQUISTA')

/** With that play, from any screen that is not the quick play. */
export async function openQuickPlay(page: Page, changes: Partial<typeof PLAY> = {}) {
  await page.waitForFunction(() => window.brivana)
  await page.evaluate(
    (play) => {
      sessionStorage.setItem('REPLAY_DIECIEMARBO_NOW', JSON.stringify(play))
      window.brivana!.BUS.emit('OPEN-DEEP-LINK', 'NowGame')
    },
    { ...PLAY, ...changes },
  )
  await expect(buyButton(page)).toBeVisible()
}

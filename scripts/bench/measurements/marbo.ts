import type { Browser } from '@playwright/test'
import { openLink } from '../appSteps'
import { measureGame, press, type GameRoad } from '../measureGame'

const MARBO: GameRoad = {
  folder: 'marbo',
  link: 'Marbo',
  board: '.numbers-board',
  fullSlip: [7, 12, 23, 38, 47, 55, 61, 64, 79, 90],
  clear: (page) => press(page, 'Cancella numeri'),
  async confirmSlip(page) {
    await press(page, '7', '12', 'Prosegui', /^Ambo:/)
    await page.getByRole('dialog').getByRole('button', { name: /^1,00/ }).tap()
    await press(page, 'Roma', 'Vai al riepilogo della schedina')
  },
  // The result has no button for it, but a link enters the living game anew.
  playAgain: (page) => openLink(page, 'Marbo'),
  result: '.outcome__mark--bought',
}

export const measure = (browser: Browser) => measureGame(browser, MARBO)

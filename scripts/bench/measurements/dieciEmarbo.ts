/*
 * Gives `measureGame` the selectors and button names of one game. The timed slip fills all ten
 * numbers, while the confirmed one needs only the 7.
 */
import type { Browser } from '@playwright/test'
import { measureGame, press, type GameRoad } from '../measureGame'

const DIECI_E_MARBO: GameRoad = {
  folder: 'dieciEmarbo',
  link: '10eMarbo',
  board: '[id="10emarbo-step1_ctn_2"]',
  fullSlip: [7, 12, 23, 38, 47, 55, 61, 64, 79, 90],
  clear: (page) => press(page, 'Cancella tutto'),
  confirmSlip: (page) => press(page, '7', 'PROSEGUI', '1 €', /^Immediata/, 'CONFERMA'),
  playAgain: (page) => press(page, 'GIOCA ANCORA'),
  result: '[id="10emarbo-step4_button_11"]',
}

export const measure = (browser: Browser) => measureGame(browser, DIECI_E_MARBO)

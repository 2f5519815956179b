/*
 * Runs the common game measurements for one game and, ahead of them, times how a full system
 * unfolds into its single plays. Both use the same `GameRoad`, so a changed board selector or link
 * is corrected in one place.
 */
import type { Browser } from '@playwright/test'
import { openApp } from '../appSteps'
import { measureGame, openGame, press, type GameRoad } from '../measureGame'
import { longestTaskMs } from '../pageTimeline'
import type { Figure } from '../results'
import { withPhone } from '../withPhone'

const PLAY = [3, 17, 28, 41, 52]
/**
 * Nine numbers give 9·8·7·6 / (4·3·2·1) = 126 plays of five. Another length changes that number in
 * the button's name and in the selector below.
 */
const LARGEST_SYSTEM = [...PLAY, 8, 22, 35, 47]

const DORABELLA: GameRoad = {
  folder: 'cinqueEmarbo',
  link: 'Dorabella',
  board: '.numbers-board',
  fullSlip: PLAY,
  clear: (page) => press(page, 'Cancella la giocata 1'),
  confirmSlip: (page) => press(page, ...PLAY.map(String), /^Prosegui/, 'Vai al riepilogo'),
  playAgain: (page) => press(page, /^HAI ALTRI NUMERI/),
  result: '.outcome__mark--bought',
}

export async function measure(browser: Browser) {
  return [await openGeneratedPlays(browser), ...(await measureGame(browser, DORABELLA))]
}

function openGeneratedPlays(browser: Browser): Promise<Figure> {
  return withPhone(browser, { hasSlowProcessor: true }, async ({ page }) => {
    await openApp(page)
    await openGame(page, DORABELLA)
    await page.getByText('Sistemi', { exact: true }).tap()
    await press(page, ...LARGEST_SYSTEM.map(String))

    // Taken after the nine taps, so that only the tasks of generating and showing the plays count.
    const askedMs = await page.evaluate(() => performance.now())
    await press(page, /^126 giocate generate/)
    // By its place: a search by role or text would be a long task of its own.
    await page.locator('.generated > :nth-child(126)').waitFor({ state: 'attached' })
    const value = Math.round(await longestTaskMs(page, askedMs))
    return { name: 'the 126 plays of a full system: longest task', value, unit: 'ms', limit: 200 }
  })
}

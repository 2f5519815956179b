/*
 * Measures growth over 100 rounds of opening an account screen by its address and going home, with
 * a separate phone for each screen. Login stays outside the round, so it happens once and what it
 * leaves behind is in every count.
 */
import type { Browser } from '@playwright/test'
import { goHome, logIn, openAddress, openApp } from '../appSteps'
import { measureGrowth } from '../measureGrowth'
import { withPhone } from '../withPhone'

const SCREENS = [
  ['account', '#/profile/logged/mainPageLogged', '.home-logged .transaction-item'],
  ['movements', '#/profile/logged/movimentiegiocate', '.transactions .transaction-item'],
] as const

export function measure(browser: Browser) {
  const results = SCREENS.map(([name, address, landmark]) =>
    withPhone(browser, {}, async (phone) => {
      await openApp(phone.page)
      await logIn(phone.page)
      await goHome(phone.page)
      return measureGrowth(phone, name, 100, async () => {
        await openAddress(phone.page, address, landmark)
        await goHome(phone.page)
      })
    }),
  )
  return Promise.all(results)
}

import type { Browser } from '@playwright/test'
import { goHome, openAddress, openApp } from '../appSteps'
import { measureGrowth } from '../measureGrowth'
import { withPhone } from '../withPhone'

/** The screen loads until the partner's page has reported itself, so the game is really open each time. */
export function measure(browser: Browser) {
  return withPhone(browser, {}, async (phone) => {
    await openApp(phone.page)
    return measureGrowth(phone, 'giocoPartner', 100, async () => {
      await openAddress(phone.page, '#/generic/giocoPartner?type=frame', '.generic iframe')
      await goHome(phone.page)
    })
  })
}

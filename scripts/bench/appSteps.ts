import type { Page } from '@playwright/test'

/** The home stays in the document behind other screens, and moves aside for a module. */
const HOME = 'main:not(.hide-left) .home'

/** The app has shown a message in place of what was asked for. */
export class EndedInMessage extends Error {}

export async function openApp(page: Page) {
  await page.goto('/')
  await page.waitForFunction(() => window.brivana)
}

export async function logIn(page: Page) {
  await openAddress(page, '#/profile')
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
  await page.getByRole('button', { name: 'Ormavero' }).click()
  await page.getByRole('textbox', { name: 'Username' }).fill('giulia')
  await page.getByLabel('Password', { exact: true }).fill('Prova123')
  await page.getByRole('button', { name: 'Accedi', exact: true }).click()
  await waitForScreen(page, '.home-logged')
}

/** From the home. The landmark is a selector for what only the opened screen shows. */
export async function openAddress(page: Page, hash: string, landmark?: string) {
  await page.evaluate((hash) => (location.hash = hash), hash)
  await waitForScreen(page, landmark)
}

/** From the home. */
export async function openLink(page: Page, link: string, landmark?: string) {
  await page.evaluate((link) => window.brivana!.BUS.emit('OPEN-DEEP-LINK', link), link)
  await waitForScreen(page, landmark)
}

export const goHome = (page: Page) => openLink(page, 'home', HOME)

/** Until the landmark shows (without one: until the home is gone) and nothing loads any more. */
export async function waitForScreen(page: Page, landmark?: string) {
  const outcome = await page.waitForFunction(
    ([landmark, home]) => {
      const shown = (selector: string) =>
        [...document.querySelectorAll<HTMLElement>(selector)].find((one) => one.checkVisibility())

      const box = shown('[role=alertdialog]')
      if (box) return { message: box.innerText.replace(/\s+/g, ' ') }
      const isThere = landmark ? shown(landmark) : !shown(home)
      // The home's shelves wait for good, as long as nobody scrolls to them, and so does the screen
      // beneath the camera.
      const isLoading = shown('[aria-label="Caricamento in corso"]:not(.home *, [inert] *)')
      return isThere && !isLoading ? { message: undefined } : undefined
    },
    [landmark, HOME] as const,
  )
  const { message } = (await outcome.jsonValue())!
  if (message !== undefined) throw new EndedInMessage(message)
}

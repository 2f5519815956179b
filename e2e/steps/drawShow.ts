import type { Page } from '@playwright/test'
import { button } from './game'

/** The pane in sight; the other one stays in the page. */
export const show = (page: Page) => page.locator('.draw-show > section:not([inert])')

export const outcomeButton = (page: Page) => button(show(page), 'Scopri subito se hai vinto')

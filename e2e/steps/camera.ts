import type { Locator, Page } from '@playwright/test'
import { button } from './game'

/** The one that checks for wins. The others have names of their own. */
export const camera = (page: Page, name = 'Verifica vincite') => page.getByRole('dialog', { name })

/** A browser without a camera has a field in its place. Digits are taken for a bar code, all else for a QR code. */
export async function typeCode(
  screen: Locator,
  code: string,
  kind?: 'Codice a barre' | 'Codice PDF417',
) {
  if (kind) await screen.getByLabel('Tipo di codice').selectOption(kind)
  await screen.getByLabel('Codice', { exact: true }).fill(code)
  await button(screen, 'Conferma').click()
}

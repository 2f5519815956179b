import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipTutorial, test } from './app'
import { button, expectNumbers, expectStep, openTab } from './game'

const result = (page: Page) => page.getByRole('region', { name: 'Esito' })

/** This browser has no camera, so the code is typed in its place. */
async function check(page: Page, code: string) {
  const camera = page.getByRole('dialog', { name: 'Verifica vincite' })
  await camera.getByLabel('Tipo di codice').selectOption('Codice QR')
  await camera.getByLabel('Codice', { exact: true }).fill(code)
  await button(camera, 'Conferma').click()
}

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set('2025-12-02T10:01')
  // Its popup would cover the result.
  operator.changeDocument('info/data/config/verificaVinciteConfig.json', { promo_banner: [] })
  await skipTutorial(page)
})

test('a winning receipt can be kept, saved and played again', async ({ page, operator }) => {
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await check(page, 'BRIVANA-MARBO-VINCE')
  await expect(page.getByRole('heading', { name: 'Complimenti! hai vinto' })).toBeVisible()
  await expect(result(page)).toContainText('2,72')
  await expect(result(page).locator('mark')).toHaveCount(2)
  expect(operator.requests.list('/app/info/assets/audio/soundVV')).not.toEqual([])
  await expectAccessible(page)

  await button(page, 'Aggiungi alle preferite').click()
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await button(page, 'Salva lo scontrino in app').click()
  await expect(page.getByText('Scontrino salvato in Archivio Giocate')).toBeVisible()
  await button(page, 'Salva lo scontrino in app').click()
  await expect(page.getByText('Scontrino già salvato in Archivio Giocate')).toBeVisible()

  await button(page, 'GIOCA DI NUOVO').click()
  await expectStep(page, 'numbers')
  await expectNumbers(page, [])
})

test('a five-minute receipt waits for its draw, and is then judged by it', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await check(page, 'BRIVANA-10E-ATTESA')
  await expect(result(page)).toContainText('o estrazioni in corso')
  await expect(result(page)).not.toContainText('ESTRAZIONE N.')
  await expectAccessible(page)

  operator.clock.set('2025-12-02T10:06')
  await button(page, 'Chiudi').click()
  await check(page, 'BRIVANA-10E-ATTESA')
  await expect(result(page)).toContainText('Peccato, questa volta non hai vinto')
  await expect(result(page)).toContainText('ESTRAZIONE N.')
  await expectAccessible(page)
})

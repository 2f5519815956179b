import type { Page } from '@playwright/test'
import { logIn, openApp } from './appSteps'

/** Lets the app itself file sample receipts, and the slips of the player's backup. */
export async function fileSampleTickets(page: Page, receipts: readonly string[]) {
  await openApp(page)
  await logIn(page)
  await page.evaluate(async (receipts) => {
    const { services, appState } = window.brivana!
    for (const id of receipts) {
      await services.ScanTicketsService!.getTicket({ type: 'scan', qrCode: `BRIVANA-${id}` })
    }
    const { idContoGioco, vendorId } = appState.client.stateClient!
    await services.OnlineTicketsService!.checkAndBackupRestore(idContoGioco, vendorId)
  }, receipts)
  await stopTicketCycles(page)
}

/** Only what is measured may take the processor. */
export function stopTicketCycles(page: Page) {
  return page.evaluate(() => {
    const { ScanTicketsService, OnlineTicketsService } = window.brivana!.services
    for (const service of [ScanTicketsService, OnlineTicketsService]) service!.cycle.stop()
  })
}

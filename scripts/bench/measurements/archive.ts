/*
 * Times the longest task while an archive of 500 plays opens and while a filter is applied to it,
 * on a slowed processor. The plays are copies of sample tickets, written straight into
 * `localStorage`. They must be there before `openApp` starts the app that is measured. The lists
 * then go through the same two timed steps, one list after the other.
 */
import type { Browser, Page } from '@playwright/test'
import { logIn, openApp, openAddress } from '../appSteps'
import { longestTaskMs } from '../pageTimeline'
import type { Figure } from '../results'
import { fileSampleTickets, stopTicketCycles } from '../sampleTickets'
import { withPhone } from '../withPhone'

/**
 * Keep it even: pending and closed plays get half each. With 501, each half would be cut to 250,
 * and the exact check after opening would throw.
 */
const TICKETS = 500
const RECEIPTS = ['MARBO-VINCE', '10E-MULTI', 'MARBO-ATTESA', '10E-ATTESA', 'DORA-GIORNO']

const LISTS = [
  { label: 'receipts', address: '#/store/myArchive/puntoVendita/ArchivioGiochiMarboPDV' },
  { label: 'online slips', address: '#/store/myArchive/online/ArchivioGiochiMarbo' },
] as const

/** The archive of plays opens, and is filtered. */
export function measure(browser: Browser): Promise<Figure[]> {
  return withPhone(browser, { hasSlowProcessor: true }, async ({ page }) => {
    await fillStores(page)
    await openApp(page)
    await logIn(page)
    await stopTicketCycles(page)

    const figures: Figure[] = []
    for (const { label, address } of LISTS) {
      // Leaves the previous list before the clock starts, so both archives open from the same
      // screen.
      await openAddress(page, '#/store', '.home-store')
      const openingMs = await longestTask(page, async () => {
        await openAddress(page, address, '.played')
        await expectCount(page, (count) => count === TICKETS)
      })
      const filteringMs = await longestTask(page, async () => {
        await page.getByRole('button', { name: 'Filtri' }).click()
        await page.getByRole('checkbox', { name: 'Marbo', exact: true }).check()
        await page.getByRole('button', { name: 'Applica Filtri' }).click()
        // A filter that hides nothing or everything fails here, instead of passing off its time as
        // a result.
        await expectCount(page, (count) => count > 0 && count < TICKETS)
      })
      figures.push(
        taskFigure(`${TICKETS} ${label}, the archive opens`, openingMs),
        taskFigure(`${TICKETS} ${label}, a filter is applied`, filteringMs),
      )
    }
    return figures
  })
}

function taskFigure(name: string, value: number): Figure {
  const detail = 'the browser notes no task under 50 ms'
  return { name: `${name}: longest task`, value: Math.round(value), unit: 'ms', limit: 200, detail }
}

async function longestTask(page: Page, work: () => Promise<void>): Promise<number> {
  // Read from the page's own clock, which is also the one that the browser's task entries use.
  const startMs = await page.evaluate(() => performance.now())
  await work()
  // Rendering may go on after the last awaited step; the idle callback lets that work finish
  // before the tasks are read.
  await page.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve)))
  return longestTaskMs(page, startMs)
}

/** The lists' heads count all their plays, also those that are not shown. */
async function expectCount(page: Page, isExpected: (count: number) => boolean) {
  // Looks once and does not wait, so the heads must already be in place when this is called.
  const counts = await page.locator('.plays h2 span').allTextContents()
  // Keeps only the digits: heads reading "(250)" and "(250)" add up to 500, and a head without
  // digits counts as 0.
  const count = counts.reduce((sum, text) => sum + Number(text.replace(/\D/g, '')), 0)
  if (!isExpected(count)) throw new Error(`the archive lists ${count} plays`)
}

/** Multiplies what the app itself has filed. */
async function fillStores(page: Page) {
  await fileSampleTickets(page, RECEIPTS)
  await page.evaluate((count) => {
    const { services, appState } = window.brivana!
    const [scanned, online] = [services.ScanTicketsService!, services.OnlineTicketsService!]
    const half = <T>(service: {
      model: Record<'ticketsPending' | 'ticketsClosed', readonly T[]>
    }) => {
      // Goes round the samples until half the plays are made: with three samples, copy 4 is sample
      // 1 again. At least one sample must have been filed.
      const samples = [...service.model.ticketsPending, ...service.model.ticketsClosed]
      return Array.from({ length: count / 2 }, (_, at) => samples[at % samples.length]!)
    }
    // Gives each copy a code of its own, P0 to P249 for pending and C0 to C249 for closed, so no
    // two receipts share one.
    const receiptsOf = (list: string) =>
      half(scanned).map((one, at) => ({ ...one, qrCode: `${list}${at}` }))
    const slipsOf = (list: string) =>
      half(online).map((one, at) => {
        const detail = { ...one.detail, idSchedina: `${list}${at}` }
        return { ...one, detail }
      })
    const stored = { ticketsPending: receiptsOf('P'), ticketsClosed: receiptsOf('C') }
    localStorage.setItem('ticket-scans', JSON.stringify(stored))
    const { idContoGioco, vendorId } = appState.client.stateClient!
    const restoreBackups = [{ contoGioco: idContoGioco, idRivenditore: vendorId }]
    const slips = { restoreBackups, ticketsPending: slipsOf('P'), ticketsClosed: slipsOf('C') }
    // `btoa` throws on characters beyond U+00FF, so the samples may not contain any.
    localStorage.setItem('online-tickets', btoa(JSON.stringify(slips)))
  }, TICKETS)
}

/*
 * Measures how long the two ticket services block a slowed phone when each holds 500 tickets. The
 * stores are filled from a few samples, then the app is opened again and its own cycles are
 * stopped, so that a cycle runs only when it is called here. The first round leaves every ticket
 * pending and should write nothing. The second, with the clock moved past the draws, closes what
 * the first left, so the rounds cannot change places.
 */
import type { Browser, Page } from '@playwright/test'
import { logIn, openApp } from '../appSteps'
import { longestTaskMs } from '../pageTimeline'
import type { Figure } from '../results'
import { fileSampleTickets, stopTicketCycles } from '../sampleTickets'
import { withPhone, type Phone } from '../withPhone'

const TICKETS = 500
const RECEIPTS = ['MARBO-ATTESA', '10E-ATTESA', 'DORA-GIORNO']
const AFTER_ALL_DRAWS = '2025-12-05T21:00'

const SERVICES = [
  { name: 'ScanTicketsService', label: 'receipts', key: 'ticket-scans' },
  { name: 'OnlineTicketsService', label: 'online slips', key: 'online-tickets' },
] as const

type Measured = (typeof SERVICES)[number]

/** A cycle in which every ticket is judged and stays, and one that closes them all. */
export function measure(browser: Browser): Promise<Figure[]> {
  return withPhone(browser, { hasSlowProcessor: true }, async (phone) => {
    const { page, operator } = phone
    await fillStores(phone)
    // Opened a second time, after fillStores has written to localStorage, so that the services
    // start from the multiplied tickets.
    await openApp(page)
    await logIn(page)
    await stopTicketCycles(page)

    const figures: Figure[] = []
    for (const service of SERVICES) {
      const { longestMs, writes } = await runCycle(page, service, { pending: TICKETS })
      const name = `${TICKETS} ${service.label}, nothing changes`
      figures.push(taskFigure(name, longestMs), {
        name: `${name}: writes`,
        value: writes,
        unit: 'count',
        limit: 0,
      })
    }
    operator.clock.set(AFTER_ALL_DRAWS)
    for (const service of SERVICES) {
      const { longestMs, writes } = await runCycle(page, service, { pending: 0 })
      // Closing tickets must be stored, so a count of 0 here means that the counter misses the
      // writes, and the zeros of the first round would prove nothing.
      if (writes === 0) throw new Error('the writes are not seen')
      figures.push(taskFigure(`${TICKETS} ${service.label}, all close`, longestMs))
    }
    return figures
  })
}

/**
 * A value of 0 therefore means under 50 ms, not that nothing ran.
 */
function taskFigure(name: string, value: number): Figure {
  const detail = 'the browser notes no task under 50 ms'
  return { name: `${name}: longest task`, value: Math.round(value), unit: 'ms', limit: 50, detail }
}

/** Multiplies what the app itself has filed, with the slips moved to today. */
async function fillStores({ page, operator }: Phone) {
  await fileSampleTickets(page, RECEIPTS)
  await page.evaluate(
    ([count, nowMs]) => {
      const { services } = window.brivana!
      const [scanned, online] = [services.ScanTicketsService!, services.OnlineTicketsService!]
      // Goes round the samples until there are 500, each under its own id: with three samples, T3
      // is again a copy of the first.
      const many = <T>(samples: readonly T[], renamed: (sample: T, id: string) => T) =>
        Array.from({ length: count }, (_, at) => renamed(samples[at % samples.length]!, `T${at}`))
      const pendingReceipts = many(scanned.model.ticketsPending, (one, qrCode) => ({
        ...one,
        qrCode,
      }))
      localStorage.setItem('ticket-scans', JSON.stringify({ ticketsPending: pendingReceipts }))

      // Immediate plays are left out, and the closed slips that remain become pending ones once
      // their draws are moved to the operator's present time.
      const drawnSlips = online.model.ticketsClosed.filter(
        ({ detail }) => detail.scontrini[0]?.tipoGiocata !== 'IMMEDIATA',
      )
      const pendingSlips = many(drawnSlips, (one, idSchedina) => {
        const later = {
          dataConcorso: nowMs,
          ...(one.tipo === 'DIECIEMARBO' && { progGiornaliero: 280 }),
        }
        const scontrini = one.detail.scontrini.map((draw) => ({ ...draw, ...later }))
        const flag_new = { status: false, updateDate: null }
        return { ...one, flag_new, detail: { ...one.detail, idSchedina, scontrini } }
      })
      // This store is kept in base64, unlike the receipts above, which are plain JSON.
      localStorage.setItem('online-tickets', btoa(JSON.stringify({ ticketsPending: pendingSlips })))
    },
    [TICKETS, operator.clock.now()] as const,
  )
}

async function runCycle(page: Page, { name, key }: Measured, expected: { pending: number }) {
  const { startMs, writes, pending, closed } = await page.evaluate(
    async ([name, key]) => {
      const { cycle, model } = window.brivana!.services[name]!
      await new Promise((resolve) => requestIdleCallback(resolve))
      let writes = 0
      // Replaced on the prototype, so that the app's own calls pass through the counter. Only
      // writes under this service's key count, and each still reaches the storage.
      const setItem = Reflect.get(Storage.prototype, 'setItem')
      Storage.prototype.setItem = function (this: Storage, written, text) {
        if (written === key) writes += 1
        setItem.call(this, written, text)
      }
      // Taken from the page's clock, which the browser also uses for its long tasks, so
      // longestTaskMs can leave out those that ended earlier.
      const startMs = performance.now()
      await cycle.getTimeServer()
      Storage.prototype.setItem = setItem
      await new Promise((resolve) => requestIdleCallback(resolve))
      const [pending, closed] = [model.ticketsPending.length, model.ticketsClosed.length]
      return { startMs, writes, pending, closed }
    },
    [name, key] as const,
  )
  // A cycle that judged the tickets otherwise, or lost some, would give a figure for different
  // work: the first round must end with 500 pending, the second with 0 pending and 500 closed.
  if (pending !== expected.pending || pending + closed !== TICKETS) {
    throw new Error(`${name} has ${pending} pending and ${closed} closed tickets`)
  }
  return { writes, longestMs: await longestTaskMs(page, startMs) }
}

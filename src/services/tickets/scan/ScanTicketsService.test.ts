/*
 * Runs the scan service against a pretended server and the browser's storage, and checks what is
 * filed, refused, shown and kept. `scan` sets the server's answer and then files a receipt; `open`
 * reads a stored one. A further `newScanService` plays a restart or another tab, and knows the
 * earlier receipts from the storage.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { platform } from '@/platform'
import { stubService } from '@/testing/stubService'
import {
  fillStorage,
  initialised,
  newScanService,
  pretendServer,
  receipt,
  setTime,
  settle,
  stopServices,
} from '../testing'
import type { DetailRequest, ScanTicketsService } from './ScanTicketsService'

const GENERIC = { esito: 'KO', messaggio: 'ERRORE_GENERICO' }

let server: ReturnType<typeof pretendServer>
beforeEach(() => void (server = pretendServer()))
afterEach(stopServices)

function scan(service: ScanTicketsService, qrCode: string, answer: unknown) {
  server.answers['qrcode.json'] = answer
  return service.getTicket({ type: 'scan', qrCode })
}

/**
 * The server is asked only when `getLocalTicket` finds no closed ticket with a known outcome.
 */
async function open(service: ScanTicketsService, typology: DetailRequest['typology']) {
  const request = { type: 'result', qrCode: 'A', typology } as const
  return (await service.getLocalTicket(request)).result ?? service.getTicket(request)
}

// B has a loss code and is filed as closed at once, yet its draw is subscribed to as well. The
// first token is empty, but the first request listed already carries PUSH.
it('files by the outcome, subscribes to each draw, and keeps the receipts across a restart', async () => {
  vi.spyOn(platform.push, 'getToken').mockResolvedValueOnce('').mockResolvedValue('PUSH')
  const service = await initialised(newScanService())
  await scan(service, 'A', receipt('DORABELLA'))
  expect(service.getStatus()).toEqual({ ticketsClosed: 0, ticketsPending: 1, new: false })
  await scan(service, 'B', receipt('10EMARBO', {}, 'KW77'))

  expect(server.asked('subscribeNotification.json').map(({ body }) => body)).toMatchObject([
    { token: 'PUSH', tipo: 'DORABELLA', dataEstrazione: '20260501', progressivoGiornaliero: 2 },
    { tipo: 'DIECIEMARBO', idGiocata: 'S-1', progressivoGiornaliero: 99 },
  ])
  const restarted = await initialised(newScanService())
  expect(restarted.getStatus()).toEqual({ ticketsClosed: 1, ticketsPending: 1, new: true })
})

// It takes both a device token and an OK from the server; `undefined` stands for an answer that
// never came.
it.each([
  ['was taken', 'PUSH', { esito: 'OK' }, true],
  ['was refused', 'PUSH', { esito: 'KO' }, false],
  ['was lost', 'PUSH', undefined, false],
  ['names no device', '', { esito: 'OK' }, false],
])('knows that a subscription %s', async (_case, token, answer, isTaken) => {
  vi.spyOn(platform.push, 'getToken').mockResolvedValue(token)
  server.answers['subscribeNotification.json'] = answer
  const service = await initialised(newScanService())
  await scan(service, 'A', receipt('MARBO'))
  expect(await service.subscription).toBe(isTaken)
})

// The immediate draw and the run of three are refused for their kind, before the expiry is
// checked. The last row has a winning code but a play that cannot be read. Each refusal returns
// before `addTicket`, so nothing is stored or subscribed to.
it.each([
  ['TIPOLOGIA_NON_GESTITA', receipt('10EMARBO', { tipoGiocata: 'IMMEDIATA' })],
  ['TIPOLOGIA_NON_GESTITA', receipt('10EMARBO', { numeroAbbonamenti: 3 })],
  ['SCONTRINO_SCADUTO', receipt('MARBO', { dataEstrazione: '20260401' })],
  ['ERRORE_GENERICO', { ...receipt('MARBO', {}, 0), MARBO: 'non disponibile' }],
])('refuses a scan with %s', async (messaggio, answer) => {
  const service = await initialised(newScanService())
  expect(await scan(service, 'A', answer)).toEqual({ esito: 'KO', messaggio })
  expect(localStorage.getItem('ticket-scans')).toBeNull()
  expect(server.asked('subscribe')).toEqual([])
})

it('files a double tap once', async () => {
  const service = await initialised(newScanService())
  // Both requests leave before either receipt is filed, so the duplicate is caught by `checkExist`
  // during filing. The sort leaves open which of the two wins.
  const twice = await Promise.all([1, 2].map(() => scan(service, 'A', receipt('MARBO'))))
  expect(twice.map(({ messaggio }) => messaggio).sort()).toEqual(['SCONTRINO_ESISTENTE', 'X'])
  expect(service.model.ticketsPending).toHaveLength(1)
})

it('rejects, with a trace, before the load, on a refusal and without an answer', async () => {
  const cloud = { technicalTrackingPerf: vi.fn(), tracePerf: () => undefined }
  stubService('FirebaseInstance', cloud)
  const service = newScanService()
  // Without a finished load `getTicket` rejects at once and does not ask the server.
  await expect(scan(service, 'A', receipt('MARBO'))).rejects.toEqual(GENERIC)
  await initialised(service)
  await expect(scan(service, 'A', { esito: 'KO' })).rejects.toEqual(GENERIC)
  await expect(scan(service, 'A', undefined)).rejects.toEqual(GENERIC)
  expect(cloud.technicalTrackingPerf.mock.calls.map(([, [trace]]) => trace as unknown)).toEqual([
    { name: 'error', data: 'Storage Not Ready' },
    { name: 'error-scan', data: 'esito KO' },
    { name: 'error-scan', data: 'server error' },
  ])
})

it('keeps the receipts that another tab has saved meanwhile, and shows them', async () => {
  // Both load before the scans, so `tab` files C without A and B in its list; saving has to bring
  // them in from the storage.
  const [tab, otherTab] = [await initialised(newScanService()), await initialised(newScanService())]
  for (const qrCode of ['A', 'B']) await scan(otherTab, qrCode, receipt('MARBO'))
  await scan(tab, 'C', receipt('MARBO'))
  // A browser sends this event only to other documents, and here both tabs live in one.
  window.dispatchEvent(new StorageEvent('storage', { key: 'ticket-scans' }))
  await settle()
  for (const { model } of [tab, otherTab, await initialised(newScanService())]) {
    expect(model.ticketsPending.map(({ qrCode }) => qrCode)).toEqual(['C', 'B', 'A'])
  }
})

it('lets a receipt that is handed over before the load wait for the stored ones', async () => {
  await scan(await initialised(newScanService()), 'A', receipt('MARBO'))
  const service = newScanService()
  const resp = receipt('MARBO')
  const filing = service.VVMarboScanTicketsOnline({ type: 'scan', qrCode: 'B', resp })
  // With the factory's import settled, only the load still holds the filing up.
  await vi.dynamicImportSettled()
  await initialised(service)
  await filing
  const { model } = await initialised(newScanService())
  expect(model.ticketsPending.map(({ qrCode }) => qrCode)).toEqual(['B', 'A'])
})

// JSON cut short, a list in place of the record, and a record with unusable tickets and a number
// for a list: all is dropped, so just A is counted.
it.each(['{"ticketsClo', '[]', '{"ticketsPending":[null,{"qrCode":"Z"}],"ticketsClosed":3}'])(
  'can scan after finding %s in the storage',
  async (damaged) => {
    localStorage.setItem('ticket-scans', damaged)
    const service = await initialised(newScanService())
    await scan(service, 'A', receipt('MARBO'))
    expect(service.getStatus()).toEqual({ ticketsClosed: 0, ticketsPending: 1, new: false })
  },
)

it('does not claim to have filed what a full storage refused', async () => {
  const service = await initialised(newScanService())
  const full = fillStorage()
  expect(await scan(service, 'A', receipt('MARBO', {}, 0))).toMatchObject({
    messaggio: 'MEMORIA_PIENA',
  })
  expect(service.getStatus()).toEqual({ ticketsClosed: 0, ticketsPending: 0, new: false })
  full.mockRestore()
  // Had the refused receipt stayed in the model, this second try would end as SCONTRINO_ESISTENTE.
  expect(await scan(service, 'A', receipt('MARBO', {}, 0))).toMatchObject({ esito: 'OK' })
})

it('shows the stored copy of a pending receipt only without an answer, and closes it as seen', async () => {
  const service = await initialised(newScanService())
  const stored = await scan(service, 'A', receipt('MARBO'))
  server.answers['qrcode.json'] = undefined
  expect(await open(service, 'PendingTickets')).toEqual(stored)
  // A missing answer falls back to the stored copy, but KO is an answer, so it rejects although
  // the copy is there.
  server.answers['qrcode.json'] = { esito: 'KO' }
  await expect(open(service, 'PendingTickets')).rejects.toEqual(GENERIC)

  server.answers['qrcode.json'] = receipt('MARBO', {}, 'P003')
  await open(service, 'PendingTickets')
  expect(service.getStatus()).toEqual({ ticketsClosed: 1, ticketsPending: 0, new: false })
})

it('fetches the win of a receipt that the calendar closed, also without its play, and only once', async () => {
  const service = await initialised(newScanService())
  await scan(service, 'A', receipt('MARBO'))
  setTime('2026-05-02T09:00')
  await service.cycle.getTimeServer()
  expect(service.model.new).toBe(true)

  const vincita = { importoVincitaNetto: 250 }
  // A text for the play makes `responseResolver` give nothing, so `withFreshOutcome` lays the new
  // outcome over the stored ticket; the numbers 7 and 21 come from the scan.
  server.answers['qrcode.json'] = { ...receipt('MARBO', {}, 0), vincita, MARBO: 'assente' }
  const win = { codiceEsito: { type: 'VINCENTE' }, vincita, detail: { numeri: [7, 21] } }
  expect(await open(service, 'ClosedTickets')).toMatchObject(win)
  expect(service.model.new).toBe(false)
  expect(await open(await initialised(newScanService()), 'ClosedTickets')).toMatchObject(win)
  // One request for the scan, one for the first opening; after the restart the stored win is found
  // locally.
  expect(server.asked('qrcode')).toHaveLength(2)
})

// The win is known from the scan, so the opening is answered locally and still has to save the
// flag as seen.
it('takes the badge away when a known outcome is opened', async () => {
  const service = await initialised(newScanService())
  await scan(service, 'A', receipt('MARBO', {}, 0))
  await open(service, 'ClosedTickets')
  expect((await initialised(newScanService())).model.new).toBe(false)
})

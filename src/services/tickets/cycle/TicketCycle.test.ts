/*
 * Drives whole cycles of a ticket service against a pretend server and a set clock, and checks
 * which tickets stay pending, close or disappear. Tests usually save receipts or slips, move the
 * clock, run getTimeServer and compare the ids in both lists. Each test gets its own server from
 * beforeEach, whose answers it can replace between two cycles. Steps within a test build on each
 * other: a ticket closed by one listsAt call is still closed in the next, so times run forward.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { slipIdOf } from '../online/onlineTicket'
import {
  fiveMinuteRun,
  initialised,
  logIn,
  ms,
  newOnlineService,
  newScanService,
  pretendServer,
  receipt,
  setTime,
  slip,
  stopServices,
  tenMarboSlip,
} from '../testing'
import type { Ticket } from '../ticketRecords'
import type { TicketsService } from '../TicketsService'

let server: ReturnType<typeof pretendServer>
beforeEach(() => void (server = pretendServer()))
afterEach(stopServices)

/**
 * Each key of `answers` serves as the QR code, and so as the id that listsAt later returns. The
 * receipts are saved one after the other, at whatever time the clock shows.
 */
async function withReceipts(answers: Record<string, unknown>, configuration?: object) {
  const service = await initialised(newScanService(), configuration)
  for (const [qrCode, resp] of Object.entries(answers)) {
    await service.VVMarboScanTicketsOnline({ type: 'scan', qrCode, resp })
  }
  return service
}

/**
 * Runs a real cycle at that moment, so it changes the service as well as reading it. The ids are
 * sorted, so expectations don't depend on the order of the lists.
 */
async function listsAt<Kept extends Ticket>(service: TicketsService<Kept>, romeTime: string) {
  setTime(romeTime)
  await service.cycle.getTimeServer()
  const ids = (tickets: readonly Kept[]) => tickets.map((one) => service.idOf(one)).sort()
  return { pending: ids(service.model.ticketsPending), closed: ids(service.model.ticketsClosed) }
}

/**
 * The number is the draw now taking plays, so the one before it counts as just run: 100 makes 99
 * the latest draw. With an `esito` of 'KO' the cycle has no collection to judge five-minute draws
 * by.
 */
function setNextCollection(progressivoGiornaliero: number, esito = 'OK') {
  const answer = { esito, dataRaccolta: ms('2026-05-01T08:20'), progressivoGiornaliero }
  server.answers['prossimaRaccoltaFrequenteV2.json'] = answer
}

/**
 * Switches off only the delay of Marbo itself. 10eMarbo on the Marbo draw reads its own delay
 * under DIECIEMARBO, which is why it still closes at 20:40 with these settings.
 */
const NO_MARBO_DELAY = { options: { MARBO: { delay: { status: false } } } }
/**
 * Zero is accepted for a delay alone; elsewhere in the settings it would give way to the built-in
 * number.
 */
const ZERO_DELAY = { options: { MARBO: { delay: { status: true, time: 0 } } } }
/**
 * Neither value is usable, so the built-in ones hold: 30 days, and a draw at 20:00 with 2400
 * seconds of delay, which makes 20:40.
 */
const NONSENSE = { ticketExpiration: { time: null }, extractions: { MARBO: { time: 'sera' } } }

// The times are draw plus delay: 20:00 and 2400 seconds give 20:40, 13:30 and 600 seconds give
// 13:40. A Dorabella receipt without a number is held until the night draw, 20:30 and 600 seconds.
it.each([
  ['Marbo', receipt('MARBO'), {}, '20:40'],
  ['Marbo without its delay', receipt('MARBO'), NO_MARBO_DELAY, '20:00'],
  ['Marbo with a delay of 0', receipt('MARBO'), ZERO_DELAY, '20:00'],
  ['Marbo under senseless settings', receipt('MARBO'), NONSENSE, '20:40'],
  [
    '10eMarbo on the Marbo draw',
    receipt('10EMARBO', { tipoGiocata: 'MARBO' }),
    NO_MARBO_DELAY,
    '20:40',
  ],
  ['Dorabella by day', receipt('DORABELLA', { progGiornaliero: 1 }), {}, '13:40'],
  ['Dorabella without a draw number', receipt('DORABELLA'), {}, '20:40'],
])('closes %s only after its time', async (_, answer, configuration, time) => {
  setNextCollection(200)
  const service = await withReceipts({ A: answer }, configuration)
  // At 23:00 the hour is past, but the draw belongs to the next day, so the day has to be compared
  // too.
  expect((await listsAt(service, '2026-04-30T23:00')).pending).toEqual(['A'])
  // The rule cuts the current time to whole seconds and asks for strictly later, so 900
  // milliseconds into the closing second is still too early.
  expect((await listsAt(service, `2026-05-01T${time}:00.900`)).pending).toEqual(['A'])
  expect(await listsAt(service, `2026-05-01T${time}:01`)).toEqual({ pending: [], closed: ['A'] })
  expect(service.model.new).toBe(true)
})

// A DORABELLA entry without `day` and `night` sets its times to null. The time rule then has no
// answer for the game, and even a past day doesn't close the ticket, while Marbo beside it closes
// as usual.
it('leaves Dorabella pending under settings that know only one draw a day', async () => {
  const extractions = { DORABELLA: { time: { hour: '19', minute: '00' } } }
  const service = await withReceipts(
    { D: receipt('DORABELLA'), M: receipt('MARBO') },
    { extractions },
  )
  expect(await listsAt(service, '2026-05-02T08:00')).toEqual({ pending: ['D'], closed: ['M'] })
})

// With 100 taking plays, 99 has just run and closes at once, as its delay is off by default. The
// day is compared before the number: yesterday's 288 is over although it is above 99, and
// tomorrow's 1 is still to come although it is below.
it('closes five-minute receipts by the next collection, and none without one', async () => {
  const draw = (progEstrFreq: number, dataEstrazione = '20260501') =>
    receipt('10EMARBO', { progEstrFreq, dataEstrazione })
  const service = await withReceipts({
    earlier: draw(98),
    justRun: draw(99),
    next: draw(100),
    tomorrow: draw(1, '20260502'),
    yesterday: draw(288, '20260430'),
  })
  setNextCollection(100, 'KO')
  expect((await listsAt(service, '2026-05-01T12:00')).closed).toEqual([])
  setNextCollection(100)
  expect((await listsAt(service, '2026-05-01T12:00')).pending).toEqual(['next', 'tomorrow'])
})

// A waits for draw 99, the last of its three, and B for draw 100. Both become the draw just run in
// turn, so each has to sit out the 30 seconds.
it('delays the draw just run once, and raises no flag again on what has been seen meanwhile', async () => {
  const options = { DIECIEMARBO: { FREQUENTE: { delay: { status: true, time: 30 } } } }
  const service = await initialised(newOnlineService(), { options })
  logIn('7')
  await service.saveOnlineDetail(tenMarboSlip('A', { FREQUENTE: fiveMinuteRun(99, 3) }))
  await service.saveOnlineDetail(tenMarboSlip('B', { FREQUENTE: fiveMinuteRun(100) }))
  setNextCollection(100)
  await service.cycle.getTimeServer()
  await service.cycle.getTimeServer()
  // Two cycles saw the same draw just run; a second timer would close the ticket twice.
  expect(vi.getTimerCount()).toBe(1)
  expect(service.model.ticketsClosed).toEqual([])

  // Draw 99 is now simply over, so A closes without waiting for its timer, and B starts its own
  // delay.
  setNextCollection(101)
  await service.cycle.getTimeServer()
  // Marks A as seen while its timer is still running. When that fires, it must leave the lowered
  // flag alone.
  await service.updateTicket('A', 'ticketsClosed', false)
  await vi.advanceTimersByTimeAsync(30_000)
  // A service started afresh shows that the outcome was stored and not just held in memory.
  const { model } = await initialised(newOnlineService())
  expect(model.ticketsClosed.map((one) => [slipIdOf(one), one.flag_new.status]).sort()).toEqual([
    ['A', false],
    ['B', true],
  ])
})

// Slip A is not closed by its five-minute run, which is over on 1 May, since its Marbo draw of 2
// May comes later. The other slip ends before the first contest listed, so it has no draw to wait
// for and stays pending until it expires.
it('follows a slip to its last draw, and drops it 30 days later', async () => {
  const service = await initialised(newOnlineService())
  setNextCollection(200)
  const draws = { FREQUENTE: fiveMinuteRun(99), MARBO: { codiceConcorsoFinale: 20260502 } }
  await service.saveOnlineDetail(tenMarboSlip('A', { ...draws, IMMEDIATA: {} }))
  await service.saveOnlineDetail(slip('noDraws', { concorsoFinale: 20260430 }))

  expect((await listsAt(service, '2026-05-02T20:39')).closed).toEqual([])
  const settled = { pending: ['noDraws'], closed: ['A'] }
  expect(await listsAt(service, '2026-05-02T20:41')).toEqual(settled)
  // Thirty days before this moment is 2 May 20:00, exactly A's last draw. Only what is strictly
  // older goes, so A leaves one second later.
  expect(await listsAt(service, '2026-06-01T20:00')).toEqual({ pending: [], closed: ['A'] })
  expect((await listsAt(service, '2026-06-01T20:00:01')).closed).toEqual([])
})

// The flag is raised at 23:30 on the 1st, yet counts until the 8th is over, because its limit is
// the start of a day.
it('ends the badge after 7 days and the receipt after 30, on the calendar of Rome', async () => {
  setTime('2026-10-01T23:30')
  const service = await withReceipts({ A: receipt('MARBO', { dataEstrazione: '20261001' }, 0) })
  await listsAt(service, '2026-10-08T23:59')
  expect(service.model.new).toBe(true)
  await listsAt(service, '2026-10-09T00:00')
  // Only the badge ends: the ticket's own flag stays raised.
  expect(service.model).toMatchObject({
    new: false,
    ticketsClosed: [{ flag_new: { status: true } }],
  })
  // The clocks went back on the 25th.
  expect((await listsAt(service, '2026-10-30T23:30')).closed).toEqual(['A'])
  // Days are counted on the calendar. Thirty times 24 hours before 30 October 23:30 would be 1
  // October 00:30 and would have dropped the receipt too early.
  expect((await listsAt(service, '2026-10-31T00:00:01')).closed).toEqual([])
})

it('keeps the receipt of a run of Marbo draws for 30 days after the last one', async () => {
  const service = await withReceipts({
    run: receipt('MARBO', { numConcorsi: 20 }),
    tied: receipt('10EMARBO', { tipoGiocata: 'MARBO', numeroAbbonamenti: 20 }),
    single: receipt('MARBO'),
  })
  // Twenty draws, four a week, end on 3 June.
  expect((await listsAt(service, '2026-07-03T12:00')).closed).toEqual(['run', 'tied'])
  // Thirty days back is now 4 July, past the end of both runs. In the step before it was 3 June,
  // already too late for the single draw of 1 May.
  expect((await listsAt(service, '2026-08-03T12:00')).closed).toEqual([])
})

// Expiry takes the earlier of device and server time, so a wrong year on one side removes nothing.
// Closing still goes on.
it('deletes nothing when the server is a year ahead', async () => {
  const service = await withReceipts({ A: receipt('MARBO') })
  server.answers['timestamp.do'] = ms('2027-05-01')
  expect((await listsAt(service, '2026-05-02T08:00')).closed).toEqual(['A'])
})

// The unreadable ticket stands first in the list, so a failure on it would keep A from being
// judged.
it('judges the others beside an unreadable ticket, and writes only what has changed', async () => {
  const { model } = await withReceipts({ A: receipt('MARBO') })
  const ticketsPending = [{ qrCode: 'Z', tipo: 'DIECIEMARBO', detail: {} }, ...model.ticketsPending]
  localStorage.setItem('ticket-scans', JSON.stringify({ ticketsPending }))
  const write = vi.spyOn(localStorage, 'setItem')
  const service = await initialised(newScanService())
  expect(write).not.toHaveBeenCalled()
  expect(await listsAt(service, '2026-05-02T08:00')).toEqual({ pending: ['Z'], closed: ['A'] })
  // Nothing changes in this second cycle, so the single write counted below is the one that closed
  // A.
  await listsAt(service, '2026-05-02T08:01')
  expect(write).toHaveBeenCalledOnce()
})

// Receipts of several kinds need several passes, yet the owner stores them together when the cycle
// ends.
it('writes once for all the passes of a cycle, also when the last one fails', async () => {
  const service = await withReceipts({
    day: receipt('DORABELLA', { progGiornaliero: 1 }),
    evening: receipt('MARBO'),
    early: receipt('10EMARBO'),
    late: receipt('10EMARBO', { progEstrFreq: 280 }),
  })
  const write = vi.spyOn(localStorage, 'setItem')
  setNextCollection(170)
  expect((await listsAt(service, '2026-05-01T14:05')).closed).toEqual(['day', 'early'])
  expect(write).toHaveBeenCalledOnce()
  // Without a collection the five-minute pass can't judge anything, but the Marbo receipt closed
  // by time must still be stored. The spy keeps counting, hence two writes in all.
  setNextCollection(253, 'KO')
  expect((await listsAt(service, '2026-05-01T21:00')).pending).toEqual(['late'])
  expect(write).toHaveBeenCalledTimes(2)
})

it('runs for online slips only from a login after the start until the logout', async () => {
  const service = newOnlineService()
  // Counts the cycles by their requests for the server's time.
  const cyclesIn = async (minutes: number) => {
    const before = server.asked('timestamp').length
    await vi.advanceTimersByTimeAsync(minutes * 60_000)
    return server.asked('timestamp').length - before
  }
  // This call comes before the service is initialised and must not set anything going later.
  service.startActivityStatusChecker(true)
  await initialised(service, { activityStatusChecker: { interval: { time: 2 } } })
  expect(await cyclesIn(4)).toBe(0)
  // One cycle at once and one after 2 and 4 minutes make three. The repeated call adds none, as an
  // interval is already running.
  service.startActivityStatusChecker(true)
  service.startActivityStatusChecker(true)
  expect(await cyclesIn(4)).toBe(3)
  service.startActivityStatusChecker(false)
  expect(await cyclesIn(4)).toBe(0)
})

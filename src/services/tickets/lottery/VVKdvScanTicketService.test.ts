/*
 * Checks the store of lottery tickets through localStorage itself, which its instances share, so
 * that a second instance stands for another tab or a restart. The date given to `start` decides
 * the phase of the sale, and with it whether the constructor already empties the store.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { expectConsole } from '@/testing/expectConsole'
import { VVKdvScanTicketService } from './VVKdvScanTicketService'

const KEY = 'kdv-vv-ticket-scans'
const SEASON = [
  { start: '2025-10-01T00:00:00', end: '2026-01-10T00:00:00', val: 'FASE1' },
  { start: '2026-01-10T00:00:00', end: '2026-02-01T00:00:00', val: 'FASE7' },
]
/**
 * The default number follows from the id; passing `numero` makes a later ticket with the identity
 * of an earlier one.
 */
const ticket = (id: number, numero = `00${id}`) => {
  return { id, numero, serie: 'A', codice: 'X', qrCode: `https://nivarra.example/?n=${numero}` }
}
const start = (now: string, range: unknown = SEASON) =>
  new VVKdvScanTicketService(
    { HOME_CONFIGURATIONS_CMS: { globalConfigurations: { fasiRetailNivarra: { range } } } },
    toDateTime(now),
  )
const idsOf = (service: VVKdvScanTicketService) => service.get().map(({ id }) => id)

it('keeps each ticket once, over a restart, the latest first', () => {
  const [service, otherTab] = [start('2025-12-01'), start('2025-12-01')]
  otherTab.save(ticket(1))
  // The last has a new id but the number, series and code of ticket 1, so it is refused.
  for (const one of [ticket(3), ticket(2), ticket(4, '001')]) service.save(one)
  expect(idsOf(otherTab)).toEqual([3, 2, 1])
  expect(idsOf(start('2026-01-10'))).toEqual([3, 2, 1]) // on the bound itself no phase holds
})

it('empties itself once the season has ended', () => {
  start('2025-12-01').save(ticket(1))
  // Created in season, so that only the later date passed to `get` can empty it.
  const service = start('2025-12-01')
  expect(service.get(toDateTime('2026-01-11'))).toEqual([])
  expect(localStorage.getItem(KEY)).toBe('[]')

  service.save(ticket(2))
  expect(idsOf(start('2026-01-11'))).toEqual([])
})

it('throws no ticket away when the phases cannot be read', () => {
  expectConsole('warn', /phases of the lottery sale/)
  start('2025-12-01').save(ticket(1))
  // An unreadable table gives no phase, which doesn't count as the end of the season.
  expect(idsOf(start('2026-01-11', 'no ranges'))).toEqual([1])
})

it('begins anew after a damaged text', () => {
  // Text that isn't a whole array reads as an empty list, and the next save replaces it.
  localStorage.setItem(KEY, '[{"id":')
  const service = start('2025-12-01')
  expect(idsOf(service)).toEqual([])
  service.save(ticket(1))
  expect(idsOf(start('2025-12-01'))).toEqual([1])
})

/*
 * Drives the filter service without any screen. Choices go in as a whole new set, the way the
 * service expects them, and plays are reduced to the one value that a filter reads. Row limits are
 * checked together with the filters, because one reset covers both.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { cloneJSObject } from '@/core/utils/records'
import { ArchiveFilterService } from './ArchiveFilterService'

const ms = (day: string) => toDateTime(day).toMillis()

/** As the panel does it: on a copy. */
function choose(filters: ArchiveFilterService, ...labels: string[]) {
  const chosen = cloneJSObject(filters.getFilters())
  // Without a label for a period the default month stays checked; clearing it would switch the
  // time filter off.
  const hasPeriod = chosen.time.some(({ label }) => labels.includes(label))
  for (const option of chosen.game) option.checked = labels.includes(option.label)
  if (hasPeriod) for (const option of chosen.time) option.checked = labels.includes(option.label)
  filters.setActiveFilter(chosen)
}

it('lists the chosen games under both of their names, and without a choice all', () => {
  const filters = new ArchiveFilterService('test')
  const types = ['MARBO', 'MARBOPIU', 'DIECIEMARBO', 'CINQUEEMARBO', 'DORABELLA', 'ALTRO']
  const plays = types.map((tipo) => ({ tipo }))
  const listed = () => filters.filterByGame(plays).map(({ tipo }) => tipo)

  expect(listed()).toEqual(types)
  choose(filters, 'Marbo', 'Dorabella')
  expect(listed()).toEqual(['MARBO', 'MARBOPIU', 'CINQUEEMARBO', 'DORABELLA'])
})

// A period begins at midnight, whatever the hour of now. One month before 31 March is 28 February,
// as the day is cut to the shorter month.
it.each([
  ['Ultimi 3 giorni', '2026-05-10T23:59', '2026-05-07'],
  ['Ultima settimana', '2026-05-10T00:00', '2026-05-03'],
  ['Ultimo mese', '2026-03-31T12:00', '2026-02-28'],
  ['Ultimo mese', '2026-04-20T12:00', '2026-03-20'], // over the change to summer time
])('%s on %s begins with %s', (label, now, firstDay) => {
  const filters = new ArchiveFilterService('test')
  choose(filters, label)
  const first = ms(firstDay)
  // One millisecond before the first day drops out. NaN stays, since no comparison with it is
  // true.
  const times = [first - 1, first, ms('2026-12-24'), NaN]
  const listed = filters.filterByTime(times, toDateTime(now), (time) => time)
  expect(listed).toEqual([first, ms('2026-12-24'), NaN])
})

it('keeps the number of rows of each list until it is reset', () => {
  const filters = new ArchiveFilterService('test')
  const limits = () =>
    (['pendingTickets', 'closedTickets', 'qrBookingTickets'] as const).map((list) =>
      filters.limitOf(list),
    )
  filters.showMore('pendingTickets')
  filters.showMore('closedTickets')
  filters.showMore('closedTickets')
  // Each wish adds 3: one makes 6, two make 9, and the untouched list keeps 3.
  expect(limits()).toEqual([6, 9, 3])
  filters.initLimit('closedTickets')
  expect(limits()).toEqual([6, 3, 3])

  choose(filters, 'Marbo', 'Ultima settimana')
  filters.initFilters()
  expect(limits()).toEqual([3, 3, 3])
  const { game, time } = filters.getFilters()
  expect([...game, ...time].filter(({ checked }) => checked).map(({ label }) => label)).toEqual([
    'Ultimo mese',
  ])
})

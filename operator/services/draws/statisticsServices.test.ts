// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { inRome } from '../../clock'
import { Operator } from '../../Operator'
import { gameService } from '../gameService'
import { homeService } from '../homeService'
import { visitFolder } from '../plays/testing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * Just the fields that these tests read, for the draws of several games at once: `ruote` is used
 * for Marbo alone, and the gong number for 10emarbo alone.
 */
interface ArchivedDraw {
  numeri: number[]
  numeriOvertime: number[]
  numeroGongEstratto: number
  ruote: { numeriEstratti: number[] }[]
}
type Count = (draws: number[][], number: number) => number

function start(moment: string) {
  const operator = new Operator([gameService, homeService])
  operator.clock.set(moment)
  // The last folder is only there to be left again: each request below starts with `../` to reach
  // the folder of its game. Visiting as nobody shows that the statistics need no session.
  const { ask } = visitFolder(operator, '/serviziFE/jsonrest/x', 'nobody')
  const today = inRome(operator.clock.now())
  // Rebuilds the draws from the archive's own answers, newest first, over the same spans as the
  // service: seven days and 365 days.
  const archives = {
    '10emarbo': () =>
      Array.from({ length: 7 }, (_, back) => today.minus({ days: back })).flatMap(
        ({ year: anno, month: mese, day: giorno }) => {
          // A day's draws arrive oldest first. Days already run backwards, so each day has to be
          // reversed for the whole list to run from new to old.
          const day = ask('../10emarbo/raccolteFrequentiGiornaliere.json', { anno, mese, giorno })
          return (day.raccolte as ArchivedDraw[]).reverse()
        },
      ),
    daily: () => {
      const asked = { anno: today.year, mese: today.month, giorno: today.day, delta: 365 }
      const { concorsiEstratti } = ask('../daily/ultimeEstrazioni.json', asked)
      // The draw on air is listed with empty numbers; kept in, it would make each delay one too
      // long.
      return (concorsiEstratti as ArchivedDraw[])
        .reverse()
        .filter(({ numeri }) => numeri.length > 0)
    },
  }
  return { operator, ask, archives }
}

/**
 * The index in a list running from new to old is the number of draws since the number last came: 0
 * for the latest draw, and 2 for 7 in [[5, 8], [2, 5], [7, 1]]. A number that never came gives -1.
 */
const delay: Count = (draws, number) => draws.findIndex((drawn) => drawn.includes(number))
const frequency: Count = (draws, number) => draws.filter((drawn) => drawn.includes(number)).length

/** All numbers' values, highest first, cut to the length of a list. */
const topTen = (draws: number[][], count: Count, highest: number) =>
  Array.from({ length: highest }, (_, index) => count(draws, index + 1))
    .sort((one, other) => other - one)
    .slice(0, 10)

/**
 * `drawnIn` says anew which numbers of a draw a list counts, so the test does not lean on the
 * service's own tables.
 */
type Row = [
  folder: '10emarbo' | 'daily',
  name: string,
  count: Count,
  highest: number,
  drawnIn: (draw: ArchivedDraw) => number[],
]

it.each<Row>([
  ['10emarbo', 'ritardatariTop10', delay, 90, (draw) => draw.numeri],
  ['10emarbo', 'frequentiGong', frequency, 90, (draw) => [draw.numeroGongEstratto]],
  ['10emarbo', 'congiunti', delay, 90, (draw) => draw.numeri.slice(0, 2)],
  ['daily', 'frequenti', frequency, 55, (draw) => draw.numeri],
  ['daily', 'ritardatariAssoluti', delay, 55, (draw) => [...draw.numeri, ...draw.numeriOvertime]],
])('counts %s/%s as the archive shows the draws', (folder, name, count, highest, drawnIn) => {
  // A five-minute draw and a Dorabella draw are being shown: neither counts yet.
  const { operator, ask, archives } = start('2026-03-27T20:30:20')
  const list = () =>
    ask(`../${folder}/${name}.json`).numeri as { numero: number; numeroEstrazioni: number }[]
  const drawn = archives[folder]().map(drawnIn)

  const before = list()
  // Only the values are compared, as numbers with equal values may come in either order. The loop
  // then checks that each listed number really has its value.
  expect(before.map((one) => one.numeroEstrazioni)).toEqual(topTen(drawn, count, highest))
  for (const { numero, numeroEstrazioni } of before) {
    expect(count(drawn, numero)).toBe(numeroEstrazioni)
  }
  // By the next day further draws are over, so a ranking still made from the kept draws would show
  // up as unchanged.
  operator.clock.set('2026-03-28T13:10')
  expect(list()).not.toEqual(before)
})

it('ranks the numbers of each wheel up to the last Marbo draw, gold ones by themselves', () => {
  const { ask } = start('2026-03-27T21:00')
  const { concorsiEstratti } = ask('../marbo/estrazioniMensile.json', { anno: 2026, mese: 3 })
  const draws = (concorsiEstratti as ArchivedDraw[]).reverse()
  const naples = draws.map(({ ruote }) => ruote[5]!.numeriEstratti)

  type Wheels = { ruota: string; numeri: [number, number][] }[]
  const { data, ritardatari } = ask('../marbo/ritardatariTopTen.json')
  const gold = ask('../marbo/ritardatariOro.json').ritardatari as Wheels
  const { frequenti } = ask('../marbo/frequenti.json')
  expect(data).toBe(Date.parse('2026-03-27T20:00+01:00'))
  expect((frequenti as Wheels).map(({ ruota }) => ruota)).toHaveLength(11)

  // One month of the archive is enough for a check: a number absent from all its draws has a delay
  // of at least their count.
  const late = (ritardatari as Wheels)[5]!
  expect(late.ruota).toBe('Napoli')
  for (const [number, draws] of late.numeri) {
    expect(draws).toBeGreaterThanOrEqual(naples.length)
    expect(naples.flat()).not.toContain(number)
  }
  // One gold number a draw against five numbers in all: the longest delay among gold numbers is
  // expected to be the greater.
  expect(gold[5]!.numeri[0]![1]).toBeGreaterThan(late.numeri[0]![1])
})

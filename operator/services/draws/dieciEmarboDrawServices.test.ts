// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Operator } from '../../Operator'
import { gameService } from '../gameService'
import { visitFolder } from '../plays/testing'

// Fake timers replace Date as well, so real time spent on a test cannot shift moments that are
// checked to the second.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

interface ShownDraw {
  progressivoGiornaliero: number
  numeri: number[]
  numeriDaEstrarre: number[]
}

/**
 * Builds a fresh operator at the given moment. The fixed offset +01:00 suits midnights in winter
 * time, and 29 March 2026 still qualifies because its clocks change later that night.
 */
function start(moment: string) {
  const operator = new Operator([gameService])
  operator.clock.set(moment)
  const { ask } = visitFolder(operator, '/serviziFE/jsonrest/10emarbo', 'nobody')
  const dayOf = (date: string) => Date.parse(`${date}T00:00+01:00`)
  const draws = (date: string, progressivoGiornaliero: number, numeroRaccolte = 1) => {
    const asked = { dataEstrazione: dayOf(date), progressivoGiornaliero, numeroRaccolte }
    return ask('raccolteFrequentiV2.json', asked).raccolteFrequenti as ShownDraw[]
  }
  return { ask, draws, dayOf }
}

// The columns are the moment, the seconds to the current draw, that draw's number, how many
// numbers the midnight draw shows and how many of those are still to come out. At 00:00:36 the
// current draw changes to number 1 at 00:05, which is 300 - 36 = 264 seconds away.
it.each([
  ['2026-03-27T23:59:50', 10, 288, 0, 0],
  ['2026-03-28T00:00:01', 0, 288, 0, 0],
  ['2026-03-28T00:00:02', 0, 288, 20, 20],
  ['2026-03-28T00:00:10', 0, 288, 20, 16],
  ['2026-03-28T00:00:35', 0, 288, 20, 4],
  ['2026-03-28T00:00:36', 264, 1, 20, 3],
  ['2026-03-28T00:00:42', 258, 1, 20, 0],
])('shows the draw of midnight at %s', (moment, seconds, next, drawn, left) => {
  const { ask, draws, dayOf } = start(moment)
  expect(ask('prossimaRaccoltaFrequenteV2.json')).toMatchObject({
    secondiProssimaRaccoltaFrequente: seconds,
    progressivoGiornaliero: next,
    dataRaccolta: dayOf(next === 288 ? '2026-03-27' : '2026-03-28'),
  })
  // Draw 288 starts at midnight yet is filed under the day that ends, so it is asked for by 27
  // March even on the 28th.
  const [{ numeri, numeriDaEstrarre }] = draws('2026-03-27', 288) as [ShownDraw]
  expect([numeri.length, numeriDaEstrarre.length]).toEqual([drawn, left])
  // The numbers still to come are the tail of the full list: with 20 drawn and 4 left, those from
  // index 16 on.
  expect(numeriDaEstrarre).toEqual(numeri.slice(drawn - left))
})

it('takes a draw into the archive only when its show can no longer be joined', () => {
  const archiveAt = (moment: string) => {
    const { ask } = start(moment)
    const month = { mese: 3, anno: 2026 }
    const { raccolte } = ask('raccolteFrequentiGiornaliere.json', { ...month, giorno: 28 })
    const { giorniRaccolte } = ask('raccolteMese.json', month)
    return [(raccolte as unknown[]).length, (giorniRaccolte as unknown[]).at(-1)]
  }
  // Draw 1 starts at 00:05:00. After 35 seconds the day's archive is still empty and the month
  // ends with draw 288 of the 27th; one second later draw 1 is in both.
  expect(archiveAt('2026-03-28T00:05:35')).toEqual([0, { giorno: 27, progressivoGiornaliero: 288 }])
  expect(archiveAt('2026-03-28T00:05:36')).toEqual([1, { giorno: 28, progressivoGiornaliero: 1 }])
})

it('has no draws in the hour that summer time skips', () => {
  const { ask, draws } = start('2026-03-29T03:01')
  // Numbers follow the clock on the wall: 3:00 is 36 times five minutes, so 37 comes next although
  // only two hours have passed since midnight.
  expect(ask('prossimaRaccoltaFrequenteV2.json')).toMatchObject({ progressivoGiornaliero: 37 })
  // Asking for two draws up to 36 skips the missing 25 to 36 and gives 24 and 23, the latest
  // first.
  const numbers = draws('2026-03-29', 36, 2).map((draw) => draw.progressivoGiornaliero)
  expect(numbers).toEqual([24, 23])
  const { giorniRaccolte } = ask('raccolteMese.json', { mese: 3, anno: 2026 })
  expect(giorniRaccolte).toContainEqual({ giorno: 29, progressivoGiornaliero: 24 })
})

it.each([
  '10emarbo/raccolteFrequentiV2.json',
  '10emarbo/raccolteFrequentiGiornaliere.json',
  '10emarbo/raccolteMese.json',
  '10emarbo/estrazioniMensile.json',
  'marbo/estrazioniMensile.json',
  'marbo/calendarioMensile.json',
  'daily/estrazionePuntuale.json',
  'daily/calendarioMensile.json',
])('refuses %s without its parameters', (path) => {
  // The helper is bound to the 10emarbo folder, so the path climbs out of it first to reach the
  // other games too.
  expect(start('2025-12-02T12:00').ask(`../${path}`, {})).toMatchObject({ esito: 'KO' })
})

/*
 * Checks how Marbo draws are read, and which new draws may be added to a list that is already
 * shown.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { drawsAfter, readMarboDraws } from './archivedDraws'

it('reads a Marbo draw whose symbols are empty as one without symbols', () => {
  const ruote = [{ nome: 'Bari', numeriEstratti: [77, 63, 37, 19, 79] }]
  const draw = { data: Date.parse('2026-06-09T20:00+02:00'), ruote, numeroOro: true }
  const symbols = { ruota: 'Napoli', simboli: [4, 17, 30] }
  // Symbols come filled, with null fields, or not at all; the last two must both read as null.
  const read = readMarboDraws([
    { ...draw, dedadudozi: symbols },
    { ...draw, dedadudozi: { ruota: null, simboli: null } },
    draw,
  ])
  expect(read.map(({ dedadudozi }) => dedadudozi)).toEqual([symbols, null, null])
  expect(read[1]).toMatchObject({ ruote, numeroOro: true })
})

// Each row gives the day and number of the last shown draw, then the numbers to be added from the
// list of 11 June. Number 288 ends a day, so after it on 10 June the whole list follows. After 287
// one draw would be missing, and 3 June is not the day before.
it.each([
  ['on its day', '2026-06-11', 226, [227, 228]],
  ['over midnight', '2026-06-10', 288, [1, 2, 226, 227, 228]],
  ['not over a gap', '2026-06-10', 287, []],
  ['not from a searched day', '2026-06-03', 288, []],
])('lets a list of draws go on: %s', (_case, day, last, added) => {
  const draw = (day: string, progressivoGiornaliero: number) => ({
    dataConcorsoImp: toDateTime(day),
    progressivoGiornaliero,
  })
  const newest = [1, 2, 226, 227, 228].map((number) => draw('2026-06-11', number))
  const after = drawsAfter(draw(day, last), newest)
  expect(after.map(({ progressivoGiornaliero }) => progressivoGiornaliero)).toEqual(added)
})

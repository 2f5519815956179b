/*
 * Checks the draw lines for one draw, three at both times and three at one time. In May Rome is
 * two hours ahead, so 18:30Z reads 20:30.
 */
import { expect, it } from 'vitest'
import { drawLines } from './drawLines'

it.each([
  [1, 2, ['03/05/2024', 'Ore 20:30']],
  [3, 0, ['Dal 03/05/2024 - Ore 20:30', 'per 3 Estrazioni']],
  [3, 2, ['Dal 03/05/2024', 'per 3 Estrazioni', 'delle Ore 20:30']],
])(
  'names %i draws of choice %i in the time of Rome',
  (numeroAbbonamenti, tipoAbbonamento, lines) => {
    const first = {
      concorsoInizialeImp: '03/05/2024',
      dataIniziale: Date.parse('2024-05-03T18:30Z'),
    }
    expect(drawLines({ ...first, numeroAbbonamenti, tipoAbbonamento })).toEqual(lines)
  },
)

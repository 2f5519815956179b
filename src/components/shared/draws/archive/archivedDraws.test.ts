import { expect, it } from 'vitest'
import { readMarboDraws } from './archivedDraws'

it('reads a Marbo draw whose symbols are empty as one without symbols', () => {
  const ruote = [{ nome: 'Bari', numeriEstratti: [77, 63, 37, 19, 79] }]
  const draw = { data: Date.parse('2026-06-09T20:00+02:00'), ruote, numeroOro: true }
  const symbols = { ruota: 'Napoli', simboli: [4, 17, 30] }
  const read = readMarboDraws([
    { ...draw, dedadudozi: symbols },
    { ...draw, dedadudozi: { ruota: null, simboli: null } },
    draw,
  ])
  expect(read.map(({ dedadudozi }) => dedadudozi)).toEqual([symbols, null, null])
  expect(read[1]).toMatchObject({ ruote, numeroOro: true })
})

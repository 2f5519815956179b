import { expect, it } from 'vitest'
import {
  filtraStringaImportoConDecimali,
  inEuro,
  inEuroNoCentesimi,
  numeroVertibile,
  onlyNumber,
} from './amounts'

it('writes euro in groups of three', () => {
  expect([0, 1234567.891, 999.999, '1234.5'].map(inEuro)).toEqual([
    '0,00',
    '1.234.567,89',
    '1.000,00',
    '1.234,50',
  ])
  expect([1234.999, 1234.5].map(inEuroNoCentesimi)).toEqual(['1.235', '1.234'])
})

it.each([
  ['1234', ['1', '12', '123', '4']],
  ['05', ['0', '0,5']],
  ['00', ['0', '0,0']],
  ['0,', ['0', '0,']],
  ['1,555', ['1', '1,', '1,5', '1,55', '1,55']],
  ['1,2,3', ['1', '1,', '1,2', '1,2', '1,23']],
  [',', ['']],
])('shows the amount while %s is typed', (keys, shown) => {
  let text = '-' // the empty field
  const steps = [...keys].map((key) => (text = filtraStringaImportoConDecimali(text, key, '-')))
  expect(steps).toEqual(shown)
})

it('reads whole numbers out of texts and turns them round', () => {
  expect(onlyNumber('€ 12.90')).toBe(12)
  expect(onlyNumber('1234', 2)).toBe(12)
  expect([10, 12].map(numeroVertibile)).toEqual([1, 21])
})

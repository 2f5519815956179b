// @vitest-environment node
import { expect, it } from 'vitest'
import { developSystem } from './dorabella'

/**
 * Out of order, so the tests also cover the sorting. Nine is the most that a system takes.
 */
const NUMBERS = [50, 4, 15, 22, 36, 41, 9, 28, 55]

it.each([
  [6, 6, 2],
  [7, 21, 3],
  [8, 56, 5],
  [9, 126, 9],
])('develops %i numbers into %i combinations, reduced into %i', (count, full, reduced) => {
  const numbers = NUMBERS.slice(0, count)
  // As text, equal combinations count once; arrays in a set would differ by identity.
  const all = new Set(developSystem('SISTEMA_INTEGRALE', numbers).map(String))
  const some = new Set(developSystem('SISTEMA_RIDOTTO', numbers).map(String))
  expect([all.size, some.size]).toEqual([full, reduced])
  expect([...some].filter((combination) => !all.has(combination))).toEqual([])
})

it.each([6, 7, 8, 9])('gives four at least when five of a reduced %i are drawn', (count) => {
  const numbers = NUMBERS.slice(0, count)
  const played = developSystem('SISTEMA_RIDOTTO', numbers)
  const mostHits = (drawn: number[]) =>
    Math.max(...played.map((play) => play.filter((number) => drawn.includes(number)).length))
  // The full system lists every possible draw of five among the played numbers. The worst of them
  // must still share four with some reduced combination.
  expect(Math.min(...developSystem('SISTEMA_INTEGRALE', numbers).map(mostHits))).toBe(4)
})

// The last two rows have seven numbers, an accepted count, so only the check of the numbers
// themselves can refuse them.
it.each([
  ['too few', [1, 2, 3, 4, 5]],
  ['too many', [...NUMBERS, 1]],
  ['a repeated one', [1, 2, 3, 4, 5, 6, 6]],
  ['one above 55', [1, 2, 3, 4, 5, 6, 56]],
])('develops no system of numbers with %s', (_, numbers) => {
  expect(developSystem('SISTEMA_INTEGRALE', numbers)).toEqual([])
})

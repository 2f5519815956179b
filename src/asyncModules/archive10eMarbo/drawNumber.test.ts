/*
 * Types key sequences into drawNumberAfterKey from 0, including a fourth digit, a comma that
 * changes nothing and deletion past empty.
 */
import { expect, it } from 'vitest'
import type { KeypadKey } from '@/services/games/typing/keys'
import { drawNumberAfterKey } from './drawNumber'

it.each<[number, ...KeypadKey[]]>([
  [288, 2, 8, 8],
  [4, 1, 2, 3, 4],
  [0, 0],
  [10, 1, 0, ','],
  [12, 1, 2, 3, 'DELETE'],
  [0, 7, 'DELETE', 'DELETE'],
])('reads %i from the keys', (number, ...keys) => {
  expect(keys.reduce(drawNumberAfterKey, 0)).toBe(number)
})

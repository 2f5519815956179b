/*
 * Pins down how `fillPlaceholders` pairs values with "%@" and how it encodes them: the table runs
 * with the default markup escaping, the last test passes other encoders.
 */
import { expect, it } from 'vitest'
import { fillPlaceholders } from './fillPlaceholders'

it.each([
  ['fills in order', 'Con %@ al massimo %@€.', ['3 numeri', 20], 'Con 3 numeri al massimo 20€.'],
  ['keeps a placeholder without a value', '%@ e %@', ['uno'], 'uno e %@'],
  ['ignores a value too many', 'ID %@', ['a', 'b'], 'ID a'],
  ['leaves an empty place for a missing value', 'numeri %@.', [undefined], 'numeri .'],
  ['inserts replacement patterns literally', 'ID %@', ["$& $1 $'"], 'ID $&amp; $1 $&#39;'],
  ['does not fill a placeholder inside a value', '%@ e %@', ['%@', 'due'], '%@ e due'],
  [
    'keeps markup of the text and none of a value',
    '<b>%@</b>',
    ['<img src=x onerror="run()">'],
    '<b>&lt;img src=x onerror=&quot;run()&quot;&gt;</b>',
  ],
])('%s', (_behaviour, text, values, filled) => {
  expect(fillPlaceholders(text, values)).toBe(filled)
})

it('encodes for other places than markup', () => {
  expect(fillPlaceholders('Tizio %@', ["& l'altro"], String)).toBe("Tizio & l'altro")
  // `encodeURIComponent` leaves the dots as they are but encodes the slash and the question mark,
  // so the value stays a single path segment.
  expect(fillPlaceholders('/stato/%@.json', ['../1?a'], encodeURIComponent)).toBe(
    '/stato/..%2F1%3Fa.json',
  )
})

/*
 * Checks that placeholders are filled at any depth of a record, several times within one text,
 * while numbers stay numbers.
 */
import { expect, it } from 'vitest'
import { PARSE_JSON_REPLACE } from './hostPlaceholders'

// The quote and the backslash would break JSON text if inserted unescaped, and "$&" would be
// expanded by a plain string replacement.
it('fills every placeholder of a record, however hostile the value', () => {
  const record = { title: 'Serie {serie}', links: [{ url: '/{serie}/{serie}' }], count: 2 }
  const value = 'A"B\\$&'
  expect(PARSE_JSON_REPLACE(record, '{serie}', value)).toEqual({
    title: `Serie ${value}`,
    links: [{ url: `/${value}/${value}` }],
    count: 2,
  })
})

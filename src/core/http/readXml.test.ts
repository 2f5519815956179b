/*
 * Pins down the record shape that `readXml` makes from a text, and how `listOf` and `textOf` even
 * out its variants.
 */
import { expect, it } from 'vitest'
import { listOf, readXml, textOf } from './readXml'

it('reads attributes, texts beside them, empty elements and lists', () => {
  // The spaces around "t&amp;u" are there to be trimmed.
  const text = '<a x="1"><b/><c d="2"> t&amp;u </c><e>1</e><e>2</e><f g=""/></a>'
  const { a } = readXml(text)
  expect(a).toEqual({ _x: '1', b: '', c: { _d: '2', __text: 't&u' }, e: ['1', '2'], f: { _g: '' } })
  expect([textOf({ _d: '2', __text: 't' }), textOf('t'), textOf({ _d: '2' })]).toEqual([
    't',
    't',
    '',
  ])
  expect([listOf('one'), listOf(['one']), listOf(undefined)]).toEqual([['one'], ['one'], []])
})

it('refuses a broken text without quoting it', () => {
  // The anchors matter: a message that also carried part of the source would fail.
  expect(() => readXml('<login><token>SECRET</login>')).toThrow(/^unreadable XML$/)
})

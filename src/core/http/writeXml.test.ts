/*
 * Checks which members `writeXml` turns into markup, which it drops, and how it escapes.
 */
import { expect, it } from 'vitest'
import { writeXml } from './writeXml'

it('writes attributes, lists, records, and null as an empty element', () => {
  // 0 and false must survive as text, while undefined and the empty list leave no trace.
  const a = { _id: 0, _no: undefined, b: [1, 2], c: { d: false, e: null, f: undefined }, g: [] }
  expect(writeXml({ a, h: { _i: 'j', __text: 'k' } })).toBe(
    '<a id="0"><b>1</b><b>2</b><c><d>false</d><e></e></c></a><h i="j">k</h>',
  )
})

it('lets no value become markup, and stays within ASCII', () => {
  // The clover is one code point made of two UTF-16 units, so it must become one reference.
  const escaped = '&quot;&gt;&lt;b&gt;&amp; pi&#249; &#127808;'
  expect(writeXml({ a: { _x: '"><b>& più 🍀', __text: '"><b>& più 🍀' } })).toBe(
    `<a x="${escaped}">${escaped}</a>`,
  )
})

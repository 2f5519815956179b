import { expect, it } from 'vitest'
import { removeNullPropertiesFromObj } from './records'

it('removes null members at any depth and nothing else', () => {
  const record = { a: null, b: 0, c: { d: null, e: [{ f: null, g: '' }] }, h: undefined }
  expect(removeNullPropertiesFromObj(record)).toBe(record)
  expect(record).toStrictEqual({ b: 0, c: { e: [{ g: '' }] }, h: undefined })
})

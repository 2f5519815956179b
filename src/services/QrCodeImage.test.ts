/*
 * Reads the dark cells back out of the SVG text and compares them with the matrix that uqr gives
 * for the same value.
 */
import { encode } from 'uqr'
import { expect, it } from 'vitest'
import { QrCodeImage } from './QrCodeImage'

/** The picture row by row, true for a dark cell. */
function readCells(address: string): boolean[][] {
  const picture = decodeURIComponent(address)
  // With no padding, the side of the view box is the number of cells.
  const length = Number(/viewBox="0 0 (\d+)/.exec(picture)?.[1])
  return Array.from({ length }, (_, y) =>
    Array.from({ length }, (_, x) => picture.includes(`M${x} ${y}h1v1`)),
  )
}

it('draws the code that was asked for, even if the next one is set at once', async () => {
  const generator = new QrCodeImage()
  const draw = (value: string) => {
    generator.value = value
    return generator.toDataURL()
  }
  const values = ['slip 1', 'slip 2']
  // Both calls start in the same turn, so the second value is set while the first picture still
  // waits for its encoder.
  const pictures = await Promise.all(values.map(draw))
  expect(pictures.map(readCells)).toEqual(
    values.map((value) => encode(value, { ecc: 'M', border: 0 }).data),
  )
})

/*
 * Checks the order of the held Dorabella draws and the extra lines that a past draw shows.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { heldDraws } from '@/core/draws/dorabellaDraws'
import DorabellaPastDraw from './DorabellaPastDraw.vue'

/**
 * The fixed offset makes each time the same instant in whatever time zone the test runs.
 */
const draw = (time: string, progGiornaliero: number, numeri: number[]) => ({
  dataEstrazione: Date.parse(`2026-06-11T${time}+02:00`),
  dataConcorso: 20260611,
  progGiornaliero,
  numeri,
  numeriOvertime: [],
  numeroMilionari: 0,
})
const [noon, evening] = [draw('13:00', 1, [6, 55]), draw('20:30', 2, [4, 13])]

it('lists the newest draw first, and none that is still to be held', () => {
  // The draw without numbers has the latest time, so it would come first if it were not left out.
  expect(heldDraws([noon, evening, draw('21:00', 1, [])])).toEqual([evening, noon])
})

// The noon draw has neither overtime numbers nor winners and so adds no line. Label and numbers
// join without spaces: `Rodaz950` is Rodaz, 9 and 50.
it.each([
  [{}, []],
  [{ numeriOvertime: [9, 50], numeroMilionari: 1 }, ['Rodaz950', '1 Nuovo milionario']],
  [{ numeroMilionari: 2 }, ['2 Nuovi milionari']],
])('adds to the numbers only what the draw has: %o', (more, lines) => {
  const row = mount(DorabellaPastDraw, { props: { draw: { ...noon, ...more }, border: false } })
  expect(row.findAll('p').map((line) => line.text())).toEqual(lines)
})

/*
 * Finds the phase for a moment in time and passes it on to the choice of the boxes and of the
 * footer, so the three functions are checked as they work together.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { boxPhase, shownBoxes, variantOf } from './lotteryBox'

const range = [{ start: '2025-10-01T00:00:00', end: '2025-12-01T00:00:00', val: 'FASE3' }]

it.each([
  ['without phases', undefined, '2025-11-02', ['always', 'default'], 'default'],
  ['in a phase', { range }, '2025-11-02', ['always', 'FASE3'], 'FASE3'],
  ['between two phases', { range }, '2025-12-02', ['always'], 'default'],
])('%s', (_, fasiRetailNivarra, now, boxes, footer) => {
  const document = {
    HOME_CONFIGURATIONS_CMS: { globalConfigurations: { fasiRetailNivarra } },
  }
  const phase = boxPhase(document, toDateTime(now))
  const all = [{ id: 1 }, { id: 2, show: 'FASE3' }, { id: 3, show: 'default' }]
  // A box without a phase is listed as "always". On 2 December the phase is null, so the box for
  // "default" is left out, although the footer still falls back to its default.
  expect(shownBoxes(all, phase).map(({ show = 'always' }) => show)).toEqual(boxes)

  const variants = { default: { text: 'default' }, FASE3: { text: 'FASE3' } }
  expect(variantOf(variants, phase)?.text).toBe(footer)
})

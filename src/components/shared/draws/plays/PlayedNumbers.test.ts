/*
 * Checks the words that `PlayedNumbers` adds to a number drawn in the first draw, in the Rodaz
 * draw, in both or in neither.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import PlayedNumbers from './PlayedNumbers.vue'

it('marks a number that comes out in both draws for both', () => {
  const props = { numbers: [3, 8, 21, 40], drawn: [8, 21], drawnRodaz: [21, 40] }
  const places = mount(PlayedNumbers, { props }).findAll('li')
  // Runs of white space become one space, so line breaks in the template do not matter.
  expect(places.map((place) => place.text().replace(/\s+/g, ' '))).toEqual([
    '3',
    '8 estratto',
    '21 estratto, estratto Rodaz',
    '40 estratto Rodaz',
  ])
})

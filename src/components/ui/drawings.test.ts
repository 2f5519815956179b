/*
 * Holds the drawings file and the two name tables to each other, in both directions.
 */
import { expect, it } from 'vitest'
import drawings from '@/assets/drawings.svg?raw'
import { ICONS } from './icons'
import { LOGOS } from './logos'

it('has a drawing for every icon and logo', () => {
  const drawn = Array.from(drawings.matchAll(/<g id="([^"]+)"/g), ([, name]) => name)
  // Sorted lists, unlike sets, also catch a name drawn twice.
  expect(drawn.sort()).toEqual([...Object.keys(ICONS), ...Object.keys(LOGOS)].sort())
})

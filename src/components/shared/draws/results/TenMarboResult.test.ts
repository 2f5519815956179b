/*
 * Checks that `TenMarboResult` sorts the numbers it shows without touching the draw it was given.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import TenMarboResult from './TenMarboResult.vue'

it('shows ascending numbers, but leaves the lists of a running draw in their order', () => {
  const draw = { numeri: [90, 7, 53], numeriOvertime: [88, 4], numeroSpecialeEstratto: 53 }
  const result = mount(TenMarboResult, { props: { draw, look: 'archive' } })

  expect(result.findAll('li').map((item) => item.text())).toEqual(['7', '53', '90'])
  expect(result.get('li.coin').text()).toBe('53')
  // The overtime numbers are sorted too: `Rodaz488` is Rodaz, 4 and 88.
  expect(result.get('dl').text()).toBe('Zevoro Rez53Rodaz488')
  // Sorting in place would reorder these arrays.
  expect(draw).toMatchObject({ numeri: [90, 7, 53], numeriOvertime: [88, 4] })
})

/*
 * Checks that the accordion's arrow follows both its state and the page it is opened from, and
 * that its content shows only when open.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import AccordionTemp from './AccordionTemp.vue'

it.each([
  { open: true, from: undefined, arrow: 'blueArrowUp' },
  { open: false, from: undefined, arrow: 'blueArrowDown' },
  { open: true, from: 'statistiche', arrow: 'blackArrowUp' },
  { open: false, from: 'statistiche', arrow: 'blackArrowDown' },
])('shows $arrow with open $open and from $from', ({ open, from, arrow }) => {
  const accordion = mount(AccordionTemp, {
    props: { open, from },
    slots: { header: 'Estrazioni', container: 'Concorso 227', footer: 'Totale' },
  })
  expect(accordion.find(`.${arrow} svg use`).exists()).toBe(true)
  // Closed, only the header's text is left: container and footer are not rendered at all.
  expect(accordion.text()).toBe(open ? 'EstrazioniConcorso 227Totale' : 'Estrazioni')
})

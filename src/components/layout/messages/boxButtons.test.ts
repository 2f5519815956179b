/*
 * Checks the classes for boxes of one to three buttons, with and without classes of their own.
 */
import { expect, it } from 'vitest'
import { boxButtonClasses } from './boxButtons'

const closing = { label: 'ANNULLA', onlyCloses: true }
const acting = { label: 'CONTINUA' }
const blue = { label: 'Aggiorna ora', cssClass: 'but_blue' }
const link = { label: 'Aggiorna dopo', cssClass: 'btn_link' }

it.each([
  { buttons: [closing], looks: ['btn'] },
  { buttons: [acting, closing], looks: ['btn', 'btn btn--secondary'] },
  { buttons: [closing, acting], looks: ['btn btn--secondary', 'btn'] },
  { buttons: [acting, acting, acting], looks: ['btn', 'btn btn--secondary', 'btn btn--quiet'] },
  { buttons: [blue, link], looks: ['btn', 'btn btn--quiet'] },
  { buttons: [acting, blue], looks: ['btn btn--secondary', 'btn'] },
])('gives a box one main button: $looks', ({ buttons, looks }) => {
  // Each button is copied because the main one is recognised by identity: the same `acting` object
  // three times would give three main buttons.
  expect(boxButtonClasses(buttons.map((button) => ({ ...button })))).toEqual(looks)
})

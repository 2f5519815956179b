/*
 * Feeds one slip to both summaries, as a confirmed card and as a bought one, and compares the rows
 * they give. The bought form takes its numbers from the card, the confirmed one from the first
 * play.
 */
import { expect, it } from 'vitest'
import type { ConfirmedCard } from '../engine/confirm/confirmRecord'
import type { BoughtCard, Combinations } from '../engine/detail/detailRecord'
import { drawLine } from '../engine/drawLines'
import { boughtSummary, confirmedSummary } from './slipSummary'

const ONCE = { numeroAbbonamenti: 1, numeroMultiple: 1, selezionata: true }
const PLAY = { numeri: [12, 3, 7], numeroGong: 31 }
const SLIP = {
  importoBase: 150,
  importoNS: 150,
  importoDO: 0,
  importoGong: 0,
  estrazioni: { FREQUENTE: { partecipaHH: true } },
}
/**
 * Later members win over `ONCE`: the first play has three abbonamenti, the second two multiples
 * and no selection. Only the first carries numbers.
 */
const giocate = [
  { ...PLAY, ...ONCE, ...drawLine('FREQUENTE'), dataImp: 'dalla n. 57', numeroAbbonamenti: 3 },
  { ...ONCE, ...drawLine('MARBO'), dataImp: '-', numeroMultiple: 2, selezionata: false },
  { ...ONCE, ...drawLine('IMMEDIATA'), dataImp: '03/05/2024' },
]

it('sorts the numbers, and names only the options and counts that the slip has', () => {
  expect(confirmedSummary({ ...SLIP, giocate } as unknown as ConfirmedCard)).toEqual({
    numbers: [3, 7, 12],
    vureNumber: 31,
    amounts: [
      { name: '10eMarbo', cents: 150 },
      { name: 'Zevoro Rez', cents: 150 },
    ],
    draws: [
      { name: '5 minuti', when: 'dalla n. 57', counts: ['3 abbonamenti'] },
      { name: 'Legata al Marbo', when: '', counts: ['2 multiple'] },
      { name: 'Immediata', when: '', counts: [] },
    ],
    isHappyHour: true,
  })
  // Sorting must work on a copy, since the list belongs to the card.
  expect(PLAY.numeri).toEqual([12, 3, 7])
})

it('lists the selected draws of a bought slip, and its Vure even without an amount', () => {
  const { amounts, draws } = boughtSummary(
    { ...SLIP, ...PLAY } as unknown as BoughtCard,
    { giocate } as unknown as Combinations,
  )
  // `numeroGong` is 31 while `importoGong` is 0: the bought slip keeps the row, the confirmed one
  // drops it.
  expect(amounts.at(-1)).toEqual({ name: 'Vure', cents: 0 })
  expect(draws.map(({ name }) => name)).toEqual(['5 minuti', 'Immediata'])
})

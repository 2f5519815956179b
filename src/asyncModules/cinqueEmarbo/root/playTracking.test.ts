/*
 * Checks the two option strings that go out with a tracked play. Cards hold just the fields that a
 * case needs and are cast to the full answer, so a field newly read by `playOptions` arrives here
 * as undefined.
 */
import { expect, it } from 'vitest'
import type { DorabellaPrevalidationAnswer } from '@/services/games/dorabella/giocata'
import { playOptions } from './playTracking'

const optionsOf = (card: object, extraSelected = true) =>
  playOptions(card as DorabellaPrevalidationAnswer, extraSelected)

const SYSTEM = { overtimeSelezionato: true, numeroCinquine: 21 }
/**
 * One play without an amount and two with 100 give `giocate:2/3`; the card's own amount of 200
 * must be set too, or the plays are not counted.
 */
const cinquine = [0, 100, 100].map((importoOvertime) => ({ importoOvertime }))

it.each([
  [{ tipoModalita: 'CLASSICA' }, false, 'nessuna-giocata'],
  [{ tipoModalita: 'CLASSICA', overtimeSelezionato: true }, true, 'tutte-le-giocate:1'],
  [
    { tipoModalita: 'PLURIMA', giocatePlurima: { importoOvertime: 200, cinquine } },
    true,
    'giocate:2/3',
  ],
  [
    { tipoModalita: 'SISTEMA_INTEGRALE', giocateSistemaIntegrale: SYSTEM },
    true,
    'tutte-le-giocate:21',
  ],
  [{ tipoModalita: 'SISTEMA_RIDOTTO', giocateSistemaRidotto: SYSTEM }, true, 'tutte-le-giocate:21'],
])('names the plays with Rodaz (%#)', (card, extraSelected, plays) => {
  expect(optionsOf(card, extraSelected).extra).toBe(`dr_extra | schedina_dr:${plays}`)
})

it.each([
  [0, 1, 'nessuna-estrazione'],
  [0, 2, 'entrambe-estrazioni'],
  [1, 3, 'prima-estrazione'],
  [2, 1, 'seconda-estrazione'],
])('names the draw choice %i with %i draws', (tipoAbbonamento, numeroAbbonamenti, name) => {
  expect(optionsOf({ tipoAbbonamento, numeroAbbonamenti }).estrazione).toBe(
    `dr_estrazione | ${name}`,
  )
})

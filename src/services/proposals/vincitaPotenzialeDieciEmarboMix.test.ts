/*
 * Checks the input that the potential-win function builds from a play, and its fallback to 0. A
 * stubbed global takes the place of the calculator, so the first test can compare the whole input,
 * and the second one removes it.
 */
import { expect, it, vi } from 'vitest'
import type { TenMarboPlay } from './proposalCard'
import { vincitaPotenzialeDieciEmarboMix } from './vincitaPotenzialeDieciEmarboMix'

const draw = (importoOvertime = 0) => ({
  selezionata: true,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime,
  importoGong: 0,
})
/**
 * The second argument reaches the immediate draw alone, the one that the function reads.
 */
const play = (changes: object = {}, importoOvertime = 0): TenMarboPlay => ({
  numeri: [4, 2],
  importo: 200,
  estrazioni: { FREQUENTE: draw(), MARBO: draw(), IMMEDIATA: draw(importoOvertime) },
  numeroSpeciale: false,
  doppioOro: false,
  numeroGong: null,
  tipo: 'DIECIEMARBO',
  totalAmount: 900,
  ...changes,
})

it('asks the calculator about one immediate draw, Vudeva Riv with its Zevoro Rez', () => {
  const calcola = vi.fn(() => ({ esito: 'OK' }))
  vi.stubGlobal('calcoloMinMax10eMarbo', { calcola })
  // The play has numeroSpeciale false, yet doppioOro alone must switch on both special-number
  // flags. The total is 200 × 1 = 200.
  expect(vincitaPotenzialeDieciEmarboMix(play({ doppioOro: true }, 100), true, 65)).toEqual({
    esito: 'OK',
  })
  expect(calcola).toHaveBeenCalledWith({
    numeriSelezionati: [4, 2],
    importoBase: 200,
    importoTotale: 200,
    estrazioneFrequenteSelezionata: false,
    estrazioneMarboSelezionata: false,
    estrazioneImmediataSelezionata: true,
    estrazioneFrequenteMultiple: 1,
    estrazioneMarboMultiple: 1,
    estrazioneImmediataAbbonamenti: 1,
    numeroSpecialeAttivo: true,
    numeroSpecialeSelezionato: true,
    numeroSpecialeDoppioSelezionato: true,
    importoOvertime: 100,
    numeroGong: null,
    moltiplicatoreGong: 65,
  })
})

it('is 0 without a calculator, and for a damaged play', () => {
  vi.stubGlobal('calcoloMinMax10eMarbo', undefined)
  expect(vincitaPotenzialeDieciEmarboMix(play(), true, 65)).toBe(0)
  // Without IMMEDIATA the destructuring throws, and the catch turns that into 0.
  expect(vincitaPotenzialeDieciEmarboMix(play({ estrazioni: {} }), true, 65)).toBe(0)
})

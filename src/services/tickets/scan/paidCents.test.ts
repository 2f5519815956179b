/*
 * Checks that the price worked out from the raw play equals the total saved with the ticket.
 */
import { expect, it } from 'vitest'
import { receipt } from '../testing'
import { paidCents } from './paidCents'
import { responseResolver } from './ScanTicketFactory'

const SYSTEM = { tipoModalita: 'SISTEMA_RIDOTTO', numeroCinquine: 3, importoTotale: 600 }
const GOLD = { ruota: ['BARI', 'ROMA'], poste: { AMBO: 100, ESTRATTO_DETERMINATO_1: 50 } }

// An empty `posteOro` counts as untold, so the gold is the 100 on AMBO, and a `numMultiple` of 0
// counts as one: (150 + 100) × 2 wheels = 500. The 300 for three draws of 10EMARBO is the whole
// price already and is not tripled.
it.each([
  ['MARBO', { numConcorsi: 3, importoBase: 100 }, 300],
  ['MARBO', { ...GOLD, numeroOro: true, numMultiple: 2 }, (150 + 100) * 2 * 2],
  ['MARBO', { ...GOLD, numeroOro: true, importoBase: 150, posteOro: { AMBO: 100 } }, 500],
  ['MARBO', { ...GOLD, numeroOro: true, posteOro: {}, numMultiple: 0 }, 500],
  ['DORABELLA', { numConcorsi: 3 }, 300],
  ['DORABELLA', { ...SYSTEM, numConcorsi: 2 }, 1200],
  ['10EMARBO', { numeroAbbonamenti: 3, importoGiocata: 300 }, 300],
  ['10EMARBO', { importoNumeroSpeciale: 100, importoGiocata: 100, importoTotale: 200 }, 200],
  ['10EMARBO_MULTIBET', { importoGiocata: 400, importoTotale: null }, 400],
] as const)('%s with %o has one price, checked and saved', (tipo, play, cents) => {
  const answer: Record<string, unknown> = receipt(tipo, play)
  expect(paidCents(tipo, answer[tipo] as object)).toBe(cents)
  expect(responseResolver(answer, 'Q')?.detail.totalAmount).toBe(cents)
})

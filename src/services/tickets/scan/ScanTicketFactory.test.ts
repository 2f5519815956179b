/*
 * Feeds made-up service answers through `responseResolver` and checks what comes out: the type of
 * the outcome, the members of the detail with its price in cents, or no ticket at all.
 */
import { expect, it } from 'vitest'
import { receipt } from '../testing'
import { responseResolver } from './ScanTicketFactory'

const read = (answer: unknown) => responseResolver(answer, 'QR')

// The code is turned into text first, so 0 and '0' agree. An inherited name such as `constructor`
// is no entry of the table and means waiting, as does 0 for 10EMARBO, which has no such code. CW75
// is won, though not payable.
it.each([
  ['MARBO', 0, 'VINCENTE'],
  ['MARBO', '0', 'VINCENTE'],
  ['MARBO', 'P003', 'PERDENTE'],
  ['MARBO', 'KW77', 'IN_ATTESA'],
  ['MARBO', 'constructor', 'IN_ATTESA'],
  ['10EMARBO', 0, 'IN_ATTESA'],
  ['10EMARBO_MULTIBET', 'KW77', 'PERDENTE'],
  ['DORABELLA', 'CW75', 'VINCENTE'],
] as const)('reads the code of %s %j as %s', (tipo, codice, type) => {
  expect(read(receipt(tipo, {}, codice))?.codiceEsito.type).toBe(type)
})

// P003 is a loss as long as the word agrees; a word for a draw still to come turns the same code
// into waiting.
it('tells no loss while the service says that draws are to come', () => {
  const answer = { ...receipt('MARBO', { numConcorsi: 3 }, 'P003'), messaggio: 'PERDENTE' }
  expect(read(answer)?.codiceEsito.type).toBe('PERDENTE')
  const running = { ...answer, messaggio: 'ERRORE_CONCORSO_NON_ESTRATTO' }
  expect(read(running)?.codiceEsito.type).toBe('IN_ATTESA')
})

// The first total is (100 + 100 + 50) × 3 = 750. In the row with positions, stakes of 200 and 100
// of gold, which counts AMBO alone, make 300 a draw and 600 for two.
it.each([
  [
    'Zevoro Rez and Rodaz on three draws',
    receipt('10EMARBO', { importoNumeroSpeciale: 100, importoOvertime: 50, numeroAbbonamenti: 3 }),
    { totalAmount: 750, estrazioniAbbonamenti: [{ value: 3 }], saved: { importo: 100 } },
  ],
  [
    'Vudeva Riv, which carries both stakes',
    receipt('10EMARBO', { importoNumeroSpeciale: 100, importoDoppioOro: 100 }),
    { totalAmount: 300, numeroSpeciale: true, doppioOro: true },
  ],
  ['a Vure number', receipt('10EMARBO', { numeroGong: 8 }), { totalAmount: 200, numeroGong: 8 }],
  [
    'several plays, with a number for the day',
    receipt('10EMARBO_MULTIBET', { dataEstrazione: 20260501 }),
    { tipoModalita: '10EMARBO_MULTIBET', totalAmount: 400, dataEstrazione: '20260501' },
  ],
  [
    'Marbo with Zevoro Rez and positions',
    receipt('MARBO', {
      poste: { AMBO: 100, ESTRATTO_DETERMINATO_3: 50, ESTRATTO_DETERMINATO_1: 50 },
      numeroOro: true,
      numConcorsi: 2,
    }),
    { amount: 300, totalAmount: 600, sorti: { ESTRATTO_DETERMINATO: { posizioni: '1° 3°' } } },
  ],
  [
    'MarboPiu',
    receipt('MARBO', { tipoGiocataPromozionale: 'MARBO_PIU_4_EURO' }),
    { tipo: 'MARBOPIU', marboPiuValue: 4, saved: { tipo: 'MARBO', sorti: [{ key: 'AMBO' }] } },
  ],
  [
    'MarboPiu under its own name',
    { ...receipt('MARBO'), tipo: 'MARBOPIU', MARBOPIU: receipt('MARBO').MARBO },
    { tipo: 'MARBO', totalAmount: 100 },
  ],
  [
    'a Dorabella subscription',
    receipt('DORABELLA', { numConcorsi: 5, progGiornaliero: 1 }),
    {
      abbonamenti: 5,
      tipoAbbonamento: 1,
      amount: 100,
      totalAmount: 500,
      giocate: [{ importo: 100 }],
    },
  ],
  [
    'a Dorabella system',
    receipt('DORABELLA', { tipoModalita: 'SISTEMA_RIDOTTO', numeroCinquine: 6 }),
    { tipo: 'CINQUEEMARBO', numeri: [1, 2, 3, 4, 5], numeroCinquine: 6, importo: 100 },
  ],
])('works out the detail of %s', (_, answer, detail) => {
  expect(read(answer)?.detail).toMatchObject(detail)
})

// BINGO has a readable play but matches no game. KO is turned down before its play is read; the
// other rows throw while being read, and the resolver catches that.
it.each([
  ['an unknown game', { ...receipt('MARBO'), tipo: 'BINGO', BINGO: {} }],
  ['a text in place of the play', { ...receipt('MARBO'), MARBO: 'non disponibile' }],
  ['an unknown bet', receipt('MARBO', { poste: { SESTINA: 100 } })],
  ['a day that is none', receipt('DORABELLA', { dataEstrazione: '20261340' })],
  ['a refusal', { ...receipt('MARBO'), esito: 'KO' }],
])('makes no ticket of %s', (_, answer) => {
  expect(read(answer)).toBeUndefined()
})

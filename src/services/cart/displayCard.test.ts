/*
 * Checks how a card text becomes priced display data. `read` sends a fixture through JSON, so
 * `readCard` validates it before the price is worked out, and any member set to `undefined` is
 * simply absent. Tests spread changes over one small fixture per game, which makes the fixture
 * values part of every expected amount. Amounts are whole cents.
 */
import { describe, expect, it } from 'vitest'
import { readDisplayCard } from './displayCard'

const read = (card: unknown) => readDisplayCard(JSON.stringify(card))
const bets = (values: Record<string, unknown>) =>
  Object.entries(values).map(([key, value]) => ({ key, value }))

/**
 * The two wheels count in the price: a bet of 100 costs 200 in total.
 */
const MARBO = {
  tipo: 'MARBO',
  numeri: [1, 2, 3],
  ruote: ['BARI', 'ROMA'],
  sorti: bets({ AMBO: 100 }),
}
const DIECI = {
  tipo: 'DIECIEMARBO',
  numeri: [1],
  importo: 100,
  estrazioni: { FREQUENTE: { selezionata: true } },
}
const DORABELLA = { tipo: 'CINQUEEMARBO', importo: 100, abbonamenti: 2, multiple: 3 }
/**
 * Carries both `combinazione` and `posizione`, so it passes as a row of `giocate` and of
 * `cinquine`; the reader drops the members that the list does not use.
 */
const ROW = { numeri: [1, 2, 3, 4, 5], posizione: 1, combinazione: 1, importo: 100 }

describe('Marbo', () => {
  it('doubles the bets for Zevoro Rez, except those on a position', () => {
    const sorti = bets({ ESTRATTO_DETERMINATO_3: 50, AMBO: 100, ESTRATTO_DETERMINATO_1: 100 })
    // Only AMBO doubles: 200 + 50 + 100 = 350. Three subscriptions, two multiples and two wheels
    // then give 350 × 3 × 2 × 2 = 4200. The position bets merge into one entry of 150, with
    // positions sorted although 3 comes first in the input.
    expect(read({ ...MARBO, sorti, numeroOro: true, abbonamenti: 3, multiple: 2 })).toMatchObject({
      amount: 350,
      abbonamentiAmount: 2100,
      totalAmount: 4200,
      sorti: {
        AMBO: { name: 'Ambo', value: 100 },
        TERNO: { value: 0 },
        ESTRATTO_DETERMINATO: { value: 150, posizioni: '1° 3°' },
      },
    })
  })

  it('tells a MarboPiu play by its promotion, and keeps its text', () => {
    // The indentation matters: a text that was parsed and written again would lose it, so the
    // match on `saved` proves that the original string is kept.
    const saved = JSON.stringify({ ...MARBO, giocataPromozionale: 'MARBO_PIU_4_EURO' }, null, 1)
    const shown = { tipo: 'MARBOPIU', marboPiuValue: 4, totalAmount: 200, saved }
    expect(readDisplayCard(saved)).toMatchObject(shown)
  })
})

describe('10eMarbo', () => {
  // Vudeva Riv triples the stake and replaces the doubling of Zevoro Rez, so both flags together
  // still cost 300, not 400.
  it.each([
    [{}, 100],
    [{ numeroSpeciale: true }, 200],
    [{ numeroSpeciale: false, doppioOro: true }, 300],
    [{ numeroSpeciale: true, doppioOro: true }, 300],
    [{ importo: undefined }, 0],
  ])('prices %j at %i', (options, totalAmount) => {
    expect(read({ ...DIECI, ...options })?.totalAmount).toBe(totalAmount)
  })

  it('lists the selected draws, adding Rodaz and Vure once to the doubled stake', () => {
    const estrazioni = {
      IMMEDIATA: { selezionata: true, numeroMultiple: 2, importoGong: 50 },
      MARBO: { selezionata: false, numeroAbbonamenti: 9 },
      FREQUENTE: { selezionata: true, numeroAbbonamenti: 3, importoOvertime: 100 },
    }
    const frequente = { key: 'FREQUENTE', tipo: 'Estrazione 5 minuti' }
    const immediata = { key: 'IMMEDIATA', tipo: 'Immediata' }
    // The doubled stake is 200. FREQUENTE costs (200 + 100) × 3 = 900 and IMMEDIATA (200 + 50) × 2
    // = 500. Arrays must match in length, so the unselected MARBO draw may not appear, whatever
    // its count.
    expect(read({ ...DIECI, numeroSpeciale: true, estrazioni })).toMatchObject({
      totalAmount: 1400,
      estrazioniImporti: [
        { ...frequente, importo: 900 },
        { ...immediata, importo: 500 },
      ],
      estrazioniAbbonamenti: [{ ...frequente, value: 3 }],
      estrazioniMultiple: [{ ...immediata, value: 2 }],
    })
  })
})

// In PLURIMA the stake comes from the card, not the row: 3 × 100 + 50 = 350. A system pays Rodaz
// for each combination: 6 × (100 + 50) = 900. The factor 6 below is 2 subscriptions × 3 multiples.
it.each([
  [undefined, { giocate: [{ ...ROW, importoOvertime: 50 }, ROW] }, 250],
  ['CLASSICA', { giocate: [ROW] }, 100],
  ['PLURIMA', { cinquine: [ROW, { ...ROW, importoOvertime: 50 }, ROW] }, 350],
  ['SISTEMA_INTEGRALE', { numeroCinquine: 6, importoOvertime: 50 }, 900],
  ['SISTEMA_RIDOTTO', { numeroCinquine: 5 }, 500],
  ['ALTRA', { giocate: [ROW] }, 0],
])('prices a Dorabella card of mode %s', (tipoModalita, play, amount) => {
  expect(read({ ...DORABELLA, tipoModalita, ...play })).toMatchObject({
    tipoModalita: tipoModalita ?? 'CLASSICA',
    amount,
    totalAmount: amount * 6,
  })
})

// `constructor` exists on every plain object, so a lookup by game name could wrongly find it. The
// negative stake must fail although the sum stays positive at 100. One bad row refuses the whole
// card.
it.each([
  ['no record', [MARBO]],
  ['an unknown game', { ...MARBO, tipo: 'constructor' }],
  ['no wheels', { ...MARBO, ruote: undefined }],
  ['an unknown bet', { ...MARBO, sorti: bets({ SESTINA: 100 }) }],
  ['a stake that lowers the total', { ...MARBO, sorti: bets({ AMBO: 200, TERNO: -100 }) }],
  ['a word for an amount', { ...DIECI, importo: 'cento' }],
  ['a part of a cent', { ...DIECI, importo: 100.5 }],
  ['a damaged row', { ...DORABELLA, giocate: [null] }],
])('reads no card from %s', (_, card) => {
  expect(read(card)).toBeUndefined()
})

/*
 * Checks that one play has the same comparison text whichever road it came by, and that different
 * plays never share one. The game fixtures are the reference; receipts and a draw show go through
 * the real converters, and the results are compared by `playOf` and by price. The second half
 * changes one fixture at a time to show which members must keep plays apart.
 */
import { describe, expect, it } from 'vitest'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import type { GameCardEnvelope } from '@/services/games/cards/gameCardEnvelope'
import { responseResolver } from '@/services/tickets/scan/ScanTicketFactory'
import { receipt } from '@/services/tickets/testing'
import { readDisplayCard } from './displayCard'
import { playOf } from './playOf'

const NO_DRAW = { selezionata: false, numeroMultiple: 1, numeroAbbonamenti: 1 }
/**
 * With Vudeva Riv tripling the stake of 100, the play below costs 300 + 50 + 100 = 450.
 */
const IMMEDIATE = { ...NO_DRAW, selezionata: true, importoOvertime: 50, importoGong: 100 }

/** As the games write them. */
const TEN_MARBO = {
  numeri: [3, 9],
  importo: 100,
  estrazioni: { FREQUENTE: NO_DRAW, MARBO: NO_DRAW, IMMEDIATA: IMMEDIATE },
  doppioOro: true,
  numeroGong: 31,
  tipo: 'DIECIEMARBO',
}
/**
 * Costs (100 + 50) × 3 subscriptions × 2 wheels = 900.
 */
const MARBO = {
  numeri: [7, 21],
  ruote: ['BARI', 'ROMA'],
  sorti: [
    { key: 'AMBO', value: 100 },
    { key: 'ESTRATTO_DETERMINATO_1', value: 50 },
  ],
  abbonamenti: 3,
  multiple: 1,
  numeroOro: false,
  tipo: 'MARBO',
}
const RODAZ = { overtimeSelezionato: true, importoOvertime: 100 }
const NO_RODAZ = { overtimeSelezionato: false, importoOvertime: 0 }
/**
 * Two combinations at 100 and one Rodaz at 100 make 300, the `importoTotale` of the receipt; three
 * subscriptions make it 900.
 */
const DORABELLA = {
  tipoModalita: 'PLURIMA',
  multiple: 1,
  abbonamenti: 3,
  cinquine: [
    { posizione: 1, numeri: [1, 2, 3, 4, 5], ...RODAZ },
    { posizione: 2, numeri: [6, 7, 8, 9, 10], ...NO_RODAZ },
  ],
  importo: 100,
  tipoAbbonamento: 2,
  tipo: 'CINQUEEMARBO',
}

/**
 * The same three plays as above, written differently on purpose: numbers and wheels in reverse
 * order, bets as a record, and a multiple of 0 where the game writes 1. The Dorabella rows carry
 * only the Rodaz flag, without an amount, which is enough for the comparison.
 */
const RECEIPTS = {
  '10EMARBO': {
    numeri: [9, 3],
    importoBase: 100,
    importoNumeroSpeciale: 100,
    importoDoppioOro: 100,
    importoOvertime: 50,
    importoGong: 100,
    numeroGong: 31,
    tipoGiocata: 'IMMEDIATA',
  },
  MARBO: {
    numeri: [21, 7],
    ruota: ['ROMA', 'BARI'],
    poste: { ESTRATTO_DETERMINATO_1: 50, AMBO: 100 },
    numConcorsi: 3,
    numMultiple: 0, // none
  },
  DORABELLA: {
    tipoModalita: 'PLURIMA',
    numeri: undefined,
    cinquine: DORABELLA.cinquine.map(({ posizione, numeri, overtimeSelezionato }) => ({
      posizione,
      numeri,
      overtimeSelezionato,
    })),
    overtimeSelezionato: true,
    importoOvertime: 100,
    importoBase: 100,
    importoTotale: 300,
    numConcorsi: 3,
    numMultiple: 1,
    progGiornaliero: 2,
  },
}

function checked(tipo: keyof typeof RECEIPTS) {
  const answer: Record<string, unknown> = receipt(tipo, RECEIPTS[tipo])
  const card = answer[tipo] as object
  return buildEndConvertToStrCard({ typeGame: tipo, origin: 'verificaVincite', card })!
}

/**
 * Takes the road of an archived ticket. Should the detail have no `saved`, the text becomes
 * "false", which is no card, so the comparison fails instead of passing by accident.
 */
function archived(tipo: keyof typeof RECEIPTS) {
  const detail = responseResolver(receipt(tipo, RECEIPTS[tipo]), 'Q')!.detail
  return JSON.stringify('saved' in detail && detail.saved)
}

/**
 * Both gold flags are set here, while the game writes only `doppioOro`; they must count as the
 * same play.
 */
const shown: GameCardEnvelope = {
  typeGame: '10EMARBO',
  origin: 'estrazioneImmediataDetail',
  card: {
    numeriGiocati: [9, 3],
    importoBase: 100,
    importoOvertimeBase: 50,
    importoGong: 100,
    numeroGong: 31,
    numeroMultipleForSave: 1,
    numeroSpecialeSelezionato: true,
    doppioOroSelezionato: true,
  },
}

it.each([
  ['a checked 10eMarbo receipt', checked('10EMARBO'), TEN_MARBO],
  ['a saved 10eMarbo receipt', archived('10EMARBO'), TEN_MARBO],
  ['an immediate draw', buildEndConvertToStrCard(shown)!, TEN_MARBO],
  ['a checked Marbo receipt', checked('MARBO'), MARBO],
  ['a saved Marbo receipt', archived('MARBO'), MARBO],
  ['a checked Dorabella receipt', checked('DORABELLA'), DORABELLA],
  ['a saved Dorabella receipt', archived('DORABELLA'), DORABELLA],
])('%s is the play of the game, at its price', (_road, text, card) => {
  const own = JSON.stringify(card)
  expect(playOf(text)).toBe(playOf(own))
  // The price needs its own check, since the comparison text leaves out the stakes of Dorabella
  // and that of the Vure. A converter that lost one of them would pass the line above.
  expect(readDisplayCard(text)?.totalAmount).toBe(readDisplayCard(own)?.totalAmount)
})

describe('stays another play', () => {
  // Replaces only FREQUENTE and keeps the other draws, because the spread in `play` swaps whole
  // top-level members.
  const draws = (FREQUENTE: object) => ({ estrazioni: { ...TEN_MARBO.estrazioni, FREQUENTE } })
  const five = { ...NO_DRAW, selezionata: true }
  const [first, second] = DORABELLA.cinquine

  // Each row has a fixture, a change and, optionally, a second change; without it the comparison
  // is with the plain fixture. Three multiples and three subscriptions cost the same but are
  // different plays, so their counts keep their order. AMBO and TERNO at 150 likewise differ only
  // by name. In the row with an empty `giocate`, the PLURIMA mode must lead to `cinquine`, or the
  // missing second combination would go unnoticed.
  it.each<[object, object, object?]>([
    [TEN_MARBO, { numeri: [3, 10] }],
    [TEN_MARBO, { importo: 200 }],
    [TEN_MARBO, { doppioOro: false, numeroSpeciale: true }],
    [TEN_MARBO, { numeroGong: null }],
    [TEN_MARBO, draws(five)],
    [TEN_MARBO, draws({ ...five, numeroMultiple: 3 }), draws({ ...five, numeroAbbonamenti: 3 })],
    [TEN_MARBO, draws({ ...five, importoOvertime: 50 }), draws(five)],
    [MARBO, { ruote: ['BARI'] }],
    [MARBO, { sorti: [{ key: 'AMBO', value: 150 }] }, { sorti: [{ key: 'TERNO', value: 150 }] }],
    [MARBO, { numeroOro: true }],
    [MARBO, { abbonamenti: 1 }],
    [MARBO, { abbonamenti: 1, multiple: 3 }],
    [MARBO, { giocataPromozionale: 'MARBO_PIU_2_EURO' }],
    [DORABELLA, { cinquine: [first, { ...second, ...RODAZ }] }],
    [DORABELLA, { cinquine: [first] }],
    [{ ...DORABELLA, giocate: [] }, { cinquine: [first] }], // with the empty list of another mode
    [DORABELLA, { tipoAbbonamento: 0 }],
  ])('%#: %o with %o', (card, change, other = {}) => {
    const play = (changes: object) => playOf(JSON.stringify({ ...card, ...changes }))
    expect(play(change)).not.toBe(play(other))
  })
})

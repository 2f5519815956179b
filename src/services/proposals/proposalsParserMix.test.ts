/*
 * Feeds built answers to the parser and checks both parts of its result: the card itself and the
 * play in its "saved" text, which parseCard reads back. The model helpers take changes to a
 * default play, so a case names just the members that matter to it.
 */
import { describe, expect, it } from 'vitest'
import { parseCard } from '@/services/cart/savedCard'
import { coreParserToMobile } from './proposalsParserMix'
import { dorabellaModel, IMMEDIATE, marboModel, proposalsAnswer, tenMarboModel } from './testing'

/**
 * For cases with a single model; the timestamp is the answer's time, on which the promotion
 * depends.
 */
const only = (models: Parameters<typeof proposalsAnswer>[0], timestamp?: number) =>
  coreParserToMobile(proposalsAnswer(models, timestamp))[0]!

it('sorts by name as people count, and equal names by game', () => {
  const cards = coreParserToMobile(
    proposalsAnswer({
      mrb: [marboModel({}, 'Gioco 10'), marboModel({ marboPiu: 'MARBO_PIU_2_EURO' }, 'Uguale')],
      mrb10: [tenMarboModel({}, 'Uguale'), tenMarboModel({}, 'Gioco 9')],
      drb: [dorabellaModel('Semplice', {}, 'Uguale')],
    }),
  )
  // "Gioco 9" comes before "Gioco 10", though plain text order would turn them round. The three
  // cards called "Uguale" then follow as Marbo, 10eMarbo and Dorabella.
  expect(cards.map(({ tipo }) => tipo)).toEqual([
    'DIECIEMARBO',
    'MARBO',
    'MARBOPIU',
    'DIECIEMARBO',
    'CINQUEEMARBO',
  ])
})

it('leaves out what it cannot convert, and refuses an answer without proposals', () => {
  // A missing name doesn't cost a play its card: this is the one model of five that gets through.
  const unnamed = { ...tenMarboModel(), nome: undefined }
  const damaged = [marboModel({ pannelli: [] }), { nome: 'Rotta' }]
  // An unknown kind and a price of null each drop their own model, without failing the rest of the
  // answer.
  const unknown = [dorabellaModel('Ridotto'), { ...marboModel(), costoModello: null }]
  const answer = proposalsAnswer({ mrb: damaged, mrb10: [unnamed], drb: unknown })
  expect(coreParserToMobile(answer)).toMatchObject([{ tipo: 'DIECIEMARBO', totalAmount: 700 }])
  // An answer whose groups are empty gives an empty list; one that lacks the proposals member
  // throws, and the error names that member.
  expect(coreParserToMobile(proposalsAnswer({}))).toEqual([])
  expect(() => coreParserToMobile({ esito: 'OK' })).toThrow('proposteDiGiocataPdv')
})

describe('a Marbo card', () => {
  it('sums up the positions that its play lists one by one', () => {
    const card = only({ mrb: [marboModel({ estrattoDet: 100, posizioniEstrattoDet: [3, 1] })] })
    const played = parseCard(card.saved)
    // Object.keys follows the order in the saved text, so this fixes the order of the members as
    // well as their names.
    expect(Object.keys(played!)).toEqual([
      'tipo',
      'abbonamenti',
      'multiple',
      'ruote',
      'sorti',
      'numeri',
      'numeroOro',
      'totalAmount',
      'ruotaDedadudoziInPromozione',
    ])
    expect(played).toMatchObject({ ruote: ['BARI', 'ROMA'], numeri: [8, 90], abbonamenti: 1 })
    expect(played?.sorti).toEqual([
      ...['ESTRATTO', 'AMBO', 'TERNO', 'QUATERNA', 'CINQUINA', 'AMBETTO'].map((key) => ({
        key,
        value: key === 'AMBO' ? 100 : 0,
      })),
      { key: 'ESTRATTO_DETERMINATO_3', value: 100 },
      { key: 'ESTRATTO_DETERMINATO_1', value: 100 },
    ])
    // The card folds the two entries of 100 into one bet of 200, and lists the positions in rising
    // order although the answer has 3 before 1.
    expect(card).toMatchObject({
      sorti: {
        AMBO: { name: 'Ambo', value: 100 },
        TERNO: { value: 0 },
        ESTRATTO_DETERMINATO: { name: 'Estratto det', value: 200, posizioni: '1° 3°' },
      },
    })
  })

  it('has no position without a stake on it', () => {
    // The answer still names position 2, but with a stake of 0 it must reach neither the sum nor
    // the text.
    const card = only({ mrb: [marboModel({ estrattoDet: 0, posizioniEstrattoDet: [2] })] })
    expect(card).toMatchObject({ sorti: { ESTRATTO_DETERMINATO: { value: 0, posizioni: '' } } })
  })

  it('is of MarboPiu, while its play says "MARBO"', () => {
    const card = only({ mrb: [marboModel({ marboPiu: 'MARBO_PIU_2_EURO' })] })
    expect(card.tipo).toBe('MARBOPIU')
    expect(parseCard(card.saved)).toMatchObject({
      tipo: 'MARBO',
      giocataPromozionale: 'MARBO_PIU_2_EURO',
    })
  })

  // The promotion runs from 2000 to 3000 with both ends included, so the rows stand on each end
  // and one step outside it.
  it.each([
    [1999, ''],
    [2000, 'ROMA'],
    [3000, 'ROMA'],
    [3001, ''],
  ])('at %i names the wheel in promotion: "%s"', (timestamp, ruotaDedadudoziInPromozione) => {
    const promotion = { dataInizioDedadudozi: 2000, dataFineDedadudozi: 3000 }
    const mrb = [marboModel({ ...promotion, ruotaDedadudozi: 'Roma' })]
    expect(only({ mrb }, timestamp)).toMatchObject({ ruotaDedadudoziInPromozione })
  })
})

// Each row has the changes to the model and the members expected on the card. With both "oro" and
// "doppioOro" set, only doppioOro stays true. An empty option price counts as 0, and the immediate
// draw keeps a multiple of 1.
it.each([
  [{ oro: true }, { numeroSpeciale: true, doppioOro: false, numeroGong: null }],
  [
    { oro: true, doppioOro: true },
    { numeroSpeciale: false, doppioOro: true },
  ],
  [
    { costoOpzioneX: 150, numeroGongSelezionato: 26, numeroAbbonamentiCinqueMinuti: 3 },
    {
      numeroGong: 26,
      estrazioni: {
        FREQUENTE: {
          selezionata: true,
          numeroMultiple: 1,
          numeroAbbonamenti: 3,
          importoOvertime: 150,
          importoGong: 100,
        },
        MARBO: { selezionata: false, importoOvertime: 0, importoGong: 0 },
      },
    },
  ],
  [
    { ...IMMEDIATE, costoOpzioneX: '', numeroAbbonamentiImmediata: 2 },
    { estrazioni: { IMMEDIATA: { numeroMultiple: 1, numeroAbbonamenti: 2, importoOvertime: 0 } } },
  ],
])('reads the 10eMarbo options %j', (changes, expected) => {
  const card = only({ mrb10: [tenMarboModel(changes)] })
  expect(card).toMatchObject({ numeri: [5, 3, 81], importo: 100, ...expected })
  // The saved text holds the whole card except "saved" itself; with that put back, the two must be
  // equal.
  expect({ ...parseCard(card.saved), saved: card.saved }).toEqual(card)
})

const PANELS = [{ marcature: [1, 2, 3, 4, 5] }, { marcature: [6, 7, 8, 9, 10] }]

// Each row has the kind, the changes, the members expected in both the card and its saved play,
// and the tipoModalita of the card. Of the two "Multi" rows, the second has no option counts, so
// neither panel is chosen.
it.each([
  [
    'Semplice',
    { numeroOpzioniX: 0 },
    { giocate: [{ combinazione: 1, importo: 100, overtimeSelezionato: false }] },
    'CLASSICA',
  ],
  [
    'Multi',
    { pannelli: PANELS, opzioniXpannelli: [null, 1] },
    {
      tipoModalita: 'PLURIMA',
      cinquine: [
        { posizione: 1, overtimeSelezionato: false },
        { posizione: 2, overtimeSelezionato: true, numeri: [6, 7, 8, 9, 10] },
      ],
    },
    'PLURIMA',
  ],
  [
    'Multi',
    { pannelli: PANELS },
    { cinquine: [{ overtimeSelezionato: false }, { overtimeSelezionato: false }] },
    'PLURIMA',
  ],
  [
    'Integrale',
    { numeroOpzioniX: 1, numeroCombinazioni: 21 },
    { tipoModalita: 'SISTEMA_INTEGRALE', overtimeSelezionato: true, numeroCinquine: 21 },
    'SISTEMA_INTEGRALE',
  ],
])('reads a Dorabella play of the kind %s, %j', (kind, changes, play, tipoModalita) => {
  const card = only({ drb: [dorabellaModel(kind, changes)] })
  expect(card).toMatchObject({ ...play, tipoModalita, totalAmount: 700 })
  const saved = parseCard(card.saved)
  expect(saved).toMatchObject(play)
  // A single play is "CLASSICA" on the card, but its saved text must leave the member out; the
  // other kinds keep it.
  expect('tipoModalita' in saved!).toBe(kind !== 'Semplice')
})

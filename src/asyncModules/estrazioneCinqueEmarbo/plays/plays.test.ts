/*
 * Feeds raw answers of the play service through `fetchDorabellaPlays` and compares the result with
 * the stored card string, the rows of numbers and the generated combinations. The record from
 * `read` goes both to `cardOfPlay` and to `kindOf`, so what is kept and what is shown are tested
 * on the same data. `read` replaces the network before it fetches, and each call brings its own
 * list of plays.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { ok, replaceNetwork } from '@/testing/gameNetwork'
import { cardOfPlay } from './cardOfPlay'
import { fetchDorabellaPlays, type DorabellaPlay } from './dorabellaPlays'
import { kindOf } from './playKinds'

/** What the service answers becomes the app's own record. */
async function read(...giocate: object[]) {
  replaceNetwork({ elencoGiocate: ok({ giocate }) })
  return (await fetchDorabellaPlays(toDateTime('2026-06-11T20:30'), 2)) as DorabellaPlay[]
}

/**
 * The roots stand out of order: the card lists them as 3, 8, 12, 21, 40, 55, while the rows keep
 * the order of the answer.
 */
const SYSTEM = {
  radiciSistema: [40, 3, 21, 8, 55, 12],
  importoBase: 100,
  importoOvertime: 600,
  numeroMultiple: 1,
  numeroAbbonamenti: 2,
  numeroCinquine: 6,
}
/**
 * Cards are compared as text, so the order of the members counts as much as their values.
 */
const SYSTEM_CARD = (kind: string) =>
  `{"tipoModalita":"${kind}","multiple":1,"abbonamenti":2,"numeri":[3,8,12,21,40,55],"importo":100,"overtimeSelezionato":true,"importoOvertime":600,"numeroCinquine":6,"tipo":"CINQUEEMARBO"}`
/**
 * Position 2 comes first. The card sorts by position and sorts the numbers, too; the rows leave
 * both as they came and add the base stake: 100 + 0 and 100 + 100 cents.
 */
const CINQUINE = [
  { posizione: 2, numeri: [9, 1, 2, 3, 4], importoOvertime: 0 },
  { posizione: 1, numeri: [7, 50, 6, 8, 5], importoOvertime: 100 },
]

it.each([
  [
    'CLASSICA',
    {
      combinazioni: [
        { combinazione: 1, numeri: [30, 2, 14, 51, 9], importo: 100, importoOvertime: 100 },
      ],
      importoOvertime: 100,
      numeroMultiple: 1,
      numeroAbbonamenti: 1,
    },
    '{"multiple":1,"abbonamenti":1,"giocate":[{"combinazione":1,"numeri":[2,9,14,30,51],"importo":100,"overtimeSelezionato":true,"importoOvertime":100}],"tipo":"CINQUEEMARBO"}',
    [{ numeri: [30, 2, 14, 51, 9], hasRodaz: true, cents: 200 }],
    undefined,
  ],
  [
    'PLURIMA',
    { cinquine: CINQUINE, importoBase: 100, importoOvertime: 100 },
    '{"tipoModalita":"PLURIMA","multiple":1,"abbonamenti":1,"cinquine":[{"posizione":1,"numeri":[5,6,7,8,50],"overtimeSelezionato":true,"importoOvertime":100},{"posizione":2,"numeri":[1,2,3,4,9],"overtimeSelezionato":false,"importoOvertime":0}],"importo":100,"tipo":"CINQUEEMARBO"}',
    [
      { posizione: 2, numeri: [9, 1, 2, 3, 4], hasRodaz: false, cents: 100 },
      { posizione: 1, numeri: [7, 50, 6, 8, 5], hasRodaz: true, cents: 200 },
    ],
    undefined,
  ],
  [
    'SISTEMA_INTEGRALE',
    SYSTEM,
    SYSTEM_CARD('SISTEMA_INTEGRALE'),
    [{ numeri: SYSTEM.radiciSistema, hasRodaz: true }],
    undefined,
  ],
  [
    'SISTEMA_RIDOTTO',
    { ...SYSTEM, cinquine: CINQUINE },
    SYSTEM_CARD('SISTEMA_RIDOTTO'),
    [{ numeri: SYSTEM.radiciSistema, hasRodaz: true }],
    [false, true],
  ],
  ['A_NEW_KIND', { importoBase: 100 }, null, undefined, undefined],
])('shows and keeps a play of the kind %s', async (tipoModalita, members, card, lines, rodaz) => {
  const [play] = await read({ tipoModalita, ...members })
  expect(cardOfPlay(play!)).toBe(card)
  const kind = kindOf(play!)
  expect(kind?.lines(play!)).toEqual(lines)
  // The optional calls let one body serve every row: a kind without `generated` and the unknown
  // kind both end in undefined.
  expect(kind?.generated?.(play!).map(({ hasRodaz }) => hasRodaz)).toEqual(rodaz)
})

it('makes no loss of an unknown word, or of one beside a prize, and no stake of an absent amount', async () => {
  // R1 stands in the combination of a single play, R2 and R3 on the play itself; both places lead
  // to `idGiocataImp`.
  const [lost, unknown, contradiction] = await read(
    { tipoModalita: 'CLASSICA', esito: 'PERDENTE', combinazioni: [{ scontrino: 'R1' }] },
    { tipoModalita: 'PLURIMA', esito: 'RIMBORSATA', scontrino: 'R2' },
    { tipoModalita: 'PLURIMA', esito: 'PERDENTE', importoVincitaNetto: 500, scontrino: 'R3' },
  )
  expect([lost, unknown, contradiction]).toMatchObject([
    { esito: 'PERDENTE', idGiocataImp: 'R1', importoOvertime: 0, importoVincitaNetto: 0 },
    { esito: 'NON_NOTO', idGiocataImp: 'R2' },
    { esito: 'NON_NOTO', idGiocataImp: 'R3' },
  ])
})

/*
 * Drives the saved-slip steps with game events against scripted server replies; one case calls a
 * step directly, to record a card. The cases fix the text that stands for a slip in each mode, the
 * entries of the server's list that survive reading, the members of a save request and the silence
 * after a refused deletion. The expected texts are compared as strings, so a change in the order
 * of members in `_parseModel_` fails them.
 */
import { expect, it, vi } from 'vitest'
import { ok, REFUSED, settle, word } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { enterGame } from '../testing'
import type { SavedSlip } from './remoteFavoriteCard'
import { remoteFavoriteSteps } from './remoteFavoriteSteps'

const COUNTS = { multiple: 1, abbonamenti: 2, tipoAbbonamento: 0 } as const
const COUNTS_TEXT = '"multiple":1,"abbonamenti":2'
/**
 * The numbers descend and `overtimeSelezionato` has no place in a token, so CLASSIC_TEXT matches
 * only if the play is sorted and its members are picked: [10, 9] becomes [9,10], and the missing
 * `importoOvertime` leaves no trace in the JSON.
 */
const classic = [{ importo: 100, numeri: [10, 9], combinazione: 1, overtimeSelezionato: false }]
const cinquine = [
  { importoOvertime: 0, numeri: [10, 9], posizione: 2 },
  { importoOvertime: 100, numeri: [4, 3], posizione: 1 },
]
const system = { numeroCinquine: 2, numeri: [10, 9], importo: 200, importoBase: 100, cinquine }
const SYSTEM_TEXT =
  '"tipoAbbonamento":0,"importoBase":100,"importo":200,"numeri":[9,10],"numeroCinquine":2'
const CLASSIC_TEXT =
  '"giocate":[{"combinazione":1,"numeri":[9,10],"importo":100}],"tipoAbbonamento":0'

it.each([
  ['CLASSICA', { giocate: classic }, CLASSIC_TEXT],
  ['CLASSICA', { combinazioni: classic }, CLASSIC_TEXT],
  [
    'PLURIMA',
    { importo: 200, cinquine },
    '"giocate":[{"posizione":1,"numeri":[3,4],"importoOvertime":100},{"posizione":2,"numeri":[9,10],"importoOvertime":0}],"tipoAbbonamento":0,"importo":200',
  ],
  ['SISTEMA_INTEGRALE', { importoOvertime: 0, ...system }, `${SYSTEM_TEXT},"importoOvertime":0`],
  [
    'SISTEMA_RIDOTTO',
    system,
    `${SYSTEM_TEXT},"cinquine":[{"numeri":[3,4],"posizione":1,"importoOvertime":100},{"numeri":[9,10],"posizione":2,"importoOvertime":0}]`,
  ],
])('gives a saved %s slip its token (%#)', async (tipoModalita, members, text) => {
  const schedine = [{ ...members, ...COUNTS, tipoModalita }]
  const { remoteFavorite } = await enterGame({ schedineSalvate: ok({ schedine }) })
  emitGame('viewEmit_5emarbo_loadCardfavorite')
  await settle()
  const [listed] = remoteFavorite.listFavorite
  expect(listed?.tokenGiocata).toBe(`{"tipoModalita":"${tipoModalita}",${COUNTS_TEXT},${text}}`)
  // The listed slip must be sorted as well as its token. For SISTEMA_INTEGRALE the token leaves
  // out `cinquine`, so nothing else here would notice their order.
  expect(JSON.stringify(listed)).not.toContain('[10,9]')
})

it('lists the readable slips, keeps them after a refusal, and none if the server has none', async () => {
  const slip = { ...COUNTS, tipoModalita: 'CLASSICA', giocate: classic }
  // Just the last entry can be read: null is no record, {} has no `tipoModalita`, and the third
  // holds a play that is null.
  const schedine = [null, {}, { ...slip, giocate: [null] }, slip]
  const { remoteFavorite, answers } = await enterGame()
  const sizes: number[] = []
  // The refusal never reaches the favorites, so the size stays 1; the word for no saved slips does
  // reach them and empties the list.
  for (const reply of [ok({ schedine }), REFUSED, word('WARNING_DATI_NON_TROVATI')]) {
    answers.schedineSalvate = reply
    emitGame('viewEmit_5emarbo_loadCardfavorite')
    await settle()
    sizes.push(remoteFavorite.listFavorite.length)
  }
  expect(sizes).toEqual([1, 1, 0])
})

it.each<[SavedSlip, string]>([
  [{ ...COUNTS, tipoModalita: 'CLASSICA', giocate: classic }, 'combinazioni'],
  [{ ...COUNTS, tipoModalita: 'PLURIMA', importo: 100, cinquine }, 'cinquine'],
])('saves only a recorded card, its plays under the name of its mode (%#)', async (slip, list) => {
  const { remoteFavorite, sent, told } = await enterGame({ salvaSchedinaPreferita: ok() })
  const record = remoteFavorite as Parameters<typeof remoteFavoriteSteps>[0]
  const answer = vi.fn()
  // Without a recorded card the first save event must send nothing, which is why two events lead
  // to one request and one answer.
  record.currentCard = null
  emitGame('viewEmit_5emarbo_SaveCard', undefined, answer)
  remoteFavoriteSteps(record)['REMOTE-FAVORITE-MODULE-Card'](slip, () => {})
  emitGame('viewEmit_5emarbo_SaveCard', undefined, answer)
  await settle()

  expect(sent('salvaSchedina').map(({ body }) => Object.keys(body as object).join())).toEqual([
    `tipoModalita,multiple,abbonamenti,${list},tipoAbbonamento,tipoCanale,salva,embedder`,
  ])
  expect([answer.mock.calls, told()]).toEqual([[[true]], expect.stringContaining('salvata')])
})

it('answers a deletion only when it has happened', async () => {
  await enterGame({ 'rimozioneSchedinaSalvata/1.': ok(), 'rimozioneSchedinaSalvata/2.': REFUSED })
  const answer = vi.fn()
  emitGame('viewEmit_5emarbo_DeleteSavedCard', '1', answer)
  emitGame('viewEmit_5emarbo_DeleteSavedCard', '2', answer)
  await settle()
  // The refused deletion of '2' gives its caller no call at all, not a `false`.
  expect(answer.mock.calls).toEqual([[true]])
})

/*
 * Checks how saved slips are listed, saved, deleted and played again through the game's events.
 * The listed slip and the play confirmed by the helper describe the same bet in two forms, the
 * server's and the game's, so comparing their tokens tests the conversion between them. Callbacks
 * count only the answers that let a step go on.
 */
import { expect, it, vi } from 'vitest'
import { CUT, ok, REFUSED, settle, word } from '@/testing/gameNetwork'
import { GameController } from '../GameController'
import { emitGame } from '../gameEvents'
import { confirmSlip, enterGame, fillSlip, setCount } from '../testing'

/**
 * Zero counts stand for a count of 1 that the server leaves unset; the listing has to turn them
 * into 1 before the tokens can match.
 */
const block = (selezionata: boolean, more = {}) => ({
  selezionata,
  numeroMultiple: 0,
  numeroAbbonamenti: 0,
  importoOvertime: 0,
  importoGong: 0,
  ...more,
})
/** Three subscriptions of the immediate draw, as the server has them. */
const estrazioni = {
  FREQUENTE: block(false),
  MARBO: block(false),
  IMMEDIATA: block(true, { numeroMultiple: 3 }),
}
/**
 * The numbers are unsorted and both extra amounts are set, so the token matches only if the
 * numbers are sorted and both amounts become true flags.
 */
const LISTED = {
  numeri: [12, 3, 7],
  importoDieciEMarbo: 200,
  estrazioni,
  importoNS: 200,
  importoDO: 200,
  numeroGong: null,
}

/**
 * This has to stay the same bet as `LISTED`: a stake of 200, three immediate subscriptions and the
 * second special number. A change to one of the two breaks the comparison of tokens.
 */
async function confirmListedPlay() {
  fillSlip(200, 'IMMEDIATA')
  setCount('IMMEDIATA', 'Subscriptions', 3)
  emitGame('viewEmit_10emarbo_ChangeSecondSpecialNumber')
  await confirmSlip({ propostaGiocata: 'Y' })
}

it('lists the saved slips so that the current play finds itself among them', async () => {
  // EXTRA of 100 on this draw, while the selected IMMEDIATA has 0, makes the second entry
  // deprecated.
  const FREQUENTE = block(true, { importoOvertime: 100 })
  const schedina = [LISTED, { ...LISTED, estrazioni: { ...estrazioni, FREQUENTE } }]
  const { remoteFavorite, answers, told } = await enterGame()
  const done = vi.fn()
  async function listAfter(answer: unknown) {
    answers.schedineSalvate = answer
    emitGame('viewEmit_10emarbo_loadCardfavorite', undefined, done)
    await settle()
    return remoteFavorite.listFavorite
  }
  await confirmListedPlay()

  expect(await listAfter(ok({ schedina }))).toMatchObject([
    { numeri: [3, 7, 12], tokenGiocata: remoteFavorite.currentCard, deprecata: false },
    { deprecata: true },
  ])
  // A failed request leaves the two entries in place, whereas the answer that there are no saved
  // slips empties the list. The callback runs for the first and third answers, hence two calls.
  expect(await listAfter(CUT)).toHaveLength(2)
  expect(await listAfter({ esito: 'KO', messaggio: 'WARNING_DATI_NON_TROVATI' })).toEqual([])
  expect([done.mock.calls, told()]).toEqual([[[], []], undefined])
})

it.each(['viewEmit_10emarbo_SaveCard', 'viewEmit_10emarbo_SaveRemoteCard'] as const)(
  '%s answers only when the server has saved the play',
  async (event) => {
    const game = await enterGame()
    await confirmListedPlay()
    const saved = vi.fn()
    // One success and two failures run through the same callback, which must be called once, with
    // true.
    for (const answer of [ok(), word('ALTRO'), REFUSED]) {
      game.answers.salvaSchedinaPreferita = answer
      emitGame(event, undefined, saved)
      await settle()
    }
    expect(saved.mock.calls).toEqual([[true]])
    expect(game.told()).toContain('non è stato possibile Salvare')

    // The three subscriptions travel as `numeroMultiple`, the other way round from the game's own
    // counts.
    const IMMEDIATA = { numeroMultiple: 3, numeroAbbonamenti: 1 }
    const giocata = {
      salva: true,
      numeroSpeciale: false,
      doppioOro: true,
      estrazioni: { IMMEDIATA },
    }
    expect(game.sent('salvaSchedina')).toMatchObject(Array(3).fill({ body: { giocata } }))
  },
)

it('deletes a slip by its id, and tells when it could not', async () => {
  // The slash in "a/b" has to be encoded to reach this answer. The id "other" has no answer
  // prepared, so its deletion fails and gives the message.
  const game = await enterGame({ 'rimozioneSchedinaSalvata/a%2Fb.json': ok() })
  const deleted = vi.fn()
  emitGame('viewEmit_10emarbo_DeleteSavedCard', 'a/b', deleted)
  emitGame('viewEmit_10emarbo_DeleteSavedCard', 'other', deleted)
  await settle()
  expect([deleted.mock.calls, game.told()]).toEqual([[[true]], 'Servizio non disponibile.'])
})

it("loads the slip that session storage names, and leaves another game's", async () => {
  // Stake and special number cost 150 + 150 = 300, and three immediate subscriptions with one
  // multiple make the expected total of 900.
  const slip = { numeri: [12, 3], importoBase: 150, importoNumeroSpeciale: 150, estrazioni }
  const game = await enterGame({ 'rigiocaSchedinaSalvata/7.json': ok(slip) })
  async function check(type: string) {
    sessionStorage.setItem('ZEVOPlayAgainFavoritesStore', JSON.stringify({ type, idCard: 7 }))
    new GameController(game.state)._checkFavorites_()
    await settle()
    return [sessionStorage.length, game.confirm.visible]
  }
  fillSlip()
  await confirmSlip()

  // Another game's entry stays in storage and the open confirmation is untouched. Our own entry is
  // removed and the confirmation closes.
  expect(await check('marbo')).toEqual([1, true])
  expect(await check('dieciEmarbo')).toEqual([0, false])
  expect(game.numbers.selectedNumbers).toEqual([3, 12])
  expect(game.options).toMatchObject({
    frequent: false,
    immediateSubscriptionSelected: 3,
    immediateMultipleSelected: 1,
    totalAmount: 900,
    allDataConfirmed: true,
  })
})

/*
 * Follows a slip from pre-validation through purchase and status to its detail, with the server's
 * answers replaced case by case. The tests look at the message told, the error word that is kept
 * and the number of purchase requests. Two rules run through them: one confirmation leads to one
 * purchase, and a play that has been paid isn't reported as failed. An answer is replaced before
 * the step that asks for it.
 */
import { describe, expect, it } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT, type PlatformSession } from '@/core/store'
import { isWaiting } from '@/core/waiting'
import type { PurchaseRequest } from '@/services/games/dieciEmarbo/giocata'
import { CUT, ok, REFUSED, settle, word } from '@/testing/gameNetwork'
import { emitGame, GAME_EVENTS } from '../gameEvents'
import { buySlip, confirmSlip, enterGame, fillSlip, setCount } from '../testing'

const CAPPED = 'ERRORE_DGK_SUPERATA_SOGLIA'

/**
 * Emits the purchase alone, without a new pre-validation, and so tests whether the lock on the
 * confirmed slip holds.
 */
async function buyAgain() {
  emitGame('viewEmit_10emarbo_buyCard')
  await settle()
}

describe('a pre-validation that fails', () => {
  // Unknown words keep their own name as the error, while a cut connection and an accepted answer
  // without usable draws both end as ERRORE_GENERICO. The capped numbers are told as 7, 3, 12,
  // since they are sorted only once a pre-validation succeeds.
  it.each([
    [word('CONCORSO_CHIUSO'), ZEVO_MESSAGES.DIECIEMARBO.CONCORSO_CHIUSO.desc, 'CONCORSO_CHIUSO'],
    [word(CAPPED), 'La combinazione di numeri 7, 3, 12 ha', CAPPED],
    [word('IGNOTA'), 'il Servizio non è disponibile.', 'IGNOTA'],
    [word('ELABORAZIONE'), 'il Servizio non è disponibile.', 'ELABORAZIONE'],
    [REFUSED, 'Servizio non disponibile.', 'RIFIUTATA'],
    [CUT, 'Servizio non disponibile.', 'ERRORE_GENERICO'],
    [ok(), 'Servizio non disponibile.', 'ERRORE_GENERICO'],
    [ok({ giocate: [{ tipoGiocata: 'FREQUENTE' }] }), 'Servizio non', 'ERRORE_GENERICO'],
  ])('tells why, and opens nothing (%#)', async (preconvalida, text, errorMsg) => {
    const game = await enterGame({ preconvalida })
    fillSlip()
    expect(await confirmSlip()).toBe(false)
    expect(game.told()).toContain(text)
    expect([game.services.errorMsg, game.confirm.visible]).toEqual([errorMsg, false])
    expect(isWaiting()).toBe(false)
  })

  it('names no price, opens nothing', async () => {
    const game = await enterGame()
    // The default answer is wrapped, so it stays valid in everything but the null price.
    const price = game.answers.preconvalida as (request: unknown) => object
    game.answers.preconvalida = (request: unknown) => ({ ...price(request), importoTotale: null })
    fillSlip()
    expect([await confirmSlip(), game.confirm.visible]).toEqual([false, false])
    expect(game.told()).toContain('Servizio non')
  })

  it('leaves the lock and the confirmed play', async () => {
    const game = await enterGame()
    fillSlip()
    await buySlip()
    const { card } = game.confirm
    game.answers.preconvalida = ok()
    expect(await confirmSlip()).toBe(false)
    // Compared by identity: the failed attempt must leave the very same card. The purchase emitted
    // afterwards must send nothing, as that card has been bought already.
    expect(game.confirm.card).toBe(card)
    await buyAgain()
    expect(game.sent('acquistoGiocata')).toHaveLength(1)
  })
})

it("buys the server's draws, speaking its way of the immediate counts", async () => {
  const game = await enterGame()
  fillSlip(200, 'IMMEDIATA')
  setCount('IMMEDIATA', 'Subscriptions', 3)
  await buySlip()

  // The draws' fields lie beside `giocata` in the body. Comparing the lists of keys also catches a
  // field that is added or moved, which `toMatchObject` would let through.
  const { giocata, ...draws } = game.sent('acquistoGiocata')[0]?.body as PurchaseRequest
  expect(Object.keys(draws)).toEqual(['codiceConcorso', 'raccoltaFrequenteCorrente'])
  expect(Object.keys(giocata).join()).toBe(
    'numeri,importo,estrazioni,salva,numeroSpeciale,doppioOro,numeroGong,tipoCanale',
  )
  expect(giocata.estrazioni).toMatchObject({
    FREQUENTE: { partecipaHH: true },
    IMMEDIATA: { numeroMultiple: 3, numeroAbbonamenti: 1 },
  })

  // The same three subscriptions, sent as multiples, must be back in the game's own form in the
  // detail, the combinations and the confirmed card.
  const ours = { IMMEDIATA: { numeroMultiple: 1, numeroAbbonamenti: 3 } }
  expect(game.detail).toMatchObject({
    visible: true,
    card: { estrazioni: ours },
    combinations: { importi: ours },
  })
  expect(game.confirm).toMatchObject({ visible: false, card: { estrazioni: ours } })
  expect([game.services.idTransaction, game.box.shown]).toEqual(['T1', undefined])
})

it('names the last account that it knew, also after a logout', async () => {
  CLIENT.stateClient = { idContoGioco: '42' } as PlatformSession
  const game = await enterGame()
  // The account is removed after entry but before the purchase, so the "CG=42" below can only come
  // from what the game remembered.
  CLIENT.stateClient = null
  fillSlip()
  await buySlip()
  expect(
    game
      .sent('')
      .slice(-5)
      .map(({ url }) => url.split('10emarbo/')[1]),
  ).toEqual([
    'preconvalida.json?CG=42&t=5',
    'acquistoGiocata.json?CG=42&t=5',
    'statoSchedina/T1.json?_5',
    'dettaglioSchedina/T1.json?_5',
    'statoSchedina/importi/T1.json?_5',
  ])
})

describe('one confirmed slip', () => {
  it('is bought once, whatever is emitted while the purchase runs or after it', async () => {
    // This status keeps the purchase unfinished, so the events that follow arrive while it runs.
    // Even `freePurchase` must not open the way to a second one.
    const game = await enterGame({ 'statoSchedina/T1': word('ELABORAZIONE') })
    fillSlip()
    await buySlip()
    emitGame('viewEmit_10emarbo_freePurchase')
    await buySlip()
    expect(game.services.idTransaction).toBe('T1')

    game.answers['statoSchedina/T1'] = word('COMPLETATA')
    // Lets the pause before the next status request pass; the new answer then completes the same
    // transaction.
    await settle(3000)
    await buyAgain()
    expect([game.detail.visible, game.sent('acquistoGiocata').length]).toEqual([true, 1])
  })

  it('can be bought again after the login that the service asked for', async () => {
    const game = await enterGame({ acquistoGiocata: word('NON_LOGGATO') })
    fillSlip()
    await buySlip()
    // Without `freePurchase` the slip is still locked, although the service never gave a
    // transaction id. The count goes from one request to two only after that event.
    await buyAgain()
    expect(game.services).toMatchObject({ errorMsg: 'NON_LOGGATO', idTransaction: null })
    expect(game.sent('acquistoGiocata')).toHaveLength(1)

    emitGame('viewEmit_10emarbo_freePurchase')
    await buyAgain()
    expect(game.sent('acquistoGiocata')).toHaveLength(2)
  })
})

// Both statuses offer the next draw through the same button. They differ in what declining does:
// the first also closes the pre-validation, the second just the alert.
it.each([
  ['RACCOLTA_FREQUENTE_TRASCORSA', 'n° 57 è', GAME_EVENTS.viewEmit_10emarbo_closePreconvalida],
  ['CONCORSO_TRASCORSO', 'Il concorso del Marbo è', 'CLOSE-ALERT'],
])('offers the next draw after %s', async (status, text, decline) => {
  const game = await enterGame({ 'statoSchedina/T1': word(status) })
  fillSlip()
  await buySlip()
  expect(game.told()).toContain(text)
  expect(game.services.errorMsg).toBe(status)
  expect(game.box.shown?.buttons).toEqual([
    { properties: 'OK', action: GAME_EVENTS.viewEmit_10emarbo_buyNextCombination },
    { properties: 'ANNULLA', action: decline },
  ])

  // A later purchase that completes must also clear the error word left by the first.
  game.answers['statoSchedina/T1'] = word('COMPLETATA')
  await buySlip()
  expect([game.detail.visible, game.services.errorMsg]).toEqual([true, null])
})

// Here the numbers are told as 3, 7, 12, because the successful pre-validation has sorted the
// slip's list in place.
it('names the numbers that have been played too often', async () => {
  const game = await enterGame({ acquistoGiocata: word(CAPPED) })
  fillSlip()
  await buySlip()
  expect(game.told()).toContain('La combinazione di numeri 3, 7, 12 ha')
})

// Two paths with three answers each make six cases. The purchase itself goes through in each; what
// fails is the reading of the detail or of the amounts.
it.each(
  ['dettaglioSchedina/T1', 'importi/T1'].flatMap((path) =>
    [CUT, REFUSED, ok()].map((answer) => [path, answer] as const),
  ),
)('never tells a paid play as failed: %s (%#)', async (path, answer) => {
  const game = await enterGame({ [path]: answer })
  fillSlip()
  await buySlip()
  expect(game.told()).toContain('(ID T1) risulta in elaborazione')
  expect(game.box.shown?.buttons).toMatchObject([
    { action: GAME_EVENTS.viewEmit_10emarbo_ErroreGiocata },
  ])
  // The error word stays null, since the play is told as still in progress and not as refused.
  expect([game.services.errorMsg, game.detail.visible, isWaiting()]).toEqual([null, false, false])

  // The lock must hold here too, or the player could pay twice for one confirmed slip.
  await buyAgain()
  expect(game.sent('acquistoGiocata')).toHaveLength(1)
})

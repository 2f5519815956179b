/*
 * Plays whole pre-validations and purchases through game events, with single server replies
 * replaced to make one stage fail. Each table row checks what the player is told and which word
 * stays in `errorMsg`; the purchase rows also check the buttons and that a second buy event sends
 * nothing. The last cases cover the lock that prevents a double purchase: it holds while a
 * purchase runs and opens on a release after a refusal for a missing login.
 */
import { describe, expect, it, onTestFinished } from 'vitest'
import { CLIENT, type PlatformSession } from '@/core/store'
import { isWaiting } from '@/core/waiting'
import { CUT, ok, REFUSED, settle, word, type Answers } from '@/testing/gameNetwork'
import { emitGame, GAME_EVENTS } from '../gameEvents'
import {
  buySlip,
  COMBINATIONS,
  confirmSlip,
  enterGame,
  fillSlip,
  preValidation,
  SLIP,
} from '../testing'

const CAPPED = 'ERRORE_DGK_SUPERATA_SOGLIA'
const NO_FIRST_DRAW = 'RIVENDITORE_NON_INTEGRATO_2ND_DR'
const UNAVAILABLE = 'Servizio non disponibile.'
const UNCERTAIN = 'transazione (ID T1) risulta'
const CLOSES = [{ properties: 'OK', action: 'CLOSE-ALERT' }]
const LEAVES = [{ properties: 'OK', action: GAME_EVENTS.viewEmit_5emarbo_ErroreGiocata }]

const closed = word('CONCORSO_CHIUSO')
const buying = (acquistoGiocata: unknown) => ({ acquistoGiocata })
/**
 * Starts from a sound answer to the card that was sent and overrides the named members, so a row
 * fails because of those alone.
 */
const validating = (changes: object) => ({
  preconvalida: (card: never) => ({ ...preValidation(card), ...changes }),
})
const polling = (status: unknown) => ({ 'statoSchedina/T1': status })

/**
 * Repeats the buy event without confirming again, so no new pre-validation can open the lock in
 * between.
 */
async function buyAgain() {
  emitGame('viewEmit_5emarbo_buyCard')
  await settle()
}

describe('a pre-validation', () => {
  // A row holds the replies, a part of the message and the word left in `errorMsg`. A closed draw
  // keeps its own word even when the question for the next draw fails, because the word is noted
  // before that question is sent. An OK answer whose content cannot be read ends like a lost
  // connection, as ERRORE_GENERICO.
  it.each<[Answers, string, string | null]>([
    [{ preconvalida: closed }, 'giocarla dopo le 21:00!', 'CONCORSO_CHIUSO'],
    [{ preconvalida: closed, prossimaEstrazione: CUT }, UNAVAILABLE, 'CONCORSO_CHIUSO'],
    [{ preconvalida: closed, prossimaEstrazione: ok() }, UNAVAILABLE, 'CONCORSO_CHIUSO'],
    [{ preconvalida: word('ERRORE_SISTEMI_RIDOTTI') }, 'idott', 'ERRORE_SISTEMI_RIDOTTI'],
    [{ preconvalida: word(CAPPED, { cinquinaCAP: [3, 17] }) }, 'numeri 3, 17 ha', CAPPED],
    [{ preconvalida: word(NO_FIRST_DRAW) }, 'delle 20:30 per', NO_FIRST_DRAW],
    [{ preconvalida: word('IGNOTA') }, 'il Servizio non è disponibile.', 'IGNOTA'],
    [{ preconvalida: ok() }, UNAVAILABLE, 'ERRORE_GENERICO'],
    [{ preconvalida: REFUSED }, UNAVAILABLE, 'RIFIUTATA'],
    [{ preconvalida: CUT }, UNAVAILABLE, 'ERRORE_GENERICO'],
    [validating({ giocate: [null] }), UNAVAILABLE, 'ERRORE_GENERICO'],
    [validating({ giocate: null, giocatePlurima: {} }), UNAVAILABLE, 'ERRORE_GENERICO'],
    [validating({ importoTotale: null }), UNAVAILABLE, 'ERRORE_GENERICO'],
    [validating({ concorsoIniziale: null }), UNAVAILABLE, 'ERRORE_GENERICO'],
  ])('that fails tells why, and opens nothing (%#)', async (answers, text, errorMsg) => {
    const game = await enterGame(answers)
    fillSlip()
    expect(await confirmSlip()).toBe(false)
    expect(game.told()).toContain(text)
    expect([game.services.errorMsg, game.confirm.visible]).toEqual([errorMsg, false])
    expect(isWaiting()).toBe(false)
  })

  it('opens nothing for a player who has left', async () => {
    const game = await enterGame()
    fillSlip()
    emitGame('viewEmit_5emarbo_ConfirmCard')
    // The player leaves before the reply has been handled, so a good answer meets a game that is
    // no longer open.
    emitGame('viewEmit_5emarbo_Exit')
    await settle()
    expect(game.confirm.visible).toBe(false)
  })

  it('names the account only while there is a session', async () => {
    const game = await enterGame()
    fillSlip()
    CLIENT.stateClient = { idContoGioco: 'C1' } as PlatformSession
    onTestFinished(() => void (CLIENT.stateClient = null))
    await confirmSlip()
    CLIENT.stateClient = null
    await confirmSlip()
    const queries = game.sent('preconvalida').map(({ url }) => url.split('?')[1])
    // The account is looked up for each request: the first query carries C1, and the second, sent
    // after the session was cleared, has just the time parameter.
    expect(queries).toEqual(['CG=C1&t=5', 't=5'])
  })
})

describe('a purchase', () => {
  // A row holds the replies, a part of the message, the buttons and the word left in `errorMsg`.
  // The last four fail after the status was accepted, so `errorMsg` stays null while the player
  // still hears that the outcome is uncertain. A capped play whose answer lists no numbers gives
  // an empty gap, hence the two spaces in 'numeri  ha'.
  it.each<[Answers, string, unknown, string | null]>([
    [buying(word('RIVENDITORE_BLOCCATO')), 'al DoraBELLA', CLOSES, 'RIVENDITORE_BLOCCATO'],
    [buying(word(CAPPED, { cinquinaCAP: [3, 17, 22] })), 'numeri 3, 17, 22 ha', CLOSES, CAPPED],
    [polling(word(CAPPED)), 'numeri  ha', CLOSES, CAPPED],
    [buying(word(NO_FIRST_DRAW)), 'delle 20:30 per', CLOSES, NO_FIRST_DRAW],
    [buying(word('IGNOTA')), 'transazione risulta', LEAVES, 'IGNOTA'],
    [buying(REFUSED), 'transazione risulta', LEAVES, 'ERRORE_ACQUISTO_GIOCATA'],
    [polling(closed), 'giocarla dopo le 21:00!', CLOSES, 'CONCORSO_CHIUSO'],
    [
      { ...polling(closed), prossimaEstrazione: ok({ orarioApertura: 0 }) },
      'Apri di nuovo il riepilogo',
      CLOSES,
      'CONCORSO_CHIUSO',
    ],
    [{ ...polling(closed), prossimaEstrazione: REFUSED }, UNAVAILABLE, LEAVES, 'CONCORSO_CHIUSO'],
    [{ ...polling(closed), prossimaEstrazione: CUT }, UNCERTAIN, LEAVES, 'CONCORSO_CHIUSO'],
    [{ 'dettaglioSchedina/T1': REFUSED }, UNCERTAIN, LEAVES, null],
    [{ 'dettaglioSchedina/T1': { ...SLIP, importoAddebito: null } }, UNCERTAIN, LEAVES, null],
    [{ dettaglioGiocata: word('IGNOTA') }, UNCERTAIN, LEAVES, null],
    [{ dettaglioGiocata: { ...COMBINATIONS, combinazioni: [null] } }, UNCERTAIN, LEAVES, null],
  ])(
    'that fails tells why, and is not sent again (%#)',
    async (answers, text, buttons, errorMsg) => {
      const game = await enterGame(answers)
      fillSlip()
      await buySlip()
      // The failed purchase still holds its lock, so this event must not reach the server; the
      // count of 1 below checks it.
      await buyAgain()
      expect(game.told()).toContain(text)
      expect(game.box.shown?.buttons).toEqual(buttons)
      expect([game.services.errorMsg, game.detail.visible]).toEqual([errorMsg, false])
      expect([game.sent('acquistoGiocata').length, isWaiting()]).toEqual([1, false])
    },
  )

  it('keeps its lock while it runs, and takes the seventh status by its word', async () => {
    const game = await enterGame(polling(word('ELABORAZIONE')))
    fillSlip()
    await buySlip()
    // A release asked for while the status is still ELABORAZIONE must not open the lock, or the
    // next `buySlip` would pay for the slip twice.
    emitGame('viewEmit_5emarbo_freePurchase')
    await buySlip()
    expect([game.sent('acquistoGiocata').length, game.services.idTransaction]).toEqual([1, 'T1'])

    // The word changes after fifteen seconds, so of the seven status requests just the last one
    // sees ANNULLATA. That word lands in `errorMsg`, where a plain time-out would have lost it.
    await settle(15_000)
    game.answers['statoSchedina/T1'] = word('ANNULLATA')
    await settle(3000)
    expect([game.sent('statoSchedina').length, game.services.errorMsg]).toEqual([7, 'ANNULLATA'])
  })

  it('may be sent again after the release for a login', async () => {
    const game = await enterGame(buying(word('NON_LOGGATO')))
    fillSlip()
    await buySlip()
    emitGame('viewEmit_5emarbo_freePurchase')
    await buyAgain()
    const [first, second] = game.sent('acquistoGiocata')
    // The slip goes out unchanged after the login, without being filled in or confirmed anew.
    expect(second?.body).toEqual(first!.body)
  })
})

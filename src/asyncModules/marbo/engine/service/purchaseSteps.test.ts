/*
 * Drives the whole engine over a replaced network and checks what the player ends up with when the
 * server refuses, is cut off, says an unknown word or sends damaged data. The groups follow the
 * slip from the pre-validation to the purchase and then to answers with broken fields. Each test
 * enters its own game and fills the usual slip. Answers given to enterGame replace the usual ones
 * by address, and some tests change them while the game runs.
 */
import { describe, expect, it } from 'vitest'
import type { PreValidationRequest } from '@/services/games/marbo/giocata'
import { CUT, ok, REFUSED, settle, word } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import {
  buySlip,
  COMBINATION,
  confirmSlip,
  enterGame,
  fillSlip,
  preValidation,
  SLIP,
} from '../testing'

/**
 * Keeps the plays of a sound answer and changes only the word, since a closed game opens a summary
 * only when its answer holds plays.
 */
const whileClosed = (request: PreValidationRequest) => ({
  ...preValidation(request),
  messaggio: 'WARNING_GIOCO_CHIUSO',
})

/**
 * Taps buy without confirming again, unlike buySlip, which would open a new summary and so free
 * the purchase.
 */
async function buyAgain(): Promise<void> {
  emitGame('viewEmit_marbo_buyCard')
  await settle()
}

describe('the pre-validation', () => {
  // Each row gives the answer, the word left in errorMsg and what the message must match. The last
  // row is a success without the fields that a summary needs, and it ends as a generic error.
  it.each([
    [REFUSED, 'RIFIUTATA', /^Servizio non disponibile/],
    [CUT, 'ERRORE_GENERICO', /^Servizio non disponibile/],
    [word('MAI_VISTA'), 'MAI_VISTA', /^il Servizio non è disponibile/],
    [word('CONCORSO_CHIUSO', { giocate: [] }), 'CONCORSO_CHIUSO', /il gioco è chiuso pertanto/],
    [word('ERRORE_DGK_SUPERATA_SOGLIA'), 'ERRORE_DGK_SUPERATA_SOGLIA', /42, 5, 17/],
    [ok(), 'ERRORE_GENERICO', /^Servizio non disponibile/],
  ])('ends without an answer or a summary at %o', async (preconvalida, errorMsg, message) => {
    const { confirm, services, told } = await enterGame({ preconvalida })
    fillSlip()
    expect(await confirmSlip()).toBeUndefined()
    expect([confirm.visible, services.errorMsg]).toEqual([false, errorMsg])
    expect(told() ?? '').toMatch(message)
  })

  it('names the draw for which a closed game sells, also after an earlier purchase', async () => {
    const { confirm, services, answers, sent, told } = await enterGame()
    fillSlip()
    await buySlip()
    // Answers are looked up at each request, so this reaches the second confirmation only.
    answers.preconvalida = whileClosed
    expect(await confirmSlip()).toBeDefined()
    expect([confirm.visible, services.errorMsg]).toEqual([true, 'WARNING_GIOCO_CHIUSO'])
    expect(told()).toMatch(/la tua giocata vale da Martedì 5 Marzo 2024/)
    // Two taps must send one purchase, which with the one from buySlip makes two. The new summary
    // has freed the purchase, and the first tap locks it again.
    await buyAgain()
    await buyAgain()
    expect(sent('acquistoGiocata')).toHaveLength(2)
  })

  it('opens nothing for a player who has left meanwhile', async () => {
    const { confirm } = await enterGame()
    fillSlip()
    emitGame('viewEmit_marbo_ConfirmCard')
    // Sent before the pre-validation has been answered, so the answer finds the game closed.
    emitGame('viewEmit_marbo_Exit')
    await settle()
    expect(confirm.visible).toBe(false)
  })
})

describe('the purchase', () => {
  it('is sent once, also when it is freed while it runs', async () => {
    // This word keeps the status pending, so the purchase is still running when it is freed.
    const { detail, confirm, answers, sent } = await enterGame({
      'statoSchedina/T1': word('ELABORAZIONE'),
    })
    fillSlip()
    await buySlip()
    emitGame('viewEmit_marbo_freePurchase')
    await buyAgain()
    answers['statoSchedina/T1'] = word('COMPLETATA')
    // The status is asked again after a pause, and this lets enough time pass for the new word to
    // be seen.
    await settle(3000)
    await buyAgain()

    expect(sent('acquistoGiocata')).toHaveLength(1)
    expect([detail.visible, confirm.visible]).toEqual([true, false])
    expect(sent('dettaglioSchedina')[0]?.url).toMatch(/marbo\/dettaglioSchedina\/T1\.json$/)
    expect(sent('dettaglioGiocata')[0]?.body).toEqual({
      idTransazione: 'T1',
      paginazione: { index: 0, group: 3, records: 0 },
    })
  })

  // Each row breaks one request after the purchase was sent. Only a word from the status request
  // stays in errorMsg; a fault in the detail requests leaves it null.
  it.each([
    [
      'statoSchedina/T1',
      word('CONCORSO_TRASCORSO'),
      /la tua giocata non è stata acquistata/,
      'CONCORSO_TRASCORSO',
    ],
    ['statoSchedina/T1', word('MAI_VISTA'), /transazione risulta in elaborazione/, 'MAI_VISTA'],
    ['dettaglioSchedina/T1', REFUSED, /\(ID T1\) risulta in elaborazione/, null],
    ['dettaglioSchedina/T1', ok({ numeri: [7] }), /\(ID T1\) risulta in elaborazione/, null],
    ['dettaglioSchedina/T1', ok({ importoAddebito: 200 }), /\(ID T1\) risulta/, null],
    ['dettaglioGiocata', CUT, /\(ID T1\) risulta in elaborazione/, null],
  ])(
    'stays on the summary, locked, when %s answers %o',
    async (address, answer, message, errorMsg) => {
      const { confirm, detail, services, sent, box, told } = await enterGame({ [address]: answer })
      fillSlip()
      await buySlip()
      // The slip may already be paid for by now, so another tap must not send a second purchase.
      await buyAgain()
      expect(told()).toMatch(message)
      expect(box.shown?.buttons).toHaveLength(1)
      expect([confirm.visible, detail.visible, services.errorMsg]).toEqual([true, false, errorMsg])
      expect(sent('acquistoGiocata')).toHaveLength(1)
    },
  )
})

describe('a damaged answer', () => {
  // The left object damages the answer itself, the right one its first combination, each in a
  // field that the summary cannot do without.
  it.each([
    [{ importoTotale: undefined }, {}],
    [{ numeroAbbonamenti: null }, {}],
    [{}, { numeri: undefined }],
    [{}, { sorti: [null] }],
    [{}, { concorsoIniziale: undefined }],
  ])('opens no summary with %o %o', async (inAnswer, inCombination) => {
    function preconvalida(request: PreValidationRequest) {
      const answer = preValidation(request)
      // The damage is spread last so that it wins over the sound fields; a key set to undefined
      // overrides as well.
      return { ...answer, giocate: [{ ...answer.giocate[0], ...inCombination }], ...inAnswer }
    }
    const { confirm, told } = await enterGame({ preconvalida })
    fillSlip()
    await confirmSlip()
    expect([confirm.visible, told()]).toEqual([false, 'Servizio non disponibile.'])
  })

  it('does not hide a paid slip for what the result can do without', async () => {
    // A null date becomes an empty text, wheels that are no list become an empty list, and a null
    // multiple counts as 1.
    const { detail, told } = await enterGame({
      'dettaglioSchedina/T1': { ...SLIP, data: null, ruote: {}, poste: [null], multiple: null },
      dettaglioGiocata: ok({ giocate: [{ sorti: {} }, { ...COMBINATION, sorti: [null] }] }),
    })
    fillSlip()
    await buySlip()
    expect([detail.visible, told()]).toEqual([true, undefined])
    expect(detail.card).toMatchObject({
      dataImp: '',
      ruote: [],
      multiple: 1,
      dateStartConcorsoImp: 'Martedì 5 Marzo 2024',
    })
  })

  it('gives the receipts and symbols that can be read', async () => {
    const draw = { codiceConcorso: 20240305 }
    // The null entry is dropped and the receipt number 7 becomes the text "7". The draw without
    // wheels stays, with an empty list.
    const ruote = [{ nomeRuota: 'BARI', scontrini: [null, { scontrino: 7 }] }]
    const { detail } = await enterGame({
      dettaglioScontrini: ok({ concorsi: [draw, { ...draw, ruote }] }),
      simbomarbiGiocati: ok({ simbomarbiGiocati: [null, { ...draw, ruota: 'BARI' }] }),
    })
    fillSlip()
    await buySlip()
    emitGame('viewEmit_marbo_getIds')
    emitGame('viewEmit_marbo_simbomarbiPlayed')
    await settle()
    expect(detail.ids?.concorsi.map((one) => one.ruote)).toEqual([
      [],
      [{ nomeRuota: 'BARI', scontrini: [{ scontrino: '7' }] }],
    ])
    expect(detail.simbomarbiPlayed).toEqual([{ ...draw, ruota: 'BARI', simbomarbi: [] }])
  })
})

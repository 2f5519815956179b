/*
 * Buys slips through game events against chosen server answers, then checks the detail record, the
 * messages told to the player and the requests sent. It covers the wording of bought draws, a
 * reset in the middle of a purchase, the receipts, and the conversion of a bought slip into an
 * immediate draw.
 */
import { expect, it, vi } from 'vitest'
import { CUT, ok, settle } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { buySlip, enterGame, fillSlip, MAY_3, postLogOn, setCount } from '../testing'

/**
 * One block serves all three draw types, since each type's wording reads just the fields it needs.
 */
const draws = (numeroAbbonamenti: number, codiceConcorsoFinale: number, selezionata = true) => ({
  selezionata,
  numeroAbbonamenti,
  progressivoGiornalieroInizio: 57,
  codiceConcorsoIniziale: 20240503,
  codiceConcorsoFinale,
  concorso: MAY_3,
})

it.each([
  [draws(1, 20240503), ['n.57 del 03/05/2024', '03/05/2024', '03/05/2024']],
  [draws(4, 20240503), ['Dalla n.57 del 03/05/2024', 'Dal 03/05/2024', '03/05/2024']],
  [draws(4, 20240504), ['n.57 del 03/05/2024', 'Dal 03/05/2024', '03/05/2024']],
  [draws(1, 20240503, false), ['', undefined, undefined]],
])('words the bought draws, in our order (%#)', async (block, texts) => {
  // The keys stand in reverse on purpose: the expected texts start with FREQUENTE, so the order
  // cannot come from the answer.
  const importi = { IMMEDIATA: block, MARBO: block, FREQUENTE: block }
  const { detail } = await enterGame({ 'importi/T1': ok({ importi }) })
  fillSlip()
  await buySlip()
  expect(detail.combinations?.giocate.map(({ dataImp }) => dataImp)).toEqual(texts)
  expect(detail.card?.dataImp).toBe('03/05/2024 ore 01:00')
})

it('opens a whole result although the game was left between its two answers', async () => {
  // The exit is emitted while the second request is being answered, after the slip was kept and
  // before the result opens. The card must survive that reset.
  const leaveAndAnswer = () => {
    emitGame('viewEmit_10emarbo_Exit')
    return ok({ importi: {} })
  }
  const { detail } = await enterGame({ 'importi/T1': leaveAndAnswer })
  fillSlip()
  await buySlip()
  expect(detail).toMatchObject({ visible: true, card: { idSchedina: '10E-1' } })
})

it('groups the receipts by draw type and day, and forgets them with the result', async () => {
  const ids = (scontrino: string) => [{ scontrino, stato: 'EMESSA' }]
  // IMMEDIATA comes first here and in the expected groups, because receipts follow the server's
  // order, unlike the bought plays.
  const scontrini = {
    IMMEDIATA: { scontrini: ids('I') },
    FREQUENTE: { dataRaccoltaFrequenteInizio: MAY_3, scontrini: ids('F') },
    MARBO: [20240504, 20240507].map((concorso) => ({ concorso, scontrini: ids('M') })),
  }
  const game = await enterGame({ dettaglioScontrini: ok({ idTransazione: 'T1', scontrini }) })
  fillSlip()
  await buySlip()
  emitGame('viewEmit_10emarbo_getIds')
  await settle()

  // The transaction is the one just bought, and the receipts are asked for from page 0 in a group
  // of 250.
  expect(game.sent('dettaglioScontrini')[0]?.body).toEqual({
    idTransazione: 'T1',
    paginazione: { index: 0, group: 250, records: 0 },
  })
  expect(game.detail.ids?.ids).toEqual([
    { type: 'Immediata', items: [{ date: null, ids: ids('I') }] },
    { type: '5 minuti', items: [{ date: '03/05/2024', ids: ids('F') }] },
    {
      type: 'Legata al Marbo',
      items: ['04/05/2024', '07/05/2024'].map((date) => ({ date, ids: ids('M') })),
    },
  ])

  // Closing must drop the receipts as well, or the next result could show those of this slip.
  emitGame('viewEmit_10emarbo_closeDetail')
  expect(game.detail).toMatchObject({ visible: false, card: null, combinations: null, ids: null })
})

it.each([
  [CUT, 'Servizio non disponibile.'],
  [ok(), 'Servizio non disponibile.'],
  [{ esito: 'KO', messaggio: 'LOADING' }, 'il Servizio non è disponibile.'],
])('tells when the receipts do not come (%#)', async (dettaglioScontrini, text) => {
  const game = await enterGame({ dettaglioScontrini })
  // No slip is bought first: `ids` starts as null and must still be null after each failure.
  emitGame('viewEmit_10emarbo_getIds')
  await settle()
  expect([game.told(), game.detail.ids]).toEqual([text, null])
})

it('offers the bought slip again for one immediate draw, which can be bought', async () => {
  const game = await enterGame()
  fillSlip(200, 'FREQUENTE', 'MARBO')
  // The count of 4 is set on a type that the slip does not play. The total of 200 after the
  // conversion shows that it went back to 1, as four draws at 200 would cost 800.
  setCount('IMMEDIATA', 'Subscriptions', 4)
  await buySlip()
  emitGame('viewEmit_10emarbo_converTo', 'IMMEDIATA')
  await settle()
  expect([game.detail.visible, game.options.totalAmount]).toEqual([false, 200])
  expect(game.confirm.card?.giocate).toMatchObject([{ tipoGiocata: 'IMMEDIATA' }])

  emitGame('viewEmit_10emarbo_buyCard')
  await settle()
  // One request is for the original slip and one for the converted slip.
  expect(game.sent('acquistoGiocata')).toHaveLength(2)
})

it('asks for no price while the bought slip breaks a limit of the immediate draw', async () => {
  // GONG is switched off for IMMEDIATA alone, so the FREQUENTE slip with number 40 can be bought
  // and only its conversion fails.
  const game = await enterGame({ postLogon: postLogOn({ IMMEDIATA: { gongAbilitato: false } }) })
  fillSlip(200, 'FREQUENTE')
  emitGame('viewEmit_10emarbo_setNumberGong', 40)
  await buySlip()
  const answer = vi.fn()
  emitGame('viewEmit_10emarbo_converTo', 'IMMEDIATA', answer)
  await settle()
  expect(game.told()).toBe("L'opzione Vure non è disponibile.")
  // The caller is answered false once, and the single pre-validation is that of the first
  // purchase.
  expect([answer.mock.calls, game.sent('preconvalida').length]).toEqual([[[false]], 1])
})

/*
 * Checks how requests for a system's plays end when they go wrong: which message appears, whether
 * the caller gets an answer, and whether `onFailure` is called. The last case covers a reply that
 * arrives after the player has entered the game anew.
 */
import { expect, it, vi } from 'vitest'
import { isWaiting } from '@/core/waiting'
import { CUT, ok, settle, word } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { enterGame, SEVEN } from '../testing'

const SYSTEM = { numeri: SEVEN, cinquine: 3, importoOvertime: 100, overtimeSelezionato: true }
const RECEIPT = {
  idTransazione: 'S',
  scontrino: 'R',
  paginazione: { index: 0, group: 3, records: 0 },
}

// The third row fails just like the second, but `noPopUpError` keeps the message back; the answer
// is missing in all three.
it.each([
  [word('IGNOTA'), {}, 'il Servizio non è disponibile.'],
  [CUT, {}, 'Servizio non disponibile.'],
  [CUT, { noPopUpError: true }, undefined],
])('gives no plays after a failure, and tells it if asked to (%#)', async (reply, flag, text) => {
  const { told } = await enterGame({ getSviluppoSistema: reply })
  const answer = vi.fn()
  emitGame('viewEmit_5emarbo_Get_Sviluppo_ridotto', { ...SYSTEM, ...flag }, answer)
  await settle()
  expect([told(), isWaiting()]).toEqual([text, false])
  expect(answer).not.toHaveBeenCalled()
})

// In the last row the request succeeds but holds a null play, so the failure arises in reading the
// answer and not in the network.
it.each([
  [word('IGNOTA'), 'il Servizio non è disponibile.'],
  [CUT, 'Servizio non disponibile.'],
  [ok({ cinquine: [null] }), 'Servizio non disponibile.'],
])("tells why a receipt's plays did not come (%#)", async (esitiSviluppo, text) => {
  const { told } = await enterGame({ esitiSviluppo })
  const answer = vi.fn()
  emitGame('viewEmit_5emarbo_Get_Esiti_Sviluppo_ridotto_fromDetail', RECEIPT, answer)
  await settle()
  expect([told(), answer.mock.calls]).toEqual([text, []])
})

// An empty list comes with an OK, yet it must not be stored as a developed system; the caller is
// told through `onFailure`.
it('takes a development without plays for a failure', async () => {
  const { told, confirm } = await enterGame({ getSviluppoSistema: ok({ cinquine: [] }) })
  const onFailure = vi.fn()
  emitGame('viewEmit_5emarbo_Get_Sviluppo_Integrale', { ...SYSTEM, onFailure })
  await settle()
  expect([told(), confirm.developedSystem]).toEqual(['Servizio non disponibile.', null])
  expect(onFailure).toHaveBeenCalledOnce()
})

it.each([
  ['plays', {}],
  ['failure', { getSviluppoSistema: CUT }],
])('keeps the %s of an earlier visit from a new one, and frees its caller', async (_, answers) => {
  const { told, confirm } = await enterGame(answers)
  const [answer, onFailure] = [vi.fn(), vi.fn()]
  emitGame('viewEmit_5emarbo_Get_Sviluppo_Integrale', { ...SYSTEM, onFailure }, answer)
  // Entering again before the reply arrives starts a new visit, so the reply belongs to the old
  // one.
  emitGame('viewEmit_5emarbo_Enter', 'PLURIMA')
  await settle()
  // Neither the plays nor the message may show up in the new visit, yet `onFailure` must run once
  // in both rows, or the caller would wait forever.
  expect([told(), confirm.developedSystem, answer.mock.calls]).toEqual([undefined, null, []])
  expect(onFailure).toHaveBeenCalledOnce()
})

/*
 * Follows a purchase into the detail record: opening the result, clearing it, paging through
 * combinations and attaching a system's plays to its receipts. The service answers are replaced
 * per test, some by functions that look at the request or emit an event midway. Assertions read
 * the record and the requests rather than any screen.
 */
import { expect, it, vi } from 'vitest'
import { isWaiting } from '@/core/waiting'
import { ok, settle } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { buySlip, COMBINATIONS, enterGame, fillSlip, FIVE, RECEIPT } from '../testing'

/**
 * The first page as the service is asked for it; the 50 matches the size set in the first test.
 */
const PAGE = { index: 0, group: 50, records: 0 }

it('opens the result of a purchase in place of the summary, until the next entry', async () => {
  const { detail, confirm, sent } = await enterGame()
  // The size must be set before the purchase, because the page request is made as soon as the slip
  // arrives.
  emitGame('viewEmit_5emarbo_changeNumberItemsResponseDetails', 50)
  fillSlip()
  await buySlip()
  expect(sent('dettaglioGiocata')[0]?.body).toEqual({ idTransazione: 'T1', paginazione: PAGE })
  expect([detail.visible, confirm.visible, isWaiting()]).toEqual([true, false, false])
  expect(detail.card).toMatchObject({
    dataImp: expect.stringMatching(/^03\/05\/2024 ore \d\d:30$/) as string,
    concorsoInizialeImp: '03/05/2024',
  })

  emitGame('viewEmit_5emarbo_Enter', 'PLURIMA')
  await settle()
  expect(detail).toMatchObject({ visible: false, card: null, combinations: null })
})

it('still has the slip when the player leaves between its two answers', async () => {
  // The exit happens while the second answer is being made, so the reset falls between the slip
  // and its combinations. The result must still open with its card.
  const dettaglioGiocata = () => {
    emitGame('viewEmit_5emarbo_Exit')
    return COMBINATIONS
  }
  const { detail } = await enterGame({ dettaglioGiocata })
  fillSlip()
  await buySlip()
  expect(detail).toMatchObject({ visible: true, card: { idSchedina: 'DB-1' } })
})

it("attaches a system's plays to their receipt, and answers also without one", async () => {
  const cinquine = [{ posizione: 1, numeri: FIVE }]
  const scontrini = [RECEIPT, { ...RECEIPT, scontrino: 'R2' }]
  const { detail } = await enterGame({
    dettaglioGiocata: { ...COMBINATIONS, tipoModalita: 'SISTEMA_INTEGRALE', scontrini },
    // Echoes the receipt it was asked about, so the outcomes can be matched to R2 or to none.
    esitiSviluppoSistemaIntegrale: ({ scontrino }: typeof RECEIPT) => ok({ scontrino, cinquine }),
  })
  fillSlip()
  await buySlip()
  const answer = vi.fn()
  // R9 is not among the slip's receipts: its outcomes are attached nowhere, yet its caller is
  // answered too, which makes two calls.
  for (const scontrino of ['R2', 'R9']) {
    const request = { idTransazione: 'DB-1', scontrino, paginazione: PAGE }
    emitGame('viewEmit_5emarbo_Get_Esiti_Sviluppo_Integrale_fromDetail', request, answer)
  }
  await settle()
  const attached = detail.combinations?.scontrini?.map((one) => one.sviluppoIntegrale?.scontrino)
  expect([attached, answer.mock.calls.length]).toEqual([[undefined, 'R2'], 2])
})

// Replacing leaves the one combination of the new page; appending adds it to the one already
// there, which makes two.
it.each([
  ['viewEmit_5emarbo_NextPaginationCombinationGroup', 1],
  ['viewEmit_5emarbo_AddNextPaginationCombinationGroup', 2],
] as const)('%s leaves %i combinations', async (event, count) => {
  // Sends the asked page back, so the index of 1 checked below shows what was requested.
  const dettaglioGiocata = ({ paginazione }: { paginazione: object }) => ({
    ...COMBINATIONS,
    paginazione,
  })
  const { detail } = await enterGame({ dettaglioGiocata })
  fillSlip()
  await buySlip()
  emitGame(event, 1)
  await settle()
  expect(detail.combinations?.paginazione.index).toBe(1)
  expect(detail.combinations?.combinazioni).toHaveLength(count)
})

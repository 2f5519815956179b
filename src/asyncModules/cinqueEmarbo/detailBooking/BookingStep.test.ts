/*
 * Drives the booking screens from a filled slip to the saved-slip step and its details. The book
 * helper chooses the options, opens the summary, books at the point of sale and plays the part of
 * the server by emitting the booking answer itself. The tests then read the rendered step, the
 * tracked pages and the requests sent.
 */
import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import type { CardKind } from '@/services/games/dorabella/giocata'
import { settle } from '@/testing/gameNetwork'
import { hear, press } from '@/testing/gameScreens'
import { emitGame } from '../engine/gameEvents'
import { COUNT_TYPES } from '../engine/options/optionsRecord'
import { FIVE, SEVEN } from '../engine/testing'
import { openConfirm, openPage, playRows } from '../summary/testing'

/** With Rodaz on every play. */
async function book(kind: CardKind, numbers: number[], drawCount = 1) {
  // Handed to openConfirm as the player's choices: Rodaz goes on all the plays, then the number of
  // draws is set.
  const choose = () => {
    emitGame('viewEmit_5emarbo_setAllExtra', true)
    const type = COUNT_TYPES.SubscriptionSelected
    emitGame('viewEmit_5emarbo_Change_Multiple_Or_Subscription', { type, value: drawCount })
  }
  const game = await openConfirm({ kind, slots: [numbers], choose })
  await press('PUNTO VENDITA')
  // No server answers this request in the test; the booking goes on because this event arrives on
  // the bus.
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: true, errorDescription: '', bookingId: 'B1' })
  await settle()
  await press('Dettagli schedina')
  return game
}

it('shows the slip that went to the cart, and leads there', async () => {
  const pages = hear('TRACKING')
  // One play costs 2,00 € with Rodaz, and three draws make the 6,00 € expected below.
  const { step } = await book('PLURIMA', FIVE, 3)
  expect(step().text()).toMatch(
    /^SCHEDINA SALVATA!Mostra il QR code.*Importo 6,00 €.*per 3 Estrazioni.*Giocata singola/,
  )
  expect(playRows(step().element)).toEqual(['3-7-12-30-45 EXTRA 2,00 €'])
  expect(pages).toContainEqual(['DORA_BELLA:S4_SCHEDINA_VIRTUALE_PLURIMA'])

  const sections = hear('CHANGE-VIEW-SECTION')
  await press('Vedi schedine')
  await settle(100)
  expect(sections).toEqual([['myCart']])
})

// Seven numbers hold 21 different groups of five, and 21 plays at 100 each give the
// importoOvertime of 2100. The reduced system's three plays came with the confirm answer, so its
// list of requests is empty.
it.each([
  ['SISTEMA_INTEGRALE', 21, [{ body: { importoOvertime: 2100, overtimeSelezionato: true } }]],
  ['SISTEMA_RIDOTTO', 3, []],
] as const)(
  'opens the plays of a %s, asking only for those it lacks',
  async (kind, count, asked) => {
    const { sent, step } = await book(kind, SEVEN)
    // Requests sent on the way here are counted first, so that the slice below holds just those
    // the click caused.
    const askedBefore = sent('getSviluppoSistema').length
    await step().get('.generated-link').trigger('click')
    await settle(100) // the list grows frame by frame
    expect(sent('getSviluppoSistema').slice(askedBefore)).toMatchObject(asked)
    expect(playRows(openPage()!)).toEqual(Array(count).fill(expect.stringMatching(/EXTRA$/)))
  },
)

/*
 * Runs the real root and engine through stored cards, changes of section, purchases and bookings.
 * Cards are left in the session storage before the root is opened, because the entry is what picks
 * them up.
 */
import { describe, expect, it } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { CUT, settle } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { buySlip, confirmSlip, fillSlip, setCount } from '../engine/testing'
import { openRoot } from './testing'

const PLAIN = { numeri: [9, 4, 60], ruote: ['BARI'], sorti: [{ key: 'AMBO', value: 200 }] }
/**
 * A type of three numbers, so the three here match it exactly.
 */
const PIU = { ...PLAIN, numeri: [1, 2, 3], giocataPromozionale: 'MARBO_PIU_3_EURO' }
const UNAVAILABLE = ZEVO_MESSAGES.ERRORE_GENERICO.desc

const leave = (key: string, card: object) => sessionStorage.setItem(key, JSON.stringify(card))

describe('a stored card', () => {
  it.each([
    ['marbo', PLAIN, 'REPLAY_MARBOPIU'],
    ['marboPiu', PIU, 'REPLAY_MARBO'],
  ] as const)('is replayed in a visit of its own kind: %s', async (section, card, waiting) => {
    // Both kinds are waiting at once. A visit may take only its own, and the key of the other must
    // still be there at the end.
    leave('REPLAY_MARBO', PLAIN)
    leave('REPLAY_MARBOPIU', PIU)
    const { game, numbers, replayed } = await openRoot(section)
    // Time for the entry and for the pause before a replayed card is confirmed.
    await settle(500)
    expect([numbers.selectedNumbers, replayed]).toEqual([card.numeri, [card]])
    expect([game.currentStateView, Object.keys(sessionStorage)]).toEqual([
      'marbo-options',
      [waiting],
    ])
  })

  it('stays on the numbers when it is edited, with its type', async () => {
    // It lies under the plain key on purpose: whether a card fits the visit is decided by its
    // `giocataPromozionale`.
    leave('REPLAY_MARBO', { ...PIU, proposal: true, action: 'EDITING' })
    const { game, numbers } = await openRoot('marboPiu')
    // The third number fills the type, hence `isMaxSelected`.
    expect([game.currentStateView, game.proposal, numbers.isMaxSelected]).toEqual([
      'marbo',
      'M',
      true,
    ])
  })

  it.each([
    ['too many draws', { abbonamenti: 21 }, expect.stringContaining('superiore a 20')],
    ['a withdrawn type', { giocataPromozionale: 'MARBO_PIU_9_EURO' }, UNAVAILABLE],
    ['more numbers than its type takes', { numeri: [1, 2, 3, 4] }, UNAVAILABLE],
    ['no wheels', { ruote: null }, undefined],
  ])('is dropped with %s', async (_case, change, message: unknown) => {
    // Each case spoils one thing in a card that is otherwise good, so that it reaches the check it
    // is meant for. 21 draws are one above the limit of 20. Without wheels, readReplayCard throws
    // and the player is told nothing.
    leave('REPLAY_MARBOPIU', { ...PIU, ...change })
    const { replayed, told } = await openRoot('marboPiu')
    await settle(500)
    // A dropped card leaves the storage as well, or it would come back at the next visit.
    expect([replayed, told(), sessionStorage.length]).toEqual([[], message, 0])
  })
})

it('closes the engine for another module, but not for the other kind of visit', async () => {
  const { game, state, changeSection } = await openRoot()
  game.dedadudoziFlagRuote = true
  changeSection('marboPiu', true)
  // Checked before any waiting: the exit has already run, the new entry has not.
  expect(state.isOpen).toBe(true)
  await settle()
  // The entry clears the flag, as the wheel of the month belonged to the visit before.
  expect([game.marbopiu, game.dedadudoziFlagRuote]).toEqual([true, false])

  // The engine closes within the exit itself, so there is nothing to wait for.
  changeSection('dieciEmarbo', true)
  expect(state.isOpen).toBe(false)
})

it('stays out of reach after a failed entry', async () => {
  const { view } = await openRoot('marbo', { postLogon: CUT })
  expect(view.get('.game__steps').attributes()).toHaveProperty('inert')
})

it('closes the result of a purchase when it is left, and begins the next visit on the numbers', async () => {
  const { game, detail, changeSection } = await openRoot()
  fillSlip()
  await buySlip()
  expect(game.currentStateView).toBe('marbo-detail_1')

  // No reset here, so the module gets no exit event; the announced section alone must close the
  // result.
  changeSection('online')
  expect(detail.visible).toBe(false)
  // Sent by hand, because changeSection begins a new visit only with a reset.
  BUS.emit('CURRENT-SELECTED', 'marbo')
  expect(game.currentStateView).toBe('marbo')
})

it('tracks a refused booking and stays on the summary, then a purchase', async () => {
  const { game } = await openRoot()
  const tracked = hear('TRACKING-ADOBE-PURCHASE')
  fillSlip()
  // Both counts are above 1, which makes the detail 'multipla|abbonamento'.
  setCount('Subscription', 3)
  setCount('Multiple', 2)
  await confirmSlip()
  game.setCardStringForFavorites({ typeGame: 'MARBO', origin: 'confirm', card: PLAIN })
  game.saveQrcodeLocal()
  // This holds for one report: the refused booking uses it up, and the purchase after it says 'no'
  // again.
  game.customTrackingProperty.dedadudozi = 'suggerimento'
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: false, errorDescription: 'NO', bookingId: '' })
  expect(game.currentStateView).toBe('marbo-options-prevalidation_0')

  await buySlip()
  game.handlePurchaseTracking()
  // The booking leaves `transactionAmount` at its empty default. The purchase reads the bought
  // card and not the confirmed one, so the counts of 3 and 2 do not show in it.
  expect(tracked.flat()).toMatchObject([
    {
      transactionStatus: 'ko',
      transactionGameDetail: 'multipla|abbonamento',
      transactionAmount: '',
      transactionAmountTotal: '12.0',
      dedadudozi: 'dedadudozi | suggerimento',
    },
    {
      transactionId: 'T1',
      transactionGameDetail: 'singola',
      transactionAmountTotal: 2,
      dedadudozi: 'dedadudozi | no',
      oroDoppioOro: 'oro marbo | no',
    },
  ])
})

it('fills an explanation anew at each opening', async () => {
  const { game } = await openRoot()
  // The second value shows that the stored text keeps its placeholder: filled in place, it would
  // still say 5.
  for (const most of [5, 3]) {
    game.openInfo('INFO_ABBONAMENTO', most)
    await settle()
    expect(document.querySelector('.game-info__text')?.textContent).toContain(`concorsi: ${most}`)
  }
})

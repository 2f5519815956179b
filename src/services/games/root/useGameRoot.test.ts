/*
 * Drives a game's root through bus events, session storage and fake timers, and checks which
 * sections it asks for, what it hands to the cart and which keys it leaves behind. `openGame`
 * enters the game and then enables it, and that is when the root looks for a waiting card. A card
 * to be replayed must therefore be stored before that call.
 */
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { showLayer } from '@/appState'
import { BUS, useBus } from '@/core/events/viewBus'
import { stubService } from '@/testing/stubService'
import { useGameRoot } from './useGameRoot'

const EDIT_KEY = 'EDIT_MARBO_CARD_ID'
const EDITED = '{"numeri":[1],"tipo":"MARBO","idEdit":77}'
const answer = (status: boolean) => ({ status, errorDescription: '', bookingId: 'B1' })

/** A game with two sections, entered and with its parameters. */
async function openGame() {
  const model = reactive({
    state: { enabled: false },
    services: { errorMsg: null, idTransaction: null },
    confirm: { visible: false, card: {} },
    detail: { visible: false },
  })
  const fields = () => ({ transactionGame: 'marbo', transactionGameDetail: '' })
  const sections: string[] = []
  const handedOver: string[] = []
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  const root = scope.run(() => {
    useBus('CHANGE-VIEW-SECTION', (section) => sections.push(section))
    useBus('SAVE_QRCODE_CARD', (card) => handedOver.push(card))
    return useGameRoot({
      name: 'marbo',
      aliases: ['marboPiu'],
      // The game is opened through its alias, yet its steps are still named after `marbo`.
      currentSection: () => 'marboPiu',
      model,
      cardTypes: ['MARBO', 'MARBOPIU'],
      stripped: ['salva'],
      replay: { read: (card) => (card.isRefused ? undefined : card) },
      tracking: { tag: () => 'MARBO', purchaseFields: fields, bookingFields: fields },
      onEnter: () => {},
      onExit: () => {},
      onDetailLeft: () => {},
    })
  })!
  // The entry comes before the parameters because it drops any replayed card; the slip is set last
  // because the entry empties that too.
  root.enterSection()
  model.state.enabled = true
  await nextTick()
  const card = { numeri: [2], salva: false }
  root.setCardStringForFavorites({ typeGame: 'MARBO', origin: 'confirm', card })
  return { root, model, sections, handedOver, scope }
}

function leaveCardToEdit(card = EDITED) {
  sessionStorage.setItem('REPLAY_MARBO', card)
  sessionStorage.setItem(EDIT_KEY, '77')
}

beforeEach(() => {
  vi.useFakeTimers()
  showLayer('stack')
  stubService('QRCODECARDS', [EDITED])
})

describe('the edit of a saved card', () => {
  it('outlasts a heart and a refused booking, and ends with the accepted one', async () => {
    leaveCardToEdit('{"numeri":[1],"idEdit":55}') // the stamp of an earlier edit
    const { root, sections, handedOver } = await openGame()
    // Runs out the half second of the offer, which removes the replay key and leaves the edit key.
    vi.runAllTimers()
    root.saveLocalFavorite()
    root.saveQrcodeLocal()
    BUS.emit('RESPONSE_ADD_QRCODE_CARD', answer(false))
    expect(sections).toEqual([])

    root.saveQrcodeLocal()
    BUS.emit('RESPONSE_ADD_QRCODE_CARD', answer(true))
    // Both tries carry 77 from the edit key, not the 55 in the replayed text, since the refusal
    // left that key in place.
    expect(handedOver).toEqual(Array(2).fill('{"numeri":[2],"tipo":"MARBO","idEdit":"77"}'))
    expect(sections).toEqual(['marbo-detail-booking_1'])
    expect(sessionStorage.length).toBe(0)
  })

  // The refused card shows that a stamp in the text is not enough: `read` returns nothing, so
  // there is no `idEdit` to keep the edit alive.
  it.each([
    ['another card', '{"numeri":[5]}'],
    ['a refused card', '{"isRefused":true,"idEdit":77}'],
    ['a damaged card', '{"num'],
  ])('ends when %s is replayed', async (_case, card) => {
    leaveCardToEdit(card)
    await openGame()
    vi.runAllTimers()
    expect(sessionStorage.length).toBe(0)
  })

  it('outlasts the exit of a root that lived on, but not the end of its own visit', async () => {
    const { root, scope } = await openGame()
    leaveCardToEdit()
    // At this exit a card is waiting, so the edit key stays. When the scope stops, the offer ends
    // first and takes the card along; with none waiting, the edit key goes too.
    BUS.emit('EXIT-CURRENT-SELECTED', 'marboPiu')
    root.checkReplayCard()
    expect(sessionStorage.getItem(EDIT_KEY)).toBe('77')

    scope.stop()
    expect(sessionStorage.length).toBe(0)
  })
})

it('has on the next visit the slip that was kept for a restart of the app, each time', async () => {
  for (const expected of [null, { numeri: [2], tipo: 'MARBO' }, { numeri: [2], tipo: 'MARBO' }]) {
    const { root, scope } = await openGame()
    expect(root.replayCard.value).toEqual(expected)
    // From the second visit on, the kept slip has the same text as the card on offer. Ending the
    // offer after storing it would delete the new slip.
    root.keepSlip()
    vi.runAllTimers()
    scope.stop()
  }
})

it('under another screen takes no answer of the cart, and keeps a result for the way back', async () => {
  const { root, model, sections } = await openGame()
  root.saveQrcodeLocal()
  showLayer('main')
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', answer(true))
  // The step falls due while the root is hidden, so it is remembered and asked for once the stack
  // layer is back.
  model.detail.visible = true
  await nextTick()
  expect(sections).toEqual([])

  showLayer('stack')
  await nextTick()
  expect(sections).toEqual(['marbo-detail_1'])
})

it('takes no removal for its booking, and no booking from an earlier visit', async () => {
  const { root, sections } = await openGame()
  root.saveQrcodeLocal()
  // An event without an answer leaves the handed-over play pending. The new entry then clears it,
  // so the late answer finds nothing to match.
  BUS.emit('RESPONSE_ADD_QRCODE_CARD')
  root.enterSection()
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', answer(true))
  expect(sections).toEqual([])
})

it('follows only its own steps, and begins every entry on the first', async () => {
  const { root } = await openGame()
  BUS.emit('NEW-VIEW-SECTION', 'marbo-options', 'marbo', undefined, null)
  // This section is neither a step nor an alias of the game, so the view stays where it was.
  BUS.emit('NEW-VIEW-SECTION', 'dieciEmarbo', 'marbo-options', true, null)
  expect(root.currentStateView.value).toBe('marbo-options')

  BUS.emit('CURRENT-SELECTED', 'marbo')
  expect(root.currentStateView.value).toBe('marbo')
})

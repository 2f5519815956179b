/*
 * Enters the 10eMarbo root against prepared server answers and checks when the white cover lifts
 * and when leaving asks first. Each root runs in an effect scope of its own; tests drive it
 * through session storage and bus events, then read its flags, the cards handed on for replay and
 * the sections asked for.
 */
import { describe, expect, it, onTestFinished } from 'vitest'
import { effectScope } from 'vue'
import { showLayer } from '@/appState'
import { EXIT_GAME_EVENTS } from '@/core/constants'
import { BUS, useBus } from '@/core/events/viewBus'
import { CUT, settle } from '@/testing/gameNetwork'
import { enterGame, postLogOn } from '../engine/testing'
import type { GameInputs } from './gameContext'
import { useDieciEMarboRoot } from './useDieciEMarboRoot'

const CLOSED = { giocoAbilitato: false }
const ALL_CLOSED = {
  postLogon: postLogOn({ FREQUENTE: CLOSED, MARBO: CLOSED, IMMEDIATA: CLOSED }),
}

/**
 * The marks are spread last and replace whole members, so `{ estrazioni: null }` takes all three
 * draws away.
 */
function leaveCard(marks: object = {}, numeroAbbonamenti = 1): void {
  const MARBO = { selezionata: true, numeroAbbonamenti }
  const card = { numeri: [5], estrazioni: { FREQUENTE: {}, MARBO, IMMEDIATA: {} }, ...marks }
  sessionStorage.setItem('REPLAY_DIECIEMARBO', JSON.stringify(card))
}

/** A new root, entered, whose post-logon has been answered. */
async function openRoot(answers?: Parameters<typeof enterGame>[0]) {
  const engine = await enterGame(answers)
  const replayed: unknown[] = []
  const sections: string[] = []
  const scope = effectScope()
  // Stopping a scope a second time does nothing, so a test may also end its root early.
  onTestFinished(() => scope.stop())
  showLayer('stack')
  const game = scope.run(() => {
    useBus('CHANGE-VIEW-SECTION', (section) => sections.push(section))
    const inputs = { currentSection: 'dieciEmarbo', remoteConfig: null } as GameInputs
    // This `fillSlip` only notes the card. Nothing here calls `confirmOpen`, so after a plain
    // replay `visible` stays false.
    return useDieciEMarboRoot(inputs, (card) => replayed.push(card))
  })!
  game.enterSection()
  await settle()
  return { ...engine, game, replayed, sections, scope }
}

describe('the white cover', () => {
  it.each([
    { when: 'no card waits', visible: true, replays: 0 },
    { when: 'a card is replayed', card: {}, visible: false, replays: 1 },
    { when: 'a card is edited', card: { action: 'EDITING' }, visible: true, replays: 1 },
    { when: 'the entry fails', card: {}, answers: { postLogon: CUT }, visible: true, replays: 0 },
    { when: 'all draws are closed', card: {}, answers: ALL_CLOSED, visible: true, replays: 0 },
  ])('after an entry where $when', async ({ card, answers, visible, replays }) => {
    if (card) leaveCard(card)
    const { game, replayed } = await openRoot(answers)
    await settle(500)
    expect([game.visible, replayed.length]).toEqual([visible, replays])
  })

  it.each([
    ['missing', () => {}, undefined],
    ['damaged', () => leaveCard({ estrazioni: null }), undefined],
    ['for too many draws', () => leaveCard({}, 10), expect.stringContaining('superiore a 9')],
  ])('goes when a card replayed inside the game is %s', async (_case, leave, message: unknown) => {
    const { game, replayed, told } = await openRoot()
    // Left only after the entry, so that `rePlayGame` is the one to find it.
    leave()
    game.rePlayGame()
    await settle(500)
    // `rePlayGame` lowers the cover first; without a usable card `replayOrShow` has to lift it
    // again, or the slip would stay hidden.
    expect([game.visible, replayed, told()]).toEqual([true, [], message])
  })
})

it('asks before the player leaves a slip, until they have said not to', async () => {
  const first = await openRoot()
  BUS.emit('BACK-FROM-ANDROID-EXCEPTION')
  expect([first.game.alertClose, first.sections]).toEqual([true, []])
  first.game.showAlertClose = false
  first.scope.stop()
  // Stopping the scope has run the exit step, which stores the player's choice.
  expect(localStorage.getItem(EXIT_GAME_EVENTS.DIECIEMARBO)).toBe('true')

  // Its own `showAlertClose` starts at true again, so only the stored entry can silence the
  // question.
  const second = await openRoot()
  BUS.emit('CLOSE-GAME', 'dieciEmarbo-options')
  expect([second.game.alertClose, second.sections]).toEqual([false, ['home']])
})

it.each(['detail_1', 'detail-booking_1'] as const)(
  'asks nothing on the result %s, where nothing can be lost',
  async (result) => {
    const { game, sections } = await openRoot()
    BUS.emit('NEW-VIEW-SECTION', `dieciEmarbo-${result}`, 'dieciEmarbo', false, null)
    BUS.emit('BACK-FROM-ANDROID-EXCEPTION')
    BUS.emit('CLOSE-GAME', `dieciEmarbo-${result}`)
    // Both steps end in `_1`, which counts as a result, so the back button and the close event
    // each go straight home.
    expect([game.alertClose, sections]).toEqual([false, ['home', 'home']])
  },
)

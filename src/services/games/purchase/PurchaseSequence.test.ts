/*
 * Runs purchases through `PurchaseSequence` against a scripted service and checks what the player
 * ends up seeing. One queue of answers feeds the purchase, the status polls, the detail and the
 * rest in that order, so the place of an answer in the list decides which stage receives it. Time
 * is fake: the pauses between polls pass only when a test advances the clock.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { isWaiting, noteShownMessage } from '@/core/waiting'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { PurchaseSequence, type PurchaseSetup } from './PurchaseSequence'

const word = (messaggio: string | null, more = {}) => ({ esito: 'OK', messaggio, ...more })
/**
 * The slash in the id shows the escaping: the status address carries `T%2F1`, the messages `T/1`.
 */
const ACCEPTED = word('IN_CARICO', { idTransazione: 'T/1' })
const PROCESSING = word('ELABORAZIONE')
const COMPLETED = word('COMPLETATA')
const GOOD = word(null)
const REFUSED = { esito: 'KO', messaggio: 'NO' }
const CUT = new Error('Network error')
const times = <Value>(count: number, value: Value) => Array<Value>(count).fill(value)

/** A game whose service gives these answers, one after the other. */
function gameWith(answers: unknown[], setup: Partial<PurchaseSetup> = {}) {
  // Takes one answer per request out of the caller's array. An Error becomes a rejected request;
  // once the list is empty, the address itself is the answer.
  const ask = vi.fn((address: string) => {
    const answer = answers.shift()
    return answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer ?? address)
  })
  const onFailure = vi.fn()
  const showResult = vi.fn()
  const sequence = new PurchaseSequence({
    logPrefix: 'test',
    addresses: { purchase: () => 'buy', status: 'status/%@', detail: () => 'detail/%@' },
    errorAction: 'CLOSE',
    ask,
    onFailure,
    ...setup,
  })
  const readRest = () => void sequence.finish(() => ask('rest'), showResult)
  // The detail is not passed on: `readRest` ignores it, so `showResult` receives the answer to the
  // rest.
  const buy = () => void sequence.buy({}, () => void sequence.awaitDetail(readRest))
  const purchases = () => ask.mock.calls.filter(([address]) => address === 'buy').length
  return { sequence, box: watchMessageBox(), ask, buy, purchases, onFailure, showResult }
}

// Starting at 5 ms makes the time query predictable: the poll after five pauses carries 5 + 15000
// = 15005.
beforeEach(() => void vi.useFakeTimers({ now: 5 }))

it('keeps the cover up from the purchase to the result, polling every three seconds', async () => {
  const game = gameWith([ACCEPTED, ...times(6, PROCESSING), COMPLETED, GOOD, GOOD])
  game.buy()
  // Polls run at 0, 3000 and so on up to 15000 ms, and the sixth puts (6) on the cover. The
  // seventh, at 18000, gets COMPLETATA.
  await vi.advanceTimersByTimeAsync(17_999)
  expect(game.box.shown?.message?.desc).toBe('Acquisto della giocata in corso (6).')
  expect(game.ask).toHaveBeenLastCalledWith('status/T%2F1?_15005', undefined)

  await vi.advanceTimersByTimeAsync(1)
  expect(game.showResult).toHaveBeenCalledOnce()
  expect(game.box.shown).toBeUndefined()
})

it('buys once for one release, and no release counts while the purchase runs', async () => {
  const game = gameWith([ACCEPTED, PROCESSING, COMPLETED, GOOD, GOOD, CUT])
  game.buy()
  await vi.advanceTimersByTimeAsync(100)
  // The purchase is pausing between two polls, so `release` leaves the lock on and the next `buy`
  // is dropped.
  game.sequence.release()
  game.buy()
  await vi.runAllTimersAsync()
  // Ended but not released: this `buy` sends nothing either, which leaves CUT in the queue for the
  // purchase after the release.
  game.buy()
  expect([game.purchases(), game.showResult.mock.calls.length]).toEqual([1, 1])

  game.sequence.release()
  game.buy()
  await vi.runAllTimersAsync()
  expect(game.purchases()).toBe(2)
})

// Seven PROCESSING answers are the fewest that reach the time-out: a pause follows each of the
// first six, and the seventh ends the purchase.
it.each([
  ['a lost purchase answer', [CUT], 'ERRORE_ACQUISTO_GIOCATA'],
  ['a purchase answer that is no record', [[]], 'ERRORE_ACQUISTO_GIOCATA'],
  ['a refused purchase', [REFUSED], 'ERRORE_ACQUISTO_GIOCATA'],
  ['an unknown word', [word('BOH')], 'ERRORE_ACQUISTO_GIOCATA'],
  ['a word that names a cover', [PROCESSING], 'ERRORE_ACQUISTO_GIOCATA'],
  ['an acceptance without id', [word('IN_CARICO')], 'ERRORE_ACQUISTO_GIOCATA'],
  ['too little money', [word('CREDITO_INSUFFICIENTE')], 'CREDITO_INSUFFICIENTE'],
  ['a lost status', [ACCEPTED, CUT], 'ERRORE_STATO_GIOCATA'],
  ['an unknown status', [ACCEPTED, word('LOADING')], 'ERRORE_ACQUISTO_GIOCATA'],
  ['a cancelled play', [ACCEPTED, word('ANNULLATA')], 'STATO_ELABORAZIONE_ANNULLATA'],
  ['a status without end', [ACCEPTED, ...times(7, PROCESSING)], 'STATO_ELABORAZIONE_TIMEOUT'],
  ['a refused detail', [ACCEPTED, COMPLETED, REFUSED], 'ERRORE_STATO_GIOCATA'],
  ['a lost rest', [ACCEPTED, COMPLETED, GOOD, CUT], 'ERRORE_STATO_GIOCATA'],
] as const)('ends at %s with its message and no cover', async (_case, answers, key) => {
  // A copy, because the rows are readonly and `ask` shifts answers out of its array.
  const game = gameWith([...answers])
  game.buy()
  await vi.runAllTimersAsync()
  expect(game.box.shown?.message?.desc).toBe(ZEVO_MESSAGES[key].desc.replace('%@', 'T/1'))
  expect(game.onFailure).toHaveBeenCalledOnce()
  expect(isWaiting()).toBe(false)
})

it('tells of a doubtful purchase once the player has answered another message', async () => {
  const { box, buy } = gameWith([CUT])
  showMessage(ZEVO_MESSAGES.UTENTE_NON_AUTORIZZATO, { buttons: true, locked: true })
  buy()
  await vi.runAllTimersAsync()
  expect(box.shown?.message?.cod).toBe(230)

  // Together these stand for the player's answer: no message is noted as shown, and the bus
  // reports the popup gone.
  noteShownMessage(undefined)
  BUS.emit('GLOBAL-POPUP-VISIBLE', false)
  await vi.runAllTimersAsync()
  expect(box.shown).toMatchObject({ message: ZEVO_MESSAGES.ERRORE_ACQUISTO_GIOCATA, locked: true })
})

it('asks for the balance when the play may be paid', async () => {
  const getBill = vi.fn()
  stubService('AuthService', { getBill })
  // A lost answer leaves open whether the play was bought, so even this stage must fetch the
  // balance.
  gameWith([CUT]).buy()
  await vi.runAllTimersAsync()
  expect(getBill).toHaveBeenCalledExactlyOnceWith('ZEVO', { isCovered: false })
})

it('tells a paid play by its id when the result cannot be shown', async () => {
  const game = gameWith([ACCEPTED, COMPLETED, GOOD, GOOD])
  // The throw happens inside `finish` before it reaches `end`, so the failure path has to lift the
  // cover.
  game.showResult.mockImplementation(() => {
    throw new TypeError('importi is missing')
  })
  game.buy()
  await vi.runAllTimersAsync()
  expect(game.box.shown?.message?.desc).toContain('(ID T/1)')
  expect(isWaiting()).toBe(false)
})

it('lets a game take a detail that comes with a word', async () => {
  const { sequence, showResult } = gameWith([COMPLETED, word('AVVISO')])
  // Polling does not look at the lock, so it works without a `buy`, using the initial id 0.
  await sequence.awaitDetail(showResult, ({ esito }) => esito === 'OK')
  expect(showResult).toHaveBeenCalledExactlyOnceWith(word('AVVISO'))
})

// CHIUSO arrives as the seventh and last status. Without `readsLastWord` it counts as a time-out
// before `noticeFor` is asked; with it, the game's own notice replaces the common one.
it.each([
  [false, ZEVO_MESSAGES.STATO_ELABORAZIONE_TIMEOUT],
  [true, ZEVO_MESSAGES.CONCORSO_CHIUSO],
])('lets a game read the last status by its own word: %s', async (readsLastWord, { cod }) => {
  const noticeFor = async () => ({ message: ZEVO_MESSAGES.CONCORSO_CHIUSO })
  const answers = [ACCEPTED, ...times(6, PROCESSING), word('CHIUSO')]
  const game = gameWith(answers, { readsLastWord, noticeFor })
  game.buy()
  await vi.runAllTimersAsync()
  expect(game.box.shown?.message?.cod).toBe(cod)
})

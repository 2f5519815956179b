/*
 * Drives the confirm step through a purchase and records its effects as words in `deeds`, so that
 * one comparison proves both what happened and in which order. A purchase first requests a version
 * check over the bus; the tests play the answering side and vary what follows, such as the word,
 * the visibility of the game or a lost login.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { effectScope } from 'vue'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { BUS, useBus } from '@/core/events/viewBus'
import { isWaiting } from '@/core/waiting'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { useConfirmStep, type ConfirmSetup } from './useConfirmStep'

function openStep(setup: Partial<ConfirmSetup> = {}) {
  const deeds: string[] = []
  const note = (deed: string) => () => void deeds.push(deed)
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  const step = scope.run(() => {
    useBus('REQUEST-CHECK-VERSION-UPDATE', note('check'))
    useBus('MENU-BACK', note('back'))
    return useConfirmStep({
      game: 'marbo',
      isShown: () => true,
      isConfirmed: () => true,
      confirmAgain: (answer) => answer(true),
      backToOption: () => {},
      handOver: note('book'),
      buy: note('buy'),
      keepSlip: note('keep'),
      freePurchase: note('free'),
      services: { errorMsg: 'NON_LOGGATO', idTransaction: null },
      ...setup,
    })
  })!
  return { step, deeds, scope, box: watchMessageBox() }
}

async function answerCheck(word: 'OK' | 'UPDATE' | 'ERROR') {
  BUS.emit('RESPONSE-CHECK-VERSION-UPDATE-marbo-confirm', word)
  // Advancing by 0 ms lets the promises behind the answer settle without running out the step's
  // longer delays.
  await vi.advanceTimersByTimeAsync(0)
}

beforeEach(() => {
  vi.useFakeTimers()
  CLIENT.loggedSCF = false
})

it('takes no other way out while the version check waits, and buys once', async () => {
  const { step, deeds } = openStep()
  // The second tap, the QR code and the cancelling all fall into the wait, so neither 'book' nor
  // 'back' may appear.
  step._buy_()
  step._buy_()
  step.actionQrcodeLocal()
  step._calcel_()
  await answerCheck('OK')
  await answerCheck('OK')
  step._buy_()
  expect(deeds).toEqual(['check', 'buy'])
})

it.each([
  ['UPDATE', false, ZEVO_MESSAGES.AGGIORNAMENTO_DISPONIBILE, ['check', 'keep']],
  ['ERROR', false, ZEVO_MESSAGES.HOME_RICARICA_TUTTO, ['check', 'keep']],
  ['OK', true, ZEVO_MESSAGES.GIOCO_NON_ATTIVO, ['check']],
] as const)('buys nothing after %s (other platform: %s)', async (...example) => {
  const [word, loggedSCF, message, expected] = example
  const { step, deeds, box } = openStep()
  // In the third case the check passes, yet the purchase stops, and the missing 'keep' shows that
  // the slip is not kept.
  Object.assign(CLIENT, { loggedSCF, unregisteredPlatforms: ['ZEVO'] })
  step._buy_()
  await answerCheck(word)
  expect(box.shown?.message).toEqual(message)
  expect([deeds, isWaiting()]).toEqual([expected, false])
})

it.each([
  ['the game has gone out of sight', true],
  ['its preparation has failed', false],
])('buys nothing when %s', async (_case, isPrepared) => {
  let isShown = true
  const { step, deeds } = openStep({ isShown: () => isShown, prepare: async () => isPrepared })
  step._buy_()
  // Each case breaks one condition only: either the game is hidden between tap and answer, or it
  // stays shown and its preparation fails.
  isShown = !isPrepared
  await answerCheck('OK')
  expect([deeds, isWaiting()]).toEqual([['check'], false])
})

it('allows a new purchase two seconds after the login was asked for, unless it is left', async () => {
  const { step, deeds, scope } = openStep()
  step._buy_()
  await answerCheck('OK')
  BUS.emit('client:viewEmit:No_Logged')
  // After these 2000 ms 'free' is noted and the next tap may check again. The second lost login
  // adds no 'free', because the scope ends before its delay does.
  vi.advanceTimersByTime(2000)
  step._buy_()
  BUS.emit('client:viewEmit:No_Logged')
  scope.stop()
  vi.runAllTimers()
  expect([deeds, isWaiting()]).toEqual([['check', 'buy', 'free', 'check'], false])
})

it.each([
  ['unanswered', 'ERRORE_ACQUISTO_GIOCATA', null],
  ['in process when the session ended', 'NON_LOGGATO', '4711'],
])(
  'keeps a slip %s from being paid again after a login',
  async (_case, errorMsg, idTransaction) => {
    const { step, deeds } = openStep({ services: { errorMsg, idTransaction } })
    step._buy_()
    await answerCheck('OK')
    BUS.emit('client:viewEmit:No_Logged')
    vi.runAllTimers()
    step._buy_()
    expect(deeds).toEqual(['check', 'buy'])
  },
)

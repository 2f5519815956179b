/*
 * Mounts the keypad sheet in the document and works it from outside: a request is emitted on the
 * view bus, buttons are tapped by their labels, and the texts and events are read back. Confirmed
 * amounts go to the engine through EBUS, which is mocked in that test, while counts return as
 * OPEN-INPUTS-10EMARBO-RESPONSE. The spy on BUS.emit records and still lets the events through, so
 * the sheet really opens.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, onTestFinished, vi, type MockInstance } from 'vitest'
import { subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { startDieciEMarbo } from '../engine'
import { EBUS, GAME_EVENTS } from '../engine/gameEvents'
import InputKeyboards from './InputKeyboards.vue'
import type { KeypadRequest } from './keypadRequests'

/**
 * Amounts are in cents: 250 is shown as 2,50 € and the maximum of 2000 as 20 €.
 */
const AMOUNT = { type: 'amount', value: 250, maxAmountPermit: 2000 } as const
const LIST = {
  type: 'list',
  typeCallBack: 'marboSubscriptionSelected',
  text: 'estrazioni',
  value: 1,
  maxValue: 3,
} as const

const element = (name: string) => document.getElementById(`10emarbo-KeyBoard_${name}`)
const textOf = (name: string) => element(name)?.textContent?.trim()
const buttonsIn = (root: ParentNode | null) => [...(root?.querySelectorAll('button') ?? [])]
const labelsIn = (name: string) => buttonsIn(element(name)).map((one) => one.textContent?.trim())
/**
 * An empty inline display means that nothing hides the sheet. With no sheet in the document the
 * comparison is with undefined and gives false.
 */
const isOpen = () => document.querySelector<HTMLElement>('.bottom-sheet')?.style.display === ''

let emit: MockInstance<typeof BUS.emit>
/**
 * Collects the last argument of each matching call, which is the payload.
 */
const sent = (event: string) =>
  emit.mock.calls.filter(([name]) => name === event).map((call) => call.at(-1))

// The sheet is attached to the body and found by id, so one left over from an earlier test would
// be found in its place.
enableAutoUnmount(afterEach)
beforeEach(() => {
  // Set before the mount, so that events sent while mounting are recorded too.
  emit = vi.spyOn(BUS, 'emit')
  mount(InputKeyboards, { attachTo: document.body })
})

async function open(request: KeypadRequest) {
  BUS.emit('OPEN-INPUTS-10EMARBO', request)
  await flushPromises()
}

/** The last button of a label, since a quick count reads like a key. */
async function tap(...labels: string[]) {
  for (const label of labels) {
    buttonsIn(document)
      .filter((one) => one.textContent?.trim() === label)
      .at(-1)!
      .click()
    // Flushed after each tap, so that the next label is looked for among the buttons as they then
    // stand.
    await flushPromises()
  }
}

it('starts from the amount of the request, also of the same request once more', async () => {
  await open(AMOUNT)
  expect([textOf('lbl_3'), textOf('lbl_5')]).toEqual(['Puoi giocare un massimo di 20 €', '2,50 €'])
  expect(element('ctn_1')?.querySelector('[aria-pressed=true]')?.textContent).toBe('2,5 €')
  // Tapping the quick amount that is already pressed takes it back and leaves no amount.
  await tap('2,5 €')
  expect(textOf('lbl_5')).toBe('- €')
  // The 7 adds nothing to a quick amount of 1,50 €.
  await tap('1,5 €', '7')
  expect(textOf('lbl_5')).toBe('1,50 €')
  await open(AMOUNT)
  // The first key after opening replaces the amount of the request: 3 gives 3 €, not a longer
  // 2,50.
  await tap('3')
  expect(textOf('lbl_5')).toBe('3 €')
})

it('offers no EXTRA amount above a known maximum', async () => {
  await open({ type: 'amountExtra', value: 100, maxAmountPermit: 200 })
  expect(labelsIn('ctn_3')).toEqual(['1 €', '1,5 €', '2 €'])
  expect(document.querySelector('[aria-pressed=true]')).toBeNull()
  // A maximum of 0 counts as unknown, so no amount is cut and six are offered.
  await open({ type: 'amountExtra', value: 100, maxAmountPermit: 0 })
  expect([textOf('lbl_4'), labelsIn('ctn_1').length]).toEqual(['Stai giocando un importo di', 6])
})

// The extra is what the player holds before entering 1,50 €, and an undefined action means that
// the sheet stays open. For an amount, a refusal with an EXTRA of 150 keeps it open, but with 200,
// more than the new amount, the entry counts as taken although the answer is false. For the EXTRA
// itself the answer alone decides.
it.each([
  { type: 'amount', extra: 0, answer: true, action: 'importo:personalizzato-1.5 €' },
  { type: 'amount', extra: 150, answer: false, action: undefined },
  { type: 'amount', extra: 200, answer: false, action: 'importo:personalizzato-1.5 €' },
  { type: 'amountExtra', extra: 100, answer: true, action: 'opzioni gioco:modifica:extra:1.5 €' },
  { type: 'amountExtra', extra: 200, answer: false, action: undefined },
] as const)(
  '$type with an EXTRA of $extra, answered $answer: $action',
  async ({ type, extra, answer, action }) => {
    const { options } = startDieciEMarbo()
    Object.assign(options, { amountOvertime: extra })
    // Clears the EXTRA before answering. The rows with 150 and 200 therefore look alike by then,
    // and the component can tell them apart only by what it read before it emitted.
    const engine = vi.spyOn(EBUS, 'emit').mockImplementation((_event, _cents, done) => {
      Object.assign(options, { amountOvertime: 0 })
      done?.(answer)
    })
    await open({ ...AMOUNT, type })
    await tap('1', ',', '5', 'CONFERMA')

    const { viewEmit_10emarbo_ChangeAmount, viewEmit_10emarbo_ChangeAmountOvertime } = GAME_EVENTS
    const event =
      type === 'amount' ? viewEmit_10emarbo_ChangeAmount : viewEmit_10emarbo_ChangeAmountOvertime
    // The keys 1, comma and 5 make 150 cents.
    expect(engine).toHaveBeenCalledExactlyOnceWith(event, 150, expect.any(Function))
    expect(isOpen()).toBe(!action)
    if (action) await tap('CONFERMA') // on the sheet that slides out
    // Still a single entry after the second tap, so a sheet on its way out does not report again.
    // A refused entry reports nothing.
    expect(sent('TRACKING-ADOBE-EVENT-INTERACTION')).toEqual(
      action ? [{ context: '10eMarbo', step: 'step2-importo giocata', action }] : [],
    )
  },
)

it('answers only a count between 2 and the maximum', async () => {
  const shown: unknown[] = []
  // subscribe returns the function that removes the listener, so it does not outlive this test.
  onTestFinished(
    subscribe('alert:emit:toModule', (request, values) => shown.push([request?.message, values])),
  )
  const { ERRORE_MIN_GIOCATE, ERRORE_MAX_GIOCATE } = ZEVO_MESSAGES.DIECIEMARBO

  await open(LIST)
  // A count of 1 means no repetition: it is shown as 0, and the quick counts begin at 2.
  expect([textOf('lbl_2'), labelsIn('ctn_4')]).toEqual(['0', ['2', '3']])
  expect(labelsIn('ctn_5')).not.toContain(',')
  // The first confirmation meets the 0 and is below the minimum. The keys 1 and 0 then make 10,
  // above the maximum of 3.
  await tap('CONFERMA', '1', '0', 'CONFERMA')
  expect(shown).toEqual([
    [ERRORE_MIN_GIOCATE, undefined],
    [ERRORE_MAX_GIOCATE, [3]],
  ])
  expect(isOpen()).toBe(true)

  await tap('3', 'CONFERMA')
  expect(isOpen()).toBe(false)
  await open({ ...LIST, text: 'multiple', typeCallBack: 'marboMultipleSelected', value: 2 })
  // The button for no multiple answers at once with 1, without a confirmation.
  await tap('Nessuna multipla')
  expect(sent('OPEN-INPUTS-10EMARBO-RESPONSE')).toEqual([
    { type: 'list', typeCallBack: 'marboSubscriptionSelected', value: 3 },
    { type: 'list', typeCallBack: 'marboMultipleSelected', value: 1 },
  ])
})

it('replaces an open request, hears a real keyboard, and closes without an answer', async () => {
  await open(AMOUNT)
  await open({ ...LIST, maxValue: 20 })
  expect(element('lbl_5')).toBeNull()
  // The 7 is erased, then 1 and 2 make 12, which the maximum of 20 allows, and Enter confirms it.
  for (const key of ['7', 'Backspace', '1', '2', 'Enter']) {
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  }
  // Opened once more and closed by its button, the sheet sends nothing, so the 12 remains the one
  // response.
  await open(LIST)
  element('button_1')!.click()
  await flushPromises()
  expect(isOpen()).toBe(false)
  expect(sent('OPEN-INPUTS-10EMARBO-RESPONSE')).toMatchObject([{ value: 12 }])
})

it('takes the quick amounts of a configuration that is announced while it exists', async () => {
  const announce = (dieciEmarbo: unknown) => {
    const stored = { configurations: { importi_piu_giocati: { dieciEmarbo } } }
    localStorage.setItem(ZEVO_CONFIGURATIONS.nameConfigurationLocalStore, JSON.stringify(stored))
    // The event carries an empty object, so the amounts have to be in local storage before it is
    // sent.
    BUS.emit('main:viewEmit:configurationReady', 'SERVICE', {})
  }
  announce([100, 500])
  // A list without a number in it changes nothing: the amounts of the first announcement, 100 and
  // 500 cents, stay.
  announce(['molto'])
  await open(AMOUNT)
  expect(labelsIn('ctn_1')).toEqual(['1 €', '5 €'])
})

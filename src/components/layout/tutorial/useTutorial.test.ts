/*
 * Runs useTutorial in an effect scope of its own, with fetch replaced by a made-up tutorial file.
 * The tests look at three results: the tracking events emitted, the calls of onClose, and the
 * versions kept in localStorage.
 */
import { flushPromises } from '@vue/test-utils'
import { effectScope, type EffectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import { useTutorial } from './useTutorial'

const steps = ['uno', 'due'].map((tracking) => ({ tracking, title: '', text: '', imgUrl: '' }))
const entry = (min: number, max: number | string, more = {}) => ({
  version: { min, max },
  steps,
  ...more,
})

let scope: EffectScope
let tracked: [string, Record<string, unknown> | undefined][]
const track = (key: string, values?: Record<string, unknown>) => void tracked.push([key, values])
const onClose = vi.fn()

function serve(tutorials: unknown) {
  vi.stubGlobal('fetch', () =>
    Promise.resolve(new Response(JSON.stringify({ trackId: 'TUTORIAL', tutorials }))),
  )
}

/**
 * The load starts inside useTutorial; flushing the promises lets it show the first page or close
 * before a test goes on.
 */
async function open(isWatchingAgain = false) {
  const tutorial = scope.run(() => useTutorial(isWatchingAgain, onClose))!
  await flushPromises()
  return tutorial
}

const seen = () => localStorage.getItem('tutorial')

beforeEach(() => {
  onClose.mockClear()
  tracked = []
  scope = effectScope()
  // The space at the end has to be trimmed: the tests expect "9.2(9.2)" in the storage.
  appState.version = '9.2(9.2) '
  BUS.on('APP-TRACKING', track)
})

afterEach(() => {
  BUS.off('APP-TRACKING', track)
  // Ends the watcher on the remote configuration, which would otherwise outlive the test.
  scope.stop()
  vi.unstubAllGlobals()
})

it('shows the first entry for this version, and tracks its pages', async () => {
  ZEVO_CONFIGURATIONS.appVersion = 9.2
  // For 9.2 the first entry ends too early. The second fits, as its upper limit counts and may be
  // a string. The third fits too, but its empty steps would throw if it were chosen.
  serve([entry(8, 9.1), entry(9, '9.2'), entry(9, 10, { steps: [] })])
  const tutorial = await open()
  tutorial.showStep(1)
  tutorial.close()
  expect(tracked).toEqual([
    ['TUTORIAL:ENTER', { accesso: '', step_tutorial: 'uno' }],
    ['TUTORIAL:ENTER', { accesso: '', step_tutorial: 'due' }],
    ['TUTORIAL:QUIT', { accesso: '', step_tutorial: 'due', mostra: 'non_mostrare_più' }],
  ])
  expect([seen(), onClose.mock.calls.length]).toEqual(['["9.2(9.2)"]', 1])
})

// Without asking again, the version is kept only from the last page and with the box ticked. A
// player who watches again need not reach the last page.
it.each([
  { again: false, ticked: true, last: false, before: null, after: null },
  { again: false, ticked: false, last: true, before: '["8"]', after: '["8"]' },
  { again: false, ticked: true, last: true, before: '["8"]', after: '["8","9.2(9.2)"]' },
  { again: false, ticked: true, last: true, before: 'undefined', after: '["9.2(9.2)"]' },
  { again: true, ticked: true, last: false, before: '[]', after: '["9.2(9.2)"]' },
  { again: true, ticked: false, last: true, before: '[]', after: '[]' },
])('remembers what was seen: $before, $after', async ({ again, ticked, last, before, after }) => {
  serve([entry(9, 10)])
  if (before) localStorage.setItem('tutorial', before)
  const tutorial = await open(again)
  if (last) tutorial.showStep(1)
  tutorial.isShowAgainChecked.value = ticked
  tutorial.close()
  expect(seen()).toBe(after)
})

it('shows a disabled tutorial only to a player who asks for it', async () => {
  serve([entry(9, 10, { disabled: true })])
  await open()
  expect(onClose).toHaveBeenCalledOnce()
  // No page was shown, so the step is still -1 and its name is empty.
  expect(tracked).toEqual([['TUTORIAL:SKIP', { accesso: '', step_tutorial: '' }]])

  const { currentStep } = await open(true)
  // The one call of onClose is from the first opening; the second shows page 0.
  expect([currentStep.value, onClose.mock.calls.length]).toEqual([0, 1])
})

it.each([
  ['no entry for the version', [entry(1, 2)], /not configured for app version/],
  ['an unreadable file', 'x', /tutorial/],
])('closes without a trace: %s', async (_, tutorials, line) => {
  expectConsole('warn', line)
  serve(tutorials)
  // Even a player who asks again gets no events and no stored version when there are no pages.
  await open(true)
  expect([onClose.mock.calls.length, tracked, seen()]).toEqual([1, [], null])
})

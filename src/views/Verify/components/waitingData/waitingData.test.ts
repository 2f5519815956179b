/*
 * Checks the waiting screen against a stubbed device service whose state the test changes by hand.
 * `wait` mounts it on a faked clock, `after` moves that clock and returns the text, and `ended`
 * counts how often the screen said that it was done, either because the time ran out or because
 * the session came.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { stubService } from '@/testing/stubService'
import waitingData from './waitingData.vue'

enableAutoUnmount(afterEach)
beforeEach(() => void vi.useFakeTimers())

function wait(infoDevice: object = {}) {
  // Has to be reactive, so that the screen notices when a test sets `coreState`.
  const device = stubService(
    'InfoDevice',
    reactive({
      coreState: 'wait',
      sid: { result: 'old' } as object,
      // This suffix comes back in the tracking of the help button and in the log that is left when
      // the time runs out.
      _checkPreconditionFailed: () => '_wait',
      infoDeviceTracking: vi.fn(),
      getSession: vi.fn(() => new Promise<void>((resolve) => setTimeout(resolve, 500))),
    }),
  )
  const remoteConfig = { configurations: { infoDevice } }
  const view = mount(waitingData, { props: { remoteConfig, serviceType: 'vv_scf' } })
  const after = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return view.text()
  }
  return { device, view, after, ended: () => view.emitted('endWaiting')?.length ?? 0 }
}

it('tells another text each quarter, offers help at last, and gives up', async () => {
  const messages = { first: 'a<br>b', second: 'second', third: 'third', four: 'four' }
  const waiting = {
    time: 10,
    showAssistance: true,
    messages: { ...messages, assistanceBtn: 'help' },
  }
  const { device, view, after, ended } = wait({ waiting })
  expect(view.text()).toBe('a\nb')
  // A quarter of 10 seconds is 2.5. The looks at 2, 3, 5 and 8 seconds therefore fall into the
  // first, second, third and fourth text, the last with the help button.
  const texts = [await after(2), await after(1), await after(2), await after(3)]
  expect(texts).toEqual(['a\nb', 'second', 'third', 'fourhelp'])
  await view.get('button').trigger('click')
  await view.get('button').trigger('click') // it keeps the focus, and is heard once
  expect(view.get('button').attributes('aria-disabled')).toBe('true')

  // At 10 seconds the wait isn't over yet; a second later it has ended.
  await after(2)
  expect(ended()).toBe(0)
  await after(1)
  expect(ended()).toBe(1)
  expect(device.sid).toEqual({ result: false, log: 'precondition_failed_wait' })
  expect(device.infoDeviceTracking.mock.calls).toEqual([
    ['wdActive', 'true'],
    ['assistance', '_wait'],
    ['wd', 'allTimeWaiting'],
  ])
})

it('ends with the session, once', async () => {
  const { device, after, ended } = wait({ enabled_session_every_request: true })
  await after(9)
  // Success is reported twice, but may ask for only one session.
  for (const state of ['success', 'wait', 'success']) {
    device.coreState = state
    await after(0)
  }
  // The session takes half a second, and the end has to wait for it.
  expect([device.getSession.mock.calls, ended()]).toEqual([[[{ serviceType: 'vv_scf' }]], 0])
  await after(20)
  // The old `sid` is untouched, so the path that gives up, which would overwrite it, never ran.
  expect([ended(), device.sid]).toEqual([1, { result: 'old' }])
})

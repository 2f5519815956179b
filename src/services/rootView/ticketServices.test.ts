/*
 * Checks that both ticket services are initialised exactly once with the same configuration,
 * whether the cloud answers, fails or stays silent.
 */
import { expect, it, vi } from 'vitest'
import { stubService } from '@/testing/stubService'
import { startTicketServices } from './ticketServices'

it.each([
  ['its document', () => Promise.resolve('{"a":1}'), { a: 1 }],
  ['nothing when it fails', () => Promise.reject(new Error('no')), undefined],
  ['nothing when it is silent for 5 s', () => new Promise(() => {}), undefined],
])('takes from the cloud %s', async (_, getRemoteConfig, configuration) => {
  // Must come before the start, so that the 5 s limit runs on the fake clock; advancing it also
  // lets the pending promises settle.
  vi.useFakeTimers()
  const init = vi.fn()
  stubService('FirebaseInstance', { getRemoteConfig })
  stubService('ScanTicketsService', { init })
  stubService('OnlineTicketsService', { init })
  void startTicketServices()
  await vi.advanceTimersByTimeAsync(5_000)
  expect(init.mock.calls).toEqual([[configuration], [configuration]])
})

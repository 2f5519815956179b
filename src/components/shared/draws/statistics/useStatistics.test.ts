/*
 * Checks that statistics are asked for on behalf of the chosen retailer, and that an answer or a
 * new question has no effect once the scope has stopped.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { CLIENT, type Retailer } from '@/core/store'
import { useStatistics } from './useStatistics'

const ADDRESSES = { late: '/late.json', frequent: '/frequent.json' }

// `CLIENT` is shared, so the retailer must not remain for another test.
afterEach(() => {
  CLIENT.currentRetailer = null
})

it('asks for the chosen retailer, and neither takes nor asks anything once the player has left', async () => {
  CLIENT.currentRetailer = { codice: '4711' } as Retailer
  // Each fetch waits until the test calls its entry here, which puts the moment of every answer in
  // the test's hands.
  const answers: (() => void)[] = []
  const fetch = vi.fn<(url: string, options: RequestInit) => Promise<object>>(async () => {
    await new Promise<void>((resolve) => answers.push(resolve))
    return { ok: true, status: 200, text: () => Promise.resolve('[74]') }
  })
  vi.stubGlobal('fetch', fetch)
  const page = effectScope()
  const { lists, ask } = page.run(() => useStatistics(ADDRESSES, (answer) => answer))!

  void ask('late')
  expect(lists.get('late')).toBe('awaited')
  // There is no wait before this call, so `ask` must reach `fetch` synchronously.
  answers[0]!()
  await flushPromises()
  expect([...lists]).toEqual([['late', [74]]])
  expect(new Headers(fetch.mock.calls[0]![1].headers).get('ZEVOReferer')).toContain(
    '?idRivenditore=4711&',
  )

  // The scope stops while this request is under way: its answer is dropped and the list stays
  // `awaited`.
  const late = ask('frequent')
  page.stop()
  answers[1]!()
  expect(await late).toBeUndefined()
  expect(await ask('late')).toBeUndefined()
  expect(lists.get('frequent')).toBe('awaited')
  // The third `ask` came after the stop and sent no request.
  expect(fetch).toHaveBeenCalledTimes(2)
})

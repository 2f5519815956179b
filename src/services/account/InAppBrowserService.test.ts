/*
 * Plays the hidden page by hand: `open` returns a stub whose handlers land in a map, and `raise`
 * fires them as the browser would. The tests check how each way of ending settles the promise, and
 * who closes the page.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { platform } from '@/platform'
import type { InAppPage, InAppPageDetail, InAppPageEvent } from '@/platform/inAppBrowser'
import { InAppBrowserService } from './InAppBrowserService'

const handlers = new Map<InAppPageEvent, (detail: InAppPageDetail) => void>()
const page = {
  show: vi.fn(),
  close: vi.fn(),
  injectScript: vi.fn(),
  on: (event, handler) => {
    handlers.set(event, handler)
    // Removing the handler lets the first test see that the service stopped listening.
    return () => handlers.delete(event)
  },
} satisfies InAppPage
const raise = (event: InAppPageEvent, detail: InAppPageDetail = {}) => handlers.get(event)?.(detail)

beforeEach(() => {
  page.close.mockClear()
  vi.spyOn(platform.inAppBrowser, 'open').mockReturnValue(page)
})

it('hands out the first message of the page that was opened, and leaves the page open', async () => {
  const outcome = new InAppBrowserService().open('https://host/gra?key=1', { script: 'https://s' })
  raise('loadstart', { url: 'https://other/x' })
  // Ignored, because the page was last seen at another origin than the one opened.
  raise('message', { data: 'from elsewhere' })
  raise('loadstop', { url: 'https://host/gra' })
  raise('message', { data: { token: 't' } })
  // Comes after the promise was settled and finds no handler left.
  raise('exit')
  expect(await outcome).toEqual({ data: { token: 't' }, ref: page })
  expect(page.injectScript).toHaveBeenCalledWith('https://s')
  expect(page.close).not.toHaveBeenCalled()
  expect(handlers.size).toBe(0)
})

it('ends with a page that closes, fails or stays silent', async () => {
  vi.useFakeTimers()
  const browser = new InAppBrowserService()
  const closed = browser.open('https://host/')
  raise('exit')
  expect(await closed).toBe('close')

  const failed = expect(browser.open('https://host/')).rejects.toThrow('error')
  raise('loaderror')
  await failed
  expect(page.close).toHaveBeenCalledTimes(1)

  const silent = expect(browser.open('https://host/')).rejects.toThrow('error')
  // Exactly the default wait, after which the service closes the page itself.
  await vi.advanceTimersByTimeAsync(20_000)
  await silent
  expect(page.close).toHaveBeenCalledTimes(2)
})

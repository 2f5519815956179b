/*
 * Runs configured actions through one ActionsService on the app's router, whose screens are
 * mocked, and reads the result from the address. What leaves the app is read from spies on the
 * platform instead. The service subscribes to LOAD-CONTENT when it is created, so a request on the
 * bus reaches the same instance as a direct call.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { subscribe } from '@/core/events/broadcast'
import type { ActionType } from '@/core/constants'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { platform, type InAppPage } from '@/platform'
import { router } from '@/router'
import { ActionsService, type ActionData } from './ActionsService'

vi.mock('@/router/screens')

const actions = new ActionsService(router, {})

// With /store as the start of each test, an action that leads nowhere shows as an unchanged
// address.
beforeEach(() => router.push('/store'))

describe('actions that lead to a screen', () => {
  // An info link is cut at "pages/": "giochi/marbo.html" gives the section "giochi" and the sub
  // "marbo". The link to "info/giochi.html" has no such part, so no route comes of it.
  it.each<[ActionType, ActionData, string]>([
    [
      'OPEN-COMPONENT',
      { target: 'component', link: '@archive10eMarbo@' },
      '/generic/archive10eMarbo',
    ],
    [
      'OPEN-LINK-INT',
      { link: 'https://r.example.test/info/pages/giochi/marbo.html', query: { from: 'menu' } },
      '/newsinfo/pages/giochi/marbo?from=menu',
    ],
    ['OPEN-LINK-INT', { link: 'https://r.example.test/info/giochi.html' }, '/store'],
    ['BACK-TO-HOME', {}, '/home'],
    ['ROUTER-NAVIGATE', { target: 'myCart' }, '/store/myCart'],
    ['ROUTER-NAVIGATE', { target: 'nowhere' }, '/store'],
    ['ROUTER-NAVIGATE', { target: 'generic' }, '/store'],
    ['OPEN-GAME-SCF', { target: 'vetrinaSF' }, '/store'],
    ['OPEN-MODAL', { target: 'login' }, '/store'],
  ])('%s with %o shows %s', async (type, data, address) => {
    actions.execAction(type, data)
    // execAction returns before the router has finished, so the address is right only after this.
    await flushPromises()
    expect(router.currentRoute.value.fullPath).toBe(address)
  })

  it('leads home instead of out of the app, going back from the screen it started with', async () => {
    // The router keeps the position of each entry in the history state. Position 0 makes this the
    // first one, with no screen before it.
    history.replaceState({ position: 0 }, '')
    actions.execAction('GO-BACK')
    await flushPromises()
    expect(router.currentRoute.value.path).toBe('/home')
  })

  it('does not open the info page that is shown, but another page of it', async () => {
    await router.push('/newsinfo/pages/giochi/marbo?from=menu')
    // Only the paths are compared, so the query of the page shown neither makes it a different
    // page nor gets lost.
    BUS.emit('LOAD-CONTENT', { target: 'internal', link: 'pages/giochi/marbo.html' })
    await flushPromises()
    expect(router.currentRoute.value.fullPath).toBe('/newsinfo/pages/giochi/marbo?from=menu')
    BUS.emit('LOAD-CONTENT', { target: 'internal', link: 'pages/giochi/marbo/regole.html' })
    await flushPromises()
    expect(router.currentRoute.value.path).toBe('/newsinfo/pages/giochi/marbo/regole')
  })
})

// Escapes that are there already stay, such as %2B, while a lone % becomes %25. Query values go in
// raw and are encoded with the whole address.
it.each<[string, Record<string, unknown> | undefined, string]>([
  ['https://x.example.test/a b', undefined, 'https://x.example.test/a%20b'],
  ['https://x.example.test/', { q: 'è vero', n: 1 }, 'https://x.example.test/?q=%C3%A8%20vero&n=1'],
  ['https://x.example.test/?t=a%2Bb%3D', undefined, 'https://x.example.test/?t=a%2Bb%3D'],
  ['https://x.example.test/?p=100%', undefined, 'https://x.example.test/?p=100%25'],
])('opens %s outside, encoded once', (link, query, address) => {
  const open = vi.spyOn(platform.systemBrowser, 'open').mockReturnValue()
  actions.execAction('OPEN-LINK-EXT', { link, query })
  actions.execAction('OPEN-LINK-EXT', { link, query }) // a double tap
  expect(open.mock.calls).toEqual([[address]])
})

describe('the in-app browser', () => {
  it('shows the page once it has loaded, and only a message when it fails', () => {
    // The test plays the page's part by calling the stored handlers. As each unsubscriber deletes
    // its entry, a size of 0 at the end proves that no listener outlived the failure.
    const handlers = new Map<string, Parameters<InAppPage['on']>[1]>()
    const page: InAppPage = {
      show: vi.fn(),
      close: vi.fn(),
      injectScript: vi.fn(),
      on: (event, handler) => {
        handlers.set(event, handler)
        return () => handlers.delete(event)
      },
    }
    const shown: unknown[] = []
    const stop = subscribe('alert:emit:toModule', (request) => shown.push(request?.message))
    vi.spyOn(platform, 'onDevice', 'get').mockReturnValue(true)
    vi.spyOn(platform.inAppBrowser, 'open').mockReturnValue(page)

    actions.loadContent({ target: 'inAppBrowser', link: 'https://x.example.test/' })
    handlers.get('loadstart')?.({})
    handlers.get('loadstart')?.({}) // a redirect
    expect(page.show).not.toHaveBeenCalled()
    handlers.get('loadstop')?.({})
    expect(page.show).toHaveBeenCalledOnce()
    handlers.get('loadstart')?.({}) // a link of the page
    handlers.get('loaderror')?.({})
    expect(page.close).toHaveBeenCalledOnce()
    expect(handlers.size).toBe(0)
    // One load asks for LOADING and then sends a request without a message. Two pairs stand for
    // the first load and the link, so the redirect has added nothing.
    const waiting = [ZEVO_MESSAGES.LOADING, undefined]
    expect(shown).toEqual([...waiting, ...waiting, ZEVO_MESSAGES.ERROR_IN_APP_BROWSER])
    stop()
  })
})

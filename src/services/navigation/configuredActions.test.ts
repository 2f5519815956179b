/*
 * Runs configured actions against a stubbed ActionsService and looks at what execAction is called
 * with. Plain actions go through the next tick, so those tests assert once before the wait or read
 * the last call after it. An honoured url is the exception and has to arrive synchronously.
 * Showcase requests are read back from session storage, and a throwing action must end in a
 * console warning.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import type { ActionsService } from './ActionsService'
import { runConfiguredAction } from './configuredActions'

/**
 * One mock serves the whole file, so its recorded calls and its throwing implementation have to be
 * reset before each test.
 */
const execAction = vi.fn<ActionsService['execAction']>()

beforeEach(() => {
  execAction.mockReset()
  stubService('ActionsService', { execAction })
})

it.each([
  [{ type: 'OPEN-SECTION', target: 'verify', query: { a: 1 } }, {}, 'verify'],
  [{ type: 'OPEN-LINK-EXT', target: 'https://a.test' }, { query: { b: 2 } }, 'https://a.test'],
  [{ type: 'OPEN-LINK-INT', target: 'pages/a/b.html' }, {}, 'pages/a/b.html'],
  [{ type: 'OPEN-GAME', target: 'verify' }, { honoursUrl: true }, null],
  [{ type: 'OPENGAME-SCF', target: 'vetrinaSF' }, {}, null],
  [{ type: 'OPEN-LINK-INT', target: 'pages/a/b.html', url: 'x' }, {}, 'pages/a/b.html'],
])('runs %o after the update', async (action, options, goal) => {
  runConfiguredAction(action, options)
  expect(execAction).not.toHaveBeenCalled()
  await nextTick()

  // A null goal means that nothing may run: OPEN-GAME has no branch of its own and brings no url,
  // and OPENGAME-SCF needs opensShowcases.
  if (!goal) return expect(execAction).not.toHaveBeenCalled()
  const [type, data] = execAction.mock.lastCall ?? []
  // For links the address sits in link while target becomes external or internal, so link is read
  // first; OPEN-SECTION hands over the action itself, which has only target.
  expect([type, data?.link ?? data?.target]).toEqual([action.type, goal])
  expect(data?.query).toEqual({ ...action, ...options }.query)
})

it('opens the address of a button at once, whatever the type', () => {
  const action = { type: 'OPEN-COMPONENT', target: 'component', url: '@archive10eMarbo@' }
  runConfiguredAction(action, { honoursUrl: true })
  expect(execAction).toHaveBeenCalledExactlyOnceWith('OPEN-COMPONENT', {
    target: 'component',
    link: '@archive10eMarbo@',
  })
})

it.each([
  [{ target: 'vetrinaSF', idGioco: 11080 }, 'ZEVOgameSF', { type: 'OPEN-GAME', gioco: 11080 }],
  [{ target: 'vetrinaSF' }, 'ZEVOgameSF', { type: 'OPEN-ALL' }],
  [{ target: 'vetrinaBigliettiSF' }, 'ZEVOgameBigliettiSF', { type: 'OPEN-ALL' }],
])('leaves %o a request for the showcase before it opens', async (members, key, request) => {
  const action = { type: 'OPENGAME-SCF', ...members }
  runConfiguredAction(action, { opensShowcases: true })
  // Read before the tick: the showcase must find its request when it opens.
  expect(JSON.parse(sessionStorage.getItem(key) ?? '')).toEqual(request)
  await nextTick()
  expect(execAction).toHaveBeenCalledExactlyOnceWith('OPEN-SECTION', action)
})

it('survives a failing action', async () => {
  expectConsole('warn', /configured action failed.*no router/)
  execAction.mockImplementation(() => {
    throw new Error('no router')
  })
  runConfiguredAction({ type: 'OPEN-SECTION', target: 'verify' })
  // The first wait runs the action, which throws inside the promise; the second gives the catch
  // handler time to log.
  await nextTick()
  await nextTick()
})

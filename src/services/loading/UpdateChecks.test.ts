/*
 * Checks how the running app reacts to a changed configuration file: with an answer to whoever
 * asked, a reload, a message or nothing. Most cases go through check(), which gives UpdateChecks
 * the document the page started with and lets fetch return a newer one. Router and reload are
 * mocks, and answers are collected from the bus. Unlike in the loader's tests, modules are not
 * reset, so bus listeners and appState.forceUpdate outlive a test and have to be put back by hand.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { Router } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { subscribe } from '@/core/events/broadcast'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import { beginWaiting } from '@/core/waiting'
import { UpdateChecks } from './UpdateChecks'

interface FileChange {
  MANUTENZIONE?: boolean
  CACHE_VERSION?: { value: number }
  APP?: { min: number; suggested?: number }
}

/**
 * A change replaces a whole entry, not single fields: passing APP with only min leaves no
 * suggested version. In these tests 9.2 is the running version, so 9.3 is too new for it and 9 is
 * not.
 */
const file = (change: FileChange = {}): RemoteConfiguration => ({
  check_version: {
    MANUTENZIONE: false,
    CHECK_UPDATE_TIME: { value: 10 },
    CACHE_VERSION: { value: 1 },
    APP: { min: 9 },
    ...change,
  },
})

describe('update re-check', () => {
  const reload = vi.fn()
  const push = vi.fn<() => Promise<void>>(() => Promise.resolve())
  // Not the home, so a restart has to navigate there before it reloads. Tests change the name to
  // move the player.
  const route = { name: 'store' }
  const router = { currentRoute: { value: route }, push } as unknown as Router
  const answers: string[] = []
  const take = (answer: string) => answers.push(answer)

  beforeEach(() => {
    vi.useFakeTimers()
    reload.mockClear()
    push.mockClear()
    answers.length = 0
    BUS.on('RESPONSE-CHECK-VERSION-UPDATE-confirm', take)
  })
  afterEach(() => {
    BUS.off('RESPONSE-CHECK-VERSION-UPDATE-confirm', take)
    vi.clearAllTimers()
  })

  // "loaded" is the state at page start, "fetched" what the server says now. A null requester
  // stands for the timer or the return to the foreground, where nobody waits for an answer.
  async function check(
    fetched: unknown,
    requester: string | null,
    { maintenance = false, loaded = file() } = {},
  ) {
    const checks = new UpdateChecks(router, reload)
    checks.maintenance = maintenance
    checks.follow(loaded)
    vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(fetched))))
    await checks.checkRemoteUpdate(requester)
  }

  // The columns are the fetched file, whether the page started in maintenance, the expected
  // answers and the number of reloads. Without versions for the channel the answer is OK although
  // CACHE_VERSION went from 1 to 2, because the versions are looked up first.
  it.each([
    ['nothing new', file(), false, ['OK'], 0],
    ['this very version is required', file({ APP: { min: 9.2 } }), false, ['OK'], 0],
    ['a newer version is required', file({ APP: { min: 9.3 } }), false, ['UPDATE'], 0],
    ['new remote contents', file({ CACHE_VERSION: { value: 2 } }), false, ['UPDATE'], 0],
    ['maintenance has begun', file({ MANUTENZIONE: true }), false, [], 1],
    ['maintenance goes on', file({ MANUTENZIONE: true }), true, [], 0],
    ['maintenance has ended', file(), true, [], 1],
    [
      'no versions for this channel',
      { check_version: { CACHE_VERSION: { value: 2 } } },
      false,
      ['OK'],
      0,
    ],
    ['no record at all', 'broken', false, ['ERROR'], 0],
  ])('%s', async (_name, fetched, maintenance, expected, reloads) => {
    await check(fetched, 'confirm', { maintenance })
    expect(answers).toEqual(expected)
    expect(reload).toHaveBeenCalledTimes(reloads)
    // Each restart leaves for the home first, so navigations and reloads come in equal numbers.
    expect(push).toHaveBeenCalledTimes(reloads)
  })

  // Each case has a way to begin and a way to end; what begin returns, such as the function that
  // ends the waiting, is handed to the latter.
  it.each([
    ['a game is open', () => showLayer('stack'), () => showLayer('main')],
    ['a check of winnings is shown', () => (route.name = 'verifyFS'), () => (route.name = 'store')],
    [
      'a purchase runs whose screen was left',
      beginWaiting,
      (end: unknown) => (end as () => void)(),
    ],
  ])('takes nothing away while %s, and reloads later by itself', async (_case, begin, leave) => {
    const begun = check(file({ CACHE_VERSION: { value: 2 } }), null)
    // The check has stopped at its fetch, so the player becomes busy before it looks whether a
    // reload would disturb.
    const underWay = begin() // while the file is fetched
    await begun
    await vi.advanceTimersByTimeAsync(60_000)
    expect(reload).not.toHaveBeenCalled()

    leave(underWay)
    // Looks come every 3 seconds and two in a row must find the player at rest, so the new check
    // starts after 6 seconds at most, within these 10.
    await vi.advanceTimersByTimeAsync(10_000)
    expect(reload).toHaveBeenCalledOnce()
  })

  // Both comparisons are strict: 9.2 is not greater than 9.2, so neither message appears.
  it('lets a player on exactly the required and the suggested version start', () => {
    const shown = vi.fn()
    const stop = subscribe('alert:emit:toModule', shown)
    const checks = new UpdateChecks(router, reload)
    checks.follow(file({ APP: { min: 9.2, suggested: 9.2 } }))
    checks.checkVersion()
    stop()
    expect(appState.forceUpdate).toBe(false)
    expect(shown).not.toHaveBeenCalled()
    expect(vi.getTimerCount()).toBe(1) // the first re-check
  })

  it('gives the app back once a required version is no longer required', async () => {
    const checks = new UpdateChecks(router, reload)
    const required = file({ APP: { min: 9.3 } })
    checks.follow(required)
    let fetched = required
    vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(fetched))))
    checks.checkVersion()
    // The first period ends with 9.3 still required, so the message stays and the page is kept.
    // The second finds 9 and reloads.
    await vi.advanceTimersByTimeAsync(10 * 60_000)
    expect(reload).not.toHaveBeenCalled()
    fetched = file()
    await vi.advanceTimersByTimeAsync(10 * 60_000)
    expect(reload).toHaveBeenCalledOnce()
    appState.forceUpdate = false
  })

  it.each([
    ['a browser, whose reload has brought no newer one', undefined, 'OK'],
    ['a phone, whose store has one', { isReady: true }, 'UPDATE'],
  ])('a version that was required from the start: %s', async (_where, shell, answer) => {
    vi.stubGlobal('NativeShell', shell)
    // The required version is 9.3 both at page start and now. In a browser that means a reload did
    // not help, so the purchase may go on; on a phone the store can still help.
    const required = file({ APP: { min: 9.3 } })
    await check(required, 'confirm', { loaded: required })
    expect(answers).toEqual([answer])
  })

  it.each([
    ['forced', { min: 9.3 }, /^Aggiorna l'app/, ['Riprova']],
    ['suggested', { min: 9, suggested: 9.3 }, /nuova versione/, ['Chiudi']],
  ])('an update can be %s without a text and a store', (_how, APP, text, buttons) => {
    const shown = vi.fn<Parameters<typeof subscribe<'alert:emit:toModule'>>[1]>()
    const stop = subscribe('alert:emit:toModule', shown)
    const checks = new UpdateChecks(router, reload)
    checks.follow(file({ APP }))
    checks.checkVersion()
    stop()
    // The forced case sets this flag in the shared appState, and a later check would take another
    // path with it.
    appState.forceUpdate = false
    const request = shown.mock.lastCall?.[0]
    expect(request?.message?.desc).toMatch(text)
    // Lengths are compared too, so exactly one button is expected: a retry when forced, a close
    // when suggested.
    expect(request?.buttons).toMatchObject(buttons.map((properties) => ({ properties })))
  })

  it('reloads for a required version when nobody waits, also if the home has gone', async () => {
    // Fails only the next navigation; the reload has to follow all the same.
    push.mockRejectedValueOnce(new Error('its code is no longer on the server'))
    await check(file({ APP: { min: 9.3 } }), null)
    expect(reload).toHaveBeenCalledOnce()
  })

  it('keeps one pending re-check, however often it is asked', async () => {
    const checks = new UpdateChecks(router, reload)
    checks.follow(file())
    vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(file()))))
    // Each call arms the timer again and clears the one before, so three calls leave one.
    await Promise.all([1, 2, 3].map(() => checks.checkRemoteUpdate(null)))
    expect(vi.getTimerCount()).toBe(1)
  })
})

/*
 * These tests open the online showcase in its frame and act as the embedded page, the player and
 * the app around them. `say` delivers a message from the page and returns what the section
 * answers, `address` reads what the frame shows, and `passed` lists the history entries. Logins
 * are made by changing the shared `CLIENT`, after which a tick must pass before the frame is read.
 * The cases cover addresses and history, who may ask for the session, the login message, full
 * screen and rotation, and the services that the page can request.
 */
import { flushPromises } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { noteShownMessage } from '@/core/waiting'
import { platform, PlatformError } from '@/platform'
import { noteEvents, openSection, PARTNER, session } from '@/services/frames/testing'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import vetrinaSF from './vetrinaSF.vue'

const GUEST =
  '?cacheVersion=7&kind=online_app_android&idRivenditore=2000&channelMessage=VETRINASCF&context=appLotterie'
/**
 * A player differs from a guest only in this stretch: account and token are added, and the
 * player's own retailer replaces the default one.
 */
const PLAYER = GUEST.replace(
  'idRivenditore=2000',
  'idConto=555&token=token+of+555&idRivenditore=1001',
)
const DEVICE = '&tokenapp=ZEVO1a2b&appVersion=9.2'

/**
 * `settings` are added to the service's own configuration, beside the address of its first page.
 */
function open(settings = {}) {
  CLIENT.defaultVendorIdSCF = '2000'
  const urlRemoteVetrinaSF = { value: `${PARTNER}/online/`, ...settings }
  return openSection(vetrinaSF, 'vetrinaSF', { urlRemoteVetrinaSF })
}

async function logIn(id = '555') {
  Object.assign(CLIENT, { stateClientSCF: session(id), loggedSCF: true })
  await nextTick()
}

async function logOut() {
  Object.assign(CLIENT, { stateClientSCF: null, loggedSCF: false })
  await nextTick()
}

it('keeps a game through login and logout, and never shows an earlier login on the way back', async () => {
  // The slash in the game's number has to come out as %2F, or it would split the path. The entry
  // is removed once read, so that a later opening does not start this game again.
  sessionStorage.setItem('ZEVOgameSF', '{"type":"OPEN-GAME","gioco":"10/0"}')
  const { address, say, back, passed } = await open()
  expect(sessionStorage.getItem('ZEVOgameSF')).toBeNull()
  expect(address()).toBe(`/online/giochi/10%2F0${GUEST}&mode=tryGame${DEVICE}`)
  await logIn()
  expect(address()).toBe(`/online/giochi/10%2F0${PLAYER}&mode=playGame${DEVICE}`)

  // The page's own `token=1` is dropped in favour of the session's, while the fragment survives
  // and stays behind the whole query.
  await say({ channelMessage: 'VETRINASCF', action: 'change-view', url: 'regole?token=1#premi' })
  expect(address()).toBe(`/online/regole${PLAYER}${DEVICE}#premi`)
  CLIENT.stateClientSCF!.saldoContoGioco = 2
  await logOut()
  expect(address()).toBe(`/online/regole${GUEST}${DEVICE}#premi`)
  // The game was left while the player was logged in. Its address is built again on the way back,
  // so it now says tryGame and holds no token.
  await back()
  expect(address()).toBe(`/online/giochi/10%2F0${GUEST}&mode=tryGame${DEVICE}`)
  expect(passed).toEqual(['vetrinaSF'])
})

it('goes back page by page, and begins anew when it is opened again', async () => {
  // With this setting on, the frame's address must not show the token even though the player is
  // logged in, which is checked further down.
  const { address, say, back, passed } = await open({ removeGetParameters: { enabled: true } })
  await logIn()
  const turnTo = (url?: string) => say({ channelMessage: 'VETRINASCF', action: 'change-view', url })
  const path = () => address().split('?')[0]

  await turnTo('uno')
  await turnTo('due')
  await back()
  expect(path()).toBe('/online/uno')
  // Without an address the section turns to its first page, and that is a new step in the history.
  // The number 2 went to `due` and is not given out again, hence `vetrinaSF-3`.
  await turnTo()
  expect(path()).toBe('/online/')
  expect(passed).toEqual(['vetrinaSF', 'vetrinaSF-1', 'vetrinaSF-3'])
  await back()
  await back()
  expect(path()).toBe('/online/')
  // Back at the start the numbering begins again, so this page is `vetrinaSF-1`.
  await turnTo('tre')
  expect(passed).toEqual(['vetrinaSF', 'vetrinaSF-1'])
  expect(address()).not.toContain('token=')

  // The entry named here is the one that already shows `tre`, so nothing may change.
  BUS.emit('NEW-VIEW-SECTION', 'vetrinaSF', 'vetrinaSF-1', true, null)
  await nextTick()
  expect(path()).toBe('/online/tre')
  // Leaving empties the frame, and a logout in the meantime must not fill it. Only the next
  // opening loads a page, the one stored for it.
  BUS.emit('EXIT-CURRENT-SELECTED', 'vetrinaSF')
  await logOut()
  expect(address()).toBe('')
  sessionStorage.setItem('ZEVOinitVRT', JSON.stringify({ url: `${PARTNER}/online/quattro` }))
  BUS.emit('CURRENT-SELECTED', 'vetrinaSF')
  await nextTick()
  expect(path()).toBe('/online/quattro')
})

// Each address fails in its own way: another site, a script, a blob whose origin reads as the
// partner's, an address that takes over the current scheme, and one that cannot be parsed.
it.each([
  'https://evil.test/online/',
  'javascript:alert(1)',
  `blob:${PARTNER}/online/`,
  '//evil.test',
  'http://[',
])('shows its own first page in place of %s', async (url) => {
  sessionStorage.setItem('ZEVOinitVRT', JSON.stringify({ url }))
  expectConsole('warn', /^\[frames\] a page of another site is refused$/)
  const { address } = await open()
  expect(address()).toBe(`/online/${GUEST}${DEVICE}`)
})

it('tells the player only to its own page', async () => {
  const { say } = await open()
  await logIn()
  CLIENT.ZEVOReferer = 'https://service.test?idRivenditore=1001&_=5'
  const ask = { channelMessage: 'VETRINASCF', action: 'ASK-CREDENTIAL' }
  // The three refusals differ in one point each: a foreign origin, a window other than the frame,
  // and the channel of another showcase. The same question is answered once all three are right.
  expect(await say(ask, { origin: 'https://evil.test' })).toEqual([])
  expect(await say(ask, { source: window })).toEqual([])
  expect(await say({ ...ask, channelMessage: 'VETRINANIVRA' })).toEqual([])
  const data = { accountId: '555', token: 'token of 555' }
  expect(await say(ask)).toEqual([
    { channelMessage: 'VETRINASCF', action: 'SEND-CREDENTIAL', data },
  ])
  // `logged` is false because `logIn` sets only `loggedSCF`. The device's name keeps its
  // punctuation here, while the address carries it as ZEVO1a2b.
  expect(await say({ ...ask, type: 'READY' })).toMatchObject([
    {
      type: 'init',
      data: { logged: false, user: { idRivenditore: '1001' }, deviceID: 'ZEVO_1a-2b' },
    },
  ])
})

// The second player has an account but no session on this platform, so `logged` is true while
// `loggedSCF` is not.
it.each([
  ['a guest', {}, 'NON_LOGGATO', ['CHIUDI', 'OK']],
  ['a player whose retailer sells none', { logged: true }, 'NON_LOGGATO_SCF', ['OK']],
] as const)('asks %s to log in', async (_, client, message, buttons) => {
  const box = watchMessageBox()
  const { say } = await open()
  Object.assign(CLIENT, client)
  await say({ channelMessage: 'VETRINASCF', action: 'login' })
  expect(box.shown?.message).toEqual(ZEVO_MESSAGES[message])
  expect(box.shown?.buttons).toMatchObject(buttons.map((properties) => ({ properties })))
})

it('hears the next tap at once, but lets the player get away from a page that asks by itself', async () => {
  const box = watchMessageBox()
  const { say } = await open()
  const ask = () => say({ channelMessage: 'VETRINASCF', action: 'login' })
  // Tells the app that the message no longer waits for an answer, as when the player closes it.
  const close = () => noteShownMessage({ message: box.shown!.message!, awaitsAnswer: false })
  await ask()
  close()
  await ask()
  expect(box.history).toHaveLength(2)

  // A request that arrives while the message stands cannot come from a tap, so the page is asking
  // by itself. It shows no box, and neither does the next one right after the closing; the history
  // stays at two until three seconds later.
  await ask() // under the message, where no tap reaches the page
  close()
  await ask()
  expect(box.history).toHaveLength(2)
  // Must be read before the clock is replaced; afterwards the time stands still at this value.
  const later = performance.now() + 3000
  vi.spyOn(performance, 'now').mockReturnValue(later)
  await ask()
  expect(box.history).toHaveLength(3)
})

it('gives the bars back and holds the screen upright, however its full screen ends', async () => {
  const lock = vi.spyOn(platform.orientation, 'lockToPortrait').mockResolvedValue()
  const unlock = vi.spyOn(platform.orientation, 'unlock').mockReturnValue()
  const events = noteEvents('toggle-fullscreen')
  const { address, say, takeDown } = await open()
  const act = (action: string, more = {}) => say({ channelMessage: 'VETRINASCF', action, ...more })

  // Nothing has been unlocked yet, so there is nothing to hold upright again.
  await act('UNLOCK-ROTATE', { data: false })
  expect(lock).not.toHaveBeenCalled()
  // Four ways out of full screen: the page closes it, the page turns, the app forces it, or the
  // player leaves the section. Each has to give exactly one event and one lock.
  for (const end of [
    () => act('fullscreenClose'),
    () => act('change-view', { url: 'altro' }),
    () => BUS.emit('FORCE-TOGGLE-FULLSCREEN', false),
    () => BUS.emit('EXIT-CURRENT-SELECTED', 'vetrinaSF'),
  ]) {
    // Emptied in place, because the listeners go on adding to this same array.
    events.length = 0
    // Cleared in each round so that the count below is that of one ending. `unlock` is not cleared
    // and therefore reaches four after the loop.
    lock.mockClear()
    await act('fullscreenOpen')
    await act('UNLOCK-ROTATE', { data: true })
    await end()
    expect(events).toEqual([
      ['toggle-fullscreen', true],
      ['toggle-fullscreen', false],
    ])
    expect(lock).toHaveBeenCalledOnce()
    await nextTick()
    // The source text of the function tells which round this is: only the forced end marks the
    // address, so that the page can learn of it.
    if (String(end).includes('FORCE')) expect(address()).toMatch(/&forceClose=true$/)
  }
  expect(unlock).toHaveBeenCalledTimes(4)
  // The last round has already locked the screen, so taking the section down must not lock it a
  // second time; the count is still that round's one.
  await takeDown()
  expect(lock).toHaveBeenCalledOnce()
})

// Android receives the pattern as it is, while iOS gets the single value 1000 in place of it. An
// empty list passes unchanged on iOS too.
it.each([
  ['APP_ANDROID', [200, 100, 200], [200, 100, 200]],
  ['APP_IOS', [200, 100, 200], 1000],
  ['APP_IOS', [], []],
] as const)('vibrates on %s for %o', async (channel, vibrate, expected) => {
  const vibration = vi.spyOn(platform.vibration, 'vibrate').mockReturnValue()
  const { say } = await open()
  ZEVO_CONFIGURATIONS.channel = channel
  await say({ channelMessage: 'VETRINASCF', action: 'vibrate', vibrate })
  expect(vibration).toHaveBeenCalledExactlyOnceWith(expected)
})

it('keeps the texts of the page away from those of the app, and leaves the plays their room', async () => {
  localStorage.setItem('ZEVOMyCart', 'ours')
  const { say } = await open()
  const act = (action: string, data: object) => say({ channelMessage: 'VETRINASCF', action, data })
  // The answer is found in the first message that the section sends back. An unknown key gives an
  // empty object and not null.
  const read = async (key: string) => (await act('SCF_GET_LOCAL_STORAGE', { key }))[0]!.data
  const write = (key: string, data: string) => act('SCF_SET_LOCAL_STORAGE', { key, data })
  expect(await read('ZEVOMyCart')).toEqual({ key: 'ZEVOMyCart', data: {} })
  await write('ZEVOMyCart', 'theirs')
  expect(await read('ZEVOMyCart')).toEqual({ key: 'ZEVOMyCart', data: 'theirs' })
  expect(localStorage.getItem('ZEVOMyCart')).toBe('ours')

  // Names count as well as values, and the limit is 500,000. The earlier text takes 30 characters,
  // and `one` and `two` take 249,017 each, 498,064 in all, so `three` is refused. Once `one` holds
  // only `short`, the sum with `three` is 498,088 and fits.
  const half = 'x'.repeat(249_000)
  for (const key of ['one', 'two', 'three']) await write(key, half)
  expect(await read('two')).toEqual({ key: 'two', data: half })
  expect(await read('three')).toEqual({ key: 'three', data: {} })
  await write('one', 'short')
  await write('three', half)
  expect(await read('three')).toEqual({ key: 'three', data: half })
})

it('asks for one balance at a time, and once more for what has changed meanwhile', async () => {
  // Each request stays open until the test calls its entry here, which shows how many are under
  // way.
  const answers: (() => void)[] = []
  const getBill = () => new Promise<void>((resolve) => answers.push(resolve))
  stubService('AuthService', { getBill })
  const { say } = await open()
  await logIn()
  // The first message sends a request; the other four arrive while it is open and are gathered
  // into a single repeat.
  for (let count = 0; count < 5; count += 1) {
    await say({ channelMessage: 'VETRINASCF', action: 'updateSaldo' })
  }
  expect(answers).toHaveLength(1)
  vi.useFakeTimers()
  // The first answer sets off the one repeat, which makes two. The second answer sets off nothing,
  // since no message has come meanwhile.
  for (const time of [0, 1]) {
    answers[time]!()
    await vi.advanceTimersByTimeAsync(1000)
    expect(answers).toHaveLength(2)
  }
})

it('hands a resource pack, or its failure, only to the page that has asked', async () => {
  const fetching = vi.spyOn(platform.resourcePacks, 'fetch')
  const { say } = await open()
  const ask = () => say({ channelMessage: 'VETRINASCF', action: 'downloadResource', tag: 'uno' })

  fetching.mockResolvedValueOnce('app://pack')
  // The pack arrives after the message has been handled, so the list of answers fills later and
  // has to be waited for.
  const answered = await ask()
  await vi.waitFor(() =>
    expect(answered).toMatchObject([{ action: 'shareODR', path: 'app://pack' }]),
  )
  // A refusal hands on the facility's own error, here the object with code 7. For other errors the
  // page gets their text.
  for (const [error, told] of [
    [new PlatformError('ODRManager', 'refused', { code: 7 }), { code: 7 }],
    [new PlatformError('ODRManager', 'unavailable'), 'ODRManager is unavailable'],
  ] as const) {
    fetching.mockRejectedValueOnce(error)
    const refused = await ask()
    await vi.waitFor(() => expect(refused).toMatchObject([{ action: 'errorODR', error: told }]))
  }

  // Keeps the pack back until the page that asked has been replaced and the next one has loaded.
  let deliver: (path: string) => void = () => {}
  fetching.mockReturnValueOnce(new Promise((resolve) => (deliver = resolve)))
  await ask()
  await say({ channelMessage: 'VETRINASCF', action: 'change-view', url: 'altro' })
  const next = await say({ channelMessage: 'VETRINASCF', type: 'LOADED' })
  deliver('app://late')
  // Gives the late pack every chance to be sent before the list is found empty.
  await flushPromises()
  expect(next).toEqual([])
})

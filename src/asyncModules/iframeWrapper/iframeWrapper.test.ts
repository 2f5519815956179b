/*
 * Drives the wrapper of an embedded game from both sides: messages are spoken as the page in the
 * iframe, and bus events are sent as the app. The tests read what the page was told, which message
 * is shown and which view changes were asked for. They follow a running game, one that is left
 * while it loads, and a page that never reports itself.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { noteEvents, PARTNER } from '@/services/frames/testing'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { watchMessageBox } from '@/testing/watchMessageBox'
import iframeWrapper from './iframeWrapper.vue'

// A wrapper left mounted would go on listening to the bus that the tests share.
enableAutoUnmount(afterEach)

const TO_APP = 'IFRAME_WRAPPER:APPtoWRAPPER:'
const EXIT = [{ type: 'IFRAME_WRAPPER:WRAPPERtoAPP:EXIT' }, PARTNER]
const { viewEmit_CloseIFrameGame, viewEmit_No_CloseIFrameGame } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW

function open() {
  const extraData = { target: 'OPEN_IFRAME_WRAPPER', link: `${PARTNER}/game?a=1#board` }
  const app = mount(iframeWrapper, { props: { extraData } })
  const page = speakAsFrame(app.get('iframe').element, PARTNER)
  // This is the mock's own list of calls, so it goes on growing after the return and can be
  // emptied in place.
  return { app, ...page, heard: page.postMessage.mock.calls }
}

it('asks before a running game is left, and tells the page in time', () => {
  // The fixed clock makes the address predictable: the 5 comes back as v=5, placed before the
  // fragment.
  vi.spyOn(Date, 'now').mockReturnValue(5)
  const box = watchMessageBox()
  const events = noteEvents('CHANGE-VIEW-SECTION')
  const { app, say, heard } = open()
  expect(app.get('iframe').attributes('src')).toBe(`${PARTNER}/game?a=1&v=5#board`)
  say({ type: 'FRAME:REQUESTCONFIG' })
  say({ type: `${TO_APP}LOADED` })
  expect(box.shown).toBeUndefined()

  // A reset and a step to another section ask nothing; only the third event, to My10eMarbo without
  // a reset, brings the question.
  BUS.emit('NEW-VIEW-SECTION', 'My10eMarbo', 'iframeWrapper-game', true, null)
  BUS.emit('NEW-VIEW-SECTION', 'marbo', 'iframeWrapper-game', false, null)
  expect(box.shown).toBeUndefined()
  BUS.emit('NEW-VIEW-SECTION', 'My10eMarbo', 'iframeWrapper-game', false, null)
  expect(box.shown).toMatchObject({
    message: ZEVO_MESSAGES.CONFERMA_CHIUSURA_IFRAMEWRAPPER,
    buttons: [{ action: viewEmit_CloseIFrameGame }, { action: viewEmit_No_CloseIFrameGame }],
  })

  BUS.emit('EXIT-CURRENT-SELECTED', 'iframeWrapper')
  expect(box.shown).toBeUndefined()
  // Drops what the page has heard up to here, so that only the answers to the question count.
  heard.length = 0

  // Going on tells the page nothing, while leaving sends it a single EXIT.
  BUS.emit(viewEmit_No_CloseIFrameGame)
  expect(heard).toEqual([])
  BUS.emit(viewEmit_CloseIFrameGame)
  expect(heard).toEqual([EXIT])
  expect(events.map(([, section]) => section)).toEqual([
    'iframeWrapper-game',
    'iframeWrapper-game',
    'home',
  ])
})

it('frees who leaves while it loads, and hears no more of the page', async () => {
  vi.useFakeTimers()
  sessionStorage.setItem('REPLAY_MY10EMARBO', '{}')
  const box = watchMessageBox()
  const events = noteEvents('CHANGE-VIEW-SECTION')
  const { app, say, heard } = open()
  expect(box.shown?.message).toEqual(ZEVO_MESSAGES.LOADING)
  BUS.emit('EXIT-CURRENT-SELECTED', 'iframeWrapper')
  expect(box.shown).toBeUndefined()
  expect(heard).toEqual([EXIT])

  // The iframe stays for up to a second after its data is gone, and in that time the page's
  // messages have no effect.
  await app.setProps({ extraData: null })
  say({ type: `${TO_APP}READY` })
  say({ type: `${TO_APP}LOADED` })
  expect(heard).toHaveLength(1)
  expect(app.find('iframe').exists()).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(app.find('iframe').exists()).toBe(false)

  // The 20 seconds that lead home in the next test pass here without a view change, since the
  // wrapper has already been left.
  vi.advanceTimersByTime(20_000)
  expect(events).toEqual([])
  app.unmount()
  expect(sessionStorage.getItem('REPLAY_MY10EMARBO')).toBeNull()
})

it('leads home when the page does not report itself', () => {
  vi.useFakeTimers()
  const box = watchMessageBox()
  const events = noteEvents('CHANGE-VIEW-SECTION')
  open()
  vi.advanceTimersByTime(20_000)
  expect(box.shown?.message).toEqual(ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE)
  expect(events).toEqual([['CHANGE-VIEW-SECTION', 'home']])
})

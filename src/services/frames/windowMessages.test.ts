/*
 * Feeds synthetic message events to the relay and observes which of them reach the bus or the
 * owner of a frame. Each test starts from the same configured addresses, and the last two add the
 * origin of a section's frame to them. The last one also follows the way back, from the channel to
 * the window in the frame.
 */
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { useFrameChannel } from './useFrameChannel'
import { allowConfiguredOrigins, allowFrameOrigin, relayWindowMessage } from './windowMessages'

const SHOPS = 'https://shops.example.test'
const RETAILER = 'https://retailer.example.test'
const envelope = { channelMessage: 'STORELOCATOR', type: 'APP.INIT' }

const onShops = vi.fn()
beforeEach(() => {
  onShops.mockClear()
  BUS.on('POST-MESSAGE-STORELOCATOR', onShops)
  allowConfiguredOrigins({
    services: { urlRemoteStoreLocator: { value: `${SHOPS}/locator/`, container: 'app' } },
    deepLinksMap: {
      game: { target: 'OPEN_IFRAME_WRAPPER', link: 'https://games.example.test/' },
      site: { target: 'EXTERNAL_LINK', link: 'https://elsewhere.example.test/' },
    },
  })
})
afterEach(() => BUS.off('POST-MESSAGE-STORELOCATOR', onShops))

const receive = (origin: string, data: unknown, source: Window | null = null) =>
  relayWindowMessage(new MessageEvent('message', { origin, data, source }))

it('raises the messages of configured pages with their sender', () => {
  receive(SHOPS, envelope, window)
  expect(onShops).toHaveBeenCalledExactlyOnceWith(envelope, { origin: SHOPS, source: window })
  receive('https://games.example.test', envelope)
  expect(onShops).toHaveBeenCalledTimes(2)
})

it.each([
  ['another site', 'https://shops.example.test.evil.test', envelope],
  ['a page that opens outside the app', 'https://elsewhere.example.test', envelope],
  ['a page without an origin', 'null', envelope],
  ['a text', SHOPS, 'STORELOCATOR'],
  ['a message without a channel', SHOPS, { type: 'APP.INIT' }],
])('drops %s', (_, origin, data) => {
  // Watches `emit` itself rather than one channel, so an event of an unexpected name would be
  // noticed too.
  const onAny = vi.spyOn(BUS, 'emit')
  receive(origin, data)
  expect(onAny).not.toHaveBeenCalled()
})

it('hears the page of a section as long as one frame shows it', () => {
  // The two addresses share an origin but hold an entry each, so taking back the first leaves the
  // origin allowed until the second is taken back as well.
  const forget = [allowFrameOrigin(`${RETAILER}/one`), allowFrameOrigin(`${RETAILER}/two`)]
  forget[0]?.()
  receive(RETAILER, envelope)
  expect(onShops).toHaveBeenCalledOnce()
  forget[1]?.()
  receive(RETAILER, envelope)
  expect(onShops).toHaveBeenCalledOnce()
})

it('talks with its own frame alone, and to the origin placed there', () => {
  const contentWindow = { postMessage: vi.fn() } as unknown as Window
  const frame = { contentWindow } as HTMLIFrameElement
  const onMessage = vi.fn()
  const section = effectScope()
  const { sendMessage, postText } = section.run(() =>
    useFrameChannel(
      'STORELOCATOR',
      () => frame,
      () => `${RETAILER}/page?token=1`,
      onMessage,
      { answersAs: 'SHOPS:' },
    ),
  )!

  // The first message has the right window but another origin, the second the right origin but
  // another window. Both origins pass the relay, so it is the channel that must tell them apart.
  receive(SHOPS, envelope, contentWindow)
  receive(RETAILER, envelope, window)
  expect(onMessage).not.toHaveBeenCalled()
  receive(RETAILER, envelope, contentWindow)
  expect(onMessage).toHaveBeenCalledExactlyOnceWith(envelope)

  sendMessage({ type: 'init', data: { logged: false } })
  postText('QRCODE_SAVED')
  // The target is the bare origin, without path or query. The object gains the `answersAs` name as
  // its channel, while the text goes out unwrapped.
  expect(vi.mocked(contentWindow.postMessage).mock.calls).toEqual([
    [{ channelMessage: 'SHOPS:', type: 'init', data: { logged: false } }, RETAILER],
    ['QRCODE_SAVED', RETAILER],
  ])

  section.stop()
  receive(RETAILER, envelope, contentWindow)
  expect(onMessage).toHaveBeenCalledOnce()
})

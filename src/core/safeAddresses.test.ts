/*
 * Sends each address through the four ways out of the app and records which of them let it pass.
 * The native openers are replaced by stubs that note their name in `reached`, while the frame and
 * the link are judged by the value they would receive.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import Button from '@/components/ui/Button.vue'
import { openExternal } from '@/services/navigation/openExternal'
import { openInAppPage } from '@/services/navigation/openInAppPage'
import { frameAddress } from './safeAddresses'

afterEach(() => {
  vi.unstubAllGlobals()
})

/**
 * The names stand in the order in which the test tries the ways, because `toEqual` compares the
 * order too.
 */
const EVERYWHERE = ['frame', 'system browser', 'in-app browser', 'link']
const NOT_FRAMED = EVERYWHERE.slice(1)

// The URL parser drops the leading blank and the tab, so " Java\tScript:run()" reads as
// `javascript:`. The last two rows have no scheme and do not parse without a base.
it.each([
  ['https://x.example.test/a?b=1', EVERYWHERE],
  ['HTTP://x.example.test', EVERYWHERE],
  ['tel:+39800000000', NOT_FRAMED],
  ['mailto:aiuto@x.example.test', NOT_FRAMED],
  ['market://details?id=it.example.brivana', NOT_FRAMED],
  ['itms-apps://x.example.test/app/id1', NOT_FRAMED],
  ['javascript:run()//https://x.example.test', []],
  [' Java\tScript:run()', []],
  ['intent://x.example.test#Intent;scheme=https;end', []],
  ['file:///data/secret', []],
  ['data:text/html,<script>run()</script>', []],
  ['blob:https://x.example.test/1', []],
  ['itms-services://?action=download-manifest', []],
  ['httpx://x.example.test', []],
  ['//x.example.test', []],
  ['index.html', []],
])('lets %j go to %j', (address, places) => {
  const reached: string[] = []
  vi.stubGlobal('NativeShell', { isReady: true })
  vi.stubGlobal('SystemBrowser', { open: () => reached.push('system browser') })
  vi.stubGlobal('InAppBrowser', {
    open() {
      reached.push('in-app browser')
      return new EventTarget()
    },
  })

  if (frameAddress(address)) reached.push('frame')
  openExternal(address)
  openInAppPage(address)
  const button = mount(Button, { props: { action: { href: address } } })
  if (button.attributes('href')) reached.push('link')
  expect(reached).toEqual(places)
})

it('logs the scheme of what it refuses, and nothing that may be a token', () => {
  // Comparing the whole list of calls also fails on a second line that would print the address.
  const log = vi.spyOn(console, 'info')
  openExternal('intent://x.example.test?token=secret')
  expect(log.mock.calls).toEqual([['[address] refused', 'intent:']])
})

/*
 * Checks which window messages the modal obeys. Built MessageEvents go through relayWindowMessage,
 * and those from another origin or another window must have no effect. The valid CLOSE comes last,
 * so an empty log before it proves that the earlier ones were ignored.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { relayWindowMessage } from '@/services/frames/windowMessages'
import ModalIframe from './ModalIframe.vue'

it('acts on its own page alone', () => {
  const wrapper = mount(ModalIframe, {
    props: { url: 'https://r.example/p?t=a%2Fb' },
  })
  const frame = wrapper.get('iframe').element
  // The escape %2F survives, and the two channel parameters follow the query already there.
  expect(frame.src).toBe('https://r.example/p?t=a%2Fb&channelMessage=BRVTIFRAME&channelApp=APP')

  const opened = vi.fn()
  BUS.on('LOAD-CONTENT', opened)
  const post = (message: object, origin = 'https://r.example', source = frame.contentWindow) =>
    relayWindowMessage(
      new MessageEvent('message', {
        data: { channelMessage: 'BRVTIFRAME', ...message },
        origin,
        source,
      }),
    )

  post({ type: 'CLOSE' }, 'https://elsewhere.example')
  // Passing undefined brings in the default origin, so the source alone is wrong here.
  post({ type: 'CLOSE' }, undefined, window)
  // Without a url there is nothing to open, so the log below holds one entry and not two.
  post({ type: 'OPEN-LINK-EXT' })
  post({ type: 'OPEN-LINK-EXT', url: 'https://r.example/terms' })
  expect(opened.mock.calls).toEqual([[{ target: 'external', link: 'https://r.example/terms' }]])
  expect(wrapper.emitted('close')).toBeUndefined()

  post({ type: 'CLOSE' })
  expect(wrapper.emitted('close')).toHaveLength(1)

  wrapper.unmount()
  BUS.off('LOAD-CONTENT', opened)
  expect(BUS.size).toBe(0)
})

// Neither is an absolute web address; the modal emits its close while mounting and draws no frame.
it.each(['page.html', 'javascript:run()'])('closes at once for %s', (url) => {
  const wrapper = mount(ModalIframe, { props: { url } })
  expect(wrapper.find('iframe').exists()).toBe(false)
  expect(wrapper.emitted('close')).toHaveLength(1)
})

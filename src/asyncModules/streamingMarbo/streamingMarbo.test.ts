/*
 * Checks the ways out of the live page on a single mounted page. The network refuses everything,
 * so no player can be had from the start. The calls of the stubbed `execAction` then tell whether
 * the page leads home or one step back.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import LivePage from './streamingMarbo.vue'

const remoteConfig = {
  HOME_CONFIGURATIONS_CMS: {
    globalConfigurations: {
      streamingMarboAttivazione: {
        videoPlayerConfig: { videoSrc: { js: 'a.js', css: 'a.css' }, options: {} },
      },
    },
  },
}

it('leads home when its layer is left or no player can be had, and one step back when closed', async () => {
  vi.useFakeTimers() // the player tidies up late
  vi.stubGlobal('fetch', () => Promise.reject(new Error('no network')))
  const box = watchMessageBox()
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  const page = mount(LivePage, { props: { remoteConfig } })
  await flushPromises()
  expect(box.shown?.message).toEqual(ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE)
  expect(execAction).toHaveBeenCalledWith('BACK-TO-HOME')

  // Drops the call made for the missing player, so that the list below holds just leaving and
  // closing.
  execAction.mockClear()
  const leave = (name: string, opened: boolean) =>
    BUS.emit('BACK-FOR-CURRENT-MODAL-LAYER', { opened, name })
  // Neither of these two leaves the page: one names another layer, the other says that this layer
  // was opened.
  leave('archivioStreamingMarbo', false)
  leave('streamingMarbo', true)
  expect(execAction).not.toHaveBeenCalled()
  leave('streamingMarbo', false)
  await page.get('[aria-label="Chiudi"]').trigger('click')
  expect(execAction.mock.calls).toEqual([['BACK-TO-HOME'], ['GO-BACK']])
  page.unmount()
  // Lets the late tidying run within this test, after the page has gone.
  vi.runAllTimers()
})

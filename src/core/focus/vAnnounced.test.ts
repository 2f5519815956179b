/*
 * Follows one outcome through its life on a mounted screen: it arrives while a box is open, is
 * announced once the box has closed, and goes while its button has the focus. The fake clock lets
 * the waiting announcement come and, later, be cleared.
 */
import { mount } from '@vue/test-utils'
import { effectScope, nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { useAnnouncement } from './announce'
import { openBox } from './openBoxes'
import { vAnnounced } from './vAnnounced'

const SCREEN = `
  <main tabindex="-1" data-screen>
    <h1>Estrazione</h1>
    <section v-if="outcome" v-announced><p>{{ outcome }}</p><button>Vai</button></section>
  </main>`

it('says what comes once the page is free, each text once, and hands the focus back', async () => {
  vi.useFakeTimers()
  const region = effectScope()
  const announcement = region.run(useAnnouncement)!
  const screen = mount(
    { template: SCREEN, props: ['outcome', 'other'], directives: { announced: vAnnounced } },
    { attachTo: document.body },
  )
  const box = document.body.appendChild(document.createElement('div'))
  const closeBox = openBox(box)
  await screen.setProps({ outcome: 'Hai vinto' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(announcement.value).toBe('')
  closeBox()
  await vi.advanceTimersByTimeAsync(1000)
  expect(announcement.value).toBe('Hai vinto Vai')

  await vi.advanceTimersByTimeAsync(10_000)
  // The new prop renders the screen again, so `updated` runs with the text already remembered for
  // this element. A second announcement would show up here, as the region has been emptied
  // meanwhile.
  await screen.setProps({ other: 1 })
  await vi.advanceTimersByTimeAsync(1000)
  expect(announcement.value).toBe('')

  screen.get('button').element.focus()
  await screen.setProps({ outcome: '' })
  await nextTick()
  expect(document.activeElement).toBe(screen.get('h1').element)
  screen.unmount()
  region.stop()
})

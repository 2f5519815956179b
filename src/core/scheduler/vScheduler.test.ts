/*
 * Mounts two scheduled elements to see which one the directive leaves in the page.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { defineComponent, h, withDirectives } from 'vue'
import { vScheduler } from './vScheduler'

it('takes out what is not admitted, and can still be unmounted', () => {
  const banner = (name: string, isEnabled: boolean) =>
    withDirectives(h('p', name), [
      [vScheduler, { scheduler: { enabled: isEnabled, logged: true }, schedulerContent: {} }],
    ])
  const Banners = defineComponent(() => () => h('div', [banner('one', true), banner('two', false)]))

  const page = mount(Banners)
  // "one" wants a login that the empty context lacks; "two" has its schedule switched off, which
  // means shown.
  expect(page.text()).toBe('two')
  page.unmount()
})

import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { handOver } from './openBoxes'
import { vSettledTap } from './vSettledTap'

it('lets a finger through a moment after it has appeared, or was uncovered', async () => {
  vi.useFakeTimers()
  const template = '<button v-settled-tap></button>'
  const button = mount({ template, directives: { settledTap: vSettledTap } })
  const takesTaps = () => button.element.style.pointerEvents !== 'none'
  expect(takesTaps()).toBe(false)
  vi.runAllTimers()
  expect(takesTaps()).toBe(true)

  handOver()
  await nextTick()
  expect(takesTaps()).toBe(false)
  button.unmount()
  expect(vi.getTimerCount()).toBe(0)
})

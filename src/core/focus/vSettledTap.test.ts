import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { handOver } from './openBoxes'
import { vSettledTap } from './vSettledTap'

it('lets a finger through a moment after it has appeared, was uncovered, or was tapped in vain', async () => {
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
  for (let taps = 0; taps < 5; taps += 1) {
    vi.advanceTimersByTime(500)
    window.dispatchEvent(new Event('pointerdown'))
  }
  expect(takesTaps()).toBe(false)
  vi.advanceTimersByTime(1000)
  expect(takesTaps()).toBe(true)

  handOver()
  await nextTick()
  button.unmount()
  expect(vi.getTimerCount()).toBe(0)
})

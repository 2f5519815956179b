/*
 * Mounts the list with 126 plays and steps the animation frames by hand, to see it grow from a
 * first batch, start over at a reopening and leave no frame pending.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import GeneratedPlays from './GeneratedPlays.vue'

enableAutoUnmount(afterEach)

/**
 * Only the second play has the extra, hence 1 and 125 below.
 */
const PLAYS = Array.from({ length: 126 }, (_, index) => ({
  posizione: index + 1,
  numeri: [1, 2, 3, 4, 5],
  overtimeSelezionato: index === 1,
}))

const count = (selector: string) => document.querySelectorAll(`[role=dialog] ${selector}`).length

it('draws a long list over several frames, at every opening, and stops when it is closed', async () => {
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame'] })
  const page = mount(GeneratedPlays, { props: { plays: PLAYS }, attachTo: document.body })
  expect(document.body.textContent).toContain('126 giocate generate')
  expect(count('ol')).toBeLessThan(20)

  await vi.runAllTimersAsync()
  expect(count('ol')).toBe(126)
  expect(count('[aria-label="Con EXTRA"]')).toBe(1)
  expect(count('[aria-label="Senza EXTRA"]')).toBe(125)

  // Null plays close the dialog; the count must not survive from the opening before.
  await page.setProps({ plays: null })
  await page.setProps({ plays: PLAYS })
  expect(count('ol')).toBeLessThan(20)

  await page.setProps({ plays: null })
  expect(vi.getTimerCount()).toBe(0)
})

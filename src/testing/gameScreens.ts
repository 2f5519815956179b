import { DOMWrapper } from '@vue/test-utils'
import { onTestFinished } from 'vitest'
import { BUS, type ViewEvent } from '@/core/events/viewBus'
import { settle } from './gameNetwork'

/** The arguments of each emission from now on. */
export function hear(event: ViewEvent): unknown[][] {
  const heard: unknown[][] = []
  const note = (...values: unknown[]) => void heard.push(values)
  BUS.on(event, note)
  onTestFinished(() => BUS.off(event, note))
  return heard
}

/** By its text or label; a sheet in sight comes before the screen under it. */
export function button(name: string) {
  const sheet = document.querySelector('.bottom-sheet:not([style*="none"])')
  return new DOMWrapper(sheet ?? document.body)
    .findAll<HTMLButtonElement>('button')
    .find((one) => (one.attributes('aria-label') ?? one.text()).startsWith(name))
}

export async function press(...names: string[]): Promise<void> {
  for (const name of names) {
    const found = button(name)
    if (!found) throw new Error(`no button "${name}"`)
    await found.trigger('click')
    await settle()
  }
}

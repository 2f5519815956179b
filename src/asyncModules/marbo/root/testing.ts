import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeAll, onTestFinished } from 'vitest'
import { reactive } from 'vue'
import { showLayer } from '@/appState'
import { stackNames } from '@/components/layout/useStackLayer'
import type { ModuleSection, SectionName } from '@/core/sections'
import { ZEVO_STORE } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { settle, type Answers } from '@/testing/gameNetwork'
import { enterGame } from '../engine/testing'
import marbo from '../marbo.vue'
import NumbersStep from '../numbers/NumbersStep.vue'
import type { MarboRoot } from './useMarboRoot'

enableAutoUnmount(afterEach)
// At its first mount Vue sets a timer of its own, which must not be among the fake ones.
beforeAll(() => mount(() => null).unmount())

/** The root with its first step, under as much of the shell as tells it of its sections. */
export async function openRoot(section: 'marbo' | 'marboPiu' = 'marbo', answers?: Answers) {
  const engine = await enterGame(answers)
  const stack = reactive({ currentContainerName: section as ModuleSection })
  const replayed: unknown[] = []
  // It has only the `replay` method that the root calls, and draws nothing.
  const OptionsStep = { methods: { replay: (card: unknown) => replayed.push(card) }, render() {} }
  let lastSection: SectionName = section

  function changeSection(next: SectionName, reset?: boolean): void {
    const left = lastSection
    lastSection = next
    BUS.emit('NEW-VIEW-SECTION', next, left, reset, null)
    // Without a reset the section is merely announced: no exit, no new entry, and the container
    // keeps its name.
    if (!reset) return
    // The name changes before the exit goes out, because the root's onExit decides by it whether
    // the module is really being left.
    stack.currentContainerName = next as ModuleSection
    BUS.emit('EXIT-CURRENT-SELECTED', left as ModuleSection)
    // MarboPiu is entered under the name 'marbo', too. 'dieciEmarbo' does not start with it, so no
    // entry follows there. The microtask lets the exit finish first.
    if (next.startsWith('marbo')) queueMicrotask(() => BUS.emit('CURRENT-SELECTED', 'marbo'))
  }
  const follow = (next: string, reset?: boolean) => changeSection(next as SectionName, reset)
  BUS.on('CHANGE-VIEW-SECTION', follow)
  onTestFinished(() => BUS.off('CHANGE-VIEW-SECTION', follow))

  showLayer('stack')
  const view = mount(marbo, {
    attachTo: document.body,
    props: { currentSection: section, remoteConfig: null, client: ZEVO_STORE.CLIENT },
    global: {
      provide: { [stackNames]: stack },
      stubs: { OptionsStep, ConfirmStep: true, DetailStep: true, BookingStep: true },
    },
  })
  await settle()
  const { game } = view.getComponent(NumbersStep).vm as unknown as { game: MarboRoot }
  return { ...engine, view, game, replayed, changeSection }
}

/*
 * Mounts the options step in a small host component and hands tests the engine, the root and a few
 * probes. The order matters: the engine is entered first, the root is created in the host's setup,
 * and the step is made current before numbers are tapped. The host is unmounted when the test
 * finishes.
 */
import { mount } from '@vue/test-utils'
import { onTestFinished } from 'vitest'
import { defineComponent, h, provide, reactive, shallowRef } from 'vue'
import { showLayer } from '@/appState'
import { provideGame } from '@/components/ui/gamePopups'
import { LAYERS } from '@/core/constants'
import { BUS } from '@/core/events/viewBus'
import { hear } from '@/testing/gameScreens'
import { settle } from '@/testing/gameNetwork'
import { enterGame, tap } from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import { useDieciEMarboRoot, type DieciEMarboRoot } from '../root/useDieciEMarboRoot'
import OptionsStep from './OptionsStep.vue'

/** The options step as the current one, with the real root and engine and three chosen numbers. */
export async function openOptions(answers?: Parameters<typeof enterGame>[0]) {
  const engine = await enterGame(answers)
  const inputs = reactive({
    currentSection: 'dieciEmarbo',
    client: {},
    countDownModel: { visible: true, timeSecondCountDown: 157, happyHour: false },
    countDownTime: '02:37',
    nextExtractionModel: { visible: true, date: 'giovedì 11/06' },
  }) as GameInputs
  // Assigned in the setup of Host, which mount runs synchronously, so it is set by the time it is
  // returned.
  let game!: DieciEMarboRoot

  const Host = defineComponent(() => {
    const step = shallowRef<InstanceType<typeof OptionsStep>>()
    // A replayed card's numbers are tapped first, then the step fills in its options.
    game = useDieciEMarboRoot(inputs, (card) => {
      tap(...card.numeri)
      step.value?.replay(card)
    })
    // Provided in the setup, so that OptionsStep finds the root when it is rendered.
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-10emarbo', isEnabled: () => engine.state.enabled })
    return () => h('div', h(OptionsStep, { ref: step }))
  })

  showLayer(LAYERS.STACK)
  const host = mount(Host, { attachTo: document.body })
  onTestFinished(() => host.unmount())
  BUS.emit('NEW-VIEW-SECTION', 'dieciEmarbo-options', 'dieciEmarbo', undefined, null)
  tap(7, 3, 12)
  await settle(3000) // for so long Vue's first app waits for the developer tools

  // Listening starts after the step has opened, so `actions` leaves out what the opening itself
  // tracks.
  const tracked = hear('TRACKING-ADOBE-EVENT-INTERACTION')
  const actions = () => tracked.map(([, fields]) => (fields as { action?: string }).action)
  return { ...engine, game, inputs, actions, text: () => host.text() }
}

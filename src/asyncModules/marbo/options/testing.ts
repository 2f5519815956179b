/*
 * Mounts the options step in a small host with the real root and engine, so that tests can drive
 * it by taps and bus events. The engine is entered first, then the host is mounted, which creates
 * the root, and only then is the section entered and announced.
 */
import { mount } from '@vue/test-utils'
import { onTestFinished } from 'vitest'
import { defineComponent, h, provide, reactive, shallowRef } from 'vue'
import { showLayer } from '@/appState'
import { provideGame } from '@/components/ui/gamePopups'
import { LAYERS } from '@/core/constants'
import '@/core/draws/NextExtractionMarboController'
import { BUS } from '@/core/events/viewBus'
import { settle, type Answers } from '@/testing/gameNetwork'
import { emitGame } from '../engine/gameEvents'
import { enterGame, tap } from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import { useMarboRoot, type MarboRoot } from '../root/useMarboRoot'
import OptionsStep from './OptionsStep.vue'

interface Visit {
  section?: 'marbo' | 'marboPiu'
  answers?: Answers
  remoteConfig?: object
}

/**
 * An empty record is enough for oroContent to find its box.
 */
const HOME = { globalConfigurations: { schedinaMarbo: { opzioni: { boxOro: {} } } } }

/** The options step as the current one, with the real root and engine and an empty slip. */
export async function openOptions({ section = 'marbo', answers, remoteConfig }: Visit = {}) {
  const engine = await enterGame(answers)
  // A given HOME_CONFIGURATIONS_CMS replaces HOME as a whole; the two are not merged.
  const inputs = reactive({
    currentSection: section,
    remoteConfig: { HOME_CONFIGURATIONS_CMS: HOME, ...remoteConfig },
    client: {},
  }) as GameInputs
  // Set by the host's setup, so it can be used only after the mount.
  let game!: MarboRoot

  const Host = defineComponent(() => {
    const step = shallowRef<InstanceType<typeof OptionsStep>>()
    game = useMarboRoot(inputs, {
      currentContainerName: () => section,
      // Type and numbers go before the replay: fillOptions counts on numbers that are already
      // there, and on stakes that came with the type.
      fillSlip(card) {
        const type = card.giocataPromozionale
        if (type) emitGame('viewEmit_marbo_ChangeMarboPiuGame', type)
        tap(...card.numeri)
        step.value?.replay(card)
      },
    })
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-marbo', isEnabled: () => engine.state.enabled })
    return () => h('div', h(OptionsStep, { ref: step }))
  })

  showLayer(LAYERS.STACK)
  const host = mount(Host, { attachTo: document.body })
  onTestFinished(() => host.unmount())
  game.enterSection()
  BUS.emit('NEW-VIEW-SECTION', 'marbo-options', section, undefined, null)
  await settle(3000) // for so long Vue's first app waits for the developer tools

  return { ...engine, game, inputs, host, text: () => host.text().replace(/\s+/g, ' ') }
}

/*
 * Brings a slip as far as the summary and mounts the confirm, detail and booking steps around one
 * real root. The engine is entered first, the host is mounted in the shell, and then the slip is
 * filled and confirmed. `fillCadenze` is a ready filling for a system.
 */
import { defineComponent, h, provide, reactive } from 'vue'
import { provideGame } from '@/components/ui/gamePopups'
import { ZEVO_STORE } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { settle, type Answers } from '@/testing/gameNetwork'
import { mountInShell } from '@/testing/gameShell'
import ConfirmStep from '../confirm/ConfirmStep.vue'
import DetailStep from '../detail/DetailStep.vue'
import BookingStep from '../detailBooking/BookingStep.vue'
import {
  chooseSystem,
  confirmSlip,
  enterGame,
  fillSlip,
  setStake,
  tap,
  toggleWheels,
} from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import { useMarboRoot, type MarboRoot } from '../root/useMarboRoot'

interface Visit {
  answers?: Answers
  fill?: (game: MarboRoot) => void
}

/** The last three steps under the real root, engine and section history, with a confirmed slip. */
export async function openConfirm({ answers, fill = () => fillSlip() }: Visit = {}) {
  const engine = await enterGame(answers)
  // The store is shared, so the next draw is set before anything is mounted that may read it.
  Object.assign(ZEVO_STORE, { NEXT_EXTRACTION_MARBO: { visible: true, date: 'domani' } })
  const inputs = reactive({
    currentSection: 'marbo',
    client: {
      logged: true,
      currentRetailer: { nome: 'Lidorosa' },
      stateClient: { saldoContoGioco: 24.5 },
    },
    remoteConfig: { HOME_CONFIGURATIONS_CMS: { globalConfigurations: { schedinaMarbo: {} } } },
  }) as unknown as GameInputs
  // Assigned while the host is set up; `fill` gets it after the mount.
  let game!: MarboRoot

  const Host = defineComponent(() => {
    // These tests replay no card, so the root has nothing to hand on.
    game = useMarboRoot(inputs, { currentContainerName: () => 'marbo', fillSlip() {} })
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-marbo', isEnabled: () => engine.state.enabled })
    const isConfirm = () => game.currentStateView === 'marbo-options-prevalidation_0'
    // The confirm step exists only while its view is the current one, whereas the two results stay
    // mounted throughout.
    return () => h('div', [isConfirm() && h(ConfirmStep), h(DetailStep), h(BookingStep)])
  })
  const shell = mountInShell(Host)

  BUS.emit('CHANGE-VIEW-SECTION', 'marbo')
  // The slip is filled from the options view, so that confirming moves on from there as it does
  // for a player.
  game.gotoView('options')
  fill(game)
  await confirmSlip()
  await settle(3000) // the first mount of a file also starts a timer of Vue’s own
  // Read from the whole body, which takes in layers drawn outside the host.
  const text = () => document.body.textContent.replace(/\s+/g, ' ')
  return { ...engine, ...shell, game, text }
}

/** Cadenze with these heads, and an Ambo on two wheels. */
export function fillCadenze(...heads: number[]): void {
  // The system comes before the taps, so that the numbers count as its heads.
  chooseSystem('CADENZA')
  tap(...heads)
  toggleWheels('Bari', 'Roma')
  setStake('AMBO', 100)
}

/*
 * Prepares component tests of the last steps of a slip. One helper builds the server's answers
 * about a purchase; the other mounts the steps under a real root and walks it to a confirmed slip,
 * so a test starts at the confirm step.
 */
import { defineComponent, h, provide, reactive } from 'vue'
import { provideGame } from '@/components/ui/gamePopups'
import { BUS } from '@/core/events/viewBus'
import type { DrawType } from '@/services/games/drawTypes'
import { ok, settle } from '@/testing/gameNetwork'
import { mountInShell } from '@/testing/gameShell'
import ConfirmStep from '../confirm/ConfirmStep.vue'
import DetailStep from '../detail/DetailStep.vue'
import BookingStep from '../detailBooking/BookingStep.vue'
import { confirmSlip, enterGame, fillSlip, MAY_3 } from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import { useDieciEMarboRoot, type DieciEMarboRoot } from '../root/useDieciEMarboRoot'

const AMOUNTS = { importoBase: 200, importoNS: 0, importoDO: 0, importoGong: 0 }

/** The server's answers about a slip bought for these draws, three of each, from number 100 on. */
export function boughtAnswers(types: DrawType[], slip = {}) {
  const block = {
    selezionata: true,
    numeroAbbonamenti: 3,
    numeroMultiple: 1,
    progressivoGiornalieroInizio: 100,
    codiceConcorsoIniziale: 20240503,
  }
  // Every type gets the same block, and both answers below use the same map.
  const estrazioni = Object.fromEntries(types.map((type) => [type, block]))
  const card = { idSchedina: '10E-1', data: MAY_3, numeri: [7, 3, 12], importoAddebito: 650 }
  // `slip` is spread last and replaces whole members of the detail. A new `estrazioni` there
  // leaves the amounts answer as it was.
  return {
    'dettaglioSchedina/T1': ok({ ...AMOUNTS, ...card, estrazioni, ...slip }),
    'importi/T1': ok({ idSchedina: '10E-1', importi: estrazioni }),
  }
}

/** The last three steps under the real root, engine and section history, with a confirmed slip. */
export async function openConfirm(answers?: Parameters<typeof enterGame>[0]) {
  const engine = await enterGame(answers)
  const inputs = reactive({
    currentSection: 'dieciEmarbo',
    client: { logged: true },
    remoteConfig: { HOME_CONFIGURATIONS_CMS: { globalConfigurations: { schedina10eMarbo: {} } } },
    countDownModel: { visible: false, progressivoGiornaliero: 100 },
    nextExtractionModel: { visible: true, date: 'domani' },
  }) as unknown as GameInputs
  // Assigned while `Host` sets up, so it can be used only after `mountInShell`.
  let game!: DieciEMarboRoot

  const Host = defineComponent(() => {
    // Has to run inside the setup, where `provide` is allowed and the root's watchers end with the
    // component. A card to replay would go nowhere here.
    game = useDieciEMarboRoot(inputs, () => {})
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-10emarbo', isEnabled: () => engine.state.enabled })
    // Read during each render, so the confirm step comes and goes with the root's current step,
    // while the two results stay mounted.
    const isConfirm = () => game.currentStateView === 'dieciEmarbo-options-prevalidation_0'
    return () => h('div', [isConfirm() && h(ConfirmStep), h(DetailStep), h(BookingStep)])
  })

  const shell = mountInShell(Host)

  // The order follows the player: the section, the options step, a filled slip, then its
  // confirmation.
  BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo')
  game.gotoView('options')
  fillSlip()
  await confirmSlip()
  await settle(3000) // the first mount of a file also starts a timer of Vue’s own
  return { ...engine, ...shell, game, inputs }
}

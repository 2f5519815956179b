import { defineComponent, h, reactive } from 'vue'
import '@/core/draws/NextExtractionCinqueEMarboController'
import { BUS } from '@/core/events/viewBus'
import type { CardKind } from '@/services/games/dorabella/giocata'
import { settle, type Answers } from '@/testing/gameNetwork'
import { mountInShell } from '@/testing/gameShell'
import cinqueEmarbo from '../cinqueEmarbo.vue'
import { emitGame } from '../engine/gameEvents'
import { confirmSlip, enterGame, fillSlip, FIVE } from '../engine/testing'
import type { GameInputs } from '../root/gameContext'

interface Setup {
  kind?: CardKind
  slots?: number[][]
  answers?: Answers
  /** Changes the filled slip before it is confirmed. */
  choose?: () => void
}

/** The whole game under the real section history, on the summary of a slip. */
export async function openConfirm({
  kind = 'PLURIMA',
  slots = [FIVE],
  answers,
  choose,
}: Setup = {}) {
  const engine = await enterGame(answers)
  const inputs = reactive({
    currentSection: 'cinqueEmarbo',
    client: { logged: true },
    remoteConfig: { HOME_CONFIGURATIONS_CMS: { globalConfigurations: { schedinaDorabella: {} } } },
  }) as unknown as GameInputs
  const shell = mountInShell(defineComponent(() => () => h(cinqueEmarbo, { ...inputs })))

  BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo')
  await settle()
  emitGame('viewEmit_5emarbo_Change_Card_Confirm', kind)
  fillSlip(...slots)
  BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo-options')
  choose?.()
  await confirmSlip()
  await settle(3000) // the first mount of a file also starts a timer of Vue’s own

  /** The step in sight. */
  const step = () => shell.host.get('.step-pane:not(.step-pane--away)')
  return { ...engine, ...shell, step, inputs }
}

/** The rows of plays in an element, each as "2° 1-2-3-4-5 EXTRA 2,00 €". */
export function playRows(within: ParentNode): string[] {
  return [...within.querySelectorAll('.floor')].map((row) =>
    [
      row.querySelector('.floor__place')?.textContent,
      [...row.querySelectorAll('li')].map(({ textContent }) => Number(textContent)).join('-'),
      row.querySelector('[aria-label="Con EXTRA"]') && 'EXTRA',
      row.querySelector('.floor__amount')?.textContent,
    ]
      .filter(Boolean)
      .join(' '),
  )
}

export const openPage = () => document.querySelector('.full-panel')

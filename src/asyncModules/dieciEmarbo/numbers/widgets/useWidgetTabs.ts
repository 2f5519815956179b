import { readonly, ref } from 'vue'
import { whenTrue } from '@/core/whenTrue'
import type { DieciEMarboRoot } from '../../root/useDieciEMarboRoot'
import type { useNumbersTracking } from '../useNumbersTracking'

/** The lists of ready plays, by their names in the tracking. */
export const WIDGET_NAMES = { PROPOSTE: 'proposte-di-giocata', PREFERITE: 'preferite' } as const

export type WidgetType = keyof typeof WIDGET_NAMES

/** What the player wants of a proposal; a favourite is always played. */
export type ReplayKind = 'gioca' | 'modifica'

/** Which list of ready plays stands in place of the slip; null for the slip itself. */
export function useWidgetTabs(
  game: DieciEMarboRoot,
  { trackStep, trackSlip }: ReturnType<typeof useNumbersTracking>,
) {
  const precompilateType = ref<WidgetType | null>(null)

  function openWidget(type: WidgetType): void {
    precompilateType.value = type
    trackStep(`step1-${WIDGET_NAMES[type]}`)
  }

  function closeWidget(isTracked: boolean): void {
    if (isTracked) trackSlip()
    precompilateType.value = null
  }

  function selectTab(type: WidgetType | null): void {
    if (type) openWidget(type)
    else closeWidget(true)
  }

  function rePlayGame(kind?: ReplayKind): void {
    closeWidget(kind === 'modifica')
    game.rePlayGame()
  }

  // Every entry begins on the slip, also on a view that has lived on.
  whenTrue(
    () => !game.model.state.enabled,
    () => closeWidget(false),
  )

  return { precompilateType: readonly(precompilateType), selectTab, rePlayGame }
}

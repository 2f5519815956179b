/*
 * Turns the operator's list of sections into the clean, ordered list that the home draws. The list
 * is remote data, so each field is checked before use, and a missing or malformed list gives an
 * empty home rather than an error.
 */
import type { LotteryPhase } from '@/components/shared/lotteryPhase'
import { isRecord } from '@/core/isRecord'
import type { HomeConfiguration } from '@/core/configuration/remoteConfiguration'

export interface HomeSection {
  /** Names the section's settings, and the section among its neighbours. */
  name: string
  componentName: string
  title: string | null
}

const LOTTERY_BANNER = 'bannerNivarra'
const SALES_PHASES: readonly LotteryPhase[] = ['FASE1', 'FASE2']

/** The sections to draw, in their order. While its tickets are sold the lottery has another place. */
export function sectionList(home: HomeConfiguration, phase: LotteryPhase): HomeSection[] {
  const entries = Array.isArray(home.sortComponents) ? home.sortComponents.filter(isRecord) : []
  const isOnSale = SALES_PHASES.includes(phase)
  // The index is taken before anything is filtered out, so an entry without a position keeps its
  // place in the full list: as the third entry it counts as 2, even if the first is hidden. Equal
  // positions keep the order of the list, as the sort is stable.
  return entries
    .map((entry, index) => ({ entry, position: positionOf(entry, isOnSale) ?? index }))
    .filter(({ entry }) => entry.visible === true)
    .filter(({ entry }) => entry.name !== LOTTERY_BANNER || isOnSale || phase === 'unreadable')
    .sort((one, other) => one.position - other.position)
    .map(({ entry }) => ({
      name: String(entry.name),
      componentName: String(entry.componentName),
      title: typeof entry.title === 'string' ? entry.title : null,
    }))
}

/**
 * Gives `undefined` when there is no numeric position, and the caller then uses the index.
 */
function positionOf(entry: Record<string, unknown>, isOnSale: boolean): number | undefined {
  const { name, position, position_fasi: salesPosition } = entry
  if (name === LOTTERY_BANNER && isOnSale && typeof salesPosition === 'number') return salesPosition
  return typeof position === 'number' ? position : undefined
}

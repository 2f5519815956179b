import type { DateTime } from '@/core/dateTime'
import { isRecord } from '@/core/isRecord'
import type { HomeConfiguration } from '@/core/remoteConfiguration'
import { checkRangeAndToggle, type DatedValue } from '@/core/scheduler/checkRangeAndToggle'

export interface HomeSection {
  /** Names the section's settings, and the section among its neighbours. */
  name: string
  componentName: string
  title: string | null
}

/** Of the national lottery; "unreadable" when the configured ranges are no ranges. */
type LotteryPhase = string | null | 'unreadable'

const LOTTERY_BANNER = 'bannerNivarra'
const SALES_PHASES: readonly LotteryPhase[] = ['FASE1', 'FASE2']

export function lotteryPhase(home: HomeConfiguration, now: DateTime | null): LotteryPhase {
  const visibility = home.globalConfigurations?.nivarraVisibility
  if (!isRecord(visibility)) return null
  try {
    return checkRangeAndToggle(now, visibility.monthRange as DatedValue<string>[] | undefined)
  } catch (error) {
    console.warn('The phases of the national lottery are unreadable', error)
    return 'unreadable'
  }
}

/** The sections to draw, in their order. While its tickets are sold the lottery has another place. */
export function sectionList(home: HomeConfiguration, phase: LotteryPhase): HomeSection[] {
  const entries = Array.isArray(home.sortComponents) ? home.sortComponents.filter(isRecord) : []
  const isOnSale = SALES_PHASES.includes(phase)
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

function positionOf(entry: Record<string, unknown>, isOnSale: boolean): number | undefined {
  const { name, position, position_fasi: salesPosition } = entry
  if (name === LOTTERY_BANNER && isOnSale && typeof salesPosition === 'number') return salesPosition
  return typeof position === 'number' ? position : undefined
}

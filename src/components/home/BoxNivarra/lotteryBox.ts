import type { DateTime } from '@/core/dateTime'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/remoteConfiguration'
import { checkRangeAndToggle, type DatedValue } from '@/core/scheduler/checkRangeAndToggle'

export interface LotteryAction {
  type: string
  target?: string
  link?: string
}

/** By the name of a phase; "default" serves the phases without a variant of their own. */
type Variants<Variant> = Record<string, Variant & { enabled?: boolean }>

interface LotteryBox {
  id: number
  enabled?: boolean
  /** The one phase in which the box is shown. */
  show?: string
  icon?: { enabled?: boolean; url?: string }
  content?: { enabled?: boolean; text?: string }
  button?: { enabled?: boolean; title?: string; action?: LotteryAction }
}

export interface LotteryBoxSettings {
  header?: {
    logo?: Variants<{ url?: string }>
    link?: Variants<{ title?: string; action?: LotteryAction }>
    arrow?: Variants<object>
  }
  main?: { box?: LotteryBox[] }
  footer?: Variants<{ text?: string; action?: LotteryAction }>
}

const DEFAULT = 'default'

/** The phase of the sale at this moment; null between two phases. */
export function retailPhase(document: RemoteConfiguration, now: DateTime | null): string | null {
  const phases = document.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.fasiRetailNivarra
  if (!isRecord(phases)) return DEFAULT
  try {
    return checkRangeAndToggle(now, phases.range as DatedValue<string>[] | undefined)
  } catch (error) {
    console.warn('The phases of the lottery sale are unreadable', error)
    return null
  }
}

export function variantOf<Variant>(
  variants: Variants<Variant> | undefined,
  phase: string | null,
): (Variant & { enabled?: boolean }) | undefined {
  return variants?.[phase ?? DEFAULT] ?? variants?.[DEFAULT]
}

export function shownBoxes(boxes: LotteryBox[] | undefined, phase: string | null): LotteryBox[] {
  return (boxes ?? []).filter(({ show }) => show === undefined || show === phase)
}

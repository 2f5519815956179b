import type { DateTime } from '@/core/dates/dateTime'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { hasRetailPhases, retailPhase } from '@/services/tickets/lottery/retailPhase'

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

/** The phase of the sale at this moment; null between two phases, "default" where there are none. */
export function boxPhase(document: RemoteConfiguration, now: DateTime | null): string | null {
  return hasRetailPhases(document) ? retailPhase(document, now) : DEFAULT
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

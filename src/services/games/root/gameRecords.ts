import type { ModuleSection } from '@/core/sections'
import type { ServicesRecord } from '../engine/servicesRecord'

/** The games that are played in steps. */
export type GameName = Extract<ModuleSection, 'dieciEmarbo' | 'marbo' | 'cinqueEmarbo'>

/** What the frame reads of a game's member of `ZEVO_STORE`. */
export interface GameRecords<Confirmed> {
  state: { enabled: boolean | null }
  services: ServicesRecord
  /** `card` is the pre-validated play. */
  confirm: { visible: boolean; card: Confirmed | null }
  detail: { visible: boolean }
  /** A play on the Marbo draw is filed with the list of those draws. */
  options?: object & { concorsiMarbo?: unknown }
}

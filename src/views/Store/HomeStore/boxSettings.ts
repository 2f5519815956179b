import { isRecord } from '@/core/isRecord'
import type { StoreAction } from './storeActions'

/** A text or the address of a picture, which the operator can switch off. */
export interface Switchable {
  enable?: boolean
  value?: string
}

export interface CallToAction {
  enable?: boolean
  label?: string
  action?: StoreAction
}

export interface Tile {
  enable?: boolean
  position: number
  title?: string
  /** The address of a picture. */
  icon?: string
  action?: StoreAction
}

export function shownValue(setting: Switchable | undefined): string | undefined {
  return setting?.enable ? setting.value : undefined
}

export function enabledTiles<Kind extends Tile>(tiles: readonly Kind[] | undefined): Kind[] {
  return (Array.isArray(tiles) ? (tiles as Kind[]) : [])
    .filter((tile) => isRecord(tile) && tile.enable === true)
    .sort((one, other) => one.position - other.position)
}

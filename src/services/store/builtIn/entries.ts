/*
 * Supplies the small builders with which the built-in layouts describe their components and
 * actions, so that entries share one shape and one set of defaults.
 */
import type { StoreEntry } from '../storeEntry'

export function entry(
  componentName: string,
  position: number,
  config: object,
  more: Partial<StoreEntry> = {},
): StoreEntry {
  // `more` is spread last and can replace any default, for example `visible: true` with false.
  return { componentName, name: componentName, title: '', position, visible: true, config, ...more }
}

export function titleBar(config: object): StoreEntry {
  return entry('Breadcrumb', 0, { subTitle: '', ...config }, { title: 'Breadcrumb' })
}

export const openSection = (target: string) => ({ type: 'OPEN-SECTION', target })
export const navigateTo = (target: string) => ({ type: 'ROUTER-NAVIGATE', target })

export const GAME_BUTTONS = {
  buttons: Object.entries({
    dieciemarbo: '10eMarbo',
    dorabella: 'plurimeDoraBELLA',
    marbo: 'Marbo',
    scfonline: 'vetrinaSF',
    nivarra: 'vetrinaNivarra',
  }).map(([game, key]) => ({ title: 'Gioca', icon: '', class: game, action: openSection(key) })),
}

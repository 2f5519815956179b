/*
 * Derives the context type of the current section from two bus events and stores it in appState.
 * The two events differ in their fallback: an unknown section leaves the type as it was, an
 * unknown menu context sets CROSS.
 */
import { appState, type ContextType } from '@/appState'
import { BUS } from '@/core/events/viewBus'
import { isScreenSection, type MenuContext } from '@/core/sections'

/** Each module with all its steps. The shell's own screens are "CROSS". */
const CONTEXT_TYPES = new Map<string, ContextType>([
  ['dieciEmarbo', 'ZEVO'],
  ['marbo', 'ZEVO'],
  ['marboPiu', 'ZEVO'],
  ['cinqueEmarbo', 'ZEVO'],
  ['nowGame', 'ZEVO'],
  ['verificaVincite', 'ZEVO'],
  ['verificaVinciteSF', 'ZEVO'],
  ['myCards', 'ZEVO'],
  ['My10eMarbo', 'ZEVO'],
  ['vetrinaSF', 'SCF'],
  ['vetrinaBigliettiSF', 'SCF'],
  ['vetrinaNivarra', 'KDV'],
  ['storeLocator', 'STOLOC'],
])

function contextTypeOf(section: MenuContext): ContextType | undefined {
  // Only the part before the first hyphen is looked up, so a section "marbo-x" counts as marbo and
  // gives ZEVO.
  const [module = ''] = section.split('-')
  return CONTEXT_TYPES.get(module) ?? (isScreenSection(section) ? 'CROSS' : undefined)
}

/** Keeps `appState.contextType` for the rest of the page's life. */
export function followContextType(): void {
  BUS.on('NEW-VIEW-SECTION', (section) => {
    appState.contextType = contextTypeOf(section) ?? appState.contextType
  })
  BUS.on('CHANGE-MENU-CONTEXT', (context) => {
    appState.contextType = contextTypeOf(context) ?? 'CROSS'
  })
}

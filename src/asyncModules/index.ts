import type { Component } from 'vue'
import type { ModuleName } from '@/core/configuration/configurations'

/**
 * What the stack layer can show: the modules of the configuration, and those that only a deep link
 * of the operator opens.
 */
export type StackModuleName = ModuleName | 'iframeWrapper' | 'verificaVincite' | 'verificaVinciteSF'

/** A module's entry gives its one view. */
export type ModuleLoader = () => Promise<{ default: Component }>

/** The code of each module, loaded when it is first opened: `() => import('./marbo')`. */
export const ASYNC_MODULES: Record<StackModuleName, ModuleLoader> = {
  dieciEmarbo: () => import('./dieciEmarbo'),
  marbo: () => import('./marbo'),
  cinqueEmarbo: () => import('./cinqueEmarbo'),
  vetrinaNivarra: () => import('./vetrinaNivarra'),
  storeLocator: () => import('./storeLocator'),
  vetrinaBigliettiSF: () => import('./vetrinaBigliettiSF'),
  vetrinaSF: () => import('./vetrinaSF'),
  nowGame: () => import('./nowGame'),
  iframeWrapper: () => import('./iframeWrapper'),
  verificaVincite: () => import('./verificaVincite'),
  verificaVinciteSF: () => import('./verificaVinciteSF'),
}

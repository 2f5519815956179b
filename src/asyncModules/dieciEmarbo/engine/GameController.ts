import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { declareChains } from '@/services/games/engine/declareChains'
import { findSlipToReplay } from '@/services/games/engine/serverSlips'
import { CHAINS, type Chains } from './chains'
import { EBUS, emitGame, GAME_EVENTS } from './gameEvents'
import { LOG } from './logPrefixes'
import type { StateRecord } from './model'

/** Opens and closes the game. Nobody calls it: it acts through its chains. */
export class GameController {
  constructor(private readonly state: StateRecord) {}

  _init_(): void {
    logInfo(LOG.controller, 'init')
    this._setExternalListener_()
  }

  /** Loads the server's saved slip that a screen has named in session storage, if it is ours. */
  _checkFavorites_(): void {
    const saved = findSlipToReplay('dieciEmarbo')
    if (!saved) return
    emitGame('DIECIEMARBO-SET-FAVORITE-CARD', saved)
    sessionStorage.removeItem(ZEVO_CONFIGURATIONS.namePlayAgainFavoritesStore)
  }

  private _setExternalListener_(): void {
    const chains: Chains = {
      viewEmit_10emarbo_Enter: { end: () => this._enter_() },
      'DIECIEMARBO-GET-POST-LOG-ON': {
        steps: ['SERVICE-MODULE-postLogOn', 'OPTIONS-MODULE-postLogOn', 'CONFIRM-MODULE-postLogOn'],
        end: (_, { error }) => this.endEntry(error),
      },
      viewEmit_10emarbo_Exit: { end: () => this._exit_() },
      ...CHAINS,
    }
    declareChains(EBUS, GAME_EVENTS, chains)
  }

  private _enter_(): void {
    logInfo(LOG.controller, 'enter')
    emitGame('viewEmit_10emarbo_ResetAll')
    this.state.enabled = false
    this.state.endPostLogOn = false
    this.state.isOpen = true
    emitGame('DIECIEMARBO-GET-POST-LOG-ON')
  }

  private endEntry(hasFailed: boolean): void {
    logInfo(LOG.controller, 'end **** DIECIEMARBO-GET-POST-LOG-ON')
    // The player may have left while the answer was on its way.
    this.state.enabled = !hasFailed && this.state.isOpen
    this.state.endPostLogOn = true
  }

  private _exit_(): void {
    logInfo(LOG.controller, 'exit')
    this.state.isOpen = false
    this.state.enabled = false
    emitGame('viewEmit_10emarbo_ResetAll')
  }
}

/*
 * Declares the game's event chains and keeps the state that says whether the game is open, enabled
 * and of the MarboPiu kind. An entry sets that state, resets the modules and starts the
 * post-logon; the end of that second chain enables the game, answers the caller and looks for a
 * saved slip. An exit may come in between, so the end of the entry checks `isOpen` again.
 */
import type { EventBusControl } from '@/core/events/EventBus'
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
    const chains: Chains = {
      viewEmit_marbo_Enter: {
        steps: ['OPTIONS-MODULE-enter'],
        // Anything but a real `true` opens the plain game.
        end: (isMarboPiu, control) => this._enter_(control, isMarboPiu === true),
      },
      'MARBO-GET-POST-LOG-ON': {
        steps: [
          'SERVICES-MODULE-postLogOn',
          'MARBOPIU-MODULE-postLogOn',
          'NUMBERS-MODULE-postLogOn',
          'OPTIONS-MODULE-postLogOn',
        ],
        end: (_, control) => this.endEntry(control),
      },
      viewEmit_marbo_Exit: {
        steps: ['CONFIRM-MODULE-marboExit', 'DETAIL-MODULE-marboExit'],
        end: () => this._exit_(),
      },
      ...CHAINS,
    }
    declareChains(EBUS, GAME_EVENTS, chains)
  }

  private _enter_({ callback }: EventBusControl, isMarboPiu: boolean): void {
    logInfo(LOG.controller, 'enter')
    this.state.enabled = false
    this.state.isOpen = true
    this.state.marbopiuSelected = isMarboPiu
    emitGame('MARBO-RESET-ALL')
    // The caller's callback travels with the second chain, so it is called when the post-logon has
    // ended, not when the entry has. The wrapper calls it without arguments.
    emitGame('MARBO-GET-POST-LOG-ON', isMarboPiu, () => callback?.())
  }

  /**
   * Also runs when the post-logon failed: `enabled` then stays false, but the caller is still
   * answered.
   */
  private endEntry({ error, callback }: EventBusControl): void {
    // The player may have left while the answer was on its way.
    this.state.enabled = !error && this.state.isOpen
    callback?.()
    if (this.state.isOpen) this._checkFavorites_()
  }

  /** Loads the server's saved slip that session storage names, if it is of this visit's kind. */
  private _checkFavorites_(): void {
    const saved = findSlipToReplay(this.state.marbopiuSelected ? 'marboPiu' : 'marbo')
    if (saved) emitGame('MARBO-SET-FAVORITE-CARD', saved)
  }

  /**
   * Numbers and stakes stay as they are until the reset at the next entry.
   */
  private _exit_(): void {
    logInfo(LOG.controller, 'exit')
    this.state.isOpen = false
  }
}

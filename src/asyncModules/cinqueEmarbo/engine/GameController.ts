/*
 * Owns the open, enabled and currentCard members of the game's state and changes them at the end
 * of event chains. Entering stores the kind, marks the game open and asks for the parameters;
 * their answer then decides whether it is playable. Exit closes the state and sends out the reset
 * that empties the other modules. The chains that touch this state are declared here and joined
 * with the shared table in CHAINS.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { checkNameCookie } from '@/core/utils/address'
import type { CardKind } from '@/services/games/dorabella/giocata'
import type { PostLogOnParameters } from '@/services/games/dorabella/postLogOnParameters'
import { declareChains } from '@/services/games/engine/declareChains'
import { tell } from '@/services/games/engine/serviceMessages'
import { CHAINS, type Chains } from './chains'
import { EBUS, emitGame, GAME_EVENTS } from './gameEvents'
import { LOG } from './logPrefixes'
import type { StateRecord } from './model'

/** Opens and closes the game, and knows its card kind. Nobody calls it: it acts through its chains. */
export class GameController {
  constructor(private readonly state: StateRecord) {}

  _init_(): void {
    logInfo(LOG.controller, 'init')
    // The Chains type asks for an entry for each game event, so an event with no chain in either
    // place fails to compile.
    const chains: Chains = {
      viewEmit_5emarbo_Enter: {
        steps: ['NUMBERS-MODULE-enter', 'OPTIONS-MODULE-enter', 'DETAIL-MODULE-enter'],
        end: (kind) => this.enter(kind as CardKind),
      },
      'CINQUEEMARBO-GET-POST-LOG-ON': {
        steps: ['SERVICE-MODULE-postLogOn', 'NUMBERS-MODULE-postLogOn', 'OPTIONS-MODULE-postLogOn'],
        end: (answer, { error }) =>
          this.endEntry(!error && offersAnyPlay(answer as PostLogOnParameters)),
      },
      viewEmit_5emarbo_Exit: { end: () => this.exit() },
      viewEmit_5emarbo_Change_Card: { end: (kind) => this.askToChangeCard(kind as CardKind) },
      viewEmit_5emarbo_Change_Card_Confirm: {
        steps: ['NUMBERS-MODULE-changeCard', 'OPTIONS-MODULE-changeCard'],
        // The kind changes here, after the steps listed for numbers and options, and a caller that
        // gave a callback then hears the new kind.
        end: (kind, { callback }) => {
          this.state.currentCard = kind as CardKind
          callback?.(kind)
        },
      },
      ...CHAINS,
    }
    declareChains(EBUS, GAME_EVENTS, chains)
  }

  private enter(kind: CardKind): void {
    logInfo(LOG.controller, 'enter')
    this.state.currentCard = kind
    // Without the cookie the web entry stops here: the kind is already stored, but isOpen and
    // enabled keep their values and no parameters are asked for.
    if (ZEVO_CONFIGURATIONS.channel === 'WEB' && !checkNameCookie('checkCookie')) {
      return tell(ZEVO_MESSAGES.ERRORE_COOKIE_DISABLED)
    }
    // Null means that the answer is still awaited. Both members must be set before the request
    // goes out, because endEntry reads isOpen when the answer arrives.
    this.state.enabled = null
    this.state.isOpen = true
    emitGame('CINQUEEMARBO-GET-POST-LOG-ON')
  }

  private endEntry(isPlayable: boolean): void {
    // The player may have left while the answer was on its way.
    if (this.state.isOpen) this.state.enabled = isPlayable
  }

  /**
   * Changes no state itself. Choosing the current kind again returns without a question.
   */
  private askToChangeCard(kind: CardKind): void {
    if (kind === this.state.currentCard) return
    showMessage(ZEVO_MESSAGES.CINQUEEMARBO.CAMBIO_CARD, {
      buttons: [
        { properties: 'ANNULLA', action: 'CLOSE-ALERT' },
        { properties: 'CONTINUA', action: GAME_EVENTS.viewEmit_5emarbo_Change_Card },
      ],
    })
  }

  /**
   * Closing comes before the reset, and an answer still on its way is then ignored by endEntry.
   * The current kind is kept.
   */
  private exit(): void {
    logInfo(LOG.controller, 'exit')
    this.state.isOpen = false
    this.state.enabled = null
    emitGame('viewEmit_5emarbo_ResetAll')
  }
}

/**
 * One playable block is enough, be it the main one or a system kind. The flag must be the boolean
 * true, so the text 'true' does not count, and without the list of kinds the result is false even
 * if the main block is playable.
 */
function offersAnyPlay({ parametriGioco, parametriGiocoSistemiPlurime }: PostLogOnParameters) {
  if (!parametriGiocoSistemiPlurime) return false
  return [parametriGioco, ...parametriGiocoSistemiPlurime].some(
    ({ sistemaGiocabile }) => sistemaGiocabile === true,
  )
}

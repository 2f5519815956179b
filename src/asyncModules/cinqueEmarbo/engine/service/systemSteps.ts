/*
 * Fetches the plays that a system generates, either before the purchase or for a receipt.
 * Development runs through `developSystem` and guards against replies from an earlier visit; the
 * outcomes for a receipt go through the game server's `exchange`. Both paths share `tellFailure`,
 * which respects a request's wish for silence.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { logInfo } from '@/core/Logger'
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { whileWaiting } from '@/core/waiting'
import type { OutcomeRequest, SystemOutcomes } from '@/services/games/dorabella/boughtSlip'
import {
  developSystem,
  type SystemDevelopment,
  type SystemKind,
} from '@/services/games/dorabella/developSystem'
import { readSystemOutcomes } from '@/services/games/dorabella/readBoughtSlip'
import type { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { messageOfWord, tell } from '@/services/games/engine/serviceMessages'
import { isSuccess } from '@/services/games/gameRequests'
import type { DevelopedSystem } from '../confirm/confirmRecord'
import { LOG } from '../logPrefixes'

const ADDRESSES = ZEVO_SERVICES.CINQUEEMARBO

interface SystemRequest {
  /** The player hears of no failure. */
  noPopUpError?: boolean
}

export interface DevelopmentRequest extends DevelopedSystem, SystemRequest {
  /** How many plays the system generates. */
  cinquine: number
  importoOvertime: number
  /** For a caller that waits: after a failure, or in a later visit, the chain gives no answer. */
  onFailure?: () => void
}

export interface Development extends SystemDevelopment {
  system: DevelopedSystem
}

/** The plays that a system generates: before it is bought, and on a receipt. */
export function systemSteps(server: GameServer) {
  // Takes the address first and returns the step for it, so full and reduced systems differ in
  // nothing but the address. After a failure `next` is not called; the message, if wanted, is all
  // that happens.
  const askingOutcomes =
    (url: string) => (request: OutcomeRequest & SystemRequest, next: Next<SystemOutcomes>) =>
      server.exchange({
        url,
        body: request,
        onAnswer: (answer) =>
          isSuccess(answer)
            ? next(readSystemOutcomes(answer))
            : tellFailure(request, messageOfWord(answer.messaggio)),
        onFailure: () => tellFailure(request, ZEVO_MESSAGES.ERRORE_GENERICO),
      })

  return {
    'SERVICE-MODULE-sviluppoIntegrale': developing(server, 'integrali'),
    'SERVICE-MODULE-sviluppoRidotto': developing(server, 'ridotti'),
    'SERVICE-MODULE-esitiSviluppoIntegrale': askingOutcomes(
      ADDRESSES.ESITI_SVILUPPO_SISTEMA_INTEGRALE,
    ),
    'SERVICE-MODULE-esitiSviluppoRidotto': askingOutcomes(ADDRESSES.ESITI_SVILUPPO_SISTEMA_RIDOTTO),
  }
}

function developing(server: GameServer, kind: SystemKind) {
  // Each call ends in either `next` or the optional `onFailure`, so a caller that shows a waiting
  // state should pass the latter.
  return (request: DevelopmentRequest, next: Next<Development>): void => {
    const { numeri, overtimeSelezionato, importoOvertime, cinquine: numeroCinquine } = request
    // The numbers are copied, so a later change to the caller's array alters neither the request
    // nor the `system` that is handed on with the plays.
    const system = { numeri: [...numeri], overtimeSelezionato }
    // Has to be taken before the request starts: it remembers the present visit, against which the
    // reply is compared later.
    const isSameVisit = server.watchVisit()

    function fail(message: MessageEntry): void {
      // Only the message depends on the visit. `onFailure` runs regardless, since a caller from an
      // earlier visit is still waiting.
      if (isSameVisit()) tellFailure(request, message)
      request.onFailure?.()
    }

    whileWaiting(() => developSystem(kind, { ...system, importoOvertime, numeroCinquine }))
      .then((answer) => {
        // A refusal and an empty list count as failures before the visit is looked at. Plays from
        // an earlier visit are then dropped without a message, but their caller is still freed.
        if ('refusal' in answer) fail(messageOfWord(answer.refusal))
        else if (answer.cinquine.length === 0) fail(ZEVO_MESSAGES.ERRORE_GENERICO)
        else if (isSameVisit()) next({ ...answer, system })
        else request.onFailure?.()
      })
      .catch((error: unknown) => {
        // Reached when the request is rejected, and also when `next` throws while it handles the
        // plays; the cause goes to the log and the player gets the general message.
        logInfo(LOG.services, error)
        fail(ZEVO_MESSAGES.ERRORE_GENERICO)
      })
  }
}

function tellFailure(request: SystemRequest, message: MessageEntry): void {
  if (!request.noPopUpError) tell(message)
}

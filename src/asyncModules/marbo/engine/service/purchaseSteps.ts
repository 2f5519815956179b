/*
 * Carries a slip from its pre-validation through purchase, status and detail to its receipts and
 * symbols. One PurchaseSequence holds the lock against buying twice and the transaction id, so the
 * steps that ask about a bought slip need a purchase before them. A new summary or the
 * FreePurchase step releases it. Each step that gets a usable answer reads it and hands the result
 * to next; otherwise the chain ends there and the summary or result does not open.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { findMessage, ZEVO_MESSAGES } from '@/core/messages'
import { askPreValidation, hasPlays } from '@/services/games/engine/askPreValidation'
import { askReceiptIds } from '@/services/games/engine/askReceiptIds'
import type { GameServer } from '@/services/games/engine/GameServer'
import { passingNothing, type Next } from '@/services/games/engine/moduleCommand'
import { tell, tellUnavailable } from '@/services/games/engine/serviceMessages'
import { notingIn, type ServicesRecord } from '@/services/games/engine/servicesRecord'
import {
  isSuccess,
  withId,
  withTimeQuery,
  type GameAnswer,
  type Page,
} from '@/services/games/gameRequests'
import {
  readCombinations,
  readReceiptIds,
  readSlipDetail,
  readSymbols,
  type CombinationsAnswer,
  type ReceiptIdsAnswer,
  type SlipDetail,
  type SymbolsAnswer,
} from '@/services/games/marbo/boughtSlip'
import type { PreValidationRequest, PurchaseRequest } from '@/services/games/marbo/giocata'
import {
  readPreValidation,
  type PreValidationAnswer,
} from '@/services/games/marbo/preValidationAnswer'
import { cappedNumbersNotice } from '@/services/games/purchase/purchaseNotices'
import { PurchaseSequence } from '@/services/games/purchase/PurchaseSequence'
import type { PreValidation } from '../confirm/confirmRecord'
import { GAME_EVENTS } from '../gameEvents'
import { LOG } from '../logPrefixes'
import type { StateRecord } from '../model'
import { longDate } from '../slipTexts'

const ADDRESSES = ZEVO_SERVICES.MARBO

/** The status words to which this game has a text of its own; it offers no next draw. */
const CLOSED_DRAW_WORDS: unknown[] = [
  'CONCORSO_TRASCORSO',
  'CONCORSO_CHIUSO',
  'WARNING_GIOCO_CHIUSO',
]

/** From the pre-validation to the receipts and symbols of the bought slip. */
export function purchaseSteps(server: GameServer, record: ServicesRecord, state: StateRecord) {
  // Set by buy before the sequence starts, because noticeFor gets only the stage and the answer,
  // while the notice on capped numbers has to name what was played.
  let numbersToBuy: readonly number[] = []

  const purchase = new PurchaseSequence({
    logPrefix: LOG.services,
    addresses: {
      // A function, so that the account is added at the time of buying and not when the steps are
      // made.
      purchase: () => server.withAccount(ADDRESSES.GIOCA),
      status: ADDRESSES.STATOGIOCATA,
      detail: () => ADDRESSES.DETTAGLIOSCHEDINA,
    },
    ask: (url, body) => server.ask(url, body),
    errorAction: GAME_EVENTS.viewEmit_marbo_ErroreGiocata,
    // A closed draw gets this game's own text only at the status stage. For other stages and words
    // the notice on capped numbers is tried.
    noticeFor: (stage, { messaggio }) =>
      stage === 'status' && CLOSED_DRAW_WORDS.includes(messaggio)
        ? { message: findMessage(messaggio, 'MARBO'), buttons: true }
        : cappedNumbersNotice(messaggio, numbersToBuy),
    ...notingIn(record),
  })

  function preValidate(card: PreValidationRequest, next: Next<PreValidation>): void {
    function openSummary(answer: GameAnswer | undefined, isClosed: boolean): void {
      // A player who has left meanwhile must not be brought back to a confirm step.
      if (!answer || !state.isOpen) return
      // A closed game whose answer holds plays still sells, for a later draw. Without plays there
      // is nothing to show.
      if (isClosed && !hasPlays(answer)) return
      // Comes before the notice and the release, so that an answer which cannot be read brings
      // about neither.
      const response = readPreValidation(answer, card.paginazione)
      if (isClosed) tellFirstDraw(response)
      // Released only as a new summary opens, so that it can be bought even after an earlier
      // purchase. A refused pre-validation leaves the lock as it was.
      purchase.release()
      next({ card, response })
    }

    askPreValidation(server, record, {
      address: ADDRESSES.PRECONVALIDA,
      request: card,
      messageGroup: 'MARBO',
      onPassed: (answer) => openSummary(answer, false),
      onRefused: (closedGameAnswer) => openSummary(closedGameAnswer, true),
    })
  }

  function buy(request: PurchaseRequest, next: Next): void {
    numbersToBuy = request.giocata.numeri
    void purchase.buy(request, next)
  }

  function awaitSlip(_: unknown, next: Next<SlipDetail>): void {
    // The sequence knows its own transaction, so the step's first argument is not used.
    void purchase.awaitDetail((answer) => next(readSlipDetail(answer)))
  }

  function fetchCombinations(paginazione: Page, next: Next<CombinationsAnswer>): void {
    const body = { idTransazione: purchase.transactionId, paginazione }
    // Runs as the last part of the purchase, so a failure here gets the message that names the
    // transaction and not the plain one about the service.
    void purchase.finish(
      () => server.ask(ADDRESSES.DETTAGLIOGIOCATA, body),
      (answer) => next(readCombinations(answer, paginazione)),
    )
  }

  function fetchReceiptIds(_: unknown, next: Next<ReceiptIdsAnswer>): void {
    const idTransazione = purchase.transactionId
    askReceiptIds(server, ADDRESSES.DETTAGLIO_SCONTRINI, idTransazione, (answer) =>
      next(readReceiptIds(answer, idTransazione)),
    )
  }

  function fetchSymbols(_: unknown, next: Next<SymbolsAnswer>): void {
    // Stands outside the purchase sequence: a failure here is told to the player and leaves the
    // purchase as it was.
    server.exchange({
      url: withTimeQuery(withId(ADDRESSES.SIMBOMARBI_GIOCATI, purchase.transactionId)),
      onAnswer: (answer) => (isSuccess(answer) ? next(readSymbols(answer)) : tellUnavailable()),
    })
  }

  return {
    'SERVICE-MODULE-ConfirmCard': preValidate,
    'SERVICE-MODULE-buyCard': buy,
    'SERVICE-MODULE-statePlayed': awaitSlip,
    'SERVICE-MODULE-requestDetailCombinationPlayed': fetchCombinations,
    'SERVICE-MODULE-getIds': fetchReceiptIds,
    'SERVICE-MODULE-simbomarbiPlayed': fetchSymbols,
    'SERVICE-MODULE-FreePurchase': passingNothing(() => purchase.release()),
  }
}

/** In place of the refusal: while a draw is closed, slips are sold for the one after it. */
function tellFirstDraw({ giocate }: PreValidationAnswer): void {
  // The first play is there, because preValidate turns away a closed answer without plays before
  // it calls this. A draw of 20240305 is told as "Martedì 5 Marzo 2024".
  const { concorsoIniziale } = giocate[0]!
  tell(ZEVO_MESSAGES.MARBO.GIOCATA_CONCORSO_SUCCESSIVO, [longDate(concorsoIniziale)])
}

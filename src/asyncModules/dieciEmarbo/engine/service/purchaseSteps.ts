/*
 * Turns the way from pre-validation to receipts into a table of functions keyed by event name.
 * preValidate keeps the card and its answer in lastGood and releases the PurchaseSequence before
 * passing the pair on. The buying, the slip and the amounts then run through that one sequence,
 * and the amounts and receipt ids are asked for by its transactionId. Because lastGood and
 * purchase live in the closure, the steps of one table belong together. Draw data goes through
 * _inverterAbbonamentiMultiple_ on the way out and again on the way back.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import type {
  AmountsAnswer,
  ReceiptIdsAnswer,
  SlipDetail,
} from '@/services/games/dieciEmarbo/boughtSlip'
import { _inverterAbbonamentiMultiple_ } from '@/services/games/dieciEmarbo/inverterAbbonamentiMultiple'
import type { PreValidationRequest, PurchaseRequest } from '@/services/games/dieciEmarbo/giocata'
import { readPreValidation } from '@/services/games/dieciEmarbo/readPreValidation'
import { askPreValidation } from '@/services/games/engine/askPreValidation'
import { askReceiptIds } from '@/services/games/engine/askReceiptIds'
import type { GameServer } from '@/services/games/engine/GameServer'
import { passingNothing, type Next } from '@/services/games/engine/moduleCommand'
import { notingIn, type ServicesRecord } from '@/services/games/engine/servicesRecord'
import { withId, withTimeQuery, type GameAnswer } from '@/services/games/gameRequests'
import { cappedNumbersNotice } from '@/services/games/purchase/purchaseNotices'
import { PurchaseSequence } from '@/services/games/purchase/PurchaseSequence'
import type { PreValidation } from '../confirm/confirmRecord'
import { GAME_EVENTS } from '../gameEvents'
import { LOG } from '../logPrefixes'
import type { StateRecord } from '../model'
import { passedDrawNotice } from './wordNotices'

const ADDRESSES = ZEVO_SERVICES.DIECIEMARBO

/** From the pre-validation to the receipts of the bought slip. */
export function purchaseSteps(server: GameServer, record: ServicesRecord, state: StateRecord) {
  // Undefined until a pre-validation passes; a refusal or a closed game leaves the former value in
  // place. The notices below read it, hence their optional chaining and the empty list.
  let lastGood: PreValidation | undefined

  const purchase = new PurchaseSequence({
    logPrefix: LOG.services,
    addresses: {
      // Given as a function, so withAccount runs when the sequence calls it and not once while the
      // steps are built.
      purchase: () => server.withAccount(ADDRESSES.GIOCA),
      status: ADDRESSES.STATOGIOCATA,
      detail: () => withTimeQuery(ADDRESSES.DETTAGLIOSCHEDINA),
    },
    ask: (url, body) => server.ask(url, body),
    errorAction: GAME_EVENTS.viewEmit_10emarbo_ErroreGiocata,
    noticeFor(stage, { messaggio }) {
      // The number of the draw that was current at pre-validation. It serves the status stage
      // alone; at another stage, or for a word that passedDrawNotice does not know, the
      // capped-numbers notice gets its turn.
      const drawNumber = lastGood?.response.raccoltaFrequenteCorrente?.progressivoGiornaliero
      const passed = stage === 'status' ? passedDrawNotice(messaggio, drawNumber) : undefined
      return passed ?? cappedNumbersNotice(messaggio, lastGood?.card.giocata.numeri ?? [])
    },
    ...notingIn(record),
  })

  function preValidate(
    card: PreValidationRequest | false,
    next: Next<PreValidation | false>,
  ): void {
    // False passes straight through as false, without a request, so the chain still gets its
    // answer.
    if (!card) return next(false)
    askPreValidation(server, record, {
      address: ADDRESSES.PRECONVALIDA,
      request: card,
      messageGroup: 'DIECIEMARBO',
      onPassed(answer) {
        // A player who has left meanwhile must not be brought back to a confirm step.
        if (!state.isOpen) return next(false)
        const response = readPreValidation(answer)
        // Released before next is called, so that whatever next starts finds the former purchase
        // let go.
        purchase.release()
        lastGood = { card, response }
        next(lastGood)
      },
      onRefused: () => next(false),
    })
  }

  function buy({ giocata, ...draws }: PurchaseRequest, next: Next): void {
    // The converted estrazioni go into a new giocata, so the caller's keeps its own; the other
    // fields of the request travel unchanged in draws.
    const estrazioni = _inverterAbbonamentiMultiple_(giocata.estrazioni)
    void purchase.buy({ giocata: { ...giocata, estrazioni }, ...draws }, next)
  }

  function awaitSlip(_: unknown, next: Next<SlipDetail>): void {
    void purchase.awaitDetail((answer) => {
      // The estrazioni are turned back before next gets them. The test answer SLIP, for one, has
      // numeroMultiple 3 and numeroAbbonamenti 1 for what are three subscriptions.
      const slip = answer as GameAnswer & SlipDetail
      next({ ...slip, estrazioni: _inverterAbbonamentiMultiple_(slip.estrazioni) })
    })
  }

  /** The service knows no pages of the amounts: the page that was asked for is not sent. */
  function fetchAmounts(_: unknown, next: Next<AmountsAnswer>): void {
    // Read when the step runs, since the id belongs to the purchase under way. The time query is
    // added inside the function below, so each call of it builds the query anew.
    const address = withId(ADDRESSES.STATOSCHEDINA_IMPORTI, purchase.transactionId)
    void purchase.finish(
      () => server.ask(withTimeQuery(address)),
      (answer) => {
        // The importi are keyed by draw type like the estrazioni, so the same conversion serves
        // both.
        const amounts = answer as GameAnswer & AmountsAnswer
        next({ ...amounts, importi: _inverterAbbonamentiMultiple_(amounts.importi) })
      },
      ({ esito }) => esito === 'OK',
    )
  }

  function fetchReceiptIds(_: unknown, next: Next<ReceiptIdsAnswer>): void {
    askReceiptIds(server, ADDRESSES.DETTAGLIO_SCONTRINI, purchase.transactionId, (answer) =>
      next(answer as GameAnswer & ReceiptIdsAnswer),
    )
  }

  return {
    'SERVICE-MODULE-ConfirmCard': preValidate,
    'SERVICE-MODULE-buyCard': buy,
    'SERVICE-MODULE-statePlayed': awaitSlip,
    'SERVICE-MODULE-requestDetailCombinationPlayed': fetchAmounts,
    'SERVICE-MODULE-getIds': fetchReceiptIds,
    'SERVICE-MODULE-FreePurchase': passingNothing(() => purchase.release()),
  }
}

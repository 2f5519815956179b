/*
 * Takes a slip from pre-validation through purchase, status, slip detail and combinations. One
 * `PurchaseSequence` is shared by the steps: it holds the transaction id and the lock against a
 * second purchase, and a successful pre-validation releases it. Failures are noted in `record`,
 * and the words of the server are turned into messages, for which a closed draw needs a further
 * request for the next one. The steps after the purchase rely on the transaction that it started.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { findMessage, ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import type {
  DorabellaCombinationsDetail,
  DorabellaSlipDetail,
} from '@/services/games/dorabella/boughtSlip'
import type { PreValidationRequest } from '@/services/games/dorabella/giocata'
import type { DrawTimes } from '@/services/games/dorabella/postLogOnParameters'
import { readCombinationsDetail, readSlipDetail } from '@/services/games/dorabella/readBoughtSlip'
import { readPreValidation } from '@/services/games/dorabella/readPreValidation'
import type { GameServer } from '@/services/games/engine/GameServer'
import { passingNothing, type Next } from '@/services/games/engine/moduleCommand'
import { messageOfWord, tell, tellUnavailable } from '@/services/games/engine/serviceMessages'
import { notingIn, type ServicesRecord } from '@/services/games/engine/servicesRecord'
import {
  readGameAnswer,
  withAccountQuery,
  withTimeQuery,
  type GameAnswer,
  type Page,
} from '@/services/games/gameRequests'
import { okButton, type PurchaseNotice } from '@/services/games/purchase/purchaseNotices'
import { PurchaseSequence } from '@/services/games/purchase/PurchaseSequence'
import type { PreValidation } from '../confirm/confirmRecord'
import type { DorabellaPurchaseBody } from '../confirm/purchaseBody'
import { GAME_EVENTS } from '../gameEvents'
import { LOG } from '../logPrefixes'
import type { StateRecord } from '../model'
import {
  cappedPlayNotice,
  closedGameNotice,
  isClosedWord,
  retailerNotice,
  type ClosedWord,
} from './wordNotices'

const ADDRESSES = ZEVO_SERVICES.CINQUEEMARBO

/**
 * The session is read at the moment of the call, so a login between two requests shows in the
 * second address.
 */
const withAccount = (address: string) => withAccountQuery(address, CLIENT.stateClient?.idContoGioco)

/** From the pre-validation to the combinations of the bought slip. */
export function purchaseSteps(
  server: GameServer,
  record: ServicesRecord,
  state: Readonly<StateRecord>,
  drawTimes: () => DrawTimes,
) {
  const errorAction = GAME_EVENTS.viewEmit_5emarbo_ErroreGiocata
  const { onTransaction, onFailure } = notingIn(record)

  const purchase: PurchaseSequence = new PurchaseSequence({
    logPrefix: LOG.services,
    addresses: {
      // A function rather than a fixed text, so that a purchase repeated after a login carries the
      // account of that moment.
      purchase: () => withAccount(ADDRESSES.GIOCA),
      status: ADDRESSES.STATOGIOCATA,
      detail: () => withTimeQuery(ADDRESSES.DETTAGLIOSCHEDINA),
    },
    errorAction,
    readsLastWord: true,
    // Chooses the message for a word that stops the purchase. A closed draw gets its own notice
    // only at the status stage, and the retailer words only at the others; where no notice fits,
    // the sequence is left to its own message, as with IGNOTA.
    noticeFor(stage, answer) {
      const word = answer.messaggio
      if (stage === 'status' && isClosedWord(word)) return closedDuringPurchase(word)
      if (stage === 'status') return cappedPlayNotice(answer)
      return cappedPlayNotice(answer) ?? retailerNotice(word, drawTimes())
    },
    onTransaction,
    onFailure(failure) {
      // A purchase that is refused outright is noted under one fixed word. Failures with another
      // cause or at another stage keep theirs: CONCORSO_CHIUSO from a status stays
      // CONCORSO_CHIUSO.
      const isRefusal = failure.stage === 'purchase' && failure.cause === 'refused'
      onFailure(isRefusal ? { ...failure, word: 'ERRORE_ACQUISTO_GIOCATA' } : failure)
    },
  })

  async function closedDuringPurchase(word: ClosedWord): Promise<PurchaseNotice> {
    try {
      const nextDraw = await server.ask(withTimeQuery(ADDRESSES.PROSSIMA_ESTRAZIONE))
      return closedGameNotice(word, readGameAnswer(nextDraw))
    } catch (error) {
      // By now the slip has a transaction, so a failed question for the next draw must not hide
      // it: the player gets the message for an uncertain outcome with the transaction id, such as
      // T1.
      logInfo(LOG.services, error)
      return { message: ZEVO_MESSAGES.ERRORE_STATO_GIOCATA, values: [purchase.transactionId] }
    }
  }

  // Goes from the special words to the general ones. Once the capped, retailer and ordinary words
  // have returned, `word` is narrowed to a `ClosedWord`, which `closedGameNotice` requires.
  function tellRefusal(word: string, answer: GameAnswer): void {
    const notice = cappedPlayNotice(answer) ?? retailerNotice(word, drawTimes())
    if (notice) return showMessage(notice.message, notice)
    if (!isClosedWord(word)) return tell(messageOfWord(word, findMessage(word, 'CINQUEEMARBO')))
    // The refusal has its answer without waiting for this request: `preValidate` passes `false` on
    // as soon as it is sent, and the message follows later.
    server.exchange({
      url: withTimeQuery(ADDRESSES.PROSSIMA_ESTRAZIONE),
      onAnswer(nextDraw) {
        const { message, values, buttons } = closedGameNotice(word, nextDraw)
        // The notice may bring its own buttons; otherwise the OK button triggers `errorAction`.
        showMessage(message, { values, buttons: buttons ?? okButton(errorAction) })
      },
    })
  }

  function preValidate(card: PreValidationRequest, next: Next<PreValidation | false>): void {
    // Covers both a refusal, whose word may be null, and a request that failed. The caller gets
    // `false` either way, so it is never left waiting for these.
    function fail(word: string | null): void {
      tellUnavailable()
      record.errorMsg = word
      next(false)
    }

    function onAnswer(answer: GameAnswer): void {
      const { esito, messaggio: word } = answer
      if (esito !== 'OK') return fail(word)
      // An `esito` of OK is not yet a success: a word beside it is a refusal with a reason, and
      // only an OK without a word goes on to the confirm step.
      if (word) {
        record.errorMsg = word
        tellRefusal(word, answer)
        return next(false)
      }
      // A player who has left meanwhile must not be brought back to a confirm step.
      if (!state.isOpen) return
      // Reading comes before the release. If the answer cannot be read, the lock stays as it was
      // and no confirm step opens.
      const response = readPreValidation(answer, card.tipoModalita)
      // Opens the lock that an earlier, finished purchase left behind, so that the newly confirmed
      // slip can be bought.
      purchase.release()
      next({ card, response })
    }

    // Clears the word of the previous attempt; after a success nothing else would remove it.
    record.errorMsg = null
    server.exchange({
      url: withAccount(ADDRESSES.PRECONVALIDA),
      body: card,
      onAnswer,
      onFailure: () => fail('ERRORE_GENERICO'),
    })
  }

  function buy(body: DorabellaPurchaseBody, next: Next): void {
    void purchase.buy(body, next)
  }

  function awaitSlip(_: unknown, next: Next<DorabellaSlipDetail>): void {
    void purchase.awaitDetail(
      (answer) => next(readSlipDetail(answer)),
      ({ esito }) => esito === 'OK',
    )
  }

  // Needs the id of a transaction that has gone through the earlier steps. The same `body` is sent
  // and then handed to the reader together with the answer, so both work with one page and one
  // transaction.
  function fetchCombinations(paginazione: Page, next: Next<DorabellaCombinationsDetail>): void {
    const body = { idTransazione: purchase.transactionId, paginazione }
    void purchase.finish(
      () => server.ask(ADDRESSES.DETTAGLIOGIOCATA, body),
      (answer) => next(readCombinationsDetail(answer, body)),
    )
  }

  return {
    'SERVICE-MODULE-ConfirmCard': preValidate,
    'SERVICE-MODULE-buyCard': buy,
    'SERVICE-MODULE-statePlayed': awaitSlip,
    'SERVICE-MODULE-requestDetailCombinationPlayed': fetchCombinations,
    'SERVICE-MODULE-FreePurchase': passingNothing(() => purchase.release()),
  }
}

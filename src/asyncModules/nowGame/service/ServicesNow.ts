import { shallowRef } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { shortEuro } from '@/core/displayFilters'
import { request } from '@/core/http/request'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { findMessage, ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { beginWaiting, whileWaiting } from '@/core/waiting'
import { idText } from '@/services/games/answerMembers'
import type { SlipDetail } from '@/services/games/dieciEmarbo/boughtSlip'
import type { PreValidationAnswer, PurchaseRequest } from '@/services/games/dieciEmarbo/giocata'
import type { PostLogOnParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import { hasPlays } from '@/services/games/engine/askPreValidation'
import { messageOfWord, tell, tellUnavailable } from '@/services/games/engine/serviceMessages'
import {
  isSuccess,
  readGameAnswer,
  withTimeQuery,
  type GameAnswer,
} from '@/services/games/gameRequests'
import type { ProposalMarker } from '@/services/games/proposalMarker'
import {
  cappedNumbersNotice,
  purchaseNotice,
  statusNotice,
  type TransactionId,
} from '@/services/games/purchase/purchaseNotices'
import { PurchaseSequence, type PurchaseFailure } from '@/services/games/purchase/PurchaseSequence'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'
import { _buildCardBuy_, _buildCardConfirm_ } from './quickPlayRequests'

export type PurchaseNews =
  | [state: 'START']
  | [state: 'END', idSchedina: string, slip: SlipDetail]
  /** The purchase failed after the service had taken it in charge. */
  | [state: 'ERROR', idTransazione: TransactionId, word: string]

interface Offer {
  priceCents: number
  order: PurchaseRequest
}

const LOG = '[ServicesNow]'
const ADDRESSES = ZEVO_SERVICES.DIECIEMARBO
const CLOSED_GAME_WORDS = ['WARNING_GIOCO_CHIUSO', 'CONCORSO_CHIUSO']
/** Their own texts offer the next draw, which the quick play does not sell. */
const PAST_DRAW_WORDS: unknown[] = ['RACCOLTA_FREQUENTE_TRASCORSA', 'CONCORSO_TRASCORSO']

/** These send the player to the movements: the play may be paid. */
const MAY_BE_PAID: readonly (MessageEntry | undefined)[] = [
  ZEVO_MESSAGES.ERRORE_ACQUISTO_GIOCATA,
  ZEVO_MESSAGES.ERRORE_STATO_GIOCATA,
  ZEVO_MESSAGES.STATO_ELABORAZIONE_TIMEOUT,
]

/** Sells one play with the immediate draw: from the press of "ACQUISTA" to the bought slip. */
export class ServicesNow {
  private static shared: ServicesNow | undefined

  /** "closed": the play is bought, or may be. */
  private readonly state = shallowRef<'open' | 'buying' | 'closed'>('open')
  private callBackStateService: (...news: PurchaseNews) => void = () => {}
  /** Of the purchase that runs, or ran last. */
  private numeri: readonly number[] = []
  private mayBePaid = false
  private readonly purchase: PurchaseSequence

  constructor(private readonly _tipoCanale_: string) {
    this.purchase = new PurchaseSequence({
      logPrefix: LOG,
      addresses: {
        purchase: () => ADDRESSES.GIOCA,
        status: ADDRESSES.STATOGIOCATA,
        detail: () => withTimeQuery(ADDRESSES.DETTAGLIOSCHEDINA),
      },
      ask,
      errorAction: PUBLIC_EVENTS_ZEVO.DIECI_E_MARBO.viewEmit_10emarbo_ErroreGiocata,
      noticeFor: (stage, { messaggio }) =>
        stage === 'status' && PAST_DRAW_WORDS.includes(messaggio)
          ? statusNotice('ANNULLATA', this.purchase.transactionId)
          : cappedNumbersNotice(messaggio, this.numeri),
      onFailure: (failure) => this.noteFailure(failure),
    })
  }

  /** The one of the app: a purchase outlives the screen that has begun it. */
  static get instance(): ServicesNow {
    return (ServicesNow.shared ??= new ServicesNow(ZEVO_CONFIGURATIONS.channel))
  }

  /** False from the start of a purchase until it was refused, or another play comes. */
  get canBuy(): boolean {
    return this.state.value === 'open'
  }

  /** For a screen with a new play. What an earlier one has begun is reported to this one, too. */
  init(callBackStateService: (...news: PurchaseNews) => void): void {
    this.callBackStateService = callBackStateService
    if (this.state.value === 'closed') this.state.value = 'open'
  }

  /** What the game offers; null, once the player has been told, while the draw can't be played. */
  async postLogOn(): Promise<PostLogOnParameters | null> {
    try {
      const answer = readGameAnswer(await whileWaiting(() => ask(ADDRESSES.POSTLOGON)))
      if (isSuccess(answer) && hasImmediateDraw(answer)) {
        if (answer.parametriGiocoPerTipoGiocata.IMMEDIATA.giocoAbilitato) return answer
        tell(ZEVO_MESSAGES.DIECIEMARBO.IMMEDIATA_NOW_CHIUSO)
        return null
      }
    } catch (error) {
      logInfo(LOG, 'postLogOn', error)
    }
    tellUnavailable()
    return null
  }

  /**
   * Buys the play, or tells the player why not. Until `canBuy` a further call does nothing. Answers
   * the service's price in cents: when the play shows another one, nothing is bought.
   */
  async Confirm(play: TenMarboPlay, marker: ProposalMarker): Promise<number | undefined> {
    if (!this.canBuy) return void logInfo(LOG, 'purchase blocked')
    this.state.value = 'buying'
    this.numeri = play.numeri
    this.mayBePaid = false
    const uncover = beginWaiting()
    this.report('START')
    const offer = await this.preValidate(play, marker)
    const isPriceShown = offer?.priceCents === play.totalAmount
    if (offer && !isPriceShown) {
      tell(ZEVO_MESSAGES.DIECIEMARBO.PREZZO_CAMBIATO_NOW_GAME, [shortEuro(offer.priceCents)])
    }
    const slip = offer && isPriceShown && (await this.Buy(offer.order))
    if (slip) this.report('END', slip.idSchedina, slip)
    uncover()
    this.state.value = slip || this.mayBePaid ? 'closed' : 'open'
    return offer?.priceCents
  }

  private async preValidate(
    play: TenMarboPlay,
    marker: ProposalMarker,
  ): Promise<Offer | undefined> {
    try {
      const card = _buildCardConfirm_(play, marker)
      const answer = readGameAnswer(await ask(ADDRESSES.PRECONVALIDA, card))
      if (isSuccess(answer) && hasPlays(answer)) {
        const priced = answer as GameAnswer & PreValidationAnswer
        const { importoTotale: priceCents } = priced
        if (!Number.isInteger(priceCents)) throw new TypeError('the play has no price')
        return { priceCents, order: _buildCardBuy_(priced, this._tipoCanale_) }
      }
      if (answer.esito === 'OK' && answer.messaggio) return this.tellRefusal(answer.messaggio)
    } catch (error) {
      logInfo(LOG, 'pre-validation', error)
    }
    tellUnavailable()
  }

  private tellRefusal(word: string): undefined {
    const closedGame = CLOSED_GAME_WORDS.includes(word) && findMessage(word, 'DIECIEMARBO')
    const message = closedGame || messageOfWord(word, ZEVO_MESSAGES.ERRORE_GENERICO)
    tell(message, cappedNumbersNotice(word, this.numeri)?.values)
  }

  private async Buy(order: PurchaseRequest): Promise<SlipDetail | undefined> {
    let slip: SlipDetail | undefined
    let status: Promise<void> | undefined
    const awaitSlip = () =>
      this.purchase.awaitDetail((detail) => {
        if (!idText(detail.idSchedina)) throw new TypeError('the detail names no slip')
        slip = detail as GameAnswer & SlipDetail
      })

    this.purchase.release()
    await this.purchase.buy(order, () => (status = awaitSlip()))
    await status
    this.purchase.end()
    return slip
  }

  private noteFailure({ stage, cause, word }: PurchaseFailure): void {
    const id = this.purchase.transactionId
    const { message } = stage === 'status' ? statusNotice(word, id) : purchaseNotice(word)
    this.mayBePaid = cause !== 'word' || MAY_BE_PAID.includes(message)

    if (stage === 'purchase' || cause === 'timeout') return
    const isWord = cause === 'word' || (stage === 'detail' && cause === 'refused')
    const unanswered = stage === 'status' ? 'ERRORE_STATO_GIOCATA' : 'ERRORE_GENERICO'
    this.report('ERROR', id, (isWord && word) || unanswered)
  }

  /** An exception in the screen is no failure of the purchase. */
  private report(...news: PurchaseNews): void {
    try {
      this.callBackStateService(...news)
    } catch (error) {
      logInfo(LOG, news[0], error)
    }
  }
}

/** The session's own referer is all that tells the service who asks. */
function ask(url: string, data?: object): Promise<unknown> {
  const method = data ? 'POST' : 'GET'
  return request({ url, type: 'json', method, contentType: 'application/json', data })
}

function hasImmediateDraw(answer: GameAnswer): answer is GameAnswer & PostLogOnParameters {
  const { parametriGiocoPerTipoGiocata: limits } = answer
  return isRecord(limits) && isRecord(limits.IMMEDIATA)
}

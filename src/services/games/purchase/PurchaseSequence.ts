import { shallowRef } from 'vue'
import type { ButtonAction } from '@/components/layout/messages/messageActions'
import { askGameService } from '@/core/http/askGameService'
import { findService } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { ZEVO_MESSAGES } from '@/core/messages'
import { beginWaiting, holdMessage } from '@/core/waiting'
import { isSuccess, readGameAnswer, withId, withTimeQuery, type GameAnswer } from '../gameRequests'
import {
  okButton,
  purchaseNotice,
  statusNotice,
  type PurchaseNotice,
  type TransactionId,
} from './purchaseNotices'
import { tellSurely } from './tellSurely'

const POLL_PAUSE_MS = 3000
const MOST_PAUSES = 6

/** The words on which a purchase goes on; every other one ends it. */
export const PurchaseStatus = {
  accepted: 'IN_CARICO',
  processing: 'ELABORAZIONE',
  completed: 'COMPLETATA',
} as const

export interface PurchaseFailure {
  /** "detail" is all that follows "COMPLETATA": the play is paid. */
  stage: 'purchase' | 'status' | 'detail'
  /** The service's word, its refusal (another `esito` than "OK"), or no usable answer. */
  cause: 'word' | 'refused' | 'failed' | 'timeout'
  /** The service's `messaggio`; without an answer, the key of the message that was shown. */
  word: string | null
}

/** Where the games differ. */
export interface PurchaseSetup {
  logPrefix: string
  addresses: {
    /** With the query of this moment. */
    purchase: () => string
    /** With "%@" for the transaction, like the next. */
    status: string
    detail: () => string
  }
  ask?: typeof askGameService
  /** The action of the "OK" under a failure. */
  errorAction: ButtonAction
  /** What the game itself has to say to a word; undefined leaves it to the common rule. */
  noticeFor?: (
    stage: 'purchase' | 'status',
    answer: GameAnswer,
  ) => PurchaseNotice | undefined | Promise<PurchaseNotice | undefined>
  /** The last status answer is told by its word; else all but "COMPLETATA" is a time-out there. */
  readsLastWord?: boolean
  /** Null when a purchase begins, the id once the service has taken it in charge. */
  onTransaction?: (id: TransactionId | null) => void
  onFailure?: (failure: PurchaseFailure) => void
}

/**
 * Buys a play online, at most once: `buy`, `awaitDetail`, then `finish` or `end`. Each hands its
 * result to `next`, or tells the player why not and ends the purchase. None of them rejects.
 */
export class PurchaseSequence {
  /** Of the last purchase that was taken in charge. */
  transactionId: TransactionId = 0
  /** The lock: a purchase that has ended, well or not, keeps it until `release`. */
  private _runningBuy_ = false
  private purchaseCount = 0
  /** Lifts the cover of the purchase that runs. */
  private readonly uncover = shallowRef<() => void>()

  constructor(private readonly setup: PurchaseSetup) {}

  get isRunning(): boolean {
    return this.uncover.value !== undefined
  }

  /** Allows the next purchase, unless one is running. */
  release(): void {
    if (!this.isRunning) this._runningBuy_ = false
  }

  async buy(request: object, next: () => void): Promise<void> {
    if (this._runningBuy_) return logInfo(this.setup.logPrefix, 'purchase blocked')
    this._runningBuy_ = true
    this.purchaseCount += 1
    this.cover(beginWaiting())
    void findService('OnlineTicketsService')?.expectSlip()
    await this.attempt('purchase', async () => {
      this.setup.onTransaction?.(null)
      const answer = await this.ask(this.setup.addresses.purchase(), request)
      if (answer.esito !== 'OK') return this.failRefused('purchase', answer)
      const id = answer.idTransazione
      if (answer.messaggio !== PurchaseStatus.accepted || !isTransactionId(id)) {
        return this.failByWord('purchase', answer, purchaseNotice(answer.messaggio))
      }
      this.transactionId = id
      this.setup.onTransaction?.(id)
      next()
    })
  }

  /** Polls the status, also when the player has left the game, and reads the bought slip. */
  async awaitDetail(next: (detail: GameAnswer) => void, isGood = isSuccess): Promise<void> {
    if (!(await this.attempt('status', () => this.pollStatus()))) return
    await this.attempt('detail', async () => {
      const detail = await this.ask(withId(this.setup.addresses.detail(), this.transactionId))
      if (isGood(detail)) next(detail)
      else this.failRefused('detail', detail)
    })
  }

  /**
   * Reads the rest of the bought slip, and ends the purchase when `next` has shown it. Later pages
   * of the slip are read the same way; one that comes after another purchase has begun is dropped.
   */
  async finish(
    ask: () => Promise<unknown>,
    next: (answer: GameAnswer) => void,
    isGood = isSuccess,
  ): Promise<void> {
    const { purchaseCount } = this
    const answered = new Promise((resolve) => resolve(ask()))
    await Promise.allSettled([answered])
    if (purchaseCount !== this.purchaseCount) return
    await this.attempt('detail', async () => {
      const answer = readGameAnswer(await answered)
      if (!isGood(answer)) return this.failRefused('detail', answer)
      next(answer)
      this.end()
    })
  }

  end(): void {
    this.cover(undefined)
  }

  private async pollStatus(): Promise<true | void> {
    const id = this.transactionId
    for (let pauses = 0; ; pauses++) {
      const answer = await this.ask(withTimeQuery(withId(this.setup.addresses.status, id)))
      if (answer.esito !== 'OK') return this.failRefused('status', answer)
      if (answer.messaggio === PurchaseStatus.completed) return true

      const isProcessing = answer.messaggio === PurchaseStatus.processing
      if (pauses === MOST_PAUSES && (isProcessing || !this.setup.readsLastWord)) {
        return this.fail(
          { stage: 'status', cause: 'timeout', word: 'STATO_ELABORAZIONE_TIMEOUT' },
          { message: ZEVO_MESSAGES.STATO_ELABORAZIONE_TIMEOUT, values: [id] },
        )
      }
      if (!isProcessing)
        return this.failByWord('status', answer, statusNotice(answer.messaggio, id))
      this.cover(holdMessage(ZEVO_MESSAGES.ELABORAZIONE, { values: [pauses + 1] }))
      await new Promise((resolve) => setTimeout(resolve, POLL_PAUSE_MS))
    }
  }

  private async ask(address: string, body?: object): Promise<GameAnswer> {
    return readGameAnswer(await (this.setup.ask ?? askGameService)(address, body))
  }

  /** Catches a failed request, and an exception in the steps that `next` runs. */
  private async attempt<Result>(stage: PurchaseFailure['stage'], work: () => Promise<Result>) {
    try {
      return await work()
    } catch (error) {
      logInfo(this.setup.logPrefix, stage, error)
      this.fail({ stage, cause: 'failed', word: UNCERTAIN[stage] }, this.uncertainNotice(stage))
    }
  }

  private failRefused(stage: PurchaseFailure['stage'], answer: GameAnswer): void {
    this.fail({ stage, cause: 'refused', word: answer.messaggio }, this.uncertainNotice(stage))
  }

  private async failByWord(
    stage: 'purchase' | 'status',
    answer: GameAnswer,
    common: PurchaseNotice,
  ): Promise<void> {
    const own = await this.setup.noticeFor?.(stage, answer)
    this.fail({ stage, cause: 'word', word: answer.messaggio }, own ?? common)
  }

  private uncertainNotice(stage: PurchaseFailure['stage']): PurchaseNotice {
    return { message: ZEVO_MESSAGES[UNCERTAIN[stage]], values: [this.transactionId] }
  }

  private fail(failure: PurchaseFailure, { message, values, buttons }: PurchaseNotice): void {
    tellSurely({ message, values, buttons: buttons ?? okButton(this.setup.errorAction) })
    this.end()
    // The play may be paid: an unchanged balance on screen would invite the player to pay again.
    void findService('AuthService')?.getBill('ZEVO', { isCovered: false })
    this.setup.onFailure?.(failure)
  }

  /** The new cover is up before the old one goes. */
  private cover(uncover: (() => void) | undefined): void {
    const before = this.uncover.value
    this.uncover.value = uncover
    before?.()
  }
}

/** The play may be paid, or is: these send the player to the movements, not to a second try. */
const UNCERTAIN = {
  purchase: 'ERRORE_ACQUISTO_GIOCATA',
  status: 'ERRORE_STATO_GIOCATA',
  detail: 'ERRORE_STATO_GIOCATA',
} as const

function isTransactionId(id: unknown): id is TransactionId {
  return typeof id === 'number' || (typeof id === 'string' && id !== '')
}

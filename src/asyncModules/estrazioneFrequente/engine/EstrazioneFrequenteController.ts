import { watch } from 'vue'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import type { PresentedDraw, readFrequentCountdown } from '@/core/draws/drawAnswers'
import { drawBefore } from '@/core/draws/drawBefore'
import { runningClock } from '@/core/draws/runningClock'
import type { EventBusControl } from '@/core/events/EventBus'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { numberSetting, storedConfiguration } from '@/core/configuration/remoteConfiguration'
import { CLIENT } from '@/core/store'
import type { FrequentPlays, PlaysAnswer } from './frequentPlays'
import { UNKNOWN_PLAYS, type FrequentShowModel } from './model'
import type { ShowCycle } from './ShowCycle'
import { EBUS, SHOW_EVENTS } from './showEvents'

const LOG = '[core] ESTRAZIONE-FREQUENTE-CONTROLLER:'
const { states } = SHOW_EVENTS
const RETRY_MS = 5000
/** After so long without an answer nobody can say whether the draw has begun. */
const SILENCE_MS = 4000

type NextGame = ReturnType<typeof readFrequentCountdown>

/**
 * Leads the show from one draw to the next: counts down, waits for numbers that can be shown, and
 * rests while they are. Nobody calls it: it acts through its bus and its model.
 */
export class EstrazioneFrequenteController {
  private tick: ReturnType<typeof setInterval> | undefined
  private secondsLeft = () => 0
  private polls = 0
  private pollPauseMs = 0
  private pollLimit = 0
  private endSilence = () => {}

  constructor(
    private readonly model: FrequentShowModel,
    private readonly cycle: ShowCycle,
  ) {}

  _init_(): void {
    logInfo(LOG, 'init')
    this._setExternalListener_()
  }

  private _setExternalListener_(): void {
    EBUS.on(SHOW_EVENTS.viewEmit_estrazioneFrequente_Enter, () => this._enter_())
    EBUS.on(SHOW_EVENTS.viewEmit_estrazioneFrequente_Exit, () => this._exit_())
    EBUS.on('ESTRAZIONEFREQUENTE-STOP', () => this.stop())
    EBUS.on(
      'ESTRAZIONEFREQUENTE-GET-NEXT-GAME|SERVICE-MODULE-getNextGame',
      orNothing((next?: NextGame | null) => this._responseNextGame_(next)),
    )
    EBUS.on(
      'ESTRAZIONEFREQUENTE-GET-CLIENT-LIST-PLAY|SERVICE-MODULE-getClientListPlay',
      orNothing((plays: PlaysAnswer) => this._responseClientListPlay_(plays)),
    )
    EBUS.on(
      'ESTRAZIONEFREQUENTE-GET-CURRENT-EXTRACTION|SERVICE-MODULE-getCurrentExtraction',
      orNothing((draws?: PresentedDraw[]) => this._responseCurrentExtraction_(draws)),
    )
    EBUS.on(
      'ESTRAZIONEFREQUENTE-GET-LAST-LIST-EXTRATIONS|SERVICE-MODULE-getLastListExtractionS',
      orNothing((draws?: PresentedDraw[]) => this._responseLastListExtractions_(draws)),
    )
    EBUS.on(
      `${SHOW_EVENTS.viewEmit_getDetailsListPlayEstrazioneFrequente}|SERVICE-MODULE-getClientListPlay`,
      (plays: PlaysAnswer, control) => this._responseDetailsClientListPlayed_(plays, control),
    )
    EBUS.on(
      `${SHOW_EVENTS.viewEmit_estrazioneFrequente_number_subscribe}|SERVICE-MODULE-getNumberSubscribe`,
      (draws, { callback }) => callback?.(draws),
    )
  }

  private _enter_(): void {
    logInfo(LOG, 'enter')
    const document = storedConfiguration()
    const pauseSeconds = numberSetting(document, 'wait_number_frequente_polling_interval', 3)
    this.pollPauseMs = pauseSeconds * 1000
    this.pollLimit = numberSetting(document, 'max_number_calls_frequente_wait_number', 20)
    Object.assign(this.model, {
      ...UNKNOWN_PLAYS,
      stateGame: states.WAITING,
      listExtrations: null,
      currentExtration: null,
    } satisfies Partial<FrequentShowModel>)
    this.askNextGame()
  }

  private _exit_(): void {
    logInfo(LOG, 'exit')
    this.stop()
    Object.assign(this.model, {
      ...UNKNOWN_PLAYS,
      stateGame: states.INIT,
      currentExtration: null,
      currentExtrationDate: null,
      currentExtrationNumber: null,
    } satisfies Partial<FrequentShowModel>)
  }

  private stop(): void {
    clearInterval(this.tick)
    this.cycle.end()
  }

  private askNextGame(): void {
    this.stop()
    EBUS.emit('ESTRAZIONEFREQUENTE-GET-NEXT-GAME')
  }

  private askNextGameLater(pauseMs: number): void {
    this.model.stateGame = states.WAITING
    this.cycle.later(() => this.askNextGame(), pauseMs)
  }

  private _responseNextGame_(next: NextGame | null | undefined): void {
    if (!next) return this.askNextGameLater(RETRY_MS)

    const { model } = this
    this.polls = 0
    const passedMs = runningClock(0)
    this.secondsLeft = () => Math.max(0, next.seconds - passedMs() / 1000)
    model.timeSecondCountDown = this.secondsLeft()
    model.currentExtrationDate = next.drawDay
    model.currentExtrationNumber = next.drawNumber
    Object.assign(model, UNKNOWN_PLAYS) // not those on the draw before, which could not be shown
    this.askLastDraws()

    if (model.timeSecondCountDown > 0) {
      this.tick = setInterval(() => {
        model.timeSecondCountDown = this.secondsLeft()
        this._checkStateCounDown_()
      }, 1000)
    }
    this._checkStateCounDown_()
  }

  private askLastDraws(): void {
    const { currentExtrationDate, currentExtrationNumber } = this.model
    EBUS.emit('ESTRAZIONEFREQUENTE-GET-LAST-LIST-EXTRATIONS', {
      ...drawBefore(currentExtrationDate, Number(currentExtrationNumber)),
      numeroRaccolte: 2,
    })
  }

  private _checkStateCounDown_(): void {
    const { model } = this
    if (model.timeSecondCountDown > 0) {
      model.stateGame = states.COUNT_DOWN
      return
    }
    clearInterval(this.tick)
    // The login can also come during the draw.
    const unwatch = watch(
      () => CLIENT.logged,
      () => this.askPlays(),
      { immediate: true },
    )
    this.cycle.signal.addEventListener('abort', unwatch)
    this.askCurrentDraw()
  }

  private askPlays(): void {
    if (!CLIENT.logged) return
    Object.assign(this.model, UNKNOWN_PLAYS) // another player may have logged in
    EBUS.emit('ESTRAZIONEFREQUENTE-GET-CLIENT-LIST-PLAY', {
      dataRaccoltaFrequente: this.model.currentExtrationDate,
      progressivoGiornaliero: this.model.currentExtrationNumber,
    })
  }

  private askCurrentDraw(): void {
    this.endSilence = this.cycle.later(() => {
      // Once told that the numbers are still to come, the player need not read of each slow answer.
      if (this.model.stateGame === states.COUNT_DOWN) this.model.stateGame = states.WAITING
    }, SILENCE_MS)
    EBUS.emit('ESTRAZIONEFREQUENTE-GET-CURRENT-EXTRACTION', {
      dataEstrazione: this.model.currentExtrationDate,
      numeroRaccolte: 1,
      progressivoGiornaliero: this.model.currentExtrationNumber,
    })
  }

  /** It may come before the draw or during it. */
  private _responseClientListPlay_(plays: PlaysAnswer): void {
    if (plays === 'OUTDATED') return // the next login asks anew
    const { model } = this
    if (plays === 'NON_LOGGATO') {
      Object.assign(model, { ...UNKNOWN_PLAYS, isSessionOver: true })
    } else if (plays === null) {
      model.clientHasPlayed = false
    } else if (this.areOnThisDraw(plays)) {
      model.clientListPlay = plays
      model.clientHasPlayed = true
    } else {
      this.cycle.later(() => this.askPlays(), RETRY_MS)
    }
  }

  /** The service may still be at the draw before. */
  private areOnThisDraw(plays: PlaysAnswer): plays is FrequentPlays {
    if (!plays || typeof plays === 'string') return false
    return plays.raccoltaFrequente.progressivoGiornaliero === this.model.currentExtrationNumber
  }

  private _responseCurrentExtraction_(draws: PresentedDraw[] | undefined): void {
    this.endSilence()
    const { model } = this
    const draw = draws?.[0]
    if (draw && this._checkParameterCurrentExtration(draw)) {
      model.currentExtration = draw
      model.listExtrations = [draw]
      model.stateGame = states.START_EXTRACTION
    } else if (draw && this.isOver(draw)) {
      this.askNextGameLater(this.pollPauseMs) // not at once: the server may go on naming this one
    } else if (this.polls < this.pollLimit) {
      model.stateGame = draws ? states.WAITING_EXTRACTION : states.WAITING
      this.cycle.later(() => {
        this.polls += 1
        this.askCurrentDraw()
      }, this.pollPauseMs)
    } else {
      this.askNextGame()
    }
  }

  /** Only a draw that has something left to reveal, and whose gold numbers are among its twenty. */
  private _checkParameterCurrentExtration(draw: PresentedDraw): boolean {
    const isAmongDrawn = (number?: number) => number !== undefined && draw.numeri.includes(number)
    return (
      draw.numeriDaEstrarre.length > 0 &&
      draw.progressivoGiornaliero === this.model.currentExtrationNumber &&
      isAmongDrawn(draw.doppioOroEstratto) &&
      isAmongDrawn(draw.numeroSpecialeEstratto)
    )
  }

  /** It ran while the app was away, or without a connection. */
  private isOver({ progressivoGiornaliero, numeri, numeriDaEstrarre }: PresentedDraw): boolean {
    const isAwaited = progressivoGiornaliero === this.model.currentExtrationNumber
    return isAwaited && numeri.length > 0 && numeriDaEstrarre.length === 0
  }

  private _responseLastListExtractions_(draws: PresentedDraw[] | undefined): void {
    if (draws) this.model.listExtrations = draws
    else this.cycle.later(() => this.askLastDraws(), RETRY_MS)
  }

  /** The detail gets the plays; after a failure, nothing. It is offered only to those who have plays. */
  private _responseDetailsClientListPlayed_(
    plays: PlaysAnswer,
    { callback, error }: EventBusControl,
  ): void {
    if (!error && typeof plays === 'string') {
      this._responseClientListPlay_(plays)
      return callback?.()
    }
    const answer = !error && this.areOnThisDraw(plays) ? plays : undefined
    // Over a game it would be taken for a failed purchase.
    const isCovered = appState.routingLayer === LAYERS.STACK
    if (!answer && !isCovered) showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
    callback?.(answer)
  }
}

/**
 * What a failure means to the cycle: nothing has come yet, so the same is asked again after a while.
 * As long as the show can't go on without it, it says that it is connecting.
 */
function orNothing<Answer>(take: (answer?: Answer) => void) {
  return (answer: Answer, { error }: EventBusControl) => take(error ? undefined : answer)
}

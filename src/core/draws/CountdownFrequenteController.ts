/*
 * Keeps `COUNTDOWN_FREQUENTE` in the store in step with the server. The countdown question is
 * asked at intervals; when its answer names another draw, the draw's keys are stored first, then
 * the last draw and the special hours are asked for. Between answers a tick each second advances
 * the countdown and the flags of the special hours. When the countdown stands at zero within those
 * hours, the tick also asks whether the draw just held was special.
 */
import { toDateTime, type DateTime } from '../dates/dateTime'
import { ZEVO_SERVICES } from '../endpoints'
import { numberSetting, storedConfiguration } from '../configuration/remoteConfiguration'
import { ZEVO_STORE } from '../store'
import { askGameService } from '../http/askGameService'
import {
  readFrequentCountdown,
  readFrequentDraws,
  readSpecialDrawHours,
  type FrequentDraw,
  type ServerKey,
  type SpecialDrawHours,
} from './drawAnswers'
import { drawBefore } from './drawBefore'
import { Question } from './Question'
import { runningClock } from './runningClock'
import { sleepWatch } from './sleepWatch'
import { startWithSession } from './startWithSession'

const NAME = '[core] COUNTDOWN-FREQUENTE-CONTROLLER:'
const { DIECIEMARBO } = ZEVO_SERVICES

/** The next five-minute draw of 10eMarbo, and Varur Ezaz, the hours of special draws. */
interface CountdownFrequente {
  version: string
  /** The last answer was good. */
  visible: boolean
  /**
   * Never below zero; null until the first good answer. A failed answer does not stop it.
   */
  timeSecondCountDown: number | null
  /** The next draw's number within its day. */
  progressivoGiornaliero: number | ''
  /** The draw before it; null until it was fetched. */
  listExtrations: FrequentDraw[] | null
  dataRaccolta: ServerKey | null
  /** Varur Ezaz is on. */
  happyHour: boolean
  /**
   * True in the minutes before the special hours, and false again once they have begun.
   */
  HHComing: boolean
  concorsiSpeciali: SpecialDrawHours | null
  /** The draw just held was a special one. */
  special: boolean
}

declare module '@/core/store' {
  interface ZevoStore {
    COUNTDOWN_FREQUENTE: CountdownFrequente
  }
}

ZEVO_STORE.COUNTDOWN_FREQUENTE = {
  version: '2.1',
  visible: false,
  timeSecondCountDown: null,
  progressivoGiornaliero: '',
  listExtrations: null,
  dataRaccolta: null,
  happyHour: false,
  HHComing: false,
  concorsiSpeciali: null,
  special: false,
}

class CountdownFrequenteController {
  private readonly model = ZEVO_STORE.COUNTDOWN_FREQUENTE
  /**
   * Read once, when the controller is made; a later change of the configuration does not reach it.
   */
  private readonly settings = readSettings()
  private secondsLeft = () => 0
  private serverClock: (() => number) | undefined
  private specialPeriod: ReturnType<typeof specialPeriodOfDay> = null
  private specialDrawAttempts = 0
  /** The countdown stands at zero, and the draw held then was looked at. */
  private isZeroChecked = false
  private readonly hasSlept = sleepWatch()

  private readonly countdown = new Question(
    `${NAME} countdown`,
    async () => readFrequentCountdown(await askGameService(DIECIEMARBO.PROSSIMA_RACOLTA_FREQUENTE)),
    (next) => {
      const { model } = this
      model.visible = next !== null
      if (!next) return

      const passedMs = runningClock(0)
      // Reckoned from the time since the answer, not by counting ticks, so late timers add no
      // error: 90 seconds with 30,000 ms passed leave 60.
      this.secondsLeft = () => Math.max(0, next.seconds - passedMs() / 1000)
      model.timeSecondCountDown = this.secondsLeft()

      // Each number comes again the next day.
      const isOtherDraw =
        next.drawNumber !== model.progressivoGiornaliero || next.drawDay !== model.dataRaccolta
      // Stored after the comparison, which needs the old keys, and before `lastDraw.ask()`, whose
      // request reads the new ones from the model.
      model.dataRaccolta = next.drawDay
      model.progressivoGiornaliero = next.drawNumber
      // An answer that names the same draw only corrects the countdown. The very first one differs
      // from the empty model, so it goes on.
      if (!isOtherDraw) return
      model.special = false
      this.lastDraw.ask()
      this.specialHours.ask()
    },
  )

  private readonly lastDraw = new Question(
    `${NAME} last draw`,
    () => {
      const { dataRaccolta, progressivoGiornaliero } = this.model
      return fetchDraw(drawBefore(dataRaccolta, Number(progressivoGiornaliero)))
    },
    (draws) => {
      // The result may not be out yet: the list shown stays as it is until a try brings numbers.
      if (!draws?.[0]?.numeri.length) return this.settings.lastDrawRetrySeconds
      // Without the comparison, `sort` would order them as text, with 10 before 9.
      for (const { numeri } of draws) numeri.sort((one, other) => one - other)
      this.model.listExtrations = draws
    },
  )

  private readonly specialHours = new Question(
    `${NAME} Varur Ezaz`,
    async () => readSpecialDrawHours(await askGameService(DIECIEMARBO.HAPPY_HOUR)),
    (answer) => {
      if (!answer) return
      this.serverClock = runningClock(answer.serverMs)
      this.model.concorsiSpeciali = answer.hours
      // The hours are bare clock times, so they are placed on the server's current day. Asking
      // again with each new draw moves them on to the next day.
      this.specialPeriod =
        answer.hours &&
        specialPeriodOfDay(toDateTime(answer.serverMs), answer.hours, this.settings.comingMinutes)
    },
  )

  private readonly specialDraw = new Question(
    `${NAME} special draw`,
    () => {
      this.specialDrawAttempts += 1
      this.model.special = false
      const { dataRaccolta, progressivoGiornaliero } = this.model
      return fetchDraw({ dataEstrazione: dataRaccolta, progressivoGiornaliero })
    },
    (draws) => {
      const draw = draws?.[0]
      // With 5 attempts, failures 1 to 4 each ask again after the wait, and the fifth ends the
      // tries with `special` still false.
      if (draw?.numeri.length) this.model.special = draw.concorsoSpeciale
      else if (this.specialDrawAttempts < this.settings.specialDrawAttempts) {
        return this.settings.specialDrawRetrySeconds
      }
    },
  )

  start(): void {
    // Asked at once, because `setInterval` first fires only after a full wait.
    this.countdown.ask()
    setInterval(() => this.countdown.ask(), this.settings.countdownSeconds * 1000)
    setInterval(() => this.tick(), 1000)
  }

  private tick(): void {
    const { model } = this
    if (this.hasSlept()) {
      if (!this.secondsLeft()) model.visible = false // the awaited draw may be long over
      this.countdown.ask()
    }
    // The tick that brings the countdown to zero only stores it; the next one finds 0 and asks for
    // the special draw. `isZeroChecked` keeps the ticks after that from asking again, until a
    // countdown above zero clears it.
    if (model.timeSecondCountDown) {
      model.timeSecondCountDown = this.secondsLeft()
      this.isZeroChecked = false
    } else if (model.timeSecondCountDown === 0 && model.happyHour && !this.isZeroChecked) {
      this.isZeroChecked = true
      this.specialDrawAttempts = 0
      this.specialDraw.ask()
    }
    this.followSpecialHours()
  }

  private followSpecialHours(): void {
    const { model, serverClock, specialPeriod } = this
    if (!model.concorsiSpeciali || !serverClock || !specialPeriod) return

    const now = serverClock()
    const { comingFromMs, fromMs, toMs } = specialPeriod
    const isEnabled = model.concorsiSpeciali.HHAbilitato
    // For hours from 18:00 to 20:00 and 60 coming minutes, 17:30 sets `HHComing` and 18:30 sets
    // `happyHour`.
    model.happyHour = isEnabled && now > fromMs && now < toMs
    model.HHComing = isEnabled && now > comingFromMs && now < fromMs
    if (!model.happyHour) model.special = false
  }
}

async function fetchDraw(draw: object): Promise<FrequentDraw[]> {
  const { RACCOLTE_FREQUENTI } = DIECIEMARBO
  return readFrequentDraws(await askGameService(RACCOLTE_FREQUENTI, { ...draw, numeroRaccolte: 1 }))
}

function readSettings() {
  const document = storedConfiguration()
  // One name serves two settings: the seconds between tries and, under 'repeat', their number.
  const special = 'frequente_polling_special_interval'
  return {
    countdownSeconds: numberSetting(document, 'countDown_frequente_polling_interval', 20),
    lastDrawRetrySeconds: numberSetting(document, 'lastExtractions_frequente_polling_interval', 10),
    specialDrawRetrySeconds: numberSetting(document, special, 5),
    specialDrawAttempts: numberSetting(document, special, 5, 'repeat'),
    comingMinutes: numberSetting(document, 'frequente_happy_hour_Coming_time', 60),
  }
}

/** Null when the settings lack the hours. */
function specialPeriodOfDay(day: DateTime, hours: SpecialDrawHours, comingMinutes: number) {
  const from = atTime(day, hours.HHOraInizio)
  const to = atTime(day, hours.HHOraFine)
  if (!from || !to) return null
  return {
    comingFromMs: from.startOf('minute').minus({ minutes: comingMinutes }).toMillis(),
    fromMs: from.toMillis(),
    toMs: to.toMillis(),
  }
}

function atTime(day: DateTime, time: string): DateTime | null {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})/.exec(time) ?? []
  // Tests the matched texts, not numbers, so "00:00" counts as a time. Text that does not begin
  // like "9:05" gives null.
  return hour && minute ? day.set({ hour: Number(hour), minute: Number(minute) }) : null
}

let controller: CountdownFrequenteController | undefined
startWithSession(NAME, 1, () => {
  // A repeated start must not add a second set of intervals writing to the same model.
  if (controller) return
  controller = new CountdownFrequenteController()
  controller.start()
})

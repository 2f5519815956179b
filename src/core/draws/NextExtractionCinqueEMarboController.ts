import { toDateTime, type DateTime } from '../dates/dateTime'
import { ZEVO_SERVICES } from '../endpoints'
import { logInfo } from '../Logger'
import { numberSetting, storedConfiguration } from '../configuration/remoteConfiguration'
import { ZEVO_STORE } from '../store'
import { getUrlVars } from '../utils/address'
import { askGameService } from '../http/askGameService'
import { dorabellaAnnouncements, type DorabellaAnnouncement } from './dorabellaAnnouncements'
import { readDorabellaDraw, readNextDorabellaStart, type ServerKey } from './drawAnswers'
import { Question } from './Question'
import { runningClock } from './runningClock'
import { sleepWatch } from './sleepWatch'
import { startWithSession } from './startWithSession'

const NAME = '[core] NEXT-EXTRACTION-5eMARBO-CONTROLLER:'
const SHORTEST_POLL_SECONDS = 1
const { CINQUEEMARBO } = ZEVO_SERVICES
const isEveryTickLogged = 'log5minExtraction' in getUrlVars()

/** The next daily draw of Dorabella. */
export interface NextExtractionCinqueEMarbo {
  version: string
  /** Empty until the first data have come. */
  state: DorabellaAnnouncement['state'] | ''
  /** The last answer was good. */
  visible: boolean
  txt: string
  /** The live draw is on. */
  readyToWatch: boolean
  countDown3seconds: boolean
  /** Of the last answer; it does not advance. */
  timeStampServer: DateTime | null
  startExtrationDate: DateTime | null
  endExtrationDate: DateTime | null
  codDgConcorso: ServerKey | null
  progGiornaliero: ServerKey | null
  /**
   * While a draw is in progress: null until asked for, false while the server still names the draw
   * in progress, then the start of the following one.
   */
  prossimaEstazione: number | false | null
}

declare module '@/core/store' {
  interface ZevoStore {
    NEXT_EXTRACTION_CINQUEEMARBO: NextExtractionCinqueEMarbo
  }
}

ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO = {
  version: '2.0',
  state: '',
  visible: false,
  txt: '',
  readyToWatch: false,
  countDown3seconds: false,
  timeStampServer: null,
  startExtrationDate: null,
  endExtrationDate: null,
  codDgConcorso: null,
  progGiornaliero: null,
  prossimaEstazione: null,
}

type DrawData = ReturnType<typeof readDorabellaDraw>

const endMs = ({ startMs, minutes }: DrawData) => startMs + minutes * 60_000

/**
 * No later than the draw's end, else it would be announced as the next one until the next poll. By
 * the server's own time: our rounded clock can run ahead, and would get the same draw once more.
 */
function secondsToNextPoll(draw: DrawData, usualSeconds: number): number {
  const secondsToEnd = (endMs(draw) - draw.serverMs) / 1000
  if (secondsToEnd < 0) return usualSeconds
  return Math.min(usualSeconds, Math.max(secondsToEnd, SHORTEST_POLL_SECONDS))
}

class NextExtractionCinqueEMarboController {
  private readonly model = ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO
  private drawData: Question<DrawData> | undefined
  private currentAnnouncement: (() => DorabellaAnnouncement) | undefined
  private nextDrawSeconds = 5
  private startInProgressMs: number | undefined

  private readonly nextDraw = new Question(
    `${NAME} next draw`,
    async () =>
      readNextDorabellaStart(
        await askGameService(`${CINQUEEMARBO.PROSSIMA_ESTRAZIONE}?_=${Date.now()}`),
      ),
    (startMs) => {
      const { model } = this
      if (startMs === null) {
        const isStillWanted = model.prossimaEstazione === false || model.state === 'IN_PROGRESS'
        return isStillWanted ? this.nextDrawSeconds : undefined
      }
      // Not compared with the model's start, which may have moved on to the following draw.
      const isSameDraw = startMs === this.startInProgressMs
      model.prossimaEstazione = !isSameDraw && startMs
      return isSameDraw ? this.nextDrawSeconds : undefined
    },
  )

  /** Begins one more chain of requests; the chains begun before go on. */
  start(): void {
    const document = storedConfiguration()
    const name = 'pollingDataProssimaEstrazione5eMarbo'
    const dataSeconds = numberSetting(document, `${name}Long`, 60)
    const retrySeconds = numberSetting(document, 'pollingErrorProssimaEstrazione5eMarbo', 10)
    this.nextDrawSeconds = numberSetting(document, name, 5)

    const drawData = new Question(
      `${NAME} draw data`,
      async () => readDorabellaDraw(await askGameService(CINQUEEMARBO.DATI_LOOP_VISORE)),
      (draw) => {
        this.model.visible = draw !== null
        if (!draw) return retrySeconds
        this.take(draw)
        return secondsToNextPoll(draw, dataSeconds)
      },
    )
    this.drawData = drawData
    drawData.ask()
  }

  private take(draw: DrawData): void {
    const { model } = this
    const start = toDateTime(draw.startMs)
    const end = toDateTime(endMs(draw))
    model.codDgConcorso = draw.drawCode
    model.progGiornaliero = draw.drawNumber
    model.timeStampServer = toDateTime(draw.serverMs)
    model.startExtrationDate = start
    model.endExtrationDate = end

    const isFirst = !this.currentAnnouncement
    const serverClock = runningClock(draw.serverMs)
    const announcementAt = dorabellaAnnouncements(start, end)
    this.currentAnnouncement = () => announcementAt(serverClock())
    if (!isFirst) return
    this.tick()
    const hasSlept = sleepWatch()
    setInterval(() => {
      if (hasSlept()) this.drawData?.ask()
      this.tick()
    }, 1000)
  }

  private tick(): void {
    const { model } = this
    const announcement = this.currentAnnouncement?.()
    if (!announcement) return

    const isInProgress = announcement.state === 'IN_PROGRESS'
    model.state = announcement.state
    model.txt = announcement.text || model.txt
    model.readyToWatch = isInProgress
    model.countDown3seconds = announcement.isInLastSeconds
    if (isEveryTickLogged) {
      const { txt, readyToWatch, countDown3seconds, state } = model
      logInfo(NAME, announcement.secondsToStart, { txt, readyToWatch, countDown3seconds, state })
    }

    if (isInProgress) {
      this.startInProgressMs = model.startExtrationDate?.toMillis()
      if (model.prossimaEstazione === null && !this.nextDraw.isOpen) this.nextDraw.ask()
    } else if (model.prossimaEstazione) {
      model.prossimaEstazione = null
    }
  }
}

const controller = new NextExtractionCinqueEMarboController()
startWithSession(NAME, 2, () => controller.start())

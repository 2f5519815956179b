import { ZEVO_SERVICES } from '../endpoints'
import { numberSetting, storedConfiguration } from '../configuration/remoteConfiguration'
import { ZEVO_STORE } from '../store'
import { askGameService } from '../http/askGameService'
import { readNextMarboDraw } from './drawAnswers'
import { Question } from './Question'
import { sleepWatch } from './sleepWatch'
import { startWithSession } from './startWithSession'

const NAME = '[core] NEXT-EXTRACTION-MARBO-CONTROLLER:'

interface NextExtractionMarbo {
  version: string
  /** The last answer was good. */
  visible: boolean
  /** The text that names the next draw's day and hour. */
  date: string | null
  timestamp?: number
}

declare module '@/core/store' {
  interface ZevoStore {
    NEXT_EXTRACTION_MARBO: NextExtractionMarbo
  }
}

ZEVO_STORE.NEXT_EXTRACTION_MARBO = { version: '0.0.1', visible: false, date: null }
const model = ZEVO_STORE.NEXT_EXTRACTION_MARBO

const nextDraw = new Question(
  `${NAME} next draw`,
  async () => readNextMarboDraw(await askGameService(ZEVO_SERVICES.MARBO.PROSSIMA_ESTRAZIONE)),
  (draw) => {
    model.visible = draw !== null
    if (!draw) return
    model.date = draw.text
    model.timestamp = draw.startMs
  },
)

/** Each wait is as long as the configuration says by then. */
function askAgainLater(): void {
  const waitSeconds = numberSetting(
    storedConfiguration(),
    'lastExtractions_Marbo_polling_interval',
    30,
  )
  setTimeout(() => {
    askAgainLater()
    nextDraw.ask()
  }, waitSeconds * 1000)
}

let isWatching = false

/** "Stasera" is no longer true after a night's sleep, and must not wait for its turn. */
function askAfterSleep(): void {
  if (isWatching) return
  isWatching = true
  const hasSlept = sleepWatch()
  setInterval(() => {
    if (hasSlept()) nextDraw.ask()
  }, 1000)
}

startWithSession(NAME, 2, () => {
  nextDraw.ask()
  askAgainLater()
  askAfterSleep()
})

import { ZEVO_SERVICES } from '../endpoints'
import { PUBLIC_EVENTS_ZEVO } from '../events/publicEvents'
import { askGameService } from '../http/askGameService'
import { readAccepted, readList } from './drawAnswers'
import { MARBO_CALENDAR, SERVER_TIME, serveDrawData } from './serveDrawData'

const { COMMON_SERVICE } = PUBLIC_EVENTS_ZEVO
const { MARBO } = ZEVO_SERVICES

serveDrawData('[core] MARBO-COMMON-SERVICES-MODULE', [
  { event: COMMON_SERVICE.viewEmit_getTimeStampServer, ...SERVER_TIME },
  {
    event: COMMON_SERVICE.viewEmit_getMARBOMonthExtractions,
    ask: (month) => askGameService(MARBO.ESTRAZIONI_MENSILE, month),
    read: (answer) => readList(readAccepted(answer), 'concorsiEstratti'),
  },
  { event: COMMON_SERVICE.viewEmit_getMARBODaysMothExtraction, ...MARBO_CALENDAR },
  {
    event: COMMON_SERVICE.viewEmit_getMARBOLastExtraction,
    ask: () => askGameService(`${MARBO.ULTIMA_ESTRAZIONE}?_=${Date.now()}`),
    read: readAccepted,
    isSilent: true,
  },
])

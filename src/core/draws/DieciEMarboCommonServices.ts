import { ZEVO_SERVICES } from '../endpoints'
import { PUBLIC_EVENTS_ZEVO } from '../events/publicEvents'
import { askGameService } from '../http/askGameService'
import { readAccepted, readList } from './drawAnswers'
import { MARBO_CALENDAR, SERVER_TIME, serveDrawData } from './serveDrawData'

const { COMMON_SERVICE } = PUBLIC_EVENTS_ZEVO
const { DIECIEMARBO } = ZEVO_SERVICES

serveDrawData('[core] 10eMARBO-COMMON-SERVICES-MODULE', [
  { event: COMMON_SERVICE.viewEmit_10eMarboGetTimeStampServer, ...SERVER_TIME },
  {
    event: COMMON_SERVICE.viewEmit_get10eMARBOMonthExtractions,
    ask: (month) => askGameService(DIECIEMARBO.ESTRAZIONI_MENSILE, month),
    read: (answer) => readList(readAccepted(answer), 'concorsiEstratti'),
  },
  {
    event: COMMON_SERVICE.viewEmit_get10eMARBODaysExtraction,
    ask: (day) => askGameService(DIECIEMARBO.RACCOLTE_FREQUENTI_GIORNALIERE, day),
    read: (answer) => readList(readAccepted(answer), 'raccolte'),
  },
  { event: COMMON_SERVICE.viewEmit_get10eMARBODaysMarboMothExtraction, ...MARBO_CALENDAR },
  {
    event: COMMON_SERVICE.viewEmit_get10eMARBONumbersProgressiveExtrations,
    ask: (month) => askGameService(DIECIEMARBO.RACCOLTE_MESE, month),
    read: (answer) => readList(readAccepted(answer), 'giorniRaccolte'),
  },
])

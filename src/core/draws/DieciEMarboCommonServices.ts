/*
 * Answers the views' requests for 10eMarbo's draw data. Each entry ties a request name to the call
 * that fetches the data and the reader that takes the wanted list out of the accepted answer;
 * server time and calendar come ready-made from `serveDrawData`.
 */
import { ZEVO_SERVICES } from '../endpoints'
import { askGameService } from '../http/askGameService'
import { readAccepted, readList } from './drawAnswers'
import { MARBO_CALENDAR, SERVER_TIME, serveDrawData } from './serveDrawData'

const { DIECIEMARBO } = ZEVO_SERVICES

serveDrawData('[core] 10eMARBO-COMMON-SERVICES-MODULE', [
  { request: 'viewEmit_10eMarboGetTimeStampServer', ...SERVER_TIME },
  {
    request: 'viewEmit_get10eMARBOMonthExtractions',
    ask: (month) => askGameService(DIECIEMARBO.ESTRAZIONI_MENSILE, month),
    read: (answer) => readList(readAccepted(answer), 'concorsiEstratti'),
  },
  {
    request: 'viewEmit_get10eMARBODaysExtraction',
    // Takes a day and yields its draws, while the last entry takes a month and yields days.
    ask: (day) => askGameService(DIECIEMARBO.RACCOLTE_FREQUENTI_GIORNALIERE, day),
    read: (answer) => readList(readAccepted(answer), 'raccolte'),
  },
  { request: 'viewEmit_get10eMARBODaysMarboMothExtraction', ...MARBO_CALENDAR },
  {
    request: 'viewEmit_get10eMARBONumbersProgressiveExtrations',
    ask: (month) => askGameService(DIECIEMARBO.RACCOLTE_MESE, month),
    read: (answer) => readList(readAccepted(answer), 'giorniRaccolte'),
  },
])

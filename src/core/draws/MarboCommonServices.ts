/*
 * Answers the views' requests for Marbo's draw data, with a request name, a fetch and a reader in
 * each entry.
 */
import { ZEVO_SERVICES } from '../endpoints'
import { askGameService } from '../http/askGameService'
import { readAccepted, readList } from './drawAnswers'
import { MARBO_CALENDAR, SERVER_TIME, serveDrawData } from './serveDrawData'

const { MARBO } = ZEVO_SERVICES

serveDrawData('[core] MARBO-COMMON-SERVICES-MODULE', [
  { request: 'viewEmit_getTimeStampServer', ...SERVER_TIME },
  {
    request: 'viewEmit_getMARBOMonthExtractions',
    ask: (month) => askGameService(MARBO.ESTRAZIONI_MENSILE, month),
    read: (answer) => readList(readAccepted(answer), 'concorsiEstratti'),
  },
  { request: 'viewEmit_getMARBODaysMothExtraction', ...MARBO_CALENDAR },
  {
    request: 'viewEmit_getMARBOLastExtraction',
    // The changing time makes each address new, so that no cached answer to an earlier request is
    // used.
    ask: () => askGameService(`${MARBO.ULTIMA_ESTRAZIONE}?_=${Date.now()}`),
    read: readAccepted,
  },
])

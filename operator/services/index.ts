import type { Service } from '../Operator'
import { pageService } from '../page/pageService'
import { sampleService } from '../samples/sampleService'
import { bookingService } from './bookingService'
import { controlService } from './controlService'
import { deviceService } from './deviceService'
import { gameService } from './gameService'
import { homeService } from './homeService'
import { liveDrawService } from './liveDrawService'
import { lotteryCheckService } from './lotteryCheckService'
import { lotteryService } from './lotteryService'
import { partnerService } from './partnerService'
import { scratchService } from './partners/scratchService'
import { slipPageService } from './partners/slipPageService'
import { dieciEmarboService } from './plays/dieciEmarbo/dieciEmarboService'
import { dorabellaService } from './plays/dorabella/dorabellaService'
import { marboService } from './plays/marbo/marboService'
import { promotionService } from './promotionService'
import { proposalService } from './proposalService'
import { resourceService } from './resourceService'
import { retailerService } from './retailerService'
import { scratchTicketService } from './scratchTicketService'
import { shellContentService } from './shellContentService'
import { storeService } from './storeService'
import { ticketService } from './ticketService'
import { verifyCameraService } from './verifyCameraService'

/** A new area of addresses is a file in this folder and a row here. */
export const SERVICES: readonly Service[] = [
  controlService,
  pageService,
  resourceService,
  shellContentService,
  gameService,
  dieciEmarboService,
  marboService,
  dorabellaService,
  bookingService,
  ticketService,
  homeService,
  proposalService,
  storeService,
  lotteryService,
  lotteryCheckService,
  deviceService,
  liveDrawService,
  partnerService,
  scratchService,
  slipPageService,
  retailerService,
  promotionService,
  scratchTicketService,
  verifyCameraService,
  sampleService,
]

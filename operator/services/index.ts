import type { Service } from '../Operator'
import { controlService } from './controlService'
import { deviceService } from './deviceService'
import { gameService } from './gameService'
import { homeService } from './homeService'
import { liveDrawService } from './liveDrawService'
import { partnerService } from './partnerService'
import { resourceService } from './resourceService'
import { retailerService } from './retailerService'
import { shellContentService } from './shellContentService'

/** A new area of addresses is a file in this folder and a row here. */
export const SERVICES: readonly Service[] = [
  controlService,
  resourceService,
  shellContentService,
  gameService,
  homeService,
  deviceService,
  liveDrawService,
  partnerService,
  retailerService,
]

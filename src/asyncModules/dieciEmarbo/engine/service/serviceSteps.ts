/*
 * Builds one GameServer and hands it to the step factories, so that they ask through the same
 * instance. Their tables are spread into one; if two shared a key, the later spread would silently
 * win.
 */
import { GameServer } from '@/services/games/engine/GameServer'
import type { ServicesRecord } from '@/services/games/engine/servicesRecord'
import { LOG } from '../logPrefixes'
import type { StateRecord } from '../model'
import { postLogOnStep } from './postLogOnStep'
import { promotionRequestSteps } from './promotionRequestSteps'
import { purchaseSteps } from './purchaseSteps'
import { savedSlipSteps } from './savedSlipSteps'

/** Every request of the game. */
export function serviceSteps(record: ServicesRecord, state: StateRecord) {
  const server = new GameServer(LOG.services)
  return {
    'SERVICE-MODULE-postLogOn': postLogOnStep(server, state),
    ...purchaseSteps(server, record, state),
    ...savedSlipSteps(server),
    ...promotionRequestSteps(server),
  }
}

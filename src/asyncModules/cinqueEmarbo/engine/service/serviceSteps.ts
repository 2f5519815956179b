/*
 * Gathers the steps that talk to the server into one table of named commands. The steps share a
 * single `GameServer`, while `record`, `state` and `drawTimes` go just to the purchase steps,
 * which note failures and check that the game is still open.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import {
  isPostLogOnParameters,
  type DrawTimes,
  type PostLogOnParameters,
} from '@/services/games/dorabella/postLogOnParameters'
import { askPostLogOn } from '@/services/games/engine/askPostLogOn'
import { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import type { ServicesRecord } from '@/services/games/engine/servicesRecord'
import { LOG } from '../logPrefixes'
import type { StateRecord } from '../model'
import { purchaseSteps } from './purchaseSteps'
import { savedSlipSteps } from './savedSlipSteps'
import { systemSteps } from './systemSteps'

/** Every request of the game. */
export function serviceSteps(
  record: ServicesRecord,
  state: Readonly<StateRecord>,
  drawTimes: () => DrawTimes,
) {
  const server = new GameServer(LOG.services)

  // The parameters are checked with `isPostLogOnParameters`. Unlike the other steps, this one is
  // given a `fail` callback, so the chain can react when the parameters do not come.
  function postLogOn(_: unknown, next: Next<PostLogOnParameters>, fail: () => void): void {
    const url = ZEVO_SERVICES.CINQUEEMARBO.POSTLOGON
    askPostLogOn(server, { url, isParameters: isPostLogOnParameters, next, fail })
  }

  // The groups are spread into one object, so their names must differ: of two equal names the
  // later one would silently win.
  return {
    'SERVICE-MODULE-postLogOn': postLogOn,
    ...purchaseSteps(server, record, state, drawTimes),
    ...systemSteps(server),
    ...savedSlipSteps(server),
  }
}

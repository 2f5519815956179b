import { nextTick } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ACTION_TYPES, LAYERS } from '@/core/constants'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import type { MessageAction } from '@/platform/push'
import { isScratchShowcase, leaveShowcaseRequest } from '@/services/navigation/showcaseRequest'

/** Opens what a push or in-app message leads to, once the current event has been handled. */
export async function openMessageTarget(message: MessageAction): Promise<void> {
  const { action, target = '', idGioco } = message
  const opensGame = action === 'OPENGAME-SCF' && Boolean(idGioco)
  if (action === ACTION_TYPES.OPENSECTION || opensGame) BUS.emit('CLOSE-ALL-LAYER')
  await nextTick()
  // The end of loading hands over a waiting message just before it compares the versions.
  if (appState.forceUpdate) return

  if (opensGame || action === ACTION_TYPES.OPENSECTION || action === ACTION_TYPES.OPENLINKINT) {
    BUS.emit(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_Close_Login_Modal) // it would stay in front
  }
  // An info page leads back to the slip that lies under it.
  const query = appState.routingLayer === LAYERS.STACK ? { layerFrom: LAYERS.STACK } : undefined
  if (action === ACTION_TYPES.OPENSECTION) BUS.emit('OPEN-DEEP-LINK', target, query)
  if (action === ACTION_TYPES.OPENLINKEXT) {
    BUS.emit('LOAD-CONTENT', { link: target, target: 'external' })
  }
  if (action === ACTION_TYPES.OPENLINKINT) {
    const link = ZEVO_CONFIGURATIONS.hostResource + target
    BUS.emit('LOAD-CONTENT', { link, target: 'internal', query })
  }
  if (opensGame && isScratchShowcase(target)) {
    leaveShowcaseRequest(target, { type: 'OPEN-GAME', gioco: idGioco })
    BUS.emit('OPEN-DEEP-LINK', target)
  }
}

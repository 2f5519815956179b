import { nextTick } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { BUS } from '@/core/viewBus'
import type { MessageAction } from '@/platform/push'

const { nameConfigurationLocalStoreGameSF, nameConfigurationLocalStoreGameBigliettiSF } =
  ZEVO_CONFIGURATIONS

/** The showcases that can open on a game, with the session key under which they look for it. */
const GAME_KEYS: Readonly<Record<string, string>> = {
  vetrinaSF: nameConfigurationLocalStoreGameSF,
  vetrinaBigliettiSF: nameConfigurationLocalStoreGameBigliettiSF,
}

/** Opens what a push or in-app message leads to, once the current event has been handled. */
export async function openMessageTarget(message: MessageAction): Promise<void> {
  const { action, target = '', idGioco } = message
  const opensGame = action === 'OPENGAME-SCF' && Boolean(idGioco)
  if (action === 'OPEN-SECTION' || opensGame) BUS.emit('CLOSE-ALL-LAYER')
  await nextTick()
  // The end of loading hands over a waiting message just before it compares the versions.
  if (appState.forceUpdate) return

  if (action === 'OPEN-SECTION') BUS.emit('OPEN-DEEP-LINK', target)
  if (action === 'OPEN-LINK-EXT') BUS.emit('LOAD-CONTENT', { link: target, target: 'external' })
  if (action === 'OPEN-LINK-INT') {
    const link = ZEVO_CONFIGURATIONS.hostResource + target
    BUS.emit('LOAD-CONTENT', { link, target: 'internal' })
  }
  if (opensGame && Object.hasOwn(GAME_KEYS, target)) {
    const request = JSON.stringify({ type: 'OPEN-GAME', gioco: idGioco })
    sessionStorage.setItem(GAME_KEYS[target]!, request)
    BUS.emit('OPEN-DEEP-LINK', target)
  }
}

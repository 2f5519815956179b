/*
 * Describes the online scratch card showcase to the code that embeds sections. It resembles the
 * retail one, but keeps its page when the player logs in or out, and its address also says whether
 * a game is played or only tried.
 */
import {
  addParameters,
  appParameters,
  keepParameters,
  serviceSetting,
} from '@/services/frames/pageAddress'
import { loggedSession, sessionParameters } from '@/services/frames/playerSession'
import { chooseScratchPage, PLAY_MODE, scratchKind } from '@/services/frames/scratchPages'
import type { EmbeddedSection } from '@/services/frames/useEmbeddedSection'

const channelMessage = 'VETRINASCF'

export const ONLINE_SHOWCASE = {
  name: 'vetrinaSF',
  channelMessage,
  platform: 'SCF',
  keepsPage: true,
  visibility: 'vrtVisibility',
  choosePage: (initUrl) => chooseScratchPage('vetrinaSF', initUrl),
  addressOf,
} as const satisfies EmbeddedSection

function addressOf(page: string): string {
  const { cacheVersion, context, ...device } = appParameters()
  // Only the presence of the parameter counts. Its value is set anew from the session, so a game
  // opened by a guest as tryGame becomes playGame after the login.
  const isGame = new URL(page).searchParams.has(PLAY_MODE)
  return addParameters(keepParameters(page, []), {
    cacheVersion,
    kind: scratchKind('online'),
    ...sessionParameters('SCF', serviceSetting('urlRemoteVetrinaSF')),
    channelMessage,
    context,
    ...(isGame && { [PLAY_MODE]: loggedSession('SCF') ? 'playGame' : 'tryGame' }),
    ...device,
  })
}

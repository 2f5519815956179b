/*
 * Describes the retail scratch card showcase to the code that embeds sections. That code gets a
 * page from `choosePage`, and `addressOf` turns it into the full address with the app's and the
 * player's parameters.
 */
import {
  addParameters,
  appParameters,
  keepParameters,
  serviceSetting,
} from '@/services/frames/pageAddress'
import { sessionParameters } from '@/services/frames/playerSession'
import { chooseScratchPage, scratchKind } from '@/services/frames/scratchPages'
import type { EmbeddedSection } from '@/services/frames/useEmbeddedSection'

const channelMessage = 'VETRINABIGLIETTISCF'

export const RETAIL_SHOWCASE = {
  name: 'vetrinaBigliettiSF',
  channelMessage,
  platform: 'SCF',
  ignoresLogout: true,
  choosePage: (initUrl) => chooseScratchPage('vetrinaBigliettiSF', initUrl),
  addressOf,
} as const satisfies EmbeddedSection

function addressOf(page: string): string {
  // These two are taken out of the device's parameters so that they stand ahead of the player's;
  // the rest closes the query.
  const { cacheVersion, context, ...device } = appParameters()
  return addParameters(keepParameters(page, []), {
    cacheVersion,
    kind: scratchKind('classic'),
    channelMessage,
    context,
    ...sessionParameters('SCF', serviceSetting('urlRemoteVetrinaBigliettiSF')),
    ...device,
  })
}

/*
 * Describes the lottery showcase to the code that embeds sections. A page is chosen first, and
 * `addressOf` then rebuilds its query from the receipt, the session and the device. The same
 * function serves the frame and the phone's browser, which get slightly different addresses.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import {
  addParameters,
  appParameters,
  configuredPage,
  keepParameters,
  partnerPage,
  serviceSetting,
} from '@/services/frames/pageAddress'
import { sessionParameters } from '@/services/frames/playerSession'
import type { EmbeddedSection } from '@/services/frames/useEmbeddedSection'

const SERVICE = 'urlRemoteVetrinaNivarra'
const channelMessage = 'VETRINANIVRA'

/** What names the receipt that a page shows; of its own, a page carries nothing else. */
const RECEIPT = [
  'IDConcorso',
  'IDContoGioco',
  'Token',
  'IDTransazione',
  'IDRivenditore',
  'ticketIndex',
  'showPrintButton',
  'printAction',
]

export function lotteryShowcase(wantsTickets: () => boolean) {
  return {
    name: 'vetrinaNivarra',
    channelMessage,
    platform: 'KDV',
    visibility: 'kdvVisibility',
    // A partner page named by `tempUrl` wins, and keeps only its receipt parameters.
    // `wantsTickets` is asked only when there is no such page, and the result is undefined if the
    // wanted page is not configured.
    choosePage(tempUrl) {
      const first = configuredPage(SERVICE)
      const tickets = configuredPage(SERVICE, 'valueTickets')
      const configured = [first, tickets].filter((address) => address !== undefined)
      const named = partnerPage(tempUrl, ...configured)
      if (named) return keepParameters(named, RECEIPT)
      return wantsTickets() ? tickets : first
    },
    addressOf,
  } as const satisfies EmbeddedSection
}

function addressOf(page: string, place: 'frame' | 'browser'): string {
  const url = new URL(page)
  // The values must be read before the loop deletes them; they are added again further on, after
  // those of the session. A name that the page lacks yields null.
  const receipt = RECEIPT.map((name) => [name, url.searchParams.get(name)])
  for (const name of RECEIPT) url.searchParams.delete(name)

  const { context, tokenapp } = appParameters()
  const { channel } = ZEVO_CONFIGURATIONS
  // APP_IOS becomes `ios` here. In the browser the last spread is `false` and adds nothing, so
  // `channelMessage` and `context` go to the frame only.
  return addParameters(url.href, {
    kind: channel === 'APP_IOS' ? 'appIos' : 'appAndroid',
    ...sessionParameters('KDV', serviceSetting(SERVICE)),
    ...Object.fromEntries(receipt),
    tokenapp,
    channel: channel.toLowerCase().replace(/^app_/, ''),
    ...(place === 'frame' && { channelMessage, context }),
  })
}

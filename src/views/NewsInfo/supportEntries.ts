/*
 * Prepares the support entries for drawing: sorts them and rewrites the buttons of two entries,
 * picked by name. For a logged-in player, 'Assistenza' in assistenzaCG leads to the support page
 * found in the retailer's menu; in assistenzaApp, phone and mail actions get an `href`. The input
 * is left unchanged, since changed entries and buttons are copies.
 */
import type { InfoBoxButton } from '@/components/ui/infoBoxItem'
import { ACTION_TYPES } from '@/core/constants'
import { listOf, textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { isLoggedAnywhere, type ClientRecord, type Retailer } from '@/core/store'
import type { ConfiguredAction } from '@/services/navigation/configuredActions'
import { inOrder, type SupportEntry } from './newsBlocks'

/** What the phone opens by itself: its mail and its calls. */
const PHONE_SCHEMES: Record<string, string> = { 'OPEN-MAIL': 'mailto:', 'OPEN-PHONE': 'tel:' }

/** The entries in their order, with the buttons as this player needs them. */
export function supportEntries(
  contents: readonly SupportEntry[] | undefined,
  client: ClientRecord,
): SupportEntry[] {
  const ownSupport = isLoggedAnywhere(client) ? supportPage(client.currentRetailer) : undefined
  return inOrder(contents).map((entry) => {
    if (entry.name === 'assistenzaCG' && ownSupport) {
      return withButtons(entry, (button) =>
        button.title === 'Assistenza' ? { ...button, action: ownSupport } : button,
      )
    }
    return entry.name === 'assistenzaApp' ? withButtons(entry, asPhoneLink) : entry
  })
}

function withButtons(
  entry: SupportEntry,
  change: (button: InfoBoxButton) => InfoBoxButton,
): SupportEntry {
  return { ...entry, buttons: entry.buttons?.map(change) }
}

/** The page where the retailer answers its own players, as its menu names it. */
function supportPage(retailer: Retailer | null): ConfiguredAction | undefined {
  // The menu may be text instead of a record, so its shape is checked before anything is read.
  const menu = isRecord(retailer?.menu) ? retailer.menu.main_menu : undefined
  const items: readonly unknown[] = isRecord(menu) ? listOf(menu.item) : []
  const item = items.filter(isRecord).find(({ title }) => /[Aa]ssistenza/.test(textOf(title)))
  const url = textOf(item?.href)
  // Without an address, undefined lets the caller keep the button's own action.
  if (!url) return undefined
  return { type: ACTION_TYPES.OPENLINKEXT, target: textOf(item?._openTarget), url }
}

function asPhoneLink(button: InfoBoxButton): InfoBoxButton {
  const { type = '', target = '' } = button.action ?? {}
  const scheme = PHONE_SCHEMES[type]
  if (!scheme) return button
  const href = target.startsWith(scheme) ? target : scheme + target
  return { ...button, action: { ...button.action, href } }
}

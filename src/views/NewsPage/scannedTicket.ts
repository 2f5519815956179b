import { appState } from '@/appState'
import { isRecord } from '@/core/isRecord'
import { BUS } from '@/core/events/viewBus'

/** The deep link by which the QR code of a Nivarra ticket opens the app. */
const QR_TICKET_KEY = 'qrcodeDeepLinkQR'

function ticketEntry(): Record<string, unknown> | undefined {
  if (appState.qrcodeDeeplink !== QR_TICKET_KEY) return undefined
  return appState.remoteConfig?.deepLinksMap?.[QR_TICKET_KEY]
}

/** The address on the ticket that the phone's own camera has read. */
function scannedAddress(): string | undefined {
  const scan = ticketEntry()?.nativeQrScan
  return isRecord(scan) && typeof scan.url === 'string' ? scan.url : undefined
}

export function forgetScannedTicket(): void {
  delete ticketEntry()?.nativeQrScan
}

/** Each scan can be taken once. */
export function takeScannedTicket(): string | undefined {
  const address = scannedAddress()
  forgetScannedTicket()
  return address
}

/** Reports once for each ticket that it has led to an info page. */
export function trackScannedTicket(newsPage: string, newsPageUrl: string): void {
  const entry = ticketEntry()
  const address = scannedAddress()
  if (!entry || !address || entry.trackingStatus === address) return
  const ticket = new URLSearchParams(address.split('?')[1])
  const campaign = 'utm_source=biglietto&utm_medium=qrcode&utm_campaign=nivarra'
  const content = `biglietto_${ticket.get('s') ?? ''}_${ticket.get('n') ?? ''}`
  BUS.emit('APP-TRACKING', 'DYNAMIC:PAGE', {
    url: `${newsPageUrl}?${campaign}&utm_content=${content}`,
    name: newsPage,
    section: 'news-info',
  })
  entry.trackingStatus = address
}

import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { parseInitData } from '@/services/navigation/showcaseRequest'
import { configuredPage, keepParameters, partnerPage } from './pageAddress'

const SERVICES = {
  vetrinaSF: 'urlRemoteVetrinaSF',
  vetrinaBigliettiSF: 'urlRemoteVetrinaBigliettiSF',
} as const

/** On the page of a game. Its value is worked out at each showing: for money, or for nothing. */
export const PLAY_MODE = 'mode'

/** The page that waits for a showcase of scratch tickets, the one asked for, or the first one. */
export function chooseScratchPage(
  showcase: keyof typeof SERVICES,
  initUrl: unknown,
): string | undefined {
  const first = configuredPage(SERVICES[showcase])
  if (!first) return undefined
  const { url, gameData } = parseInitData(showcase)
  const named = partnerPage(url, first) ?? partnerPage(initUrl, first)
  const { gioco } = gameData
  if (!named && (typeof gioco === 'string' || typeof gioco === 'number')) {
    return ticketPage(first, gioco)
  }
  return keepParameters(named ?? first, [PLAY_MODE])
}

function ticketPage(first: string, ticket: string | number): string {
  const url = new URL(first)
  url.pathname += `giochi/${encodeURIComponent(ticket)}`
  url.search = `${PLAY_MODE}=playGame`
  return url.href
}

const KINDS = {
  online: { ios: 'online_app_ios', android: 'online_app_android' },
  classic: { ios: 'classic_app_ios', android: 'classic_app_android' },
} as const

/** What the partner calls this app, for the games played online or for the tickets of the shops. */
export function scratchKind(tickets: keyof typeof KINDS): string {
  return KINDS[tickets][ZEVO_CONFIGURATIONS.channel === 'APP_IOS' ? 'ios' : 'android']
}

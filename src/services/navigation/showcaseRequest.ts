import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'

/** The showcases of scratch tickets, with the session keys under which each looks for its start. */
const KEYS = {
  vetrinaSF: {
    game: ZEVO_CONFIGURATIONS.nameConfigurationLocalStoreGameSF,
    page: ZEVO_CONFIGURATIONS.nameConfigurationLocalStoreInitVRT,
  },
  vetrinaBigliettiSF: {
    game: ZEVO_CONFIGURATIONS.nameConfigurationLocalStoreGameBigliettiSF,
    page: ZEVO_CONFIGURATIONS.nameConfigurationLocalStoreInitVRTClassic,
  },
} as const

type ScratchShowcase = keyof typeof KEYS

/** What a showcase shows first. It reads and removes the request when it opens. */
type ShowcaseRequest = { type: 'OPEN-ALL' } | { type: 'OPEN-GAME'; gioco: unknown }

export function isScratchShowcase(name: string): name is ScratchShowcase {
  return Object.hasOwn(KEYS, name)
}

export function leaveShowcaseRequest(showcase: ScratchShowcase, request: ShowcaseRequest): void {
  sessionStorage.setItem(KEYS[showcase].game, JSON.stringify(request))
}

export function hasShowcaseRequest(showcase: ScratchShowcase): boolean {
  return Boolean(sessionStorage.getItem(KEYS[showcase].game))
}

/** The showcase begins at the `url`; whatever else the record holds goes unread. */
export function leaveShowcasePage(
  showcase: ScratchShowcase,
  record: { readonly url?: string },
): void {
  sessionStorage.setItem(KEYS[showcase].page, JSON.stringify(record))
}

/** What waits for the showcase, once: a page, a ticket's number, or nothing of both. */
export function takeShowcaseStart(showcase: ScratchShowcase): { url?: unknown; gioco?: unknown } {
  const { url } = take(KEYS[showcase].page)
  const { gioco } = take(KEYS[showcase].game)
  return { url, gioco }
}

function take(key: string): Record<string, unknown> {
  const record = readJson(sessionStorage.getItem(key))
  sessionStorage.removeItem(key)
  return isRecord(record) ? record : {}
}

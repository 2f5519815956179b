import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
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

/** What a showcase shows first: all its tickets, or one. */
type ShowcaseGameRecord = { type: 'OPEN-ALL' } | { type: 'OPEN-GAME'; gioco: unknown }

/** The page that a showcase shows first; whatever else the record holds goes unread. */
interface ShowcaseStartRecord {
  readonly url?: string
}

export function isScratchShowcase(name: string): name is ScratchShowcase {
  return Object.hasOwn(KEYS, name)
}

export function leaveShowcaseRequest(showcase: ScratchShowcase, request: ShowcaseGameRecord): void {
  sessionStorage.setItem(KEYS[showcase].game, JSON.stringify(request))
}

export function hasShowcaseRequest(showcase: ScratchShowcase): boolean {
  return Boolean(sessionStorage.getItem(KEYS[showcase].game))
}

export function leaveShowcasePage(showcase: ScratchShowcase, record: ShowcaseStartRecord): void {
  sessionStorage.setItem(KEYS[showcase].page, JSON.stringify(record))
}

/** What waits for the showcase, once: a page, a ticket, or nothing of both. */
export function parseInitData(showcase: ScratchShowcase) {
  const { url } = take(KEYS[showcase].page)
  return { url, gameData: take(KEYS[showcase].game) }
}

function take(key: string): Record<string, unknown> {
  const record = readJson(sessionStorage.getItem(key))
  sessionStorage.removeItem(key)
  return isRecord(record) ? record : {}
}

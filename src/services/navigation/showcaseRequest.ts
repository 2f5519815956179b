import { ZEVO_CONFIGURATIONS } from '@/core/configurations'

const { nameConfigurationLocalStoreGameSF, nameConfigurationLocalStoreGameBigliettiSF } =
  ZEVO_CONFIGURATIONS

/** The showcases of scratch tickets, with the session key under which each looks for its request. */
const KEYS = {
  vetrinaSF: nameConfigurationLocalStoreGameSF,
  vetrinaBigliettiSF: nameConfigurationLocalStoreGameBigliettiSF,
} as const

type ScratchShowcase = keyof typeof KEYS

/** What a showcase shows first. It reads and removes the request when it opens. */
type ShowcaseRequest = { type: 'OPEN-ALL' } | { type: 'OPEN-GAME'; gioco: unknown }

export function isScratchShowcase(name: string): name is ScratchShowcase {
  return Object.hasOwn(KEYS, name)
}

export function leaveShowcaseRequest(showcase: ScratchShowcase, request: ShowcaseRequest): void {
  sessionStorage.setItem(KEYS[showcase], JSON.stringify(request))
}

export function hasShowcaseRequest(showcase: ScratchShowcase): boolean {
  return Boolean(sessionStorage.getItem(KEYS[showcase]))
}

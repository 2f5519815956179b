import type { RouteName } from '@/router/routeNames'
import type { ModuleName } from './configuration/configurations'

/** A name with "_1" is the result of a play: going back from it leads home. */
const GAME_STEPS = ['options', 'options-prevalidation_0', 'detail_1', 'detail-booking_1'] as const

/** What the section history can be asked for. A new module, or a new step of one, is added here. */
const SECTIONS = {
  /** Routed screens: the stack layer gives way to them. */
  screens: [
    'home',
    'nivarra',
    'store',
    'online',
    'RemoteOnlineDetail',
    'ArchivioGiochiMarbo',
    'ArchivioNivarra',
    'myCart',
    'myPlayedCards',
    'qrPlayedResult',
    'favorite',
    'playCart',
    'profile',
    'homelogged',
    'generic',
    'pages',
    'newsinfo',
    'verifyFS',
    'qrResult',
    'movimentiegiocate',
  ],
  /**
   * Each with its steps: "options" of "marbo" is the section "marbo-options". Some of them open
   * nothing on the stack layer, but the modules read their names.
   */
  modules: {
    dieciEmarbo: [...GAME_STEPS, 'convert-to'],
    marbo: GAME_STEPS,
    marboPiu: [],
    cinqueEmarbo: GAME_STEPS,
    nowGame: [],
    vetrinaSF: [],
    vetrinaBigliettiSF: [],
    vetrinaNivarra: [],
    storeLocator: [],
    iframeWrapper: ['game'],
    verificaVincite: ['Detail'],
    verificaVinciteSF: [],
    myCards: [],
    settings: [],
  },
  /** The partner's game, as the deep links call it, and the overlay of the promotions. */
  others: ['My10eMarbo', 'promo-manager'],
} as const

type ScreenSection = (typeof SECTIONS.screens)[number]
export type ModuleSection = keyof typeof SECTIONS.modules

/** `StepOf<'marbo'>` is "options" and its like; each module of the stack layer needs its row. */
export type StepOf<Module extends ModuleSection | ModuleName> =
  (typeof SECTIONS.modules)[Module][number]

type StepSection = { [Module in ModuleSection]: `${Module}-${StepOf<Module>}` }[ModuleSection]

/** The steps of a showcase are the pages that its frame has shown, counted from 1. */
type ShowcasePage = `${'vetrinaSF' | 'vetrinaBigliettiSF' | 'vetrinaNivarra'}-${number}`

/** Any route counts, too: the way back from a module leads to whichever screen lies below. */
export type SectionName =
  | ScreenSection
  | ModuleSection
  | StepSection
  | ShowcasePage
  | (typeof SECTIONS.others)[number]
  | RouteName

export type DorabellaCardKind = 'CLASSICA' | 'PLURIMA' | 'SISTEMA_INTEGRALE' | 'SISTEMA_RIDOTTO'

/** What follows ":" is no part of the name: it is announced beside it, as the extra. */
export type SectionRequest = SectionName | `cinqueEmarbo:${DorabellaCardKind}`

export type RoutePath = `/${string}`

/** What the header stands for. */
export type MenuContext = SectionName | RoutePath

export function isScreenSection(name: string): name is ScreenSection {
  return SECTIONS.screens.some((screen) => screen === name)
}

export function isModuleSection(name: string): name is ModuleSection {
  return Object.hasOwn(SECTIONS.modules, name)
}

export function splitSection(request: SectionRequest): [SectionName, extra: string | null] {
  const [section, extra = null] = request.split(':')
  return [section as SectionName, extra]
}

/**
 * Reads a section that the operator names; its extra may be any word. Throws for a name that the
 * table lacks: the stack layer would come up for it and wait for good, without a way back.
 */
export function readSectionRequest(request: string): SectionRequest {
  const [name] = request.split(':')
  const modules = Object.entries(SECTIONS.modules).flatMap(([module, steps]) => [
    module,
    ...steps.map((step) => `${module}-${step}`),
  ])
  const isKnown = [...SECTIONS.screens, ...modules, ...SECTIONS.others].some((one) => one === name)
  if (!isKnown) throw new TypeError(`${name} is no section`)
  return request as SectionRequest
}

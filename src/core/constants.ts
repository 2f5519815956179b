export const LAYERS = {
  MAIN: 'main',
  MODAL: 'modal',
  TUTORIAL: 'tutorial',
  STACK: 'stack',
} as const

/** The layer that the player sees: the routed screens, or an on-demand module above them. */
export type RoutingLayer = typeof LAYERS.MAIN | typeof LAYERS.STACK

export const ACTION_TYPES = {
  OPENSECTION: 'OPEN-SECTION',
  OPENGAMESCF: 'OPEN-GAME-SCF',
  OPENCOMPONENT: 'OPEN-COMPONENT',
  OPENLINKINT: 'OPEN-LINK-INT',
  OPENLINKEXT: 'OPEN-LINK-EXT',
  NAVIGATE: 'ROUTER-NAVIGATE',
  GOBACK: 'GO-BACK',
  BACKTOHOME: 'BACK-TO-HOME',
  OPENMODAL: 'OPEN-MODAL',
} as const

export type ActionType = (typeof ACTION_TYPES)[keyof typeof ACTION_TYPES]

/** The operator's documents may name any type; one that the app does not know does nothing. */
export function isActionType(word: unknown): word is ActionType {
  return Object.values(ACTION_TYPES).some((type) => type === word)
}

const CONTENT_TARGETS = ['internal', 'component', 'inAppBrowser', 'external'] as const

/** Where a link opens. */
export type ContentTarget = (typeof CONTENT_TARGETS)[number]

export function isContentTarget(word: unknown): word is ContentTarget {
  return CONTENT_TARGETS.some((target) => target === word)
}

export const AUTH_MODAL_TYPES = {
  LOGIN: 'LOGIN',
  REGISTER: 'REGISTER',
  RETAILERS: 'RETAILERS',
} as const

export type AuthModalType = (typeof AUTH_MODAL_TYPES)[keyof typeof AUTH_MODAL_TYPES]

export const IN_APP_MESSAGE_SUSPENSION = {
  NAME_EVENT: 'SUSPEND-IN-APP-MESSAGE',
  ON: true,
  OFF: false,
} as const

export const AUDIO_PLAYER = {
  CHANNEL: 'PLAYER_AUDIO_FILE',
  PLAY: 'PLAY',
  STOP: 'STOP',
  SET_AUDIO: 'SET-AUDIO',
} as const

/** One key for the three games: what one of them stores is seen by all. */
export const EXIT_GAME_EVENTS = {
  DIECIEMARBO: 'ZEVO-MOBILE-EXIT-GAME',
  MARBO: 'ZEVO-MOBILE-EXIT-GAME',
  DORABELLA: 'ZEVO-MOBILE-EXIT-GAME',
} as const

/** Platform names to the codes of the login service, and back. */
export const PLATFORM_CODES = {
  ZEVO: 'plat_1',
  SCF: 'plat_2',
  KDV: 'plat_3',
  plat_1: 'ZEVO',
  plat_2: 'SCF',
  plat_3: 'KDV',
} as const

export type PlatformName = 'ZEVO' | 'SCF' | 'KDV'

/**
 * Maps the keys that buttons, page addresses and QR codes name to what the app opens for them.
 * Small builders shape the recurring kinds of entry, and the table spells out the rest. It is
 * plain data built once on loading, with placeholders such as {hostResource} left in the text for
 * a later step to fill. Keys are case-sensitive and several may lead to the same place, so
 * renaming one breaks the documents that name it, which the test beside it checks for section
 * buttons.
 */
interface DeepLink {
  /**
   * Decides which other field carries the destination: "game" for the OPENGAME kinds, "name" for a
   * route, "link" for pages, components and the iframe wrapper. Those fields are optional in the
   * type, so the compiler does not notice an entry that lacks the one its target needs.
   */
  target:
    | 'OPENGAME'
    | 'OPENGAME-SCF'
    | 'ROUTING-LAYER'
    | 'STREAMING-MARBO'
    | 'OPEN_IFRAME_WRAPPER'
    | 'EXTERNAL_LINK'
    | 'internal'
    | 'component'
  /** Module to open, for the targets "OPENGAME…": "marbo" or "cinqueEmarbo:SISTEMA_INTEGRALE". */
  game?: string
  /** Route name, for the target "ROUTING-LAYER". */
  name?: string
  link?: string
  linkEmbed?: string
  /**
   * Tells apart entries that open the same module: bigliettiNivarra is vetrinaNivarra plus the
   * query myTickets. Values are text, hence 'true' and not true.
   */
  options?: { query?: Record<string, string>; params?: Record<string, string> }
  /**
   * A CSS selector, so a class is written with its leading dot.
   */
  scrollTo?: string
  disabled?: VersionSwitch
  /** A part of what the link opens: "disabled_MARBO" is a game in the verification of receipts. */
  [disabled: `disabled_${string}`]: VersionSwitch
}

interface VersionSwitch {
  state: number
  disableChannel: string[]
  disableUnderVersion: number
}

/**
 * Returns a new object at each call, so an entry can spread it and add fields, as the one with
 * scrollTo does, without changing the plain "home" entry.
 */
const route = (name: string): DeepLink => ({ target: 'ROUTING-LAYER', name })
/** A component section of the routed generic view. */
const section = (name: string): DeepLink => ({ target: 'component', link: `@${name}@` })
/**
 * infoPage('generiche/privacy') gives "{hostResource}info/pages/generiche/privacy.html". The page
 * is a plain string here, so a name that INFO_PAGES lacks still compiles.
 */
const infoPage = (page: string): DeepLink => ({
  target: 'internal',
  link: `{hostResource}info/pages/${page}.html`,
})
/**
 * Adds the slash itself, so the path is passed without a leading one.
 */
const partnerPage = (path: string): DeepLink => ({
  target: 'EXTERNAL_LINK',
  link: `{partnerOrigin}/${path}`,
})

/**
 * One object shared by the three disabled_ entries of scansionaRicevuta: a change here reaches all
 * three games.
 */
const SWITCHED_ON: VersionSwitch = {
  state: 0,
  disableChannel: ['APP', 'APP_ANDROID', 'APP_IOS'],
  disableUnderVersion: 99,
}

/** `deepLinksMap` of the configuration file. */
export const DEEP_LINKS: Record<string, DeepLink> = {
  // Named by the page address: https://…/#/vincite
  '/vincite': route('verify'),
  '/ricevuta': { target: 'OPENGAME', game: 'verificaVincite' },
  '/biglietto': { target: 'OPENGAME', game: 'verificaVinciteSF' },
  '/seriale': route('verifyKDV'),

  home: route('home'),
  store: route('store'),
  myCards: route('myCart'),
  favorite: route('favorite'),
  verify: route('verify'),
  profile: route('profile'),
  notificationsettings: route('notificationsettings'),
  qrcodeDeepLinkESTRAZIONI: { ...route('home'), scrollTo: '.estrazione_marbo_scrollTo' },
  qrcodeDeepLinkPREPARAZIONEGIOCATA: route('home'),
  /** By the QR code of a Nivarra ticket. */
  qrcodeDeepLinkQR: infoPage('regolamenti/nivarra/biglietto'),

  scansionaRicevuta: {
    ...route('verify'),
    disabled_MARBO: SWITCHED_ON,
    disabled_10EMARBO: SWITCHED_ON,
    disabled_DORABELLA: SWITCHED_ON,
  },
  vvScopriComeFare: infoPage('generiche/riscossione'),
  informativaPrivacy: infoPage('generiche/privacy'),
  rivenditoriLand_KDV: infoPage('generiche/rivenditori'),

  vetrinaNivarraExternal: partnerPage('nivarra'),
  urlMessageCardessa: partnerPage('cardessa'),
  pallavista: partnerPage('pallavista?'),
  giocoPartner: {
    target: 'OPEN_IFRAME_WRAPPER',
    game: 'My10eMarbo',
    link: '{partnerOrigin}/gioco/',
  },

  '10eMarbo': { target: 'OPENGAME', game: 'dieciEmarbo' },
  Marbo: { target: 'OPENGAME', game: 'marbo' },
  MarboPiu: { target: 'OPENGAME', game: 'marboPiu' },
  Dorabella: { target: 'OPENGAME', game: 'cinqueEmarbo' },
  NowGame: { target: 'OPENGAME', game: 'nowGame' },
  plurimeDorabella: { target: 'OPENGAME', game: 'cinqueEmarbo:PLURIMA' },
  plurimeDoraBELLA: { target: 'OPENGAME', game: 'cinqueEmarbo:PLURIMA' },
  sistemiIntegraliDorabella: { target: 'OPENGAME', game: 'cinqueEmarbo:SISTEMA_INTEGRALE' },
  sistemiRidottiDorabella: { target: 'OPENGAME', game: 'cinqueEmarbo:SISTEMA_RIDOTTO' },
  estrazione5minuti: section('estrazioneFrequente'),
  estrazioniDorabella: section('estrazioneCinqueEmarbo'),
  archivioStreamingMarbo: section('archivioStreamingMarbo'),
  archivioEstrazione10eMarbo: section('archive10eMarbo'),
  archivioEstrazioniMarbo: section('archiveMarbo'),
  archivioEstrazioniDorabella: section('archive5eMarbo'),
  ritardatariFrequenti10eMarbo: section('stats10eMarbo'),
  ritardatariFrequentiMarbo: section('statsMarbo'),
  ritardatariFrequentiDorabella: section('stats5eMarbo'),
  streamingMarbo: { target: 'STREAMING-MARBO' },

  vetrinaSF: { target: 'OPENGAME-SCF', game: 'vetrinaSF' },
  vetrinaSCF: { target: 'OPENGAME-SCF', game: 'vetrinaSF' },
  rivenditori_SCFOnline: { target: 'OPENGAME-SCF', game: 'vetrinaSF' },
  vetrinaBigliettiSF: { target: 'OPENGAME-SCF', game: 'vetrinaBigliettiSF' },
  vetrinaBigliettiSCF: { target: 'OPENGAME-SCF', game: 'vetrinaBigliettiSF' },
  vetrinaNivarra: { target: 'OPENGAME', game: 'vetrinaNivarra' },
  bigliettiNivarra: {
    target: 'OPENGAME',
    game: 'vetrinaNivarra',
    options: { query: { myTickets: 'true' } },
  },

  storeLocator: { target: 'OPENGAME', game: 'storeLocator' },
  storeLocator_WIFI: {
    target: 'OPENGAME',
    game: 'storeLocator',
    options: { query: { filters: 'wil' } },
  },
  nivarra: route('nivarra'),
}

/*
 * Builds the XML list of retailers from one short row for each of them. A row goes through
 * retailer(), which fills in the usual features and derives the folder; retailerElement() then
 * turns the record into the tree of elements that toXml receives. The features decide which
 * optional elements appear, while the presence of a captcha key picks the login address. The
 * finished text is kept in a module variable, so a later change to the rows within the same
 * process would not show in it.
 */
import type { Platform } from '../Account'
import { toXml } from '../toXml'

/** What a retailer's site may offer. */
type Feature =
  | 'oneShotToken'
  | 'reminders'
  /** Movements inside the app; without them a page of the retailer shows them. */
  | 'movements'
  | 'withdrawalCancellation'
  | 'privacyPage'
  /** Messages, bonuses, personal data, support and top-up. */
  | 'accountPages'
  /** A menu of its own pages, support among them. */
  | 'menu'
  | 'migrationBox'
  /** The popup before the registration page. */
  | 'migrationPopup'
  /** Its pages open outside the app on iOS. */
  | 'iosBrowser'

/**
 * What a row gets when it says nothing else. A feature added here is switched on for each retailer
 * that does not name it in `without`; Gelsorido passes this whole array there and so ends up with
 * none.
 */
const USUAL_FEATURES: readonly Feature[] = [
  'oneShotToken',
  'reminders',
  'movements',
  'withdrawalCancellation',
  'privacyPage',
  'accountPages',
]

export interface Retailer {
  /** What stands before "::" is the id that the game service knows. */
  code: string
  name: string
  /** Its folder on the partners' origin and the name of its logo. */
  folder: string
  /**
   * Keeps the order of the row, which also reaches the `game` element: Mirabosco is written as
   * "SCF-ZEVO", not "ZEVO-SCF".
   */
  platforms: readonly Platform[]
  features: ReadonlySet<Feature>
  /**
   * Site key of the captcha. A retailer that has one, be it blank, takes one login for all its
   * platforms.
   */
  captchaKey?: string
  /**
   * False does not take the retailer out of the list: its element is written with _enabled "0" and
   * still uses up a number in `order`.
   */
  isOffered: boolean
}

/**
 * `without` takes away from the usual features and `with` is added after that, so a feature named
 * in both ends up present.
 */
interface Options {
  without?: readonly Feature[]
  with?: readonly Feature[]
  captchaKey?: string
  isOffered?: boolean
}

/**
 * The folder is the name in lower case with its first space turned into a hyphen: "Brivana Play"
 * gives "brivana-play". A string pattern replaces one match only, so a name may hold at most one
 * space. The platforms are split at the hyphens and then cast, so the compiler does not catch a
 * misspelt one in a row.
 */
function retailer(code: string, name: string, platforms: string, options: Options = {}): Retailer {
  const { without = [], with: added = [], captchaKey, isOffered = true } = options
  return {
    code,
    name,
    folder: name.toLowerCase().replace(' ', '-'),
    platforms: platforms.split('-') as Platform[],
    features: new Set([...USUAL_FEATURES.filter((one) => !without.includes(one)), ...added]),
    captchaKey,
    isOffered,
  }
}

/**
 * Builds the options of a row that has a site key. The key stands after the spread and therefore
 * wins over a captchaKey inside `options`.
 */
const captcha = (key: string, options: Options = {}) => ({ ...options, captchaKey: key })

/** In the order in which the app lists them. */
export const RETAILERS: readonly Retailer[] = [
  retailer('1001::a', 'Ormavero', 'ZEVO-SCF-KDV', { with: ['menu'] }),
  retailer('1000::a', 'Brivana Play', 'ZEVO-SCF-KDV', captcha('brivana-play-2030')),
  retailer('1002::a', 'Trecorti', 'ZEVO-SCF', captcha('trecorti-77', { without: ['reminders'] })),
  retailer('1003::a', 'Vallefina', 'ZEVO', { without: ['reminders'] }),
  retailer('1004::a', 'Solevasto', 'ZEVO-SCF', { without: ['oneShotToken'] }),
  retailer('1005::a', 'Pontarello', 'ZEVO-SCF-KDV', { without: ['withdrawalCancellation'] }),
  retailer('1006::a', 'Mirabosco', 'SCF-ZEVO', { without: ['reminders', 'movements'] }),
  retailer('1007::a', 'Lidorosa', 'ZEVO-KDV', captcha(' ', { without: ['reminders'] })),
  retailer('1008', 'Cantelora', 'ZEVO-SCF', captcha('')),
  retailer('2000::a', 'Arzemio', 'SCF'),
  retailer('3000::a', 'Lanternara', 'KDV'),
  retailer('1010::a', 'Belventura', 'ZEVO-SCF', { with: ['migrationBox'] }),
  retailer('1011::a', 'Fontesole', 'ZEVO-SCF-KDV', { with: ['migrationPopup'] }),
  retailer('1012::a', 'Brumaria', 'ZEVO', captcha('brumaria-5', { with: ['iosBrowser'] })),
  retailer('1013::a', 'Castelbrilla', 'ZEVO-SCF', {
    without: ['oneShotToken', 'reminders', 'movements', 'privacyPage', 'accountPages'],
  }),
  retailer('1014::a', 'Dolcemarea', 'ZEVO-KDV', {
    without: ['accountPages', 'withdrawalCancellation'],
  }),
  retailer('1015::a', 'Gelsorido', 'ZEVO-SCF', captcha('gelsorido-9', { without: USUAL_FEATURES })),
  retailer('1016::a', 'Orzavento', 'ZEVO'),
  retailer('1017::a', 'Pievedoro', 'ZEVO-SCF-KDV'),
  retailer('1018::a', 'Quercivola', 'ZEVO-SCF'),
  retailer('1019::a', 'Ripalieve', 'ZEVO', { without: ['oneShotToken'] }),
  retailer('1020::a', 'Stellamora', 'ZEVO-SCF-KDV', captcha('stellamora-31')),
  retailer('1021::a', 'Tramonteo', 'ZEVO-SCF'),
  retailer('1022::a', 'Ulivaro', 'ZEVO', { without: ['reminders'] }),
  retailer('1023::a', 'Verdecolma', 'ZEVO-KDV'),
  retailer('2001::a', 'Zafferina', 'SCF', { without: ['reminders'] }),
  retailer('1025::a', 'Acquamiro', 'ZEVO-SCF'),
  retailer('1026::a', 'Cavadoro', 'ZEVO'),
  retailer('1027::a', 'Fiordemaro', 'ZEVO-SCF-KDV'),
  retailer('1028::a', 'Marevolto', 'ZEVO-SCF', captcha('marevolto-4')),
  retailer('1029::a', 'Nocemara', 'ZEVO'),
  retailer('3001::a', 'Pratolume', 'KDV'),
  retailer('1031::a', 'Salviora', 'ZEVO-SCF'),
  retailer('1032::a', 'Torrelonga', 'ZEVO-SCF-KDV'),
  retailer('1033::a', 'Vignarosta', 'ZEVO'),
  retailer('1034::a', 'Boscolieto', 'ZEVO-SCF', { isOffered: false }),
  retailer('1035::a', 'Miravalco', 'ZEVO'),
]

/** Known to the app, but never in its list of retailers to choose from. */
export const UNLISTED_RETAILER_CODES = ['1035::a']

/**
 * "1001::a" gives "1001", while "1008", which has no separator, comes back whole. Splitting at
 * "::" yields at least one piece, so the fallback is not reached.
 */
export const vendorIdOf = ({ code }: Retailer) => code.split('::', 1)[0] ?? code

/**
 * Each name serves twice in retailerElement(): as a key under page_urls and as the last part of
 * the page's path. Renaming one changes both.
 */
const REMINDERS = [
  'cambioPassword',
  'validazioneContatti',
  'caricamentoDocumento',
  'giocoSospeso',
  'scadenzaDocumento',
  'consensoMigrazione',
  'obbligaConsensoMigrazione',
  'consensiPostMigrazione',
  'raccoltaPostMigrazione',
]

/**
 * Undefined until the first request, afterwards the finished text. Nothing in this module clears
 * it.
 */
let listXml: string | undefined

/** The list of online retailers, static/rivenditori.xml. Every start of the app asks for it. */
export function retailerListXml(): string {
  // map also hands over the index, from which `order` is counted. If the building throws, nothing
  // is stored and the next call tries again.
  return (listXml ??= toXml({ rivenditori: { rivenditore: RETAILERS.map(retailerElement) } }))
}

/** The retailers sign in the player with the first "${token}" of a page's address. */
function retailerElement(retailer: Retailer, index: number) {
  const { code, name, folder, platforms, features, captchaKey, isOffered } = retailer
  const site = `{partnerOrigin}/rivenditori/${folder}`
  // The escaped dollar signs keep ${idContoGioco} and ${token} as literal text; unescaped, they
  // would be read as variables here. For Ormavero, page('password') ends in
  // "ormavero/pagine/password?conto=${idContoGioco}&token=${token}".
  const page = (path: string) => `${site}/pagine/${path}?conto=\${idContoGioco}&token=\${token}`
  const logo = `/app/info/assets/img/rivenditori/${folder}.svg`
  const platformLogin = (path: string) => ({
    login_url: `${site}/login/${path}`,
    saldo_url: `${site}/saldo/${path}`,
  })
  // Spreading the empty object adds no key, so a feature that is off leaves its element out
  // instead of writing it empty. The elements are built in either case, before the feature is
  // looked up.
  const when = (feature: Feature, elements: object) => (features.has(feature) ? elements : {})

  // The captcha key is compared with undefined, not tested for truth, so that a blank key still
  // writes `gra` and selects the /accesso login. `order` starts at 1. The '${page}' given to
  // generic_page_urls stands in plain quotes and therefore stays in the address as text.
  return {
    _enabled: isOffered ? '1' : '0',
    _openTarget: 'external',
    codice: code,
    nome: name,
    game: platforms.join('-'),
    order: index + 1,
    ...(captchaKey !== undefined && { gra: captchaKey }),
    icona_griglia: logo,
    icona_header: logo,
    login_url:
      captchaKey === undefined ? `${site}/login/zevo?c={client}&v={version}` : `${site}/accesso`,
    saldo_url: `${site}/saldo/zevo`,
    logout_url: `${site}/logout`,
    ...(platforms.includes('SCF') && { scfLogIn: platformLogin('scf') }),
    ...(platforms.includes('KDV') && { kdvLogIn: platformLogin('kdv') }),
    ...when('oneShotToken', { oneShotToken_url: `${site}/token` }),
    dati_di_accesso: { _non_adesso: 'true', '#text': page('password') },
    modifica_password: {
      _alert: features.has('reminders') ? 'true' : 'false',
      '#text': page('password'),
    },
    ...when('privacyPage', { url_accettazione_privacy: page('privacy') }),
    url_password_reset: `${site}/pagine/credenziali`,
    ...when('reminders', {
      reminders: {
        service_url: `${site}/promemoria`,
        page_urls: {
          _openTarget: 'external',
          ...Object.fromEntries(
            REMINDERS.map((type) => [type, { blocking: page(type), no_blocking: page(type) }]),
          ),
        },
      },
    }),
    ...when('iosBrowser', { migrazione_external_APP_IOS: '1' }),
    ...when('migrationBox', { migrazione_BoxCms: '1' }),
    registration_url: features.has('migrationPopup')
      ? { _migrazione_popup: '3', '#text': `${site}/pagine/registrazione` }
      : `${site}/pagine/registrazione`,
    password_retrieval_url: `${site}/pagine/credenziali`,
    ...when('accountPages', {
      ricarica_url: page('ricarica'),
      url_messaggi: page('messaggi'),
      url_bonus: page('bonus'),
      url_infoPersonali: page('dati'),
      url_assistenza: page('assistenza'),
    }),
    ...when('menu', {
      menu: {
        main_menu: { item: [menuItem('Promozioni', site), menuItem('Assistenza', site)] },
      },
    }),
    generic_page_urls: page('${page}'),
    movimenti_e_giocate: {
      _enabled: '1',
      href: page('movimenti'),
      ...when('movements', {
        filters_url: `${site}/movimenti/filtri`,
        movements_url: `${site}/movimenti/elenco`,
        detail_movements_url: `${site}/movimenti/dettaglio`,
      }),
      ...when('withdrawalCancellation', {
        withdrawal_cancellation: `${site}/movimenti/annulla`,
      }),
    },
  }
}

/** These pages greet no player: their addresses carry neither account nor token. */
function menuItem(title: string, site: string) {
  // The title doubles as the page's name: "Promozioni" leads to pagine/promozioni. Nothing but the
  // case is changed, so a title should be a single plain word.
  const href = `${site}/pagine/${title.toLowerCase()}`
  return { _enabled: '1', _openTarget: 'external', title, href }
}

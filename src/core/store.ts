import { reactive } from 'vue'
import type { PlatformName } from './constants'
import type { Reminder } from '@/services/account/reminderRecord'
import { logInfo } from './Logger'

/** The session on one platform, as the login answers it. */
export interface PlatformSession {
  codiceRisultato: string
  descrizioneRisultato: string
  idContoGioco: string
  nickname: string
  /** Balance in euro, with decimals. */
  saldoContoGioco: number
  token: string
  vendorId: string
}

/** One online retailer. An element of the list may be a text or a record: `textOf` reads either. */
export interface Retailer {
  codice: string
  nome: string
  /** The platforms that the retailer serves, joined by "-". */
  game: string
  logout_url?: string
  oneShotToken_url?: string
  generic_page_urls?: string
  order?: unknown
  _enabled?: unknown
  _openTarget?: unknown
  icona_griglia?: unknown
  icona_header?: unknown
  /** The key of its captcha. */
  gra?: unknown
  login_url?: unknown
  saldo_url?: unknown
  scfLogIn?: unknown
  kdvLogIn?: unknown
  dati_di_accesso?: unknown
  modifica_password?: unknown
  url_accettazione_privacy?: unknown
  url_password_reset?: unknown
  password_retrieval_url?: unknown
  registration_url?: unknown
  ricarica_url?: unknown
  url_messaggi?: unknown
  url_bonus?: unknown
  url_infoPersonali?: unknown
  url_assistenza?: unknown
  menu?: unknown
  movimenti_e_giocate?: unknown
  reminders?: unknown
  migrazione_BoxCms?: unknown
  migrazione_external_APP_IOS?: unknown
  /** The remembered user name. */
  _nu?: string
}

export interface ClientRecord {
  version: string
  logged: boolean
  loggedSCF: boolean
  loggedKDV: boolean
  logged_alert: boolean
  loggedSCF_alert: boolean
  loggedKDV_alert: boolean
  /** Where the account is not registered, since the player did not agree to it. */
  unregisteredPlatforms: PlatformName[]
  defaultActive: boolean
  lastDefaultIdRetailer: string
  lastDefault_c_n: string
  retailers: Retailer[] | null
  currentRetailer: Retailer | null
  currentIdRetailerLogged: string | null
  defaultRetailer: Retailer | null
  defaultVendorId: string | null
  defaultVendorIdSCF: string | null
  defaultVendorIdKDV: string | null
  stateClient: PlatformSession | null
  stateClientSCF: PlatformSession | null
  stateClientKDV: PlatformSession | null
  testBuy: null
  notification_open_game: boolean
  notification_game_sheet_save: boolean
  enable_sound: boolean
  updatingBill: boolean
  filterRetailer: unknown
  ZEVOReferer: string | null
  winAmountRetailers: null
  endNewIDRetailer: boolean
  endLogIn: boolean
  reminders: Reminder[] | null
  /** The remembered user name, encrypted. */
  lastSavedUsername?: string
  /** False until the account service has read the configuration document. */
  stateReady?: boolean
}

/**
 * Root of the shared models. An owner adds its member where it is declared:
 * `declare module '@/core/store' { interface ZevoStore { MARBO: MarboRecords } }`
 */
export interface ZevoStore {
  version: string
  CLIENT: ClientRecord
}

/** The account service alone writes it. */
export const CLIENT = reactive<ClientRecord>({
  version: '2.0',
  logged: false,
  loggedSCF: false,
  loggedKDV: false,
  logged_alert: false,
  loggedSCF_alert: false,
  loggedKDV_alert: false,
  unregisteredPlatforms: [],
  defaultActive: false,
  lastDefaultIdRetailer: '',
  lastDefault_c_n: '',
  retailers: null,
  currentRetailer: null,
  currentIdRetailerLogged: null,
  defaultRetailer: null,
  defaultVendorId: null,
  defaultVendorIdSCF: null,
  defaultVendorIdKDV: null,
  stateClient: null,
  stateClientSCF: null,
  stateClientKDV: null,
  testBuy: null,
  notification_open_game: false,
  notification_game_sheet_save: false,
  enable_sound: false,
  updatingBill: false,
  filterRetailer: null,
  ZEVOReferer: null,
  winAmountRetailers: null,
  endNewIDRetailer: false,
  endLogIn: false,
  reminders: null,
})

export const ZEVO_STORE = reactive({ version: '0.0.1', CLIENT }) as ZevoStore

// Copies: a console shows the later content of a live record, and by then it holds session tokens.
logInfo(':::::::::::::::::::::::. STORE MAIN ::::::::::::::::::::::::', { version: '0.0.1' })
logInfo(':::::::::::::::::::::::. STORE CLIENT ::::::::::::::::::::::::', { ...CLIENT })

/** True while the player is logged in on any platform. */
export function isLoggedAnywhere(client: ClientRecord): boolean {
  return client.logged || client.loggedSCF || client.loggedKDV
}

/*
 * Builds the table of back-end addresses, grouped by game or service, once while the module loads.
 * The hosts come from two configuration modules. Each game's group merges shared file lists with
 * entries of its own, and inFolder puts host and folder in front of every file name; the other
 * groups are mostly spelled out in place. The result holds plain strings, so a host that changes
 * after loading does not reach them. Placeholders pass through untouched: the STATOGIOCATA entry
 * of MARBO still ends in marbo/statoSchedina/%@.json when a caller reads it.
 */
import { ZEVO_CONFIGURATIONS } from './configuration/configurations'
import { DEPLOYMENT } from './configuration/deployment'
import { logInfo } from './Logger'

/**
 * The two are joined differently. hostService must come without a slash at its end, because each
 * template adds one; hostResource must bring its own, because static/ and info/ follow it
 * directly. With the slash missing, the last folder of hostResource and the word static would run
 * together into one name.
 */
const { hostService, hostResource } = ZEVO_CONFIGURATIONS
/**
 * These four are also followed by a slash in the templates and must not end in one. Choosing
 * between scratchTicketSite and verificationHost is left to the caller: VERIFICA_VINCITA and
 * VERIFICA_VINCITA_SCF have the same three keys and differ only in the address of
 * VERIFICA_VINCITA_SCONTRINO, so code written for one group can take the other.
 */
const { resourceSite, scratchTicketSite, verificationHost, drawInformationSite } = DEPLOYMENT

const playServices = `${hostService}/serviziFE/jsonrest`

/** The files that every game's folder has. */
const GAME_FILES = {
  POSTLOGON: 'postLogon.json',
  PRECONVALIDA: 'preconvalida.json',
  SALVA_SCHEDIANA: 'salvaSchedinaPreferita.json',
  GIOCA: 'acquistoGiocata.json',
  STATOGIOCATA: 'statoSchedina/%@.json',
  DETTAGLIOSCHEDINA: 'dettaglioSchedina/%@.json',
  DETTAGLIOGIOCATA: 'dettaglioGiocata.json',
  DETTAGLIO_SCONTRINI: 'dettaglioScontrini.json',
  SCHEDINA_SALVATA: 'rigiocaSchedinaSalvata/%@.json',
  LOAD_SCHEDINE_SALVATE: 'schedineSalvate.json',
  RIMOZIONE_SCHEDINA_SALVATA: 'rimozioneSchedinaSalvata/%@.json',
  RIGIOCA_SCHEDINA_SALVATA: 'rigiocaSchedinaSalvata/%@.json',
  RITARDATARI_ASSOLUTI: 'ritardatariAssoluti.json',
  FREQUENTI: 'frequenti.json',
  ESTRAZIONI_MENSILE: 'estrazioniMensile.json',
}

/** Games whose draws are looked up by the month. */
const CALENDAR_FILES = {
  CALENDARIO_MENSILE: 'calendarioMensile.json',
  ETRAZIONE_PUNTUALE: 'estrazionePuntuale.json',
  PROSSIMA_ESTRAZIONE: 'prossimaEstrazione.json',
}

/** Games with several draws a day. */
const DAILY_DRAW_FILES = {
  SCONTRINO_UNICO: 'giocateFrequentiAbbonamento/%@.json',
  RACCOLTE_FREQUENTI_GIORNALIERE: 'raccolteFrequentiGiornaliere.json',
  RACCOLTE_MESE: 'raccolteMese.json',
  RACCOLTA_FREQUENTE: 'raccoltaFrequente.json',
  RACCOLTA_MARBO: 'raccoltaMarbo.json',
  RITARDATARI: 'ritardatari.json',
  RITARDATARI_ORO_CONGIUNTI: 'congiunti.json',
  RITARDATARI_OVERTIME: 'ritardatariOvertime.json',
  VINTI_AD_OGGI: 'vintiAdOggi.json',
  ORO: 'oro.json',
  ESTRAZIONE_IMMEDIATA: 'estrazioneImmediata.json',
}

/**
 * Key is inferred from the merged lists, so the result has exactly their names and a misspelled
 * look-up does not compile. When lists are merged with spreads, a later entry replaces an earlier
 * one of the same name; a game can therefore override a shared file by naming it after the
 * spreads. Files whose version differs between games, like raccolteFrequentiV2.json and
 * raccolteFrequenti.json, stand in each game's own entries and not in the shared list.
 */
function inFolder<Key extends string>(folder: string, files: Record<Key, string>) {
  // The loop overwrites every value, so it works on a copy. If a shared list were passed in
  // directly and changed in place, the next game would put its folder in front of a complete
  // address instead of a file name.
  const addresses = { ...files }
  for (const key in addresses) addresses[key] = `${playServices}/${folder}/${files[key]}`
  return addresses
}

/** The pages that show one online play. V2 gets account and token by window message instead. */
function detailPages(page: string) {
  // The page brings its whole query along, so V1 and V2 get the same three keys and differ only in
  // what follows dettaglio/. The names with a dollar sign are ordinary text, since the arguments
  // are quoted strings and not templates. A caller has four of them to replace in V1 but two in
  // V2, which has neither $IDCONTOGIOCO nor $TOKEN.
  return {
    DORABELLA_MSITE_DETAIL: `${hostService}/vetrinaDorabella/dettaglio/${page}`,
    MARBO_MSITE_DETAIL: `${hostService}/vetrinaMarbo/dettaglio/${page}`,
    DIECIEMARBO_MSITE_DETAIL: `${hostService}/vetrinaDieciEMarbo/dettaglio/${page}`,
  }
}

/**
 * The addresses of the back end. "%@" and the names that begin with "$" are filled by the caller.
 * Framed partner pages receive the table whole, so it also holds addresses that the app never calls.
 */
export const ZEVO_SERVICES = {
  ZEVO: {
    HOST_SERVICE: hostService,
    TIME_SERVER: `${hostService}/serviziFE/timestamp.do`,
    STATO_GIOCO: `${playServices}/stato.json`,
    VINCITE_RIVENDITORI: `${playServices}/alfresco/importiPerRivenditore.json`,
    VINCITE_RIVENDITORI_STATIC: `${hostResource}static/importiPerRivenditore.json`,
    INVIO_CANDIDATURA: `${playServices}/promozioni/invioCandidatura.json`,
    LISTA_PROMOZIONI: `${playServices}/promozioni/listaPromozioni.json`,
    FILE_PROMOZIONE: `${playServices}/promozioni/%@.xml`,
    MESSAGGI_PROMO_RUOTE: `${hostService}/serviziFE/vetrinaMarbo/promozioni/moltiplicatori_ruote/%@.xml`,
    VERIFICA_VINCITE_QRCODE: `${hostService}/serviziFE/verifica/qrcode/app/v3.json`,
    VERIFICA_VINCITE_QRCODE_EVOLUTO: `${hostService}/serviziFE/verificaVincita/qrcode.json`,
    VERIFICA_VINCITE_BARCODE: `${hostService}/serviziFE/verifica/barcode/app/v3.json`,
    VERIFICA_VINCITE_BANNER: `${hostService}/serviziFE/verifica/banner.json`,
    GET_PREFERENCES: `${hostService}/serviziFE/preferenze/elenco.json`,
    GET_CPT: `${playServices}/getCaptcha.json`,
    CHECK_CPT: `${playServices}/verificaCaptcha.json`,
    KEEP_ALIVE: `${resourceSite}/keepalive`,
    GET_SESSION: `${resourceSite}/getSession`,
  },
  MARBO: inFolder('marbo', {
    ...GAME_FILES,
    ...CALENDAR_FILES,
    INVIO_CANDIDATURA: 'promozioni/invioCandidatura.json',
    RITARDATARI_TOP_TEN: 'ritardatariTopTen.json',
    RITARDATARI_ORO: 'ritardatariOro.json',
    FREQUENTI_ORO: 'frequentiOro.json',
    SPIA: 'spia.json',
    SIMBOMARBI_GIOCATI: 'simbomarbiGiocatiPerSchedina/%@.json',
    ULTIMA_ESTRAZIONE: 'ultimaEstrazione.json',
  }),
  DIECIEMARBO: inFolder('10emarbo', {
    ...GAME_FILES,
    ...DAILY_DRAW_FILES,
    STATOSCHEDINA_IMPORTI: 'statoSchedina/importi/%@.json',
    PROSSIMA_RACOLTA_FREQUENTE: 'prossimaRaccoltaFrequenteV2.json',
    PROSSIMA_RACCOLTA_FREQUENTE: 'prossimaRaccoltaFrequenteV2.json',
    RACCOLTE_FREQUENTI: 'raccolteFrequentiV2.json',
    RITARDATARI_TEN: 'ritardatariTop10.json',
    RITARDATARI_GONG: 'ritardatariGong.json',
    FREQUENTI_GONG: 'frequentiGong.json',
    FREQUENTI_TEN: 'frequentiTop10.json',
    ELENCO_GIOCATE_FREQUENTI: 'elencoGiocateFrequenti.json',
    HAPPY_HOUR: 'get10eMarboHH.json',
  }),
  CINQUEEMARBO: inFolder('daily', {
    ...GAME_FILES,
    ...CALENDAR_FILES,
    ...DAILY_DRAW_FILES,
    PROSSIMA_RACOLTA_FREQUENTE: 'prossimaRaccoltaFrequente.json',
    PROSSIMA_RACCOLTA_FREQUENTE: 'prossimaRaccoltaFrequente.json',
    RACCOLTE_FREQUENTI: 'raccolteFrequenti.json',
    ELENCO_GIOCATE: 'elencoGiocate.json',
    ULTIME_ESTRAZIONI: 'ultimeEstrazioni.json',
    SVILUPPO_SISTEMA_INTEGRALE: 'getSviluppoSistemaIntegrale.json',
    ESITI_SVILUPPO_SISTEMA_INTEGRALE: 'esitiSviluppoSistemaIntegrale.json',
    SVILUPPO_SISTEMA_RIDOTTO: 'getSviluppoSistemaRidotto.json',
    ESITI_SVILUPPO_SISTEMA_RIDOTTO: 'esitiSviluppoSistemaRidotto.json',
    FREQUENTI_OVERTIME: 'frequentiOvertime.json',
    DATI_LOOP_VISORE: 'datiLoopVisoreMobile.json',
  }),
  VERIFICA_VINCITA: {
    VERIFICA_VINCITA_SCONTRINO: `${scratchTicketSite}/checkbcr/`,
    VERIFICA_VINCITA_UPROFILE: `${hostService}/uprofile2/update`,
    VERIFICA_VINCITA_BANNERPROMO: `${hostResource}info/data/config/result-boxes.mobile.json`,
  },
  VERIFICA_VINCITA_SCF: {
    VERIFICA_VINCITA_SCONTRINO: `${verificationHost}/scf/v1/verificavincita`,
    VERIFICA_VINCITA_UPROFILE: `${hostService}/uprofile2/update`,
    VERIFICA_VINCITA_BANNERPROMO: `${hostResource}info/data/config/result-boxes.mobile.json`,
  },
  TOTAL_WINS: {
    TOP_VINCITE: `${hostResource}info/data/config/totalwins.mobile.json`,
  },
  STORE_LOCATOR: {
    FAVORITE: `${hostService}/slgraph`,
    development: {
      FAVORITE: `${hostService}/serviziFE/storeLocator/getFavoritePdv.json`,
    },
  },
  CART: {
    ADD_BOOKING: `${hostService}/serviziFE/Booking/services/rest/totem/addBooking`,
    GET_BOOKING: `${hostService}/serviziFE/Booking/services/rest/totem/searchBooking`,
    UPDATE_BOOKING: `${hostService}/serviziFE/Booking/services/rest/totem/updateBooking`,
  },
  PROPOSALSPLAYED: {
    DEFAULT: `${hostService}/BachecaPdvPg/getProposteGiocataPdv`,
    LOCAL: `${hostService}/serviziFE/BachecaPdvPg/getProposteGiocataPdv.json`,
  },
  PROPOSALSPLAYED_NOW: {
    DEFAULT: `${hostService}/BachecaPdvPg/getProposteGiocataPdv`,
    LOCAL: `${hostService}/serviziFE/BachecaPdvPg/getProposteGiocataPdvNow.json`,
  },
  SCAN_TICKETS: {
    SCHEDULER_VV_PUSH: `${drawInformationSite}/subscriber/subscribeNotification.json`,
  },
  ONLINE_TICKETS: {
    V1: detailPages(
      'dettaglioGiocata.do?idTransazione=$IDTRANSAZIONE&idContoGioco=$IDCONTOGIOCO&idRivenditore=$IDRIVENDITORE&token=$TOKEN&mobile=true',
    ),
    V2: detailPages(
      'dettaglioGiocataV2.do?idTransazione=$IDTRANSAZIONE&idRivenditore=$IDRIVENDITORE&mobile=true',
    ),
    SCHEDULER_PUSH: `${drawInformationSite}/subscriber/subscribeNotificationOnline.json`,
    BACKUP_RESTORE: `${playServices}/onlineTickets/restoreArchive.json`,
  },
  NOTIZIARIO_MARBO: `${drawInformationSite}/gdl/estrazioni-e-vincite/stampaEstrazione.do`,
}

// Runs once, when the module is first loaded and the table is complete, and not at each look-up.
logInfo('::::::::::::::::::::::::::: ZEVO_SERVICE :::::::::::::::::::::::')

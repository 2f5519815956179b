/** Pages and events by their path, static/trackingData.json. */
export const TRACKING_DATA = {
  HOME: {
    LOTTERIE: page('/Home/Lotterie', 'home'),
  },
  DIECI_E_MARBO: {
    S1_SCELTA_NUMERI: page('/10eMarbo/Numeri', 'giochi'),
    S2_COMPILAZIONE_SCHEDINA: page('/10eMarbo/Schedina', 'giochi'),
    S3_RIEPILOGO: playPage('/10eMarbo/Riepilogo', '$OPZIONI_GIOCATA_ADOBE'),
    S4_DETTAGLIO_GIOCATA: playPage('/10eMarbo/Acquisto', '$ORODOPPIOORO - $OVERTIME'),
    S4_SCHEDINA_VIRTUALE: page('/10eMarbo/Prenotazione', 'giochi'),
    RIEPILOGO_ERRORE: errorEvent('10emarbo', 'errore riepilogo'),
    GIOCA_ONLINE_ERRORE: errorEvent('10emarbo', 'errore gioca online'),
    CONFERMA: {
      event: {
        eventCategory: '10emarbo',
        eventAction: 'conferma',
        eventLabel: '$AUTENTICAZIONE',
      },
    },
    ...dieciEmarboDrawPages(),
  },
  DORA_BELLA: {
    ...dorabellaPages('PLURIMA', '/Dorabella'),
    ...dorabellaPages('SISTEMA_INTEGRALE', '/Dorabella/SistemaIntegrale'),
    ...dorabellaPages('SISTEMA_RIDOTTO', '/Dorabella/SistemaRidotto'),
    RIEPILOGO_ERRORE: errorEvent('dorabella', 'errore riepilogo'),
    GIOCA_ONLINE_ERRORE: errorEvent('dorabella', 'errore gioca online'),
    ...dorabellaDrawPages(),
  },
  GIOCO_MARBO: { ...marboPages('Marbo'), ...marboDrawPages() },
  GIOCO_MARBO_PIU: marboPages('MarboPiu'),
  VERIFICAVINCITE: {
    VERIFICA_VINCITE: page('/VerificaVincite', 'verifica vincite'),
    INQUADRA_CODICE: checkEvent('inquadra codice'),
    DIGITA_CODICE: checkEvent('digita codice'),
    VERIFICA_VINCITE_INQUADRA_CODICE: page('/VerificaVincite/Inquadra', 'verifica vincite'),
    VERIFICA_VINCITE_DIGITA_CODICE: page('/VerificaVincite/Digita', 'verifica vincite'),
    VERIFICA_VINCITE_SCELTA_GIOCO_DOPO_BAR_CODE: checkEvent('scelta gioco'),
    VERIFICA_VINCITE_ESITO: page('/$PAGENAME', 'verifica vincite'),
    VERIFICA_VINCITE_ESITO_BARCODE: checkEvent('esito barcode'),
    VERIFICA_VINCITE_ESITO_QRCODE: checkEvent('esito qrcode'),
  },
  VERIFICAVINCITESF: {
    ' VERIFICA_VINCITE_SF_START': page('/VerificaVincite/Scalfito', 'verifica vincite'),
  },
}

/**
 * Serves two sections, called with "Marbo" and with "MarboPiu". Both get the same keys, which do
 * not clash because each result goes into a section of its own. The three S4_DETTAGLIO_GIOCATA
 * entries share one path and differ only in the options reported with it. Like the other builders
 * here, this must stay a function declaration: TRACKING_DATA calls it while the module loads,
 * before a const at this place would have its value.
 */
function marboPages(game: string) {
  // Paths keep the capitals of `game`, events use lower case: "MarboPiu" gives "/MarboPiu/Numeri"
  // but the category "marbopiu".
  const category = game.toLowerCase()
  // The topic is appended to the game's own path, so the page about MarboPiu is
  // "/Marbo/Info/MarboPiu" in one section and "/MarboPiu/Info/MarboPiu" in the other.
  const info = (topic: string) => page(`/${game}/Info/${topic}`, 'giochi')
  // Taps carry no eventLabel, unlike the entries from errorEvent(), where the label holds the
  // message.
  const tap = (eventAction: string) => ({ event: { eventCategory: category, eventAction } })
  return {
    S1_SCELTA_NUMERI: page(`/${game}/Numeri`, 'giochi'),
    S2_COMPILAZIONE_SCHEDINA: page(`/${game}/Schedina`, 'giochi'),
    S3_RIEPILOGO: playPage(`/${game}/Riepilogo`, '$OPZIONI_GIOCATA_ADOBE'),
    S4_DETTAGLIO_GIOCATA_NO_DEDADUDOZI: playPage(`/${game}/Acquisto`, ''),
    S4_DETTAGLIO_GIOCATA_DEDADUDOZI_FLAG: playPage(`/${game}/Acquisto`, 'dedadudozi suggerimento'),
    S4_DETTAGLIO_GIOCATA_DEDADUDOZI_NO_FLAG: playPage(`/${game}/Acquisto`, 'dedadudozi schedina'),
    S4_SCHEDINA_VIRTUALE: page(`/${game}/Prenotazione`, 'giochi'),
    INFO_MARBO_PIU: info('MarboPiu'),
    INFO_ESTRATTO: info('Estratto'),
    INFO_ESTRATTO_DETERMINATO: info('EstrattoDeterminato'),
    INFO_AMBETTO: info('Ambetto'),
    INFO_ABBONAMENTO: info('Abbonamento'),
    INFO_MULTIPLA: info('Multipla'),
    BANNER_MARBO_PIU: tap('banner marbo più'),
    AGGIUNGI_PREFERITI_RIEPILOGO: tap('preferita dal riepilogo'),
    AGGIUNGI_PREFERITI_GIOCATA: tap('preferita dalla giocata'),
    ESPANDI_DETTAGLIO: tap('espandi dettaglio'),
    CHIUDI_DETTAGLIO: tap('chiudi dettaglio'),
    GIOCA_10_MARBO: tap('gioca 10emarbo'),
    RIEPILOGO_ERRORE: errorEvent(category, 'errore riepilogo'),
    GIOCA_ONLINE_ERRORE: errorEvent(category, 'errore gioca online'),
  }
}

/** Dorabella names its pages and events with the kind of card. */
function dorabellaPages(kind: string, path: string) {
  // The category is the same for the three kinds of card, so only the label tells their taps
  // apart: SISTEMA_RIDOTTO is reported as "sistema_ridotto".
  const tap = (eventAction: string) => ({
    event: { eventCategory: 'dorabella', eventAction, eventLabel: kind.toLowerCase() },
  })
  // Written with plain names first and taken apart into pairs, so that the kind can be added to
  // the names in one place below.
  const entries = Object.entries({
    S1_SCELTA_NUMERI: page(`${path}/Numeri`, 'giochi'),
    S2_COMPILAZIONE_SCHEDINA: page(`${path}/Schedina`, 'giochi'),
    S3_RIEPILOGO: page(`${path}/Riepilogo`, 'giochi'),
    S4_DETTAGLIO_GIOCATA: page(`${path}/Acquisto`, 'giochi'),
    S4_SCHEDINA_VIRTUALE: page(`${path}/Prenotazione`, 'giochi'),
    MODALE_INFORMATIVA: page(`${path}/Info`, 'giochi'),
    MODALE_GIOCATE_GENERATE: page(`${path}/GiocateGenerate`, 'giochi'),
    NUMERI_CASUALI: tap('numeri casuali'),
    AGGIUNGI_PREFERITI_RIEPILOGO: tap('preferita dal riepilogo'),
    AGGIUNGI_PREFERITI_GIOCATA: tap('preferita dalla giocata'),
    ESPANDI_DETTAGLIO: tap('espandi dettaglio'),
    CHIUDI_DETTAGLIO: tap('chiudi dettaglio'),
    S4_GIOCA_ANCORA: tap('gioca ancora'),
  })
  // Adds the kind to each name: S1_SCELTA_NUMERI becomes S1_SCELTA_NUMERI_PLURIMA. DORA_BELLA
  // spreads three of these results into one object, and without the ending the last would
  // overwrite the two before it. The price is that the compiler no longer knows the single names
  // and cannot report a misspelt one.
  return Object.fromEntries(entries.map(([name, entry]) => [`${name}_${kind}`, entry]))
}

/** The live shows of the five-minute and of the immediate draws, the archive, the statistics. */
function dieciEmarboDrawPages() {
  // The category is in lower case, "10emarbo", while the paths below write "10eMarbo". It matches
  // the category of the error and CONFERMA events in the same section.
  const tap = (eventAction: string) => ({ event: { eventCategory: '10emarbo', eventAction } })
  // Puts the common start before a stage of the show: live('Esito/Vincente') gives
  // "/10eMarbo/Estrazione5Minuti/Esito/Vincente".
  const live = (path: string) => page(`/10eMarbo/Estrazione5Minuti/${path}`, 'estrazioni')
  // Same stages under another start, so immediate('Esito/Vincente') stays distinct from the page
  // of the five-minute draw.
  const immediate = (path: string) => page(`/10eMarbo/EstrazioneImmediata/${path}`, 'estrazioni')
  return {
    S5_ANIMAZIONE_5_MINUTI_COUNTDOWN: live('Countdown'),
    S5_ANIMAZIONE_5_MINUTI_INCORSO_SENZA_GIOCATA: live('InCorso/SenzaGiocata'),
    S5_ANIMAZIONE_5_MINUTI_INCORSO_CON_GIOCATA: live('InCorso/ConGiocata'),
    S6_ANIMAZIONE_5_MINUTI_ESITO: live('Esito'),
    S6_ANIMAZIONE_5_MINUTI_ESITO_VINCENTE: live('Esito/Vincente'),
    S6_ANIMAZIONE_5_MINUTI_ESITO_PERDENTE: live('Esito/Perdente'),
    S6_ANIMAZIONE_5_MINUTI_ESITO_ABBONAMENTO_IN_CORSO: live('Esito/AbbonamentoInCorso'),
    ESTRAZIONE_5_MINUTI_VINTO: tap('scopri se hai vinto 5 minuti'),
    ESTRAZIONE_5_RIGIOCA: tap('rigioca 5 minuti'),
    S5_ANIMAZIONE_IMMEDIATA_INCORSO_SINGOLA_GIOCATA: immediate('InCorso/SingolaGiocata'),
    S5_ANIMAZIONE_IMMEDIATA_INCORSO_DIVERSE_GIOCATE: immediate('InCorso/DiverseGiocate'),
    S5_ANIMAZIONE_IMMEDIATA_FINE_SINGOLA_GIOCATA: immediate('Fine/SingolaGiocata'),
    S5_ANIMAZIONE_IMMEDIATA_FINE_DIVERSE_GIOCATE: immediate('Fine/DiverseGiocate'),
    S6_ANIMAZIONE_IMMEDIATA_ESITO_VINCENTE: immediate('Esito/Vincente'),
    S6_ANIMAZIONE_IMMEDIATA_ESITO_PERDENTE: immediate('Esito/Perdente'),
    ANIMAZIONE_VISUALIZZATA_IMMEDIATA: tap('animazione immediata vista'),
    ESTRAZIONE_IMMEDIATA_SALTA: tap('salta immediata'),
    ESTRAZIONE_IMMEDIATA_VINTO: tap('scopri se hai vinto immediata'),
    S7_ANIMAZIONE_IMMEDIATA_RIGIOCA_10EMARBO: tap('rigioca immediata'),
    ARCHIVIO_5_MINUTI: page('/10eMarbo/Archivio/5Minuti', 'estrazioni'),
    ARCHIVIO_5_MINUTI_CERCA_ESTRAZIONE: tap('archivio 5 minuti cerca'),
    ARCHIVIO_5_MINUTI_CERCA_CONCORSO: tap('archivio 5 minuti cerca concorso'),
    ...archivePages('10eMarbo'),
    RITARDATARI_FREQUENTI: page('/10eMarbo/RitardatariFrequenti', 'estrazioni'),
  }
}

/**
 * These entries are spread into DORA_BELLA beside those of dorabellaPages(). Their names carry no
 * kind of card, since a draw is the same for all of them.
 */
function dorabellaDrawPages() {
  // One entry below goes round this helper: '/$GAMETYPE' is the whole path, in plain quotes, so
  // the placeholder reaches the output as text and gets no "/Dorabella/Estrazione/" before it.
  const live = (path: string) => page(`/Dorabella/Estrazione/${path}`, 'estrazioni')
  return {
    S5_ANIMAZIONE_DORABELLA_COUNTDOWN: live('Countdown'),
    S5_ANIMAZIONE_DORABELLA_ANIMAZIONE: live('InCorso'),
    S5_ANIMAZIONE_DORABELLA_ANIMAZIONE_TIPOLOGIA_GIOCATE: page('/$GAMETYPE', 'estrazioni'),
    S5_ANIMAZIONE_DORABELLA_CON_GIOCATA: live('InCorso/ConGiocata'),
    S5_ANIMAZIONE_DORABELLA_SENZA_GIOCATA: live('InCorso/SenzaGiocata'),
    S6_ANIMAZIONE_DORABELLA_ESITO: live('Esito'),
    S6_ANIMAZIONE_DORABELLA_RIGIOCA: {
      event: { eventCategory: 'dorabella', eventAction: 'rigioca estrazione' },
    },
    ...archivePages('Dorabella'),
    RITARDATARI_FREQUENTI: page('/Dorabella/RitardatariFrequenti', 'estrazioni'),
  }
}

/**
 * Spread into GIOCO_MARBO only; GIOCO_MARBO_PIU has no draw pages. Late and frequent numbers are
 * two pages here, where the other two games have a single RITARDATARI_FREQUENTI.
 */
function marboDrawPages() {
  return {
    ...archivePages('Marbo'),
    RITARDATARI: page('/Marbo/Ritardatari', 'estrazioni'),
    FREQUENTI: page('/Marbo/Frequenti', 'estrazioni'),
  }
}

/**
 * The names are the same for each game, so a section may spread this result only once. `game` goes
 * into the path as it is given: "Marbo" yields "/Marbo/Archivio" and "/Marbo/Archivio/Cerca".
 */
function archivePages(game: string) {
  return {
    ARCHIVIO_ESTRAZIONI: page(`/${game}/Archivio`, 'estrazioni'),
    ARCHIVIO_CERCA_ESTRAZIONI: page(`/${game}/Archivio/Cerca`, 'estrazioni'),
  }
}

/**
 * Common form of the page entries. The model is spelt like a key of TRACKING_DATA_ADOBE, whose
 * record has places for the section and the options of a play; renaming one calls for the other.
 * The path may itself be a placeholder, as in "/$PAGENAME", and is passed on untouched.
 */
function page(path: string, siteSection: string) {
  return { pageview: { page: path, gaToAdobe: { model: 'GA-TO-ADOBE-PAGE', siteSection } } }
}

/** A step of a game, reported with the options of its play. */
function playPage(path: string, opzioni_giocata: string) {
  // Takes the entry from page(), with the section fixed to "giochi", and copies it with one more
  // field. The inner spread is needed: giving gaToAdobe the options alone would drop its model and
  // siteSection. For '/10eMarbo/Riepilogo' the result holds model, siteSection "giochi" and
  // opzioni_giocata "$OPZIONI_GIOCATA_ADOBE".
  const { pageview } = page(path, 'giochi')
  return { pageview: { ...pageview, gaToAdobe: { ...pageview.gaToAdobe, opzioni_giocata } } }
}

/**
 * Fixes the category for the events of VERIFICAVINCITE. It contains a space, as does the section
 * given to page() there, and the two are spelt alike.
 */
function checkEvent(eventAction: string) {
  return { event: { eventCategory: 'verifica vincite', eventAction } }
}

/**
 * The label is a placeholder in plain quotes, so each error event leaves here with the text
 * "$ERROR_MESSAGE" and not with a message. Callers pass the category in lower case, like that of
 * their taps.
 */
function errorEvent(eventCategory: string, eventAction: string) {
  return { event: { eventCategory, eventAction, eventLabel: '$ERROR_MESSAGE' } }
}

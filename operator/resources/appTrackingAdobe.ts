/**
 * Builds, once at load, a constant table that pairs a data model with the events that fill it. The
 * link between the two halves is the token: a text such as "$PAGENAME$" in DIGITAL_DATA_MODEL is a
 * key in the events under TRACKING, so a token has to be renamed on both sides together. The
 * helpers below produce these event objects, and being function declarations they can be called
 * here before their place in the file; SLIDE is a constant and must stand above the table. The
 * user tokens $LOGGED$ and $CODICERIVENDITORE$ are set by none of the helpers.
 */
const SLIDE = '<prodotto>:<posizione_banner>:<nome_gioco>:<file_immagine>:<url_banner>'

/** The app's own keys, static/appTrackingAdobe.json. A text such as "<name>" takes that field of the event. */
export const APP_TRACKING_ADOBE = {
  DIGITAL_DATA_MODEL: {
    page: { page_name: '$PAGENAME$', section: '$SECTION$', page_url: '$PAGEURL$' },
    user: { user_status: '$LOGGED$', rivenditore: '$CODICERIVENDITORE$' },
    interaction: { interactionType: '$TYPE$', interactionName: '$NAME$' },
    streaming: {
      interaction: '$SINT$',
      game_name: '$SGAME$',
      duration_slot: '$SSLOT$',
      duration_tot: '$STOT$',
      duration_hours: '$SH$',
      duration_minutes: '$SM$',
      duration_seconds: '$SS$',
    },
  },
  TRACKING: {
    '10EMARBO': {
      DIRETTA: interaction('home:<nome_prodotto>', 'diretta:<diretta_details>'),
      INTERACT: interaction('home:<nome_prodotto>', '<cta>'),
    },
    ARCHIVIO_GIOCATE_ONLINE: {
      DETAIL_DA_ESTRARRE: page('archivio giocate:online:da estrarre:<NomeGioco>'),
      DETAIL_ESTRATTE: page('archivio giocate:online:estratte:<NomeGioco>'),
      ENTER: page('archivio giocate:online'),
      PUSH_NOTIFICATION: interaction('archivio giocate:online:notifiche', '<userChoose>'),
      RESTORE_BACKUP: interaction('archivio giocate:online', 'ripristino giocate'),
    },
    ARCHIVIO_GIOCATE_ONLINE_NV: { ENTER: page('archivio giocate:online:nivarra') },
    ARCHIVIO_GIOCATE_PUNTOVENDITA: {
      ACTION_GIOCATE: interaction(
        'archivio giocate:punto vendita:<StatoGiocata>:<NomeGioco>',
        '<Azione>',
      ),
      DETAIL_DA_ESTRARRE: page('archivio giocate:punto vendita:da estrarre:<NomeGioco>'),
      DETAIL_ESTRATTE: page('archivio giocate:punto vendita:estratte:<NomeGioco>:<EsitoGiocata>'),
      ENTER: page('archivio giocate:punto vendita'),
    },
    DORA_BELLA: {
      ESTRAZIONE: interaction('home:<nome_prodotto>', 'estrazione:<estrazione_details>'),
      INTERACT: interaction('home:<nome_prodotto>', '<cta>'),
    },
    DYNAMIC: {
      EVENT: interaction('<type>', '<name>'),
      PAGE: page('<name>', '<url>', '<section>'),
    },
    GIOCATE: {
      APRI_QR_CODE: interaction('<from>', 'apri qr code'),
      ENTER: page('giocate'),
      KDV_CTA_GIOCA: interaction('giocate:nivarra', 'gioca'),
      SCANSIONA_SCONTRINO: interaction('<from>', 'scansiona scontrino'),
    },
    GIOCA_IN_PUNTO_VENDITA: {
      ENTER: page('gioca in punto vendita'),
      QRCODE: page('gioca in punto vendita:qrcode'),
    },
    HOME: {
      BANNER: interaction('home:banner', '<prodotto>:<file_immagine>:<url_banner>'),
      BANNER_CAROUSEL: interaction('home:banner carousel', SLIDE),
      BANNER_LOTTERIA: interaction('home:banner:<nome_prodotto>', '<cta>'),
      ENTER: page('home'),
      ENTER_DEEP_LINK: page('home', '/home?<queryString>'),
      FAST_ACCESS: interaction('home:accesso rapido', '<name>'),
      GIOCHI_FOR_FUN: interaction('home:giochi for fun', SLIDE),
      IN_EVIDENCE: interaction('home:in evidenza', SLIDE),
      TOP_WINS: interaction('home:top vincite', '<prodotto>:<posizione_banner>'),
    },
    MARBO: {
      DIRETTA: interaction('home:<nome_prodotto>', 'diretta:<diretta_details>'),
      INTERACT: interaction('home:<nome_prodotto>', '<cta>'),
    },
    MODALI_SCHEDINA: {
      ACTION: interaction('<context>:<modal_name>', '<label>'),
      'PAGE-CHANGE': page('<context>:<modal_name>'),
    },
    'NAVIGATION-BAR': { INTERACT: interaction('navigation-bar', '<tabName>') },
    NEWS_INFO: {
      ENTER: page('news e info'),
      INFOPAGE: page('news e info:<newsPage>', '<newsPageUrl>', 'news-info'),
      NEWS: interaction(
        'news e info:news',
        '<prodotto>:<posizione_banner>:<file_immagine>:<url_banner>',
      ),
    },
    PREFERITE: { ENTER: page('preferite') },
    PROFILE: {
      LOGGED: page('profilo:loggato'),
      LOGIN_CG: interaction('login:<tipoGioco>:<idRivenditore>', '<codiceRisultato>'),
      LOGIN_INTERACTION: interaction('profilo:<status>', '<nome_rivenditore>'),
      LOGIN_MIGRAZIONE: interaction('profilo:migrazione', '<data>'),
      NOT_LOGGED: page('profilo:non loggato'),
      REGISTER: page('profilo:registrati'),
      RETAILER_INTERACTION: interaction('profilo:rivenditori:<status>', '<nome_rivenditore>'),
      RETAILERS: page('profilo:rivenditori'),
    },
    PUNTO_VENDITA: {
      FAI_UNA_GIOCATA: interaction('punto vendita:fai una giocata', '<nome_prodotto>'),
      GIOCATE_VELOCI: interaction('giocate veloci:<event_action>', '<event_label>'),
      SCHEDINE_PAGES: page('<pageNameDetails>', '<pageUrlDetails>'),
    },
    SCANSIONE_SCONTRINO: {
      ENTER: page('scansione scontrino'),
      ESITO: interaction('scansione scontrino:esito', '<DettaglioEsito>'),
    },
    SCF: {
      BIGLIETTO: page('scalfito:biglietto'),
      INTERACT: interaction('home:<nome_prodotto>', '<cta>'),
    },
    STREAMING: { '10eMARBO': streaming('10emarbo'), MARBO: streaming('marbo') },
    TUTORIAL: {
      ENTER: page('tutorial<accesso>:<step_tutorial>'),
      QUIT: interaction('tutorial<accesso>:fine', '<step_tutorial>:<mostra>'),
      SKIP: interaction('tutorial<accesso>:salta', '<step_tutorial>'),
    },
    VERIFICA_VINCITE: {
      ENTER: page('verifica vincite'),
      PROMO_POPUP: interaction('<type>', '<name>'),
    },
    VERIFICA_VINCITE_KDV: {
      ENTER: page('verifica vincite:nivarra'),
      ESITO: page('verifica vincite:nivarra:esito'),
    },
    WIDGETS_SCHEDINA: {
      ACTION: interaction('<context>:<modal_name>', '<label>'),
      'PAGE-CHANGE': page('<context>:<modal_name>'),
    },
  },
}

/**
 * The address defaults to the name with each colon turned into a slash: "archivio giocate:online"
 * gives "/archivio giocate/online", with the space left as it is. This happens while the table is
 * built, so "<context>:<modal_name>" becomes "/<context>/<modal_name>" and a colon inside a field
 * filled in later is not turned. Pass `url` when the address does not follow the name, as the home
 * does for its deep link. To set only the section, the address has to be given as well, since it
 * comes first.
 */
function page(name: string, url = `/${name.replaceAll(':', '/')}`, section = 'app') {
  return { ACTION: 'pageChanged', $PAGENAME$: name, $SECTION$: section, $PAGEURL$: url }
}

/**
 * Both texts go in unchanged and no address is derived, so colons stay colons. By the table's
 * habit the first text tells the place and the second what was done there, as in "giocate:nivarra"
 * with "gioca". An event made here carries no page tokens, so the page part of the model gets
 * nothing from it.
 */
function interaction(type: string, name: string) {
  return { ACTION: 'interaction', $TYPE$: type, $NAME$: name }
}

/**
 * Only the game is fixed here; the other six tokens are fields that the event must bring. Together
 * the seven cover the `streaming` part of the model one for one, so a member added there needs its
 * token here too. The game is written in small letters, "10emarbo", although its key in the table
 * is "10eMARBO".
 */
function streaming(game: string) {
  return {
    ACTION: 'streaming_interaction',
    $SINT$: '<streamingInteraction>',
    $SGAME$: game,
    $SSLOT$: '<duration_slot>',
    $STOT$: '<duration_tot>',
    $SH$: '<duration_hours>',
    $SM$: '<duration_minutes>',
    $SS$: '<duration_seconds>',
  }
}

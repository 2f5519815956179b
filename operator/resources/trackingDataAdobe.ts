/**
 * Describes the records for the data layer: for each kind an action, a model with placeholders
 * between dollar signs and, for some, a DATA table. Such a table is keyed by the placeholder it
 * belongs to and maps names to texts, which may hold further fields in angle brackets. Nothing is
 * filled in here; the constants only put the templates together. The parts for user and
 * interaction are shared objects, so a change to one shows in each record that uses it.
 */
const USER = { user_status: '$LOGGED$', rivenditore: '$CODICERIVENDITORE$' }
/**
 * Goes into both GA-TO-ADOBE-INTERACTION and EVENT_INTERACTION. The latter has a DATA table for
 * each of the two placeholders, so their spelling must agree with the keys there.
 */
const INTERACTION = {
  interactionType: '$INTERACTIONTYPE$',
  interactionName: '$INTERACTIONNAME$',
}

/** Names of interactions with the type and the name that they are reported under. */
const NAMED_INTERACTIONS = {
  GENERIC: ['<type>', '<name>'],
  HEADER_HELP: ['header', 'help:<context>'],
  HEADER_CLOSE_GAME: ['header:<context>', '<case>'],
  STEPS_SCHEDINA: ['schedina:<context>', '<step>'],
  ACTIONS_STEPS_SCHEDINA: ['schedina:<context>:<step>', '<action>'],
  SCEGLI_DOVE_GIOCARE: ['scegli dove giocare', '<context>'],
  MARBO_ORO: ['marbo oro', '<extraData>'],
  GLOBAL_POPUP: ['<types>', '<action>'],
  PROFILO: ['<types>', '<action>'],
  VV_SALVA_SCONTRINO: ['verifica vincite:salva scontrino', '<msg>'],
} as const

/**
 * Takes one column out of the pairs: part 0 is the type, part 1 the name. HEADER_HELP gives
 * "header" in named(0) and "help:<context>" in named(1). As both tables come from the same list,
 * they have the same keys, and a new interaction needs just one row.
 */
const named = (part: 0 | 1) =>
  Object.fromEntries(Object.entries(NAMED_INTERACTIONS).map(([name, texts]) => [name, texts[part]]))

/** The data-layer records by kind, static/trackingDataAdobe.json. */
export const TRACKING_DATA_ADOBE = {
  PAGE: {
    ACTION: 'pageChanged',
    MODEL: { page: { page_name: '$PAGENAME$', section: 'app' }, user: USER },
    DATA: { $PAGENAME$: { VV_ESITO: 'verifica vincite:<prodotto>:<esito_verifica>' } },
  },
  'GA-TO-ADOBE-PAGE': {
    ACTION: 'pageChanged',
    MODEL: {
      page: {
        page_name: '$PAGENAME$',
        page_url: '$PAGEURL$',
        section: '$SITESECTION$',
        opzioni_giocata: '$OPZIONIGIOCATA$',
      },
      user: USER,
    },
  },
  'GA-TO-ADOBE-INTERACTION': { ACTION: 'interaction', MODEL: { interaction: INTERACTION } },
  EVENT_INTERACTION: {
    ACTION: 'interaction',
    MODEL: { interaction: INTERACTION },
    DATA: { $INTERACTIONTYPE$: named(0), $INTERACTIONNAME$: named(1) },
  },
  INTERACTION: {
    ACTION: 'interaction',
    MODEL: { interaction: { interactionName: '$INTERACTIONNAME$' } },
    DATA: {
      $INTERACTIONNAME$: {
        VV_BANNER_ZEVO: 'banner:<NomeGioco> <file_immagine>',
        VV_VERIFICA_ZEVO: 'verifica un altro:zevo',
        VV_INQUADRA_SCF: 'inquadra:scf',
        VV_COME_SCF: 'scopri come fare:scf',
        VV_VERIFICA_SCF: 'verifica un altro:scf',
        VV_BANNER_SCF: 'banner:scf <file_immagine>',
        VV_BANNER_PALLAVISTA: 'banner:pallavista <url_immagine>',
      },
    },
  },
  'ADOBE-PURCHASE': {
    ACTION: 'purchase',
    MODEL: {
      transaction: {
        interactionType: '$TRANSACTIONTYPE$',
        transactionID: '$TRANSACTIONID$',
        transactionGame: '$TRANSACTIONGAME$',
        transactionGameDetail: '$TRANSACTIONGAMEDETAILD$',
        transactionGameDraw: '$TRANSACTIONGAMEDRAW$',
        transactionStatus: '$TRANSACTIONSTATUS$',
        transactionError: '$TRANSACTIONERROR$',
        transactionAmount: '$TRANSACTIONAMOUNT$',
        transactionAmountTotal: '$TRANSACTIONAMOUNTTOTAL$',
        transactionDetail: {
          dedadudozi: '$DEDADUDOZI$',
          orodoppiooro: '$ORODOPPIOORO$',
          extra: '$EXTRA$',
          gong: '$GONG$',
          estrazioneDr: '$ESTRAZIONEFLAGS$',
        },
      },
    },
  },
  VERIFICA_VINCITA: {
    ACTION: 'interaction',
    MODEL: {
      interaction: {
        interactionType: '$INTERACTIONTYPE$',
        interactionName: '$PRODOTTO$ $TIPOCODICE$ $ESITO$',
      },
    },
  },
}

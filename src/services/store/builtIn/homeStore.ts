/*
 * Describes the fallback layout of the store's home: the title bar, five visible boxes, four
 * hidden ones and the sheet for choosing a game. Each box is a constant made of texts, pictures
 * and actions, and the exported function places them by position. Only the address of the remote
 * tickets depends on the lottery hosts, so it is added at the call. The other objects are shared
 * between calls and should not be changed in place.
 */
import { entry, GAME_BUTTONS, navigateTo, openSection, titleBar } from './entries'
import { remoteTicketsUrl, type LotteryHosts } from './lotteryAddresses'

/**
 * Without a dollar sign {hostResource} is plain text even in a template string; only `path` is
 * filled in.
 */
const picture = (path: string) => `{hostResource}info/assets/img/${path}`
const shown = (value: string) => ({ enable: true, value })
const HIDDEN = { visible: false }

const SCAN_RECEIPT = {
  icon: { src: picture('icons/info-ico-scansione.svg'), enable: true },
  title: { label: "Ricevi la notifica dell'estrazione!", enable: true },
  subTitle: {
    label:
      'Salva la tua giocata, ti faremo sapere quando è stata estratta e potrai anche rigiocarla in app',
    enable: true,
  },
  withoutNotifications: {
    title: { label: "Segui l'estrazione in app!", enable: true },
    subTitle: {
      label: "Salva la tua giocata: dopo l'estrazione trovi l'esito in archivio e puoi rigiocarla",
      enable: true,
    },
  },
  cta: { label: 'SCANSIONA LO SCONTRINO', enable: true, action: navigateTo('TicketsScans') },
}

const ARCHIVE = {
  title: 'Archivio giocate',
  arrowAction: { enable: true, ...navigateTo('puntoVendita') },
  box: (
    [
      ['puntoVendita', 'Giocate', 'Punto Vendita', 'ico-pdv', 'puntoVendita'],
      ['online', 'Giocate', 'Online', 'ico-online', 'online'],
      ['nivarra', 'Biglietti online', 'Nivarra', 'ico-biglietti-online', 'ArchivioNivarra'],
    ] as const
  ).map(([type, title, subTitle, icon, route], position) => ({
    enable: true,
    position,
    type,
    title,
    subTitle,
    icon: picture(`icons/${icon}.svg`),
    action: navigateTo(route),
  })),
}

const SHOP_TITLE = shown('Vuoi giocare in punto vendita?')
const SHOP_TEXT = shown('Compila online la tua schedina, salvala e giocala in punto vendita')
const SHOP_PLAYS = {
  empty: {
    title: SHOP_TITLE,
    boxLabel: SHOP_TEXT,
    img: shown(picture('compila-schedina-img.png')),
    cta: {
      enable: true,
      label: 'GIOCA SUBITO',
      action: { type: 'OPEN-BOTTOM-SHEET', mode: 'GUEST' },
    },
  },
  valorized: {
    title: { ...SHOP_TITLE, arrow: true },
    boxLabel: SHOP_TEXT,
    img: shown(picture('schedine-da-giocare-img.png')),
    cta: { label: 'GIOCA SUBITO', action: navigateTo('myCart') },
  },
}

const SHORTCUTS = {
  box: [
    {
      enable: true,
      position: 0,
      title: 'Schedine preferite',
      icon: picture('icons/ico-schedine-preferite.svg'),
      action: navigateTo('favorite'),
    },
    {
      enable: true,
      position: 1,
      title: 'Cerca punto vendita',
      icon: picture('icons/ico-cerca-pdv.svg'),
      action: openSection('storeLocator_WIFI'),
    },
  ],
}

/**
 * A guest gets a text and a login button, while the logged-in variant carries a title only.
 */
const ONLINE_PLAY = {
  guest: {
    title: shown('Vuoi giocare online?'),
    boxTitleLabel: shown('Scopri i bonus riservati per te!'),
    boxLabel: shown('Scegli il tuo rivenditore e apri un conto gioco'),
    cta: { enable: true, label: 'INIZIA SUBITO', action: { type: 'LOGIN-MODAL' } },
  },
  logged: { title: shown('Vuoi giocare online?') },
}

const FAVOURITES = {
  icon: 'ico-heartEmpty',
  title: 'Preferite',
  subTitle: 'Qui trovi le tue giocate preferite per<br>poterle rigiocare rapidamente.',
  action: navigateTo('favorite'),
}

/**
 * Labels 1 and 2 are the filled and empty wording for plays still to be drawn, 3 and 4 the same
 * for drawn ones. Both boxes below spread these labels, so a change here shows up in both.
 */
const COUNT_LABELS = {
  labelText1: 'Giocate da estrarre',
  labelText2: 'Nessuna giocata da estrarre',
  labelText3: 'Giocate estratte',
  labelText4: 'Nessuna giocata estratta',
  labelText5:
    "Salva il tuo scontrino in archivio per ricevere una notifica sull'estrazione e rigiocarla quando vuoi",
}

const RECEIPTS = {
  icon: 'ico-card-white',
  title: 'Giocate in punto vendita',
  ...COUNT_LABELS,
  withoutNotifications: {
    labelText5:
      'Salva la tua giocata in archivio per ritrovarla con il suo esito e rigiocarla quando vuoi',
  },
  action: navigateTo('puntoVendita'),
}

const ONLINE_TICKETS = {
  icon: 'ico-phone-white',
  title: 'Giocate online',
  ...COUNT_LABELS,
  action: navigateTo('online'),
  nivarra: {
    labelText1: 'Biglietti acquistati',
    emptyLabel: 'Nessun biglietto acquistato',
    action: navigateTo('ArchivioNivarra'),
  },
}

const CART = {
  icon: '',
  title: 'Da giocare in punto vendita',
  subTitle: {
    text: 'Hai $CARTQTY$ schedine da giocare nel punto vendita che preferisci',
    emptyState: 'Nessuna schedina da giocare',
  },
  action: navigateTo('myCart'),
}

const GAME_SHEET = { title: 'A cosa vuoi giocare?', ...GAME_BUTTONS }

export function homeStoreLayout(lottery: LotteryHosts) {
  // A new object on each call, so the shared constant never takes on the address of one set of
  // hosts.
  const onlineTickets = { ...ONLINE_TICKETS, remoteTicketsUrl: remoteTicketsUrl(lottery) }
  return {
    components: [
      titleBar({ title: 'Giocate' }),
      entry('scansioneScontrino', 1, SCAN_RECEIPT),
      entry('archivioGiocate', 2, ARCHIVE),
      entry('giocatePDV', 3, SHOP_PLAYS),
      entry('preferite_cercaPDV', 4, SHORTCUTS),
      entry('giocoOnline', 5, ONLINE_PLAY),
      entry('preferiteBox', 1, FAVOURITES, HIDDEN),
      entry('archivioBoxOnline', 2, onlineTickets, HIDDEN),
      entry('archivioBox', 3, RECEIPTS, HIDDEN),
      entry('cartBox', 4, CART, HIDDEN),
    ],
    pageOptions: { BottomSheetPlayGames: GAME_SHEET },
  }
}

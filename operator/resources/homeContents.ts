/*
 * Supplies the contents of the home's sections: banners, cards, buttons and links. Small builders
 * give pictures and actions their common shape, and lists used in more than one section are kept
 * once above the exported object. The Nivarra box also depends on the sale phases of the lottery
 * year. homeConfig.ts spreads the result into its file, so the top-level keys must match the
 * section names there, and the slips of 10eMarbo reuse the top banners.
 */
import { SALE_PHASES } from './lotteryYear'

/**
 * The name may include a folder and goes without its ending: picture('nivarra/logo') gives
 * "{hostResource}info/assets/img/nivarra/logo.svg".
 */
const picture = (name: string) => `{hostResource}info/assets/img/${name}.svg`
/**
 * The target must be a key of DEEP_LINKS. Keep "type" right before "target", as the test of the
 * deep links finds these actions by that order in the JSON.
 */
const openSection = (target: string) => ({ type: 'OPEN-SECTION', target })
const openInfoPage = (page: string) => ({
  type: 'OPEN-LINK-INT',
  target: `{hostResource}info/pages/${page}.html`,
})
/**
 * The target is the same for each ticket; idGioco tells which one is meant.
 */
const openScratchTicket = (idGioco: number) => ({
  type: 'OPENGAME-SCF',
  target: 'vetrinaSF',
  idGioco,
})

/**
 * Shown in giochiForFun in this order and in inEvidence in reverse. There, reverse() works on the
 * new array that map() returns, so this list keeps its order. A ticket added here appears in both
 * sections, but not in the top banners, which name theirs one by one.
 */
const SCRATCH_TICKETS = [
  { idGioco: 11080, name: 'Gran pavese', picture: picture('scalfito/gran-pavese') },
  { idGioco: 11081, name: 'Lampioni', picture: picture('scalfito/lampioni') },
  { idGioco: 11082, name: 'Mercato', picture: picture('scalfito/mercato') },
  { idGioco: 11083, name: 'Sette fontane', picture: picture('scalfito/sette-fontane') },
]

/**
 * The name becomes the button's class and need not equal the target: "dorabella" opens
 * plurimeDorabella.
 */
const playButton = (name: string, target: string) => ({
  title: 'Gioca',
  icon: '',
  class: name,
  action: openSection(target),
})

/**
 * Used by PlayGames and by the empty state of BoxGiocateInPuntoVendita, so a change shows in both
 * places.
 */
const NUMBERS_GAMES = [
  playButton('dieciemarbo', '10eMarbo'),
  playButton('dorabella', 'plurimeDorabella'),
  playButton('marbo', 'Marbo'),
]

/**
 * Wraps a part as its "default" variant, switched on. The given fields come last and could
 * override "enabled"; always({}) gives just { default: { enabled: true } }.
 */
const always = <Variant>(variant: Variant) => ({ default: { enabled: true, ...variant } })
const nivarraBox = (id: number, icon: string, text: string, title: string, target: string) => ({
  id,
  enabled: true,
  icon: { enabled: true, url: picture(`nivarra/${icon}`) },
  content: { enabled: true, text },
  button: { enabled: true, title, action: openSection(target) },
})

/**
 * Pattern for the boxes of the sale phases: each copy keeps id 1 and gets its own "show" and
 * "enabled". The spread is shallow, so the copies share icon, content and button.
 */
const buyBox = nivarraBox(
  1,
  'biglietto',
  'Il premio più grande dell’anno',
  'Acquista',
  'vetrinaNivarra',
)

/**
 * The phases' boxes come first and the one for checking a ticket last, so with n phases that one
 * sits at index n. Filtering out the boxes not on sale would shift it.
 */
const NIVARRA_BOX = {
  header: {
    logo: always({ url: picture('nivarra/logo') }),
    link: always({ title: 'Vedi i tuoi biglietti', action: openSection('bigliettiNivarra') }),
    arrow: always({}),
  },
  main: {
    box: [
      // Hidden it still counts: the app tells the boxes apart by their place.
      ...SALE_PHASES.map(({ name, isOnSale }) => ({ ...buyBox, show: name, enabled: isOnSale })),
      nivarraBox(2, 'verifica', 'Hai già un biglietto?', 'Verifica', 'verify'),
    ],
  },
  footer: always({ text: 'Scopri di più su Nivarra', action: openSection('nivarra') }),
}

/** Banners, cards, game buttons and links of the home configuration, by the name of their section. */
export const HOME_CONTENTS = {
  bannerTop: {
    trackId: 'HOME:BANNER_CAROUSEL',
    autoPlayBlock: false,
    autoPlayInterval: 4,
    banners: [
      {
        url: picture('banner/varur-ezaz'),
        action: openSection('10eMarbo'),
        product: '10emarbo',
        gameName: 'Varur Ezaz',
      },
      {
        url: picture('banner/gran-pavese'),
        action: openScratchTicket(11080),
        product: 'scf',
        gameName: 'Gran pavese',
      },
      {
        url: picture('banner/nivarra'),
        action: openSection('nivarra'),
        product: 'nivarra',
        gameName: 'Nivarra',
      },
    ],
  },
  bannerNivarra: {
    trackId: 'HOME:BANNER_LOTTERIA',
    url: picture('banner/nivarra'),
    button: true,
    label: 'Scopri',
    action: openSection('nivarra'),
    product: 'nivarra',
  },
  giochiForFun: {
    trackId: 'HOME:GIOCHI_FOR_FUN',
    banners: SCRATCH_TICKETS.map((ticket) => ({
      url: ticket.picture,
      action: openScratchTicket(ticket.idGioco),
      product: 'forFun',
      gameName: ticket.name,
    })),
  },
  inEvidence: {
    trackId: 'HOME:IN_EVIDENCE',
    banners: [
      {
        url: picture('banner/my10emarbo'),
        action: openSection('giocoPartner'),
        product: '10emarbo',
        gameName: 'My10eMarbo',
      },
      ...SCRATCH_TICKETS.map((ticket) => ({
        url: ticket.picture,
        action: openScratchTicket(ticket.idGioco),
        product: 'scf',
        gameName: ticket.name,
      })).reverse(),
    ],
  },
  topWins: { trackId: 'HOME:TOP_WINS' },
  estrazioneDR: {
    banner_promo_lastExtraction: {
      enabled: true,
      img_src: picture('dorabella/due-estrazioni'),
      title: 'Due estrazioni al giorno',
      description: 'Dorabella ti aspetta alle 13:00 e alle 20:30.',
      action: openSection('Dorabella'),
    },
  },
  BoxNivarra: NIVARRA_BOX,
  fastAccess: {
    trackId: 'HOME:FAST_ACCESS',
    buttons: [
      { title: 'Verifica vincite', icon: 'verifica', action: openSection('verify') },
      { title: 'Conto Gioco', icon: 'accedi', action: openSection('profile') },
    ],
  },
  PlayGames: {
    buttons: [
      ...NUMBERS_GAMES,
      playButton('scfonline', 'vetrinaSF'),
      playButton('nivarra', 'nivarra'),
    ],
  },
  BoxGiocateInPuntoVendita: {
    // A drawing, not a code: a shop's scanner must find nothing in it.
    valorized: { disableIcon: true, imgSrc: picture('punto-vendita/codice') },
    empty: {
      diableIcon: true,
      imgSrc: picture('punto-vendita/schedine'),
      PlayGames: { title: 'A cosa vuoi giocare?', buttons: NUMBERS_GAMES },
    },
  },
  footerLinks: {
    trackId: 'HOME:FOOTERLINKS',
    type: 'footerLinks',
    contents: [
      { title: 'Cookie policy', action: openInfoPage('generiche/cookie'), position: 0 },
      {
        title: 'Informativa privacy app',
        action: openInfoPage('generiche/privacy'),
        position: 1,
      },
    ],
  },
}

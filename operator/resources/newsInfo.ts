/*
 * Describes the "News&info" tab as plain data: a list of components, each with a name, a position
 * and mostly its contents. The support and responsible gaming sections are built once and shared
 * by the full tab and by the plain one that stands in for it, so an edit to either section reaches
 * both. A separate addition holds only the tutorial box, under the same name as the support
 * section and at position 3, after the three blocks that section already has.
 */
import { openInfoPage } from './infoPages'

/**
 * This must stay above SUPPORT: rulesCard is hoisted, but it calls picture while SUPPORT is being
 * built, and a constant cannot be read before its line has run.
 */
const picture = (name: string) => `{hostResource}info/assets/img/${name}.svg`

/**
 * Position 1 leaves room for the news at 0 when the full tab is shown; in the plain tab this
 * section simply comes first. The positions inside contents are counted separately, from 0.
 */
const SUPPORT = {
  name: 'supporto',
  title: 'Supporto',
  position: 1,
  visible: true,
  contents: [
    {
      name: 'regolamenti',
      type: 'infoCardsNavigation',
      position: 0,
      cards: [
        rulesCard(0, '10eMarbo', openInfoPage('regolamenti/10emarbo')),
        rulesCard(1, 'Dorabella', openInfoPage('regolamenti/dorabella')),
        rulesCard(2, 'Marbo', openInfoPage('regolamenti/marbo')),
        rulesCard(3, 'Scalfito', openInfoPage('regolamenti/scalfito')),
        rulesCard(4, 'Nivarra', openInfoPage('regolamenti/nivarra')),
      ],
    },
    {
      name: 'assistenzaCG',
      type: 'infoBox',
      position: 1,
      title: 'Conto gioco',
      description: 'Ricariche, prelievi e documenti.',
      secondDescription: 'Ti risponde il tuo rivenditore.',
      buttons: [
        // For a player who is logged in, the app puts the retailer's own page in its place.
        { title: 'Assistenza', action: openInfoPage('supporto/conto-gioco/assistenza') },
        { title: 'Domande frequenti', action: openInfoPage('supporto/conto-gioco/domande') },
      ],
    },
    {
      name: 'assistenzaApp',
      type: 'infoBox',
      position: 2,
      title: 'Serve una mano con l’app?',
      description: 'Tutti i giorni, dalle 8 alle 22.',
      buttons: [
        {
          title: 'Chiamaci',
          icon: 'headset',
          action: { type: 'OPEN-PHONE', target: 'tel:800000000' },
        },
        {
          title: 'Scrivici',
          icon: 'mail',
          action: { type: 'OPEN-MAIL', target: 'mailto:aiuto@brivana.example' },
        },
      ],
    },
  ],
}

/**
 * Position 3 comes after the bonus banner at 2. The banner and the footer links are fields of
 * their own here, not entries of a contents list as in the support section, though they carry
 * positions too.
 */
const RESPONSIBLE_GAMING = {
  name: 'giocoResponsabile',
  title: 'Gioco responsabile',
  position: 3,
  visible: true,
  banner: {
    name: 'banner',
    position: 0,
    url: picture('banner/misura'),
    button: true,
    label: 'Imposta i tuoi limiti',
    action: { type: 'OPEN-SECTION', target: 'profile' },
    product: 'gioco-responsabile',
    trackId: 'HOME:BANNER',
  },
  footerLinks: {
    name: 'footerLinks',
    position: 1,
    contents: [
      {
        title: 'Probabilità di vincita',
        position: 0,
        action: openInfoPage('generiche/gioco-responsabile/probabilita'),
      },
      {
        title: 'Test di autovalutazione',
        position: 1,
        action: openInfoPage('generiche/gioco-responsabile/test'),
      },
      {
        title: 'Autoesclusione',
        position: 2,
        action: openInfoPage('generiche/gioco-responsabile/autoesclusione'),
      },
      {
        title: 'A chi chiedere aiuto',
        position: 3,
        action: openInfoPage('generiche/gioco-responsabile/aiuto'),
      },
    ],
  },
}

/** The tab "News&info", info/data/config/newsInfo.json. */
export const NEWS_INFO = {
  trackId: 'NEWS_INFO',
  components: [
    { name: 'news', title: 'News', position: 0, visible: true },
    SUPPORT,
    { name: 'CmsBonusBanner', position: 2, visible: true },
    RESPONSIBLE_GAMING,
  ],
}

/** The same without the news, in the configuration file, for when the tab's own does not come. */
export const PLAIN_NEWS_INFO = {
  trackId: 'NEWS_INFO',
  components: [SUPPORT, RESPONSIBLE_GAMING],
}

/** What the configuration file adds to the support. */
export const ADDED_SUPPORT = {
  components: [
    {
      name: 'supporto',
      contents: [
        {
          name: 'tutorial',
          type: 'infoBoxRound',
          position: 3,
          title: 'Rivedi il tutorial',
          logo: picture('brivana'),
          description: 'Quattro pagine per scoprire le novità dell’app.',
          buttons: [{ title: 'Apri', action: { type: 'open-tutorial' } }],
        },
      ],
    },
  ],
}

/**
 * The product name also decides the picture, in lower case: "10eMarbo" leads to
 * {hostResource}info/assets/img/supporto/10emarbo.svg. A new card therefore needs a picture with
 * that file name.
 */
function rulesCard(position: number, product: string, action: object) {
  return { product, position, action, background: picture(`supporto/${product.toLowerCase()}`) }
}

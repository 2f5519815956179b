/*
 * Builds the default layout and content of the home page: an ordered list of sections, and beside
 * it the settings of the single sections under their names. Small helpers create the entries, so
 * that banners, buttons and games of one kind share a shape. An action is plain data, a type with
 * a target, and nothing is opened here. Each call returns new objects.
 */
import { DEPLOYMENT } from '../deployment'

/**
 * Leaves the placeholder in the text, so these pictures have no usable address until the host is
 * filled in.
 */
const image = (name: string) => `{hostResource}info/assets/img/${name}`
/**
 * Complete at once, unlike the pictures above: the scratch-ticket site comes from the deployment.
 * The slash belongs here because the site's trailing slashes have been removed.
 */
const ticketImage = (name: string) => `${DEPLOYMENT.scratchTicketSite}/assets/img/${name}`

/**
 * One page serves the news banners, the games for fun, the footer links and the Dorabella
 * promotion, so changing it redirects all of them.
 */
const infoPage = '{hostResource}info/pages/generiche/template.html'
/**
 * A function rather than a shared constant, so that changing the action of one entry leaves the
 * others as they are.
 */
const openInfoPage = () => ({ type: 'OPEN-LINK-INT', target: infoPage })
const openSection = (target: string) => ({ type: 'OPEN-SECTION', target })
/**
 * The target is the same showcase for every game, and only idGioco tells which one to open.
 * Calling it with 11080 gives the target 'vetrinaSF' with idGioco 11080.
 */
const openScratchGame = (idGioco: number) => ({
  type: 'OPENGAME-SCF',
  target: 'vetrinaSF',
  idGioco,
})

/**
 * The names in sortComponents are the link to the blocks below: the entry 'bannerTop' belongs to
 * the key bannerTop. The match is not complete in either direction. QuickGames and scfOnline are
 * listed without a block, while giochi, scopriVincita and news have a block without being listed.
 * Positions are written by hand and run from 0 to 13 in list order, so inserting a section means
 * renumbering those after it.
 */
export function homeSections() {
  return {
    sortComponents: [
      section(0, 'bannerTop'),
      section(1, 'fastAccess'),
      section(2, 'PlayGames'),
      section(3, 'estrazione10emarbo'),
      section(4, 'estrazioneDR'),
      section(5, 'estrazioneMarbo'),
      section(6, 'QuickGames', 'Precompilate'),
      section(7, 'scfClassic'),
      section(8, 'scfOnline'),
      { ...section(9, 'bannerNivarra'), componentName: 'banner' },
      section(10, 'giochiForFun', 'Giochi for fun'),
      section(11, 'inEvidence', 'In evidenza'),
      section(12, 'topWins', 'Top vincite'),
      section(13, 'footerLinks', ''),
    ],
    giochi: {
      items: [
        { name: '10emarbo', position: 0, className: 'dieciemarbo', componentName: '10eMarbo' },
        { name: 'dorabella', position: 1, className: 'dorabella', componentName: 'Dorabella' },
        { name: 'marbo', position: 2, className: 'marbo', componentName: 'Marbo' },
      ],
    },
    estrazione10emarbo: {
      collapsed: true,
      banner: { img_src: image('banners/banner_10emarbo.jpg') },
    },
    estrazioneDR: {
      collapsed: true,
      banner: { img_src: image('banners/banner_dorabella.jpg') },
      banner_promo_lastExtraction: {
        enabled: true,
        img_src: image('banners/promo_dorabella.jpg'),
        title: 'Titolo Placeholder',
        description: 'testo di esempio , testo di esempio , testo di esempio',
        action: { type: 'OPEN-LINK-INT', link: infoPage, target: 'internal' },
      },
    },
    estrazioneMarbo: {
      collapsed: true,
      bannerStreaming: { img_src: image('banners/streaming_marbo.jpg') },
    },
    scfClassic: { collapsed: true },
    topWins: { action: null, trackId: 'HOME:TOP_WINS' },
    bannerTop: {
      action: null,
      trackId: 'HOME:BANNER_CAROUSEL',
      banners: [
        topBanner('#1b5e9b', 'banners/top_scalfito.jpg', 'scf', openScratchGame(11080)),
        topBanner('#0f7a5c', 'banners/top_novita.jpg', 'app', openInfoPage()),
        topBanner('#c8102e', 'banners/top_10emarbo.jpg', '10emarbo', openSection('10eMarbo')),
        topBanner('#5b2a86', 'banners/top_app.jpg', 'app', openSection('routeTest')),
        topBanner('#e07a00', 'banners/top_marbopiu.jpg', 'marbo', openSection('MarboPiu')),
        topBanner('#d6336c', 'banners/top_dorabella.jpg', 'dorabella', openSection('Dorabella')),
        topBanner('#2b3a55', 'banners/top_sicurezza.jpg', 'app', openInfoPage()),
      ],
      autoPlayBlock: false,
      autoPlayInterval: 4,
    },
    giochiForFun: {
      action: null,
      trackId: 'HOME:GIOCHI_FOR_FUN',
      banners: [
        funGame('Campo Fiorito', 'fun/campo_fiorito.jpg'),
        funGame('Mare Aperto', 'fun/mare_aperto.jpg'),
        funGame('Sette Lanterne', 'fun/sette_lanterne.jpg'),
        funGame('Torre di Carte', 'fun/torre_di_carte.jpg'),
        funGame('Bottega dei Dadi', 'fun/bottega_dei_dadi.jpg'),
        funGame('Notte Stellata', 'fun/notte_stellata.jpg'),
        funGame('Orto Segreto', 'fun/orto_segreto.jpg'),
      ],
    },
    inEvidence: {
      action: null,
      trackId: 'HOME:IN_EVIDENCE',
      banners: [11080, 11081, 11082, 11083, 11084].map((idGioco) => ({
        url: ticketImage(`evidenza_${idGioco}.jpg`),
        action: openScratchGame(idGioco),
        product: 'scf',
      })),
    },
    bannerNivarra: {
      trackId: 'HOME:BANNER_LOTTERIA',
      url: '{hostService}/vetrinaNivarra/img/banner_nivarra.jpg',
      button: true,
      label: 'Scopri',
      action: openSection('nivarra'),
      product: 'nivarra',
    },
    footerLinks: {
      trackId: 'HOME:FOOTERLINKS',
      type: 'footerLinks',
      contents: [
        { title: 'Cookie policy', action: openInfoPage(), position: 0 },
        { title: 'Informativa privacy app', action: openInfoPage(), position: 1 },
      ],
    },
    scopriVincita: {
      marbo_img: image('verifica/scopri_marbo.png'),
      scf_img: image('verifica/scopri_scalfito.png'),
    },
    fastAccess: {
      trackId: 'HOME:FAST_ACCESS',
      buttons: [
        { title: 'Verifica vincite', icon: 'verifica', action: openSection('verify') },
        { title: 'Conto Gioco', icon: 'accedi', action: openSection('profile') },
      ],
    },
    news: { backgroundColor: '', url: null, action: null },
    PlayGames: {
      buttons: [
        playButton('dieciemarbo', '10eMarbo'),
        playButton('dorabella', 'plurimeDorabella'),
        playButton('marbo', 'Marbo'),
      ],
    },
  }
}

/**
 * The component name equals the section name unless the caller overrides it after a spread, as
 * bannerNivarra does to get 'banner' while keeping its own name. A title left out becomes null,
 * which is distinct from the empty title that footerLinks passes.
 */
function section(position: number, name: string, title: string | null = null) {
  return { name, componentName: name, title, position, visible: true }
}

/**
 * The optional idGioco lets scratch-game actions through beside the plain ones, which have only a
 * type and a target.
 */
function topBanner(
  backgroundColor: string,
  picture: string,
  product: string,
  action: { type: string; target: string; idGioco?: number },
) {
  // The picture is given relative to the image folder, so the resulting url still contains the
  // host placeholder.
  return { backgroundColor, url: image(picture), action, product }
}

/**
 * Every game opens the same information page, so entries differ only in name and picture.
 */
function funGame(gameName: string, picture: string) {
  return { url: image(picture), action: openInfoPage(), product: 'forFun', gameName }
}

/**
 * The parameter is className because "class" is a reserved word and cannot name a parameter,
 * though it may be a property key. The target is not always the game's plain name: Dorabella's
 * button opens 'plurimeDorabella', whereas its banner opens 'Dorabella'.
 */
function playButton(className: string, target: string) {
  return { title: 'Gioca', icon: '', class: className, action: openSection(target) }
}

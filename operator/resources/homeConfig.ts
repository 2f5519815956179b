/*
 * Assembles the home configuration file from the parts kept in the neighbouring modules, and the
 * settings about the home that belong to the general configuration file. The list of sections
 * fixes the order of the screen, as positions are taken from the index. HOME_CONTENTS is spread in
 * first, so a key written after it here would win over one of the same name there.
 */
import { TEN_MARBO_SLIP } from './dieciEmarbo/dieciEmarboContents'
import { DORABELLA_SLIP } from './dorabella/dorabellaContents'
import { HOME_CONTENTS } from './homeContents'
import { LIVE_STREAMS } from './liveStreams'
import { RETAIL_PHASES } from './lotteryYear'
import { MARBO_SLIP } from './marbo/marboContents'

/**
 * rules('marbo') gives "{hostResource}info/pages/regolamenti/marbo.html"; the braces without a
 * dollar sign stay in the text.
 */
const rules = (game: string) => ({
  type: 'OPEN-LINK-INT',
  target: `{hostResource}info/pages/regolamenti/${game}.html`,
})

/**
 * Spread over defaults in sortComponents: componentName falls back to the name and title to null.
 * A field set here wins, as "banner" does for bannerNivarra.
 */
interface Section {
  name: string
  /** The kind of section, where it has another name. */
  componentName?: string
  /**
   * Left out it becomes null, while '' is kept as it is.
   */
  title?: string
}

/** In the order of the screen. */
const SECTIONS: Section[] = [
  { name: 'PlayGames' },
  { name: 'fastAccess' },
  { name: 'estrazione10emarbo' },
  { name: 'estrazioneDR' },
  { name: 'estrazioneMarbo' },
  { name: 'bannerTop' },
  { name: 'BoxGiocateInPuntoVendita' },
  { name: 'NowListGames', title: 'Gioca subito' },
  { name: 'QuickGames', title: 'Precompilate' },
  { name: 'BoxNivarra' },
  { name: 'scfClassic' },
  { name: 'scfOnline' },
  { name: 'bannerNivarra', componentName: 'banner' },
  { name: 'giochiForFun', title: 'Giochi for fun' },
  { name: 'inEvidence', title: 'In evidenza' },
  { name: 'topWins', title: 'Top vincite' },
  { name: 'footerLinks', title: '' },
]

/**
 * One object for both cards, so they change together.
 */
const shownCard = {
  state: false,
  disableChannel: ['APP_ANDROID', 'APP_IOS'],
  disableUnderVersion: 3.4,
}

const SCRATCH_HOME = '{partnerOrigin}/scalfito/home'

/** What the configuration file itself says about the home. */
export const HOME_SETTINGS = {
  keepAliveComponents: ['scfClassic', 'scfOnline'],
  urlVetrinaSF: {
    value: `${SCRATCH_HOME}/online?channelMessage=VETRINAHOMESCF&context=appLotterie`,
    removeGetParameters: { enabled: true },
  },
  urlVetrinaBiglietti: {
    value: `${SCRATCH_HOME}/biglietti?channelMessage=VETRINAHOMEBIGLIETTI&context=appLotterie`,
  },
  sectionsDisabled: { disabled_10EMARBO: shownCard, disabled_DORABELLA: shownCard },
}

/** The national lottery is on sale each winter, until its draw at Epiphany; in FASE2 it only keeps its place. */
const LOTTERY_SALES = Array.from({ length: 10 }, (_, winter) => {
  // Winter 0 starts in 2025 and has its draw in 2026. The offsets are written out: +02:00 for
  // summer time in October, +01:00 for January.
  const start = `${2025 + winter}-10-01T00:00:00+02:00`
  const finalDraw = `${2026 + winter}-01-06T20:00:00+01:00`
  // Equals the next winter's start, as finalDraw ends one phase and begins the other, so the
  // twenty ranges join without a gap. After the tenth winter the list ends, and a greater length
  // is needed to go on.
  const nextStart = `${2026 + winter}-10-01T00:00:00+02:00`
  return [
    { start, end: finalDraw, val: 'FASE1' },
    { start: finalDraw, end: nextStart, val: 'FASE2' },
  ]
}).flat()

/** The home configuration file, info/data/config/homeConfig.json. Weekdays count from Sunday, 0. */
export const HOME_CONFIG = {
  ...HOME_CONTENTS,
  sortComponents: SECTIONS.map((section, position) => ({
    componentName: section.name,
    title: null,
    visible: true,
    ...section,
    position,
    position_fasi: position, // the one that counts for the lottery's banner
  })),
  giochi: {
    items: [
      { name: '10emarbo', position: 0, className: 'dieciemarbo', componentName: '10eMarbo' },
      { name: 'dorabella', position: 1, className: 'dorabella', componentName: 'Dorabella' },
      { name: 'marbo', position: 2, className: 'marbo', componentName: 'Marbo' },
    ],
  },
  globalConfigurations: {
    ...LIVE_STREAMS,
    schedina10eMarbo: TEN_MARBO_SLIP,
    schedinaMarbo: MARBO_SLIP,
    schedinaDorabella: DORABELLA_SLIP,
    nivarraVisibility: {
      filterSwitch: true,
      monthRange: LOTTERY_SALES,
    },
    fasiRetailNivarra: { range: RETAIL_PHASES },
    mainHeader: {
      descrizione10eMarbo: { ...rules('10emarbo'), hideNavBar: true },
      descrizioneMarbo: rules('marbo'),
      descrizioneDorabella: rules('dorabella'),
    },
  },
}

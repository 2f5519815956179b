import { HOME_CONTENTS } from '../homeContents'

const tip = (idElement: string, txt: string) => ({
  idElement,
  txt,
  waitSec: 8,
  durationSec: 6,
  enabled: true,
})

/** What the game tells a player who hesitates: "section1" on the numbers, "section2" on the options. */
export const TOOL_TIPS = {
  enabled: true,
  sections: {
    section1: [
      tip('TT1', 'Tocca da 1 a 10 numeri per comporre la tua giocata.'),
      tip('TT2', 'Non sai quali scegliere? Prova con i numeri casuali.'),
    ],
    section2: [tip('TT5', 'Gioca gli stessi numeri su più estrazioni con un abbonamento.')],
  },
}

const BANNERS = { visible: true, banners: HOME_CONTENTS.bannerTop.banners }

/** `schedina10eMarbo` of the home configuration. */
export const TEN_MARBO_SLIP = {
  numbers: {
    // Switched on, it covers the numbers at each of a player's first visits.
    banner: {
      visible: false,
      urlImage: '{hostResource}info/assets/img/banner/varur-ezaz.svg',
      visibleRepeat: 3,
      key: 'DIECIEMARBO_NUMBERS_BANNER',
    },
    boottomSheet: {
      title: 'Quanti numeri casuali vuoi giocare?',
      txt: 'oppure',
      buttonLabel: 'Genera tutto casualmente',
    },
  },
  dettaglio: { banner: BANNERS },
  dettaglioCarrello: { banner: BANNERS },
}

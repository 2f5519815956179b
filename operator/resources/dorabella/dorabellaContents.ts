const boxExtra = { urlImageExtra: '{hostResource}info/assets/img/dorabella/rodaz.svg' }

/** `schedinaDorabella` of the home configuration. */
export const DORABELLA_SLIP = {
  numbers: {
    // Switched on, it covers the numbers at each of a player's first visits.
    banner: {
      visible: false,
      urlImage: '{hostResource}info/assets/img/news/vincita.svg',
      visibleRepeat: 3,
      key: 'DR_NUMBERS_BANNER',
    },
  },
  opzioni: {
    boxExtra,
    boxSuggerimentiEstrazioni: {
      descrizione:
        'La giocata vale per la <span>prima estrazione disponibile</span>, oppure puoi scegliere:',
    },
  },
  preconvalida: { boxExtra },
}

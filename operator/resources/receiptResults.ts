import { SCRATCH_RESULT_CONFIG } from './scratchTicketResults'

const picture = (name: string) => `{hostResource}info/assets/img/${name}.svg`

/** What stands around a receipt's code and its result, info/data/config/verificaVinciteConfig.json. */
export const RECEIPT_RESULT_CONFIG = {
  digita_manualmente: {
    banners: [
      {
        enabled: true,
        image_url: picture('banner/dove-codice'),
        title: 'Dove trovo il codice?',
        action: {
          type: 'OPEN-LINK-INT',
          link: '{hostResource}info/pages/generiche/codici.html',
        },
      },
    ],
  },
  messages: {
    '10emarbo': {
      multibetOldReceipt:
        'Il dettaglio delle giocate è disponibile per 10 giorni. Per conoscerlo rivolgiti al tuo ricevitore.',
    },
  },
  banner: [
    {
      typeGame: '10EMARBO',
      url: picture('banner/varur-ezaz'),
      label: 'Scopri Varur Ezaz',
      trackId: 'VERIFICA_VINCITE:BANNER',
      action: { type: 'OPEN-SECTION', target: '10eMarbo' },
    },
  ],
  promo_banner: SCRATCH_RESULT_CONFIG.promo_banner.map((promotion) => ({
    ...promotion,
    typeGame: ['10EMARBO'],
  })),
}

const BIG_WIN = {
  icon: 'vincente',
  testoGrande: 'Complimenti!<br>hai vinto',
  testoPiccolo: 'Premio superiore a 10.500 €: scopri come riscuoterlo.',
  link: '{hostResource}info/pages/generiche/riscossione.html',
  esitoKey: 'VINCENTE',
}

const NOT_PAYABLE = {
  icon: 'attenzione',
  testoGrande: 'Scontrino vincente<br>ma non pagabile',
  testoPiccolo: 'Rivolgiti al tuo ricevitore con lo scontrino.',
  esitoKey: 'VINCENTE',
}

/**
 * By game and result code, static/verificaVinciteData.json. Only for what the app has no words of its
 * own: an entry "BARCODE" would replace the headline of every receipt read by its bar code.
 */
export const RECEIPT_MESSAGES = {
  MARBO: { P012: BIG_WIN, P041: NOT_PAYABLE },
  '10EMARBO': { KW14: BIG_WIN, KW75: NOT_PAYABLE },
  DORABELLA: { CW14: BIG_WIN, CW75: NOT_PAYABLE },
}

/*
 * Describes the texts, buttons and targets of two camera screens, one that checks codes and one
 * for a ticket's serial. The two share the left button and the message for a disabled camera, so a
 * change to either constant shows on both. Placeholders in braces stay literal in these strings.
 */
import { openInfoPage } from './infoPages'

/**
 * The spread comes last, so a `title` from `openInfoPage` would replace this one.
 */
const HOW_IT_WORKS = { title: 'Dove è il codice', ...openInfoPage('generiche/codici') }
const NO_CAMERA = {
  title: 'Accesso alla fotocamera disabilitato',
  description: 'Abilitare l’uso della fotocamera dalle impostazioni del dispositivo.',
}

/** The camera that checks receipts and tickets, info/data/config/cameraConfig.json. */
export const VERIFY_CAMERA = {
  header: {
    title: 'Verifica vincite',
    description:
      'Inquadra il codice presente sul biglietto o sullo scontrino per verificare se hai vinto.',
    info: 'Suggerimento: assicurarsi che lo scontrino sia ben illuminato ed evita i riflessi.',
    audioEnabled: true,
  },
  noCamera: NO_CAMERA,
  buttonLeft: HOW_IT_WORKS,
  buttonRight: { title: 'Digita il codice' },
  footerBanner: {
    linkImage: '{hostResource}info/assets/img/banner/seriale.svg',
    title: 'Verifica un biglietto Nivarra',
    type: 'OPEN-SECTION',
    target: '/seriale',
  },
}

/** The reader of a lottery ticket's printed serial, info/data/config/cameraConfigKdv.json. */
export const SERIAL_CAMERA = {
  header: {
    title: 'Verifica Nivarra',
    description: 'Scrivi la serie e il numero che trovi sul fronte del biglietto.',
    info: 'Suggerimento: la serie è la lettera, il numero ha sei cifre.',
  },
  noCamera: NO_CAMERA,
  buttonLeft: HOW_IT_WORKS,
  result: { type: 'OPEN-LINK-EXT', target: '{partnerOrigin}/nivarra/seriale' },
}

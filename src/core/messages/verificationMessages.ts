import type { MessageEntry } from './entryTypes'

/**
 * What is wrong with a receipt's code. When the check itself fails, the player is told the general
 * `ERRORE_GENERICO`, or `SCAN_TELECAMERA.ERROR` of a scratch ticket.
 */
export const VERIFICATION_MESSAGES = {
  ERRORE_LUNGHEZZA_SCONTRINO: {
    cod: 234,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Il codice inserito non è valido.',
  },
  ERRORE_INDETERMINABILE: {
    cod: 235,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Il codice inserito non è riconosciuto.',
  },
  ERRORE_SCONTRINO_VECCHIO: {
    cod: 236,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'La giocata supera i 60 giorni.',
  },
  ERRORE_SCONTRINO_NULLO: {
    cod: 238,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Il formato inquadrato non è stato riconosciuto.',
  },
} as const satisfies Record<string, MessageEntry>

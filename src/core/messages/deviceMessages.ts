/*
 * Holds the texts shown when the camera, the position or a scratch ticket can't be used as asked.
 * The entries are plain data; a sender picks one by its key and hands it to `showMessage`.
 * `satisfies` checks each entry against `MessageEntry` while the literal keys stay known to the
 * compiler.
 */
import type { MessageEntry } from './entryTypes'

/**
 * Codes count from 1 here and in `POSITION_MESSAGES`, so a `cod` tells entries apart only within
 * one table.
 */
export const CAMERA_MESSAGES = {
  ERROR: { cod: 1, titolo: 'Attenzione', desc: 'Scansione non avvenuta' },
  NO_CAMERA: {
    cod: 2,
    titolo: 'Attenzione',
    desc: 'Accesso alla fotocamera disabilitato. Abilitare l’uso della fotocamera dalle impostazioni del dispositivo.',
  },
  FORMATO_NON_VALIDO: { cod: 3, titolo: 'Attenzione', desc: 'Formato non valido.' },
} as const satisfies Record<string, MessageEntry>

/** "CODE" and the code of the browser's position error; any other failure is `CODEERR`. */
export const POSITION_MESSAGES = {
  CODE1: {
    cod: 1,
    titolo: 'Accesso alla posizione negato',
    desc: 'Non è possibile rilevare la tua posizione, abilita la geolocalizzazione dalle impostazioni di sistema del tuo cellulare.',
  },
  CODE2: {
    cod: 2,
    titolo: 'Posizione non disponibile',
    desc: 'Impossibile rilevare la posizione al momento.',
  },
  CODE3: {
    cod: 3,
    titolo: 'Posizione non disponibile',
    desc: 'Ci dispiace, non è stato possibile rilevare la tua posizione',
  },
  CODEERR: { cod: 4, titolo: 'Attenzione', desc: 'Geolocalizzazione non disponibile.' },
} as const satisfies Record<string, MessageEntry>

export const SCRATCH_TICKET_MESSAGES = {
  AGGIORNA_APP: {
    cod: 210,
    titolo: 'Novita!',
    desc: 'Aggiorna l’app all’ultima versione per scoprire questo gioco.',
  },
} as const satisfies Record<string, MessageEntry>

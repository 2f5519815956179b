import type { MessageEntry } from './entryTypes'

/** Verified tickets, embedded games, and sections or options that are switched off. */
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
  ERRORE_DGK_SUPERATA_SOGLIA: {
    cod: 242,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'La combinazione di numeri %@ ha raggiunto il limite consentito di giocate nel concorso corrente. Cambia almeno un numero per concludere la giocata. Per maggiori info consulta il regolamento di gioco dal menu.',
  },
  CONFERMA_CHIUSURA_IFRAMEWRAPPER: {
    cod: 238,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Vuoi uscire dal gioco?',
  },
  SEZIONE_DISABILITATA: {
    cod: 241,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Servizio non disponibile: la funzionalità richiesta è in manutenzione e sarà disponibile al prossimo aggiornamento dell’App.',
  },
  PRN_MARBOPIU: {
    cod: 244,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'A causa di un disservizio temporaneo, per completare la tua giocata in ricevitoria sarà necessario esplicitare a voce che si tratta di una schedina Marbo Più. Comunicalo al ricevitore quando mostrerai il Qrcode del Carrello.',
  },
  ERRORE_TRANSAZIONE_IN_CORSO: {
    cod: 245,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Transazione in corso.',
  },
  RIVENDITORE_NON_INTEGRATO_2ND_DR: {
    cod: 241,
    type: 'alert',
    titolo: 'Attenzione',
    desc: " L'opzione non è momentaneamente disponibile. Seleziona l’estrazione delle %@ per giocare.",
  },
  SCHEDINA_NON_IDONEA_GONG_OFF: {
    cod: 420,
    type: 'alert',
    titolo: 'Attenzione',
    desc: "L'opzione Vure non è disponibile.",
  },
} as const satisfies Record<string, MessageEntry>

/*
 * Holds the texts that tell a player why a 10eMarbo play can't go ahead, or how it will be changed
 * first. They cover closed games, the choice of a draw, plays meant for a QR code, and limits on
 * numbers and amounts. Nothing here decides when a text applies: the sender makes the check, picks
 * the entry by its key and passes it to `showMessage`, with values for any "%@" in `desc`. Entries
 * that ask a question hold only its text, so the buttons and the reaction to them come from
 * outside this table.
 */
import type { MessageEntry } from './entryTypes'

/**
 * The sentence fixes the order and form of the values. `ERRORE_IMPORTO_MAX_PER_POSTA_EXTRA` takes
 * the count of numbers, then the amount: 6 and 20 read "Con 6 numeri puoi giocare un massimo di
 * 20€". The euro sign is in that text, but `PREZZO_CAMBIATO_NOW_GAME` has none, so its value must
 * bring its own. Some limits are written out: the minimum of 2 stands in both `ERRORE_MIN_GIOCATE`
 * and `ERRORE_MAX_GIOCATE`, and the opening hours in the first two entries, so change them
 * together. Identify an entry by its key, since `cod` 402 occurs twice.
 */
export const DIECIEMARBO_MESSAGES = {
  CONCORSO_CHIUSO: {
    cod: 202,
    titolo: 'Attenzione',
    desc: "Gentile Cliente, siamo spiacenti ma il gioco è chiuso pertanto non puoi procedere all'acquisto della tua giocata. Ti ricordiamo che il gioco è aperto tutti i giorni dalle 00:00 alle 23:59. Nei giorni di concorso Marbo il gioco chiude solo per l’Estrazione 10eMarbo legata al Marbo dalle 19:30 sino al termine delle procedure di estrazione.",
  },
  WARNING_GIOCO_CHIUSO: {
    cod: 210,
    titolo: 'Attenzione',
    desc: 'La giocata non può essere effettuata poiché il gioco è chiuso. Il gioco è aperto tutti i giorni dalle 00:00 alle 23:59. Nei giorni di concorso Marbo il gioco chiude solo per l’Estrazione 10eMarbo legata al Marbo dalle 19:30 sino al termine delle procedure di estrazione.',
  },
  SELEZIONARE_GIOCO_FREQUENT: {
    cod: 400,
    titolo: 'Ops!',
    desc: "Selezionare l'estrazione 5 minuti",
  },
  SELEZIONARE_GIOCO_MARBO: {
    cod: 401,
    titolo: 'Ops!',
    desc: "Selezionare l'estrazione Legata al marbo",
  },
  SELEZIONARE_GIOCO_IMMEDIATE: {
    cod: 402,
    titolo: 'Ops!',
    desc: "Selezionare l'estrazione Immediata",
  },
  TRASFORMAZIONE_GIOCATA_PER_QRCODE: {
    cod: 402,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'La giocata verrà adattata per essere giocata in ricevitoria con il QR code. Vuoi continuare?',
  },
  QRCODE_NO_MULTI_TIPOLOGIE: {
    cod: 403,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'In ricevitoria puoi giocare una sola tipologia di estrazione per schedina. Scegli tra 5 minuti, Immediata e Legata al Marbo.',
  },
  QRCODE_NO_MULTIPLE: {
    cod: 404,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Una schedina multipla non può essere giocata in ricevitoria. Vuoi aggiungerla al carrello come giocata singola?',
  },
  QRCODE_NO_MULTI_TIPOLOGIE_MULTIPLE: {
    cod: 405,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'In ricevitoria puoi giocare una sola tipologia di estrazione per schedina, senza multiple. Modifica le estrazioni che hai scelto.',
  },
  QRCODE_LIMIT: {
    cod: 406,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Hai superato il limite di %@ schedine aggiunte al carrello. Salva la schedina nelle Preferite per non perdere la tua giocata',
  },
  ERRORE_MAX_ABONAMENTI: {
    cod: 407,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Questa schedina non può essere giocata poiché prevede un numero di abbonamenti superiore a %@.',
  },
  ERRORE_MATCH_IMPORTO_OVERTIME_IMPORTO_BASE: {
    cod: 409,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Sull’opzione Rodaz puoi giocare un importo massimo non superiore all’importo base selezionato. Modifica l’importo che hai indicato per giocare.',
  },
  IMPORTO_OVERTIME_MAGGIORE_IMPORTO_BASE: {
    cod: 410,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Modificando l’importo della giocata, viene ridotto anche l’importo dell’opzione Rodaz.',
  },
  IMPORTO_OVERTIME_MAGGIORE_IMPORTO_BASE_2: {
    cod: 411,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'L’importo dell’opzione Rodaz è superiore all’importo base e viene ridotto allo stesso valore.',
  },
  ERRORE_RISOLUZIONE_IMPORTO_EXTRA_ESTRAZIONE: {
    cod: 412,
    titolo: 'Attenzione',
    desc: "L'importo EXTRA digitato deve essere un multiplo di %@ centesimi.",
  },
  ERRORE_IMPORTO_MAX_PER_POSTA_EXTRA: {
    cod: 413,
    titolo: 'Attenzione',
    desc: "Con %@ numeri puoi giocare un massimo di %@€  sull’opzione EXTRA. Modifica l'importo che hai indicato per giocare.",
  },
  ERRORE_OVERTIME_DISABILITATO_FREQUENTE: {
    cod: 414,
    titolo: 'Attenzione',
    desc: "L'opzione EXTRA su 10eMarbo 5 Minuti non è disponibile.",
  },
  ERRORE_OVERTIME_DISABILITATO_MARBO: {
    cod: 415,
    titolo: 'Attenzione',
    desc: "L'opzione EXTRA su 10eMarbo Marbo non è disponibile.",
  },
  ERRORE_OVERTIME_DISABILITATO_IMMEDIATA: {
    cod: 416,
    titolo: 'Attenzione',
    desc: "L'opzione EXTRA su 10eMarbo Immediata non è disponibile.",
  },
  ERRORE_IMPORTO_MINIMO_OVERTIME: {
    cod: 417,
    titolo: 'Attenzione',
    desc: "L'importo EXTRA è inferiore alla soglia minima di %@€. Modifica l'importo che hai indicato per giocare.",
  },
  ERRORE_MIN_GIOCATE: {
    cod: 418,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Digita un numero pari o superiore a 2.',
  },
  ERRORE_MAX_GIOCATE: {
    cod: 419,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Digita un numero compreso tra 2 e  %@.',
  },
  ERRORE_SELECT_GONG: {
    cod: 420,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Seleziona un numero per confermare',
  },
  ERRORE_NUMERI_MAX_PER_POSTA_NOW_GAME: {
    cod: 421,
    titolo: 'Attenzione',
    desc: 'Con %@ numeri puoi giocare un massimo di %@€ .  Modifica i numeri che hai selezionato per giocare.',
  },
  IMMEDIATA_NOW_CHIUSO: {
    cod: 422,
    titolo: 'Attenzione',
    desc: 'Gentile Cliente, siamo spiacenti ma il gioco è momentaneamente non disponibile.',
  },
  OPZIONE_RITIRATA_NOW_GAME: {
    cod: 424,
    titolo: 'Attenzione',
    desc: 'Questa giocata non può essere acquistata: al momento non è disponibile %@. Scegli un’altra giocata.',
  },
  PREZZO_CAMBIATO_NOW_GAME: {
    cod: 423,
    titolo: 'Attenzione',
    desc: 'Il prezzo di questa giocata è cambiato: ora costa %@. Non hai ancora acquistato nulla.',
  },
} as const satisfies Record<string, MessageEntry>

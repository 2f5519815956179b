/*
 * Holds the messages about a Marbo slip, from closed draws and amounts out of range to the
 * questions asked before a slip goes into the cart. They are reached as `ZEVO_MESSAGES.MARBO` or
 * through `findMessage` with the group "MARBO", where a word from outside has to match a key
 * exactly. The entries are data alone: the limits are checked elsewhere and arrive as values for
 * "%@", in the order in which the text names them.
 */
import type { MessageEntry } from './entryTypes'

/**
 * The unit of a value depends on the text: minimum and maximum amounts are in euros, the
 * DIVISIBILITA texts count in cents, so a step of half a euro goes in as 50.
 * MINIMO_IMPORTO_SINGOLA_SORTE and its maximum take the name of the sorte first and then the
 * amount. CONFERMA_DEDADUDOZI takes two word endings: "a" and "a" give "la Ruota", "e" and "e"
 * give "le Ruote". Tell entries apart by key, as two of them share `cod` 307.
 */
export const MARBO_MESSAGES = {
  CONCORSO_CHIUSO: {
    cod: 202,
    titolo: 'Attenzione',
    desc: 'Gentile Cliente, siamo spiacenti ma il gioco è chiuso pertanto non puoi procedere all’acquisto della tua giocata. Ti ricordiamo che il gioco è aperto tutti i giorni dalle 00:00 alle 23:59, nei giorni di concorso il gioco chiude dalle 19:30 sino al termine delle procedure di estrazione.',
  },
  WARNING_GIOCO_CHIUSO: {
    cod: 210,
    titolo: 'Attenzione',
    desc: 'La giocata non può essere effettuata perché il gioco è chiuso. Puoi giocare tutti i giorni dalle 00:00 alle 23:59. Nei giorni di concorso il gioco chiude dalle 19:30 sino al termine delle procedure di estrazione.',
  },
  SISTEMA_INESISTENTE: {
    cod: 300,
    titolo: 'Attenzione',
    desc: 'Il sistema %@ non esiste. Scegli un altro sistema per giocare.',
  },
  MINIMO_IMPORTO: {
    cod: 301,
    titolo: 'Attenzione',
    desc: "L'importo base della giocata è inferiore a %@€. Modifica l'importo.",
  },
  MASSIMO_IMPORTO_VINCITA: {
    cod: 302,
    titolo: 'Attenzione',
    desc: "Non è possibile effettuare la giocata, poiché in caso di vincita l'importo massimo della stessa, supererebbe la soglia consentita di %@€.",
  },
  DIVISIBILITA_IMPORTO: {
    cod: 303,
    titolo: 'Attenzione',
    desc: "l'importo totale deve essere un multiplo di %@ centesimi.",
  },
  DIVISIBILITA_IMPORTO_SINGOLA_SORTE: {
    cod: 303.2,
    titolo: 'Attenzione',
    desc: "l'importo della singola sorte deve essere un multiplo di %@ centesimi.",
  },
  MINIMO_IMPORTO_SINGOLA_SORTE: {
    cod: 304,
    titolo: 'Attenzione',
    desc: 'L’importo della singola sorte %@ non supera la soglia minima di %@€.',
  },
  MASSIMO_IMPORTO_SINGOLA_SORTE: {
    cod: 305,
    titolo: 'Attenzione',
    desc: 'L’importo della singola sorte %@ supera la soglia massima di %@€.',
  },
  MASSIMO_IMPORTO: {
    cod: 306,
    titolo: 'Attenzione',
    desc: 'L’importo totale della schedina supera la soglia massima di %@€. Modifica l’importo che hai indicato per una o più sorti.',
  },
  ESTRATTO_DETERMINATO_INCOMPLETO: {
    cod: 307,
    titolo: 'Attenzione',
    desc: 'Per giocare l’Estratto Determinato scegli almeno una posizione e indica l’importo.',
  },
  CONCORSO_TRASCORSO: {
    cod: 307,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Il concorso del Marbo è chiuso e la tua giocata non è stata acquistata. Apri di nuovo il riepilogo per giocare la prossima estrazione.',
  },
  QRCODE_NO_ABBONAMENTI: {
    cod: 308,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Una schedina in abbonamento non può essere giocata in ricevitoria. Vuoi aggiungerla al carrello per una sola estrazione?',
  },
  QRCODE_NO_MULTIPLE: {
    cod: 309,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Una schedina multipla non può essere giocata in ricevitoria. Vuoi aggiungerla al carrello come giocata singola?',
  },
  QRCODE_NO_ABBONAMENTI_MULTIPLE: {
    cod: 310,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Una schedina multipla o in abbonamento non può essere giocata in ricevitoria. Vuoi aggiungerla al carrello come giocata singola per una sola estrazione?',
  },
  QRCODE_LIMIT: {
    cod: 311,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Hai superato il limite di %@ schedine aggiunte al carrello. Salva la schedina nelle Preferite per non perdere la tua giocata',
  },
  CONFERMA_DEDADUDOZI: {
    cod: 312,
    type: 'alert',
    titolo: 'Attenzione',
    desc: "Vuoi aggiungere l%@ Ruot%@ all'estrazione del <span>Dedadudozi</span>.",
  },
  ERRORE_MAX_ABONAMENTI: {
    cod: 313,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Questa schedina non può essere giocata poiché prevede un numero di abbonamenti superiore a %@.',
  },
  GIOCATA_CONCORSO_SUCCESSIVO: {
    cod: 314,
    titolo: 'Attenzione',
    desc: 'Per l’estrazione di oggi il gioco è chiuso: la tua giocata vale da %@.',
  },
} as const satisfies Record<string, MessageEntry>

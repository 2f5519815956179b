/*
 * Supplies plain message entries that `index.ts` spreads first into the ungrouped messages, so an
 * equal key in the play, verification or account messages would replace the one here.
 * `findMessage` looks these keys up by words from outside, which makes a key part of a contract:
 * renaming it turns the lookup into undefined. The `cod` cannot stand in for the key, as 1 belongs
 * to two entries. Texts with "%@" take their values in order: ERRORE_IMPORTO_MAX_PER_POSTA filled
 * with "3 numeri" and 20 reads "Con 3 numeri puoi giocare un massimo di 20€".
 */
import { DEPLOYMENT } from '../configuration/deployment'
import type { MessageEntry } from './entryTypes'

/**
 * Put together once, when the module loads, from the host of the deployment. It becomes part of
 * the cookie message itself and not a value of it, so `fillPlaceholders` does not escape it: it
 * must stay valid inside a double-quoted attribute and hold no "%@".
 */
const frequentQuestions = `${DEPLOYMENT.hostService}/vetrinaDieciEMarbo/pagineInterne/faq.do`

/** The app itself, a service that fails, and the amounts of any play slip. */
export const GENERAL_MESSAGES = {
  LOADING: {
    cod: 0,
    type: 'progress',
    titolo: 'loading',
    desc: 'loading data.',
  },
  HOME_RICARICA_TUTTO: {
    cod: 1,
    type: 'alert',
    titolo: 'Attenzione',
    desc: "Si è verificato un errore. Ti invitiamo a chiudere e riaprire l'app.",
  },
  PAGINA_NON_DIPONIBILE: {
    cod: 2,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Contenuto momentaneamente non disponibile.',
  },
  ERRORE_PARAMETRI_MANCANTI: {
    cod: 7,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'il Servizio non è disponibile.',
  },
  ERRORE_RIGIOCA_SCHEDINA_PARAMETRI_MANCANTI: {
    cod: 100,
    titolo: 'Attenzione',
    desc: 'la giocata non può essere caricata.',
  },
  ERRORE_RISOLUZIONE_IMPORTO_ESTRAZIONE: {
    cod: 101,
    titolo: 'Attenzione',
    desc: "L'importo digitato deve essere un multiplo di %@ centesimi.",
  },
  ERRORE_IMPORTO_MINIMO_ESTRAZIONE: {
    cod: 102,
    titolo: 'Attenzione',
    desc: "L'importo digitato è inferiore alla soglia minima di %@€. Modifica l'importo che hai indicato per giocare.",
  },
  ERRORE_IMPORTO_MAX_PER_POSTA: {
    cod: 103,
    titolo: 'Attenzione',
    desc: "Con %@ puoi giocare un massimo di %@€. Modifica l'importo che hai indicato per giocare.",
  },
  ERRORE_RISOLUZIONE_IMPORTO_CENTESIMI_RIGIOCATO: {
    cod: 105,
    titolo: 'Attenzione',
    desc: "L'importo € %@ devono essere un multiplo di %@ centesimi.",
  },
  ERRORE_COOKIE_DISABLED: {
    cod: 106,
    titolo: 'Attenzione',
    desc: `Per poter giocare al 10eMarbo disabilita il blocco dei cookie nelle impostazioni del tuo browser. <a href="${frequentQuestions}" target="_self">Scopri come.</a>`,
  },
  SCHEDINA_NON_SALVATA: {
    cod: 9,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Gentile Cliente, non è stato possibile Salvare la Schedina.',
  },
  AGGIORNAMENTO_DISPONIBILE: {
    cod: 1,
    type: 'alert',
    titolo: 'Attenzione',
    desc: "È disponibile una nuova versione dell'App. Ti invitiamo a chiudere e riaprire l'app.",
  },
  ERRORE_GENERICO: {
    cod: 219,
    type: 'alert',
    titolo: 'Attenzione',
    desc: 'Servizio non disponibile.',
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
} as const satisfies Record<string, MessageEntry>

/*
 * Describes what a player may be asked after a login, once as popups and once as short reminder
 * lines under the same names. `ZEVO_MESSAGES.LOGIN` exposes both tables; `findMessage` does not
 * reach them, as its groups leave LOGIN out. The kinds about the migration have neither a blocking
 * popup nor a reminder, so a lookup by kind must allow for a missing entry. Where a text holds
 * "%@", it takes one date. In scadenzaDocumento, `checkDay` is -1: for a document that expires on
 * the 15th, `desc2` with its "domani" takes over on the 14th and needs no value.
 */
import type { InfoText, MessageEntry } from './entryTypes'

/**
 * Common to all popups, and spread first, so that a field written in an entry wins over the one
 * here. The `cod` is therefore the same everywhere and cannot tell one request from another; only
 * the kind and the blocking variant do. `as const` keeps `type` as the literal "alert": widened to
 * a string, it would no longer fit `MessageEntry`.
 */
const POPUP = {
  cod: 'login',
  type: 'alert',
  cssClass: 'noPad blueHead',
  tracking: { tag: 'GLOBAL_POPUP', types: ' profilo_rivenditori:popup:', actions: 'popup' },
} as const

/** The main button leads to the account page, the other one dismisses the popup. */
function buttons(main: string, dismiss: string) {
  // `changeData` is what tells the two buttons apart, since the labels vary from popup to popup:
  // "Chiudi", "chiudi" and "Aggiorna dopo" all come with false. No `action` is set, so whoever
  // shows the popup has to act on `args`. The main button comes first. Each call makes new
  // objects, so no two popups share a button.
  return [
    { properties: main, cssClass: 'but_blue', args: { changeData: true } },
    { properties: dismiss, cssClass: 'btn_link', args: { changeData: false } },
  ]
}

/**
 * Used by both variants of caricamentoDocumento, which differ only in their buttons and in
 * `onlyEveryday`. It needs the deadline as its one value. The emphasis belongs to the text,
 * because markup inside a value would be escaped and shown as characters.
 */
const DOCUMENT_MISSING =
  'Siamo in attesa di ricevere una copia del <strong>documento di riconoscimento</strong> fornito in fase di registrazione. Per continuare a giocare e prelevare le tue vincite, è necessario caricare il documento nella tua area personale entro il<strong> %@ </strong>'

/**
 * Holds no "%@", so a deadline passed along with it is ignored. The reminder for the same kind,
 * giocoSospeso, does have one and would show the bare placeholder without a value. Both variants
 * of the popup use this text, with the same buttons.
 */
const ACCOUNT_SUSPENDED =
  'Attenzione! Il tuo conto gioco è stato sospeso poiché non abbiamo ancora ricevuto un copia del tuo documento di riconoscimento in corso di validità.'

/** What the retailer asks of the player after a login, by kind and by whether it blocks the account. */
export const LOGIN_POPUPS = {
  cambioPassword: {
    no_blocking: {
      ...POPUP,
      titolo: 'Scadenza password',
      desc: 'Per garantirti una maggiore sicurezza è necessario modificare la password. Aggiornala ora dalla tua Area Personale per non perdere l’accesso a tantissimi giochi. Il cambio password è obbligatorio',
      onlyEveryday: false,
      buttons: buttons('Aggiorna ora', 'Aggiorna dopo'),
    },
    blocking: {
      ...POPUP,
      titolo: 'Richiesto cambio password',
      desc: 'La tua password è scaduta, per motivi di sicurezza è necessario aggiornare la password. Il cambio è obbligatorio e non sarà possibile accedere al conto gioco finché la password non verrà aggiornata.',
      buttons: buttons('Aggiorna password', 'chiudi'),
    },
  },
  validazioneContatti: {
    no_blocking: {
      ...POPUP,
      titolo: 'Richiesta verifica contatti',
      desc: 'Per garantirti una maggiore sicurezza è necessario verificare almeno uno dei contatti forniti in fase di registrazione. Valida l’indirizzo e-mail o il numero di telefono nella tua area personale entro il %@',
      onlyEveryday: false,
      buttons: buttons('Verifica ora', 'Verifica dopo'),
    },
    blocking: {
      ...POPUP,
      titolo: 'Verifica i tuoi contatti',
      desc: 'Attenzione! Per continuare ad accedere al tuo Conto Gioco è necessario verificare almeno uno dei contatti forniti in fase di registrazione. La verifica è obbligatoria.',
      buttons: buttons('Verifica contatto', 'chiudi'),
    },
  },
  caricamentoDocumento: {
    no_blocking: {
      ...POPUP,
      titolo: 'Documento non ricevuto',
      desc: DOCUMENT_MISSING,
      onlyEveryday: true,
      buttons: buttons('Carica ora', 'Carica dopo'),
    },
    blocking: {
      ...POPUP,
      titolo: 'Documento non ricevuto',
      desc: DOCUMENT_MISSING,
      buttons: buttons('Carica documento', 'chiudi'),
    },
  },
  giocoSospeso: {
    no_blocking: {
      ...POPUP,
      titolo: 'Sospensione Conto Gioco',
      desc: ACCOUNT_SUSPENDED,
      onlyEveryday: false,
      buttons: buttons('Carica ora', 'Chiudi'),
    },
    blocking: {
      ...POPUP,
      titolo: 'Sospensione Conto Gioco',
      desc: ACCOUNT_SUSPENDED,
      buttons: buttons('Carica ora', 'Chiudi'),
    },
  },
  scadenzaDocumento: {
    no_blocking: {
      ...POPUP,
      titolo: 'Documento in scadenza',
      desc: 'Attenzione! Ci risulta che il tuo documento di riconoscimento scadrà il giorno  %@. Aggiorna il tuo documento per continuare a divertirti con noi e poter prelevare le tue vincite.',
      onlyEveryday: false,
      buttons: buttons('Aggiorna ora', 'Aggiorna dopo'),
      checkDay: -1,
      desc2:
        'Attenzione! Ci risulta che il tuo documento di riconoscimento scadrà domani. Aggiorna il tuo documento per continuare a divertirti con noi e poter prelevare le tue vincite',
      buttons2: buttons('Aggiorna ora', 'chiudi'),
    },
    blocking: {
      ...POPUP,
      titolo: 'Documento in scadenza',
      desc: 'Attenzione! Ci risulta che la scadenza del tuo documento di riconoscimento è il giorno %@. Aggiorna il tuo documento per continuare a divertirti con noi e poter prelevare le tue vincite.',
      buttons: buttons('Aggiorna ora', 'Chiudi'),
    },
  },
  consensoMigrazione: {
    no_blocking: {
      ...POPUP,
      titolo: 'Il tuo Conto Gioco si rinnova',
      desc: 'Stiamo trasferendo il tuo Conto Gioco sulla nuova piattaforma. Aggiorna la password per dare il tuo consenso e continuare a giocare.',
      buttons: buttons('Aggiorna password', 'chiudi'),
    },
  },
  obbligaConsensoMigrazione: {
    no_blocking: {
      ...POPUP,
      titolo: 'Serve il tuo consenso',
      desc: 'Per trasferire il tuo Conto Gioco sulla nuova piattaforma è necessario il tuo consenso. Puoi darlo dalla tua Area Personale.',
      onlyEveryday: false,
      buttons: buttons('Aggiorna ora', 'Aggiorna dopo'),
    },
  },
  consensiPostMigrazione: {
    no_blocking: {
      ...POPUP,
      titolo: 'Conferma i tuoi consensi',
      desc: 'Il tuo Conto Gioco è stato trasferito sulla nuova piattaforma. Controlla e conferma i tuoi consensi nella tua Area Personale.',
      onlyEveryday: false,
      buttons: buttons('Aggiorna ora', 'Aggiorna dopo'),
    },
  },
  raccoltaPostMigrazione: {
    no_blocking: {
      ...POPUP,
      titolo: 'Completa i tuoi dati',
      desc: 'Il tuo Conto Gioco è stato trasferito sulla nuova piattaforma. Mancano ancora alcuni dati: completali nella tua Area Personale.',
      onlyEveryday: false,
      buttons: buttons('Aggiorna ora', 'Aggiorna dopo'),
    },
  },
} as const satisfies Record<string, Partial<Record<'blocking' | 'no_blocking', MessageEntry>>>

/** The same requests as lines of the account area. */
export const LOGIN_REMINDERS = {
  cambioPassword: {
    titolo: 'AGGIORNA PASSWORD',
    desc: 'Per una maggiore sicurezza',
  },
  validazioneContatti: {
    titolo: 'VERIFICA I TUOI CONTATTI',
    desc: 'Verifica obbligatoria',
  },
  caricamentoDocumento: {
    titolo: 'CARICA IL TUO DOCUMENTO',
    desc: 'Hai tempo fino al %@',
  },
  giocoSospeso: {
    titolo: 'CONTO GIOCO SOSPESO',
    desc: 'Carica una copia del documento di riconoscimento. Hai tempo fino al %@',
  },
  scadenzaDocumento: {
    titolo: 'AGGIORNA IL TUO DOCUMENTO',
    desc: 'Scadenza  %@',
  },
} as const satisfies Record<string, InfoText>

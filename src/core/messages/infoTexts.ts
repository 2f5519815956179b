/*
 * Keeps the texts of the info panels by group and key, and lets them be read and replaced while
 * the app runs. The constants give each group its first contents; `storeInfoText` then writes into
 * those same objects, which `ZEVO_MESSAGES.INFO` exposes too, so later readers of the table find
 * the new text. `findInfoText` is the reading side for keys known only at run time. A caller that
 * fetched a text before a replacement still holds the old one, so texts are best looked up when
 * they are shown.
 */
import { ACCOUNT_MESSAGES } from './accountMessages'
import type { InfoText } from './entryTypes'

/**
 * One object stands under INFO_PRENOTATORE in three groups. `storeInfoText` puts a new object
 * under the key of one group and leaves the other two with this text, whereas a change to a
 * property of this object would show in all three.
 */
const POINT_OF_SALE = {
  titolo: 'Gioca in ricevitoria',
  desc: 'Aggiungi la schedina al carrello: l’app prepara un QR code con tutte le tue giocate.<br><br>In ricevitoria <strong>mostra il QR code</strong> oppure comunica il codice che trovi sotto l’immagine. La giocata è valida solo quando il ricevitore ti consegna lo scontrino.',
}

/**
 * The placeholders here have names, such as "%ABBONAMENTI@" and "%PRIMA@". `fillPlaceholders`
 * matches "%@" alone and would leave them in the text, so they need a replacement by name before
 * the text is shown. The string ends with line breaks, so that another paragraph can follow
 * directly.
 */
const DORABELLA_SUBSCRIPTIONS =
  'E’ possibile ripetere la stessa giocata per più estrazioni, fino ad un massimo di %ABBONAMENTI@.<br> Seleziona il + e la quantità di estrazioni per le quali desideri giocare.<br><br>In caso di abbonamento e  <strong>nessun orario selezionato</strong> - si gioca per le prime estrazioni disponibili <br><br><strong>Orario selezionato (%PRIMA@ o %SECONDA@)</strong> - si gioca solo per le estrazioni dell’orario selezionato a partire dalla <strong>prima estrazione disponibile per tante estrazioni quanti sono gli abbonamenti scelti</strong> <br><br>'

/**
 * Kept apart from the text above because two entries join them differently: INFO_ABBONAMENTO puts
 * them together directly, INFO_ABBONAMENTO_20 with a space between. As the first part ends in a
 * line break, that space does not show in markup.
 */
const DORABELLA_BOTH_DRAWS =
  '<strong>Entrambi gli orari selezionati</strong> - si gioca per tante estrazioni quanti sono gli abbonamenti selezionati, a partire dalla prima estrazione disponibile'

/**
 * Several keys here, such as INFO_ABBONAMENTO and INFO_MULTIPLA, also exist in other groups with
 * other texts, so a key means something only together with its group. The figures are written out
 * and not filled in: the 15 further numbers appear in INFO_EXTRA, INFO_EXTRA_PRECONVALIDA and
 * INFO_OPZIONI, and the closing time of 19:30 also in the messages of `marboMessages.ts`. A change
 * of the rules has to reach all of these places.
 */
const DIECIEMARBO = {
  INFO_FREQUENTE_GAME: {
    titolo: '5 minuti',
    desc: 'C’è un’estrazione ogni 5 minuti, tutti i giorni. La tua giocata partecipa alla prima estrazione disponibile dopo l’acquisto.<br><br>Vengono estratti 20 numeri su 90: più numeri indovini, più vinci.',
  },
  INFO_MARBO_GAME: {
    titolo: 'Legata al Marbo',
    desc: 'I 20 numeri vincenti sono legati all’estrazione del Marbo. La tua giocata partecipa al prossimo concorso e puoi farla fino alla chiusura del gioco, alle 19:30 dei giorni di concorso.',
  },
  INFO_IMMEDIATA_GAME: {
    titolo: 'Immediata',
    desc: 'L’estrazione è solo per te e parte subito dopo l’acquisto: guardi uscire i 20 numeri e scopri immediatamente se hai vinto.',
  },
  INFO_NUMERO_ORO: {
    titolo: 'Zevoro Rez e Vudeva Riv',
    desc: 'Tra i 20 numeri estratti, uno è lo <strong>Zevoro Rez</strong> e uno il <strong>Vudeva Riv</strong>. Se li hai giocati, il premio è più ricco.<br><br>Lo Zevoro Rez costa quanto l’importo base della giocata. Con il Vudeva Riv giochi entrambi i numeri e l’importo dell’opzione raddoppia.',
  },
  INFO_ABBONAMENTO: {
    titolo: 'Abbonamento',
    desc: 'Con l’abbonamento ripeti la stessa giocata per più estrazioni consecutive, a partire dalla prima disponibile.<br><br>Il costo è quello di una giocata moltiplicato per il numero di estrazioni scelte.',
  },
  INFO_MULTIPLA: {
    titolo: 'Multipla',
    desc: 'Con la multipla acquisti più volte la stessa giocata per la stessa estrazione. In caso di vincita ricevi il premio per ciascuna giocata acquistata.',
  },
  INFO_PRENOTATORE: POINT_OF_SALE,
  INFO_EXTRA: {
    titolo: 'Rodaz',
    desc: 'Dopo i 20 numeri ne vengono estratti <strong>altri 15</strong>: con questa opzione i numeri che non hai ancora indovinato partecipano anche alla seconda estrazione.<br><br>Scegli tu l’importo, che non può superare quello della giocata base.',
  },
  INFO_EXTRA_PRECONVALIDA: {
    titolo: 'Rodaz',
    desc: 'Aggiungi l’opzione alla giocata che stai per confermare e partecipa anche all’estrazione di <strong>ulteriori 15 numeri</strong>. L’importo totale viene aggiornato prima dell’acquisto.',
  },
  INFO_ORO_PRECONVALIDA: {
    titolo: 'Zevoro Rez e Vudeva Riv',
    desc: 'Aggiungi Zevoro Rez e Vudeva Riv alla giocata che stai per confermare: se sono tra i tuoi numeri vinci premi più ricchi. L’importo totale viene aggiornato prima dell’acquisto.',
  },
  INFO_OPZIONI: {
    titolo: 'Opzioni',
    desc: 'Rendi più ricca la tua giocata:<br><br><strong>Zevoro Rez e Vudeva Riv</strong> - premi più alti se hai giocato i numeri speciali dell’estrazione.<br><br><strong>Rodaz</strong> - ulteriori 15 numeri per provare a vincere.<br><br><strong>Vure</strong> - un numero a tua scelta da 1 a 90 e una nuova estrazione per te.',
  },
  INFO_ESTRAZIONI: {
    titolo: 'Estrazioni',
    desc: 'Scegli a quali estrazioni partecipare, anche più di una insieme:<br><br><strong>5 minuti</strong> - la prossima estrazione, ogni 5 minuti.<br><br><strong>Immediata</strong> - subito dopo l’acquisto, solo per te.<br><br><strong>Legata al Marbo</strong> - il prossimo concorso del Marbo.',
  },
  INFO_DOPPIO_ORO_PRECONVALIDA: {
    titolo: 'Numero Vudeva Riv',
    desc: 'Il Vudeva Riv è il secondo numero speciale dell’estrazione. Se è tra i numeri che hai giocato, insieme allo Zevoro Rez, il premio aumenta ancora.',
  },
  INFO_ESTRAZIONI_MULTI_ABONAMENTI: {
    titolo: 'Estrazioni, abbonamenti e multiple',
    desc: 'Per ogni estrazione scelta puoi aggiungere:<br><br><strong>Abbonamenti</strong> - la stessa giocata per più estrazioni consecutive.<br><br><strong>Multiple</strong> - la stessa giocata più volte nella stessa estrazione.<br><br>L’importo totale tiene conto di tutte le giocate.',
  },
  INFO_OPZIONI_PRECONVALIDA: {
    titolo: 'Opzioni di gioco',
    desc: 'Prima di acquistare puoi ancora aggiungere le opzioni che non hai scelto. Controlla l’importo totale: cambia con ogni opzione aggiunta.',
  },
}

/**
 * INFO_ABBONAMENTO ends in "%@" and needs the highest number of draws: with 10 its last line reads
 * "Numero massimo di concorsi: 10", and without a value the placeholder stays visible. The rules
 * in the texts are easier to check with numbers. For INFO_AMBETTO, a play of 10 and 20 wins when
 * 10 is drawn with 19 or 21, or 20 with 9 or 11. For INFO_ESTRATTO_DETERMINATO the amount counts
 * per position, so 2€ on three positions makes 6€.
 */
const MARBO = {
  INFO_ESTRATTO: {
    titolo: 'Estratto',
    desc: 'Vinci se almeno uno dei numeri che hai giocato è tra i 5 estratti sulla ruota scelta, in qualsiasi posizione.',
  },
  INFO_ESTRATTO_DETERMINATO: {
    titolo: 'Estratto Determinato',
    desc: 'Oltre al numero scegli la <strong>posizione</strong> in cui verrà estratto, dalla prima alla quinta. Vinci se il numero esce proprio in quella posizione.<br><br>Puoi scegliere più posizioni: l’importo vale per ciascuna.',
  },
  INFO_AMBETTO: {
    titolo: 'Ambetto',
    desc: 'È un ambo per un soffio: vinci se uno dei tuoi due numeri viene estratto insieme al numero subito prima o subito dopo l’altro.',
  },
  INFO_MULTIPLA: {
    titolo: 'Multipla',
    desc: 'Con la multipla acquisti più volte la stessa schedina per lo stesso concorso. In caso di vincita ricevi il premio per ciascuna schedina acquistata.',
  },
  INFO_ABBONAMENTO: {
    titolo: 'Abbonamento',
    desc: 'Con l’abbonamento ripeti la stessa schedina per più concorsi consecutivi, a partire dal primo disponibile.<br><br>Numero massimo di concorsi: %@',
  },
  INFO_MARBO_PIU: {
    titolo: 'Marbo Più',
    desc: 'Una giocata già pronta: scegli quanto spendere, i tuoi numeri e la ruota. L’importo è già diviso tra le sorti.',
  },
  INFO_PRENOTATORE: POINT_OF_SALE,
  INFO_DEDADUDOZI: {
    titolo: 'Vincite',
    desc: 'La vincita massima indicata è quella di una singola estrazione, con i numeri, le ruote e gli importi che hai scelto.<br><br>Se giochi la ruota del <strong>Dedadudozi</strong> partecipi anche all’estrazione dei simboli, che può moltiplicare la tua vincita.',
  },
  INFO_ORO: {
    titolo: 'Opzione Zevoro Rez',
    desc: 'Lo Zevoro Rez è il quinto numero estratto su ogni ruota. Se lo hai indovinato, con questa opzione la tua vincita aumenta.',
  },
}

/**
 * INFO_ESTRAZIONI holds "%PRIMA@" and "%SECONDA@" four times each, so a replacement must cover
 * every occurrence and not just the first. The minimum of 5 or 6 numbers in the "Ops!" texts has
 * to agree with INFO_PLURIMA and the two system texts. By those rules an integral system of 6
 * numbers makes 6 single plays and one of 9 makes 126. The EXTRA option on multiple plays costs 1€
 * per play and draw: three plays over two draws add 6€.
 */
const CINQUEEMARBO = {
  INFO_ABBONAMENTO: {
    titolo: 'Plurima e Sistemi',
    desc: DORABELLA_SUBSCRIPTIONS + DORABELLA_BOTH_DRAWS,
  },
  INFO_MULTIPLA: {
    titolo: 'Multipla',
    desc: 'Con la multipla acquisti più volte la stessa schedina per la stessa estrazione. In caso di vincita ricevi il premio per ciascuna schedina acquistata.',
  },
  INFO_PRENOTATORE: POINT_OF_SALE,
  INFO_NUMERI_SELEZIONATI_PLURIMA: {
    titolo: 'Ops!',
    desc: 'Devi selezionare almeno 5 numeri.',
  },
  INFO_NUMERI_SELEZIONATI_SISTEMA_INTEGRALE: {
    titolo: 'Ops!',
    desc: 'Devi selezionare almeno 6 numeri.',
  },
  INFO_NUMERI_SELEZIONATI_SISTEMA_RIDOTTO: {
    titolo: 'Ops!',
    desc: 'Devi selezionare almeno 6 numeri.',
  },
  INFO_PLURIMA: {
    titolo: 'Giocate plurime',
    desc: 'Compila una o più giocate singole sulla stessa schedina. Ogni giocata è una combinazione di 5 numeri da 1 a 55.',
  },
  INFO_SISTEMA_INTEGRALE: {
    titolo: 'Sistema integrale',
    desc: 'Scegli da 6 a 9 numeri e acquista tutte le giocate singole generate con i numeri scelti.',
  },
  INFO_SISTEMA_RIDOTTO: {
    titolo: 'Sistema ridotto',
    desc: 'Scegli da 6 a 9 numeri e acquista un numero ridotto di giocate singole generate con i numeri scelti. Giocando un Sistema ridotto, indovinando 5 numeri, hai la garanzia che il tuo sistema comprenda almeno una giocata con 4 dei numeri estratti, con un costo ridotto rispetto al sistema integrale.',
  },
  INFO_SUGGERIMENTO_CLASSICA: {
    titolo: 'Opzione EXTRA Dorabella',
    desc: 'Aggiungendo l’opzione EXTRA Dorabella, verrà aggiunto 1€ al costo della tua giocata per ogni estrazione.',
  },
  INFO_SUGGERIMENTO_PLURIMA: {
    titolo: 'Opzione EXTRA Dorabella',
    desc: 'Aggiungendo l’opzione EXTRA Dorabella, al costo della tua giocata verrà aggiunto 1€ per ciascuna giocata singola e per ogni estrazione.',
  },
  INFO_SUGGERIMENTO_SISTEMA_INTEGRALE: {
    titolo: 'Opzione EXTRA Dorabella',
    desc: 'Aggiungendo l’opzione EXTRA Dorabella, il costo della giocata raddoppia (l’opzione EXTRA Dorabella viene applicata a tutte le giocate singole generate dal sistema integrale).',
  },
  INFO_SUGGERIMENTO_SISTEMA_RIDOTTO: {
    titolo: 'Opzione EXTRA Dorabella',
    desc: 'Aggiungendo l’opzione EXTRA Dorabella, il costo della giocata raddoppia (l’opzione EXTRA Dorabella viene applicata a tutte le giocate singole generate dal sistema ridotto).',
  },
  INFO_SUGGERIMENTO_EXTRA: {
    titolo: 'Opzione EXTRA Dorabella',
    desc: 'Scegliendo l’opzione EXTRA Dorabella partecipi ad una estrazione di ulteriori 5 numeri rispetto ai 5 numeri estratti DoraBELLA. L’opzione EXTRA Dorabella viene automaticamente selezionata per tutte le giocate singole della schedina. I premi EXTRA Dorabella sono cumulabili con i premi DoraBELLA relativi ai primi 5 numeri estratti.',
  },
  INFO_ABBONAMENTO_20: {
    titolo: 'Singola',
    desc: `${DORABELLA_SUBSCRIPTIONS} ${DORABELLA_BOTH_DRAWS}`,
  },
  INFO_ESTRAZIONI: {
    titolo: 'ESTRAZIONI',
    desc: 'La scelta dell’orario dell’estrazione a cui partecipare è facoltativa. E’ possibile scegliere tra: <br> <br><strong> Ore %PRIMA@ </strong> - la giocata è valida per la prima estrazione disponibile delle  %PRIMA@<br> <br><strong>Ore %SECONDA@ </strong> - la giocata è valida per la prima estrazione disponibile delle  %SECONDA@ <br><br>  <strong>Selezione di entrambi gli orari</strong> - la giocata è valida per la prima estrazione disponibile delle %PRIMA@ e per il primo concorso disponibile delle %SECONDA@ o viceversa.<br><br><strong>Nessun orario selezionato</strong> - la giocata è valida per la prima estrazione disponibile (%PRIMA@ o %SECONDA@).',
  },
  INFO_ABBONAMENTI_DISABILITATI: {
    titolo: 'ESTRAZIONI',
    desc: 'Per giocare meno di due estrazioni deseleziona almeno uno dei due orari di estrazione.',
  },
}

/**
 * The descriptions are read from the account messages while this module loads, so
 * `accountMessages.ts` must be evaluated first and must not come to depend on this module. An
 * import cycle could make the read fail at start-up. Strings are taken, not references to the
 * entries: a text stored later in this group does not change the account message, while an edit of
 * the account message in its source shows in both places. Only the title is set here.
 */
const LOTTERIE = {
  INFO_AREA_LOGGED_ZEVO: {
    titolo: 'Attenzione',
    desc: ACCOUNT_MESSAGES.NON_LOGGATO_LOTTERIE.desc,
  },
  INFO_AREA_LOGGED_SCF: {
    titolo: 'Attenzione',
    desc: ACCOUNT_MESSAGES.NON_LOGGATO_SCF.desc,
  },
  INFO_AREA_LOGGED_KDV: {
    titolo: 'Attenzione',
    desc: ACCOUNT_MESSAGES.NON_LOGGATO_NIVARRA.desc,
  },
}

/**
 * The keys of this group lack the INFO_ prefix of the others, and the lookup needs the exact key.
 * HOW_TO_PLAY covers the same visit to the retailer as POINT_OF_SALE but has a text of its own, so
 * a change in how the QR code is used concerns both.
 */
const CART = {
  HOW_TO_PLAY: {
    titolo: 'Come giocare il Carrello',
    desc: 'Vai in ricevitoria e <strong>mostra il QR code</strong> del Carrello: il ricevitore lo legge con il suo terminale e gioca tutte le schedine in una volta.<br><br>Se il QR code non viene letto, comunica il codice alfanumerico che trovi sotto l’immagine.<br><br>Ricorda di ritirare gli scontrini: sono la prova delle tue giocate.',
  },
  CART_TRANSFERT: {
    titolo: 'Schedine trasferite',
    desc: 'Le schedine sono state correttamente trasferite al terminale per essere giocate.<br><br>Puoi recuperare le tue giocate nella sezione <strong>Giocate</strong>.',
  },
}

/** Not constant: game modules replace texts by those of their remote configuration and add more. */
export const INFO_TEXTS = {
  DIECIEMARBO,
  MARBO,
  CINQUEEMARBO,
  LOTTERIE,
  CART,
} satisfies Record<string, Record<string, InfoText>>

/**
 * Derived from the table, so a group added to `INFO_TEXTS` is accepted by the functions below
 * without another edit. The check exists at compile time only: a group name that arrives at run
 * time must be narrowed before it is passed on, since for an unknown one `textsOf` finds no record
 * to read or write.
 */
export type InfoGroup = keyof typeof INFO_TEXTS

/**
 * Widens the exact type of a group to a record with any string as key, which allows reading and
 * adding keys the compiler does not know. What it returns is the group itself and not a copy;
 * `storeInfoText` depends on this, because its write would otherwise never reach `INFO_TEXTS`.
 */
function textsOf(group: InfoGroup): Record<string, InfoText> {
  return INFO_TEXTS[group]
}

/** Keeps an info text under a key that is known only at run time. */
export function storeInfoText(group: InfoGroup, key: string, text: InfoText): void {
  // The copy lets the caller go on changing its own object without altering the table, and a
  // shallow one is enough because both fields are strings. An existing text is replaced whole, not
  // merged, and a new key is simply added.
  textsOf(group)[key] = { ...text }
}

/**
 * Gives the built-in text until `storeInfoText` has put another one under the same group and key,
 * and undefined for a key that neither provides. The result is the object in the table, so fill
 * its placeholders into a new string or a copy: writing to it would change the text for every
 * later reader.
 */
export function findInfoText(group: InfoGroup, key: string): InfoText | undefined {
  const texts = textsOf(group)
  // Without the check for an own key, a word such as "constructor" would return what the record
  // inherits from `Object.prototype`, a function in place of a text.
  return Object.hasOwn(texts, key) ? texts[key] : undefined
}

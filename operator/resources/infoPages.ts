/**
 * Turns short descriptions of pages into the HTML that the app frames. infoPageHtml looks a name
 * up, fills the body from the page's topics and optional parts, and passes it to documentHtml,
 * which adds the head, the style sheet and the script. The script pagina.js then talks to the app,
 * guided by attributes written here: data-message on a button, data-promotions on the list and
 * data-from-app on the footer. Adding a page means adding an entry, and openInfoPage then accepts
 * its name as well.
 */
interface InfoPage {
  /** The app shows it in its title bar. */
  title: string
  /** Heading and text. */
  topics: [string, string][]
  /** Below info/assets/img/ on the resource host. */
  picture?: string
  /** What the app is asked for when the button is pressed. */
  button?: { label: string; message: { type: string; target?: string } }
  /** Lists the retailers' promotions that the app hands over. */
  hasPromotions?: true
}

/**
 * Has no entry in INFO_PAGES, because its layout differs from that of the other pages. For that
 * reason openInfoPage does not accept it: the compiler allows the keys of the table alone. Its
 * HTML is still served under this name through the first check in infoPageHtml.
 */
const MAINTENANCE = 'generiche/manutenzione'
/**
 * Both the key of the page and the name that infoPageHtml compares to choose the footer. As a
 * constant with a literal type it remains a known key of the table, so openInfoPage can still
 * check it.
 */
const RESPONSIBLE_GAMING = 'generiche/gioco-responsabile'

/** Pages of the resource host below info/pages/: section and name, some with a folder in between. */
const INFO_PAGES = {
  'generiche/rivenditori': {
    title: 'Rivenditori online',
    picture: 'news/piazza.svg',
    topics: [
      ['Apri il tuo conto gioco', 'Scegli un rivenditore autorizzato e registrati sul suo sito.'],
    ],
    button: {
      label: 'Scegli un rivenditore',
      message: { type: 'openDeepLink', target: 'profile' },
    },
    hasPromotions: true,
  },
  [RESPONSIBLE_GAMING]: {
    title: 'Gioco responsabile',
    picture: 'tutorial/misura.svg',
    topics: [
      [
        'Gioca con misura',
        'Il gioco è un passatempo, non un modo per guadagnare. Decidi prima quanto tempo e quanto denaro dedicargli.',
      ],
      [
        'I tuoi limiti',
        'Sul tuo conto gioco puoi impostare i limiti di spesa e di tempo, o sospendere il gioco.',
      ],
    ],
    button: { label: 'Vai al Conto Gioco', message: { type: 'openDeepLink', target: 'profile' } },
  },
  'generiche/template': {
    title: 'In punto vendita',
    picture: 'news/piazza.svg',
    topics: [
      ['Gioca con il QR code', 'Compila la schedina in app e mostra il codice al tuo ricevitore.'],
      ['Wifi gratuito', 'Nei punti vendita con il simbolo WIFI ti colleghi senza registrazione.'],
    ],
  },
  'generiche/trova-codice': {
    title: 'Dove è il codice?',
    topics: [
      ['Sullo scontrino', 'Il QR code è il quadrato stampato sul fronte, sotto la tua giocata.'],
      [
        'Se la fotocamera non lo legge',
        'Stendi lo scontrino, fai luce e tieni il telefono a un palmo di distanza.',
      ],
    ],
  },
  'generiche/codici': {
    title: 'Dove è il codice?',
    topics: [
      [
        'Sullo scontrino',
        'Il QR code è il quadrato stampato sul fronte, sotto la tua giocata. Sul retro trovi il codice a barre con i suoi numeri.',
      ],
      ['Sul biglietto Scalfito', 'Gratta la zona del codice: è il rettangolo fitto di puntini.'],
      ['Sul biglietto Nivarra', 'Il QR code è sul fronte, accanto alla serie e al numero.'],
    ],
  },
  'generiche/riscossione': {
    title: 'Come riscuotere la vincita',
    topics: [
      ['Fino a 500 €', 'Porta il biglietto in una ricevitoria: ti paga subito.'],
      ['Oltre 500 €', 'Portalo in banca o in un Punto Pagamento Premi, con un documento.'],
      ['Conservalo integro', 'Senza il biglietto originale il premio non si paga.'],
    ],
  },
  'generiche/privacy': {
    title: 'Informativa Privacy App',
    topics: [
      ['Sul tuo telefono', 'Username e preferenze restano qui.'],
      ['Dal tuo rivenditore', 'Il tuo conto gioco è custodito dal rivenditore che hai scelto.'],
    ],
  },
  'generiche/cookie': {
    title: 'Cookie policy',
    topics: [
      ['Necessari', 'Senza questi l’app non funziona. Sono sempre attivi.'],
      ['Statistiche e profilazione', 'Li usiamo solo con il tuo consenso, che puoi ritirare.'],
    ],
  },
  'regolamenti/10emarbo': {
    title: 'Come si gioca a 10eMarbo',
    picture: 'news/vincita.svg',
    topics: [
      [
        'La giocata',
        'Scegli da 1 a 10 numeri tra 1 e 90. A ogni estrazione escono 20 numeri: più ne indovini, più vinci.',
      ],
      ['Le estrazioni', 'Si estrae ogni cinque minuti, tutti i giorni.'],
    ],
  },
  'regolamenti/marbo': {
    title: 'Come si gioca a Marbo',
    picture: 'news/vincita.svg',
    topics: [
      [
        'La giocata',
        'Scegli i numeri, le ruote e le sorti. Su ogni ruota escono 5 numeri tra 1 e 90.',
      ],
      ['Le estrazioni', 'Si estrae il martedì, il giovedì, il venerdì e il sabato alle 20:00.'],
    ],
  },
  'regolamenti/dorabella': {
    title: 'Come si gioca a Dorabella',
    picture: 'news/vincita.svg',
    topics: [
      ['La giocata', 'Scegli 5 numeri tra 1 e 55: vinci anche con 2 numeri indovinati.'],
      ['Le estrazioni', 'Si estrae ogni giorno alle 13:00 e alle 20:30.'],
    ],
  },
  'regolamenti/scalfito': {
    title: 'Come si gioca a Scalfito',
    picture: 'news/vincita.svg',
    topics: [
      ['Il biglietto', 'Gratta le caselle: se trovi il simbolo indicato, vinci il premio accanto.'],
      [
        'Online o in ricevitoria',
        'Un biglietto online si gioca subito, quello di carta dove vuoi.',
      ],
    ],
  },
  'regolamenti/nivarra': {
    title: 'Come si gioca a Nivarra',
    picture: 'news/piazza.svg',
    topics: [
      [
        'Il biglietto',
        'Ogni biglietto ha una serie e sei cifre, e partecipa all’estrazione finale.',
      ],
      ['La vendita', 'I biglietti si acquistano da ottobre al 6 gennaio, online e in ricevitoria.'],
    ],
  },
  'regolamenti/nivarra/premi': {
    title: 'Premi ed estrazioni',
    topics: [
      [
        'L’estrazione finale',
        'La sera del 6 gennaio si estraggono i biglietti dei premi maggiori.',
      ],
      [
        'I premi giornalieri',
        'Fino ad allora ogni biglietto può vincere anche un premio del giorno.',
      ],
    ],
  },
  'regolamenti/nivarra/riscossione': {
    title: 'Come riscuotere una vincita',
    topics: [
      ['Biglietto di carta', 'Conservalo integro: senza l’originale il premio non si paga.'],
      ['Biglietto online', 'Il premio arriva da solo sul tuo conto gioco.'],
    ],
    button: { label: 'Verifica un biglietto', message: { type: 'openDeepLink', target: 'verify' } },
  },
  'regolamenti/nivarra/biglietto': {
    title: 'Il tuo biglietto Nivarra',
    topics: [
      ['L’hai inquadrato', 'L’app può dirti se è già registrato, e dopo l’estrazione se ha vinto.'],
    ],
    button: { label: 'Verifica il biglietto', message: { type: 'openVVNivarra' } },
  },
  'regolamenti/nivarra/completo': {
    title: 'Regolamento',
    topics: [
      ['Chi può giocare', 'Chi ha compiuto 18 anni. I biglietti non sono nominativi.'],
      ['Termini', 'I premi si richiedono entro 180 giorni dall’estrazione finale.'],
    ],
  },
  'supporto/conto-gioco/assistenza': {
    title: 'Assistenza',
    picture: 'news/piazza.svg',
    topics: [
      [
        'Ti risponde il tuo rivenditore',
        'È lui a custodire il tuo conto gioco. Accedi, e da News&info arrivi subito alla sua assistenza.',
      ],
    ],
    button: { label: 'Accedi', message: { type: 'openDeepLink', target: 'profile' } },
  },
  'supporto/conto-gioco/domande': {
    title: 'Domande frequenti',
    topics: [
      ['Come ricarico il conto?', 'Dal Conto Gioco, con la ricarica del tuo rivenditore.'],
      ['Dove trovo i miei movimenti?', 'Nel Conto Gioco, alla voce Movimenti e giocate.'],
      ['Ho dimenticato la password', 'Puoi recuperarla dalla pagina di accesso.'],
    ],
  },
  'generiche/gioco-responsabile/probabilita': {
    title: 'Probabilità di vincita',
    topics: [
      ['10eMarbo', 'Con 10 numeri li indovini tutti una volta su 31 milioni.'],
      ['Marbo', 'Un ambo su una ruota esce una volta su 400, un terno una su 11.748.'],
      ['Dorabella', 'I 5 numeri escono una volta su 3.478.761.'],
    ],
  },
  'generiche/gioco-responsabile/test': {
    title: 'Test di autovalutazione',
    topics: [
      [
        'Chiedilo a te stesso',
        'Giochi più di quanto avevi deciso? Nascondi a qualcuno quanto giochi?',
      ],
      ['Se la risposta è sì', 'Fai una pausa e parlane: chi ti aiuta non ti giudica.'],
    ],
  },
  'generiche/gioco-responsabile/autoesclusione': {
    title: 'Autoesclusione',
    topics: [
      [
        'Una pausa che decidi tu',
        'Puoi sospendere il gioco per 30, 60 o 90 giorni, o senza termine.',
      ],
      ['Vale ovunque', 'Nessun rivenditore online può aprirti un conto finché dura.'],
    ],
    button: { label: 'Vai al Conto Gioco', message: { type: 'openDeepLink', target: 'profile' } },
  },
  'generiche/gioco-responsabile/aiuto': {
    title: 'A chi chiedere aiuto',
    topics: [
      ['Al telefono', 'Il numero verde 800 000 000 è gratuito e anonimo.'],
      [
        'Vicino a te',
        'I servizi per le dipendenze della tua città ti ascoltano senza impegnativa.',
      ],
    ],
  },
} satisfies Record<string, InfoPage>

/** The action that opens one of the pages. */
export const openInfoPage = (page: keyof typeof INFO_PAGES) => ({
  type: 'OPEN-LINK-INT',
  target: `{hostResource}info/pages/${page}.html`,
})

/** Undefined for a page that there is none of. */
export function infoPageHtml(name: string): string | undefined {
  // Must come before the lookup, which would return undefined for this name.
  if (name === MAINTENANCE) return maintenanceHtml()
  // Accepts own keys only. With a plain lookup, a name such as "constructor" would find what the
  // object inherits and be treated as a page. Names are compared whole and without an ending:
  // "generiche/privacy" is found, "generiche/privacy.html" is not, and "regolamenti/nivarra" is a
  // page of its own beside those that continue its path.
  if (!Object.hasOwn(INFO_PAGES, name)) return undefined
  // "satisfies" keeps the exact shape of each entry, and many have no picture or button. Widening
  // to InfoPage makes the optional fields readable on whichever page was found. The cast is needed
  // because hasOwn does not narrow the string to a key.
  const page: InfoPage = INFO_PAGES[name as keyof typeof INFO_PAGES]
  const { title, topics, picture, button, hasPromotions } = page
  // Title, topics and label go into the HTML as they are, so a literal < or & in a text has to be
  // written as an entity. The message stands in single quotes because its JSON is full of double
  // ones, as in {"type":"openDeepLink","target":"profile"}; it must therefore contain no straight
  // apostrophe. Parts that a page lacks leave an empty line. The responsible gaming page keeps the
  // fixed footer, since the app's footer text has a link to this very page.
  return documentHtml(
    title,
    `<body>
${picture ? `<img class="picture" src="/app/info/assets/img/${picture}" alt="">` : ''}
<main>
  ${topics.map(([heading, text]) => `<h2>${heading}</h2>\n  <p>${text}</p>`).join('\n  ')}
  ${hasPromotions ? '<ul data-promotions></ul>' : ''}
  ${button ? `<button data-message='${JSON.stringify(button.message)}'>${button.label}</button>` : ''}
</main>
${footerHtml(name !== RESPONSIBLE_GAMING)}`,
  )
}

/** The app shows nothing else meanwhile, not even its bars. */
function maintenanceHtml(): string {
  // Bypasses the table and its topics, but shares the document frame and the footer. With false
  // the footer carries no data-from-app, and the page has no promotions list, so pagina.js reports
  // that it has loaded and asks the app for nothing more. The class on the body sets this page
  // apart for the style sheet.
  return documentHtml(
    'Lavori in corso',
    `<body class="maintenance">
<img class="picture" src="/app/info/assets/img/manutenzione.svg" alt="La piazza di notte: una scala appoggiata al lampione, acceso a metà">
<main>
  <img class="logo" src="/app/info/assets/img/brivana.svg" alt="Brivana">
  <h1>Lavori in corso</h1>
  <p>Cardessa sta apportando alcune modifiche alla piattaforma per assicurarti un’esperienza di gioco ancora più evoluta e completa. Ci scusiamo per la temporanea sospensione del servizio.</p>
</main>
${footerHtml(false)}`,
  )
}

/** The app's own footer text, with its links, takes the place of this one where it is asked for. */
function footerHtml(asksApp: boolean): string {
  // With true, pagina.js finds data-from-app, sends footerLoaded and, on the answer, replaces the
  // contents of the span. Until then, or if no answer comes, the fixed warning stays visible. The
  // 18+ mark stands outside the span and so survives the replacement. The script looks for "footer
  // span", so the text has to remain in the first span of the footer.
  return `<footer${asksApp ? ' data-from-app' : ''}><b>18+</b><span>Il gioco è vietato ai minori e può causare dipendenza patologica.</span></footer>`
}

/**
 * The body arrives with its opening tag, as callers may put a class on it, but without the closing
 * one, which is added here after the script. A caller that closed the body itself would leave the
 * script outside it.
 */
function documentHtml(title: string, body: string): string {
  // The script comes after the content because it looks for the footer and the promotions list as
  // soon as it runs; placed in the head as it is, it would find neither and send no requests for
  // them. Style sheet and script have paths from the root, since pages lie at different depths:
  // "generiche/privacy" is one folder down, "generiche/gioco-responsabile/test" two, and a
  // relative path would fit only one of them.
  return `<!doctype html>
<html lang="it">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="stylesheet" href="/app/info/assets/pagina.css">
</head>
${body}
<script src="/app/info/assets/pagina.js"></script>
</body>
</html>`
}

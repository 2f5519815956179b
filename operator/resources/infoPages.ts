interface InfoPage {
  /** The app shows it in its title bar. */
  title: string
  /** Heading and text. */
  topics: [string, string][]
  /** Below info/assets/img/ on the resource host. */
  picture?: string
  /** What the app is asked for when the button is pressed. */
  button?: { label: string; message: { type: string; target: string } }
  /** Lists the retailers' promotions that the app hands over. */
  hasPromotions?: true
}

const MAINTENANCE = 'generiche/manutenzione'
const RESPONSIBLE_GAMING = 'generiche/gioco-responsabile'

/** Pages of the resource host below info/pages/, by section and name. */
const INFO_PAGES: Record<string, InfoPage> = {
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
}

/** Undefined for a page that there is none of. */
export function infoPageHtml(name: string): string | undefined {
  if (name === MAINTENANCE) return maintenanceHtml()
  const page = Object.hasOwn(INFO_PAGES, name) ? INFO_PAGES[name] : undefined
  if (!page) return undefined
  const { title, topics, picture, button, hasPromotions } = page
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
  return `<footer${asksApp ? ' data-from-app' : ''}><b>18+</b><span>Il gioco è vietato ai minori e può causare dipendenza patologica.</span></footer>`
}

function documentHtml(title: string, body: string): string {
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

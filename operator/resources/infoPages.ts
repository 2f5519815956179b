interface InfoPage {
  title: string
  paragraphs: string[]
  /** Below info/assets/img/ on the resource host. */
  picture?: string
}

/** Pages of the resource host below info/pages/, by section and name. */
export const INFO_PAGES: Record<string, InfoPage> = {
  'generiche/manutenzione': {
    title: 'Lavori in corso',
    paragraphs: [
      'Cardessa sta apportando alcune modifiche alla piattaforma per assicurarti un’esperienza di gioco ancora più evoluta e completa. Ci scusiamo per la temporanea sospensione del servizio.',
    ],
    picture: 'manutenzione.svg',
  },
  'generiche/rivenditori': {
    title: 'Rivenditori online',
    paragraphs: ['Scegli un rivenditore autorizzato e apri il tuo conto gioco dal suo sito.'],
  },
  'generiche/gioco-responsabile': {
    title: 'Gioco responsabile',
    paragraphs: [
      'Il gioco è un passatempo, non un modo per guadagnare. Decidi prima quanto tempo e quanto denaro dedicargli.',
      'Sul tuo conto gioco puoi impostare i limiti di spesa e di tempo, o sospendere il gioco.',
    ],
  },
  'generiche/privacy': {
    title: 'Informativa Privacy App',
    paragraphs: [
      'Username e preferenze restano sul tuo telefono. Il tuo conto gioco è custodito dal rivenditore che hai scelto.',
    ],
  },
  'regolamenti/10emarbo': {
    title: 'Come si gioca a 10eMarbo',
    paragraphs: [
      'Scegli da 1 a 10 numeri tra 1 e 90. A ogni estrazione escono 20 numeri: più ne indovini, più vinci.',
      'Si estrae ogni cinque minuti, tutti i giorni.',
    ],
  },
  'regolamenti/marbo': {
    title: 'Come si gioca a Marbo',
    paragraphs: [
      'Scegli i numeri, le ruote e le sorti. Su ogni ruota escono 5 numeri tra 1 e 90.',
      'Si estrae il martedì, il giovedì, il venerdì e il sabato alle 20:00.',
    ],
  },
  'regolamenti/dorabella': {
    title: 'Come si gioca a Dorabella',
    paragraphs: [
      'Scegli 5 numeri tra 1 e 55: vinci anche con 2 numeri indovinati.',
      'Si estrae ogni giorno alle 13:00 e alle 20:30.',
    ],
  },
}

export function infoPageHtml({ title, paragraphs, picture }: InfoPage): string {
  return `<!doctype html>
<html lang="it">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title} · Brivana</title>
<link rel="stylesheet" href="/app/info/assets/pagina.css">
</head>
<body>
${picture ? `<img class="picture" src="/app/info/assets/img/${picture}" alt="">` : ''}
<main>
  <img class="logo" src="/app/info/assets/img/brivana.svg" alt="Brivana">
  <h1>${title}</h1>
  ${paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join('\n  ')}
</main>
<footer><b>18+</b>Il gioco è vietato ai minori e può causare dipendenza patologica.</footer>
<script>parent.postMessage({ type: 'iframeLoaded' }, '*')</script>
</body>
</html>`
}

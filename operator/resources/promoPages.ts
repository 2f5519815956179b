/** Invites the player, in the app's frame. */
export const invitationPage = (resourceHost: string) =>
  promotionPage(
    resourceHost,
    'La fortuna chiama due volte',
    'Il tuo scontrino di Dorabella partecipa all’estrazione di dicembre: in palio 100 buoni da 50 € per la prossima giocata.',
  )

/** Where the captcha leads; the code proves that a receipt has been verified. */
export const entryPage = (resourceHost: string, code: string) =>
  promotionPage(
    resourceHost,
    'Partecipazione registrata',
    `Il tuo codice è ${code}. I vincitori saranno avvisati dal proprio rivenditore.`,
  )

/**
 * Gives both pages the same frame, so they differ only in title and text; the title serves the
 * browser's tab and the heading alike.
 */
function promotionPage(resourceHost: string, title: string, text: string): string {
  const assets = `${resourceHost}info/assets/`
  // The doctype opens the text, which keeps the browser out of quirks mode.
  return `<!doctype html>
<html lang="it">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="stylesheet" href="${assets}pagina.css">
<img class="picture" src="${assets}img/news/vincita.svg" alt="">
<main>
  <h1>${title}</h1>
  <p>${text}</p>
</main>
<footer><b>18+</b><span>Il gioco è vietato ai minori e può causare dipendenza patologica.</span></footer>
</html>`
}

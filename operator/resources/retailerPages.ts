/*
 * Builds what a retailer's site answers with: its pages, the top-up form, the captcha and a
 * receipt as a PDF. The functions keep no state and return text or bytes. Both kinds of page pass
 * a title, a body and a script to the shared page function. The scripts speak to the framing app
 * through parent.postMessage: a retailer's page only when its address names a channel, the captcha
 * by itself after loading.
 */
import type { Account } from '../Account'
import { page } from './partnerPages'
import type { Retailer } from './retailers'

/**
 * Keyed by the page's path. A path without an entry gets the title "Aggiorna i tuoi dati" in
 * retailerPage.
 */
const TITLES: Record<string, string> = {
  ricarica: 'Ricarica il conto',
  messaggi: 'I tuoi messaggi',
  bonus: 'Promozioni',
  promozioni: 'Promozioni',
  dati: 'Informazioni personali',
  limiti: 'I tuoi limiti di spesa e di tempo',
  assistenza: 'Assistenza',
  movimenti: 'Movimenti',
  password: 'Cambia la password',
  privacy: 'Accetta la privacy',
  credenziali: 'Recupera le credenziali',
  registrazione: 'Apri il tuo conto gioco',
}

/**
 * A page of a retailer's site. Inside the app's frame it reports itself loaded and can close the
 * frame or send the player to the browser.
 */
export function retailerPage(
  { name, folder }: Retailer,
  path: string,
  account: Account | undefined,
  content = '',
): string {
  const player = account
    ? `Ciao ${account.nickname}, il tuo conto gioco è il n° ${account.id}.`
    : 'Non hai effettuato l’accesso.'
  return page(
    `${TITLES[path] ?? 'Aggiorna i tuoi dati'} · ${name}`,
    `<p>${player}</p>
${content}
<p id="frame" hidden>
  <button data-type="CLOSE">Chiudi</button>
  <button data-type="ERROR">Segnala un errore</button>
  <button data-type="OPEN-LINK-EXT">Apri il sito</button>
</p>`,
    `
  const channelMessage = new URLSearchParams(location.search).get('channelMessage')
  const url = location.origin + '/rivenditori/${folder}/pagine/assistenza'
  const send = (type) => parent.postMessage({ channelMessage, type, url }, '*')
  if (channelMessage) {
    document.querySelector('#frame').hidden = false
    for (const button of document.querySelectorAll('#frame button')) {
      button.onclick = () => send(button.dataset.type)
    }
    send('LOADED')
  }`,
  )
}

/** Top-ups are paid with pretended money; the token signs the next step. */
export const topUpForm = (token: string) => `<form method="post" action="../ricarica">
  <input type="hidden" name="token" value="${token}">
  <button name="euro" value="10">10 €</button>
  <button name="euro" value="20">20 €</button>
  <button name="euro" value="50">50 €</button>
</form>`

/** Solves itself and hands the token to the app, which keeps the page hidden. */
export function captchaPage(message: object | undefined): string {
  // The JSON text doubles as a JavaScript literal in the script. Without a message no script is
  // passed to page, so this string goes unused and the captcha never answers.
  const send = `parent.postMessage(${JSON.stringify(message)}, '*')`
  return page(
    'Verifica di sicurezza',
    '<p>Un momento…</p>',
    message && `addEventListener('load', () => setTimeout(() => ${send}, 200))`,
  )
}

/** One page with one line of text. */
export function receiptPdf(line: string): Buffer {
  // Sets the line in 18 point, 60 points from the left and 760 from the bottom of an A4 page of
  // 595 by 842.
  const drawing = `BT /F1 18 Tf 60 760 Td (${line}) Tj ET`
  // An object's number is its place in this list plus one, and references such as "4 0 R" rely on
  // it. Inserting one in the middle means renumbering them.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ]
  let file = '%PDF-1.4\n'
  // The offset is taken before the object is added, so it points at its first byte: the header has
  // 9 characters, and the first entry reads 0000000009. Each entry must be exactly 20 bytes, hence
  // the space before the line break.
  const offsets = objects.map((object, index) => {
    const offset = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return `${String(offset).padStart(10, '0')} 00000 n \n`
  })
  const tableAt = file.length
  // The table also counts the free entry 0, so five objects give a size of 6.
  const size = objects.length + 1
  file += `xref\n0 ${size}\n0000000000 65535 f \n${offsets.join('')}`
  file += `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${tableAt}\n%%EOF\n`
  // Latin-1 writes one byte for each character, so the string lengths used for the offsets and
  // /Length are byte counts too. In UTF-8 an accented letter would shift them.
  return Buffer.from(file, 'latin1')
}

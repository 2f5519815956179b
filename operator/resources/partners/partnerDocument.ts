import { html, type Answer } from '../../answers'

interface PartnerDocument {
  title: string
  content: string
  /** Its own files in the folder "site", without the ending. */
  script?: string
  /** The game whose colours it has. */
  game?: 'scalfito' | 'nivarra' | '10emarbo'
  /** What it reports when it is there. */
  start?: readonly object[]
  /** What no part of the page itself says to the app, by the label of its button. */
  messages?: Readonly<Record<string, object | string>>
}

const REPORTS = [{ type: 'LOADED' }, { type: 'READY' }]

/** A page on the partners' origin that talks to the app around it; `resourceHost` has the font. */
export function partnerDocument(
  resourceHost: string,
  { title, content, script, game, start = REPORTS, messages = {} }: PartnerDocument,
): Answer {
  const buttons = Object.entries(messages).map(([label, message]) =>
    button(label, { message: JSON.stringify(message) }),
  )
  return html(`<!doctype html>
<html lang="it">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
${['tokens', 'page', 'elements'].map((name) => `<link rel="stylesheet" href="/partner/stile/${name}.css">`).join('\n')}
<link rel="stylesheet" href="/partner/partner.css">
<style>
  @font-face {
    font-family: 'Gabarito Variable';
    src: url(${resourceHost}info/assets/fonts/gabarito-latin-wght-normal.woff2);
    font-weight: 400 900;
  }
</style>
<body class="${game ? `is-${game}` : ''}" data-start='${JSON.stringify(start)}'>
<main>${content}</main>
<details class="talk">
  <summary>Messaggi tra pagina e app</summary>
  ${buttons.join('')}
  <ol></ol>
</details>
<script type="module" src="/partner/${script ?? 'partner'}.js"></script>
</body>
</html>`)
}

interface ButtonData {
  /** Goes to the app as it is. */
  message?: string
  /** The page that the app is asked to open. */
  open?: string
}

export function button(label: string, data: ButtonData, attributes = ''): string {
  const values = Object.entries(data).map(([name, value]) => `data-${name}='${escapeQuote(value)}'`)
  return `<button type="button" ${values.join(' ')} ${attributes}>${label}</button>`
}

const escapeQuote = (text: string) => text.replaceAll('&', '&amp;').replaceAll("'", '&#39;')

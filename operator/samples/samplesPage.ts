/*
 * Writes a complete HTML page of paper slips with scannable codes. The work goes down in steps,
 * from the page to lists, slips and single codes, and the markup comes back up joined. Drawing a
 * code is asynchronous, so each level waits for the one below. Orders wait as escaped text in data
 * attributes until the page's own script posts them and reloads.
 */
import { escapeMarkup } from '../../src/core/messages/fillPlaceholders'
import type { PrintedSample } from './PrintedSample'
import { writeCode, type PrintedCode } from './writeCode'

interface SampleList {
  title: string
  samples: readonly PrintedSample[]
}

/** A button that sends the operator an order and then shows the page anew. */
interface PageOrder {
  label: string
  path: string
  body: object
}

interface SamplesPage {
  state: string
  orders: readonly PageOrder[]
  links: readonly { label: string; address: string }[]
  lists: readonly SampleList[]
}

/** Slips of paper for the camera: on the screen, or printed and cut. */
export async function samplesPage({ state, orders, links, lists }: SamplesPage) {
  // `Promise.all` keeps the order of the lists, and one code that can't be drawn fails the whole
  // page.
  const sections = await Promise.all(lists.map(listMarkup))
  return `<!doctype html>
<html lang="it">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Scontrini e biglietti di prova</title>
<link rel="icon" href="data:,">
<link rel="stylesheet" href="/partner/stile/tokens.css">
<link rel="stylesheet" href="/operator/page/operator.css">
<style>
  .slips { display: grid; grid-template-columns: repeat(auto-fill, minmax(280px, 1fr)); gap: 16px; }
  article { break-inside: avoid; overflow-wrap: anywhere; padding: 16px; border: 1px dashed var(--line-strong); background: var(--surface); }
  figure { margin: 0 0 16px; }
  figure svg { display: block; width: 100%; height: auto; }
  figure.QRCODE svg { width: 150px; }
  code { user-select: all; }
</style>
<h1>Scontrini e biglietti di prova</h1>
<p>Inquadra un codice con «Verifica vincite», oppure copia il suo testo.</p>
<p><b>${escapeMarkup(state)}</b></p>
<nav class="row" aria-label="Orologio">${orders.map(orderMarkup).join('\n')}</nav>
<nav class="row" aria-label="App">${links.map(({ label, address }) => `<a class="button" href="${escapeMarkup(address)}">${escapeMarkup(label)}</a>`).join('\n')}</nav>
${sections.join('\n')}
<script>
  for (const button of document.querySelectorAll('[data-path]')) {
    button.addEventListener('click', async () => {
      await fetch(button.dataset.path, { method: 'POST', body: button.dataset.body })
      location.reload()
    })
  }
</script>
</html>`
}

/**
 * The object becomes JSON first and is escaped second. The browser undoes the escaping when the
 * script reads `dataset.body`, so the operator receives the plain JSON.
 */
const orderMarkup = ({ label, path, body }: PageOrder) =>
  `<button type="button" data-path="${escapeMarkup(path)}" data-body="${escapeMarkup(JSON.stringify(body))}">${escapeMarkup(label)}</button>`

async function listMarkup({ title, samples }: SampleList) {
  const slips = await Promise.all(samples.map(slipMarkup))
  return `<h2>${escapeMarkup(title)}</h2>\n<div class="slips">\n${slips.join('\n')}\n</div>`
}

async function slipMarkup({ title, codes, answer }: PrintedSample) {
  const pictures = await Promise.all(codes.map(codeMarkup))
  return `<article>
<h3>${escapeMarkup(title)}</h3>
${pictures.join('\n')}
<p>${escapeMarkup(answer)}</p>
</article>`
}

async function codeMarkup(code: PrintedCode) {
  const { svg } = await writeCode(code)
  // Cuts off whatever precedes the svg element, then turns its fixed size into a view box: a width
  // and height of 50 become "0 0 50 50". Without it the style's width would enlarge the frame but
  // not the drawing.
  const picture = svg
    .slice(svg.indexOf('<svg'))
    .replace(/width="(\d+)" height="(\d+)"/, 'viewBox="0 0 $1 $2"') // so that it can grow
  return `<figure class="${code.format}">${picture}<figcaption>${code.format} <code>${escapeMarkup(code.text)}</code></figcaption></figure>`
}

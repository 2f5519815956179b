/*
 * Turns one draw into a complete HTML page with its styles inside, so that it prints without
 * loading anything else. Each wheel becomes a row, its name as the row's header and its numbers in
 * the order they come.
 */
import { inRome } from '../clock'
import type { marboDraw } from '../draws/marboDraws'

/** The printable page of one Marbo draw, as on the operator's public site. */
export function marboBulletinHtml({ data, ruote }: ReturnType<typeof marboDraw>): string {
  const rows = ruote.map(
    ({ nome, numeriEstratti }) =>
      `<tr><th scope="row">${nome}</th>${numeriEstratti.map((number) => `<td>${number}</td>`).join('')}</tr>`,
  )
  // The date is written in Rome's time and serves as both the page title and the heading.
  const title = `Marbo, estrazione di ${inRome(data).toFormat('cccc d LLLL yyyy')}`
  return `<!doctype html>
<html lang="it">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 32px; font: 16px/1.4 system-ui, sans-serif; color: #0b1f3f }
  h1 { font-size: 22px }
  th { padding-right: 24px; text-align: left }
  td { width: 48px; height: 32px; text-align: center; font-variant-numeric: tabular-nums }
  tr + tr { border-top: 1px solid #eadfce }
  table { border-collapse: collapse }
</style>
</head>
<body>
<h1>${title}</h1>
<table>${rows.join('')}</table>
</body>
</html>`
}

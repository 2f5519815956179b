/*
 * Answers the partner pages that the app opens, together with the scripts and styles they load.
 * Most routes just build a page on request, some giving it the address of the app's resources or
 * the present time, and the service keeps no state of its own. The static files are served from
 * two folders on both the operator's own host and the partner host, through one helper that turns
 * a missing file into a 404.
 */
import { fileURLToPath } from 'node:url'
import { html, OK, text } from '../answers'
import { fileAnswer } from '../fileAnswer'
import type { Operator } from '../Operator'
import { marboRecording, marboVideoPage } from '../resources/marboVideoPage'
import { partnerPage } from '../resources/partnerPages'
import { gamePage } from '../resources/partners/gamePage'
import { shopFinder } from '../resources/partners/shopPages'

/**
 * Resolves against this module, so the folders are found whatever directory the process was
 * started in.
 */
const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const SCRIPTS = folder('../resources/partners/site')
/** The partners' pages have the look of the app around them. */
const STYLES = folder('../../src/styles')

/** Pages that the app frames or sends the player to. */
export function partnerService(operator: Operator) {
  const resourceHost = () => `${operator.origin}/app/`
  operator.answerPartner('GET', '/nivarra', () => html(partnerPage('Nivarra')))
  operator.answerPartner('GET', '/cardessa', () => html(partnerPage('Le novità di Cardessa')))
  operator.answerPartner('GET', '/pallavista', () => html(partnerPage('Pallavista')))
  // The name is not looked at: whichever store is asked for, the same page comes back.
  operator.answerPartner('GET', '/store/:name', () => html(partnerPage('Aggiorna Brivana')))
  operator.answerPartner('GET', '/marbo/video/', () =>
    html(marboVideoPage(resourceHost(), operator.clock.now())),
  )
  // The range header is passed on, since players ask for a video in parts.
  operator.answerPartner('GET', '/marbo/video/estrazione.mp4', ({ headers }) =>
    marboRecording(headers.range),
  )
  operator.answerPartner('GET', '/punti-vendita/', () =>
    shopFinder(resourceHost(), operator.partnerOrigin),
  )
  operator.answerPartner('GET', '/gioco/', () => gamePage(resourceHost()))
  // The game has heard that the player leaves it.
  operator.answerPartner('POST', '/gioco/uscita', () => OK)
  // The game service host has such pages, too.
  for (const site of ['answer', 'answerPartner'] as const) {
    // The file name comes straight from the route, and file puts the slash before it.
    operator[site]('GET', '/partner/:name', ({ params }) => file(SCRIPTS, params.name))
    operator[site]('GET', '/partner/stile/:name', ({ params }) => file(STYLES, params.name))
  }
}

/**
 * fileAnswer gives null or undefined when it has nothing to serve, and that becomes a 404 naming
 * the file.
 */
const file = async (where: string, name = '') =>
  (await fileAnswer(where, `/${name}`)) ?? text(`There is no ${name}`, 404)

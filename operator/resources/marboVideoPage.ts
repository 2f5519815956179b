/*
 * Serves a small video archive: a page that lists the last six draws, and the one recording that
 * plays for them all. Choosing a draw changes the heading and starts the same video from the
 * beginning. The recording is read into memory once, when the module loads, so a new file shows up
 * only after a restart.
 */
import { readFileSync } from 'node:fs'
import { Answer } from '../answers'
import { inRome } from '../clock'
import { lastMarboDrawAt } from '../draws/marboDraws'

const DRAWS_LISTED = 6
const RECORDING = readFileSync(new URL('liveDraw/recording.mp4', import.meta.url))

/** The last draws, each with the same recording: only one was ever made. */
export function marboVideoPage(resourceHost: string, now: number): string {
  const assets = `${resourceHost}info/assets/`
  let drawAt = now
  const days = Array.from({ length: DRAWS_LISTED }, () => {
    // Each search starts one millisecond before the draw found last, as otherwise the same draw
    // could be found again. The list therefore runs from the newest to the oldest.
    drawAt = lastMarboDrawAt(drawAt - 1)
    return inRome(drawAt).toFormat('cccc d LLLL yyyy')
  })
  // The span must come first in the item, with no space before it, because the page's script reads
  // the day from firstChild.
  const rows = days.map(
    (day) => `<li><span>${day}</span><button type="button">Guarda</button></li>`,
  )
  return `<!doctype html>
<html lang="it">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Archivio video del Marbo</title>
<link rel="stylesheet" href="${assets}pagina.css">
<style>
  video { width: 100%; max-height: 100vh; aspect-ratio: 16 / 9; background: #000; }
  h1 { font-size: var(--text-l); }
  span::first-letter { text-transform: uppercase; }
  span { display: block; }
</style>
<video src="estrazione.mp4" poster="${assets}img/tutorial/estrazione.svg#svgView(viewBox(0,176,390,219))"
  controls playsinline></video>
<main>
  <h1>Estrazione di ${days[0]}</h1>
  <ul>${rows.join('')}</ul>
</main>
<script>
  const video = document.querySelector('video')
  for (const row of document.querySelectorAll('li')) {
    row.querySelector('button').onclick = () => {
      document.querySelector('h1').textContent = 'Estrazione di ' + row.firstChild.textContent
      video.currentTime = 0
      video.play()
      scrollTo(0, 0)
    }
  }
</script>
</html>`
}

/** Some browsers play a video only from a server that sends it in pieces. */
export function marboRecording(range = ''): Answer {
  // Only a single range with a first byte is understood: "bytes=0-1" gives two bytes, and
  // "bytes=100-" gives the rest. Any other form, such as "bytes=-500", gets the whole file with
  // status 200.
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  if (first === undefined) return new Answer(200, 'video/mp4', RECORDING)
  const piece = RECORDING.subarray(Number(first), last ? Number(last) + 1 : undefined)
  // The end is counted from the piece itself, as subarray stops at the end of the file even if a
  // later byte was asked for.
  const place = `bytes ${first}-${Number(first) + piece.length - 1}/${RECORDING.length}`
  return new Answer(206, 'video/mp4', piece, { 'content-range': place })
}

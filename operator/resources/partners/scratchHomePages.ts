import type { Answer } from '../../answers'
import { button, partnerDocument } from './partnerDocument'
import { SCRATCH_GAMES } from './scratchGames'

const ROWS = {
  online: {
    title: 'Giochi Scalfito online',
    script: 'scratchHome',
    start: [{ type: 'READY' }], // the script reports the rest, once the player's games are in front
    pageOf: (id: number) => `/scalfito/online/giochi/${id}?mode=tryGame`,
  },
  biglietti: {
    title: 'Biglietti Scalfito',
    script: undefined,
    start: undefined,
    pageOf: (id: number) => `/scalfito/biglietti/giochi/${id}`,
  },
}

/** A row of tickets for the app's home, each of which leads into its showcase. */
export function homeRow(resourceHost: string, tickets: keyof typeof ROWS): Answer {
  const { title, script, start, pageOf } = ROWS[tickets]
  const cards = SCRATCH_GAMES.map(({ id, name, picture }) => {
    const face = `<img src="${resourceHost}info/assets/img/scalfito/${picture}.svg" alt=""><b>${name}</b>`
    return `<li data-game="${id}">${button(face, { open: pageOf(id) }, 'class="scratch"')}</li>`
  })
  return partnerDocument(resourceHost, {
    title,
    script,
    start,
    game: 'scalfito',
    content: `<link rel="stylesheet" href="/partner/scratchHome.css">
<ul class="slider__row">${cards.join('\n')}</ul>`,
  })
}

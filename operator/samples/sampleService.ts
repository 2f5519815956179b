/*
 * Registers one address that answers with a page of sample receipts and tickets. Each request
 * reads the operator's clock, derives the phase of the lottery year from it and collects the
 * samples afresh, then hands everything to the page builder. The page's buttons send orders to
 * other addresses of the operator, and the reload that follows comes back through this handler, so
 * the page shows the new state.
 */
import { html } from '../answers'
import { inRome } from '../clock'
import type { Operator } from '../Operator'
import { lotteryYear } from '../resources/lotteryYear'
import { SOON_GAMES } from '../services/draws/drawSoon'
import { lotteryTicketSamples } from '../services/lotteryCheckService'
import { scratchTicketSamples } from '../services/scratchTicketService'
import { receiptSamples } from '../services/ticketService'
import { samplesPage } from './samplesPage'

const LINKS = [
  { label: 'Tutti gli ordini all’operatore', address: '/operator/' },
  { label: 'Leggi il seriale di un biglietto Nivarra', address: '/#/seriale' },
  { label: 'Sezione degli scontrini', address: '/#/ricevuta' },
  { label: 'Sezione dei biglietti Scalfito', address: '/#/biglietto' },
]

/** Everything that the app's camera can check, on paper. */
export function sampleService(operator: Operator) {
  operator.answer('GET', '/operator/samples', async () => {
    const now = inRome(operator.clock.now())
    // `phases` supplies buttons too: a phase's start is the `now` that its button sends to the
    // clock.
    const { phase, phases } = lotteryYear(now)
    const page = await samplesPage({
      state: `Per l’operatore sono le ${now.toFormat("HH:mm 'di' cccc d LLLL yyyy")}; Nivarra è in ${phase}.`,
      orders: [
        ...SOON_GAMES.map((game) => ({
          label: `Prossima estrazione ${game}`,
          path: '/operator/draw-soon',
          body: { game },
        })),
        ...phases.map(({ name, start }) => ({
          label: `Nivarra ${name}`,
          path: '/operator/clock',
          body: { now: start },
        })),
      ],
      links: LINKS,
      lists: [
        { title: 'Scontrini', samples: receiptSamples(operator) },
        { title: 'Biglietti Scalfito', samples: scratchTicketSamples() },
        { title: 'Biglietti Nivarra', samples: lotteryTicketSamples(operator) },
      ],
    })
    return html(page)
  })
}

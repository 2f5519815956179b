/*
 * Checks which panels the statistics page shows for accepted, refused, broken and empty answers,
 * what an unfolded panel holds and what it reports for tracking. `openPage` replaces the network,
 * mounts the page and waits for the answers. Its `panels` finds the buttons anew at each call.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { CUT, ok, REFUSED, replaceNetwork, type Answers } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import StatsMarbo from './statsMarbo.vue'

/**
 * The offset is written out, so the instant doesn't depend on the time zone of the machine.
 */
const DRAW_AT = Date.parse('2026-06-09T20:00+02:00')
/**
 * Each pair is a number and its value: `[41, 112]` is shown as `41 / 112`.
 */
const wheel = (ruota: string, ...numeri: [number, number][]) => ({ ruota, numeri })
const WHEELS = [wheel('Bari', [41, 112], [33, 87]), wheel('Nazionale', [37, 117])]

async function openPage(answers: Answers) {
  const requests = replaceNetwork(answers)
  const page = mount(StatsMarbo)
  await flushPromises()
  return { page, requests, panels: () => page.findAll('button[aria-expanded]') }
}

it('shows only the lists that were accepted and hold something', async () => {
  // One is refused, one is accepted but lacks its list, one is cut off. The empty `frequenti` has
  // no panel either, but isn't expected to warn.
  for (const list of ['TOP_TEN', 'FREQUENTI_ORO', 'RITARDATARI_ORO']) {
    expectConsole('warn', new RegExp(`${list} (TypeError|HttpFailure)`))
  }
  const { page, requests, panels } = await openPage({
    '/ritardatariAssoluti': ok({ data: DRAW_AT, ritardatari: WHEELS }),
    '/ritardatariTopTen': { ...REFUSED, data: DRAW_AT, ritardatari: WHEELS },
    '/frequenti.json': ok({ data: DRAW_AT, frequenti: [] }),
    '/frequentiOro': ok({ data: DRAW_AT }),
    '/ritardatariOro': CUT,
  })
  expect(requests('/marbo/')).toHaveLength(5)
  expect(panels().map((panel) => panel.text())).toEqual(['Ritardatari Assoluti'])
  expect(page.text()).toContain('Servizio non disponibile.')

  await panels()[0]!.trigger('click')
  expect(page.text()).toContain('Dati aggiornati al concorso del 09/06/2026')
  const rows = page.findAll('tbody tr').map((row) => row.text().replace(/\s+/g, ' '))
  expect(rows).toEqual(['Bari41 / 112', 'Nazionale37 / 117'])
})

it('says that there are no statistics yet when every list is accepted and empty', async () => {
  // One answer serves late and frequent lists alike. An empty array is truthy, so
  // `readWheelRankings` settles on `ritardatari` for all of them.
  const { page } = await openPage({ '/marbo/': ok({ ritardatari: [], frequenti: [] }) })
  expect(page.text()).toContain('Le statistiche saranno disponibili')
  expect(page.text()).not.toContain('Servizio non disponibile.')
})

it('shows every pair of the other lists, and reports what is unfolded, not what is folded', async () => {
  const tracked = hear('TRACKING')
  const { page, panels } = await openPage({
    '/ritardatari': ok({ data: DRAW_AT, ritardatari: WHEELS }),
    '/frequenti': ok({ data: DRAW_AT, frequenti: WHEELS }),
  })
  for (const panel of panels()) {
    // The first click unfolds the panel and the second folds it. Only the two panels with a
    // `trackingKey` report, once each.
    await panel.trigger('click')
    await panel.trigger('click')
  }
  expect(tracked.flat()).toEqual(['GIOCO_MARBO:RITARDATARI', 'GIOCO_MARBO:FREQUENTI'])

  const gold = panels().find((panel) => panel.text() === "Frequenti D'oro")!
  await gold.trigger('click')
  expect(page.text()).toContain('*numero / frequenza')
  // The coin holds the number alone, so the pair is read from its parent. All three pairs appear
  // here, while the table of `Ritardatari Assoluti` shows just the first of each wheel.
  expect(page.findAll('.coin').map((coin) => coin.element.parentElement!.textContent)).toEqual([
    '41/112',
    '33/87',
    '37/117',
  ])
})

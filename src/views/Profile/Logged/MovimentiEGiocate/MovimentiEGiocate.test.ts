/*
 * Runs the whole movements screen against scripted answers of the filter and list services. The
 * tests follow one path: the filters are fetched first, the chosen ones shape the list request,
 * and only applying or removing filters asks for the list again. They also cover a failing filter
 * service, a change of player while the screen is covered, and leaving before the answer. What was
 * sent is read from the account that startMovements returns, which has to be called before the
 * screen is mounted.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { showLayer } from '@/appState'
import { CLIENT, type PlatformSession } from '@/core/store'
import { startMovements } from '../components/TransactionList/testing'
import MovimentiEGiocate from './MovimentiEGiocate.vue'

const month = { label: 'Ultimo mese', value: { time: 1, type: 'months' }, default: true }
const week = { label: 'Ultima settimana', value: { time: 1, type: 'weeks' }, default: false }
/**
 * There is no transaction list here, so the sheet must not offer that group; the first test checks
 * this by its heading.
 */
const filters = {
  esito: 'OK',
  time: [month, week],
  game: [
    { label: '10eMarbo', value: 'DIECIEMARBO', default: false },
    { label: 'Marbo', value: 'MARBO', default: false },
  ],
}

let view: ReturnType<typeof openScreen>
/**
 * Draws both slots whatever "visible" says, so the fields and buttons of the sheet can be found
 * without opening it.
 */
const sheet = {
  props: ['visible'],
  template: '<div><slot name="container" /><slot name="footer" /></div>',
}
const openScreen = () => mount(MovimentiEGiocate, { global: { stubs: { BottomSheetTemp: sheet } } })
/**
 * The whole text has to match, so "Filtri" does not find "Applica Filtri" or "Rimuovi Filtri".
 */
const press = (text: string) =>
  view
    .findAll('button')
    .find((one) => one.text() === text)!
    .trigger('click')
const field = (label: string) =>
  view
    .findAll('label')
    .find((one) => one.text() === label)!
    .find('input')

afterEach(() => view.unmount())

it('asks anew for every choice that is applied, and for none that is not', async () => {
  const account = startMovements({ '/filters': filters, '/list': { esito: 'OK', movements: [] } })
  // Bodies without a game list, such as the filter request, drop out, while an empty list stays as
  // ''. So [''] means one list request for all games.
  const games = () =>
    account.bodies().flatMap((body) => (body as { game?: string[] }).game?.join() ?? [])
  view = openScreen()
  await flushPromises()
  expect(account.bodies()[0]).toEqual({ idRivenditore: '102::B' })
  expect(account.sent[0]?.headers.ZEVOReferer).toMatch(
    /\?idRivenditore=102::B&_=\d+&token=T&idContoGioco=55$/,
  )
  expect(games()).toEqual([''])
  await press('Filtri')
  expect(view.text()).not.toContain('Filtra per movimenti')

  // Ticked in the reverse of the configured order; the request below still names DIECIEMARBO
  // first, because the chosen games are filtered out of the list in its own order.
  await field('Marbo').setValue(true)
  await field('10eMarbo').setValue(true)
  await field('Ultima settimana').setValue(true)
  // Ticking changes only the draft in the sheet: no chip appears and no request goes out until the
  // choice is applied.
  expect(view.findAll('.chip')).toHaveLength(0)
  expect(games()).toEqual([''])

  await press('Applica Filtri')
  await flushPromises()
  expect(games()).toEqual(['', 'DIECIEMARBO,MARBO'])
  expect(view.findAll('.chip').map((one) => one.text())).toEqual(['10eMarbo', 'Marbo'])
  expect(view.find('.filters-bar__now b').text()).toBe('Ultima settimana')

  // Removing goes back to the retailer's own defaults, not to an empty choice, so the period is
  // the last month again.
  await press('Rimuovi Filtri')
  await flushPromises()
  expect(games()).toEqual(['', 'DIECIEMARBO,MARBO', ''])
  expect(view.find('.filters-bar__now').text()).toBe('Giocate: Ultimo mese')
  expect((field('Marbo').element as HTMLInputElement).checked).toBe(false)
})

// A readable refusal is traced as 530, a request that fails as 531.
it.each<[object | number, string]>([
  [{ esito: 'KO' }, '530'],
  [500, '531'],
])('says that there is no list when the filter service answers %o', async (answer, code) => {
  // Answers in a list are used up in turn: the first load fails, and "Riprova" gets the real
  // filters.
  const account = startMovements({
    '/filters': [answer as object, filters],
    '/list': { esito: 'OK', movements: [] },
  })
  view = openScreen()
  await flushPromises()
  expect(account.failures).toEqual([code])
  expect(view.text()).toContain('il Servizio dei movimenti non è disponibile')
  expect(view.find('.filters-bar').exists()).toBe(false)

  await press('Riprova')
  await flushPromises()
  expect(view.text()).toContain('Non sono presenti movimenti')
  expect(view.find('.filters-bar').exists()).toBe(true)
})

it('shows the next player, who has logged in over a showcase, nothing of the one before', async () => {
  const movements = [{ title: 'Vincita Marbo', date: '2024-05-19T20:31:05', amount: 1200 }]
  const account = startMovements({
    '/filters': filters,
    '/list': [
      { esito: 'OK', movements },
      { esito: 'OK', movements: [] },
    ],
  })
  view = openScreen()
  await flushPromises()
  expect(view.text()).toContain('Vincita Marbo')

  // Another layer now covers the screen. The change of player must not cause requests yet, so the
  // count stays at the two already sent, filters and list.
  showLayer('stack')
  CLIENT.stateClient = { idContoGioco: '77', token: 'U' } as PlatformSession
  await flushPromises()
  expect(account.sent).toHaveLength(2)

  showLayer('main')
  await nextTick()
  // Read after one tick, before the new answers are in: the old movements must go at once, not
  // only when the new list replaces them.
  expect(view.text()).not.toContain('Vincita Marbo')
  await flushPromises()
  // The first two bodies belong to the previous player. Filters are fetched anew before the list,
  // since the next player may be with another retailer.
  expect(account.bodies().slice(2)).toEqual([
    { idRivenditore: '102::B' },
    expect.objectContaining({ idContoGioco: '77', token: 'U' }),
  ])
})

it('releases the screen when the player leaves before the answer', async () => {
  const { loading } = startMovements({ '/filters': filters })
  view = openScreen()
  expect(loading.isLoading()).toBe(true)
  view.unmount()
  expect(loading.isLoading()).toBe(false)
  // The late answer must not bring the loading screen back.
  await flushPromises()
  expect(loading.isLoading()).toBe(false)
})

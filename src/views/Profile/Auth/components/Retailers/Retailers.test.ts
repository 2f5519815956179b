import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { RetailerBonusConfiguration } from '@/components/shared/CmsBonusBanner/retailerBonuses'
import type { AuthModalType } from '@/core/constants'
import { toDateTime } from '@/core/dates/dateTime'
import { instanceServices } from '@/core/instanceServices'
import type { Retailer } from '@/core/store'
import { stubService } from '@/testing/stubService'
import Retailers from './Retailers.vue'

vi.mock('@/appComputed', () => ({
  schedulerContent: { value: { timestamp: toDateTime('2025-03-03T12:00') } },
}))

const retailer = (codice: string, nome: string, game: string, more: object = {}): Retailer => ({
  codice,
  nome,
  game,
  order: codice,
  _enabled: '1',
  ...more,
})

const ALL = [
  retailer('30::a', 'Trecorti', 'SCF-KDV'),
  retailer('20::a', 'Solevasto', 'ZEVO-SCF'),
  retailer('10::a', 'Ormavero', 'ZEVO', {
    registration_url: { _migrazione_popup: '3', __text: 'https://ormavero/registrazione' },
  }),
  retailer('40::a', 'Boscolieto', 'SCF', { _enabled: '0' }),
  retailer('50::a', 'Miravalco', 'SCF'),
]

const promotion = (nome: string, idRivenditori: string[], dataFine = '31/12/2030') => ({
  nome,
  codiceFiltro: nome.toUpperCase(),
  idRivenditori,
  scheduler: { enabled: true, dataInizio: '01/01/2020', dataFine },
  descrizione: `${nome} per te`,
})
const BONUSES: RetailerBonusConfiguration = {
  rivenditori: {
    titoloFiltro: 'Filtra per promozioni',
    promo: [
      promotion('Benvenuto', ['10', '20']),
      promotion('Ricarica', ['20']),
      promotion('Festa', ['30'], '31/12/2021'),
      promotion('Chiuso', ['40']),
    ],
    multiPromoConfig: { descrizione: 'Due bonus', descrizioneBonusPerRivenditore: [] },
  },
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(BONUSES))))
})
afterEach(() => {
  vi.clearAllTimers()
  delete instanceServices.ResellerFilterService
  document.body.innerHTML = ''
})

async function openList(currentView: AuthModalType = 'RETAILERS', retailers = ALL) {
  const list = mount(Retailers, {
    attachTo: document.body,
    props: {
      currentView,
      embedded: false,
      retailers,
      cmsConfig: { register: { filterNumberListResellers: 9 } },
      parentConfig: { retailers: { mainRetailersCodes: ['50::a'] } },
      openListResellers: false,
    },
  })
  await flushPromises()
  const sheet = () => document.querySelector<HTMLElement>('.bottom-sheet')!
  return {
    list,
    names: () => list.findAll('.reseller-card img').map((logo) => logo.attributes('alt')),
    count: () => list.find('.filters b'),
    async search(text: string) {
      await list.get('input').setValue(text)
      vi.advanceTimersByTime(500)
      await flushPromises()
    },
    async filter(...labels: string[]) {
      await list.get('.filters').trigger('click')
      for (const label of sheet().querySelectorAll('label')) {
        if (labels.includes(label.textContent.trim())) label.querySelector('input')!.click()
      }
      await flushPromises()
      const [, apply] = sheet().querySelectorAll<HTMLElement>('footer button')
      apply!.click()
      await flushPromises()
    },
    offeredFilters: () =>
      [...sheet().querySelectorAll('label')].map((one) => one.textContent.trim()),
  }
}

it('finds retailers by a search or by filters, of which one clears the other', async () => {
  const { list, names, count, search, filter, offeredFilters } = await openList()
  expect(names()).toEqual(['Ormavero', 'Solevasto', 'Trecorti'])

  await filter('Scalfito', 'Benvenuto')
  expect(offeredFilters()).toEqual(['Giochi Marbo', 'Scalfito', 'Nivarra', 'Benvenuto', 'Ricarica'])
  expect(names()).toEqual(['Solevasto'])
  expect(count().text()).toBe('2')

  await search('  CORTI ')
  expect(names()).toEqual(['Trecorti'])
  expect(count().exists()).toBe(false)

  await filter('Giochi Marbo', 'Nivarra')
  expect(names()).toEqual(['Ormavero', 'Solevasto', 'Trecorti'])
  expect(list.get('input').element.value).toBe('')

  await search('nessuno')
  expect(list.text()).toContain('Nessun rivenditore corrisponde')
  list.unmount()
})

it('labels the cards with the promotions of the day', async () => {
  const { list } = await openList()
  const texts = list
    .findAll('.reseller-card')
    .map((card) => card.findAll('b, small').map((one) => one.text()))
  expect(texts).toEqual([
    ['Benvenuto', 'Benvenuto per te'],
    ['Benvenuto', 'Ricarica', 'Due bonus'],
    [],
  ])
  list.unmount()
})

it('says where a registration leads before it opens the page', async () => {
  const execAction = vi.fn()
  stubService('ActionsService', { execAction })
  const { list } = await openList('REGISTER')
  await list.get('.reseller-card').trigger('click')
  vi.advanceTimersByTime(2900)
  await flushPromises()
  expect(execAction).not.toHaveBeenCalled()
  vi.advanceTimersByTime(200)
  await flushPromises()
  expect(execAction).toHaveBeenCalledWith('OPEN-LINK-EXT', {
    link: 'https://ormavero/registrazione',
    target: 'inAppBrowser',
  })
  list.unmount()
})

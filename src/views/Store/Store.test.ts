/*
 * Mounts the store around a small screen that prints its block of the store file, with `fetch`
 * answered from a table of address parts. The first tests follow the store file: waiting for the
 * start, falling back to the copy in the remote configuration, and a late answer. The last one
 * enters three times on the same store model, to see what is asked again and what is kept.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { useStoreLayout } from '@/components/shared/store/storeContext'
import StoreEntries from '@/components/shared/store/StoreEntries.vue'
import Loading from '@/components/ui/Loading.vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import '@/core/coreControllers'
import { instanceServices } from '@/core/instanceServices'
import { storeModel } from '@/services/store/StoreModel'
import Store from './Store.vue'

enableAutoUnmount(afterEach)

type Reply = () => Response | Promise<Response>

/**
 * Gives a function and not a response, because the body of a `Response` can be read only once.
 */
const reply = (body: unknown) => () => new Response(JSON.stringify(body))
const broken = () => new Response('', { status: 500 })
const storeFile = (note: string) => ({ components: { QuickQR: { note } } })
const entry = (componentName: string) => ({ componentName, position: 0, visible: true })
/**
 * "unknown" has no component, and "constructor" exists on every plain object without being one;
 * neither may draw anything.
 */
const MyCart = { components: ['QuickQR', 'unknown', 'constructor'].map(entry) }

/** Shows the block that the store file has for it. */
const QuickQR = defineComponent((props) => () => h('p', JSON.stringify(props.componentConfigCMS)), {
  props: { componentConfigCMS: { type: Object, default: null } },
})
const screen = defineComponent(() => {
  const layout = useStoreLayout('MyCart')
  return () =>
    h('div', h(StoreEntries, { entries: layout.value?.components, components: { QuickQR } }))
})

async function enterStore(replies: Record<string, Reply>) {
  const asked: string[] = []
  vi.stubGlobal('fetch', (address: string) => {
    asked.push(address)
    // The first part found in the address wins, so a longer part must be listed before a shorter
    // one that it contains. An address that matches none gets a 500.
    const known = Object.entries(replies).find(([part]) => address.includes(part))
    return Promise.resolve((known?.[1] ?? broken)())
  })
  const routes = [{ path: '/', component: screen }]
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push('/')
  const store = mount(Store, { global: { plugins: [router] } })
  await flushPromises()
  // Counts only the requests of this entry, as `asked` is new at each call.
  return { store, count: (part: string) => asked.filter((one) => one.includes(part)).length }
}

beforeEach(() => {
  appState.allLoaded = true
  appState.remoteConfig = { storesConfigurations: { MyCart, defaultConfigCMS: storeFile('copy') } }
  // The model outlives a mounted store, so without this the draw times of one test would reach the
  // next.
  delete instanceServices.StoreModel
})

it('waits for the start, then gives each known entry only the inputs that it declares', async () => {
  // Set before entering: the store then shows its loader and asks for nothing.
  appState.allLoaded = false
  const { store, count } = await enterStore({ storeConfig: reply(storeFile('{hostResource}a')) })
  expect(store.findComponent(Loading).exists()).toBe(true)
  expect(count('postLogon')).toBe(0)

  appState.allLoaded = true
  await flushPromises()
  // One paragraph in all, and no attributes on it: an input that `QuickQR` does not declare would
  // have landed there.
  expect(store.findAll('p').map((one) => one.html())).toEqual([
    `<p>{"note":"${ZEVO_CONFIGURATIONS.hostResource}a"}</p>`,
  ])
  expect(count('storeConfig')).toBe(1)
})

// An empty file counts as none. In the last two rows the copy is no use either, and "banners"
// stands in neither the answer nor the copy.
it.each([
  ['fails', broken, storeFile('copy'), 'copy'],
  ['is empty', reply({}), storeFile('copy'), 'copy'],
  ['fails and has no copy', broken, undefined, 'banners'],
  ['is empty, as its copy', reply({}), {}, 'banners'],
])('shows its screens when the store file %s', async (_case, storeConfig, copy, shown) => {
  appState.remoteConfig = { storesConfigurations: { MyCart, defaultConfigCMS: copy } }
  const { store } = await enterStore({ storeConfig })
  expect(store.text()).toContain(shown)
})

it('does without a slow store file until it comes', async () => {
  // Only these two are faked; the rest stays real so that `flushPromises` can still settle.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  let answer: (response: Response) => void = () => {}
  const { store } = await enterStore({ storeConfig: () => new Promise((send) => (answer = send)) })
  expect(store.findComponent(Loading).exists()).toBe(true)

  // After four seconds the loader has given way to the copy, while the request is still open.
  await vi.advanceTimersByTimeAsync(4_000)
  expect(store.text()).toContain('copy')

  // The late file is not lost: it replaces the copy on the screen already shown.
  answer(reply(storeFile('late'))())
  await flushPromises()
  expect(store.text()).toContain('late')
})

it('asks for the draw times until it has them, and for the Vure at every entry', async () => {
  const orariEstrazioni = { prima: '13:00', seconda: '20:30' }
  // Only MARBO changes between the entries. The other two stay on, so a false status at the end
  // shows that they do not decide it.
  const enter = (messaggio: string | null, hasVure: boolean) => {
    const offered = { gongAbilitato: true }
    const MARBO = { gongAbilitato: hasVure }
    const parametriGiocoPerTipoGiocata = { FREQUENTE: offered, IMMEDIATA: offered, MARBO }
    // The daily key comes first, since its address contains "postLogon" as well.
    return enterStore({
      'daily/postLogon': reply({ esito: 'OK', messaggio, orariEstrazioni }),
      postLogon: reply({ esito: 'OK', messaggio: null, parametriGiocoPerTipoGiocata }),
    })
  }

  // A message beside the draw times makes them count as not received, though the answer holds them
  // and says OK.
  await enter('CHIUSO', true)
  expect(storeModel()).toEqual({
    orariEstrazioniDorabella: null,
    dieciEmarbo: { gongStatus: true },
  })

  // This entry gets the times; the next one keeps them without asking, yet takes the new status of
  // the Vure.
  await enter(null, true)
  const { count } = await enter(null, false)
  expect(count('daily/postLogon')).toBe(0)
  expect(storeModel()).toEqual({
    orariEstrazioniDorabella: orariEstrazioni,
    dieciEmarbo: { gongStatus: false },
  })
})

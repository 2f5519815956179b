/*
 * Mounts the details page with a stubbed `fetch` and checks what it shows from three sources: the
 * page file, the settings in the remote configuration and the configuration's own copy of the
 * file. `configure` replaces the shared configuration, `open` mounts the page, and `parts` reads
 * headings and buttons in document order. The configuration may change after mounting, and the
 * page has to follow.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { routeLocationKey } from 'vue-router'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { toDateTime } from '@/core/dates/dateTime'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { expectConsole } from '@/testing/expectConsole'
import NivarraDetails from './NivarraDetails.vue'

enableAutoUnmount(afterEach)

/**
 * A page file with one link, a member that no component draws, and a banner with one label for the
 * sale and one for other times.
 */
const pageFile = (title: string) => ({
  contents: {
    links: { contents: [{ title, position: 0 }] },
    somethingNew: {},
    bannerNivarra: { button: true, label: 'Scopri', labelOn: 'Acquista' },
    breadcrumb: { config: { title: 'Nivarra' } },
  },
})
/**
 * The clock set in `beforeEach`, 10 November, lies within this phase; a test that moves it to 10
 * December leaves the phase.
 */
const monthRange = [{ start: '2025-10-01', end: '2025-12-01', val: 'FASE1' }]
const HOME = { globalConfigurations: { nivarraVisibility: { monthRange } } }

const fetchFile = vi.fn<() => Promise<Response>>()

beforeEach(() => {
  fetchFile.mockReset()
  // Builds a new `Response` for each call, because the body of a response can be read only once.
  fetchFile.mockImplementation(() => Promise.resolve(Response.json(pageFile('Regole'))))
  vi.stubGlobal('fetch', fetchFile)
  appState.timeStampServer = toDateTime('2025-11-10T10:00')
})

afterEach(() => {
  appState.remoteConfig = appState.timeStampServer = null
})

/**
 * Replaces the whole configuration but keeps the sales phases, so a call without
 * `nivarraDetailsConfig` takes the settings away.
 */
const configure = (configuration: RemoteConfiguration) =>
  (appState.remoteConfig = { HOME_CONFIGURATIONS_CMS: HOME, ...configuration })

async function open() {
  // Gives the page just the current route, under vue-router's own injection key, so no router is
  // needed.
  const provide = { [routeLocationKey as symbol]: { name: 'nivarra' } }
  const page = mount(NivarraDetails, { global: { provide } })
  await flushPromises()
  return { page, parts: () => page.findAll('h1, button').map((part) => part.text()) }
}

it('offers tickets as long as they are sold', async () => {
  configure({ nivarraDetailsConfig: { config: {} } })
  const { parts } = await open()
  expect(parts()).toEqual(['Acquista', 'Nivarra', 'Regole'])

  appState.timeStampServer = toDateTime('2025-12-10T10:00')
  await nextTick()
  // The label changes with the clock alone, after one tick and without a new configuration.
  expect(parts()).toEqual(['Scopri', 'Nivarra', 'Regole'])
})

it('is shown only with its settings, which override all but the banner and the links', async () => {
  const { page, parts } = await open()
  expect(page.find('[role=status]').exists()).toBe(true) // the configuration is still to come
  configure({})
  await flushPromises()
  expect(page.find('[role=status]').exists()).toBe(false)
  // With a configuration but no settings the page stays empty and does not even ask for its file.
  expect([parts(), fetchFile.mock.calls]).toEqual([[], []])

  // These contents replace the file's as a whole, and the order of their keys is the order on the
  // page: 'Finale' now comes before the banner. The label 'No' has no effect, as banner and links
  // are still taken from the file.
  const contents = { breadcrumb: { config: { title: 'Finale' } }, bannerNivarra: { label: 'No' } }
  configure({ nivarraDetailsConfig: { config: { contents } } })
  await flushPromises()
  expect(parts()).toEqual(['Finale', 'Acquista', 'Regole'])

  fetchFile.mockImplementation(() => Promise.resolve(Response.json(pageFile('Nuove regole'))))
  // Settings without `contents` let the file's own order and title show again, and the changed
  // settings lead to a new file being read.
  configure({ nivarraDetailsConfig: { config: { edition: 2 } } })
  await flushPromises()
  expect(parts()).toEqual(['Acquista', 'Nivarra', 'Nuove regole'])
})

it('takes the copy in the configuration when the page file does not come', async () => {
  expectConsole('warn', /page document/)
  // `fetch` rejects with a `TypeError` when the network fails.
  fetchFile.mockRejectedValue(new TypeError())
  const nivarraDefaultConfigCMS = pageFile('Copia')
  configure({ nivarraDetailsConfig: { config: {} }, nivarraDefaultConfigCMS })
  const { parts } = await open()
  expect(parts()).toEqual(['Acquista', 'Nivarra', 'Copia'])
})

it('offers to try again when its file has nothing to show', async () => {
  configure({ nivarraDetailsConfig: { config: {} } })
  // Only the first answer is empty; the retry falls back to the page file set in `beforeEach`.
  fetchFile.mockImplementationOnce(() => Promise.resolve(Response.json({})))
  const { page, parts } = await open()
  expect(parts()).toEqual(['Riprova'])
  await page.get('button').trigger('click')
  await flushPromises()
  expect(parts()).toEqual(['Acquista', 'Nivarra', 'Regole'])
})

/*
 * Checks how `screenLayout` chooses between the configured and the built-in layout, orders the
 * entries and merges the store file into them. The helpers build a remote configuration from
 * layouts and a store file, and mostly compare the component names in the order drawn.
 */
import { expect, it } from 'vitest'
import { defaultStoresConfigurations } from './defaultStoresConfigurations'
import { screenLayout, type StoreScreen } from './screenLayout'

const entry = (componentName: string, position: number, more = {}) => ({
  componentName,
  position,
  visible: true,
  ...more,
})

const layoutOf = (screen: StoreScreen, storesConfigurations: unknown, storeFile: object = {}) =>
  screenLayout(screen, { storesConfigurations, STORE_CONFIGURATIONS_CMS: storeFile })

const namesOf = (...inputs: Parameters<typeof layoutOf>) =>
  layoutOf(...inputs)?.components.map(({ componentName }) => componentName)

it('orders the visible entries, equal positions as listed, and leaves the document alone', () => {
  // Frozen, so that sorting or filtering the list in place would throw. The null stands for a
  // damaged entry, which must be dropped without harm to the others.
  const components = Object.freeze([
    entry('last', 9),
    entry('hidden', 0, { visible: false }),
    null,
    entry('b', 1),
    entry('a', 1),
  ])
  const stores = { MyArchive: { Online: { ArchivioNivarra: { components } } } }
  // `b` and `a` share position 1 and keep their listed order; `last` follows with 9.
  expect(namesOf('ArchivioNivarra', stores)).toEqual(['b', 'a', 'last'])
})

it.each([
  ['no layouts', undefined],
  ['no member', {}],
  ['no list', { HomeStore: { components: 'none' } }],
])('takes the built-in layout as it stands, hosts filled in, with %s', (_case, stores) => {
  // The first four names are left out of the comparison.
  expect(namesOf('HomeStore', stores)?.slice(4)).toEqual([
    'preferite_cercaPDV',
    'giocoOnline',
    'preferiteBox',
    'archivioBoxOnline',
    'archivioBox',
    'cartBox',
  ])
  expect(JSON.stringify(layoutOf('HomeStore', stores))).not.toContain('{host')
})

it('lets the store file replace whole members of the home', () => {
  const { storesConfigurations: stores } = defaultStoresConfigurations()
  const storeFile = { HomeStore: { components: [entry('cartBox', 2), entry('Breadcrumb', 1)] } }

  // The replacing list is sorted as well: `Breadcrumb` at 1 comes before `cartBox` at 2, though
  // listed after it.
  expect(namesOf('HomeStore', stores, storeFile)).toEqual(['Breadcrumb', 'cartBox'])
  // `toBe` asks for the same object: a member that the store file doesn't name is passed on
  // uncopied.
  expect(layoutOf('HomeStore', stores, storeFile)?.pageOptions).toBe(stores.HomeStore.pageOptions)
})

it("lays the store file's view over the favourites, which are built in without it", () => {
  const config = { title: 'Le mie', back: true }
  const stores = { Favorite: { components: [entry('Breadcrumb', 0, { config })] } }
  const storeFile = { View: { Favorite: { Breadcrumb: { title: 'Del cuore' } } } }

  expect(layoutOf('Favorite', stores, storeFile)?.components).toMatchObject([
    { config: { title: 'Del cuore', back: true } },
  ])
  // The merge must build a new `config`, or the change would leak into the configuration it came
  // from.
  expect(config.title).toBe('Le mie')
  // With no `Favorite` in the view the configured layout is dropped, and `FavoriteCards` shows
  // that the built-in one took its place.
  expect(namesOf('Favorite', stores, { View: {} })).toEqual(['Breadcrumb', 'FavoriteCards'])
})

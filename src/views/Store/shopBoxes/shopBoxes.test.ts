/*
 * Mounts the two shop boxes and checks what they draw, ask for and store. The near-shops box runs
 * against a mocked geolocation and a stubbed fetch, so one test can follow a position from the
 * phone into the request and then into the list. The preference in localStorage links the parts:
 * it decides whether mounting asks for the position, and the outcome rewrites it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import '@/core/coreControllers'
import { platform, PlatformError } from '@/platform'
import NearPdv from './NearPdv.vue'
import ServicesPdv from './ServicesPdv.vue'

enableAutoUnmount(afterEach)

const PREFERENCE = 'nearPdvPreference'
const preference = (geoLocalizzation: boolean) => JSON.stringify({ geoLocalizzation })

async function showNearPdv() {
  const box = mount(NearPdv, {
    props: {
      componentConfig: {
        query_slgraph: { variables: { raggio: 5 } },
        numberShowNearPdv: 2,
        empty_text: 'Nessun punto vendita',
      },
      remoteConfig: { services: { urlRemoteStoreLocator: { nearPdv: { value: '/slgraph' } } } },
    },
  })
  await flushPromises()
  return box
}

// Codes 1, 2 and 3 have their own message; 0, 5 and undefined share the general one. Just 2 and 3
// leave the stored consent at true.
it.each([
  [1, false, 'abilita la geolocalizzazione'],
  [2, true, 'Impossibile rilevare la posizione al momento.'],
  [3, true, 'Ci dispiace'],
  [0, false, 'Geolocalizzazione non disponibile.'],
  [5, false, 'Geolocalizzazione non disponibile.'],
  [undefined, false, 'Geolocalizzazione non disponibile.'],
])('after the position error %s the preference is %s', async (code, isKept, text) => {
  // With consent stored, mounting alone asks for the position, so the rejection arrives without a
  // tap.
  localStorage.setItem(PREFERENCE, preference(true))
  const error = new PlatformError('geolocation', 'refused', { code })
  vi.spyOn(platform.geolocation, 'getPosition').mockRejectedValue(error)
  const box = await showNearPdv()

  expect(box.get('.error').text()).toContain(text)
  expect(localStorage.getItem(PREFERENCE)).toBe(preference(isKept))
})

it.each([
  ['three shops', [1, 2, 3].map((id_ps) => ({ id_ps, indirizzo: `Via ${id_ps}` })), 'Via 1Via 2'],
  ['no shop', [], 'Nessun punto vendita'],
  ['nonsense', null, 'Nessun punto vendita'],
])('asks once on a double tap, and shows an answer of %s', async (_case, pdvs, text) => {
  // Cut JSON must count as no consent: nothing is asked until the tap, and the found position then
  // overwrites it.
  localStorage.setItem(PREFERENCE, '{"geoLoc')
  const getPosition = vi
    .spyOn(platform.geolocation, 'getPosition')
    .mockResolvedValue({ latitude: 41.9, longitude: 12.5 })
  const bodies: unknown[] = []
  vi.stubGlobal('fetch', (_address: string, { body }: { body: string }) => {
    bodies.push(JSON.parse(body))
    return Promise.resolve(new Response(JSON.stringify({ data: { list: { pdvs } } })))
  })
  const box = await showNearPdv()
  expect(getPosition).not.toHaveBeenCalled()

  const button = box.get('button')
  // Both clicks fire before the mocked position can settle, so the second meets a search that is
  // still asking.
  await Promise.all([button.trigger('click'), button.trigger('click')])
  await flushPromises()
  expect(getPosition.mock.calls).toEqual([[20_000]])
  expect(bodies).toEqual([{ variables: { raggio: 5, latitudine: 41.9, longitudine: 12.5 } }])
  // Of three shops two are drawn, because numberShowNearPdv is 2.
  expect(box.text()).toBe(text)
  expect(localStorage.getItem(PREFERENCE)).toBe(preference(true))
})

it('draws the services only when the store file says so, and only kinds that it knows', () => {
  const contents = [
    { type: 'infoBox', description: 'Wifi' },
    { type: 'video', description: 'Film' },
  ]
  // A missing file and one without `visible` both draw nothing. In the third, the video is left
  // out.
  const blocks = [null, { contents }, { contents, visible: true }]
  expect(
    blocks.map((componentConfigCMS) =>
      mount(ServicesPdv, { props: { componentConfigCMS } }).text(),
    ),
  ).toEqual(['', '', 'Wifi'])
})

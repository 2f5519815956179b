/*
 * Mounts the page with scanner, server answer and services stubbed, and checks which query a
 * scanned serial ends up as. `readSerial` takes one serial down that path and returns the query of
 * the last `execAction`; the table feeds it serials and link types.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { stubService } from '@/testing/stubService'
import VerifyKDV from './VerifyKDV.vue'

enableAutoUnmount(afterEach)
afterEach(() => Object.assign(appState, { allLoaded: false, remoteConfig: null }))

/** Reads a serial for the configured page, and gives what is opened. */
async function readSerial(serial: string, type: string) {
  const document = { header: {}, result: { type, target: 'https://a.it/seriale' } }
  // A response's body can be read only once, so each call builds a new one.
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(document))))
  vi.stubGlobal('VrtScanner', {
    scan: (answer: (words: unknown[]) => void) => answer(['SCANRESULT_ACTION', serial]),
  })
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  const { technicalTracking } = stubService('InfoDevice', { technicalTracking: vi.fn() })
  Object.assign(appState, { allLoaded: true, remoteConfig: {} })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', name: 'verifyKDV', component: VerifyKDV }],
  })
  await router.push('/')
  mount(VerifyKDV, { global: { plugins: [router] } })
  // The answer passes through promises, which must settle before the calls are checked.
  await flushPromises()
  expect(technicalTracking).toHaveBeenCalledWith('putAttribute', 'vv:scan', [
    { name: 'Response', data: 'success-KDV' },
    { name: 'Type', data: 'OCR' },
  ])
  const [, { query }] = execAction.mock.lastCall as [string, { query: unknown }]
  return query
}

// A space parts `serie` from `numero`. Only the external type gets them percent-encoded: `A&x=1
// 5#` becomes `A%26x%3D1` and `5%23`.
it.each([
  ['A 000001', 'OPEN-LINK-INT', { serie: 'A', numero: '000001' }],
  ['A000001', 'OPEN-LINK-INT', { serie: 'A000001' }],
  ['A&x=1 5#', 'OPEN-LINK-INT', { serie: 'A&x=1', numero: '5#' }],
  ['A&x=1 5#', 'OPEN-LINK-EXT', { serie: 'A%26x%3D1', numero: '5%23' }],
])('hands the serial %s to a page of the type %s', async (serial, type, query) => {
  // `toEqual` also accepts a `numero` that is present but undefined.
  expect(await readSerial(serial, type)).toEqual(query)
  expect(localStorage.getItem('VVAudioStatus')).toBeNull()
})

/*
 * Drives the scanner screen with a fake camera: the test calls the callback that the screen has
 * handed to `scan` and then looks at the route, the dialogs and the actions. Results open as a
 * child route, so the scanner stays mounted beneath them and opens its camera again on the way
 * back.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import '@/core/coreControllers'
import { AppDialog } from '@/services/AppDialog'
import { stubService } from '@/testing/stubService'
import TicketsScans from './TicketsScans.vue'

enableAutoUnmount(afterEach)

const LINK = { type: 'OPEN-LINK-INT', target: '{hostResource}info/pages/a/b.html' }
const nothing = { render: () => null }

/**
 * Each `fetch` takes the next document from the front; an undefined one or an empty queue gives a
 * 404.
 */
let documents: unknown[]
beforeEach(() => {
  documents = []
  vi.stubGlobal('fetch', () => {
    const document = documents.shift()
    return Promise.resolve(new Response(JSON.stringify(document), { status: document ? 200 : 404 }))
  })
})

/** Opens the scanner on a phone. `answer` and `fail` are the latest camera's. */
async function openScanner() {
  // The camera gets two callbacks and a list with one text, the screen's model as JSON.
  const scan = vi.fn<(...call: [(answer: unknown[]) => void, () => void, [string]]) => void>()
  vi.stubGlobal('QRCodeScanner', { scan })
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  const dialogs = stubService('AppDialog', new AppDialog())
  const path = '/result/:qrCode/:type/:error'
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', component: nothing },
      {
        path: '/scan',
        name: 'TicketsScans',
        component: TicketsScans,
        children: [{ path, name: 'qrScanResult', component: nothing }],
      },
    ],
  })
  await router.push('/scan')
  mount(() => h(RouterView), { global: { plugins: [router] } })
  await flushPromises()
  const answer = async (...words: unknown[]) => {
    // The camera passes all its words as one array. `lastCall` is read at the moment of the
    // answer, so after a reopening it means the newest camera.
    scan.mock.lastCall![0](words)
    await flushPromises()
  }
  return { router, scan, answer, execAction, dialogs }
}

/**
 * The result route has three required parts, so a refusal fills the first two with "-".
 */
const refusal = (error: string) => ({ qrCode: '-', type: '-', error })

// An object is the expected result route, a text the dialog shown after going back, and undefined
// a return without a word. The first code is full of characters with a meaning in addresses, and
// has to arrive unchanged.
it.each([
  [
    ['SCANRESULT_ACTION', 'QRCODE', '<b>../%2F?#'],
    { qrCode: '<b>../%2F?#', type: 'QRCODE', error: 'false' },
  ],
  [['SCANRESULT_ACTION', 'CODE128', '123'], refusal('BARCODE_NON_GESTITO')],
  [['SCANRESULT_ACTION', 'ITF', '123'], refusal('BARCODE_NON_GESTITO')],
  [['SCANRESULT_ACTION', 'PDF417', '123'], refusal('TIPOLOGIA_NON_GESTITA')],
  [['ENTERCODE_ACTION'], refusal('TIPOLOGIA_NON_GESTITA')],
  [['SCANRESULT_ACTION', 'EAN13', '123'], 'Formato non valido.'],
  [['SCANRESULT_ACTION', 'QRCODE', ''], 'Formato non valido.'],
  [['SOMETHING'], 'Scansione non avvenuta'],
  [['BACK_ACTION'], undefined],
  [['HOWITWORKS_ACTION'], undefined], // no document says where the link leads
])('after %j leads to the result, or back with a message', async (words, outcome) => {
  const { router, answer, dialogs } = await openScanner()
  await answer(...words)
  const { path, params } = router.currentRoute.value
  if (typeof outcome === 'object') return expect(params).toEqual(outcome)
  expect(path).toBe('/')
  expect(dialogs.model.map(({ description }) => description)).toEqual(outcome ? [outcome] : [])
})

it('opens again after a result with the latest texts, and keeps them when no file comes', async () => {
  // The first request brings a title and a link; the next two fail.
  documents = [{ header: { title: 'Uno' }, buttonLeft: LINK }, undefined, undefined]
  const { router, scan, answer, execAction } = await openScanner()
  await answer('SCANRESULT_ACTION', 'QRCODE', 'A')
  // Showing the result must not start the camera again, though its screen is still mounted.
  expect(scan).toHaveBeenCalledOnce()

  router.back()
  await flushPromises()
  const titles = scan.mock.calls.map(([, , [model]]) => JSON.parse(model).header.title as string)
  // The second opening has the title of the first document, not the built-in one.
  expect(titles).toEqual(['Uno', 'Uno'])

  await answer('HOWITWORKS_ACTION')
  // The link keeps the document's path, with `{hostResource}` replaced by a web address.
  const link = expect.stringMatching(/^https?:.*info\/pages\/a\/b\.html$/) as string
  expect(execAction).toHaveBeenCalledWith('OPEN-LINK-INT', { link, target: link })
})

// `scan` cannot be called back, so its callback still works after the screen has gone. Neither a
// good code nor an unknown word may then move the route or open a dialog.
it('drops the answer of a camera whose screen has gone', async () => {
  const { router, answer, dialogs } = await openScanner()
  await router.push('/')
  await answer('SCANRESULT_ACTION', 'QRCODE', 'A')
  await answer('SOMETHING')
  expect(router.currentRoute.value.path).toBe('/')
  expect(dialogs.model).toEqual([])
})

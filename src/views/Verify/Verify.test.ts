/*
 * Drives the Verify screen through a stubbed phone camera and checks where the player ends up,
 * what is traced and what the camera is given to show. `openVerify` sets the app state, mounts the
 * screen behind an in-memory router and hands back handles that answer or fail the latest scan.
 * The texts come from `documents`, a queue that the stubbed `fetch` empties one request at a time,
 * so a test that opens the camera twice has to refill it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { BUS } from '@/core/events/viewBus'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import Verify from './Verify.vue'
import { useVerifyContext, type VerifyContext } from './verifyContext'

enableAutoUnmount(afterEach)
// `appState` is one object for the whole module, so what a test switches on, such as `local`,
// would otherwise decide which screen the next test gets.
afterEach(() => Object.assign(appState, { allLoaded: false, remoteConfig: null, local: false }))

const DOCUMENT = {
  header: { title: 'Titolo', description: 'Testo', info: 'Consiglio', audioEnabled: true },
  noCamera: { title: 'Niente', description: 'Niente fotocamera' },
  buttonLeft: { title: 'Dove', type: 'OPEN-SECTION', target: 'dove' },
  buttonRight: { title: 'Digita' },
  footerBanner: { linkImage: '{hostResource}a.svg', type: 'OPEN-LINK-EXT', target: 'https://b.it' },
}
const BANNER = expect.objectContaining({ target: 'https://b.it' }) as unknown
const TICKET_LINK = 'https://qr.nivarra.example/qr?s=A&n=000001'

let documents: unknown[]
let context: VerifyContext
beforeEach(() => {
  documents = [DOCUMENT]
  vi.stubGlobal('fetch', async () => {
    // Awaiting the shifted entry lets a test queue a promise and decide when the file arrives. An
    // empty queue gives `undefined`, hence a 404.
    const document = await documents.shift()
    return new Response(JSON.stringify(document), { status: document ? 200 : 404 })
  })
})

type Scan = (...call: [(answer: unknown[]) => void, (failure: unknown[]) => void, [string]]) => void

/** On a phone. `answer` and `fail` are the latest camera's, `model` is what it has to show. */
async function openVerify(path = '/verify') {
  const scan = vi.fn<Scan>()
  vi.stubGlobal('QRCodeScanner', { scan })
  const traced: unknown[] = []
  stubService('InfoDevice', {
    technicalTracking(action: string, name: string, attributes: { data: unknown }[] = []) {
      // Keeps the traces of the scan and flattens them to the action followed by its data, so
      // `putAttribute` is followed by the response it carried.
      if (name === 'vv:scan') traced.push(action, ...attributes.map(({ data }) => data))
    },
  })
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  Object.assign(appState, { allLoaded: true, remoteConfig: {} })

  const child = defineComponent(() => {
    context = useVerifyContext()
    return () => h('p')
  })
  const names = ['verifyVZEVO', 'verifyVZEVODetails', 'verifyFS', 'NivarraVerify']
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', name: 'home', component: child },
      {
        path: '/verify',
        name: 'verify',
        component: Verify,
        children: names.map((name) => ({ path: name, name, component: child })),
      },
    ],
  })
  const push = vi.spyOn(router, 'push')
  // The first route is settled before mounting, so the screen comes up on `path` directly; the
  // flush then lets the file arrive and the camera open.
  await router.push(path)
  const view = mount(() => h(RouterView), { global: { plugins: [router] } })
  await flushPromises()

  // Index 0 is the camera's success callback and 1 its failure callback. `lastCall` is looked up
  // when the answer is given, so a second opening gets its own callbacks; with no scan so far this
  // throws.
  const settle = (callback: 0 | 1) => async (words: unknown[]) => {
    scan.mock.lastCall![callback](words)
    await flushPromises()
  }
  return {
    view,
    router,
    push,
    scan,
    execAction,
    traced,
    answer: settle(0),
    fail: settle(1),
    model: () => JSON.parse(scan.mock.lastCall![2][0]) as Record<string, Record<string, unknown>>,
  }
}

const BAR_CODE = { type: 'BARCODE', ticketId: '123', footerBanner: BANNER }
// PDF417 is the odd row: its memory and its trace call it `QRCODE`, and `SCF` instead of `MARBO`
// marks the road. A QR code splits by its content, as the ticket's address goes to `NivarraVerify`
// while `A<b>` reaches the details unescaped.
it.each([
  ['CODE128', '123', 'verifyVZEVO', BAR_CODE, ['success-MARBO', 'BARCODE']],
  ['ITF', '123', 'verifyVZEVO', BAR_CODE, ['success-MARBO', 'BARCODE']],
  ['QRCODE', 'A<b>', 'verifyVZEVODetails', { ticketId: 'A<b>' }, ['success-MARBO', 'QRCODE']],
  ['QRCODE', TICKET_LINK, 'NivarraVerify', { ticketId: TICKET_LINK }, ['success-MARBO', 'QRCODE']],
  ['PDF417', '123', 'verifyFS', { type: 'QRCODE', ticketId: '123' }, ['success-SCF', 'QRCODE']],
] as const)('leads a %s code %s to %s', async (format, value, name, memory, response) => {
  const { router, push, traced, answer } = await openVerify()
  await answer(['SCANRESULT_ACTION', format, value])
  expect(router.currentRoute.value).toMatchObject({
    name,
    query: name === 'NivarraVerify' ? { from: 'camera' } : {},
  })
  expect(push.mock.lastCall![0]).toMatchObject({ state: { [name]: memory } })
  expect(traced).toEqual(['start', 'putAttribute', ...response, 'stop'])
})

type HomeRoad = [way: 'answer' | 'fail', words: string[], response?: string, text?: unknown]
/**
 * No fourth member means that no message may appear; no third one, as with the empty failure, that
 * the trace stops after `start`.
 */
const HOME_ROADS: HomeRoad[] = [
  [
    'answer',
    ['SCANRESULT_ACTION', 'EAN13', '1'],
    'error-formato non valido',
    'Formato non valido.',
  ],
  ['answer', ['SCANRESULT_ACTION', 'QRCODE'], 'error-formato non valido', 'Formato non valido.'],
  ['answer', ['BACK_ACTION'], 'action-back'],
  ['answer', ['ALTRO'], 'error-ALTRO-messaggio non gestito', 'Scansione non avvenuta'],
  ['fail', ['USER_CANCELED'], 'action-user canceled'],
  ['fail', ['NO_CAMERA'], 'error-"NO_CAMERA"', expect.stringMatching(/^Accesso alla fotocamera/)],
  ['fail', ['BROKEN'], 'error-"BROKEN"', 'Scansione non avvenuta'],
  ['fail', []],
]
it.each(HOME_ROADS)(
  'after the camera’s %s %j the home is shown',
  async (way, words, response, text) => {
    const box = watchMessageBox()
    const opened = await openVerify()
    await opened[way](words)
    expect(opened.router.currentRoute.value.name).toBe('home')
    expect(opened.traced).toEqual([
      'start',
      ...(response ? ['putAttribute', response, 'stop'] : []),
    ])
    expect(box.history.map(({ message }) => message?.desc)).toEqual(text ? [text] : [])
  },
)

it('follows its buttons, and opens the camera again where they lead nowhere', async () => {
  const emit = vi.spyOn(BUS, 'emit')
  const { view, answer, execAction, scan, model } = await openVerify()
  const clicks = () => emit.mock.calls.filter(([, name]) => name === 'DYNAMIC:EVENT')
  await answer(['HOWITWORKS_ACTION'])
  expect(execAction).toHaveBeenLastCalledWith('OPEN-SECTION', { target: 'dove', link: 'dove' })
  expect(clicks()).toEqual([])

  // The first opening used up the queue. Without a second file the fetch would answer 404, and
  // with an empty configuration the camera would stay shut.
  documents = [DOCUMENT]
  await view.get('.btn').trigger('click')
  await flushPromises()
  expect(scan).toHaveBeenCalledTimes(2)
  await answer(['FOOTERBANNER_ACTION'])
  const link = { target: 'https://b.it', link: 'https://b.it' }
  expect(execAction).toHaveBeenLastCalledWith('OPEN-LINK-EXT', link)
  // The picture's address is read from the camera's model, since the fixture still has the
  // `{hostResource}` placeholder in it.
  const name = `verifica_vincite_scansione:banner:${String(model().footerBanner?.linkImage)}`
  expect(clicks()).toEqual([['APP-TRACKING', 'DYNAMIC:EVENT', { type: 'click', name }]])
})

it('shows the texts up to the first missing group, and then leaves the sound alone', async () => {
  localStorage.setItem('VVAudioStatus', 'false')
  // `JSON.stringify` drops an undefined member, so the file arrives without the group. The title
  // before the gap is kept, the later texts fall back to the defaults, and the stored `false` does
  // not silence the sound.
  documents = [{ ...DOCUMENT, noCamera: undefined }]
  const { model } = await openVerify()
  expect(model()).toMatchObject({
    header: { title: 'Titolo', info: expect.stringMatching(/^Suggerimento/), audioEnabled: true },
    buttonRight: { title: 'Digita il codice' },
    footerBanner: { actionMessage: 'FOOTERBANNER_ACTION' },
  })
})

// The stored choice outweighs the configured one: `'true'` beats `false` and `'false'` beats
// `true`. With nothing stored the configuration decides, and a missing wish means off. The rows
// that end with the sound off also report `disattiva` once.
it.each([
  ['false', true, false, ['disattiva']],
  ['true', false, true, []],
  [null, true, true, []],
  [null, undefined, false, ['disattiva']],
])('with the sound stored as %s and configured as %s', async (stored, wished, isOn, changes) => {
  const emit = vi.spyOn(BUS, 'emit')
  if (stored) localStorage.setItem('VVAudioStatus', stored)
  documents = [{ ...DOCUMENT, header: { title: 'Titolo', audioEnabled: wished } }]
  const { model, answer } = await openVerify()
  expect(model().header!.audioEnabled).toBe(isOn)
  const interactions = () =>
    emit.mock.calls.flatMap(([event, data]) =>
      event === 'TRACKING-ADOBE-EVENT-INTERACTION' ? [data] : [],
    )
  const change = (word: string) => ({
    interactionType: 'audio esito VV',
    interactionName: `${word} audio esito VV:pagina VV`,
  })
  expect(interactions()).toEqual(changes.map(change))

  // the player has switched it on the camera's screen
  await answer(['SCANRESULT_ACTION', 'QRCODE', 'A', !isOn])
  expect(localStorage.getItem('VVAudioStatus')).toBe(String(!isOn))
  expect(context.audioEnabled).toBe(!isOn)
  expect(interactions()).toHaveLength(changes.length + 1)
})

it('takes the texts of the configuration when the file fails, and without them opens nothing', async () => {
  const box = watchMessageBox()
  documents = []
  const { router, scan } = await openVerify()
  expect(scan).not.toHaveBeenCalled()
  expect(box.history.map(({ message }) => message?.desc)).toEqual(['Servizio non disponibile.'])
  expect(router.currentRoute.value.name).toBe('home')

  // The queue is still empty, so this second visit too gets a 404 and has to take its texts from
  // the configuration.
  Object.assign(appState, { remoteConfig: { cameraConfigDefaultCMS: DOCUMENT } })
  await router.push('/verify')
  await flushPromises()
  expect(scan).toHaveBeenCalledOnce()
})

it('opens the camera only over its own screen', async () => {
  localStorage.setItem('VVAudioStatus', 'false')
  const { router, scan } = await openVerify('/verify/verifyFS')
  expect(scan).not.toHaveBeenCalled()
  expect(context.audioEnabled).toBe(false)

  let deliver: (document: unknown) => void = () => {}
  // The promise's executor runs at once, so `deliver` is the real resolver before the screen asks
  // for the file. The player is back at home when it comes, and the late file must not open the
  // camera.
  documents = [new Promise((resolve) => (deliver = resolve))]
  await router.push('/verify')
  await flushPromises()
  await router.push('/')
  deliver(DOCUMENT)
  await flushPromises()
  expect(scan).not.toHaveBeenCalled()

  documents = [DOCUMENT]
  await router.push('/verify')
  await flushPromises()
  expect(scan).toHaveBeenCalledOnce()
})

it('asks a developer instead of the camera', async () => {
  appState.local = true
  const { view, scan, router } = await openVerify()
  // The developer's entry is imported on demand, so the import has to settle before there is text
  // to find.
  await vi.dynamicImportSettled()
  await flushPromises()
  expect(view.text()).toContain('VERIFICA VINCITA')
  expect(scan).not.toHaveBeenCalled()
  const entry = view.findAll('button').find((one) => one.text().includes('PDF417'))
  await entry!.trigger('click')
  await flushPromises()
  expect(router.currentRoute.value.name).toBe('verifyFS')
})

it('notes that the network has been away', async () => {
  const connection = { rtt: 50, onchange: null as (() => void) | null }
  vi.stubGlobal('navigator', { connection })
  const { router } = await openVerify('/verify/verifyFS')
  // A round trip of 0 counts as being away, and the change is noted on the way back: 50, 80 and 0
  // leave it false, the following 80 makes it true.
  const changed = [50, 80, 0, 80].map((rtt) => {
    connection.rtt = rtt
    connection.onchange!()
    return context.connectionStatus.change
  })
  expect(changed).toEqual([false, false, false, true])
  expect(context.connectionStatus.rtt).toBe(80)
  await router.push('/')
  expect(connection.onchange).toBeNull()
})

/*
 * Drives the verification screen through a real router with a replaced network, from a scanned or
 * typed code to the result or back home. `open` builds both for a test, enters the wanted route
 * with or without handed-over memory, and gives back what the test needs to choose a game and look
 * at requests, message boxes and the current route. In place of the real result screen stands a
 * small component that notes its properties, so these tests end where the result is handed over.
 * The answers can be changed after opening, which lets a test play a retry or a late reply.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { handingOver, type RouteMemory } from '@/router/routeMemory'
import { CUT, replaceNetwork } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { watchMessageBox } from '@/testing/watchMessageBox'
import VerifyVZEVO from './VerifyVZEVO.vue'

enableAutoUnmount(afterEach)
/**
 * The address that the tracking is sent to; its `/log` is answered by the network of `open`.
 */
const services = { urlRemoteUprofile: { services: { value: 'https://a.it/log' } } }
beforeEach(() => Object.assign(appState, { remoteConfig: { services } }))
afterEach(() => Object.assign(appState, { remoteConfig: null }))

/**
 * Fourteen characters, the shortest code with which the game buttons open.
 */
const NUMBER = '12345678901234'
/**
 * The banner for 10eMarbo stands second and holds a placeholder, so a test can tell that it was
 * picked by its game and that the host was filled in.
 */
const CONFIGURATION = {
  messages: { own: 'text' },
  banner: [{ typeGame: 'MARBO' }, { typeGame: '10EMARBO', url: '{hostResource}a.svg' }],
}
const ANSWER = { esito: 'OK', messaggio: 'PERDENTE', tipo: '10EMARBO_MULTIBET' }

/** With a route for the result that notes what it is given. */
async function open<Name extends 'verifyVZEVO' | 'verifyVZEVODetails'>(
  name: Name,
  memory: RouteMemory[Name] | undefined,
  answers: object = {},
) {
  // The keys are parts of addresses. `answers` is spread last, so a test can replace a default by
  // using the same key.
  const network: Record<string, unknown> = {
    'verificaVinciteConfig.json': CONFIGURATION,
    'verificaVinciteData.json': {},
    '/serviziFE/': ANSWER,
    '/log': {},
    ...answers,
  }
  const requests = replaceNetwork(network)
  const box = watchMessageBox()
  const result = vi.fn()
  const details = defineComponent({
    inheritAttrs: false,
    // `setup` runs once per mounted component, so a call of `result` stands for a newly made
    // result screen. The attributes are copied because `attrs` always reflects the latest ones,
    // which would change the record afterwards.
    setup: (_props, { attrs }) => {
      result({ ...attrs })
      return () => h('p', 'result')
    },
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', name: 'home', component: details },
      {
        path: '/entry',
        name: 'verifyVZEVO',
        component: VerifyVZEVO,
        children: [{ path: 'details', name: 'verifyVZEVODetails', component: details }],
      },
    ],
  })
  // Without memory the route is entered by name alone, as when its code has been lost.
  await router.push(memory ? handingOver({ name }, memory) : { name })
  const view = mount(() => h(RouterView), { global: { plugins: [router] } })
  await flushPromises()
  const choose = async (game: string) => {
    await view.get(`[aria-label="${game}"]`).trigger('click')
    await flushPromises()
  }
  const routeName = () => router.currentRoute.value.name
  return { view, router, routeName, requests, box, result, choose, network }
}

it('takes the code as it was scanned, and cleans what the player types', async () => {
  const scanned = '123-456 789012345678'
  const { view } = await open('verifyVZEVO', { type: 'BARCODE', ticketId: scanned })
  const field = view.get('input')
  // The attribute is undefined when absent and an empty string when set, hence the comparison with
  // undefined.
  const isShut = () => view.get('[aria-label="Marbo"]').attributes('disabled') !== undefined
  expect([field.element.value, isShut()]).toEqual([scanned, false])
  // Spaces, hyphens and the accented letter are dropped and the rest is cut at 17 characters. The
  // first code keeps 13 and leaves the buttons shut, the second keeps exactly 14 and opens them,
  // and the third shrinks from 20 to 17. The scanned code above keeps its hyphen and space and all
  // its 20 characters.
  for (const [typed, kept, shut] of [
    [' 1234-5678 9012 3', '1234567890123', true],
    ['Ab12 3456 7890 12é', 'Ab123456789012', false],
    ['1234 5678 9012 3456 7890', '12345678901234567', false],
  ] as const) {
    await field.setValue(typed)
    expect([field.element.value, isShut()]).toEqual([kept, shut])
  }
})

it('shows the result of a typed code, and on the way back an empty field', async () => {
  const { view, router, routeName, requests, result, choose } = await open('verifyVZEVO', {
    type: 'BARCODE',
  })
  await view.get('input').setValue(NUMBER)
  // Not awaited, so that the second tap comes while the first is still being handled; together
  // they may send only one request.
  void view.get('[aria-label="10eMarbo"]').trigger('click')
  await choose('10eMarbo')
  expect(requests('/serviziFE/')).toHaveLength(1)
  expect(routeName()).toBe('verifyVZEVODetails')
  expect(result.mock.calls).toEqual([
    [
      {
        gameResult: expect.objectContaining({ codeNumber: NUMBER }) as unknown,
        messages: { cmsMessages: CONFIGURATION.messages },
        banner: { typeGame: '10EMARBO', url: expect.stringMatching(/^http.*a\.svg$/) as unknown },
        onRetry: expect.any(Function) as unknown,
      },
    ],
  ])

  router.back()
  await flushPromises()
  expect(view.get('input').element.value).toBe('')
  // The result was given up on the way back, so stepping forward to its entry finds nothing to
  // show and leads home.
  router.forward()
  await flushPromises()
  expect(routeName()).toBe('home')
})

it('asks again about a receipt whose answer was none', async () => {
  const memory = { type: 'QRCODE', ticketId: 'A' } as const
  const { view, requests, result, network } = await open('verifyVZEVODetails', memory)
  // The network is read at the time of a request, so this changes only the answer to the retry.
  network['/serviziFE/'] = { ...ANSWER, messaggio: 'VINCENTE' }
  const { onRetry } = result.mock.lastCall![0] as { onRetry: () => void }
  onRetry()
  await flushPromises()
  // The retry has to send the same QR code again, without the player scanning it anew.
  expect(requests('/verifica/qrcode').map(({ body }) => body)).toEqual([
    { qrCode: 'A' },
    { qrCode: 'A' },
  ])
  expect(result).toHaveBeenLastCalledWith(
    expect.objectContaining({
      gameResult: expect.objectContaining({ messaggio: 'VINCENTE' }) as unknown,
    }),
  )
  expect(view.text()).toBe('result')
})

it.each([
  ['a QR code that is lost', 'verifyVZEVODetails', undefined, {}, undefined],
  [
    'messages that do not come',
    'verifyVZEVO',
    { type: 'BARCODE' },
    { 'verificaVinciteData.json': CUT },
    'Servizio',
  ],
  [
    'a refusal',
    'verifyVZEVODetails',
    { type: 'QRCODE', ticketId: 'A' },
    { '/serviziFE/': { esito: 'KO', messaggio: 'ERRORE_SCONTRINO_NULLO' } },
    'Il formato',
  ],
] as const)('leads home after %s', async (_case, name, memory, answers, text) => {
  const { routeName, box } = await open(name, memory as never, answers)
  expect(routeName()).toBe('home')
  // Compares the list of boxes as a whole: one box with the expected beginning, or none for the
  // lost QR code, which leads home without a word.
  expect(box.history.map(({ message }) => message?.desc?.startsWith(text ?? ''))).toEqual(
    text ? [true] : [],
  )
})

it('leads home when a long step back ends at the entry of an earlier receipt', async () => {
  const memory = { type: 'QRCODE', ticketId: 'A' }
  const { view, router, routeName } = await open('verifyVZEVODetails', memory)
  expect(view.text()).toBe('result')
  // Enters the parent's route without memory, as the history would after several steps, so there
  // is no kind of code to ask for.
  await router.push('/entry')
  await flushPromises()
  expect(routeName()).toBe('home')
})

it('asks nothing about a game that is switched off', async () => {
  // Replaces the configuration before the screen opens. Only Dorabella is switched off, and the
  // player has to learn it without a request being sent.
  const disabled_DORABELLA = { state: 1, disableChannel: ['APP'], disableUnderVersion: 99 }
  appState.remoteConfig = { deepLinksMap: { scansionaRicevuta: { disabled_DORABELLA } } }
  const memory = { type: 'BARCODE', ticketId: NUMBER }
  const { requests, box, routeName, choose } = await open('verifyVZEVO', memory)
  await choose('Dorabella')
  expect(requests('/serviziFE/')).toEqual([])
  expect(box.shown?.message?.desc).toMatch(/in manutenzione/)
  expect(routeName()).toBe('home')
})

it('keeps its answer while a game lies over it', async () => {
  const memory = { type: 'BARCODE', ticketId: NUMBER }
  const { routeName, choose } = await open('verifyVZEVO', memory)
  // The answer arrives while the other layer is on top, so the route must not change yet.
  // Returning to the main layer is enough to move on; the game isn't chosen again.
  showLayer(LAYERS.STACK)
  await choose('Marbo')
  expect(routeName()).toBe('verifyVZEVO')
  showLayer(LAYERS.MAIN)
  await flushPromises()
  expect(routeName()).toBe('verifyVZEVODetails')
})

it('drops an answer that comes after the player has left', async () => {
  let answer: (late: unknown) => void = () => {}
  // The executor runs at once, so `answer` is the real resolver before anyone can call it. The
  // request stays open until the test decides.
  const late = new Promise((resolve) => (answer = resolve))
  const memory = { type: 'BARCODE', ticketId: NUMBER }
  const { router, routeName, box, choose } = await open('verifyVZEVO', memory, {
    '/serviziFE/': late,
  })
  const tracked = hear('TRACKING')
  await choose('Marbo')
  // Shows that the choice was really taken up before the player leaves; otherwise the empty list
  // of boxes below would prove nothing.
  expect(tracked).toHaveLength(1)
  await router.push('/')
  // A refusal would normally open a message box. After leaving it may neither do so nor move the
  // route.
  answer({ esito: 'KO' })
  await flushPromises()
  expect([routeName(), box.history]).toEqual(['home', []])
})

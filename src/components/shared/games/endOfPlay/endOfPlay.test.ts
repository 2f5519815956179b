/*
 * Tests what a player meets after a game: the toast, the box of a bought slip and the boxes of a
 * booking. The toast tests send codes over the real bus. The others replace the bus and the
 * actions service with one recorder, so that a single list shows what went out and in which order.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { BUS } from '@/core/events/viewBus'
import { openBox } from '@/core/focus/openBoxes'
import type { ToastCode } from '@/services/games/toastCodes'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import { defaultPdvDetailBox, defaultQrcodeBox, readBookingBoxes } from './bookingBoxes'
import crossToastSaveCards from './crossToastSaveCards.vue'
import onlineDetail from './onlineDetail.vue'
import pdvBoxInfo from './pdvBoxInfo.vue'
import pdvDetail from './pdvDetail.vue'

enableAutoUnmount(afterEach)

/** What goes out on the bus and which actions run, in their order. */
function recordEffects() {
  const effects: unknown[][] = []
  const record = (...effect: unknown[]) => void effects.push(effect)
  // The mock stands in for emit, so no listener hears these events; the toast tests need the real
  // bus and do not call this.
  vi.spyOn(BUS, 'emit').mockImplementation(record)
  stubService('ActionsService', { execAction: record })
  return effects
}

describe('the toast', () => {
  it('stays for three seconds after the latest code, and ends with its screen', async () => {
    vi.useFakeTimers()
    const toast = mount(crossToastSaveCards)
    BUS.emit('RESPONSE-SAVE-CARD', 'CARD_SAVED')
    await vi.advanceTimersByTimeAsync(1000)
    expect(toast.get('.toast--success').find('svg').exists()).toBe(true)

    BUS.emit('TOAST-MESSAGE', 'SELECT_AMOUNT')
    // The second code restarts the three seconds: at 2999 ms after it, 3999 ms after the first,
    // the toast still stands, and one millisecond more removes it.
    await vi.advanceTimersByTimeAsync(2999)
    expect(toast.get('.toast--error').text()).toBe('Seleziona un importo per confermare')
    // SELECT_AMOUNT is a reminder, and reminders have no icon.
    expect(toast.find('svg').exists()).toBe(false)
    await vi.advanceTimersByTimeAsync(1)
    expect(toast.find('.toast').exists()).toBe(false)

    BUS.emit('TOAST-MESSAGE', 'SELECT_GAME')
    toast.unmount()
    // Sent after the unmount: a listener left on the bus would start a new timer and fail the
    // count below.
    BUS.emit('TOAST-MESSAGE', 'SELECT_GAME')
    expect(vi.getTimerCount()).toBe(0)
  })

  it('waits until the sheet that it comes from has gone: nobody hears what changes under it', async () => {
    vi.useFakeTimers()
    const toast = mount(crossToastSaveCards)
    const sheet = document.body.appendChild(document.createElement('div'))
    // Registers the sheet as an open box; the function that comes back ends that.
    const closeSheet = openBox(sheet)
    await flushPromises()
    BUS.emit('RESPONSE-SAVE-CARD', 'CARD_SAVED')
    closeSheet()
    await flushPromises()
    // Closing the sheet does not bring the text at once; it must be there within the second that
    // follows.
    expect(toast.text()).toBe('')
    await vi.advanceTimersByTimeAsync(1000)
    expect(toast.text()).toBe('Schedina aggiunta alle preferite')
  })

  it('shows an unknown code without text and look', async () => {
    const toast = mount(crossToastSaveCards)
    // The cast lets through a code that list_msg has no entry for.
    BUS.emit('TOAST-MESSAGE', 'OTHER' as ToastCode)
    await flushPromises()
    expect([toast.text(), toast.get('.toast').classes()]).toEqual(['', ['toast']])
    toast.unmount()
  })
})

describe('the box of a bought slip', () => {
  // Mounts the box with a filing result, a route name and a game of the test's choice. The
  // question about push notifications stays open until the test calls answerQuestion.
  async function showBox({
    save = () => Promise.resolve({ esito: 'OK' }),
    route = 'home',
    from = 'Marbo',
  }) {
    let answerQuestion = () => {}
    const tickets = stubService('OnlineTicketsService', {
      // Keeps the resolver instead of resolving, so that a test can act while the question is
      // open.
      checkPushNotificationPopup: () => new Promise<void>((resolve) => (answerQuestion = resolve)),
      saveOnlineDetail: vi.fn(save),
    })
    const router = createRouter({
      history: createMemoryHistory(),
      routes: [{ path: '/', name: route, component: {} }],
    })
    await router.push('/')
    // Reactive, so that a test can take the card away from the mounted box.
    const detail = reactive<{ card: object | null }>({ card: { idSchedina: '10E-1' } })
    const box = mount(onlineDetail, {
      props: { detail, options: { concorsiMarbo: [] }, from },
      global: { plugins: [router] },
    })
    // The box must have asked its question by now: answerQuestion is read in the return below, and
    // before the question it is still the empty function.
    await flushPromises()
    return { box, detail, tickets, answerQuestion }
  }

  it('files the slip as it was shown, whatever becomes of the question', async () => {
    const effects = recordEffects()
    const { box, detail, tickets, answerQuestion } = await showBox({})
    // The card goes and the box is unmounted while the question is open; the filing must still
    // hold the card as it was, and its message must still go out.
    detail.card = null
    box.unmount()
    expect(tickets.saveOnlineDetail).toHaveBeenCalledExactlyOnceWith({
      detail: { card: { idSchedina: '10E-1' } },
      options: { concorsiMarbo: [] },
      type: 'gameFlow',
    })
    answerQuestion()
    await flushPromises()
    expect(effects).toEqual([['RESPONSE-SAVE-CARD', 'ONLINE_SCAN_SAVED']])
  })

  // An answer other than OK stays silent; only a rejected request brings the error code.
  it.each([
    { save: () => Promise.resolve({ esito: 'KO' }), codes: [] },
    { save: () => Promise.reject(new Error('known')), codes: ['ONLINE_TICKETS_SCAN_ERROR'] },
  ])('tells $codes of a filing that did not succeed', async ({ save, codes }) => {
    const effects = recordEffects()
    const { answerQuestion } = await showBox({ save })
    answerQuestion()
    await flushPromises()
    // An effect is the event name followed by its arguments, so the second entry is the toast
    // code.
    expect(effects.map(([, code]) => code)).toEqual(codes)
  })

  it.each([
    { from: '10eMarbo', route: 'home', effect: ['ROUTER-NAVIGATE', { target: 'online' }] },
    {
      from: 'Marbo',
      route: 'ArchivioGiochiMarbo',
      effect: ['CHANGE-VIEW-SECTION', 'ArchivioGiochiMarbo'],
    },
  ])('leads from $from over $route to the archive', async ({ from, route, effect }) => {
    const effects = recordEffects()
    const { box } = await showBox({ from, route })
    await box.get('button').trigger('click')
    await flushPromises()
    expect(box.emitted('click')).toHaveLength(1)
    // The question is never answered here, so the list holds the navigation alone and no message
    // about the filing.
    expect(effects).toEqual([effect])
  })
})

describe('the boxes of a booking', () => {
  // Takes unknown, so that tests can pass a slip that is malformed or absent.
  const read = (schedinaMarbo: unknown) =>
    readBookingBoxes(
      { HOME_CONFIGURATIONS_CMS: { globalConfigurations: { schedinaMarbo } } },
      'schedinaMarbo',
      'marbo-booking',
    )
  const DEFAULTS = { qrcode: defaultQrcodeBox, detail: defaultPdvDetailBox }

  it('takes a box of the operator whole, and keeps the other', () => {
    const qrcode = { title: { label: 'Ecco', enable: true } }
    // The null detail is no record and yields the built-in box. The given qrcode has only a title,
    // so the mounted box shows 'Ecco' and none of the built-in texts.
    const boxes = read({ dettaglioCarrello: { qrcode, detail: null } })
    expect(boxes).toEqual({ ...DEFAULTS, qrcode })
    expect(mount(pdvBoxInfo, { props: { componentConfigCMS: boxes.qrcode } }).text()).toBe('Ecco')
  })

  it('keeps its own contents without a block, and complains only of a missing game', () => {
    // An empty slip is still a record, so it gives the defaults without an error; undefined is
    // not, and logs one that names the screen.
    expect(read({})).toEqual(DEFAULTS)
    expect(console.error).not.toHaveBeenCalled()
    expectConsole('error', /marbo-booking/)
    expect(read(undefined)).toEqual(DEFAULTS)
  })

  it('opens the cart from the picture, which is off unless the operator gives one', async () => {
    const effects = recordEffects()
    const box = mount(pdvBoxInfo, { props: { componentConfigCMS: defaultQrcodeBox } })
    expect(box.find('button').exists()).toBe(false)

    await box.setProps({
      componentConfigCMS: { ...defaultQrcodeBox, img: { enable: true, src: 'a.svg' } },
    })
    await box.get('button').trigger('click')
    await flushPromises()
    // The order matters: followBox announces first, here the tracking and the cart update, and
    // runs the configured action last.
    expect(effects).toEqual([
      [
        'TRACKING-ADOBE-EVENT-INTERACTION',
        'GENERIC',
        { type: 'box:mostra-qrcode', name: 'qrcode' },
      ],
      ['UPDATE-CART'],
      ['OPEN-SECTION', { type: 'OPEN-SECTION', target: 'myCards' }],
    ])
  })

  it.each([
    { from: '10eMarbo', bold: 'Giocate in punto vendita' },
    { from: 'marbo', bold: 'GIOCATE' },
  ])('leads from $from to the saved plays', async ({ from, bold }) => {
    const effects = recordEffects()
    const box = mount(pdvDetail, { props: { configCMS: defaultPdvDetailBox, from } })
    // Takes the first bold text: for 10eMarbo that is the title, for marbo the strong element
    // inside the subtitle's markup.
    expect(box.get('b, strong').text()).toBe(bold)
    await box.get('button').trigger('click')
    await flushPromises()
    expect(box.emitted('click')).toHaveLength(1)
    expect(effects).toEqual([
      [
        'TRACKING-ADOBE-EVENT-INTERACTION',
        'GENERIC',
        { type: 'box:giocate-pdv', name: 'mostra-schedine' },
      ],
      ['OPEN-SECTION', { type: 'OPEN-SECTION', target: 'store' }],
    ])
  })
})

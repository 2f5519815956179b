/*
 * Runs the whole module in its real host, with the network and the clock replaced. `start` mounts
 * it and hands back helpers: `verify` announces a receipt on the bus, `send` and `press` act as
 * the player, and `events`, `sent` and `box` tell what came of it. The tests follow a receipt from
 * the offer through the captcha to the partner's page, then turn to delays, late answers and
 * failures. Each test calls `start` first, since the module loads its document while it mounts.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeAll, expect, it, onTestFinished, vi } from 'vitest'
import { subscribe } from '@/core/events/broadcast'
import { closeMessage, showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { storeConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import { remoteModuleHost, type PromoContext } from '@/services/loading/remoteModules'
import { CUT, ok, REFUSED, replaceNetwork, settle, word, type Answers } from '@/testing/gameNetwork'
import { watchMessageBox } from '@/testing/watchMessageBox'
import promoManager from './index'

const PROMOTION = {
  channel: ['APP'],
  data_attivazione: { start: '2025-12-01T00:00', end: '2025-12-31T00:00' },
  filtri: { values: ['QRCODE', 'DORABELLA', 'VINCENTE'] },
  url_page: 'https://partner.test/promo/',
  CACHE_VERSION: { value: 3 },
  url_fornitore_promo: 'https://partner.test/join',
  target_url_fornitore_promo: 'external',
}
/**
 * The same instant as the bound `2025-12-04T10:00` in the table below, so that the edges of the
 * period can be tested exactly.
 */
const NOW = Date.parse('2025-12-04T10:00+01:00')
const OPENED = ['CHANGE-VIEW-SECTION', 'promo-manager']
const LEFT = ['MENU-BACK', 'promo-manager']

enableAutoUnmount(afterEach)
beforeAll(() => void mount({ render: () => null })) // the first one starts a timer of the view library

/** The module in its host, with one promotion and a service whose pictures tell their receipt. */
async function start(promotion: object = {}, changes: Answers = {}) {
  // Comes before mounting, so that the module's delays and its `Date.now()` run on the faked
  // clock.
  vi.useFakeTimers({ now: NOW })
  const value = 'https://resources.test/promo.json'
  // The module reads this address during setup; stored after mounting, it would come too late.
  storeConfiguration({ configurations: { promo_configuration_url: { url_data: { value } } } })
  // Tests change entries of this object midway, and the next request gets the new answer.
  const answers: Answers = {
    'promo.json': { VERIFICAVINCITE_DETAIL: { ...PROMOTION, ...promotion } },
    'timestamp.do': NOW,
    getCaptcha: ({ elemento }: { elemento: string }) =>
      ok({ image: `data:,${elemento}`, value: `value of ${elemento}` }),
    verificaCaptcha: ok({ promo: { firma: 'x+/=', codice: 'A1' } }),
    ...changes,
  }
  const sent = replaceNetwork(answers)
  const box = watchMessageBox()
  const reports: unknown[][] = []
  // Subscribed before mounting, because a load that fails at once reports while setup is still
  // running.
  onTestFinished(subscribe('config:emit:stateConfiguration', (...report) => reports.push(report)))
  // The spy passes each call on, so the module still hears the bus.
  const emit = vi.spyOn(BUS, 'emit')
  const view = mount(promoManager, { props: { host: remoteModuleHost } })
  await settle()

  return {
    answers,
    box,
    reports,
    sent,
    view,
    // Leaves out `MODULE-SECTION-PROMO` and `NEW-VIEW-SECTION`, which the tests emit themselves.
    events: () => emit.mock.calls.filter(([name]) => /^(CHANGE|MENU|LOAD)-/.test(name)),
    picture: () => view.find('img').attributes('src'),
    letters: () => view.find('input').element.value,
    async verify(codeNumber: string, change: Partial<PromoContext['data']> = {}, screen?: string) {
      const data = { typeScan: 'QRCODE', tipo: 'DORABELLA', codeNumber, ...change }
      // Built from the changed data: with `BARCODE` as the way of reading, the words hold
      // `BARCODE` too, and the default filter turns the receipt down.
      const properties = [data.typeScan, data.tipo, 'VINCENTE']
      const nameModuleSection = screen ?? 'VERIFICAVINCITE_DETAIL'
      BUS.emit('MODULE-SECTION-PROMO', { nameModuleSection, properties, data })
      await settle()
    },
    async send(letters: string) {
      await view.find('input').setValue(letters)
      await view.find('form').trigger('submit')
      await settle()
    },
    async press(label: string) {
      await view.find(`[aria-label="${label}"]`).trigger('click')
      await settle()
    },
  }
}

/**
 * An empty list lets any words pass, but the way of reading and the game must still have a captcha
 * context.
 */
const ANY = { filtri: { values: [] } }

// Each row gives its name, whether an offer is due, then the changes to the promotion, the receipt
// and the screen. Both bounds of the period are exclusive: a start equal to `NOW` fails `start <
// now`, and an end equal to it fails `now < end`.
it.each<[string, boolean, object?, object?, string?]>([
  ['a receipt with all the words', true],
  ['another way of reading', false, {}, { typeScan: 'BARCODE' }],
  ['any receipt, without words', true, ANY, { typeScan: 'BARCODE', tipo: '10EMARBO' }],
  ['any receipt, without a filter', true, { filtri: undefined }, { tipo: 'MARBO' }],
  ['a receipt with several plays', false, ANY, { tipo: '10EMARBO_MULTIBET' }],
  ['another screen', false, ANY, {}, 'HOME'],
  ['another channel', false, { channel: ['APP_IOS'] }],
  [
    'its first moment',
    false,
    { data_attivazione: { start: '2025-12-04T10:00', end: '2026-01-01' } },
  ],
  [
    'its last moment',
    false,
    { data_attivazione: { start: '2025-12-01', end: '2025-12-04T10:00' } },
  ],
  ['a promotion without dates', false, { data_attivazione: null }],
])('offers for %s: %s', async (_, isOffered, promotion, receipt, screen) => {
  const { events, sent, verify, view } = await start(promotion)
  await verify('R1', receipt, screen)
  // A receipt without an offer must not even reach the captcha service.
  expect(sent('getCaptcha')).toHaveLength(isOffered ? 1 : 0)
  expect(events()).toEqual(isOffered ? [OPENED] : [])
  expect(view.find('iframe').exists()).toBe(isOffered)
})

it('leads from the letters to the partner’s page, and does so again', async () => {
  const { answers, box, events, letters, picture, press, send, sent, verify, view } = await start()
  // `submit` reads this entry at each check and sends it as `parametro`.
  localStorage.setItem('ZEVODeviceID', 'device')
  await verify('R1')
  expect(view.find('iframe').attributes('src')).toBe('https://partner.test/promo/?v=3')
  expect(sent('getCaptcha')[0]?.body).toEqual({
    elemento: 'R1',
    contesto: 'VERIFICA_VINCITA_QRCODE_B',
  })

  // Trimmed, a blank is empty, so `submit` returns before it asks the service.
  await send(' ')
  expect(sent('verificaCaptcha')).toEqual([])
  const rightAnswer = answers.verificaCaptcha
  answers.verificaCaptcha = word('CAPTCHA_ERRATO')
  await send('ABCDE')
  expect(box.shown?.message?.desc).toContain('errato')
  // A known word empties the field but keeps the picture, so the player can try the same one
  // again.
  expect([letters(), picture()]).toEqual(['', 'data:,R1'])
  expect(sent('verificaCaptcha')[0]?.body).toEqual({
    elemento: 'R1',
    contesto: 'VERIFICA_VINCITA_QRCODE_B',
    value: 'value of R1',
    user: 'ABCDE',
    parametro: 'device',
  })

  // Closed here so that the check for no message further down sees just what follows.
  closeMessage()
  answers.getCaptcha = ok({ image: 'data:,new', value: 'new value' })
  await view.find('input').setValue('AB')
  await press('Aggiorna il captcha')
  expect([letters(), picture()]).toEqual(['', 'data:,new'])

  // An answer that is fine but has no `promo` changes nothing: the box stays and no message comes.
  answers.verificaCaptcha = ok({ promo: null })
  await send('FGHIJ')
  expect([view.find('iframe').exists(), box.shown]).toEqual([true, undefined])

  answers.verificaCaptcha = rightAnswer
  // The second round shows that leaving the box does not stand in the way of the next receipt.
  // `R2` comes after the first round alone, so the test ends with the box closed.
  for (let time = 0; time < 2; time++) {
    await send('FGHIJ')
    expect(view.find('iframe').exists()).toBe(false)
    if (time === 0) await verify('R2')
  }
  // The values stand in the link as the service gave them, and `_` is the faked time.
  const link = `https://partner.test/join?firma=x+/=&codice=A1&_=${NOW}`
  // For an external page the request goes out first and the step back follows.
  const visit = [OPENED, ['LOAD-CONTENT', { target: 'external', link }], LEFT]
  expect(events()).toEqual([...visit, ...visit])
})

it('opens a page of the app only when the history has stepped back', async () => {
  const link = 'pages/promo/grazie.html'
  const target = 'internal'
  const partner = { url_fornitore_promo: link, target_url_fornitore_promo: target }
  const { events, send, verify } = await start(partner)
  await verify('R1')
  await send('ABCDE')
  // One of the two signals that `leaveHistory` waits for. It comes after `send`, since the
  // listener is added while leaving, and on its own it must not load the page.
  window.dispatchEvent(new PopStateEvent('popstate'))
  await settle()
  expect(events()).toEqual([OPENED, LEFT])
  // The second signal: another section is announced, which settles the wait and lets the page
  // load.
  BUS.emit('NEW-VIEW-SECTION', 'home', 'promo-manager', undefined, null)
  await settle()
  const query = { firma: 'x+/=', codice: 'A1', _: NOW }
  // An own page keeps its query as an object, apart from the link.
  expect(events().at(-1)).toEqual(['LOAD-CONTENT', { target, link, query }])
})

it('keeps each promotion with its own receipt, whatever comes during the delay', async () => {
  const { events, picture, sent, verify, view } = await start({ delaySeconds: 2 })
  await verify('R1')
  await settle(1000)
  await verify('refused', { typeScan: 'BARCODE' })
  // 1999 ms have passed since `R1`, one short of its delay. The refused receipt in between has
  // neither restarted nor cancelled it.
  await settle(999)
  expect(sent('getCaptcha')).toEqual([])
  await settle(1)
  expect(picture()).toBe('data:,R1')

  // `R2` falls due 1000 ms before `R3`, so both are presented and the later one takes over the
  // box.
  await verify('R2')
  await settle(1000)
  await verify('R3')
  await settle(2000)
  expect(picture()).toBe('data:,R3')
  expect(view.findAll('iframe')).toHaveLength(1)
  // Three openings for three offers, although `R3` found the box already open.
  expect(events()).toEqual([OPENED, OPENED, OPENED])
})

it('drops an answer that comes too late', async () => {
  const { answers, box, events, picture, press, send, verify, view } = await start()
  // A promise that the test settles by hand, to hold an answer back until the state has moved on.
  const late = () => {
    let answer: (answer: unknown) => void = () => {}
    const promise = new Promise((resolve) => (answer = resolve))
    return { promise, answer }
  }
  const first = late()
  answers.getCaptcha = first.promise
  await verify('R1')
  answers.getCaptcha = ok({ image: 'data:,R2' })
  await verify('R2')
  // `R1` is receipt 1 and 2 has been shown, so its picture is dropped on arrival.
  first.answer(ok({ image: 'data:,R1' }))
  await settle()
  expect(picture()).toBe('data:,R2')

  for (const [name, act, answer] of [
    ['getCaptcha', () => press('Aggiorna il captcha'), ok({ image: 'data:,late' })],
    ['getCaptcha', () => press('Aggiorna il captcha'), CUT],
    ['verificaCaptcha', () => send('ABCDE'), ok({ promo: { codice: 1 } })],
    ['verificaCaptcha', () => send('ABCDE'), word('CAPTCHA_SCADUTO')],
  ] as const) {
    const request = late()
    answers[name] = request.promise
    await act()
    // The player goes elsewhere while the request is pending. This empties `shown`, so the answer
    // no longer finds the state it was asked for.
    BUS.emit('NEW-VIEW-SECTION', 'profile', 'promo-manager', undefined, null)
    request.answer(answer)
    await settle()
    expect([view.find('iframe').exists(), box.shown]).toEqual([false, undefined])
    // Opens the box again, which the next round needs for its button and its form.
    answers.getCaptcha = ok({ image: 'data:,R3' })
    await verify('R3')
  }
  // No page was loaded and no step back was asked for, as the section had already changed.
  expect(events().every(([name]) => name === 'CHANGE-VIEW-SECTION')).toBe(true)
  expect(box.history.every(({ message }) => message?.type === 'progress')).toBe(true)
})

it('tells the player of a failure once, and only in the overlay', async () => {
  const { answers, box, press, send, verify, view } = await start()
  const messages = () => box.history.filter(({ message }) => message?.type !== 'progress')
  const { getCaptcha } = answers
  // Before the box is open the player knows nothing of an offer, so these failures stay silent.
  for (const answer of [CUT, REFUSED, word('CAPTCHA_SCADUTO')]) {
    answers.getCaptcha = answer
    await verify('R1')
  }
  answers['timestamp.do'] = CUT
  await verify('R1')
  expect([view.find('iframe').exists(), box.history]).toEqual([false, []])

  Object.assign(answers, { getCaptcha, 'timestamp.do': NOW })
  await verify('R1')
  for (const [name, act] of [
    ['getCaptcha', () => press('Aggiorna il captcha')],
    ['verificaCaptcha', () => send('ABCDE')],
  ] as const) {
    // The box outlives each failure, so all six cases run in the same one. `UNBEKANNT` is a word
    // without a message and ends in the general one.
    for (const answer of [CUT, REFUSED, word('UNBEKANNT')]) {
      answers[name] = answer
      const before = messages().length
      await act()
      // Matching an array also compares its length, so a second message would fail here.
      expect(messages().slice(before)).toMatchObject([{ message: ZEVO_MESSAGES.ERRORE_GENERICO }])
    }
  }
})

it('leaves a message alone that the player has yet to read', async () => {
  const { box, verify } = await start({}, { getCaptcha: CUT })
  // Stands before the picture fails. `fetchPicture` closes a message after a failed first request
  // unless one awaits an answer, as this one does.
  showMessage(ZEVO_MESSAGES.KO_PRIVACY, { buttons: true })
  await verify('R1')
  expect(box.shown?.message?.cod).toBe(241)
})

it.each([
  ['a document', {}, [true]],
  ['no document', { 'promo.json': CUT }, [false]],
  ['a broken document', { 'promo.json': '{' }, [false]],
])('reports the start once: %s', async (_, answers, isDone) => {
  const { reports } = await start({}, answers)
  // One entry in the row means exactly one report, be it of success or of failure.
  expect(reports).toEqual(isDone.map((done) => ['VIEW-PROMO-DATA', done]))
})

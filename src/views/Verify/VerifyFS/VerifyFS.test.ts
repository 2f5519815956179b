/*
 * Runs the VerifyFS screen against a stubbed network, sound and device, and checks what the player
 * sees, hears and has to wait for. `verify` writes the remote configuration, pushes a route that
 * carries the ticket and mounts the screen, then returns readers for the shown text, the message
 * box and the requests. The configured addresses end in `/check`, `/boxes` and `/log`, the keys
 * under which a test gives its answers. A device stub and the stored audio choice have to be in
 * place before `verify` is called.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { handingOver } from '@/router/routeMemory'
import FooterTemp from '@/Templates/FooterTemp.vue'
import { CUT, replaceNetwork, type Answers } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import VerifyFS from './VerifyFS.vue'

enableAutoUnmount(afterEach)
afterEach(() => Object.assign(appState, { remoteConfig: null, timeStampServer: null }))

const CONFIGURATIONS = {
  audioVerificaVincita: { mainFolder: 'https://a.test/' },
  FBTListRules: { codes: ['FBT01'], attempts: 3, messages: { FBT02: 'Riprova più tardi' } },
}
const SERVICES = {
  urlRemoteVerificaVincitaSF: {
    services: { scontrino: 'https://a.test/check', banner: 'https://a.test/boxes' },
  },
  urlRemoteUprofile: { services: { value: 'https://a.test/log' } },
}

let loadedSounds: string[]
let sounds: string[]
beforeEach(() => {
  loadedSounds = []
  sounds = []
  vi.stubGlobal(
    'Audio',
    class {
      constructor(private readonly address: string) {
        loadedSounds.push(address)
      }
      pause() {}
      play() {
        // A known file is noted as `win` or `lose`; another one would show up with its whole
        // address and fail the comparison.
        sounds.push(/(win|lose)Dramatic/.exec(this.address)?.[1] ?? this.address)
        return Promise.resolve()
      }
    },
  )
  localStorage.setItem('VVAudioStatus', 'true')
})

async function verify(
  answers: Answers,
  { ticketId = 'T 1&x', configurations = {} as object } = {},
) {
  // A test's `configurations` replace a group whole: its `FBTListRules` does not inherit
  // `attempts` or `messages` from the common one.
  appState.remoteConfig = {
    services: SERVICES,
    configurations: { ...CONFIGURATIONS, ...configurations },
  }
  const requests = replaceNetwork({ '/log': {}, ...answers })
  const box = watchMessageBox()
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { name: 'home', path: '/home', component: { render: () => null } },
      { name: 'verifyFS', path: '/verifyFS', component: VerifyFS },
    ],
  })
  await router.push(handingOver({ name: 'verifyFS' }, { type: 'QRCODE', ticketId }))
  const view = mount(RouterView, {
    global: { plugins: [router], components: { FooterTemp } },
  })
  await flushPromises()
  // False while no heading is there, so an absent outcome cannot pass for an empty text.
  const shown = () => view.find('h1, h1 + .amount').exists() && view.get('.ticket__box').text()
  return {
    view,
    requests,
    box,
    shown,
    route: () => router.currentRoute.value.name,
    leave: () => router.push('/home'),
  }
}

const ok = (members: object) => ({ esito: 'OK', ...members })

describe('only the service’s own word makes a loss', () => {
  // Amounts are in cents: 500 is shown as 5€ and 123_456 as 1.234,56€, while code 30 shows its
  // fixed sentence and not the amount. Number and string codes count alike, but `[26]` does not,
  // though `String([26])` is `'26'`. `toString` would be found on a plain object by inheritance,
  // so its row checks that such a match is not taken for an outcome. A losing code that comes with
  // 500_000 contradicts itself and is shown as unavailable rather than as a loss.
  it.each<[unknown, RegExp, ('win' | 'lose')?]>([
    [ok({ resultCode: 26 }), /^Il biglietto\s+non è vincente$/, 'lose'],
    [ok({ resultCode: '26', importo: 0 }), /^Il biglietto\s+non è vincente$/, 'lose'],
    [
      ok({ resultCode: 46, importo: 500 }),
      /^Congratulazioni! Hai Vinto\s*5€\s*Per ottenere/,
      'win',
    ],
    [ok({ resultCode: 46, importo: 123_456 }), /Hai Vinto\s*1\.234,56€/, 'win'],
    [ok({ resultCode: '46' }), /^Congratulazioni! Hai Vinto\s*Per ottenere/, 'win'],
    [ok({ resultCode: '30', importo: 9 }), /premio superiore a\s*10\.000 €\s*Per ottenere/, 'win'],
    [ok({ resultCode: 'GE10' }), /^Codice non valido$/],
    [ok({ resultCode: 'GE12' }), /^Codice non valido$/],
    [ok({ resultCode: 38 }), /^Codice non riconosciuto\s+verificare su punto vendita$/],
    [ok({ resultCode: 47, resultDescription: '<b>Già pagato' }), /^<b>Già pagato$/],
    [ok({ resultCode: 'toString' }), /^Ops! Esito non disponibile$/],
    [
      ok({ resultCode: 26, importo: 500_000, resultDescription: 'Biglietto non vincente' }),
      /^Ops! Esito non disponibile\s+Verifica il biglietto in un punto vendita\.$/,
    ],
    [ok({ resultCode: [26] }), /^Ops! Esito non disponibile$/],
    [ok({}), /^Ops! Esito non disponibile$/],
  ])('%j', async (answer, text, sound) => {
    const { shown, box, route } = await verify({ '/check': answer })
    expect(shown()).toMatch(text)
    expect([sounds, box.shown, route()]).toEqual([sound ? [sound] : [], undefined, 'verifyFS'])
  })

  const silence = 'Scansione non avvenuta'
  // Without `esito: 'OK'` a code of 26 is not believed. `FBT02` has a configured message, and
  // `toString` must not find one by inheritance.
  it.each<[unknown, string]>([
    [CUT, silence],
    ['<html>', silence],
    [null, silence],
    [{ resultCode: 26 }, silence],
    [{ esito: 'KO', messaggio: 'toString', resultCode: 26 }, silence],
    [{ esito: 'KO', messaggio: 'FBT02' }, 'Riprova più tardi'],
    [{ esito: 'PERDENTE', messaggio: 'FBT02' }, 'Riprova più tardi'],
  ])('%j leads home with "%s"', async (answer, text) => {
    const { box, route, requests } = await verify({ '/check': answer })
    expect(box.shown?.message?.desc).toBe(text)
    expect([route(), sounds, requests('/log')]).toEqual(['home', [], []])
  })
})

it('loads no sound for a player who wants none', async () => {
  await verify({ '/check': CUT })
  // The two sounds are loaded although the check fails, so the unchanged count later shows that
  // the second player loaded none.
  expect(loadedSounds).toHaveLength(2)
  localStorage.setItem('VVAudioStatus', 'false')
  await verify({ '/check': ok({ resultCode: 46 }) })
  expect([loadedSounds.length, sounds]).toEqual([2, []])
})

it('asks again while the service is only busy, each time with the present time', async () => {
  appState.timeStampServer = toDateTime(1000)
  const answers = ['FBT01', 'FBT01', 'FBT02']
  // Moves the server's clock while the first request is being answered: that one was sent with
  // 1000, and the repeats have to read the clock anew to carry 2000.
  const busy = () => {
    appState.timeStampServer = toDateTime(2000)
    return { esito: 'KO', messaggio: answers.shift() }
  }
  const { requests, box } = await verify({ '/check': busy })
  const sent = requests('/check')
  // The value of `ai` is cut out, which leaves the double `&&`. The ticket is percent-encoded in
  // the address and raw in the body.
  expect(sent.map(({ url }) => url.replace(/ai=[^&]+/, ''))).toEqual([
    'https://a.test/check?ts=1000&&ti=T%201%26x',
    'https://a.test/check?ts=2000&&ti=T%201%26x',
    'https://a.test/check?ts=2000&&ti=T%201%26x',
  ])
  expect(sent[0]?.body).toEqual({ ticketId: 'T 1&x' })
  expect(box.shown?.message?.desc).toBe('Riprova più tardi')

  const always = { esito: 'KO', messaggio: 'FBT01' }
  const configurations = { FBTListRules: { codes: ['FBT01'] } }
  const once = await verify({ '/check': always }, { configurations })
  expect(once.requests('/check')).toHaveLength(1)
})

it('reports the outcome with the amount as the service gave it', async () => {
  // Only `Date` is faked, so timers still run while the date and time in the log can be foretold.
  vi.useFakeTimers({ now: new Date('2024-01-05T14:03:22+01:00'), toFake: ['Date'] })
  const answer = ok({ resultCode: 46, importo: 123_456, codiceBiglietto: 'B1' })
  const { requests } = await verify({ '/check': answer })
  const { rowList, callingSystem } = requests('/log')[0]?.body as {
    rowList: { key: string; value: unknown }[]
    callingSystem: string
  }
  expect(callingSystem).toBe('HDBR')
  // The amount stays in cents here, unlike on the screen. The answer has no `resultDescription`,
  // and `String` turns the missing value into `undefined`.
  expect(rowList.map(({ key, value }) => `${key}=${String(value)}`)).toEqual([
    'OS=app',
    'SERVICE=app_scf',
    expect.stringMatching(/^deviceId=ZEVO_/),
    'CODICEBIGLIETTO=B1',
    'DATASCANSIONE=05-GEN-24',
    'HDBC=T 1&x',
    'LETTURA=OK',
    'RESULTCODE=46',
    'IMPORTO=123456',
    'ORASCANSIONE=14:03:22',
    'RESULTDESCRIPTION=undefined',
  ])
})

it('shows the last banner of the game, and the picture of its group', async () => {
  // Game 7 is named by the first two entries, so the second one, `7,8`, has to win.
  const components = ['1, 7', '7,8', '9'].map((gamecode) => ({
    data: { gamecode, image: `${gamecode}.svg`, link: 'a', linkType: 'external' },
  }))
  // A win finds its picture in `NEW`; a loss finds none there and takes `DEFAULT.LOSE`; code 38
  // ends at `DEFAULT.DEFAULT`. The group comes from the second entry, as `'1, 7'` splits into `1`
  // and a 7 with a blank before it.
  const backgrounds = {
    types: { DEFAULT: { DEFAULT: 'plain.svg', LOSE: 'lost.svg' }, NEW: { WIN: 'new.svg' } },
    gameCodeList: [
      { gamecodes: '1, 7', type: 'NEW' },
      { gamecodes: '7', type: 'NEW' },
    ],
  }
  const opened = hear('LOAD-CONTENT')
  // `promo_banner` has to be an array even when empty: reading it throws otherwise, and the
  // picture would be lost with it.
  const answer = (resultCode: number) => ({
    '/check': ok({ resultCode, gioco: 7 }),
    '/boxes': { components },
    verificaVinciteScfConfig: { promo_banner: [], backgrounds },
  })
  const picture = (view: {
    get: (selector: string) => { attributes: (name: string) => unknown }
  }) => view.get('.ticket__box').attributes('style')

  const won = await verify(answer(46))
  expect(picture(won.view)).toMatch(/new\.svg\?v=\d+/)
  const banner = won.view.get('[aria-label="Scopri di più"]')
  expect(banner.attributes('style')).toContain('7,8.svg')
  await banner.trigger('click')
  expect(opened).toEqual([[{ link: 'a', target: 'external' }]])
  expect(picture((await verify(answer(26))).view)).toMatch(/lost\.svg/)
  expect(picture((await verify(answer(38))).view)).toMatch(/plain\.svg/)
})

it.each([ok({ resultCode: 46 }), { esito: 'KO', messaggio: 'FBT02' }])(
  'drops %j when it comes after the player has left',
  async (late) => {
    let answer: (value: unknown) => void = () => {}
    const { leave, box } = await verify({ '/check': new Promise((done) => (answer = done)) })
    await leave()
    answer(late)
    await flushPromises()
    expect([sounds, box.shown]).toEqual([[], undefined])
  },
)

it('leads home, without a request, when no ticket was handed over', async () => {
  const { requests, route, box } = await verify({}, { ticketId: '' })
  expect([route(), requests(''), box.shown]).toEqual(['home', [], undefined])
})

describe('the session of the device', () => {
  /** A device that is still busy; `enabled_s` is on unless the test says otherwise. */
  function deviceWith(part: object = {}) {
    const getSession = vi.fn(() => Promise.resolve())
    return stubService('InfoDevice', {
      coreState: 'wait',
      bootstrapState: true,
      uid: 'dev-1',
      sid: { result: false, log: 'no_session' } as object,
      checkRemoteEnabled: () => true,
      checkUserEnabledSession: () => true,
      _checkPreconditionFailed: () => '_wait',
      _call_P_API: vi.fn(),
      _call_P_API_oneTime: vi.fn(),
      technicalTracking: vi.fn(),
      infoDeviceTracking: vi.fn(),
      getSession,
      ...part,
    })
  }

  // The columns after the name are the `infoDevice` group, what the device differs in, and whether
  // the player waits. By default a session is made for every ticket, so even a device at `success`
  // waits. An empty `waiting` group has no `enabled` and turns waiting off. With a kept session
  // `coreState` decides.
  it.each([
    ['not enabled for the player', {}, { checkUserEnabledSession: () => false }, false],
    ['awaited for every ticket', {}, { coreState: 'success' }, true],
    ['awaited without a push token', {}, { bootstrapState: false }, false],
    ['not awaited', { waiting: {} }, {}, false],
    ['kept, but not ready', { enabled_session_every_request: false }, {}, true],
    ['kept', { enabled_session_every_request: false }, { coreState: 'success' }, false],
  ])('%s', async (_case, infoDevice, part, isWaiting) => {
    vi.useFakeTimers()
    // A session that never resolves would hold the check back for good if it were awaited, so the
    // one request in the last row shows that a ready device is not asked for a new one.
    deviceWith({ ...part, getSession: () => new Promise(() => {}) })
    const { view, requests } = await verify({ '/check': CUT }, { configurations: { infoDevice } })
    expect(view.find('.waiting').exists()).toBe(isWaiting)
    expect(requests('/check')).toHaveLength(isWaiting ? 0 : 1)
  })
})

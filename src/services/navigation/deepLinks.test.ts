/*
 * Feeds a stored configuration with a deep-link map to checkDeepLink and openStartDeepLink, and
 * compares the bus events, the layer and the route that come out. The router, the bus and appState
 * are the real shared ones, with only the screens and the page key mocked. Each test therefore
 * starts from the home route with a fresh map, and the state it changed is put back afterwards.
 * Targets that touch the router finish later, so those tests flush promises before they look.
 */
import { nextTick } from 'vue'
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { appState, showLayer } from '@/appState'
import { subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { toDateTime } from '@/core/dates/dateTime'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT, type PlatformSession } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { router } from '@/router'
import { checkDeepLink, openStartDeepLink } from './deepLinks'

vi.mock('@/router/screens')

// The page key is fixed, so the start tests know which entry opens when no demo takes its place.
vi.mock('./pageKey', () => ({ pageKey: '/10eMarbo' }))

const disabled = { state: 1, disableChannel: ['APP_ANDROID'], disableUnderVersion: 9.3 }
/**
 * One entry for each way through openEntry, plus broken ones: incompleto lacks its game, noRoute
 * names no route, and altrove has a target that no case and no content target matches.
 */
const deepLinksMap = {
  '/10eMarbo': { target: 'OPENGAME', game: 'dieciEmarbo' },
  novita: { target: 'OPENGAME', game: 'nowGame' },
  integrali: { target: 'OPENGAME', game: 'cinqueEmarbo:SISTEMA_INTEGRALE' },
  replay: { target: 'OPENGAME', game: 'marbo', options: { query: { from: 'map' } } },
  vetrinaSF: { target: 'OPENGAME-SCF', game: 'vetrinaSF' },
  vetrinaNivarra: { target: 'OPENSECTION', game: 'vetrinaNivarra' },
  profile: { target: 'ROUTING-LAYER', name: 'profile' },
  news: { target: 'ROUTING-LAYER', name: 'newsinfo', options: { query: { tab: 'a' } } },
  noRoute: { target: 'ROUTING-LAYER', name: 'nowhere' },
  rivenditori: { target: 'internal', link: 'pages/a/{idRivenditore}/{idRivenditore}' },
  pallavista: { target: 'EXTERNAL_LINK', link: 'https://partner.example.test/pallavista?' },
  diretta: { target: 'STREAMING-MARBO' },
  partner: { target: 'OPEN_IFRAME_WRAPPER', game: 'My10eMarbo', link: 'https://x.example.test/' },
  spento: { target: 'OPENGAME', game: 'marbo', disabled },
  incompleto: { target: 'OPENGAME' },
  carrello: { target: 'OPENSECTION', game: 'myCart' },
  passo: { target: 'OPENGAME', game: 'marbo-options:ALTRO' },
  refuso: { target: 'OPENGAME', game: 'marob' },
  soloRotta: { target: 'OPENSECTION', game: 'verify' },
  altroPartner: { target: 'OPEN_IFRAME_WRAPPER', game: 'Altro', link: 'https://x.example.test/' },
  altrove: { target: 'elsewhere', link: 'pages/a/b' },
}
const configurations = {
  default_vendor_id: { value: '1000' },
  demoActive: { value: false, nameDemo: 'novita' },
}

let emit: MockInstance<typeof BUS.emit>

/**
 * Replaces the whole stored document; changes lie over the default settings, so a test can switch
 * on the demo or hide pallavista in the middle of its run.
 */
function store(changes: Record<string, unknown> = {}) {
  const document = { deepLinksMap, configurations: { ...configurations, ...changes } }
  localStorage.setItem(ZEVO_CONFIGURATIONS.nameConfigurationLocalStore, JSON.stringify(document))
}

beforeEach(async () => {
  await router.push('/home')
  // The spy comes after the push to home, so that whatever the navigation emits is not counted
  // among the events of a test.
  emit = vi.spyOn(BUS, 'emit')
  store()
})

afterEach(() => {
  ZEVO_CONFIGURATIONS.channel = 'APP'
  Object.assign(CLIENT, { stateClient: null })
  Object.assign(appState, {
    allLoaded: false,
    disableKDV: false,
    disableVRT: false,
    marboStreamingActive: false,
    remoteConfig: null,
    routingLayer: 'main',
  })
})

describe('targets', () => {
  // Rows with an empty event list are the refusals: the key is not an entry of the map, a needed
  // member is missing or does not fit, or the stream is not active. None of them may raise the
  // stack layer. The key constructor is there because every plain object inherits a member of that
  // name, which a simple lookup would find.
  it.each([
    ['/10eMarbo', 'stack', [['CHANGE-VIEW-SECTION', 'dieciEmarbo', true]]],
    ['integrali', 'stack', [['CHANGE-VIEW-SECTION', 'cinqueEmarbo:SISTEMA_INTEGRALE', true]]],
    ['vetrinaSF', 'stack', [['CHANGE-VIEW-SECTION', 'vetrinaSF', true]]],
    ['partner', 'main', [['NEW-VIEW-SECTION-EXTRA-DATA', deepLinksMap.partner]]],
    [
      'rivenditori',
      'main',
      [['LOAD-CONTENT', { target: 'internal', link: 'pages/a/1000/{idRivenditore}' }]],
    ],
    ['diretta', 'main', []],
    ['incompleto', 'main', []],
    ['carrello', 'stack', [['CHANGE-VIEW-SECTION', 'myCart', true]]],
    ['passo', 'stack', [['CHANGE-VIEW-SECTION', 'marbo-options:ALTRO', true]]],
    ['refuso', 'main', []],
    ['soloRotta', 'main', []],
    ['altroPartner', 'main', []],
    ['altrove', 'main', []],
    ['noRoute', 'main', []],
    ['constructor', 'main', []],
    ['', 'main', []],
  ])('"%s" leads to the layer %s', async (key, layer, events) => {
    checkDeepLink(router, key)
    await flushPromises()
    expect(emit.mock.calls).toEqual(events)
    expect(appState.routingLayer).toBe(layer)
  })

  it('hands over what the modules read from the session', () => {
    checkDeepLink(router, 'integrali')
    checkDeepLink(router, 'vetrinaSF')
    // The part after the colon of cinqueEmarbo:SISTEMA_INTEGRALE becomes tipoModalita.
    expect(sessionStorage.getItem('DEEPLINK_CINQUEEMARBO')).toBe(
      '{"tipoModalita":"SISTEMA_INTEGRALE"}',
    )
    expect(sessionStorage.getItem('ZEVOgameSF')).toBe('{"type":"OPEN-ALL"}')
  })

  it('opens routes on the main layer, with the parameters of the map', async () => {
    checkDeepLink(router, 'news')
    await flushPromises()
    // The map's own query is kept and forceMainLayer is added behind it.
    expect(router.currentRoute.value.fullPath).toBe('/newsinfo?tab=a&forceMainLayer=true')
    checkDeepLink(router, 'profile')
    await flushPromises()
    expect(router.currentRoute.value.name).toBe('auth')
  })

  it('puts the query of a game on the screen below before the game opens', async () => {
    await router.push('/home?a=1')
    checkDeepLink(router, 'replay')
    // The section has to wait for router.replace, so nothing may be emitted in the same turn.
    expect(emit).not.toHaveBeenCalled()
    await flushPromises()
    // The query of the screen below is merged, not replaced: a=1 stays and from=map joins it.
    expect(router.currentRoute.value.fullPath).toBe('/home?a=1&from=map')
    expect(emit).toHaveBeenCalledWith('CHANGE-VIEW-SECTION', 'marbo', true)
  })

  it("gives content the logged player's retailer and the layer to return to", () => {
    CLIENT.stateClient = { vendorId: '77' } as PlatformSession
    // The stack layer is what makes layerFrom appear in the first request.
    showLayer('stack')
    checkDeepLink(router, 'rivenditori', { a: 1 })
    // The value true counts as no query, so this request carries neither a query nor layerFrom.
    checkDeepLink(router, 'rivenditori', true)
    const request = { target: 'internal', link: 'pages/a/77/{idRivenditore}' }
    expect(emit.mock.calls).toEqual([
      ['LOAD-CONTENT', { ...request, query: { a: 1, layerFrom: 'stack' } }],
      ['LOAD-CONTENT', request],
    ])
  })

  it('sends a verified receipt along once', () => {
    localStorage.setItem('ZEVODeviceID', 'ZEVO_1')
    // The receipt holds an ampersand and a hash on purpose: unencoded, they would split or cut off
    // the query of the address.
    sessionStorage.setItem('ZEVO_SconPV', '42&x#')
    checkDeepLink(router, 'pallavista')
    checkDeepLink(router, 'pallavista')
    store({ pallavistaVisibility: { visibility: false } })
    checkDeepLink(router, 'pallavista')
    const link = 'https://partner.example.test/pallavista?token=ZEVO_1'
    // Three checks give two events. The first takes the receipt along, the second finds it used up
    // and sends the device token alone, and the third is stopped by the visibility setting.
    expect(emit.mock.calls).toEqual([
      ['LOAD-CONTENT', { target: 'external', link: `${link}&ticket=42%26x%23` }],
      ['LOAD-CONTENT', { target: 'external', link }],
    ])
  })

  it('refuses an entry that is disabled for this channel and version', () => {
    const shown = vi.fn()
    const stop = subscribe('alert:emit:toModule', shown)
    ZEVO_CONFIGURATIONS.channel = 'APP_ANDROID'
    checkDeepLink(router, 'spento')
    expect(shown.mock.calls[0]?.[0]).toMatchObject({ message: ZEVO_MESSAGES.SEZIONE_DISABILITATA })
    expect(emit).not.toHaveBeenCalled()

    // The same entry opens on iOS, because its disableChannel names only APP_ANDROID.
    ZEVO_CONFIGURATIONS.channel = 'APP_IOS'
    checkDeepLink(router, 'spento')
    expect(emit).toHaveBeenCalledWith('CHANGE-VIEW-SECTION', 'marbo', true)

    Object.assign(appState, { disableKDV: true, disableVRT: true })
    checkDeepLink(router, 'vetrinaSF')
    checkDeepLink(router, 'vetrinaNivarra')
    // The count runs over the whole test: one message for spento on Android and one for each of
    // the two closed showcases.
    expect(shown).toHaveBeenCalledTimes(3)
    stop()
  })

  // On iOS with the switch off, the date decides: 2025-11-01 lies between 2025-10-01 and
  // 2026-01-06 and gives the land page, 2026-03-01 lies after it and gives the external one. The
  // switch or another channel opens the showcase itself.
  it.each([
    ['APP_IOS', false, '2025-11-01', 'OPEN-DEEP-LINK', 'rivenditoriLand_KDV'],
    ['APP_IOS', false, '2026-03-01', 'OPEN-DEEP-LINK', 'vetrinaNivarraExternal'],
    ['APP_IOS', true, '2025-11-01', 'CHANGE-VIEW-SECTION', 'vetrinaNivarra'],
    ['APP_ANDROID', false, '2025-11-01', 'CHANGE-VIEW-SECTION', 'vetrinaNivarra'],
  ] as const)('Nivarra on %s, switch %s, on %s', (channel, filterSwitch, now, event, opened) => {
    ZEVO_CONFIGURATIONS.channel = channel
    const monthRange = [{ start: '2025-10-01', end: '2026-01-06', val: 'FASE1' }]
    appState.timeStampServer = toDateTime(now)
    appState.remoteConfig = {
      HOME_CONFIGURATIONS_CMS: {
        globalConfigurations: { nivarraVisibility: { filterSwitch, monthRange } },
      },
    }
    checkDeepLink(router, 'vetrinaNivarra')
    // Only the event and its first argument are compared, since CHANGE-VIEW-SECTION also carries
    // the reset flag.
    expect(emit.mock.calls[0]?.slice(0, 2)).toEqual([event, opened])
  })
})

describe('the start', () => {
  const opened = () => emit.mock.calls.map(([, section]) => section)

  it('opens the demo once per app version, else the page address', () => {
    appState.allLoaded = true
    store({ demoActive: { value: true, nameDemo: 'novita' } })
    openStartDeepLink(router)
    openStartDeepLink(router)
    // The first call opens novita and stores the version; the second finds that version and falls
    // back to the page key. Both emit without waiting, as neither entry has a query to put on the
    // route.
    expect(opened()).toEqual(['nowGame', 'dieciEmarbo'])
    expect(localStorage.getItem('ZEVOAppVersion')).toBe(String(ZEVO_CONFIGURATIONS.appVersion))
  })

  it('waits until the app can open something', async () => {
    openStartDeepLink(router)
    expect(opened()).toEqual([])
    appState.allLoaded = true
    // The watcher on allLoaded runs with Vue's next flush, not at the assignment.
    await nextTick()
    expect(opened()).toEqual(['dieciEmarbo'])
  })
})

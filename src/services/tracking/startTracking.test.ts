/*
 * Drives the trackers from the bus to a stubbed analytics plug-in and compares what leaves the
 * app. Before each test they start in a fresh effect scope, with fake timers, a fetch that serves
 * the maps and a granted consent; stopping the scope afterwards keeps their listeners out of the
 * next test. The usual order is to load the maps, emit events and then let time pass with
 * sentEvents, because events may leave with a delay. A test that needs other maps replaces them
 * before loading.
 */
import { effectScope, nextTick, type EffectScope } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { subscribe } from '@/core/events/broadcast'
import { service } from '@/core/instanceServices'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import { APP_TRACKING_ADOBE } from '../../../operator/resources/appTrackingAdobe'
import { TRACKING_DATA } from '../../../operator/resources/trackingData'
import { TRACKING_DATA_ADOBE } from '../../../operator/resources/trackingDataAdobe'
import { startTracking, startTrackingErrors } from './startTracking'

const GUEST = { user_status: 'non_loggato', rivenditore: '1000' }
/**
 * The quote, brace and backslash would break the JSON text of a record, "$&" is a pattern of
 * String.replace, and the rest looks like a placeholder and a slot. The whole text has to come out
 * unchanged.
 */
const HOSTILE = '"} $& $NAME$ <name> \\'

let scope: EffectScope
let sent: unknown[][]
let maps: Record<string, unknown>
let reports: unknown[][]
let stopReports: () => void

/** Events reach the bus from everywhere, framed pages included: the types promise nothing here. */
function emit(event: string, ...values: unknown[]) {
  BUS.emit(event as 'TRACKING', ...(values as [string]))
}

async function loadMaps() {
  // The first status has to be ignored: useMapFile requests a map on SERVICE alone, and once.
  // Advancing by 0 ms runs the pending promises, so the maps are in place on return.
  emit('main:viewEmit:configurationReady', 'CACHE', {})
  emit('main:viewEmit:configurationReady', 'SERVICE', {})
  await vi.advanceTimersByTimeAsync(0)
}

/** What left the app once every delayed event had its time. */
async function sentEvents() {
  await vi.advanceTimersByTimeAsync(1000)
  // Taking the events out lets a second call return only what came after the first.
  return sent.splice(0)
}

const interaction = (type: string, name: string) => ({
  event_type: 'interaction',
  event_data: { interactionType: type, interactionName: name },
})

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  reports = []
  maps = {
    trackingData: TRACKING_DATA,
    trackingDataAdobe: TRACKING_DATA_ADOBE,
    appTrackingAdobe: APP_TRACKING_ADOBE,
  }
  // The last two arguments of a plug-in call are cut off, so a test compares just the operation
  // and its values.
  const record =
    (operation: string) =>
    (...call: unknown[]) =>
      sent.push([operation, ...call.slice(0, -2)])
  vi.stubGlobal('NativeShell', { isReady: true })
  vi.stubGlobal('FirebaseAnalytics', {
    logEvent: record('logEvent'),
    logPurchaseEvent: record('logPurchaseEvent'),
    setUserProperty: record('setUserProperty'),
  })
  vi.stubGlobal('fetch', (address: string) => {
    // The address has to carry the time stamp that fetchMap appends; otherwise no name is found
    // and the answer is 404. The map is looked up at the time of the request, which lets a test
    // change or delete it before loadMaps.
    const name = /static\/(\w+)\.json\?_=\d+$/.exec(address)?.[1] ?? ''
    return Promise.resolve(
      new Response(JSON.stringify(maps[name]), { status: maps[name] ? 200 : 404 }),
    )
  })
  // Set before startTracking: the watcher of the consent reacts to changes only, so no user
  // property is sent at the start.
  Object.assign(appState, {
    oneTrustProfilingEnabled: true,
    oneTrustData: null,
    manutenzione: false,
  })
  Object.assign(CLIENT, { defaultVendorId: '1000', stateClient: null })
  stopReports = subscribe('config:emit:stateConfiguration', (...report) => reports.push(report))
  scope = effectScope()
  scope.run(startTracking)
})

afterEach(() => {
  scope.stop()
  stopReports()
  vi.unstubAllGlobals()
})

describe('from an event to the cloud analytics', () => {
  // Each row is one bus event with its values and the single event that must result. DYNAMIC:EVENT
  // has the user but no screen, as no page was tracked before it. Streaming durations go in as
  // numbers and come out as texts: 0 arrives as "0" and therefore is not dropped as missing.
  it.each([
    {
      event: ['TRACKING', 'DIECI_E_MARBO:S2_COMPILAZIONE_SCHEDINA'],
      sends: {
        event_type: 'screen_view',
        event_data: {
          screen_name: ':10emarbo:schedina',
          screen_class: 'giochi',
          ...GUEST,
          opzioni_giocata: '',
          full_url: '/10eMarbo/Schedina',
        },
      },
    },
    {
      event: ['TRACKING', 'DIECI_E_MARBO:UNKNOWN:CONFERMA'],
      sends: interaction('10emarbo', 'conferma:non loggato'),
    },
    {
      event: ['TRACKING', 'DIECI_E_MARBO:CONFERMA', { $AUTENTICAZIONE: HOSTILE }],
      sends: interaction('10emarbo', `conferma:${HOSTILE}`),
    },
    {
      event: ['TRACKING-ADOBE-PAGE', 'VV_ESITO', { prodotto: 'scf', esito_verifica: 'vincente' }],
      sends: {
        event_type: 'screen_view',
        event_data: {
          screen_name: 'verifica vincite:scf:vincente',
          screen_class: 'app',
          ...GUEST,
          opzioni_giocata: '',
          full_url: '',
        },
      },
    },
    {
      event: ['TRACKING-ADOBE-EVENT-INTERACTION', 'GENERIC', { type: HOSTILE, name: 'qrcode' }],
      sends: interaction(HOSTILE, 'qrcode'),
    },
    {
      event: [
        'TRACKING-ADOBE-EVENT-INTERACTION',
        { interactionType: '$INTERACTIONNAME$', interactionName: 'attiva' },
      ],
      sends: interaction('$INTERACTIONNAME$', 'attiva'),
    },
    {
      event: ['TRACKING-ADOBE-INTERACTION', 'carrello:vuoto:esci'],
      sends: interaction('carrello', 'vuoto:esci'),
    },
    { event: ['TRACKING-ADOBE-INTERACTION', 'esci'], sends: interaction('', 'esci') },
    {
      event: ['TRACKING-ADOBE-VV', 'marbo', 'qrcode', false],
      sends: interaction('verifica_vincita', 'marbo qrcode perdente'),
    },
    {
      event: [
        'POST-MESSAGE-TRACKING-ADOBE',
        {
          channelMessage: 'TRACKING-ADOBE',
          data: {
            type: 'MSITE-INTERACTION',
            attr: { $INTERACTIONNAME$: 'GENERIC' },
            options: { type: 'vetrina', name: 'apri' },
          },
        },
        { origin: location.origin, source: null },
      ],
      sends: interaction('vetrina', 'apri'),
    },
    {
      event: ['APP-TRACKING', 'DYNAMIC:EVENT', { type: 'click', name: HOSTILE }],
      sends: {
        event_type: 'interaction',
        event_data: { interactionType: 'click', interactionName: HOSTILE, ...GUEST },
      },
    },
    {
      event: [
        'APP-TRACKING',
        'STREAMING:MARBO',
        {
          streamingInteraction: 'pause',
          duration_slot: '<5min',
          duration_tot: '00:01:05',
          duration_hours: 0,
          duration_minutes: 1,
          duration_seconds: 5,
        },
      ],
      sends: {
        event_type: 'streaming_interaction',
        event_data: {
          streamingInteraction: 'pause',
          streamingGame: 'marbo',
          streamingDurationSlot: '<5min',
          streamingTotalDuration: '00:01:05',
          streamingDurationHours: '0',
          streamingDurationMinutes: '1',
          streamingDurationSeconds: '5',
        },
      },
    },
    {
      event: ['APP-TRACKING', 'STREAMING:10eMARBO', { streamingInteraction: 'floating:open' }],
      sends: {
        event_type: 'streaming_interaction',
        event_data: { streamingInteraction: 'floating:open', streamingGame: '10emarbo' },
      },
    },
  ])('$event', async ({ event: [name, ...values], sends }) => {
    await loadMaps()
    emit(name as string, ...values)
    expect(await sentEvents()).toEqual([['logEvent', sends]])
  })

  it('sends a booking as a purchase, its amounts as numbers', async () => {
    await loadMaps()
    // The empty transactionAmount turns into 0 and leaves the item without item_price, while the
    // total "1,234.5" arrives as 1234.5. Details that were not reported are left out too.
    emit(
      'TRACKING-ADOBE-PURCHASE',
      {
        transactionType: 'prenotazione',
        transactionGame: 'marbo',
        transactionGameDetail: 'singola',
        transactionId: 'A1B2',
        transactionStatus: 'ko',
        transactionError: HOSTILE,
        oroDoppioOro: 'oro marbo | no',
        transactionAmount: '',
        transactionAmountTotal: '1,234.5',
      },
      null,
    )
    expect(await sentEvents()).toEqual([
      [
        'logPurchaseEvent',
        {
          event_type: 'purchase',
          event_data: {
            param_transaction_id: 'A1B2',
            param_currency: 'EUR',
            param_value: 1234.5,
            transactionType: 'prenotazione',
            transactionStatus: 'ko',
            transactionError: HOSTILE,
            transactionGameDetail: 'singola',
            transactionDetailOroDoppiooro: 'oro marbo | no',
          },
          event_items: [{ item_id: 'marbo', item_name: 'marbo', item_quantity: 1 }],
        },
      ],
    ])
  })

  it('names the player by retailer and login alone, and an interaction by its last page', async () => {
    await loadMaps()
    // A session with an account makes the status loggato, and its vendorId 44 replaces the default
    // 1000.
    Object.assign(CLIENT, { stateClient: { idContoGioco: 'ACCOUNT-7', vendorId: '44' } })
    emit('APP-TRACKING', 'HOME:ENTER')
    emit('APP-TRACKING', 'NAVIGATION-BAR:INTERACT', { tabName: 'giocate' })
    const events = await sentEvents()
    // The second event names no page itself; its screen comes from the page that HOME:ENTER
    // tracked just before.
    expect(events[1]).toEqual([
      'logEvent',
      {
        event_type: 'interaction',
        event_data: {
          interactionType: 'navigation-bar',
          interactionName: 'giocate',
          screen_name: 'home',
          screen_class: 'app',
          user_status: 'loggato',
          rivenditore: '44',
        },
      },
    ])
    // The account id decides the login status but must not appear in an event itself.
    expect(JSON.stringify(events)).not.toContain('ACCOUNT-7')
    expect(service('AppTrackingAdobe').pageName).toBe('home')
  })
})

describe('without consent', () => {
  const ONE_FOR_EACH_TRACKER = [
    ['TRACKING', 'DIECI_E_MARBO:CONFERMA'],
    ['TRACKING-ADOBE-PAGE', 'conto'],
    ['TRACKING-ADOBE-PURCHASE', { transactionId: 'T1' }],
    ['APP-TRACKING', 'HOME:ENTER'],
  ] as const

  it.each([false, null])(
    '(%s) no tracker sends anything, and nothing is sent later',
    async (consent) => {
      await loadMaps()
      // The consent is compared with true, so null counts as a refusal just like false. The
      // consent for analytics alone does not open the way either.
      appState.oneTrustProfilingEnabled = consent
      appState.oneTrustAnalyticsEnabled = true
      for (const [event, ...values] of ONE_FOR_EACH_TRACKER) emit(event, ...values)
      expect(await sentEvents()).toEqual([])

      // Refused events were dropped, not stored, so the change brings only the user properties for
      // token and version. The two consents are left out because oneTrustData is null.
      appState.oneTrustProfilingEnabled = true
      await nextTick()
      const later = await sentEvents()
      expect(later.map(([operation]) => operation)).toEqual(['setUserProperty', 'setUserProperty'])
    },
  )

  it('an event that was raised before the player refused stays, too', async () => {
    await loadMaps()
    // The consent is read when the event is about to leave, not when it is raised, so a refusal in
    // between stops it.
    emit('TRACKING-ADOBE-PAGE', 'conto')
    appState.oneTrustProfilingEnabled = false
    expect(await sentEvents()).toEqual([])
  })

  it('and in a plain browser even with it, nothing is sent', async () => {
    await loadMaps()
    // Without NativeShell the platform does not count as a device, and consent alone is not
    // enough.
    vi.stubGlobal('NativeShell', undefined)
    emit('APP-TRACKING', 'HOME:ENTER')
    expect(await sentEvents()).toEqual([])
  })

  it('no user property is set; with it they are, each consent as it was given', async () => {
    localStorage.setItem('ZEVODeviceID', 'ZEVO_1a-2b')
    appState.oneTrustProfilingEnabled = false
    appState.oneTrustData = 'C0001:1,C0002:1,C0004:1'
    await nextTick()
    expect(sent).toEqual([])

    appState.oneTrustProfilingEnabled = true
    await nextTick()
    // The token loses "_" and "-". The two consents are found by their codes and sent whole; C0001
    // is not reported.
    expect(sent).toEqual([
      ['setUserProperty', 'tokenapp', 'ZEVO1a2b'],
      ['setUserProperty', 'app_version', '9.2'],
      ['setUserProperty', 'PerformanceAllowed', 'C0002:1'],
      ['setUserProperty', 'TargetingAllowed', 'C0004:1'],
    ])
  })
})

describe('before the maps have arrived', () => {
  // Each tracker treats early events in its own way. The two paths leave in order once their map
  // is there; "a:early" is tried again on a timer and so arrives after "late", within the next 3
  // seconds; HOME:ENTER never shows up.
  it('paths wait in their order, data-layer events try again, app events are lost', async () => {
    emit('APP-TRACKING', 'HOME:ENTER')
    emit('TRACKING-ADOBE-INTERACTION', 'a:early')
    emit('TRACKING', 'DIECI_E_MARBO:CONFERMA')
    emit('TRACKING', 'HOME:LOTTERIE')
    await vi.advanceTimersByTimeAsync(1000)

    await loadMaps()
    emit('TRACKING-ADOBE-INTERACTION', 'a:late')
    const names = (events: unknown[][]) =>
      events.map(([, event]) => {
        const { interactionName, screen_name } = (event as ReturnType<typeof interaction>)
          .event_data as Record<string, string>
        return interactionName ?? screen_name
      })
    expect(names(await sentEvents())).toEqual(['conferma:non loggato', ':home:lotterie', 'late'])
    await vi.advanceTimersByTimeAsync(3000)
    expect(names(await sentEvents())).toEqual(['early'])
  })

  it('reports both maps that loading waits for, and forgets the events of a missing one', async () => {
    // The stub now answers 404 for this map, whereupon useMapFile logs the error and stops the
    // tracker's scope. That must also end the retry of the early event, hence the count of 0
    // timers below.
    delete maps.trackingDataAdobe
    expectConsole('error', /fileTrackingDataAdobe/)
    emit('TRACKING-ADOBE-INTERACTION', 'a:early')
    await loadMaps()
    emit('TRACKING-ADOBE-INTERACTION', 'a:late')
    expect(vi.getTimerCount()).toBe(0)
    // The two reports may come in either order, hence the sort. It compares them as texts, and ","
    // stands before "-", so the shorter name is first.
    expect(reports.sort()).toEqual([
      ['VIEW-DATA-TRACKING', true],
      ['VIEW-DATA-TRACKING-ADOBE', false],
    ])
  })
})

it('fills what the app map leaves open with nothing, and only the first mark of the other', async () => {
  // One mark stands twice and another is unknown. With the app's map both $PAGENAME$ become "n"
  // and $OTHER$ becomes ""; with the other map just the first $PAGENAME$ is filled and the rest
  // stays as it is.
  const page = { page_name: '$PAGENAME$', section: '$PAGENAME$', page_url: '$OTHER$' }
  const model = { page, user: { user_status: '$LOGGED$' } }
  maps.trackingDataAdobe = { PAGE: { ACTION: 'pageChanged', MODEL: model } }
  maps.appTrackingAdobe = {
    DIGITAL_DATA_MODEL: model,
    TRACKING: { A: { B: { ACTION: 'pageChanged', $PAGENAME$: '<name>' } } },
  }
  await loadMaps()
  emit('APP-TRACKING', 'A:B:ignored', { name: 'n' })
  emit('TRACKING-ADOBE-PAGE', 'n')
  const data = (await sentEvents()).map(
    ([, event]) => (event as { event_data: unknown }).event_data,
  )
  expect(data).toMatchObject([
    { screen_name: 'n', screen_class: 'n', full_url: '' },
    { screen_name: 'n', screen_class: '$PAGENAME$', full_url: '$OTHER$' },
  ])
})

it('drops app events of unknown keys and during maintenance', async () => {
  await loadMaps()
  // "HOME" lacks the second part of a key. "constructor:name" would find a text on a plain object
  // through its prototype, so inherited members must not pass for entries of the map.
  emit('APP-TRACKING', 'HOME')
  emit('APP-TRACKING', 'constructor:name')
  appState.manutenzione = true
  emit('APP-TRACKING', 'HOME:ENTER')
  expect(await sentEvents()).toEqual([])
})

it('keeps a trace of tracked paths on a device alone', () => {
  // The trackers have already registered their listeners, so only the difference from this count
  // matters.
  const listeners = BUS.size
  vi.stubGlobal('NativeShell', undefined)
  startTrackingErrors()
  expect(BUS.size).toBe(listeners)

  vi.stubGlobal('NativeShell', { isReady: true })
  startTrackingErrors()
  expect(BUS.size).toBe(listeners + 1)
})

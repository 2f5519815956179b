/*
 * Mounts the generic view behind a real router and checks the two things it can show: a section
 * loaded as a component, and a page in an iframe. A test opens an address, then drives the view by
 * navigation, by messages spoken as the frame, or by changing the shared `CLIENT` and `appState`.
 * What the view does in return is read from the rendered text, from `shown` and from the calls of
 * the frame's `postMessage`. The shared state outlives a test, so the hooks set it up and put it
 * back around each one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { defineComponent, h, onUnmounted } from 'vue'
import { createMemoryHistory, createRouter, RouterView, type Router } from 'vue-router'
import { appState } from '@/appState'
import { subscribe } from '@/core/events/broadcast'
import '@/core/coreControllers'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { MessageRequest } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { stubService } from '@/testing/stubService'
import Generic from './Generic.vue'
import { loadSection } from '@/asyncModules/sections'

// Vitest hoists this above the imports, so the view gets the mock too; a test that opens a
// packaged section sets the outcome first.
vi.mock('@/asyncModules/sections', () => ({ loadSection: vi.fn() }))

enableAutoUnmount(afterEach)

const GAME = 'https://game.example.test'
const TO_APP = 'IFRAME_WRAPPER:APPtoWRAPPER:'
const TO_PAGE = 'IFRAME_WRAPPER:WRAPPERtoAPP:'
const { LOADING, NON_LOGGATO, NON_LOGGATO_LOTTERIE, PAGINA_NON_DIPONIBILE } = ZEVO_MESSAGES

let router: Router
/**
 * One entry for each request to the message box, in order; `undefined` stands for a request
 * without a message, which closes the box.
 */
let shown: (MessageRequest['message'] | undefined)[]
let stopListening: () => void

beforeEach(() => {
  shown = []
  stopListening = subscribe('alert:emit:toModule', (request) => shown.push(request?.message))
  // The key `gioco` is what the address `/generic/gioco` names as its section, and from this entry
  // the frame gets its link.
  appState.remoteConfig = {
    deepLinksMap: { gioco: { target: 'OPEN_IFRAME_WRAPPER', link: `${GAME}/play?v=1` } },
  }
  // A new router with its own memory history keeps one test's location out of the next. The home
  // route renders the plain text 'home', by which a test can tell that it was led there.
  router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', redirect: '/home' },
      { name: 'home', path: '/home', component: { render: () => h('p', 'home') } },
      { name: 'generic', path: '/generic/:section', component: Generic },
    ],
  })
})
afterEach(() => {
  stopListening()
  appState.remoteConfig = null
  ZEVO_CONFIGURATIONS.channel = 'APP'
  Object.assign(CLIENT, { logged: false, loggedSCF: false, ZEVOReferer: null, stateClient: null })
})

/**
 * The address is pushed before mounting, so the first render is already the wanted route. The
 * wrapper is that of the `RouterView` and therefore follows later navigation as well.
 */
async function open(address: string) {
  await router.push(address)
  const app = mount(RouterView, { global: { plugins: [router] } })
  await flushPromises()
  return app
}

describe('a packaged section', () => {
  it('starts afresh when its live show is opened again, or asks for it', async () => {
    // Logs each setup and unmount of the section, so the order of entries shows whether an old
    // instance went before a new one came.
    const life: string[] = []
    const Show = defineComponent({
      props: { remoteConfig: Object, audioStatus: String },
      emits: ['recreate'],
      setup(props, { emit }) {
        life.push('created')
        onUnmounted(() => life.push('gone'))
        return () => h('button', { onClick: () => emit('recreate') }, props.audioStatus)
      },
    })
    vi.mocked(loadSection).mockResolvedValue(Show)
    const reset = vi.fn()
    BUS.on('RESET-MAIN-STACKNAV', reset)

    const app = await open('/generic/estrazioneFrequente?id=1')
    expect(app.text()).toBe('on')
    // Only the query changes, and for that vue-router keeps the same view instance; the new
    // 'created' can come only from the view replacing its section.
    await router.push('/generic/estrazioneFrequente?id=2')
    await flushPromises()
    expect(life).toEqual(['created', 'gone', 'created'])
    expect(reset).toHaveBeenCalledExactlyOnceWith('/generic/estrazioneFrequente')

    await app.get('button').trigger('click')
    await flushPromises()
    // The three entries so far, plus 'gone' and 'created' for the instance that asked to be
    // replaced.
    expect(life).toHaveLength(5)
    // The bus is shared by all tests of the file, so the handler has to be taken off again.
    BUS.off('RESET-MAIN-STACKNAV', reset)
  })

  it('leads home when it cannot be loaded', async () => {
    vi.mocked(loadSection).mockRejectedValue(new Error('no network'))
    expectConsole('warn', /\[Generic\] ERROR LOADING COMPONENT: .*no network/)
    const app = await open('/generic/statsMarbo')
    expect(app.text()).toBe('home')
  })
})

describe('a framed page', () => {
  // `answers` is the mock's own list of calls and keeps growing after this returns, so tests can
  // take it before they speak. Each entry holds the arguments of one call: the message, then the
  // target origin.
  async function openGame() {
    const app = await open('/generic/gioco?type=frame')
    const { postMessage, say } = speakAsFrame(app.get('iframe').element, GAME)
    return { app, say, answers: postMessage.mock.calls }
  }

  it('is waited for 20 seconds, and no longer once the player has moved on', async () => {
    // The fake clock has to be in place before the page opens, else the 20 seconds would be
    // counted by a real timer.
    vi.useFakeTimers()
    const execAction = vi.fn()
    stubService('ActionsService', { execAction })
    const { app } = await openGame()
    expect(shown).toEqual([LOADING])

    await router.push('/generic/other?type=frame')
    await flushPromises()
    expect(shown).toEqual([LOADING, undefined, LOADING])
    // Both pages were opened at the same fake time, so a wait left over from the first would run
    // out here too and call `execAction` a second time.
    vi.advanceTimersByTime(20_000)
    expect(shown.slice(3)).toEqual([undefined, PAGINA_NON_DIPONIBILE])
    expect(execAction).toHaveBeenCalledExactlyOnceWith('BACK-TO-HOME')

    await router.push('/generic/gioco?type=frame')
    await flushPromises()
    // Unmounts in the middle of a wait: the box must be closed and no timer left behind.
    app.unmount()
    expect(shown.at(-1)).toBeUndefined()
    expect(vi.getTimerCount()).toBe(0)
  })

  it('gets the start data when it is ready, the play to repeat only once', async () => {
    // A play to repeat, with the frequent draw chosen. The page is to receive it with the choice
    // moved to the immediate draw and its counts of 5 and 3 both set to 1.
    sessionStorage.setItem(
      'REPLAY_MY10EMARBO',
      JSON.stringify({
        numeri: [1, 2],
        estrazioni: {
          FREQUENTE: { selezionata: true },
          IMMEDIATA: { selezionata: false, numeroAbbonamenti: 5, numeroMultiple: 3 },
        },
      }),
    )
    // The query of this address becomes the `user` of the start data, key by key and as strings,
    // so `_=5` arrives as '5'.
    CLIENT.ZEVOReferer = 'https://service.test?idRivenditore=1000&_=5&token=abc'
    CLIENT.logged = true
    // The two ids joined, '12' and '34', give the "1234" whose hash is expected below.
    CLIENT.stateClient = { idContoGioco: '12', vendorId: '34' } as typeof CLIENT.stateClient
    const { say, answers } = await openGame()

    say({ type: `${TO_APP}LOADED` })
    expect(shown).toEqual([LOADING, undefined])
    say({ type: `${TO_APP}READY` })
    say({ type: `${TO_APP}READY` })
    const [first, second] = answers
    expect(first).toEqual([
      {
        type: `${TO_PAGE}init`,
        data: {
          logged: true,
          audio: true,
          card: {
            numeri: [1, 2],
            estrazioni: {
              FREQUENTE: { selezionata: false },
              IMMEDIATA: { selezionata: true, numeroAbbonamenti: 1, numeroMultiple: 1 },
            },
          },
          user: { idRivenditore: '1000', _: '5', token: 'abc' },
          trakingData: {
            appVersion: 9.2,
            appId: null,
            // SHA-256 of "1234"
            user: '03ac674216f3e15c761ee1a5e255f067953623c8b388b4459e13f978d7c846f4',
          },
        },
      },
      GAME,
    ])
    // The first READY used up the stored play; the second still gets its start data, but with no
    // card.
    expect(second?.[0].data.card).toBeNull()
  })

  // `linkEmbed` counts on iOS alone; without it, or on Android, the frame takes `link`.
  it.each([
    ['APP_IOS', { linkEmbed: `${GAME}/ios` }, `${GAME}/ios`],
    ['APP_IOS', {}, `${GAME}/play`],
    ['APP_ANDROID', { linkEmbed: `${GAME}/ios` }, `${GAME}/play`],
  ] as const)('has its address on %s with %o', async (channel, entry, address) => {
    ZEVO_CONFIGURATIONS.channel = channel
    appState.remoteConfig = { deepLinksMap: { gioco: { link: `${GAME}/play`, ...entry } } }
    const { app } = await openGame()
    expect(app.get('iframe').attributes('src')).toBe(address)
  })

  // Builds a deep-link entry that routes to the generic view with the given section and type.
  const framing = (section: string, type: string) => ({
    target: 'ROUTING-LAYER',
    name: 'generic',
    options: { params: { section }, query: { type } },
  })
  // The number is how many messages the page gets after READY and a login: 2 are the start data
  // and the login update. In the second and third case `apri` names another section or another
  // type, so `gioco` stays a mere link and gets 0.
  it.each([
    ['a plain link', { gioco: { target: 'EXTERNAL_LINK', link: GAME } }, 0],
    ['a link beside a game', { gioco: { link: GAME }, apri: framing('altro', 'frame') }, 0],
    ['a packaged section', { gioco: { link: GAME }, apri: framing('gioco', 'component') }, 0],
    ['a game that an entry frames', { gioco: { link: GAME }, apri: framing('gioco', 'frame') }, 2],
    ['a game that frames itself', { gioco: { link: GAME, ...framing('gioco', 'frame') } }, 2],
  ])('learns the session only as a configured game: %s', async (_, deepLinksMap, answerCount) => {
    appState.remoteConfig = { deepLinksMap }
    const { say, answers } = await openGame()
    say({ type: `${TO_APP}READY` })
    CLIENT.logged = true
    await flushPromises()
    expect(answers).toHaveLength(answerCount)
  })

  it('is heard only from its own window and origin', async () => {
    const { say, answers } = await openGame()
    say({ type: `${TO_APP}READY` }, { origin: 'https://evil.test' })
    say({ type: `${TO_APP}READY` }, { source: window })
    expect(answers).toEqual([])
    // Spoken with the frame's own window and origin, a request is answered, so the silence above
    // is due to the wrong origin and the wrong source.
    say({ type: 'FRAME:REQUESTCONFIG' })
    expect(answers[0]?.[0].data.config.ZEVO_MESSAGES.LOADING).toEqual(LOADING)
    say({ type: `${TO_APP}LOADED` })
  })

  it('follows login and sound, without an echo of its own switch', async () => {
    // Takes the part of the app's own switch: the view asks for a change over the bus, and this
    // flips the shared state.
    const switchSound = () => (appState.audioStatus = appState.audioStatus === 'on' ? 'off' : 'on')
    BUS.on('SET-AUDIO', switchSound)
    const { say, answers } = await openGame()
    say({ type: `${TO_APP}LOADED` })

    say({ type: `${TO_APP}statusAudio`, data: { state: false } })
    await flushPromises()
    expect(answers).toEqual([])
    // Flips the sound from the app's side. The page hears `state: true`, which also proves that
    // its own message had turned the sound off before.
    switchSound()
    await flushPromises()
    expect(answers).toEqual([[{ type: `${TO_PAGE}statusAudio`, data: { state: true } }, GAME]])

    say({ type: `${TO_APP}getLoginData` })
    CLIENT.loggedSCF = true
    say({ type: `${TO_APP}getLoginData` })
    // The first two entries are the loading message and its end. Without a game login the request
    // brings up a message, and `loggedSCF` decides which one.
    expect(shown.slice(2)).toEqual([NON_LOGGATO, NON_LOGGATO_LOTTERIE])

    CLIENT.logged = true
    await flushPromises()
    // The second answer overall, after the one about sound: the requests above posted nothing, and
    // the login itself sent this.
    expect(answers[1]?.[0]).toMatchObject({
      type: `${TO_PAGE}userLoginData`,
      data: { logged: true },
    })
    BUS.off('SET-AUDIO', switchSound)
  })
})

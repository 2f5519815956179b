/*
 * Mounts the login form with a stubbed AuthService and checks which data it logs in with, which
 * retailer it selects and what it leaves behind. `openLogin()` builds the view under a router and
 * returns `submit`, which fills in both fields and sends the form. Progress, one-time codes and
 * confirmations reach the form as BUS events, which the tests emit themselves. Leaving matters as
 * much as sending: on unmount the form can hand its content to `toggleFormSession`. CLIENT is
 * shared with the form, so tests that change its login or default fields put them back.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { broadcast } from '@/core/events/broadcast'
import { instanceServices } from '@/core/instanceServices'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, type Retailer } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { biometricAuthService, type KnownAccount } from '@/services/account/BiometricAuthService'
import { LoadingService } from '@/services/LoadingService'
import { stubService } from '@/testing/stubService'
import Login from './Login.vue'

const { CLIENT_VIEW } = PUBLIC_EVENTS_ZEVO
const RETAILER: Retailer = { codice: '10::a', nome: 'Ormavero', game: 'ZEVO-SCF' }
/**
 * A `gra` makes the form open the captcha page before it logs in; an empty one counts as none.
 */
const WITH_CAPTCHA: Retailer = { ...RETAILER, gra: ' key ' }

const auth = {
  login: vi.fn(),
  onRetailerSelect: vi.fn(),
  toggleFormSession: vi.fn(),
  // Plain functions, so `resetAllMocks` leaves these two answers in place.
  hasFormSession: () => false,
  getFormSession: () => ({ retailer: null }),
  respPopUpChangeData: vi.fn(),
}

beforeEach(() => {
  vi.resetAllMocks()
  // The service carries state that a test may write to, so its instance is dropped before `init`
  // is stubbed.
  delete instanceServices.BiometricAuthService
  stubService('AuthService', auth)
  stubService('LoadingService', new LoadingService())
  vi.spyOn(biometricAuthService(), 'init').mockResolvedValue({ msg: 'NO-BIOMETRIC' })
})

async function openLogin(retailer: Retailer | null = RETAILER, more: object = {}) {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/home', component: { template: '<p />' } }],
  })
  await router.push('/home?layerFrom=stack')
  const view = mount(Login, {
    global: { plugins: [router] },
    props: {
      retailer,
      embedded: true,
      model: CLIENT,
      cmsConfig: { login: { migrazioneBoxs: [] } },
      remoteConfig: null,
      retailers: [RETAILER],
      ...more,
    },
  })
  await flushPromises()
  return {
    view,
    router,
    async submit(username = 'mario', password = 'segreta') {
      await view.get('[name=username]').setValue(username)
      await view.get('[name=password]').setValue(password)
      await view.get('form').trigger('submit')
      await flushPromises()
    },
  }
}

const USER = { username: 'mario', password: 'segreta', remember: false }

it('logs in once, however often the player presses, and lets them try again', async () => {
  const { view, submit } = await openLogin()
  // The form learns of a running login by this event; until false arrives, another press must not
  // log in again.
  auth.login.mockImplementation(() => BUS.emit('IN_PROGRESS', true))
  await submit()
  await submit()
  expect(auth.login.mock.calls).toEqual([[{ ...USER, otp: null }]])

  BUS.emit('IN_PROGRESS', false)
  await submit('anna')
  expect(auth.login).toHaveBeenCalledTimes(2)
  view.unmount()
  // After an attempt the form is left without its password, whereas a form that was not sent keeps
  // it, as the half-filled one below does.
  const left = { ...USER, username: 'anna', password: null, retailer: RETAILER }
  expect(auth.toggleFormSession.mock.calls).toEqual([[left]])
})

it('logs in at the retailer that it shows, whichever another login view has chosen', async () => {
  const { view, submit } = await openLogin()
  for (const codice of ['20::a', RETAILER.codice]) {
    // In the first round the store names another retailer, so the shown one is selected for the
    // login; in the second they agree and no selection is needed. That makes one selection for two
    // logins.
    CLIENT.currentRetailer = { ...RETAILER, codice }
    await submit()
  }
  expect(auth.onRetailerSelect.mock.calls).toEqual([[RETAILER]])
  expect(auth.login).toHaveBeenCalledTimes(2)
  view.unmount()
})

it('finds its own accounts again when the login above it has closed', async () => {
  const { view } = await openLogin(RETAILER, { embedded: false })
  // Mounting has called `init` already, so the count starts again here.
  const init = vi.mocked(biometricAuthService().init).mockClear()
  for (const isOpen of [true, false]) {
    appState.isLoginOpen = isOpen
    await flushPromises()
    expect(init).toHaveBeenCalledTimes(isOpen ? 0 : 1)
  }
  expect(init).toHaveBeenCalledWith(RETAILER, [RETAILER])
  view.unmount()
})

it('offers the retailer of the last face login, which ends no session by itself', async () => {
  const last = { retailer: RETAILER, userData: { ...USER, password: null } }
  const start = { msg: 'LOAD-LAST-BIOMETRIC-RETAILER', data: last } as const
  vi.mocked(biometricAuthService().init).mockResolvedValue(start)
  for (const isLoggedIn of [true, false]) {
    CLIENT.endLogIn = isLoggedIn
    const { view } = await openLogin(null)
    expect(view.text()).toContain('Giochi Marbo, Scalfito')
    // The retailer is offered in both rounds, but selected just in the one without a logged-in
    // player, whose session must not end by this.
    expect(auth.onRetailerSelect).toHaveBeenCalledTimes(isLoggedIn ? 0 : 1)
    view.unmount()
  }
})

it('keeps a half-filled form and says what is missing', async () => {
  const { view } = await openLogin(null)
  const button = view.get<HTMLButtonElement>('[type=submit]').element
  await view.get('[name=username]').setValue(' mario ')
  await view.get('[name=username]').trigger('keydown.enter')
  expect(view.get('[role=alert]').text()).toBe('Inserisci la password')
  await view.get('[name=password]').setValue('segreta')
  // One thing is named at a time: with the password there, the missing retailer is next, and the
  // button stays disabled.
  expect(view.get('[role=alert]').text()).toBe('Prima scegli il tuo rivenditore')
  expect(button.disabled).toBe(true)

  view.unmount()
  // The blanks around ' mario ' are gone, and the password is kept because nothing was sent.
  expect(auth.toggleFormSession.mock.calls).toEqual([[{ ...USER, retailer: null }]])

  const left = await openLogin()
  CLIENT.endLogIn = true // somebody has logged in elsewhere, and nobody after them may find it
  left.view.unmount()
  CLIENT.endLogIn = false
  // The one call is from the first view; the second left nothing because a player was logged in.
  expect(auth.toggleFormSession).toHaveBeenCalledTimes(1)
})

it('comes back as the player left it, whoever logged in last on the device', async () => {
  const left = { ...USER, retailer: RETAILER }
  stubService('AuthService', { ...auth, hasFormSession: () => true, getFormSession: () => left })
  // This default retailer must lose against the one in the left form, 10::a.
  Object.assign(CLIENT, { defaultActive: true, defaultRetailer: { ...RETAILER, codice: '20::a' } })
  const { view } = await openLogin(null)
  // Put back before the checks, so that a failing one does not carry the default into other tests.
  Object.assign(CLIENT, { defaultActive: false, defaultRetailer: null })

  expect(view.get<HTMLInputElement>('[name=username]').element.value).toBe('mario')
  expect(biometricAuthService().init).toHaveBeenCalledWith(RETAILER, [RETAILER])
  view.unmount()
})

// The last column is the token expected in the form: a failure gives '', while undefined stands
// for a form sent without token or one-time code.
it.each([
  ['a token', () => Promise.resolve({ data: { token: 'T' }, ref: { close() {} } }), 'T'],
  ['no token', () => Promise.resolve({ data: {}, ref: { close() {} } }), undefined],
  ['nothing, and closes', () => Promise.resolve('close'), undefined],
  ['nothing in time', () => Promise.reject(new Error('error')), ''],
])('logs in after a captcha page that gives %s', async (_, open, token) => {
  stubService('InAppBrowserService', { open })
  const { view, submit } = await openLogin(WITH_CAPTCHA)
  await submit()
  expect(auth.login).toHaveBeenLastCalledWith(
    token === undefined ? USER : { ...USER, token, otp: null },
  )

  BUS.emit(CLIENT_VIEW.viewEmit_Client_SendOTP, '123')
  await flushPromises()
  if (token !== undefined) expect(auth.login.mock.lastCall?.[0].otp).toBe('123')
  // The code serves one login: the next one by hand goes out without it, which makes three.
  await submit()
  expect(auth.login.mock.lastCall?.[0].otp ?? null).toBeNull()
  expect(auth.login).toHaveBeenCalledTimes(3)
  view.unmount()
})

it('hands the one-time code to a retailer without a captcha, too', async () => {
  const { view, submit } = await openLogin({ ...RETAILER, gra: '' })
  await submit()
  BUS.emit(CLIENT_VIEW.viewEmit_Client_SendOTP, '123')
  await flushPromises()
  expect(auth.login.mock.calls.map(([form]) => form.otp)).toEqual([null, '123'])
  view.unmount()
})

it('blocks the back button only while a page of the retailer is open', async () => {
  const { view, router } = await openLogin()
  const request = { url: 'https://retailer/page', retailer: { idContoGioco: '1', token: 'T' } }
  broadcast('login_page_url_reseller_logged', request)
  await flushPromises()
  // The new value joins the query beside `layerFrom`, and closing the page takes out that one
  // alone.
  expect(router.currentRoute.value.query).toEqual({ layerFrom: 'stack', stopBackAndroid: 'true' })

  await view.get('#ModalIframe button').trigger('click')
  await flushPromises()
  expect(router.currentRoute.value.query).toEqual({ layerFrom: 'stack' })
  expect(auth.respPopUpChangeData.mock.calls).toEqual([[request]])
  view.unmount()
  // Closing has answered the request, so unmounting must not answer it a second time.
  expect(auth.respPopUpChangeData).toHaveBeenCalledTimes(1)
})

it('leads the players of a retailer that has moved to the new one, or past the notice', async () => {
  const moved: Retailer = {
    codice: '20::a',
    nome: 'Belventura',
    game: 'ZEVO',
    migrazione_BoxCms: '1',
  }
  // `resellerID` is the part of '20::a' before the colons, while `reselerToSwitch` is a whole
  // code, '10::a'.
  const box = {
    resellerID: '20',
    visible: true,
    btn_accedi: 'Accedi con Ormavero',
    reselerToSwitch: RETAILER.codice,
    btn_prosegui: 'Prosegui',
  }
  const { view } = await openLogin(null, {
    model: { ...CLIENT, currentRetailer: moved },
    cmsConfig: { login: { migrazioneBoxs: [box] } },
    retailers: [RETAILER, moved],
  })
  expect(view.find('form').exists()).toBe(false)
  const press = (label: string) =>
    view
      .findAll('.migration-box button')
      .find((button) => button.text() === label)!
      .trigger('click')
  // The props stay as they are after an event, so the notice is still there for the second press.
  await press('Prosegui')
  await press('Accedi con Ormavero')
  expect(view.emitted('SwichRivenditore')).toEqual([
    [moved, 'HIDEBOXCMS'],
    [RETAILER, 'CHANGE'],
  ])
  view.unmount()
})

it('offers the stored accounts, and asks for a password only where it needs one', async () => {
  const account = (userName: string, loginType: string): KnownAccount => ({
    userName,
    operatorId: RETAILER.codice,
    loginType,
  })
  const biometric = biometricAuthService()
  // The accounts are not part of the answer but of the service's model, so the stub writes them
  // there.
  vi.mocked(biometric.init).mockImplementation(() => {
    biometric.state.biometricLogin = true
    biometric.model.retailData = [account('mario', 'biometric'), account('anna', 'traditional')]
    return Promise.resolve({ msg: 'BIOMETRIC' })
  })
  vi.spyOn(biometric, 'getServiceStatus').mockReturnValue(true)
  vi.spyOn(biometric, 'authBiometric').mockResolvedValue({ msg: 'success', password: 'stored' })
  const { view } = await openLogin()
  vi.useFakeTimers()

  expect(view.find('[name=password]').exists()).toBe(false)
  await view.get('form').trigger('submit')
  await flushPromises()
  expect(auth.login).toHaveBeenLastCalledWith({ ...USER, otp: null, password: 'stored' })
  BUS.emit(CLIENT_VIEW.viewEmit_ClientConfirm_registration_Platforms)
  await flushPromises()
  expect(auth.login.mock.calls[1]).toEqual(auth.login.mock.calls[0])

  const choose = async (name: string) => {
    const option = view.findAll('.accounts button').find((button) => button.text() === name)
    await option!.trigger('click')
    // The choice takes effect after a short timer, which runs on the fake clock.
    vi.advanceTimersByTime(100)
    await flushPromises()
  }
  const name = view.get<HTMLInputElement>('[name=username]')
  name.element.value = 'nora ' // a keyboard's suggestion ends with a blank
  await name.trigger('input') // no "change" yet, which `setValue` would bring, too
  expect(name.element.value).toBe('nora ')
  await choose('anna')
  expect(view.get<HTMLInputElement>('[name=username]').element.value).toBe('anna')
  // 'anna' is a traditional account, so a password has to be typed before the form can be sent.
  expect(view.get<HTMLButtonElement>('[type=submit]').element.disabled).toBe(true)
  await choose('mario')
  expect(view.find('[name=password]').exists()).toBe(false)

  BUS.emit('ALERT-CODE-ACTION-CLOSE', 227)
  vi.advanceTimersByTime(100)
  await flushPromises()
  // Closing this alert brings the password field back for 'mario', although the account is a
  // biometric one.
  expect(view.find('[name=password]').exists()).toBe(true)
  view.unmount()
})

/*
 * Runs the session code against a fake account service, from the loading of the retailers through
 * validation, balances and logout to the retailer's own pages. A test calls start with the answers
 * it needs, puts CLIENT into the state it wants, and then reads the requests sent, the message
 * shown and what is left in CLIENT and the storage. Upkeep runs alongside, so a change of server
 * time or visibility can send requests too. Subscriptions and scopes go into stops, which is
 * emptied after each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { appState } from '@/appState'
import { subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { toDateTime } from '@/core/dates/dateTime'
import { buildReferer } from '@/core/http/referer'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, type PlatformSession } from '@/core/store'
import { beginWaiting } from '@/core/waiting'
import { platform } from '@/platform'
import { expectConsole } from '@/testing/expectConsole'
import { accountState, newLogin } from './accountState'
import { onConfigurationReady } from './accountStart'
import { AuthService } from './AuthService'
import { getBill, refreshBills } from './balances'
import { openSession } from './platformSessions'
import { rememberRetailer } from './rememberedRetailer'
import { getReminders } from './reminders'
import { getOneShotToken, openPageReseller } from './retailerPages'
import { logoutAll, retailerValidate } from './sessionValidation'
import { startSessionUpkeep } from './startSessionUpkeep'
import { RETAILER, startAccount } from './testing'

const { nameConfigurationLocalStore, nameCurrentRetailerStore, nameCurrentRetailerStoreV4 } =
  ZEVO_CONFIGURATIONS
const SESSION = { idContoGioco: '55', token: 'T', vendorId: '102' } as PlatformSession
/**
 * The answer for a guest: the retailer is known, so endNewIDRetailer becomes true, but nobody is
 * logged in.
 */
const KNOWN = { esito: 'OK', messaggio: 'RIVENDITORE_CENSITO' }

let account: ReturnType<typeof startAccount>
const stops: (() => void)[] = []
afterEach(() => {
  account.stop()
  // splice(0) empties the list while handing over its callbacks, so none of them runs a second
  // time after the next test.
  for (const stop of stops.splice(0)) stop()
})

function start(answers: Parameters<typeof startAccount>[0]) {
  // The test's answers are spread last, so a validate of its own replaces the guest's default.
  account = startAccount({ validate: KNOWN, ...answers })
  // The scope collects the watchers that upkeep creates. Without its stop they would still react
  // to appState in later tests and send requests there.
  const upkeep = effectScope()
  upkeep.run(startSessionUpkeep)
  stops.push(() => upkeep.stop())
}

/** Every text by which a service could learn who is playing. */
const referers = () => [
  CLIENT.ZEVOReferer,
  sessionStorage.getItem(ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore),
  buildReferer('102').replace(/&_=\d+/, ''),
]
/**
 * One entry for each text in referers, which has already cut the &_= number from the built one, so
 * that plain equality can be used. The player's versions differ from these by the token and the
 * account id.
 */
const GUEST_REFERERS = Array(3).fill(`${ZEVO_CONFIGURATIONS.hostService}?idRivenditore=102`)
const PLAYER_REFERERS = GUEST_REFERERS.map((guest) => `${guest}&token=T&idContoGioco=55`)

/** A login as it stands before its validation. */
function logInOnPlatforms() {
  // Each platform gets a copy of its own, so that a change to one session cannot show up in the
  // other or in SESSION. Afterwards loggedSCF is true, though nothing has been validated.
  CLIENT.currentRetailer = RETAILER
  accountState.login = newLogin(['ZEVO', 'SCF'])
  openSession('ZEVO', { ...SESSION })
  openSession('SCF', { ...SESSION })
}

/**
 * Gives requests that nobody awaits time to finish. It relies on the real clock: under fake timers
 * it would stay pending until the clock is advanced, so those tests move the clock themselves.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 5))

describe('start', () => {
  const LIST =
    '<rivenditori><rivenditore><codice>102::B</codice><game>SCF</game></rivenditore></rivenditori>'
  const reports: unknown[] = []
  beforeEach(() => {
    // Emptied in place, because the subscriber and the tests hold on to this same array.
    reports.length = 0
    const { stateConfiguration } = PUBLIC_EVENTS_ZEVO.CONFIGURATIONS
    stops.push(subscribe(stateConfiguration, (...report) => reports.push(report)))
    // Base64 stands in for the encryption, so a test can decode with atob what was stored and
    // compare it.
    vi.spyOn(platform.credentials, 'encryptData').mockImplementation((text) =>
      Promise.resolve(btoa(text)),
    )
    vi.spyOn(platform.credentials, 'decryptData').mockImplementation((text) =>
      Promise.resolve(atob(text)),
    )
  })

  // The default is evaluated at the call, so call this after start to take over the services
  // configured by then. An empty object is not undefined and therefore really means no services.
  function storeConfiguration(services = accountState.configuration?.services) {
    const configurations = { default_vendor_id: { value: '100' } }
    localStorage.setItem(nameConfigurationLocalStore, JSON.stringify({ services, configurations }))
  }

  async function loadRetailers() {
    // Counting from the present length lets a test load more than once: the first call waits for
    // report 1, the second for report 2.
    const { length } = reports
    await onConfigurationReady('SERVICE')
    await vi.waitFor(() => expect(reports).toHaveLength(length + 1))
  }

  it('loads the retailers and introduces the guest', async () => {
    start({ 'list.xml': LIST })
    storeConfiguration()
    await loadRetailers()
    expect(CLIENT.retailers).toEqual([{ codice: '102::B', game: 'SCF' }])
    expect(reports).toEqual([['RESELLER-LIST', true]])
    // No retailer is stored, so the guest is introduced under default_vendor_id, which is 100, and
    // not under the 102 of the list.
    expect(account.sent.at(-1)?.body).toBe('{"idRivenditore":"100"}')
    expect(CLIENT).toMatchObject({
      currentIdRetailerLogged: '100',
      endNewIDRetailer: true,
      endLogIn: false,
    })
  })

  it('reports a list that is missing or unreadable', async () => {
    start({ 'list.xml': '<html>' })
    // The first round has no address for the list, the second has one that answers with something
    // other than a list. Both must end in a report of false, or whoever waits for the list would
    // never hear of it.
    storeConfiguration({})
    expectConsole('warn', /ERRORE_PARAMETRI_MANCANTI TypeError/)
    await loadRetailers()
    storeConfiguration({ resellers_list_url_lotterie: { value: 'https://host/list.xml' } })
    await loadRetailers()
    expect(reports).toEqual(Array(2).fill(['RESELLER-LIST', false]))
  })

  it('takes over the retailer that an earlier version stored in the clear', async () => {
    start({ 'list.xml': LIST })
    storeConfiguration()
    // The old record holds the user name as plain text. Taking it over encodes the name, moves the
    // record to the V4 key and removes the old entry.
    localStorage.setItem(nameCurrentRetailerStore, JSON.stringify({ ...RETAILER, _nu: 'mario' }))
    expectConsole('warn', /migration localStorage complete/)
    await loadRetailers()
    expect(CLIENT).toMatchObject({ defaultActive: true, lastSavedUsername: btoa('mario') })
    expect(localStorage.getItem(nameCurrentRetailerStore)).toBeNull()
    // the stored record already follows the new list
    const stored: unknown = JSON.parse(atob(localStorage.getItem(nameCurrentRetailerStoreV4) ?? ''))
    expect(stored).toEqual({ codice: '102::B', game: 'SCF', _nu: btoa('mario') })
    // The code 102::B is cut at the double colon, so the service is asked about 102.
    expect(account.sent.at(-1)?.body).toBe('{"idRivenditore":"102"}')
  })

  it('does not wait for ever for a safe that stays silent', async () => {
    vi.useFakeTimers()
    start({ 'list.xml': LIST })
    storeConfiguration()
    localStorage.setItem(nameCurrentRetailerStoreV4, 'x')
    // This promise never settles, so only a time limit in the code under test can let the start go
    // on. The limit has to fall within the 2000 ms by which the clock is moved.
    vi.spyOn(platform.credentials, 'decryptData').mockReturnValue(new Promise(() => {}))
    await onConfigurationReady('SERVICE')
    await vi.advanceTimersByTimeAsync(2000)
    expect(CLIENT.endNewIDRetailer).toBe(true)
  })

  it('forgets the token that a reload has left in the storage', () => {
    const key = ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore
    // Must be stored before start, since the token is dropped during the start itself and not at
    // some later event.
    sessionStorage.setItem(key, PLAYER_REFERERS[0]!)
    start({})
    expect(sessionStorage.getItem(key)).toBeNull()
  })

  it('remembers the player, or forgets them', async () => {
    start({})
    CLIENT.currentRetailer = { ...RETAILER }
    await rememberRetailer({ username: 'mario', password: 'p', remember: true })
    // Decoding the record once must not reveal the name or the password, so both have to be
    // encrypted inside it as well. The p is sought with its quotes, as a JSON value, because the
    // bare letter could occur in any other field.
    expect(atob(localStorage.getItem(nameCurrentRetailerStoreV4) ?? '')).not.toMatch(/mario|"p"/)
    expect(CLIENT).toMatchObject({ defaultActive: true, lastDefaultIdRetailer: '102::B' })
    await rememberRetailer({ username: 'mario', password: 'p', remember: false })
    expect(localStorage.getItem(nameCurrentRetailerStoreV4)).toBeNull()
    expect(CLIENT).toMatchObject({ defaultActive: false, lastSavedUsername: '' })
  })
})

describe('validation', () => {
  const M = ZEVO_MESSAGES
  // Each row gives the service's answer, the message expected and the state left behind. The space
  // after PARAMETRI_MANCANTI is deliberate: the answer must be recognised in spite of it.
  it.each([
    ['UTENTE_AUTORIZZATO', undefined, { logged: true, endLogIn: true }],
    ['UTENTE_NON_AUTORIZZATO', M.UTENTE_NON_AUTORIZZATO, { stateClient: null, endLogIn: false }],
    ['PARAMETRI_MANCANTI ', M.PARAMETRI_MANCANTI, { stateClient: null, endLogIn: false }],
    ['RIVENDITORE_CENSITO', undefined, { logged: false, endLogIn: false }],
  ])('"%s"', async (messaggio, message, client) => {
    start({ validate: { esito: 'OK', messaggio } })
    Object.assign(CLIENT, { currentRetailer: RETAILER, stateClient: { ...SESSION } })
    await retailerValidate()
    // The request itself already carries the token in its referer, even in the rows where the
    // answer then takes it away again.
    expect(account.sent[0]?.headers.ZEVOReferer).toMatch(
      /\?idRivenditore=102&token=T&idContoGioco=55$/,
    )
    expect(account.shown()).toEqual(message)
    // All four answers release the game services, a refusal included: endNewIDRetailer says that
    // the retailer was introduced, not that a player is logged in.
    expect(CLIENT).toMatchObject({ ...client, endNewIDRetailer: true })
    expect(referers()).toEqual(client.endLogIn ? PLAYER_REFERERS : GUEST_REFERERS)
  })

  it('keeps the game services waiting when nobody answers', async () => {
    start({ validate: 500 })
    expectConsole('warn', /retailerValidate HttpFailure/)
    await retailerValidate()
    expect(account.shown()).toEqual(M.ERRORE_GENERICO)
    expect(CLIENT.endNewIDRetailer).toBe(false)
  })

  it('that fails leaves a guest, unless it belongs to an earlier login', async () => {
    start({ validate: 500 })
    expectConsole('warn', /retailerValidate HttpFailure/)
    // Not awaited yet, so that a new login begins while this validation is still open. Its failure
    // arrives afterwards and must leave the new sessions alone.
    const earlier = retailerValidate()
    logInOnPlatforms()
    await earlier
    expect(CLIENT.loggedSCF).toBe(true)

    await retailerValidate()
    // A failure is not a refusal: stateClient stays, while the SCF session is closed and the
    // referers fall back to those of a guest.
    expect(CLIENT).toMatchObject({ stateClient: SESSION, stateClientSCF: null, loggedSCF: false })
    expect(referers()).toEqual(GUEST_REFERERS)
  })
})

describe('after a failed validation', () => {
  let nowMs = 0
  function bringServerTime() {
    // The time grows by ten seconds with each call and is not reset between tests, so every call
    // is a real change that a watcher notices.
    appState.timeStampServer = toDateTime((nowMs += 10_000))
    return settle()
  }

  it('the guest is introduced with each server time, in silence, until that succeeds', async () => {
    // The answers are used up in order: the first by the explicit validation, the other three by
    // server times. The fourth server time finds the guest introduced and sends nothing, which
    // makes four requests in all.
    start({ validate: [500, 500, { esito: 'KO', messaggio: 'ERRORE_GENERICO' }, KNOWN] })
    expectConsole('warn', /retailerValidate HttpFailure/)
    // Before any validation has failed there is nothing to repeat, so a server time alone sends no
    // request.
    await bringServerTime()
    expect(account.sent).toEqual([])
    const [shown, opensStartLink] = [vi.fn(), vi.fn()]
    stops.push(subscribe('global:viewEmit_logInReady', opensStartLink))
    await retailerValidate()
    expect(opensStartLink).toHaveBeenCalledOnce()

    // Subscribed only now, because the failure above may show its message; the repeated attempts
    // may not.
    stops.push(subscribe('alert:emit:toModule', shown))
    const states = []
    for (let count = 0; count < 4; count += 1) {
      await bringServerTime()
      states.push(CLIENT.endNewIDRetailer)
    }
    expect(states).toEqual([false, false, true, true])
    expect(account.sent).toHaveLength(4)
    expect(shown).not.toHaveBeenCalled()
    expect(opensStartLink).toHaveBeenCalledOnce()
  })

  it('an answer that is late covers the app for a few seconds only, and still counts', async () => {
    vi.useFakeTimers()
    // Later tests use settle, which needs the real clock back.
    stops.push(() => void vi.useRealTimers())
    start({})
    let answer: (response: Response) => void = () => {}
    // Keeps the request open and hands its resolve function to the test, which can then answer
    // after the waiting has been given up.
    vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answer = resolve)))
    const opensStartLink = vi.fn()
    stops.push(subscribe('global:viewEmit_logInReady', opensStartLink))
    const validation = retailerValidate()
    expect(account.shown()).toEqual(ZEVO_MESSAGES.LOADING)
    // The validation stops waiting within these four seconds: the cover goes and the start link is
    // opened, though the retailer is not introduced yet.
    await vi.advanceTimersByTimeAsync(4000)
    await validation
    expect(account.shown()).toBeUndefined()
    expect(CLIENT.endNewIDRetailer).toBe(false)
    expect(opensStartLink).toHaveBeenCalledOnce()

    answer(new Response(JSON.stringify(KNOWN)))
    // Moving the clock by nothing still lets the pending promises run, so the late answer is
    // handled without any other timer coming due.
    await vi.advanceTimersByTimeAsync(0)
    expect(CLIENT.endNewIDRetailer).toBe(true)
    expect(account.shown()).toBeUndefined()
    expect(opensStartLink).toHaveBeenCalledOnce()
  })

  it('a login is not disturbed, and its token is not tried again', async () => {
    // The first answer introduces the guest, the second fails and leaves something to repeat, the
    // third fails the login, and the last belongs to the repeat after it.
    start({ validate: [KNOWN, 500, 500, KNOWN] })
    expectConsole('warn', /retailerValidate HttpFailure/)
    await retailerValidate()
    await retailerValidate()
    const opensStartLink = vi.fn()
    stops.push(subscribe('global:viewEmit_logInReady', opensStartLink))

    // An open request is one reason to hold the repeat back and a login in progress is another.
    // The request ends before the login starts, so each is tried by itself.
    const endRequest = beginWaiting()
    await bringServerTime()
    endRequest()
    logInOnPlatforms()
    await bringServerTime()
    expect(account.sent).toHaveLength(2)

    await retailerValidate()
    await bringServerTime()
    // The failed login leaves stateClient in place, yet the repeat names the retailer alone, so
    // the old token is not sent again.
    expect(account.sent.at(-1)?.body).toBe('{"idRivenditore":"102"}')
    expect(CLIENT).toMatchObject({ endNewIDRetailer: true, logged: false, endLogIn: false })
    expect(opensStartLink).not.toHaveBeenCalled()
  })

  it.each([
    ['the account is locked', 1],
    ['the token for the retailer’s page is refused', 0],
  ])('a login that stops because %s leaves a guest', async (_, blocking) => {
    // Flag 2 acts without asking. With blocking 1 the sessions are dropped at once; with 0 the
    // page is to be opened, and the failing token service ends the login instead.
    const reminder = { type: 'scadenzaDocumento', dueDate: '2024-05-31', visibilityFlag: 2 }
    const reminders = [{ ...reminder, blocking }]
    start({
      validate: [500, KNOWN],
      reminders: { esito: 'OK', timestamp: '2024-05-20T10:15:00', reminders },
      once: 500,
    })
    expectConsole('warn', /HttpFailure/)
    // The system browser and the login view's frame both lead to this one spy, so a single check
    // covers either way of opening the page.
    const openPage = vi.spyOn(platform.systemBrowser, 'open').mockImplementation(() => {})
    stops.push(
      subscribe(PUBLIC_EVENTS_ZEVO.GLOBAL.login_page_url_reseller_logged, () => openPage('')),
    )
    // Uses up the 500, so that upkeep still has a guest to introduce once the login has stopped.
    await retailerValidate()
    logInOnPlatforms()
    const page_urls = { scadenzaDocumento: { blocking: 'https://r/1', no_blocking: 'https://r/2' } }
    CLIENT.currentRetailer = {
      ...RETAILER,
      oneShotToken_url: 'https://host/once',
      reminders: { service_url: 'https://host/reminders', page_urls },
    }
    await getReminders()
    // getReminders does not wait for the page it opens, so the token request may still be running
    // when it returns.
    await settle()
    await bringServerTime()
    expect(openPage).not.toHaveBeenCalled()
    expect(CLIENT).toMatchObject({ stateClient: null, loggedSCF: false, endNewIDRetailer: true })
  })
})

describe('balance', () => {
  // The platforms differ in path, in the name of the account field and in the shape of the answer.
  // In the last row code 9 refuses the request, so the earlier balance of 3 stays although the
  // answer contains 7.10.
  it.each([
    [
      'ZEVO',
      'balance',
      'idContoGioco',
      '<rivenditore><codiceRisultato>1</codiceRisultato><saldoContoGioco>19.99</saldoContoGioco></rivenditore>',
      19.99,
    ],
    [
      'SCF',
      'scf/balance',
      'contoGioco',
      '<mobileGateway><result cod="1" message="OK"/><saldo>7.10</saldo></mobileGateway>',
      7.1,
    ],
    [
      'SCF',
      'scf/balance',
      'contoGioco',
      '<mobileGateway><result cod="9"/><saldo>7.10</saldo></mobileGateway>',
      3,
    ],
  ] as const)('%s from %s', async (name, path, accountField, answer, balance) => {
    start({ [path]: answer })
    const session = { ...SESSION, saldoContoGioco: 3 }
    Object.assign(CLIENT, {
      currentRetailer: RETAILER,
      stateClient: session,
      stateClientSCF: session,
    })
    await getBill(name)
    expect(account.paths()).toEqual([path])
    expect(account.sent[0]?.body).toBe(`idRivenditore=102&token=T&${accountField}=55`)
    expect((name === 'SCF' ? CLIENT.stateClientSCF : CLIENT.stateClient)?.saldoContoGioco).toBe(
      balance,
    )
    // A balance fetched this way shows no message, not even after a refusal, and the updating flag
    // must be cleared in every case.
    expect([CLIENT.updatingBill, account.shown()]).toEqual([false, undefined])
  })
})

describe('a session that the retailer no longer accepts', () => {
  const REFUSED = '<rivenditore><codiceRisultato>-4</codiceRisultato></rivenditore>'

  it.each([
    ['refused', REFUSED, ZEVO_MESSAGES.SESSIONE_RIFIUTATA],
    ['unanswered', 500, ZEVO_MESSAGES.ERRORE_GENERICO],
  ])('is told when the player asks for a balance that is %s', async (_, balance, message) => {
    start({ balance })
    if (balance === 500) expectConsole('warn', /getBill/)
    CLIENT.currentRetailer = RETAILER
    openSession('ZEVO', { ...SESSION })
    CLIENT.logged = true
    appState.visibilityState = false
    // Lets the watchers see the hidden state first. Without this pause Vue could merge both
    // changes into one flush, and a return to the old value would go unnoticed.
    await nextTick()
    appState.visibilityState = true // the app asks by itself, without a word
    await settle()
    expect([account.paths(), account.shown()]).toEqual([['balance'], undefined])

    accountState.login = newLogin() // as a mistyped password over the old session leaves it
    // The same answer as before is told this time, because here the player has asked for the
    // balance.
    await refreshBills()
    expect(account.shown()).toEqual(message)
  })

  it.each([true, false])('is told in place of a page of the account: %s', async (endLogIn) => {
    start({ once: { codiceRisultato: '-4' } })
    expectConsole('warn', /getOneShotToken/)
    CLIENT.currentRetailer = { ...RETAILER, oneShotToken_url: 'https://host/once' }
    Object.assign(CLIENT, { endLogIn })
    // Not awaited, because after a refusal the promise stays open for good and the test would
    // hang.
    void getOneShotToken(SESSION)
    await settle()
    const { ERRORE_GENERICO, SESSIONE_RIFIUTATA } = ZEVO_MESSAGES
    expect(account.shown()).toEqual(endLogIn ? SESSIONE_RIFIUTATA : ERRORE_GENERICO)
  })
})

describe('logout', () => {
  // Code -4 counts as logged out: session and retailer are cleared and the guest is validated
  // anew. Code -9 is a failure, so the session stays, but the flags and the token in the referers
  // go all the same.
  it.each([
    ['-4', ['logout', 'validate'], { stateClient: null, currentRetailer: null }],
    ['-9', ['logout'], { stateClient: SESSION }],
  ])('answered "%s"', async (code, paths, client) => {
    start({ logout: `<rivenditore><codiceRisultato>${code}</codiceRisultato></rivenditore>` })
    Object.assign(CLIENT, {
      currentRetailer: RETAILER,
      stateClient: { ...SESSION },
      ZEVOReferer: PLAYER_REFERERS[0],
      logged: true,
      loggedSCF: true,
    })
    if (code === '-9') expectConsole('warn', /logoutRetailer KO/)
    logoutAll()
    await settle()
    expect(account.paths()).toEqual(paths)
    expect(CLIENT).toMatchObject({ ...client, logged: false, loggedSCF: false, endLogIn: false })
    expect(account.shown()).toEqual(code === '-9' ? ZEVO_MESSAGES.ERRORE_GENERICO : undefined)
    expect(referers().join()).not.toContain('token')
  })

  it('asks nobody when only the scratch tickets were logged in', () => {
    start({})
    Object.assign(CLIENT, { stateClientSCF: SESSION, loggedSCF: true, endLogIn: true })
    logoutAll()
    // Checked without settling, since with no ZEVO session the logout is a purely local matter and
    // done when the call returns.
    expect(account.sent).toEqual([])
    expect(CLIENT).toMatchObject({ stateClientSCF: null, loggedSCF: false, endLogIn: false })
  })
})

it('no other retailer gets the sessions of the one before', () => {
  start({})
  logInOnPlatforms()
  Object.assign(CLIENT, { logged: true, endLogIn: true })
  const auth = new AuthService()
  // A new object with the same codice is still the same retailer, so the sessions survive. Only
  // the code 103 below closes them.
  auth.onRetailerSelect({ ...RETAILER })
  expect(CLIENT).toMatchObject({ logged: true, loggedSCF: true, endLogIn: true })
  auth.onRetailerSelect({ ...RETAILER, codice: '103' })
  expect(CLIENT).toMatchObject({ logged: false, loggedSCF: false, endLogIn: false })
  expect([CLIENT.stateClient, CLIENT.stateClientSCF]).toEqual([null, null])
  expect(referers().join()).not.toContain('token')
})

describe('retailer pages', () => {
  it('are signed by a token that works once, or by the session where there is none', async () => {
    const open = vi.spyOn(platform.systemBrowser, 'open').mockReturnValue()
    start({ once: { codiceRisultato: '1', idContoGioco: '55', token: 'O' } })
    const page = { url: 'https://r/p?t=${token}&c=${idContoGioco}', retailer: SESSION }
    CLIENT.currentRetailer = { ...RETAILER, oneShotToken_url: 'https://host/once' }
    await openPageReseller(page)
    // Without oneShotToken_url getOneShotToken rejects, and signAddress falls back on the session
    // of the request. The second address therefore ends up with T where the first has O.
    CLIENT.currentRetailer = { ...RETAILER }
    await openPageReseller(page)
    expect(open.mock.calls).toEqual([['https://r/p?t=O&c=55'], ['https://r/p?t=T&c=55']])
    await expect(getOneShotToken(SESSION)).rejects.toThrow('NO support oneShotToken')
  })

  // Each row lists the channel, the pages opened outside, those sent to the frame, and the
  // requests. In the frame the login waits for the player to close the page; outside the app it
  // validates straight away.
  it.each([
    ['APP_ANDROID', 0, ['https://r/p?t=T'], []],
    ['APP_IOS', 1, [], ['validate']],
  ])('for the login view on %s', async (channel, opened, framed, paths) => {
    const open = vi.spyOn(platform.systemBrowser, 'open').mockReturnValue()
    vi.spyOn(ZEVO_CONFIGURATIONS, 'channel', 'get').mockReturnValue(channel as never)
    start({})
    const shown: string[] = []
    stops.push(subscribe('login_page_url_reseller_logged', ({ url }) => shown.push(url)))
    // Both rows carry this setting, so the Android row shows that it has no effect on other
    // channels.
    CLIENT.currentRetailer = { ...RETAILER, migrazione_external_APP_IOS: '1' }
    await openPageReseller({ url: 'https://r/p?t=${token}', retailer: SESSION, modale: true })
    expect(open).toHaveBeenCalledTimes(opened)
    expect([shown, account.paths()]).toEqual([framed, paths])
  })
})

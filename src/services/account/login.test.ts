import { afterEach, describe, expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { platform } from '@/platform'
import { expectConsole } from '@/testing/expectConsole'
import { noConfirmTermsPlatform } from './captchaLogin'
import { confirmTerms, login, noConfirmTerms, respChangePass } from './login'
import { loginXml, RETAILER, startAccount } from './testing'

const FORM = { username: ' mario ', password: 'p&w', remember: false }
const AUTHORISED = { esito: 'OK', messaggio: 'UTENTE_AUTORIZZATO' }
const GUEST = { esito: 'OK', messaggio: 'RIVENDITORE_CENSITO' }

let account: ReturnType<typeof startAccount>
afterEach(() => account.stop())

function start(answers: Parameters<typeof startAccount>[0], retailer: object = {}) {
  account = startAccount({ validate: AUTHORISED, ...answers })
  CLIENT.currentRetailer = { ...RETAILER, ...retailer }
}

async function logIn(form: Parameters<typeof login>[0] = FORM) {
  login(form)
  await settle()
}

const settle = () => new Promise((resolve) => setTimeout(resolve, 5))

describe('form login', () => {
  it('logs in on one platform after the other, then validates the session', async () => {
    start({ 'scf/login': loginXml('login', '1', 'S'), login: loginXml('rivenditore', '1', 'Z') })
    await logIn()
    expect(account.paths()).toEqual(['login?c=vororevedad&v=1.6', 'scf/login', 'validate'])
    expect(account.sent[0]?.body).toBe(
      'username=mario&password=p%26w&idRivenditore=102&registerGameAccount=false',
    )
    expect(CLIENT).toMatchObject({ logged: true, loggedSCF: true, endLogIn: true })
    expect(CLIENT.stateClient).toMatchObject({ token: 'Z', saldoContoGioco: 12.5, vendorId: '102' })
    expect(account.shown()).toBeUndefined()
  })

  const M = ZEVO_MESSAGES
  it.each<[string, string, MessageEntry | undefined, string[]]>([
    ['numbers games', '-2', M.CONFERMA_REGISTRAZIONE, []],
    ['numbers games', '-3', M.AUTENTICAZIONE_CREDENZIALI_ERRATE, []],
    ['numbers games', '-5', M.MESSAGGIO_CARDESSA_5, []],
    ['numbers games', '-6', M.MESSAGGIO_CARDESSA_6, []],
    ['numbers games', '2', M.RIVENDITORE_CAMBIO_PW_FACOLTATIVO, []],
    ['numbers games', '3', M.RIVENDITORE_CAMBIO_PW_OBBLIGATORIO, []],
    ['numbers games', '-4', undefined, ['scf/login', 'validate']],
    ['scratch tickets', '-4', M.CONFERMA_REGISTRAZIONE_SCF, ['scf/login']],
    ['scratch tickets', '-3', M.AUTENTICAZIONE_CREDENZIALI_ERRATE, ['scf/login']],
    ['scratch tickets', '2', undefined, ['scf/login', 'validate']],
  ])('%s answer "%s"', async (where, code, message, next) => {
    const isScratch = where === 'scratch tickets'
    start({
      'scf/login': loginXml('login', isScratch ? code : '1'),
      login: loginXml('rivenditore', isScratch ? '1' : code),
    })
    await logIn()
    expect(account.shown()).toEqual(message)
    expect(account.paths().slice(1)).toEqual(next)
    const isRefused = message === undefined
    expect(isScratch ? CLIENT.loggedSCF_alert : CLIENT.logged_alert).toBe(isRefused)
  })

  it('leaves nobody half logged in when a later platform stops the login', async () => {
    start(
      { 'scf/login': loginXml('login', '1'), login: loginXml('rivenditore', '-3') },
      { game: 'SCF-ZEVO' },
    )
    Object.assign(CLIENT, { loggedKDV: true, endLogIn: true }) // somebody is still logged in
    await logIn()
    expect(account.paths()).toHaveLength(2)
    expect(CLIENT).toMatchObject({ loggedSCF: false, stateClientSCF: null, endLogIn: false })
  })

  it('tells the player once when no platform answers, or when all refuse', async () => {
    start({ login: 500 })
    expectConsole('warn', /LOGIN ERROR HttpFailure/)
    await logIn()
    expect(account.paths()).toHaveLength(2)
    expect(account.shown()).toEqual(ZEVO_MESSAGES.ERRORE_GENERICO_LOGIN)

    account.stop()
    start({ login: loginXml('rivenditore', '-9'), validate: GUEST }, { game: 'ZEVO' })
    await logIn()
    expect(account.shown()).toEqual(ZEVO_MESSAGES.ERRORE_GENERICO)
  })

  it('registers the player only where they agreed', async () => {
    const answers = [loginXml('rivenditore', '-2'), loginXml('rivenditore', '1')]
    start({ 'scf/login': loginXml('login', '-4'), login: answers })
    await logIn()
    confirmTerms(account.press('Conferma'))
    await settle()
    const consents = account.sent.map(({ body }) => /registerGameAccount=(.*)/.exec(body)?.[1])
    expect(consents).toEqual(['false', 'true', 'false'])
    noConfirmTerms(account.press('Chiudi'))
    await settle()
    expect(CLIENT).toMatchObject({ logged: true, loggedSCF: false, loggedSCF_alert: true })
  })

  it('opens the password page with a token escaped once, then logs out', async () => {
    const open = vi.spyOn(platform.systemBrowser, 'open').mockReturnValue()
    const page = { __text: 'https://r/my page?t=${token}', _non_adesso: 'true' }
    start(
      { login: loginXml('rivenditore', '2', 'a/b+c=') },
      { game: 'ZEVO', dati_di_accesso: page },
    )
    await logIn()
    await respChangePass(account.press('MODIFICA PASSWORD'))
    expect(open).toHaveBeenCalledWith('https://r/my%20page?t=a%2Fb%2Bc%3D')
    expect(CLIENT.stateClient).toBeNull()

    await logIn()
    await respChangePass(account.press('NON ADESSO'))
    await settle()
    expect(CLIENT.logged).toBe(true)
  })

  it('never validates the session of the player before', async () => {
    start({ login: loginXml('rivenditore', '-9'), validate: GUEST }, { game: 'ZEVO' })
    const left = { token: 'A', vendorId: '102' } as typeof CLIENT.stateClient
    Object.assign(CLIENT, { stateClient: left, stateClientSCF: left, loggedSCF: true })
    await logIn()
    expect(account.sent.at(-1)?.body).toBe('{"idRivenditore":"102"}')
    expect(CLIENT).toMatchObject({ endLogIn: false, loggedSCF: false })

    // and one who is still logged in gives way to whoever logs in elsewhere
    account.stop()
    start({ 'scf/login': loginXml('login', '1', 'B'), validate: GUEST }, { game: 'SCF' })
    Object.assign(CLIENT, { stateClient: left, logged: true, endLogIn: true })
    await logIn()
    expect(CLIENT).toMatchObject({ stateClient: null, logged: false, loggedSCF: true })
  })
})

describe('captcha login', () => {
  const IN = { tipologia: 'plat_1', esito: 'OK', registrato: true, token: 'Z', saldoContoGioco: 3 }
  const OUT = { tipologia: 'plat_2', esito: 'KO', registrato: true }
  const UNKNOWN = { tipologia: 'plat_2', esito: 'KO', registrato: false }
  const CAPTCHA = { gra: '' }
  const M = ZEVO_MESSAGES

  it('asks for all platforms at once', async () => {
    start({ login: { codiceRisultato: 1, idContoGioco: '55', platforms: [IN, OUT] } }, CAPTCHA)
    await logIn({ ...FORM, token: 'captcha', otp: '123' })
    expect(account.paths()).toHaveLength(2)
    expect(account.sent[0]?.headers['G-Token']).toBe('captcha')
    expect(account.sent[0]?.body).toBe(
      '{"username":"mario","password":"p&w","idRivenditore":"102","registerGameAccount":false,' +
        '"clientID":2,"platforms":["plat_1","plat_2"],"otpcode":"123"}',
    )
    expect(CLIENT).toMatchObject({ logged: true, loggedSCF: false, loggedSCF_alert: true })
    expect(CLIENT.stateClient).toMatchObject({ token: 'Z', idContoGioco: '55', saldoContoGioco: 3 })
  })

  it.each<[string, object[], MessageEntry]>([
    ['1', [OUT], M.RIVENDITORE_PARAMETRI_ERRATI],
    ['2', [OUT], M.ERRORE_GENERICO_LOGIN_RECAPCHA],
    ['-1', [], M.RIVENDITORE_PARAMETRI_ERRATI],
    ['-2', [], M.CONFERMA_REGISTRAZIONE_GENERICO],
    ['-2', [UNKNOWN], M.CONFERMA_REGISTRAZIONE_SCF],
    ['-2', [UNKNOWN, { ...UNKNOWN, tipologia: 'plat_1' }], M.CONFERMA_REGISTRAZIONE_MULTI],
    ['-3', [], M.AUTENTICAZIONE_CREDENZIALI_ERRATE],
    ['-4', [], M.RESET_PASSWORD],
    ['-5', [], M.ERRORE_GENERICO_LOGIN_RECAPCHA],
    ['-6', [], M.MESSAGGIO_CARDESSA_6],
    ['-7', [], M.CHECK_CRA_FALLITO],
    ['-8', [], M.ERRORE_OTP],
  ])('refuses with "%s" %j', async (codiceRisultato, platforms, message) => {
    start({ login: { codiceRisultato, platforms } }, CAPTCHA)
    expectConsole('warn', /Login Error/)
    if (codiceRisultato === '1') expectConsole('error', /NON CI SONO PLATFORMS/)
    await logIn()
    expect(account.shown()).toEqual(message)
    expect(account.paths()).toHaveLength(1)
  })

  it('lets the player in and only then asks for more', async () => {
    const answer = (codiceRisultato: string) => ({ codiceRisultato, platforms: [IN] })
    start({ login: [answer('2'), answer('3'), answer('4')] }, CAPTCHA)
    await logIn()
    expect(account.shown()).toEqual(M.RIVENDITORE_CAMBIO_PW_FACOLTATIVO)
    await logIn()
    expect(account.shown()).toEqual(M.RIVENDITORE_CAMBIO_PW_OBBLIGATORIO)
    await logIn()
    expect(CLIENT.logged).toBe(true)
  })

  it('takes the consent to a registration for one request only', async () => {
    const answer = { codiceRisultato: '1', platforms: [IN, UNKNOWN] }
    start({ login: [answer, 500, answer, answer] }, CAPTCHA)
    expectConsole('warn', /LOGIN ERROR/)
    for (let count = 0; count < 3; count += 1) await logIn()
    noConfirmTermsPlatform(account.press('Chiudi'))
    await settle()
    expect(CLIENT.logged).toBe(true)

    await logIn()
    const logins = account.sent.filter(({ url }) => url.includes('login'))
    const consents = logins.map(
      ({ body }) => (JSON.parse(body) as Record<string, unknown>).registerGameAccount,
    )
    expect(consents).toEqual([false, true, false, false])
  })

  it('goes on with the validation when the page after an accepted login cannot open', async () => {
    vi.spyOn(platform.systemBrowser, 'open').mockImplementation(() => {
      throw new Error('no browser')
    })
    const answer = { codiceRisultato: '4', platforms: [IN] }
    start({ login: answer }, { ...CAPTCHA, url_accettazione_privacy: 'https://r/privacy' })
    expectConsole('warn', /openPageReseller Error: no browser/)
    await logIn()
    expect(account.paths().slice(1)).toEqual(['validate'])
    expect(CLIENT.logged).toBe(true)
  })
})

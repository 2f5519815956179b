// @vitest-environment node
import { XMLValidator } from 'fast-xml-parser'
import { expect, it } from 'vitest'
import { Answer } from '../answers'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { retailerListXml } from '../resources/retailers'
import { SAMPLE_LOGINS } from '../resources/sampleLogins'
import { retailerService } from './retailerService'

/**
 * The same retailer is named in two ways: by the bare number at login, and with the "::a" ending
 * in the requests about movements.
 */
const ORMAVERO = { folder: 'ormavero', vendor: '1001', code: '1001::a' }
const TRECORTI = { folder: 'trecorti', vendor: '1002', code: '1002::a' }

/**
 * Each call builds a new operator, so sessions, balances and registrations of one test cannot
 * reach another.
 */
function start() {
  const operator = new Operator([retailerService])
  const ask = (method: string, address: string, fields: object = {}, query: object = {}) => {
    const route = operator.partnerSite.find(method, `/rivenditori/${address}`)
    const answer = route?.handler({ fields, query, params: route.params } as OperatorRequest)
    // Handlers that return a plain object are passed on as they are. Only an Answer, such as XML
    // or HTML, needs its body taken apart below.
    if (!(answer instanceof Answer)) return answer as Record<string, unknown>
    const body = String(answer.body)
    // Finds the elements that hold only text; the \1 makes the closing tag match the opening one.
    // `<token>abc</token>` becomes the member token: 'abc', so XML answers can be checked like
    // JSON ones. If a name occurs twice, the last one wins.
    const elements = body.matchAll(/<(\w+)>([^<]*)<\/\1>/g)
    return {
      status: answer.status,
      body,
      ...Object.fromEntries([...elements].map((e) => e.slice(1))),
    }
  }
  const post = (address: string, fields: object) => ask('POST', address, fields)
  // The login for one platform sends registerGameAccount as text, while the login for both sends a
  // real boolean. In both helpers the given fields come last and override the defaults.
  const logIn = (platform: string, username: string, fields: object = {}) =>
    post(`${ORMAVERO.folder}/login/${platform}`, {
      username,
      password: 'Prova123',
      idRivenditore: ORMAVERO.vendor,
      registerGameAccount: 'false',
      ...fields,
    })
  const logInEverywhere = (username: string, fields: object = {}) =>
    post(`${TRECORTI.folder}/accesso`, {
      username,
      password: 'Prova123',
      idRivenditore: TRECORTI.vendor,
      registerGameAccount: false,
      platforms: ['plat_1', 'plat_2'],
      ...fields,
    })
  // Returns just the two values that prove a session, ready to be spread into later requests.
  const openAccount = () => {
    const { token, idContoGioco } = logIn('zevo', 'giulia') as Record<string, string>
    return { token, idContoGioco }
  }
  return { operator, ask, post, logIn, logInEverywhere, openAccount }
}

// The columns are the codes from the zevo login, the scf login and the login to both. The last
// equals the first in each row: marco, who gets -4 on scf alone, still gets 1 from the combined
// login.
it.each([
  ['giulia', '1', '1', '1'],
  ['code-1', '-1', '-1', '-1'],
  ['code-2', '-2', '-2', '-2'],
  ['code-3', '-3', '-3', '-3'],
  ['code-4', '-4', '-4', '-4'],
  ['code-8', '-8', '-8', '-8'],
  ['code1', '1', '1', '1'],
  ['code2', '2', '2', '2'],
  ['code4', '4', '4', '4'],
  ['code-3.scf', '1', '-3', '1'],
  ['marco', '1', '-4', '1'],
  ['nuovo', '-2', '-4', '-2'],
  ['nobody', '-3', '-3', '-3'],
])('lets the user name %s choose the result codes', (username, numbers, tickets, captcha) => {
  const { logIn, logInEverywhere } = start()
  expect(logIn('zevo', username)).toMatchObject({ codiceRisultato: numbers })
  expect(logIn('scf', username)).toMatchObject({ codiceRisultato: tickets })
  expect(logInEverywhere(username)).toMatchObject({ codiceRisultato: captcha })
})

it('lists the retailers in proper XML', () => {
  expect(XMLValidator.validate(retailerListXml())).toBe(true)
})

it('knows every user name that it lists', () => {
  const { accounts } = start().operator
  // The password is a made-up one, so each listed name must be found even without its usual
  // password.
  const unknown = SAMPLE_LOGINS.filter(([username]) => !accounts.find(username, 'any'))
  expect(unknown).toEqual([])
})

it('registers a player who agrees', () => {
  const { logIn, logInEverywhere } = start()
  const agreed = { registerGameAccount: 'true' }
  // Without consent the same login gives -4, as the table above shows. The new account starts at
  // zero, written as the text '0.00' here and as the number 0 in the combined login.
  expect(logIn('scf', 'marco', agreed)).toMatchObject({
    codiceRisultato: '1',
    saldoContoGioco: '0.00',
  })
  expect(logIn('zevo', 'code-2', agreed)).toMatchObject({ codiceRisultato: '1' })
  // The refused login comes first on purpose: it must leave nothing registered, or the login with
  // consent could not report registrato: true afterwards.
  expect(logInEverywhere('nuovo')).toMatchObject({
    platforms: [{ esito: 'KO', registrato: false }, { registrato: false }],
  })
  expect(logInEverywhere('nuovo', { registerGameAccount: true })).toMatchObject({
    codiceRisultato: '1',
    platforms: [{ esito: 'OK', registrato: true, saldoContoGioco: 0 }, { esito: 'OK' }],
  })
})

it('asks for the OTP code before it lets the player in', () => {
  const { logInEverywhere } = start()
  // Without a code the answer only asks for one and lists no platforms. A wrong code then gives
  // -8, and the player can still go on with the right one.
  expect(logInEverywhere('otp')).toMatchObject({ needOTP: true, platforms: [] })
  expect(logInEverywhere('otp', { otpcode: '1' })).toMatchObject({ codiceRisultato: '-8' })
  expect(logInEverywhere('otp', { otpcode: '123456' })).toMatchObject({
    codiceRisultato: '1',
    platforms: [{ esito: 'OK' }, { esito: 'OK' }],
  })
})

it('opens one page with a one-shot token', () => {
  const { ask, post, openAccount } = start()
  const { token } = post('ormavero/token', openAccount())
  // Both calls send the same token. The first one uses it up, so the second page must not greet
  // the player by name.
  const open = () => ask('GET', 'ormavero/pagine/dati', {}, { token })
  expect(open().body).toContain('Ciao Giulia')
  expect(open().body).not.toContain('Giulia')
})

it('gives the money of a pending withdrawal back once', () => {
  const { operator, post, openAccount } = start()
  const account = { ...openAccount(), idRivenditore: ORMAVERO.code }
  const list = () =>
    post('ormavero/movimenti/elenco', {
      ...account,
      startDate: '2000-01-01',
      endDate: '2100-01-01',
      transaction: ['PRELIEVO'],
    }).movements as object[]
  // Takes the first account of the list, which has to be the one that openAccount logged in.
  const balance = () => operator.accounts.list()[0]?.balanceCents('ZEVO')
  // Joins the session and retailer with the first listed withdrawal, so that one object serves for
  // both its detail and its cancelling.
  const movement = { ...account, ...list()[0] }
  expect(post('ormavero/movimenti/dettaglio', movement)).toMatchObject({
    transaction: { transactionType: 'PRELIEVO', state: 'In attesa', amount: -5000 },
  })

  expect(post('ormavero/movimenti/annulla', movement)).toEqual({ esito: 'OK' })
  // 12,550 cents plus the 5,000 of the withdrawal. The second cancelling is refused and must leave
  // this sum alone.
  expect(balance()).toBe(17_550)
  expect(post('ormavero/movimenti/annulla', movement)).toEqual({ esito: 'KO' })
  expect(balance()).toBe(17_550)
  expect(list()).toHaveLength(2)
})

it.each([
  ['after a day', (operator: Operator) => operator.clock.set(operator.clock.now() + 90_000_000)],
  ['when told so', (operator: Operator) => operator.accounts.endSessions()],
])('refuses a session that has expired %s', (_when, expire) => {
  const { operator, post, openAccount } = start()
  const account = { ...openAccount(), idRivenditore: ORMAVERO.vendor }
  const balance = () => post('ormavero/saldo/zevo', account)
  // Shows that the session worked before it expired, so the refusals below can only come from the
  // expiry.
  expect(balance()).toMatchObject({ codiceRisultato: '1', saldoContoGioco: '125.50' })
  expire(operator)
  expect(balance()).toMatchObject({ codiceRisultato: '-4' })
  expect(post('ormavero/token', account)).toMatchObject({ codiceRisultato: '-4' })
  // This service reports the refusal through esito, not through codiceRisultato as the two before
  // it do.
  expect(post('ormavero/promemoria', account)).toMatchObject({ esito: 'KO' })
  expect(operator.accounts.session(account.token, account.idContoGioco)).toBeUndefined()
})

it('never lets a balance fall below zero', () => {
  const account = start().operator.accounts.find('marco', 'Prova123')
  // The account holds 150 cents. The refused payment must take nothing, or the next one, which
  // brings the balance to exactly zero, would fail.
  expect(account?.pay('ZEVO', 151)).toBe(false)
  expect(account?.pay('ZEVO', 150)).toBe(true)
  expect(account?.balanceCents('ZEVO')).toBe(0)
  // Parts of a cent and negative amounts throw instead of returning false. The balance is zero by
  // now, so the amount has to be checked before the balance.
  expect(() => account?.pay('ZEVO', 0.5)).toThrow(RangeError)
  expect(() => account?.pay('ZEVO', -100)).toThrow(RangeError)
})

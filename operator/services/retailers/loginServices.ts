/*
 * Logs players in, either on the one platform named in the path or on a list of platforms at once.
 * Both ways check the request, then the script that the user name may select, then the password,
 * and open sessions last. A script can thus refuse a login whatever the password is.
 */
import type { Account, Platform } from '../../Account'
import { Answer, text, xml } from '../../answers'
import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import { vendorIdOf, type Retailer } from '../../resources/retailers'
import { OTP_CODE, readLoginScript } from '../../resources/sampleLogins'
import { toXml } from '../../toXml'
import { answerForRetailers, platformOf, resultOf, toEuros } from './answerForRetailers'

/**
 * A wire code missing here gives a KO entry in the combined login, and the other platforms still
 * go on.
 */
const WIRE_CODES: Record<string, Platform> = { plat_1: 'ZEVO', plat_2: 'SCF', plat_3: 'KDV' }

/** The code with which a platform asks whether it may register the player. */
const registrationCode = (platform: Platform) => (platform === 'ZEVO' ? '-2' : '-4')

/**
 * On ZEVO the codes 2 and 3, which advise or demand a new password, still let the player in;
 * elsewhere 1 alone does.
 */
const isAccepted = (code: string, platform: Platform) =>
  code === '1' || (platform === 'ZEVO' && (code === '2' || code === '3'))

export function loginServices(operator: Operator) {
  answerForRetailers(operator, 'POST', '/login/:platform', (request, retailer) => {
    const result = logInOnPlatform(operator, request, retailer)
    // The scripted 500 is a finished answer and must not be wrapped in XML.
    if (result instanceof Answer) return result
    return xml(toXml({ [platformOf(request) === 'ZEVO' ? 'rivenditore' : 'login']: result }))
  })

  answerForRetailers(operator, 'POST', '/accesso', (request, retailer) =>
    logInEverywhere(operator, request, retailer),
  )
}

/** One platform's answer to a user name and password. */
function logInOnPlatform(operator: Operator, request: OperatorRequest, retailer: Retailer) {
  const { username, password, idRivenditore, registerGameAccount } = request.fields
  const platform = platformOf(request)
  const mayRegister = registerGameAccount === 'true'
  if (idRivenditore !== vendorIdOf(retailer) || !retailer.platforms.includes(platform)) {
    return resultOf('-1')
  }

  const script = readLoginScript(String(username))
  // A script bound to another platform is ignored here and the login goes on as 1.
  const scriptedCode = script && (script.platform ?? platform) === platform ? script.code : '1'
  if (scriptedCode === '500') return text('', 500)
  const asksToRegister = scriptedCode === registrationCode(platform)
  if (!isAccepted(scriptedCode, platform) && !(asksToRegister && mayRegister)) {
    return resultOf(scriptedCode)
  }

  const account = operator.accounts.find(String(username), String(password))
  if (!account) return resultOf('-3')
  // Registration comes before the session is opened, because a login that yields no token is
  // answered with the registration code.
  if (mayRegister) account.register(platform)
  const token = openSession(operator, account, platform)
  if (!token) return resultOf(registrationCode(platform))
  // Once the player has agreed to register, the scripted -2 or -4 has done its work and becomes 1;
  // a scripted 2 on ZEVO is passed on.
  return {
    ...resultOf(asksToRegister ? '1' : scriptedCode),
    idContoGioco: account.id,
    nickname: account.nickname,
    saldoContoGioco: toEuros(account.balanceCents(platform)),
    token,
  }
}

/** One answer for all platforms of a retailer with a captcha. */
function logInEverywhere(operator: Operator, { fields }: OperatorRequest, retailer: Retailer) {
  const { username, password, idRivenditore, registerGameAccount, platforms, otpcode } = fields
  if (idRivenditore !== vendorIdOf(retailer) || !Array.isArray(platforms)) return resultOf('-1')

  const script = readLoginScript(String(username))
  // A script bound to one platform doesn't spoil the whole login: the overall code stays 1 and the
  // failure shows in that platform's entry.
  const scriptedCode = script?.platform ? '1' : (script?.code ?? '1')
  if (scriptedCode === '500') return text('', 500)
  // The flag is a boolean here, while the login on one platform compares it with the text 'true'.
  const isRegistering = scriptedCode === '-2' && registerGameAccount === true
  if (!/^[1-4]$/.test(scriptedCode) && !isRegistering) {
    return { ...resultOf(scriptedCode), platforms: [] }
  }

  const account = operator.accounts.find(String(username), String(password))
  if (!account) return { ...resultOf('-3'), platforms: [] }
  // Without a one-time code the answer is 1 with needOTP true and no platforms; a wrong code gives
  // -8 with needOTP false; the right one goes on.
  if (account.username === 'otp' && otpcode !== OTP_CODE) {
    return { ...resultOf(otpcode ? '-8' : '1'), needOTP: !otpcode, platforms: [] }
  }

  const entries = platforms.map((wireCode) => {
    const platform = WIRE_CODES[String(wireCode)]
    if (!platform) return { tipologia: wireCode, esito: 'KO', registrato: true }
    if (registerGameAccount === true) account.register(platform)
    // A script with a platform takes down that one; a script without a platform and with code 1
    // takes down all of them.
    const isDown = script?.platform ? script.platform === platform : script?.code === '1'
    const token = isDown ? undefined : openSession(operator, account, platform)
    // The balance is a number here, 1250 cents giving 12.5, where the login on one platform sends
    // the text 12.50.
    return {
      tipologia: wireCode,
      esito: token ? 'OK' : 'KO',
      registrato: account.isRegisteredOn(platform),
      ...(token && { token, saldoContoGioco: account.balanceCents(platform) / 100 }),
    }
  })
  // An unknown wire code counts as registered, so it keeps the answer from being -2. An empty list
  // of platforms does give -2.
  const isStranger = entries.every(({ registrato }) => !registrato)
  return {
    ...resultOf(isStranger ? '-2' : isRegistering ? '1' : scriptedCode),
    idContoGioco: account.id,
    nickname: account.nickname,
    platforms: entries,
  }
}

/**
 * For the user scaduto the sessions end at once, yet the token is still returned: the login
 * succeeds and later requests meet an ended session.
 */
function openSession({ accounts }: Operator, account: Account, platform: Platform) {
  const session = accounts.openSession(account, platform)
  if (account.username === 'scaduto') accounts.endSessions(account)
  return session?.token
}

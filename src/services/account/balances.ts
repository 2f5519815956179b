import type { PlatformName } from '@/core/constants'
import { postForm } from '@/core/http/post'
import { textOf, type XmlRecord } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT, type PlatformSession } from '@/core/store'
import { beginWaiting } from '@/core/waiting'
import { logFailure, logStep } from './accountLog'
import { offerNewLogin } from './offerNewLogin'
import { loggedPlatforms, readEuros, sessionOf } from './platformSessions'
import { serviceAddress, vendorIdOf } from './retailerRecord'

/** The retailer may refuse it for ever: the session can be over. */
const MOST_RETRIES = 6

/** What has been asked for one session, by the numbers of the requests. */
interface BalanceRequests {
  last: number
  /** Its balance is on screen: the answer to an earlier one is out of date. */
  shown: number
  retriesLeft: number
}

let requestCount = 0
let runningCount = 0
const requestsOf = new WeakMap<PlatformSession, BalanceRequests>()

type BillOutcome = 'received' | 'refused' | 'unanswered'

/**
 * Asks the retailer for the balance of one platform. A failure leaves the balance as it was, until
 * `getMissedBills`. What covers the app while it waits is left out for a caller whose screen goes on
 * meanwhile.
 */
export async function getBill(
  platform: PlatformName,
  { isCovered = true, retriesLeft = MOST_RETRIES } = {},
): Promise<BillOutcome> {
  const retailer = CLIENT.currentRetailer
  const session = sessionOf(platform)
  if (!retailer || !session) return 'unanswered'

  const request = ++requestCount
  const requests = requestsOf.get(session) ?? { last: 0, shown: 0, retriesLeft }
  requestsOf.set(session, Object.assign(requests, { last: request, retriesLeft }))
  runningCount += 1
  CLIENT.updatingBill = true
  const endWaiting = isCovered ? beginWaiting() : undefined
  try {
    const account = platform === 'ZEVO' ? 'idContoGioco' : 'contoGioco'
    const answer = await postForm(serviceAddress(retailer, 'saldo_url', platform), {
      idRivenditore: vendorIdOf(retailer),
      token: session.token,
      [account]: session.idContoGioco,
    })
    const { code, description, balance } = readBalance(answer)
    if (code !== '1' || balance === undefined) {
      logStep('getBill', 'onGameBill KO', platform, code, description)
      return 'refused'
    }
    if (request > requests.shown) {
      requests.shown = request
      session.saldoContoGioco = balance
    }
    return 'received'
  } catch (error) {
    logFailure('getBill', error)
    return 'unanswered'
  } finally {
    runningCount -= 1
    CLIENT.updatingBill = runningCount > 0
    endWaiting?.()
  }
}

export function getBills({ isCovered = true } = {}): void {
  for (const platform of loggedPlatforms()) void getBill(platform, { isCovered })
}

/** For the player's own tap: a balance that has not come must not pass for the new one. */
export async function refreshBills(
  platforms: readonly PlatformName[] = loggedPlatforms(),
): Promise<void> {
  if (CLIENT.updatingBill) return
  const outcomes = await Promise.all(platforms.map((platform) => getBill(platform)))
  if (outcomes.includes('refused')) offerNewLogin()
  else if (outcomes.includes('unanswered')) {
    showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
  }
}

/** Asks again for each balance that has not come: a play may have been paid since the one on screen. */
export function getMissedBills(): void {
  if (CLIENT.updatingBill) return
  for (const platform of loggedPlatforms()) {
    const session = sessionOf(platform)
    const requests = session && requestsOf.get(session)
    if (!requests || requests.shown === requests.last || requests.retriesLeft === 0) continue
    void getBill(platform, { isCovered: false, retriesLeft: requests.retriesLeft - 1 })
  }
}

function readBalance({ rivenditore, mobileGateway }: XmlRecord) {
  if (isRecord(mobileGateway)) {
    const result = isRecord(mobileGateway.result) ? mobileGateway.result : {}
    return {
      code: textOf(result._cod),
      description: textOf(result._message),
      balance: readEuros(mobileGateway.saldo),
    }
  }
  const answer = isRecord(rivenditore) ? rivenditore : {}
  return {
    code: textOf(answer.codiceRisultato),
    description: textOf(answer.descrizioneRisultato),
    balance: readEuros(answer.saldoContoGioco),
  }
}

import type { PlatformName } from '@/core/constants'
import { postForm } from '@/core/http/post'
import { textOf, type XmlRecord } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { CLIENT, type PlatformSession } from '@/core/store'
import { beginWaiting } from '@/core/waiting'
import { logFailure, logStep } from './accountLog'
import { accountState } from './accountState'
import { readEuros, sessionOf } from './platformSessions'
import { serviceAddress, vendorIdOf } from './retailerRecord'

let requestCount = 0
/** The request whose balance each session shows: the answer to an earlier one is out of date. */
const shownRequests = new WeakMap<PlatformSession, number>()

/**
 * Asks the retailer for the balance of one platform. A failure leaves the balance as it was. What
 * covers the app while it waits is left out for a caller whose screen goes on meanwhile.
 */
export async function getBill(platform: PlatformName, { isCovered = true } = {}): Promise<void> {
  const retailer = CLIENT.currentRetailer
  const session = sessionOf(platform)
  if (!retailer || !session) return

  const request = ++requestCount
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
    } else if (request > (shownRequests.get(session) ?? 0)) {
      shownRequests.set(session, request)
      session.saldoContoGioco = balance
    }
  } catch (error) {
    logFailure('getBill', error)
  } finally {
    CLIENT.updatingBill = false
    endWaiting?.()
  }
}

export function getBills(): void {
  for (const platform of accountState.login.loggedIn) void getBill(platform)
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

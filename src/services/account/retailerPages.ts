import { broadcast } from '@/core/events/broadcast'
import { postJson } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT } from '@/core/store'
import { parseUrlRivenditore } from '@/core/utils/texts'
import { whileWaiting } from '@/core/waiting'
import { openExternal } from '@/services/navigation/openExternal'
import { logFailure, logStep } from './accountLog'
import { offerNewLogin } from './offerNewLogin'
import { dropLeftOverSessions } from './platformSessions'
import { opensPagesOutside } from './retailerRecord'
import { logoutAll, retailerValidate } from './sessionValidation'

/** What a page address is signed with: a platform's session, or a token that works once. */
export interface PageSigner {
  idContoGioco: string
  token: string
}

export interface RetailerPageRequest {
  /** May hold "${idContoGioco}" and "${token}". */
  url: string
  retailer: PageSigner
  /** Show the page in the login view's frame. */
  modale?: boolean
  /** Of the reminder that the page belongs to. */
  type?: 'blocking' | 'no_blocking'
}

declare module '@/core/events/broadcast' {
  interface BroadcastChannels {
    login_page_url_reseller_logged: [request: RetailerPageRequest]
  }
}

/**
 * Rejects when the retailer has no such service; then its pages take the session itself. When the
 * service refuses, the player is told and the promise stays open: the page must not open.
 */
export async function getOneShotToken({ idContoGioco, token }: PageSigner): Promise<PageSigner> {
  const address = textOf(CLIENT.currentRetailer?.oneShotToken_url)
  if (!address) throw new Error('NO support oneShotToken')

  let isRefused = false
  try {
    const answer = await whileWaiting(() => postJson(address, { idContoGioco, token }))
    if (!isRecord(answer)) throw new TypeError('unreadable answer')
    const code = textOf(answer.codiceRisultato)
    logStep('getOneShotToken', 'OneShotToken data', code)
    isRefused = code !== '1'
    if (isRefused) throw new Error(`refused with code ${code}`)
    return {
      ...answer,
      idContoGioco: textOf(answer.idContoGioco) || idContoGioco,
      token: textOf(answer.token),
    }
  } catch (error) {
    logFailure('getOneShotToken', error)
    dropLeftOverSessions() // a login that waited for the page ends here
    if (isRefused && CLIENT.endLogIn) offerNewLogin()
    else showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
    return new Promise(() => {})
  }
}

/** Opens one of the retailer's pages outside the app, with the player already signed in. */
export async function openRetailerPage(address: string, session: PageSigner): Promise<void> {
  openExternal(await signAddress(address, session))
}

/** A page that the player has to deal with before the login can end. */
export async function openPageReseller(request: RetailerPageRequest): Promise<void> {
  const { url, retailer, modale } = request
  try {
    const address = await signAddress(url, retailer)
    if (modale && !opensPagesOutside(CLIENT.currentRetailer)) {
      broadcast(PUBLIC_EVENTS_ZEVO.GLOBAL.login_page_url_reseller_logged, {
        ...request,
        url: address,
      })
      return // the login goes on when the player closes the page
    }
    openExternal(address)
  } catch (error) {
    logFailure('openPageReseller', error)
    return retailerValidate()
  }
  if (modale) await retailerValidate()
  else logoutAll()
}

async function signAddress(address: string, session: PageSigner): Promise<string> {
  if (!address) throw new TypeError('the retailer has no such page')
  const signer = await getOneShotToken(session).catch(() => session)
  return parseUrlRivenditore(address, signer)
}

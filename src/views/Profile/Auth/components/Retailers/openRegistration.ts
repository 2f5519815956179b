/*
 * Opens a retailer's registration page through the ActionsService and then reports the interaction
 * on the BUS. If the page record asks for a notice, the message is held for that many seconds
 * first, so both the link and the tracking event wait for it.
 */
import { ACTION_TYPES } from '@/core/constants'
import { textOf } from '@/core/http/readXml'
import { service } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { Retailer } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { holdMessage } from '@/core/waiting'

/** Opens the page where the player gets an account; some retailers first say where it leads. */
export async function openRegistration(retailer: Retailer): Promise<void> {
  const { registration_url: page, nome, _openTarget } = retailer
  // A page that is not a record gives 0, and text that is not a number gives NaN, which fails the
  // test below as well, so the link then opens without a wait.
  const noticeSeconds = isRecord(page) ? Number(textOf(page._migrazione_popup)) : 0
  if (noticeSeconds > 0) {
    const endNotice = holdMessage(ZEVO_MESSAGES.POPUP_MIGRAZIONE_REGISTRAZIONE)
    await new Promise((resolve) => setTimeout(resolve, noticeSeconds * 1000))
    endNotice()
  }
  service('ActionsService').execAction(ACTION_TYPES.OPENLINKEXT, {
    link: textOf(page),
    target: _openTarget === 'external' ? 'external' : 'inAppBrowser',
  })
  BUS.emit('APP-TRACKING', 'PROFILE:RETAILER_INTERACTION', {
    status: 'registrati',
    nome_rivenditore: nome,
  })
}

/*
 * Turns two words of the server into notices that offer to buy the next combination or to decline.
 * Another word, or null, gives undefined, which lets the caller try a different notice.
 */
import { ZEVO_MESSAGES, type MessageButton } from '@/core/messages'
import { okButton, type PurchaseNotice } from '@/services/games/purchase/purchaseNotices'
import { GAME_EVENTS } from '../gameEvents'

/** The draw has closed since the pre-validation: the player is offered the next one. */
export function passedDrawNotice(
  word: string | null,
  frequentDrawNumber: number | undefined,
): PurchaseNotice | undefined {
  if (word === 'RACCOLTA_FREQUENTE_TRASCORSA') {
    const buttons = offerButtons(GAME_EVENTS.viewEmit_10emarbo_closePreconvalida)
    // The draw number stays undefined if no pre-validation has supplied one.
    return { message: ZEVO_MESSAGES[word], values: [frequentDrawNumber], buttons }
  }
  if (word === 'CONCORSO_TRASCORSO') {
    // Declining here just closes the alert, while above it closes the pre-validation.
    return { message: ZEVO_MESSAGES[word], buttons: offerButtons('CLOSE-ALERT') }
  }
  return undefined
}

function offerButtons(decline: MessageButton['action']): MessageButton[] {
  return [
    ...okButton(GAME_EVENTS.viewEmit_10emarbo_buyNextCombination),
    { properties: 'ANNULLA', action: decline },
  ]
}

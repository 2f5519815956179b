/*
 * Holds the confirm module's steps, which all work on the one record passed in. A good
 * pre-validation fills the record and opens the summary, and the purchase step later builds its
 * body from that same record. Plays of a full system arrive through a step of their own and must
 * match the card before a purchase goes on.
 */
import { logInfo } from '@/core/Logger'
import { dataConcorsoConvert } from '@/core/utils/dates'
import { cloneJSObject } from '@/core/utils/records'
import {
  passingData,
  passingNothing,
  passingResult,
  type Next,
} from '@/services/games/engine/moduleCommand'
import { LOG } from '../logPrefixes'
import type { Development } from '../service/systemSteps'
import {
  lacksDevelopment,
  systemBlock,
  type CompletedRequest,
  type ConfirmRecord,
  type PreValidation,
} from './confirmRecord'
import { purchaseBody, type DorabellaPurchaseBody } from './purchaseBody'

export function confirmSteps(record: ConfirmRecord) {
  function _confirmResponse_(result: PreValidation | false): CompletedRequest | false {
    if (!result) return false
    // The record gets one copy and the caller's answer is made from another, so a change to one
    // does not reach the other.
    const { card, response } = cloneJSObject(result)
    const concorsoInizialeImp = dataConcorsoConvert(response.concorsoIniziale)
    record.card = { ...response, concorsoInizialeImp }
    record.lastCard = card
    record.visible = true
    return completedRequest(cloneJSObject(result))
  }

  // Leaving without calling next ends the chain, so no purchase is sent and the summary stays
  // open.
  function buildPurchase(_: unknown, next: Next<DorabellaPurchaseBody>): void {
    const { card, lastCard, sviluppoIntegrale } = record
    if (!card || !lastCard || lacksDevelopment(record)) {
      return logInfo(LOG.confirm, 'no complete play to buy')
    }
    next(purchaseBody({ card: lastCard, response: card }, sviluppoIntegrale))
  }

  // Plays and the system they belong to are stored together, since lacksDevelopment judges the
  // plays by that system.
  function _sviluppoIntegrale_({ cinquine, system }: Development): void {
    record.sviluppoIntegrale = cinquine
    record.developedSystem = system
  }

  function close(): void {
    record.visible = false
  }

  // Unlike close, this also forgets the slip, so nothing can be bought until the next
  // confirmation.
  function clear(): void {
    close()
    record.card = record.lastCard = record.developedSystem = null
    record.sviluppoIntegrale = []
  }

  return {
    'CONFIRM-MODULE-ConfirmCard': passingResult(_confirmResponse_),
    'CONFIRM-MODULE-backToOption': passingData(clear),
    'CONFIRM-MODULE-buyCard': buildPurchase,
    'CONFIRM-MODULE-closeView': passingData(close),
    'CONFIRM-MODULE-ResetConfirm': passingNothing(clear),
    'CONFIRM-MODULE-sviluppoIntegrale': passingData(_sviluppoIntegrale_),
  }
}

function completedRequest({ card, response }: PreValidation): CompletedRequest {
  if (card.tipoModalita === 'CLASSICA') return card
  const importo = response.importoTotale
  const system = systemBlock(response)
  if (!system) return { ...card, importo, importoBase: response.importoBase }
  // Reduced plays come with the answer. For a full system this is false, and spreading false adds
  // no member.
  const plays = card.tipoModalita === 'SISTEMA_RIDOTTO' && {
    cinquine: response.giocateSistemaRidotto?.cinquine,
  }
  const { numeroCinquine } = system
  return { ...card, importo, importoBase: system.importo, numeroCinquine, ...plays }
}

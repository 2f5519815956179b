/*
 * Holds a priced slip between its pre-validation and its purchase. A successful ConfirmCard stores
 * two forms of it in the shared record, the card to show and the card as played, and buyCard
 * merges them into one request. Buying therefore needs an earlier ConfirmCard and no clearing step
 * in between.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'
import type { PurchaseRequest } from '@/services/games/dieciEmarbo/giocata'
import type { PostLogOnParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import { passingData, passingNothing, type Next } from '@/services/games/engine/moduleCommand'
import { LOG } from '../logPrefixes'
import { confirmedCard } from './confirmedCard'
import type { ConfirmRecord, PreValidation } from './confirmRecord'

export function confirmSteps(record: ConfirmRecord) {
  function keep(result: PreValidation | false): void {
    // A failed pre-validation arrives as false and leaves the record as it was.
    if (!result) return
    // First, so that an answer which cannot be shown opens nothing.
    record.card = confirmedCard(result.response)
    record.lastCard = result.card
    record.visible = true
  }

  /** The draws are the server's: the player buys what the confirm step shows. */
  function buildPurchase(_: unknown, next: Next<PurchaseRequest>): void {
    const { card, lastCard } = record
    // Returning without calling `next` ends the chain, so no purchase request follows.
    if (!card || !lastCard) return logInfo(LOG.confirm, 'no confirmed play to buy')
    const { estrazioni, codiceConcorso, raccoltaFrequenteCorrente } = card
    const tipoCanale = ZEVO_CONFIGURATIONS.channel
    // The later keys win over those of the played slip, so the draws come from the server's card
    // and `salva` is false whatever the slip held.
    const giocata = { ...lastCard.giocata, salva: false, estrazioni, tipoCanale }
    next(cloneJSObject({ giocata, codiceConcorso, raccoltaFrequenteCorrente }))
  }

  // Hides the step but keeps both cards, so `buildPurchase` still finds them; `clear` drops them
  // too.
  function close(): void {
    record.visible = false
  }

  function clear(): void {
    close()
    record.card = record.lastCard = null
  }

  function keepMultiplier({ parametriGiocoPerTipoGiocata }: PostLogOnParameters): void {
    record.moltiplicatoreGong = parametriGiocoPerTipoGiocata.FREQUENTE.moltiplicatoreGong
  }

  return {
    'CONFIRM-MODULE-postLogOn': passingData(keepMultiplier),
    'CONFIRM-MODULE-ConfirmCard': passingData(keep),
    'CONFIRM-MODULE-buyCard': buildPurchase,
    'CONFIRM-MODULE-closeView': passingData(close),
    'CONFIRM-MODULE-backToOption': passingData(clear),
    'CONFIRM-MODULE-reset': passingData(clear),
    'CONFIRM-MODULE-ResetConfirm': passingNothing(clear),
  }
}
